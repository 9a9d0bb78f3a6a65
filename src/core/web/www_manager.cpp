#include "core/web/www_manager.h"

#include <algorithm>
#include <optional>

#include "core/only_one.h"
#include "core/state/global_infos.h"
#include "core/text/tables/app.h"
#include "core/web/palun_json.h"
#include "engine/device/device.h"

namespace {

constexpr const char* kPaths[] = {
    "/mobile_renew_json/register_mobi.html",
    "/mobile_renew_json/login_kelvo_proc.html",
    "/mobile_renew_json/gamecnnt_mproc.html",
    "/mobile_renew/openidlogin/mobile_openIdLogin.html?openpartner=F",
    "/mobile_renew_json/loginbox_mobi.html",
    "/mobile_renew_json/getversion.html",
    "/mobile_renew_json/get_useroncash.html",
    "/mobile_renew_json/get_gamelist_mobi.html",
    "/mobile_renew_json/getcountrycode.html",
    "/mobile_renew_json/facebook_friend.html",
    "/mobile_renew_json/gavatar_buy_mobi.html",
    "/pages/vessafileupload.html",
    "/_upload/sm_photo/auth/",
    "/_upload/sm_photo/wait/",
    "/mobile_renew_json/voucherPayment.html",
    "/mobile_renew/iossettcheckv5.html",
    "/AndroidPurchaseVerify/game_call.html",
    "/mobile_renew_json/findpass_mobi.html",
    "/mobile_renew_json/changepass_mobi.html",
    "/mobile_renew_json/setboxpass_mobi.html",
    "/mobile_renew_json/findboxpass_mobi.html",
    "/mobile_renew_json/changeboxpass_mobi.html",
    "/mobile_renew_json/get_fbookbonus.html",
    "/mobile_renew_json/getpckey.html",
    "/mobile_renew/openid/openidloginmobi.html?openpartner=PCF",
    "/mobile_renew_json/chkpclogin.html",
    "/pages/webphotoupload.html",
    "/qna.html",  // on the site of the configuration page
    "/mobile_renew_json/get_assetinfo.html",
    "/mobile_renew_json/openid/getfbookkey.html",
    "/mobile_renew_json/openid/facebook_make_friend.html",
    "/monile_renew_json/adop_clientallback.html",
};
static_assert(std::size(kPaths) == static_cast<int>(WEBURL::REQ_RANKLIST));

// Returns an address's scheme, host and port.
std::string SiteOf(const std::string& address) {
    const size_t host = address.find("://");
    return host == address.npos ? "" : address.substr(0, address.find_first_of("/?#", host + 3));
}

std::string Resolved(const std::string& path) {
    if (!path.starts_with('/')) return path;
    return (path.find("upload") == path.npos ? cWWWManager::_strURL : cWWWManager::_strURLPhoto) + path;
}

// Stores the server's state and the addresses from the configuration page. Returns false and stores nothing if the page
// is incomplete or something else.
bool ReadConfiguration(const std::string& page) {
    const auto reply = JsonText::Read(page);
    if (!reply) return false;
    const auto state = (*reply)["jsonrtn0"];
    const bool open = state == "0" && reply->Has("jsonrtn2") && reply->Has("jsonrtn3");
    const bool closed = state == "1" && reply->Has("jsonrtn1");
    if (!open && !closed) return false;
    cWWWManager::_nServerState = closed;
    cWWWManager::_strServerMsg = (*reply)["jsonrtn1"];
    cWWWManager::_strURL = (*reply)["jsonrtn2"];
    cWWWManager::_strURLPhoto = (*reply)["jsonrtn3"];
    cWWWManager::_listURLList.clear();
    for (const auto& path : cWWWManager::_listURLListDomain) cWWWManager::_listURLList.push_back(Resolved(path));
    return true;
}

std::optional<std::string> Between(const std::string& text, std::string_view begin, std::string_view end) {
    const size_t from = text.find(begin);
    if (from == text.npos) return {};
    const size_t start = from + begin.size();
    return text.substr(start, text.find(end, start) - start);
}

std::optional<std::string> Member(const std::string& page, const char* key) {
    const auto reply = JsonText::Read(page);
    return reply && reply->Has(key) ? std::optional((*reply)[key]) : std::nullopt;
}

std::optional<std::string> FirstPart(std::optional<std::string> text) {
    if (!text) return {};
    std::erase_if(*text, [](char c) { return c == '\r' || c == '\n'; });
    return text->substr(0, text->find('|'));
}

Routine Report(Http www, cWWWManager::DelegateReturn returnFunc) {
    co_await www.Finished();
    returnFunc(!www.Failed(), www.Failed() ? www.Error() : www.Body());
}

using Reader = std::optional<std::string> (*)(const std::string& page);
Routine ReportPart(std::string url, Reader read, cWWWManager::DelegateReturn returnFunc) {
    const Http www = CustomWWW::Make(url);
    co_await www.Finished();
    if (www.Failed())
        returnFunc(false, www.Error());
    else if (const auto part = read(www.Body()))
        returnFunc(true, *part);
}

}  // namespace

