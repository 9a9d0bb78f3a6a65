#pragma once
#include "app/social/chat/chat_balloon.h"

// The box blinks: it goes, comes back and goes for good, each after a third of the time.
Routine AniShow(Ref<ItemChatBalloon> balloon, float AniTime);
// How many lines stand in it.
int GetTextLineSize(const ItemChatBalloon& balloon);
