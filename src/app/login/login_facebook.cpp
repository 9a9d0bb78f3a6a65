// The login screen's sign-in through Facebook.
#include "app/login/facebook_login_pc.h"
#include "app/login/feedback.h"
#include "app/login/login_interface.h"
#include "app/login/web/web_connect_info.h"
#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "core/text/tables/app.h"
#include "core/web/palun_json.h"
#include "core/web/web_reply.h"
#include "engine/device/device.h"
#include "platform/device/java_call.h"
#include "platform/social/facebook_photo_upload.h"

using enum MESSAGE_WINDOW_TYPE;

void cLoginInterface::StartFacebook() { FB::Init(CALL(OnFBInitComplete), {this, &cLoginInterface::OnHideApp}); }

void cLoginInterface::OnFBInitComplete() { JavaCallTest::GetAndroidOSVersion(); }

void cLoginInterface::OnFacebookLogin() {
    awaitsFacebook_ = true;
    if (cGlobalInfos::IsPlatformPC())
        cFacebookLoginForPC::GetInstance()->OnFacebookLogin();
    else if (!FB::IsInitialized())
        StartFacebook();
    else if (FB::IsLoggedIn())
        RequestFacebookKey(FB::UserId());
    else
        FB::LogInWithReadPermissions({"public_profile", "email"}, {this, &cLoginInterface::LoginCallback});
}

void cLoginInterface::LoginCallback(const FB::Result& result) {
    // Facebook may answer twice, or after the player has chosen another way to sign in.
    if (!awaitsFacebook_) return;
    const auto reply = JsonText::Read(result.RawResult);
    if (result.Error.empty() && FB::IsLoggedIn() && reply) return RequestFacebookKey((*reply)["user_id"]);
    ShowCircle(false);
}

void cLoginInterface::RequestFacebookKey(const std::string& user) {
    awaitsFacebook_ = false;
    ShowCircle(true);
    Config::setInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE, 1);
    _strFBOpenID = user;
    const auto page = WithQuery(cWWWManager::Get_UrlStatic(WEBURL::GET_FACEBOOKKEY), {{"uopenid", user}});
    Start(cWWWManager::GetFBkey_json(page, {this, &cLoginInterface::DoneGetFBkey}));
}

void cLoginInterface::DoneGetFBkey(bool bIsSuccess, const std::string& strReturn) {
    if (!bIsSuccess) return ShowBox(CLOSE, LTEXTUIIDX::M_FACEBOOK_NO_KEY);
    const auto page = WithQuery(cWWWManager::Get_UrlStatic(WEBURL::REQ_LOGIN_FACEBOOK),
                                {{"ccode", cGlobalInfos::GetClientStringCode()},
                                 {"gversion", cGlobalInfos::GetVersion()},
                                 {"platform", cGlobalInfos::GetPlatformString()},
                                 {"uopenid", _strFBOpenID},
                                 {"fbookkey", strReturn},
                                 {"clientip", GetIP()},
                                 {"gcode", cGlobalInfos::GetGameCode()},
                                 {"accuniqid", Device::uniqueId}});
    ShowCircle(true);
    Start(cWWWManager::AuthFB(page, {this, &cLoginInterface::DoneAuthFB}));
}

void cLoginInterface::DoneAuthFB(bool bIsSuccess, const std::string& strReturn) {
    if (!bIsSuccess) return ShowBox(CLOSE, LTEXTUIIDX::M_FACEBOOK_REFUSED);
    const auto pieces = Pieces(strReturn);
    if (pieces.size() < 3) return;
    cGlobalInfos::SetLoginID(pieces[2]);
    cGlobalInfos::SetLoginPassword(pieces[1]);
    ShowCircle(true);
    FacebookIdConnection();
}

std::string cLoginInterface::GetIP() {
    const auto addresses = Device::HostAddresses();
    return addresses.empty() ? "" : addresses.back();
}

void cLoginInterface::FacebookIdConnection() {
    if (cGlobalInfos::GetLoginID().empty() || cGlobalInfos::GetLoginPassword().empty())
        return ShowBox(OK, LTEXTUIIDX::M_CAN_NOT_JOIN_SERVER);
    cGlobalInfos::SetFacebookLogin(true);
    Config::setInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE, 1);
    cFacebookPhotoUpload::szFACEBOOKID = _strFBOpenID;
    webConnectInfo::GetConnectInfo(cGlobalInfos::GetLoginID());
}

void cLoginInterface::FacebookIdConnection(const std::string& szMsg) {
    const auto pieces = Pieces(szMsg);
    if (pieces.size() < 2 || pieces[0].empty() || pieces[1].empty())
        return ShowBox(OK, LTEXTUIIDX::M_CAN_NOT_JOIN_SERVER);
    cGlobalInfos::SetLoginID(pieces[0]);
    cGlobalInfos::SetLoginPassword(pieces[1]);
    FacebookIdConnection();
}

void cLoginInterface::OnPageAnswer(const PageAnswer& answer) {
    if (answer.type == WebViewType::LOGIN_FACEBOOK) FacebookIdConnection(answer.text);
}

void cLoginInterface::OnFriendListSent(const FriendListSent& sent) {
    FacebookIdConnection();
    if (sent.success) test->SetText(test->Text() + "FriendList Success\n");
}
