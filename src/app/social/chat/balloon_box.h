#pragma once
#include "app/social/chat/chat_balloon.h"

// Makes the balloon blink: it is hidden, shown and hidden again, each after a third of the time.
Routine AniShow(Ref<ItemChatBalloon> balloon, float AniTime);
// Returns how many lines of text the balloon has.
int GetTextLineSize(const ItemChatBalloon& balloon);
