/*
 * Acts out the start and the sign-in with static state; results are posted to the main thread, so
 * they don't arrive inside the call that asked.
 */
#include "platform/facebook.h"

#include <nlohmann/json.hpp>

#include "engine/base/main_thread.h"

void FB::Init(Call onInitComplete, Answer<bool> onHideUnity) {
    onHideUnity_ = std::move(onHideUnity);
    MainThread::Post([=] {
        initialized_ = true;
        onInitComplete();
    });
}

void FB::LogInWithReadPermissions(const std::vector<std::string>&, Answer<const Result&> callback) {
    MainThread::Post([=] {
        // `error` and `person` are read when the posted call runs. Either an error or an empty
        // `person` leaves nobody signed in, and the result then says cancelled.
        userId_ = error.empty() ? person : "";
        const nlohmann::json result{{"user_id", userId_}, {"cancelled", userId_.empty()}};
        callback({error, result.dump()});
    });
}

void FB::Reset() {
    initialized_ = false;
    userId_.clear();
}
