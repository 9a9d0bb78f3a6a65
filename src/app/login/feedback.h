#pragma once
#include "app/popup/message_box.h"
#include "core/text/tables/app.h"

// Short ways to show the player the loading circle, a ticker text or a message box.

// Shows or hides the loading circle, which also blocks taps.
void ShowCircle(bool on);
void ShowInTicker(LTEXTUIIDX text, float seconds = 5);
// Shows a message box. Hides the loading circle, because it blocks taps.
void ShowBox(MESSAGE_WINDOW_TYPE type, Words text, MessageBox::returnFunc answer = {});
// Shows a message box that closes by itself once the player is signed in again.
void AskAboutConnection(MESSAGE_WINDOW_TYPE type, Words text, MessageBox::returnFunc answer);
// Says that the server could not be reached, and asks whether to try again.
void AskToTryAgain(MessageBox::returnFunc answer);
