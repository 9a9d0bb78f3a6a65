/*
 * Runs three exchanges with FB, each continued by a callback. Login stores the player's Facebook
 * id and then calls the waiting function. GetFriendList sends one request to let the player choose
 * friends and a second one to invite them, then adds their ids to _strInviteIDArray and asks the
 * service for the reward. Sharing opens the post dialog and shows its reply.
 */
#include "platform/social/facebook_manager.h"

#include "app/popup/common/ticker.h"
#include "app/popup/loading.h"
#include "core/state/global_infos.h"
#include "core/text/tables/app.h"
#include "core/web/palun_json.h"
#include "core/web/www_manager.h"

namespace {

// Returns the friends whom the player chose; none if the player cancelled or the reply can't be read.
std::optional<std::vector<std::string>> ToWhom(const FB::Result& result) {
    const auto reply = JsonText::Read(result.RawResult);
    if (!reply || !reply->Has("to") || (*reply)["cancelled"] == "true") return {};
    return reply->Texts("to");
}

}  // namespace

void cFacebookManager::OnCreate() { _g_Instance = this; }

void cFacebookManager::Login(Call returnFunc) {
    _OnLoginReturnFunction = std::move(returnFunc);
    if (!FB::IsLoggedIn())
        FB::LogInWithReadPermissions({"public_profile", "email"}, {this, &cFacebookManager::LoginCallback});
}

void cFacebookManager::LoginCallback(const FB::Result& result) {
    const auto reply = JsonText::Read(result.RawResult);
    // Without an error, a signed-in player and a readable reply, the id from an earlier sign-in
    // stays.
    if (result.Error.empty() && FB::IsLoggedIn() && reply) _strFacebookAssetID = (*reply)["user_id"];
    // The function is called after a failed sign-in too. The member is emptied first, so that the
    // function can call Login again without its new function being wiped.
    std::exchange(_OnLoginReturnFunction, {})();
}

void cFacebookManager::GetFriendList() {
    FB::AppRequest(TextOf(LTEXTUIIDX::FB_SELECT_FRIENDS), {}, {this, &cFacebookManager::CallFBFriends});
}

void cFacebookManager::CallFBFriends(const FB::Result& result) {
    if (const auto friends = ToWhom(result); friends && !friends->empty())
        FB::AppRequest(TextOf(LTEXTUIIDX::FB_INVITE), *friends, {this, &cFacebookManager::CallFBInvite});
}

void cFacebookManager::CallFBInvite(const FB::Result& result) {
    const auto invited = ToWhom(result);
    if (!invited) return;
    // Ids 200001 and 200002 give "200001,200002". A later invitation is appended to the same text,
    // so its reward request names the earlier friends again.
    for (const auto& id : *invited) _strInviteIDArray += (_strInviteIDArray.empty() ? "" : ",") + id;
    if (!_strInviteIDArray.empty()) Later(1, CALL(Req_FBInviteReward));
}

// Asks the service for the reward, without waiting for the page's answer.
void cFacebookManager::Req_FBInviteReward() {
    CustomWWW::Make(WithQuery(cWWWManager::Get_UrlStatic(WEBURL::REQ_FACEBOOK_FRIEND_REWARD),
                              {{"responseid", FB::UserId()},
                               {"ids", _strInviteIDArray},
                               {"userid", cGlobalInfos::GetLoginID()},
                               {"ccode", cGlobalInfos::GetClientStringCode()},
                               {"gcode", cGlobalInfos::GetGameCode()}}));
}

void cFacebookManager::Share(const std::string& strLinkURL, const std::string& strLinkName,
                             const std::string& strCaption, const std::string& strImgURL) {
    if (cGlobalInfos::IsPlatformMobile()) AppShare(strLinkURL, strLinkName, strCaption, strImgURL);
}

void cFacebookManager::AppShare(const std::string& strLinkURL, const std::string& strLinkName,
                                const std::string& strCaption, const std::string& strImgURL) {
    FB::FeedShare(strLinkURL, strLinkName, strCaption, strImgURL, {this, &cFacebookManager::ShareCallBackInfoserver});
}

void cFacebookManager::ShareCallBackInfoserver(const FB::Result& result) {
    PANEL_ScrollMessage::g_Instance->ShowMessage(result.RawResult);
    // The callback runs after sending and after cancelling, so the loading panel is stopped either
    // way.
    PANEL_Loading::g_Instance->StopLoading();
}
