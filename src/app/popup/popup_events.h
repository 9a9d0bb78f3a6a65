#pragma once
#include <string>

// Windows announce these events to screens that they don't know. Without such a screen nothing happens.

// Asks the login screen to show its buttons again.
struct LoginButtonsWanted {};
// The player wants to change the password of the account.
struct PasswordChangeWanted {};
// The player has read the windows that come first, so the main screen may show its guide.
struct GuideWanted {
    bool alsoAtFirstLogin = true;
};
// The player's photo has changed, so every screen that shows it has to follow.
struct OwnPhotoChanged {
    std::string photo;
    int sex = 0;
};
