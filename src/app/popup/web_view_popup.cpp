/*
 * Walks through a list of web addresses with one index, which also serves as the key under which a
 * page is hidden for today. Showing the window stores the list and finds the first page that isn't
 * hidden; the page itself is built after the opening animation. Each page gets its own web view
 * and bar, which are destroyed together before the next page is built. Closing a page therefore
 * leads to the next one, and the window closes only when none is left.
 */
#include "app/popup/web_view_popup.h"

#include "app/popup/hidden_pages.h"
#include "app/popup/message_box.h"
#include "core/state/global_infos.h"
#include "core/text/tables/app.h"
#include "engine/device/window.h"
#include "engine/motion/clip_player.h"
#include "net/session/socket_process.h"

namespace {

constexpr int kDepth = 2100;
constexpr float kBarShare = 88.f / 900;  // height of the bar, as a share of the screen's height

}  // namespace

void PANEL_WebView::SaveTick() const {
    // The toggle is made together with a page's bar, so it may not exist yet.
    if (TOGGLE_Today && TOGGLE_Today->Value()) HiddenPages::Hide(_nNowViewPage);
}

void PANEL_WebView::Show(bool bShow, std::vector<std::string> strList, bool bIsVisibility, WebViewType type) {
    // Type and visibility are stored even on Android, where the rest is skipped, so GetViewType
    // still reports the latest request.
    _eWebViewType = type;
    _bVisibility = bIsVisibility;
    if (cGlobalInfos::IsPlatformAndroid()) return;
    _arrStrURLList = std::move(strList);
    if (_arrStrURLList.empty()) return;
    const auto& first = _arrStrURLList.front();
    // The comparison gives 1 or 0: with a keyword in front the pages begin at index 1, otherwise
    // at 0.
    _nNowViewPage = first == "RESET" || first == "NONE";
    // The count includes the keyword, because the page indexes count it too.
    if (first == "RESET") HiddenPages::ShowAll(static_cast<int>(_arrStrURLList.size()));
    if (!FindPage())
        PANEL_MessageBox::g_Instance->Show(true, MESSAGE_WINDOW_TYPE::OK, "", LTEXTUIIDX::M_NO_NOTICES);
    else
        bShow ? OpenList() : BackBtnClose();
}

void PANEL_WebView::OpenList() {
    Open(false);
    if (_bVisibility) return;
    object->Get<ClipPlayer>()->Stop();  // an invisible page must not fade in
    // Called directly, so that the page is loaded although the opening clip was stopped.
    AfterAnimation(0);
}

bool PANEL_WebView::FindPage() {
    const int count = static_cast<int>(_arrStrURLList.size());
    while (_nNowViewPage < count && HiddenPages::IsHidden(_nNowViewPage)) ++_nNowViewPage;
    return _nNowViewPage < count;
}

void PANEL_WebView::EnableWindow(bool bIsEnable) {
    PopupBase::EnableWindow(bIsEnable);
    _bIsEnable = bIsEnable;
    if (bIsEnable) m_panelMain->SetDepth(kDepth);
}

void PANEL_WebView::AfterAnimation(int nValue) {
    PopupBase::AfterAnimation(nValue);
    m_panelMain->SetAlpha(_bVisibility ? 1 : 0);
    OpenPage(_arrStrURLList[_bVisibility ? _nNowViewPage : 0]);
}

void PANEL_WebView::OpenPage(const std::string& address) {
    const Vec2 screen = UIRoot::Current()->VisibleSize();
    // On a screen 900 units high the bar takes 88. The web view is then 812 high and moved down by
    // 44, so it reaches from -450 to 362, and the bar fills the rest up to 450.
    const float bar = screen.y * kBarShare;
    _objWebView = Group({});
    const auto in = In(_objWebView.get());
    BuildBar({screen.x, bar});
    webview =
        Object::Make("WebViewObject", _objWebView.get(), {0, -bar / 2})->Add<WebView>(Vec2{screen.x, screen.y - bar});
    webview->onLoad = [this] {
        B_PREVIOUS->object->SetActive(webview->CanMove(-1));
        B_NEXT->object->SetActive(webview->CanMove(1));
    };
    webview->onCall = [this](const std::string& operation, const std::string& text) {
        if (operation == "CallFromPlugin") CallFromPlugin(text);
        if (operation == "CallCloseFromPlugin") CallCloseFromPlugin();
    };
    // Kept for CallFromPlugin, which compares it with the host of the page's address at that time;
    // links may have led elsewhere since.
    host_ = Http::Host(address);
    webview->Load(address);
}

void PANEL_WebView::BuildBar(Vec2 size) {
    const auto in = In(Layer({0, (UIRoot::Current()->VisibleSize().y - size.y) / 2}, 0, 1)->object);
    Image({0, 16}, "PLATE_TITLE", size + Vec2{64, 32});  // larger than the bar, so that its round corners lie outside
    B_PREVIOUS = IconAt({-size.x / 2 + 60, 0}, "ARROW_LEFT", CALL(OnBackURL));
    B_NEXT = IconAt({-size.x / 2 + 150, 0}, "ARROW_RIGHT", CALL(OnNextURL));
    TOGGLE_Today = ToggleAt({70, 0}, LTEXTUIIDX::M_NOT_AGAIN_TODAY, {}, 0, 400);
    CaptionOf(TOGGLE_Today.get())->SetColor(Style::kIvory);
    B_CLOSE = IconAt({size.x / 2 - 60, 0}, "BTN_CLOSE", CALL(BackBtnClose), {54, 57});
    // Hidden until the page has loaded, when onLoad knows whether there is a page to go back or
    // forward to.
    for (const Button* button : {B_PREVIOUS.get(), B_NEXT.get()}) button->object->SetActive(false);
}

// Does nothing while no page is open. The tick must be saved first, because the toggle goes away
// with the page and the index still has to be that of the page being closed. At the end the base
// class closes the window, since this class's own OnClose leads back here.
void PANEL_WebView::BackBtnClose() {
    if (!_objWebView) return;
    SaveTick();
    _objWebView->Destroy();
    ++_nNowViewPage;
    // Without a page there is no button that closes the window.
    FindPage() ? OpenPage(_arrStrURLList[_nNowViewPage]) : PopupBase::OnClose();
}

// Closes the page a moment after the back key was pressed, otherwise the screen below could use the same key press.
void PANEL_WebView::OnFrame() {
    if (_objWebView && Input::Pressed(Key::kBack)) Later(0.2, CALL(BackBtnClose));
}

void PANEL_WebView::CallFromPlugin(const std::string& msg) {
    if (!webview || Http::Host(webview->Address()) != host_) return;
    // Taking the type also resets it, so a further answer would be announced as NONE.
    const auto type = std::exchange(_eWebViewType, WebViewType::NONE);
    Announce(PageAnswer{type, msg});
    BackBtnClose();
}

void PANEL_WebView::CallCloseFromPlugin() {
    cSocketProcess::req_RefreshMoney(0);
    cSocketProcess::req_Refresh();
}
