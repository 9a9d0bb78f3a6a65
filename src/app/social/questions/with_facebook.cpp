/*
 * Wraps the Facebook calls that need a signed-in player. ChooseFriends builds its request as an
 * action and hands it to WithFacebook, which runs it at once or after the sign-in. Both guard
 * against repeated answers with state that the copies of a callback share.
 */
#include "app/social/questions/with_facebook.h"

#include "app/login/sign_out.h"
#include "app/popup/message_box.h"
#include "core/store/config.h"
#include "core/text/tables/app.h"
#include "core/web/palun_json.h"
#include "platform/social/facebook_manager.h"

void WithFacebook(Component& who, std::function<void()> act, const std::vector<std::string>& more) {
    if (FB::IsLoggedIn()) return act();
    const auto once = std::make_shared<std::function<void()>>(std::move(act));  // Facebook may answer twice
    const auto signedIn = [once](const FB::Result& result) {
        const auto reply = JsonText::Read(result.RawResult);
        // After a failed sign-in the action is not run. It stays stored, so a later good answer
        // can still run it.
        if (!result.Error.empty() || !reply || !FB::IsLoggedIn()) return;
        cFacebookManager::_strFacebookAssetID = (*reply)["user_id"];
        if (const auto run = std::exchange(*once, {})) run();
    };
    std::vector<std::string> permissions{"public_profile", "email"};
    permissions.insert(permissions.end(), more.begin(), more.end());
    FB::LogInWithReadPermissions(permissions, {&who, signedIn});
}

void ChooseFriends(Component& who, FB::Callback chosen, const std::vector<std::string>& more) {
    using enum LTEXTUIIDX;
    const auto answer = [](QA_ACK ack) {
        if (ack == QA_ACK::YES) SignOut();
    };
    // In this case `chosen` is not called, since the player is only asked about signing out.
    if (Config::getInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE) == 0)
        return PANEL_MessageBox::GetInstance()->Show(true, MESSAGE_WINDOW_TYPE::CLOSE_YES_NO, {}, M_FACEBOOKINVITE,
                                                     {&who, answer}, true, FACEBOOK_LOGIN, FACEBOOK_LOGIN_CANCEL);
    // Passes on the first answer and drops the rest.
    const auto once = [chosen, told = std::make_shared<bool>(false)](const FB::Result& result) {
        if (!std::exchange(*told, true)) chosen(result);
    };
    const auto ask = [=, &who] { FB::AppRequest(TextOf(FB_SELECT_FRIENDS), {}, {&who, once}); };
    WithFacebook(who, ask, more);
}

// A reply that cannot be read as JSON counts as not done.
bool IsDone(const FB::Result& result) {
    const auto reply = JsonText::Read(result.RawResult);
    return result.Error.empty() && reply && (*reply)["cancelled"] != "true";
}
