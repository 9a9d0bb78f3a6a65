#pragma once
#include <string>
#include <vector>

#include "engine/device/http.h"
#include "engine/scene/object.h"

// The Facebook platform, as far as the app uses it. What it tells comes in a later frame. There is none on this
// machine: a person stands in for it who signs in as soon as he is asked, and is shown what the player would send to
// others.
class FB {
public:
    struct Result {
        std::string Error;
        std::string RawResult;  // JSON
    };
    using Callback = Answer<const Result&>;

    // The second call tells that the platform covered the app, or no longer does.
    static void Init(Call onInitComplete, Answer<bool> onHideUnity);
    static bool IsInitialized() { return initialized_; }
    static bool IsLoggedIn() { return !userId_.empty(); }
    // Of the one who is signed in.
    static const std::string& UserId() { return userId_; }
    static std::string AccessToken() { return userId_.empty() ? "" : "practice-" + userId_; }
    static void LogInWithReadPermissions(const std::vector<std::string>& permissions, Callback callback);
    static void LogOut() { userId_.clear(); }
    static void ActivateApp() { ++activations; }

    // The player sends a message to friends: to these, or to those whom he chooses. They are the reply's "to".
    static void AppRequest(const std::string& message, const std::vector<std::string>& to, Callback callback);
    // He puts something on his own page.
    static void FeedShare(const std::string& link, const std::string& linkName, const std::string& linkCaption,
                          const std::string& picture, Callback callback);
    // The same without a dialog of the platform: "/me/feed" takes a form with "name", "link" and more.
    static void API(const std::string& query, const Http::Fields& form, Callback callback);

    static inline std::string person = "100001";  // empty: closes the dialog
    static inline std::string error;              // what goes wrong instead
    static inline int activations = 0;
    static void Cover(bool covered) { onHideUnity_(!covered); }
    // As after the start of the app.
    static void Reset();

private:
    static void Tell(const Callback& callback, const std::string& json);
    static void Ask(const std::string& what, const Callback& callback, const std::string& whenDone);

    static inline bool initialized_ = false;
    static inline std::string userId_;
    static inline Answer<bool> onHideUnity_;
};
