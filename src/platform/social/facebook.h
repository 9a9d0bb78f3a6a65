#pragma once
#include <string>
#include <vector>

#include "engine/device/http.h"
#include "engine/scene/object.h"

// The part of the Facebook platform that the app uses, played by a stand-in. Answers come in a later frame.
class FB {
public:
    struct Result {
        std::string Error;
        std::string RawResult;  // JSON
    };
    using Callback = Answer<const Result&>;

    // `onHideUnity` receives false when the platform covers the app, and true when it no longer does.
    static void Init(Call onInitComplete, Answer<bool> onHideUnity);
    static bool IsInitialized() { return initialized_; }
    static bool IsLoggedIn() { return !userId_.empty(); }
    // Returns the id of the person who is signed in; empty if nobody is.
    static const std::string& UserId() { return userId_; }
    static std::string AccessToken() { return userId_.empty() ? "" : "practice-" + userId_; }
    static void LogInWithReadPermissions(const std::vector<std::string>& permissions, Callback callback);
    static void LogOut() { userId_.clear(); }
    static void ActivateApp() { ++activations; }

    // Lets the player send a message to the friends in `to`, or to friends of the player's choice if it is empty. If
    // the message was sent, the reply lists them under "to".
    static void AppRequest(const std::string& message, const std::vector<std::string>& to, Callback callback);
    // Lets the player post something on their own page.
    static void FeedShare(const std::string& link, const std::string& linkName, const std::string& linkCaption,
                          const std::string& picture, Callback callback);
    // Posts without a dialog of the platform: "/me/feed" takes a form with "name", "link" and more.
    static void API(const std::string& query, const Http::Fields& form, Callback callback);

    static inline std::string person = "100001";  // id of the practice person; if empty, nobody signs in
    static inline std::string error;              // error of every answer, unless the settings make the network refuse
    static inline int activations = 0;
    static void Cover(bool covered) { onHideUnity_(!covered); }
    // Makes `IsInitialized` and `IsLoggedIn` return false again.
    static void Reset();

private:
    static void Tell(const Callback& callback, const std::string& json);
    static void Ask(const std::string& what, const Callback& callback, const std::string& whenDone);

    static inline bool initialized_ = false;
    static inline std::string userId_;
    static inline Answer<bool> onHideUnity_;
};
