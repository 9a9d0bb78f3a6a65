#pragma once
#include "platform/social/facebook.h"

// Signs the player in at Facebook, if that is still necessary, and then calls `act`. `more` lists permissions to ask
// for besides the profile and the e-mail address.
void WithFacebook(Component& who, std::function<void()> act, const std::vector<std::string>& more = {});
// Lets the player send a message to Facebook friends of their choice. The answer lists them under "to". A player who
// did not sign in through Facebook is asked whether to sign out and do so.
void ChooseFriends(Component& who, FB::Callback chosen, const std::vector<std::string>& more = {});
// Whether a request to Facebook succeeded and the player did not cancel it.
bool IsDone(const FB::Result& result);
