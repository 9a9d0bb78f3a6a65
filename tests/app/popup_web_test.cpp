/*
 * Opens pages from a small local server in the web popup and checks which page is on view, which
 * ones stay hidden and which answers get through. Show() turns paths into server addresses and
 * Path() turns them back, so the tests deal in short paths. The Ear collects each PageAnswer event
 * in the fixture's list. The last test needs no window: it feeds markup straight to
 * ReadableLines().
 */
#include <gmock/gmock.h>

#include "app/popup/message_box.h"
#include "app/popup/web_view_popup.h"
#include "core/store/device_store.h"
#include "engine/device/device.h"
#include "tests/app/popup_fixture.h"
#include "tests/web_server.h"

namespace {

using testing::ElementsAre;

struct WebPopupTest : PopupStage {
    PANEL_WebView* pages = nullptr;
    WebServer server{[](const std::string&) { return WebServer::Ok("<p>Page</p>"); }};
    std::vector<std::string> answers;

    struct Ear : Component {
        std::vector<std::string>* answers;
        // Puts the type's number before the text, so one string checks both.
        void Hear(const PageAnswer& answer) { answers->push_back(std::to_string(int(answer.type)) + answer.text); }
        void OnCreate() override { On<PageAnswer>(&Ear::Hear); }
    };

