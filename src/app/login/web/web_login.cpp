#include "app/login/web/web_login.h"

#include "app/login/feedback.h"
#include "app/login/login_ui_manager.h"
#include "app/login/web/web_connect_info.h"
#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "core/text/tables/app.h"
#include "core/web/web_reply.h"
#include "core/web/www_manager.h"
#include "engine/device/device.h"
#include "engine/device/window.h"

void webLogin::Login(const std::string& strID, const std::string& strPassword) {
    _strUserID = strID;
    _strUserPassword = strPassword;
    ShowCircle(true);
    // The server expects the id to be escaped twice: here and by the form.
    const Http::Fields form{{"userid", Http::Escape(strID)},
                            {"passwd", strPassword},
                            {"ccode", cGlobalInfos::GetClientStringCode()},
                            {"gversion", cGlobalInfos::GetVersion()},
                            {"platform", cGlobalInfos::GetPlatformString()},
                            {"gcode", cGlobalInfos::GetGameCode()},
                            {"deviceid", Device::uniqueId}};
    Start(cWWWManager::RequestPost(cWWWManager::Get_UrlStatic(WEBURL::REQ_LOGIN), form, {},
                                   {this, &webLogin::ReturnLogin}));
}

void webLogin::ReturnLogin(bool bSuccess, const std::string& strResult) {
    if (bSuccess) return ProcessLoginResult_json(strResult);
    AskToTryAgain({this, &webLogin::ReturnReTry});
}

void webLogin::ReturnReTry(QA_ACK ack) {
    if (ack == QA_ACK::YES) Login(_strUserID, _strUserPassword);
    if (ack == QA_ACK::NO) Window::Quit();
}

void webLogin::ProcessLoginResult_json(const std::string& strResult) {
    const auto code = WebValue(strResult, 0), key = WebValue(strResult, 1);
    if (code && key) SignedIn(*code, *key);
}

void webLogin::ProcessLoginResult(const std::string& strResult) {
    const std::string body = BodyOf(strResult).value_or("");
    const auto values = Pieces(body.substr(0, std::min(body.find('='), body.find("<br>"))));
    SignedIn(values[0], values.size() > 1 ? values[1] : "");
}

void webLogin::SignedIn(const std::string& account, const std::string& key) {
    constexpr size_t kShortestKey = 2;
    if (key.size() < kShortestKey) return Refused(account);
    Config::setInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE, 0);
    cGlobalInfos::SetLoginID(account);
    cGlobalInfos::SetLoginPassword(key);
    webConnectInfo::GetConnectInfo(_strUserID);
}

void webLogin::Refused(const std::string& code) {
    const auto reason = NumberFrom(code);
    if (!reason) return;
    ShowCircle(false);
    ResultMessage(*reason);
    cLoginUIManager::GetInstance()->EndLoading();
    Config::setInt(CONFIGIDX::LOGINFAILED, Config::getInt(CONFIGIDX::LOGINFAILED) + 1);
}

void webLogin::ResultMessage(int nCode) {
    using enum LTEXTUIIDX;
    ShowInTicker(nCode == 1                       ? M_LOGIN_ERROR_1
                 : nCode == 2                     ? M_LOGIN_ERROR_2
                 : nCode == -120 || nCode == -140 ? M_LOGIN_ERROR_120_140
                                                  : M_LOGIN_ERROR_DEFAULT);
}
