#pragma once

// Changes the app's language to this number of the enum Language, without telling the server.
void ShowLanguage(int language);
// Changes the app's language and tells the server.
void ChooseLanguage(int language);
