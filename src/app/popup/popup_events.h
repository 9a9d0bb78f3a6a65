#pragma once
#include <string>

// These events are for screens and windows that the sender doesn't know.

// Asks the login screen to show its buttons again.
struct LoginButtonsWanted {};
// The player wants to change the password of the account.
struct PasswordChangeWanted {};
// Lets the main screen show its guide, if one is waiting.
struct GuideWanted {
    bool alsoAtFirstLogin = true;
};
struct OwnPhotoChanged {
    std::string photo;
    int sex = 0;
};
