#pragma once

// Changes the language of the app's own texts, pictures and voices: 0 English, 1 Indonesian.
void ShowLanguage(int language);
// Also changes the voices of Tien Len for two, which have a setting of their own, and tells the server.
void ChooseLanguage(int language);
