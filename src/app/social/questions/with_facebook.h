#pragma once
#include "platform/social/facebook.h"

// Does something once the player is signed in there, which he may have to do first. Nothing happens if he would rather
// not, or if `who` wants it is gone.
void WithFacebook(Component& who, std::function<void()> act);
