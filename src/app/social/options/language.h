#pragma once

// 0 English, 1 Indonesian. Everything on screen speaks it from now on.
void ShowLanguage(int language);
// The voices do as well, and the server is told.
void ChooseLanguage(int language);
