#pragma once

// Changes the language of the app's own texts and pictures: 0 English, 1 Indonesian.
void ShowLanguage(int language);
// Changes the language of the voices, too, and tells the server.
void ChooseLanguage(int language);