std::optional<std::string> BodyOf(const std::string& page) {
    const auto body = Between(page, "<body>", "</body>");
    return body ? body : Between(page, "<BODY>", "</BODY>");
}

void cWWWManager::OnCreate() {
    if (!OnlyOne(_g_Instance, this)) return;
    _listURLListDomain.assign(std::begin(kPaths), std::end(kPaths));
    auto& questions = _listURLListDomain[static_cast<int>(WEBURL::REQ_QNASITE)];
    questions = SiteOf(cGlobalInfos::GetWebSeverSet()) + questions;
}

std::string cWWWManager::GetURL(int nURL) {
    return nURL >= 0 && nURL < static_cast<int>(_listURLList.size()) ? _listURLList[nURL] : "";
}

void cWWWManager::ClearInfos() {
    _listURLList.clear();
    _nServerState = 1;
    _bIsCompleteGetFacebookRewardInfos = _bIsCompleteGetGameInfos = _bIsCompleteCheckVersion = false;
}

bool cWWWManager::IsActiveNetwork() { return Device::reach != Reach::kNone; }

Routine cWWWManager::StartGetURLList_json(std::string strURL, DelegateSetWWW funcSetWWW, DelegateReturn returnFunc) {
    const Http www = CustomWWW::Make(strURL);
    funcSetWWW(www);
    co_await www.Finished();
    const bool read = !www.Failed() && ReadConfiguration(www.Body());
    if (!www.Failed()) _bCompleteGetURL = read && _nServerState == 0;
    if (!read) _strServerMsg = LTEXTUI::get(LTEXTUIIDX::M_CAN_NOT_JOIN_SERVER);
    returnFunc(_bCompleteGetURL, _strServerMsg);
}

Routine cWWWManager::StartDownloadURL(std::string strFullPathURL, DelegateSetWWW FuncSetWWW,
                                      DelegateReturn returnFunc) {
    const Http www = CustomWWW::Make(strFullPathURL);
    FuncSetWWW(www);
    co_await Report(www, returnFunc);
}

Routine cWWWManager::RequestPost(std::string url, Http::Fields formData, DelegateSetWWW, DelegateReturn returnFunc) {
    co_await Report(CustomWWW::Make(url, formData), returnFunc);
}

Routine cWWWManager::RequestPost(std::string url, DelegateSetWWW, DelegateReturn returnFunc) {
    co_await Report(CustomWWW::Make(url), returnFunc);
}

Routine cWWWManager::DownloadAssetInfo(std::string strFullPathURL, DelegateSetWWW, DelegateReturn returnFunc) {
    co_await Report(CustomWWW::Make(strFullPathURL), returnFunc);
}

Routine cWWWManager::GetFBkey_json(std::string strURL, DelegateReturn returnFunc) {
    const auto read = [](const std::string& page) { return FirstPart(Member(page, "jsonrtn0")); };
    return ReportPart(strURL, read, returnFunc);
}

Routine cWWWManager::GetFBkey(std::string strURL, DelegateReturn returnFunc) {
    const auto read = [](const std::string& page) { return FirstPart(BodyOf(page)); };
    return ReportPart(strURL, read, returnFunc);
}

Routine cWWWManager::AuthFB(std::string strURL, DelegateReturn returnFunc) {
    const auto read = [](const std::string& page) { return Between(BodyOf(page).value_or(""), "('", "')"); };
    return ReportPart(strURL, read, returnFunc);
}

Routine cWWWManager::AuthFB_json(std::string strURL, DelegateReturn returnFunc) {
    const auto read = [](const std::string& page) { return Member(page, "jsonrtn1"); };
    return ReportPart(strURL, read, returnFunc);
}

Routine cWWWManager::SendFBFriendList(std::string strURL) {
    const Http www = CustomWWW::Make(strURL);
    co_await www.Finished();
    Announce(FriendListSent{!www.Failed()});
}
