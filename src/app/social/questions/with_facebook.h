#pragma once
#include "platform/social/facebook.h"

// Does something once the player is signed in there, which he may have to do first. Nothing happens if he would rather
// not, or if `who` wants it is gone. `more`: what the app asks to see besides his profile.
void WithFacebook(Component& who, std::function<void()> act, const std::vector<std::string>& more = {});
// Lets him choose friends there; they are the answer's "to". Only who signed in there knows any: another player is
// asked whether he wants to do so now.
void ChooseFriends(Component& who, FB::Callback chosen, const std::vector<std::string>& more = {});
// Whether he went through with what the platform asked him.
bool IsDone(const FB::Result& result);
