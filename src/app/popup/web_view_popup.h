#pragma once
#include "app/popup/popup_base.h"
#include "ui/web_view.h"

enum class WebViewType { NONE, LOGIN_FACEBOOK, INAPP_CONFIRM, SERVER_NOTICE };

// The answer of a web page to the app, for example whether a purchase is valid.
struct PageAnswer {
    WebViewType type;
    std::string text;
};

// Shows web pages one after another. On Android it stays closed, because the phone shows web pages itself. The app
// doesn't open this window today.
class PANEL_WebView : public Popup<PANEL_WebView> {
public:
    static inline bool _bIsEnable = false;
    static bool IsEnableWindow() { return _bIsEnable; }

    // The first address may be "RESET", which shows hidden pages again, or "NONE", which is skipped. Without
    // `bIsVisibility` the pages are loaded invisibly.
    void Show(bool bShow, std::vector<std::string> strList, bool bIsVisibility, WebViewType type);
    WebViewType GetViewType() const { return _eWebViewType; }
    // Goes on to the next page, or closes the window after the last one.
    void BackBtnClose();
    void OnBackURL() { webview->Move(-1); }
    void OnNextURL() { webview->Move(1); }

    // Called by a page. Its answer counts only while the page belongs to the host that was opened.
    void CallFromPlugin(const std::string& msg);
    void CallCloseFromPlugin();

    void Build() override { Backdrop(); }
    void EnableWindow(bool bIsEnable) override;
    void AfterAnimation(int nValue) override;
    void OnClose() override { BackBtnClose(); }
    void OnFrame() override;

private:
    void OpenList();
    // Goes on to the next page that is not hidden today, which may be the current one. Returns false if there is none.
    bool FindPage();
    void OpenPage(const std::string& address);
    void BuildBar(Vec2 size);
    void SaveTick() const;

    std::vector<std::string> _arrStrURLList;
    int _nNowViewPage = 0;
    bool _bVisibility = true;
    WebViewType _eWebViewType = WebViewType::NONE;
    std::string host_;
    Ref<Object> _objWebView;
    Ref<WebView> webview;
    FIELD(Toggle, TOGGLE_Today);
    FIELD(Button, B_PREVIOUS);
    FIELD(Button, B_NEXT);
    FIELD(Button, B_CLOSE);
};
