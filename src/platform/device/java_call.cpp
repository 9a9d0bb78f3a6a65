#include "platform/device/java_call.h"

#include <charconv>
#include <cstdlib>
#include <map>

#include "app/popup/message_box.h"
#include "core/state/system_info.h"
#include "core/store/launch_settings.h"
#include "core/text/tables/app.h"
#include "engine/base/main_thread.h"
#include "engine/device/device.h"
#include "net/session/session_requests.h"
#include "platform/social/facebook.h"

namespace {

// Returns an app's entry in the settings file.
JsonText OtherApp(const std::string& gameCode) {
    for (const JsonText& app : LaunchSettings::all.List("otherApps"))
        if (app["code"] == gameCode) return app;
    return {};
}

// Returns the path in an address such as "file:///sdcard/a.png".
std::string LocalPath(const std::string& address) {
    const size_t from = address.find_first_not_of('/', address.find('/'));
    return from == address.npos ? "" : "/" + address.substr(from);
}

float Number(const std::string& text) { return std::strtof(text.c_str(), nullptr); }

}  // namespace

void JavaCallTest::CallPhone(const std::string& operation, const std::string& text) {
    if (Device::platform == PlatformKind::kAndroid) activity(operation, text);
}

void JavaCallTest::JavaOpenWeb(const std::string& url) {
    ++webViewOpenCount;
    activity("openWebClient", url);
}

void JavaCallTest::JavaWebPageClose() { activity("closeWebClient", "close"); }

void JavaCallTest::WebPageClose() {
    SessionRequests::req_RefreshMoney(0);
    SessionRequests::req_Refresh();
    JavaWebPageClose();
}

void JavaCallTest::JavaCookieReset() {
    if (webViewOpenCount > 0) CallPhone("cookieReset", "reset");
}

void JavaCallTest::OpenOtherApp(const std::string& strGameCode) {
    if (const auto package = OtherApp(strGameCode)["package"]; !package.empty())
        OpenOtherAppFromGameCode(strGameCode, package, "");
}

void JavaCallTest::OpenOtherAppFromGameCode(const std::string& strGameCode, const std::string& strExecCode,
                                            const std::string& strMarketURL) {
    openAppCode = strGameCode;
    marketAppURL = strMarketURL;
    const bool phone = Device::platform == PlatformKind::kAndroid;
    phone && !strExecCode.empty() ? activity("startApplication", strExecCode) : callAppOpenResult("N");
}

void JavaCallTest::JavaCALL(std::string number) {
    std::erase(number, ' ');
    CallPhone("runCALLING", number);
}

void JavaCallTest::GetIMEINumber(DelegateReturn returnFunc) {
    _DelegateReturn = std::move(returnFunc);
    CallPhone("GetIMEINumber");
}

void JavaCallTest::RegFcmToken(bool activate, DelegateReturn returnFunc) {
    const bool phone = Device::platform == PlatformKind::kAndroid;
    if (!phone || !activate) return MainThread::Post([=] { returnFunc(phone, ""); });
    _DelegateReturn = std::move(returnFunc);
    CallPhone("registFCMToken");
}

void JavaCallTest::RegPushMsg(bool activate, DelegateReturn returnFunc) {
    _DelegateReturn = std::move(returnFunc);
    CallPhone(activate ? "registGCM" : "unregistGCM", activate ? "on" : "off");
}

void JavaCallTest::GetMyPhoneNumber() {
    if (_szMyPhoneNumber.empty()) CallPhone("GetMyPhoneNumber", "get");
}

void JavaCallTest::Receive(std::string_view message, const std::string& text) {
    static const std::map<std::string_view, void (*)(const std::string&)> messages{
        {"SetPicturePath", SetPicturePath},
        {"CallFromJS", CallFromJS},
        {"CallFromPlugin", CallFromPlugin},
        {"callCloseFromWeb", callCloseFromWeb},
        {"CallCloseFromPlugin", CallCloseFromPlugin},
        {"RunError", RunError},
        {"callAppOpenResult", callAppOpenResult},
        {"GetOSVersion", GetOSVersion},
        {"RecSystemInfo", RecSystemInfo},
        {"PickedCamera", PickedCamera},
        {"RecMyPhoneNumber", RecMyPhoneNumber},
        {"SetPhoneBookDB", [](const std::string& text) { Announce(PhoneBookData{text}); }},
        {"SetAccelerationX", [](const std::string& text) { accelerationX = Number(text); }},
        {"SetAccelerationY", [](const std::string& text) { accelerationY = Number(text); }},
        {"AndroidLog", [](const std::string& text) { checkLog = text; }},
        {"RecIMEINumber", Told},
        {"RecFCMToken", Told},
        {"PushRegistered", Told},
        {"PushUnRegistered", Refused},
        {"PushRegError", Refused},
    };
    if (const auto found = messages.find(message); found != messages.end()) found->second(text);
}

void JavaCallTest::SetPicturePath(const std::string& address) {
    const std::string path = LocalPath(address);
    picturePath = "file://" + path;
    Announce(PicturePicked{path});
}

void JavaCallTest::PickedCamera(const std::string& address) {
    actionStateMsg = "Camera Capture";
    picturePath = "file://" + LocalPath(address);
}

void JavaCallTest::RecMyPhoneNumber(const std::string& number) {
    _szMyPhoneNumber = number;
    std::erase_if(_szMyPhoneNumber, [](char sign) { return sign == '-' || sign == '+'; });
}

void JavaCallTest::CallFromPlugin(const std::string& text) {
    Announce(PageAnswer{std::exchange(_eWebViewType, WebViewType::NONE), text});
    WebPageClose();
}

void JavaCallTest::CallFromJS(const std::string& text) {
    if (auto* page = PANEL_WebView::GetInstance()) page->BackBtnClose();
    CallFromPlugin(text);
}

void JavaCallTest::RunError(const std::string& text) {
    if (text == "PERMISSION")
        PANEL_AutorizedMessage::g_Instance->Show(true, MESSAGE_WINDOW_TYPE::OK, {}, LTEXTUIIDX::T_PHOTOMESSAGE);
    else
        PANEL_MessageBox::g_Instance->Show(true, MESSAGE_WINDOW_TYPE::CLOSE, {}, text);
}

// "N" means that the app can't be opened.
void JavaCallTest::callAppOpenResult(const std::string& text) {
    if (text != "N") return;
    const auto page = marketAppURL.empty() ? OtherApp(openAppCode)["search"] : marketAppURL;
    if (!page.empty()) Device::OpenStorePage(page);
}

void JavaCallTest::GetOSVersion(const std::string& version) {
    constexpr int kOld = 15;
    int number = 0;
    std::from_chars(version.data(), version.data() + version.size(), number);
    if (number > kOld) FB::ActivateApp();
}

void JavaCallTest::RecSystemInfo(const std::string& info) {
    if (auto* network = cSystemInfo::GetInstance()) network->SetSystemInfo(info);
}