    void BuildScene() override { Add<Ear>("ear")->answers = &answers; }
    void SetUp() override {
        PopupStage::SetUp();
        pages = PANEL_WebView::g_Instance.get();
        // Replaces the driver made for the base fixture. The short rest in real time gives the
        // server a chance to answer between frames.
        driver = Driver{{.rest = 0.001}};
    }
    void Show(std::vector<std::string> list, bool visible = true, WebViewType type = WebViewType::SERVER_NOTICE) {
        // Entries without a leading slash, such as RESET and NONE, are commands to the window and
        // pass unchanged. The list is a copy, so the caller's stays as it was.
        for (auto& page : list)
            if (page.starts_with('/')) page = server.Address(page);
        pages->Show(true, list, visible, type);
        driver.Run(0.5);
    }
    WebView* View() const { return pages->object->FirstBelow<WebView>(); }
    // Cuts off the server's base address. The address on view must be at least that long, or
    // substr() throws.
    std::string Path() const { return View() ? View()->Address().substr(server.Address("").size()) : "none"; }
    void Close(bool tick = false) {
        // The tick has to be set before the tap on the close button, which ends the page.
        if (tick) driver.Tap("TOGGLE_Today");
        driver.Tap("B_CLOSE");
        driver.Frames(1);
    }
};

TEST_F(WebPopupTest, ShowsPagesOneByOne) {
    Show({"RESET", "/a", "/b"});
    EXPECT_EQ(Path(), "/a");
    EXPECT_TRUE(PopupsTakeBackKey());
    Close();
    EXPECT_EQ(Path(), "/b");
    driver.Key("back");
    driver.Run(0.3);
    EXPECT_EQ(Path(), "none");
    EXPECT_FALSE(PopupsTakeBackKey());
}

TEST_F(WebPopupTest, TickedPageStaysHiddenForTheDay) {
    Show({"NONE", "/a", "/b"});
    Close();
    Close(true);
    // The last page stays hidden today, so closing the first one closes the window.
    Show({"NONE", "/a", "/b"});
    EXPECT_EQ(Path(), "/a");
    Close(true);
    EXPECT_FALSE(PANEL_WebView::IsEnableWindow());
    Show({"NONE", "/a", "/b"});
    EXPECT_FALSE(PANEL_WebView::IsEnableWindow());
    driver.Expect("m_lbMsg", TextOf(LTEXTUIIDX::M_NO_NOTICES));
    // The box about missing notices has to go before the next round opens the web window again.
    PANEL_MessageBox::g_Instance->OnClose();

    // The entry with number 1 belongs to the first page, /a. A day in the past brings the page
    // back and one in the future hides it, until RESET shows it regardless.
    DeviceStore::SetString("ViewURLTime1", "20200101");
    Show({"NONE", "/a", "/b"});
    EXPECT_EQ(Path(), "/a");
    Close();
    DeviceStore::SetString("ViewURLTime1", "29991231");
    Show({"NONE", "/a"});
    EXPECT_FALSE(PANEL_WebView::IsEnableWindow());
    PANEL_MessageBox::g_Instance->OnClose();
    Show({"RESET", "/a"});
    EXPECT_EQ(Path(), "/a");
}

TEST_F(WebPopupTest, PagesOfOtherHostsCannotSendAnAnswer) {
    Show({"/login"}, false, WebViewType::LOGIN_FACEBOOK);
    EXPECT_FALSE(driver.CanTap("B_CLOSE"));
    // The part before the at sign is a user name, so this page belongs to another host. Its call
    // produces no answer and leaves the window open.
    View()->Load("http://user@127.0.0.2:1/");
    View()->onCall("CallFromPlugin", "stolen");
    EXPECT_TRUE(PANEL_WebView::IsEnableWindow());
    // Goes back to the login page, whose call is accepted, closes the window and resets the view
    // type.
    View()->Move(-1);
    View()->onCall("CallFromPlugin", "me|key");
    EXPECT_THAT(answers, ElementsAre("1me|key"));
    EXPECT_FALSE(PANEL_WebView::IsEnableWindow());
    EXPECT_EQ(pages->GetViewType(), WebViewType::NONE);
}

TEST_F(WebPopupTest, WebWindowStaysClosedOnAndroid) {
    Device::platform = PlatformKind::kAndroid;
    Show({"/a"});
    // Restored before the check, because the platform is a global that later tests read too.
    Device::platform = PlatformKind::kDesktop;
    EXPECT_FALSE(PANEL_WebView::IsEnableWindow());
}

TEST_F(WebPopupTest, PreviousAndNextButtonsFollowTheHistory) {
    Show({"/a"});
    EXPECT_FALSE(driver.CanTap("B_PREVIOUS"));
    View()->Load(server.Address("/next"));
    driver.Wait("B_PREVIOUS", 60);
    EXPECT_FALSE(driver.CanTap("B_NEXT"));
    driver.Tap("B_PREVIOUS");
    EXPECT_EQ(Path(), "/a");
    driver.Wait("B_NEXT", 60);
    driver.Tap("B_NEXT");
    EXPECT_EQ(Path(), "/next");
    View()->Load("file:///etc/passwd");
    EXPECT_EQ(Path(), "/next");
}

TEST(WebText, ContainsOnlyTheReadablePartOfAPage) {
    using enum PageLine::Kind;
    // An h1 replaces the page's title, while an h2 becomes a heading below it. Numbers count the
    // items of an ordered list from 1, and unknown entities stay as written.
    const std::pair<const char*, std::vector<PageLine>> pages[] = {
        {"<title>T</title><h1>Hi</h1>\n <p>You  &amp; me<br>here</p>",
         {{kTitle, "Hi"}, {kText, "You & me"}, {kText, "here"}}},
        {"<title>T</title><h2>Hi</h2>text", {{kTitle, "T"}, {kHeading, "Hi"}, {kText, "text"}}},
        {"<ul><li>One</li><li><p>Two</p></li></ul><ol><li>a</li>\n<li>b</li></ol>",
         {{kItem, "One"}, {kItem, "Two"}, {kItem, "a", 1}, {kItem, "b", 2}}},
        {"<table><tr><th>1</th><td>Ayu</td></tr><tr><td>2</td></tr></table>", {{kText, "1 Ayu"}, {kText, "2"}}},
        {"a<script>for (i = 0; i < 3; ++i) x('</p>');</script>b", {{kText, "ab"}}},
        {"caf&eacute; &#8217;s &lt;3 &unknown; [b]", {{kText, "café ’s <3 &unknown; [b]"}}},
        {"<!-- a > b <p>no --><p title=\"a > b\">yes", {{kText, "yes"}}},
        {"text <p", {{kText, "text"}}},
        {"", {}},
    };
    for (const auto& [page, lines] : pages) EXPECT_EQ(ReadableLines(page), lines) << page;

    std::string deep, list = "<ol>";
    // The items are never closed, so each new one has to end the one before it.
    for (int i = 0; i < 50'000; ++i) list += "<li>x";
    EXPECT_EQ(ReadableLines(list).back(), (PageLine{kItem, "x", 50'000}));  // slow counting would be noticed here
    for (int i = 0; i < 100'000; ++i) deep += "<div>";
    EXPECT_TRUE(ReadableLines(deep + "x").size() <= 1);  // deep nesting does not overflow the stack
}

}  // namespace
