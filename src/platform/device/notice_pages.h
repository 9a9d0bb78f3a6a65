#pragma once
#include "app/popup/popup_base.h"
#include "ui/web_view.h"

// The service's notices, web pages that open one after another when the main screen is first seen. One that the player
// ticks away stays away until tomorrow.
class WebViewTest : public Popup<WebViewTest> {
public:
    static inline bool bStart = false;  // they have opened in this run

    // "None" stands for no page, "Reset" shows again what was ticked away.
    void ShowPages(std::vector<std::string> list);
    void BackURL() { webview->Move(-1); }
    void NextURL() { webview->Move(1); }
    // One page by itself.
    void NotifyWebCall(const std::string& url);
    // The service's own page: in a browser, or over the notice until the player comes back to it.
    static inline bool bLinkNewWindow = true;
    void LinkURL();
    void LinkBackClose();

    void Build() override;
    void OnStart() override;
    void EnableWindow(bool bIsEnable) override;
    void OnClose() override { linkWebview ? LinkBackClose() : Popup::OnClose(); }

private:
    // The next one from this place of the list that is to be seen.
    void WebViewListCall(int viewPage);
    void OpenWebView();
    WebView* MakeView(const char* name);

    std::vector<std::string> URLList;
    int _nNowViewPage = 0;
    Ref<WebView> webview, linkWebview;
    FIELD(Sprite, S_ViewBack);
    FIELD(Toggle, TOGGLE_Today);
    FIELD(Button, B_Back);
    FIELD(Button, B_Front);
    FIELD(Button, B_IMGLink);
};
