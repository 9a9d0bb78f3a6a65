#pragma once
#include "app/popup/popup_base.h"
#include "ui/web_view.h"

// The service's notices: web pages that open one after another. The player can hide a notice until tomorrow.
class WebViewTest : public Popup<WebViewTest> {
public:
    static inline bool bStart = false;  // whether the notices have been started in this run

    // Shows the pages of a list. "None" stands for no page; "Reset" brings back pages that the player has hidden.
    void ShowPages(std::vector<std::string> list);
    void BackURL() { webview->Move(-1); }
    void NextURL() { webview->Move(1); }
    // Shows a single page, without the box that hides it until tomorrow.
    void NotifyWebCall(const std::string& url);
    // Whether the page behind the house button opens in a browser, not in this window.
    static inline bool bLinkNewWindow = true;
    void LinkURL();
    void LinkBackClose();

    void Build() override;
    void OnStart() override;
    void EnableWindow(bool bIsEnable) override;
    void OnClose() override { linkWebview ? LinkBackClose() : Popup::OnClose(); }

private:
    // Opens the first page that isn't hidden, beginning at this place in the list.
    void WebViewListCall(int viewPage);
    void OpenWebView();
    WebView* MakeView(const char* name);

    std::vector<std::string> URLList;
    int _nNowViewPage = 0;
    std::string single_;  // the page that NotifyWebCall shows, if any
    Ref<WebView> webview, linkWebview;
    FIELD(Sprite, S_ViewBack);
    FIELD(Toggle, TOGGLE_Today);
    FIELD(Button, B_Back);
    FIELD(Button, B_Front);
    FIELD(Button, B_IMGLink);
};
