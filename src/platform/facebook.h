#pragma once
#include <string>
#include <vector>

#include "engine/scene/object.h"

// The Facebook platform, as far as the app uses it. What it tells comes in a later frame. There is none on this
// machine: a person stands in for it who signs in as soon as the dialog opens.
class FB {
public:
    struct Result {
        std::string Error;
        std::string RawResult;  // JSON
    };

    // The second call tells that the platform covered the app, or no longer does.
    static void Init(Call onInitComplete, Answer<bool> onHideUnity);
    static bool IsInitialized() { return initialized_; }
    static bool IsLoggedIn() { return !userId_.empty(); }
    // Of the one who is signed in.
    static const std::string& UserId() { return userId_; }
    static void LogInWithReadPermissions(const std::vector<std::string>& permissions, Answer<const Result&> callback);
    static void LogOut() { userId_.clear(); }
    static void ActivateApp() { ++activations; }

    static inline std::string person = "100001";  // empty: closes the dialog
    static inline std::string error;              // what goes wrong instead
    static inline int activations = 0;
    static void Cover(bool covered) { onHideUnity_(!covered); }
    // As after the start of the app.
    static void Reset();

private:
    static inline bool initialized_ = false;
    static inline std::string userId_;
    static inline Answer<bool> onHideUnity_;
};

struct cFacebookPhotoUpload {
    // Whose profile picture becomes the player's photo.
    static inline std::string szFACEBOOKID;
};
