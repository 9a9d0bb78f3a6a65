#pragma once
#include <string>

// What windows ask of screens that they do not know. Where no such screen is, nothing happens.

// The login screen is to show its buttons again.
struct LoginButtonsWanted {};
// The player wants to change the password of the account.
struct PasswordChangeWanted {};
// The player has read what came first: the main screen may show him around.
struct GuideWanted {
    bool alsoAtFirstLogin = true;
};
// The player has another photo, which he sees wherever he sees himself.
struct OwnPhotoChanged {
    std::string photo;
    int sex = 0;
};
