#include "app/social/questions/with_facebook.h"

#include "core/web/palun_json.h"
#include "platform/social/facebook_manager.h"

void WithFacebook(Component& who, std::function<void()> act) {
    if (FB::IsLoggedIn()) return act();
    const auto once = std::make_shared<std::function<void()>>(std::move(act));  // it may answer twice
    const auto signedIn = [once](const FB::Result& result) {
        const auto reply = JsonText::Read(result.RawResult);
        if (!result.Error.empty() || !reply || !FB::IsLoggedIn()) return;
        cFacebookManager::_strFacebookAssetID = (*reply)["user_id"];
        if (const auto run = std::exchange(*once, {})) run();
    };
    FB::LogInWithReadPermissions({"public_profile", "email"}, {&who, signedIn});
}
