#include "platform/device/notice_pages.h"

#include <random>

#include "app/popup/hidden_pages.h"
#include "app/popup/turns.h"
#include "core/store/launch_settings.h"
#include "core/text/tables/app.h"
#include "engine/device/device.h"

namespace {

constexpr Vec2 kSize{1000, 640}, kView{952, 470}, kViewAt{0, 2};
constexpr float kBar = -276, kEdge = 24, kFrame = 3;

Color AnyColor() {
    static std::mt19937 random{std::random_device{}()};
    std::uniform_int_distribution<int> channel(0, 255);
    return {channel(random) / 255.f, channel(random) / 255.f, channel(random) / 255.f, 1};
}

}  // namespace

void WebViewTest::Build() {
    Window(kSize, LTEXTUIIDX::T_NOTICE);
    S_ViewBack = Image(kViewAt, "PLATE", kView);
    B_Back = IconAt({-452, kBar}, "ARROW_LEFT", CALL(BackURL));
    B_Front = IconAt({-370, kBar}, "ARROW_RIGHT", CALL(NextURL));
    TOGGLE_Today = ToggleAt({-270, kBar}, LTEXTUIIDX::M_NOT_AGAIN_TODAY, {}, 0, 380);
    B_IMGLink = IconAt({268, kBar}, "ICON_HOME", CALL(LinkURL), {64, 64});
    ButtonAt({396, kBar}, LTEXTUIIDX::CLOSE, CALL(OnClose), {180, 64});
    m_btnClose = CloseButton();
    B_IMGLink->object->SetActive(Device::IsWebAddress(LaunchSettings::all["noticeLink"]));
}

void WebViewTest::OnStart() {
    Popup::OnStart();
    if (!std::exchange(bStart, true)) Later(0, CALL(ShowPages, LaunchSettings::all.Texts("notices")));
}

void WebViewTest::ShowPages(std::vector<std::string> list) {
    URLList = std::move(list);
    WebViewListCall(0);
}

void WebViewTest::WebViewListCall(int viewPage) {
    const int count = static_cast<int>(URLList.size());
    for (_nNowViewPage = viewPage; _nNowViewPage < count; ++_nNowViewPage) {
        const auto& page = URLList[_nNowViewPage];
        if (page == "Reset") HiddenPages::ShowAll(count);
        if (page == "Reset" || page == "None" || HiddenPages::IsHidden(_nNowViewPage)) continue;
        return OpenInTurn({this, "ShowPage", [this] { Open(false); }});
    }
}

void WebViewTest::EnableWindow(bool bIsEnable) {
    Popup::EnableWindow(bIsEnable);
    if (bIsEnable) return OpenWebView();
    LinkBackClose();
    if (!webview) return;
    webview->object->Destroy();
    if (!std::exchange(single_, {}).empty()) return;
    if (TOGGLE_Today->Value()) HiddenPages::Hide(_nNowViewPage);
    Later(0, CALL(WebViewListCall, _nNowViewPage + 1));
}

void WebViewTest::OpenWebView() {
    S_ViewBack->SetTint(AnyColor());
    TOGGLE_Today->SetValue(false);
    TOGGLE_Today->object->SetActive(single_.empty());
    for (const Button* button : {B_Back.get(), B_Front.get()}) button->object->SetActive(false);
    object->SetActive(true);  // a page inside a hidden object would never be shown
    webview = MakeView("WebViewObject");
    webview->onLoad = [this] {
        B_Back->object->SetActive(webview->CanMove(-1));
        B_Front->object->SetActive(webview->CanMove(1));
    };
    webview->Load(single_.empty() ? URLList[_nNowViewPage] : single_);
}

WebView* WebViewTest::MakeView(const char* name) {
    return Object::Make(name, object, {kViewAt.x, kViewAt.y})
        ->Add<WebView>(kView - Vec2{2 * kEdge, 2 * kEdge}, kEdge - kFrame);
}

void WebViewTest::NotifyWebCall(const std::string& url) {
    if (object->ActiveSelf()) return Later(0.3, CALL(NotifyWebCall, url));
    single_ = url;
    Open(false);
}

void WebViewTest::LinkURL() {
    const std::string page = LaunchSettings::all["noticeLink"];
    if (bLinkNewWindow) {
        Device::OpenAddress(page);
    } else if (!linkWebview) {
        linkWebview = MakeView("LinkWebViewObject");
        linkWebview->Load(page);
    }
}

void WebViewTest::LinkBackClose() {
    if (linkWebview) linkWebview->object->Destroy();
}
