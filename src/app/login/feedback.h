#pragma once
#include "app/popup/message_box.h"
#include "core/text/tables/app.h"

// What the player sees while a server is asked and when something is not right.

// The turning circle that keeps every tap away.
void ShowCircle(bool on);
// A line of the ticker.
void ShowInTicker(LTEXTUIIDX text, float seconds = 5);
// A box without a title. Nothing waits any more: the circle would keep the player from answering.
void ShowBox(MESSAGE_WINDOW_TYPE type, Words text, MessageBox::returnFunc answer = {});
// The server was not reached: whether to ask it once more.
void AskToTryAgain(MessageBox::returnFunc answer);
