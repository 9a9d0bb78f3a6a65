/*
 * Plays the social network on the device itself, with made-up ids and replies. Requests that need
 * the player's consent go through Ask, whose card offers sending or cancelling, and both choices
 * end in Tell. Tell adds the error, if there is one, and passes the reply on in the manner set for
 * "social".
 */
#include "platform/social/facebook.h"

#include <nlohmann/json.hpp>

#include "core/text/language.h"
#include "engine/base/main_thread.h"
#include "platform/device/stand_in.h"

using Json = nlohmann::json;

void FB::Init(Call onInitComplete, Answer<bool> onHideUnity) {
    onHideUnity_ = std::move(onHideUnity);
    MainThread::Post([=] {
        // Set before the call, so that onInitComplete already finds IsInitialized true.
        initialized_ = true;
        onInitComplete();
    });
}

void FB::Tell(const Callback& callback, const std::string& json) {
    const Manner manner = MannerOf("social");
    const std::string wrong = manner == Manner::kRefuses ? "The practice network refuses." : error;
    Reply(manner, [=] { callback({wrong, json}); });
}

void FB::LogInWithReadPermissions(const std::vector<std::string>&, Callback callback) {
    MainThread::Post([=] {
        // The id is stored before Tell, so the callback can rely on IsLoggedIn. An empty id also
        // makes the reply say that the sign-in was cancelled.
        userId_ = error.empty() ? person : "";
        Tell(callback, Json{{"user_id", userId_}, {"cancelled", userId_.empty()}}.dump());
    });
}

void FB::Ask(const std::string& what, const Callback& callback, const std::string& whenDone) {
    PracticeCard::Show(ByLanguage({"Practice network", "Jejaring latihan"}), what,
                       {{ByLanguage({"Send", "Kirim"}), [=] { Tell(callback, whenDone); }},
                        {ByLanguage({"Cancel", "Batal"}), [=] { Tell(callback, R"({"cancelled":true})"); }}});
}

void FB::AppRequest(const std::string& message, const std::vector<std::string>& to, Callback callback) {
    // With an empty `to`, the reply is {"request":"1","to":["200001","200002"]}, as if the player
    // had picked these two.
    const Json friends = to.empty() ? Json{"200001", "200002"} : Json(to);
    Ask(message, callback, Json{{"request", "1"}, {"to", friends}}.dump());
}

void FB::FeedShare(const std::string& link, const std::string& linkName, const std::string& linkCaption,
                   const std::string&, Callback callback) {
    Ask(linkName + "\n" + linkCaption + "\n" + link, callback, R"({"id":"1"})");
}

void FB::API(const std::string&, const Http::Fields&, Callback callback) { Tell(callback, R"({"id":"1"})"); }

void FB::Reset() {
    initialized_ = false;
    userId_.clear();
}
