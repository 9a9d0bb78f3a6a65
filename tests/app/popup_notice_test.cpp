/*
 * Tests the windows through which the server and the connection interrupt the player: notices with
 * an action on their button, the question after a lost connection, and the window for a sign-in
 * elsewhere. Notices wait in a queue and run their action when confirmed. The connection windows
 * share the screen with the ordinary message box, so several tests check which of them gives way.
 * Effects are read from counters, from the last address or script of `Device`, and from the
 * replaced `SocketHooks::fetchAddress`.
 */
#include <gmock/gmock.h>

#include "app/login/feedback.h"
#include "app/popup/common/connection_popups.h"
#include "app/popup/loading.h"
#include "app/popup/popup_events.h"
#include "app/popup/system_message_box.h"
#include "core/state/global_infos.h"
#include "core/state/scene_manager.h"
#include "engine/device/device.h"
#include "net/link/socket_hooks.h"
#include "net/link/sockets.h"
#include "net/session/socket_process.h"
#include "platform/device/web_pages.h"
#include "tests/app/popup_fixture.h"

namespace {

using testing::EndsWith;

// Counts how often the login buttons are asked for, which is the visible effect of SHOW_LOGINUI.
struct LoginScreen : Component {
    int shown = 0;
    void ShowButtons() { ++shown; }
    void OnCreate() override { On<LoginButtonsWanted>(&LoginScreen::ShowButtons); }
};

struct NoticeTest : PopupStage {
    LoginScreen* login = nullptr;

    // Each scene gets its own component, so `login` refers to the scene loaded last.
    void BuildScene() override { login = Add<LoginScreen>("login"); }
    void SetUp() override {
        PopupStage::SetUp();
        Device::headless = true;
        Device::lastAddress = Device::lastScript = "";
        cGlobalInfos::SetFacebookPlatform(false);
        // This value shows up as the `sid` parameter of the pages opened below.
        cGlobalInfos::SetLoginPassword("KEY");
    }
    // These settings are global and would otherwise carry over into the next test.
    void TearDown() override {
        cGlobalInfos::SetFacebookPlatform(false);
        cGlobalInfos::SetLoginPassword("");
        PopupStage::TearDown();
    }
    // Passes `more` both as the scene and as the address; the action decides which of them is
    // used.
    void Tell(const char* text, OKBTNACTION action = OKBTNACTION::NONE, const std::string& more = "", int skip = 0) {
        PANEL_SystemMessageBox::g_Instance->Show(
            true, {.nSKIP = skip, .szMESSAGE = text, .nOKBTNACTION = action, .szNEXTSCENE = more, .szOPENURL = more});
        driver.Run(0.3);
    }
    // The pause lets the notice close and the next one in the queue open.
    void Confirm() {
        driver.Tap("m_btnOk");
        driver.Run(0.3);
    }
    bool Shown() const { return PANEL_SystemMessageBox::g_Instance->object->Active(); }
};

TEST_F(NoticeTest, OpenInTurnAndRunTheirOwnAction) {
    Tell("First", OKBTNACTION::SHOW_LOGINUI);
    // A notice with this action can't be closed without confirming it, while those without an
    // action also have a close button.
    EXPECT_FALSE(driver.CanTap("m_btnClose"));
    Tell("Second");
    // Of the three notices that read Second, this one is dropped because of its `skip` value, so
    // two remain to be confirmed. At the end, with nothing waiting, the same call does show its
    // notice.
    Tell("Second", OKBTNACTION::NONE, "", 1);
    Tell("Second");
    driver.Expect("m_lbMsg", "First");
    Confirm();
    EXPECT_EQ(login->shown, 1);
    for (int i = 0; i < 2; ++i) {
        driver.Expect("m_lbMsg", "Second");
        EXPECT_TRUE(driver.CanTap("m_btnClose"));
        Confirm();
    }
    EXPECT_FALSE(Shown());
    // Still 1, because the later notices don't repeat the action of the first.
    EXPECT_EQ(login->shown, 1);
    Tell("Second", OKBTNACTION::NONE, "", 1);
    EXPECT_TRUE(Shown());
}

TEST_F(NoticeTest, CoverWindowsAndCloseByBackKeyWithoutTheirAction) {
    PANEL_MessageBox::g_Instance->Show(true, MESSAGE_WINDOW_TYPE::OK, "", "Below");
    Tell("Notice", OKBTNACTION::SHOW_LOGINUI);
    // #0 is the button of the message box, which the notice covers.
    driver.Expect("m_btnOk#0", "OK");
    EXPECT_FALSE(driver.CanTap("m_btnOk#0"));
    EXPECT_TRUE(PopupsTakeBackKey());
    EXPECT_FALSE(Shown());
    EXPECT_EQ(login->shown, 0);
    // Closing with the back key must leave the queue ready for another notice.
    Tell("Next");
    EXPECT_TRUE(Shown());
}

TEST_F(NoticeTest, LoadOnlyScenesThatAreKnown) {
    // The text isn't the name of a known scene, so confirming it doesn't even start the loading
    // circle.
    Tell("Go", OKBTNACTION::LOADSCENE, "../Main");
    Confirm();
    EXPECT_FALSE(PANEL_Loading::g_Instance->IsLoadingActive());
    Tell("Go", OKBTNACTION::LOADSCENE, "Main");
    Confirm();
    EXPECT_TRUE(PANEL_Loading::g_Instance->IsLoadingActive());
    driver.Run(1);
    EXPECT_EQ(World::CurrentScene(), "Main");
}

TEST_F(NoticeTest, OpenPagesInTheBrowserOrTheHostingPage) {
    Object::Make("pages")->Add<WebPages>();
    struct {
        OKBTNACTION action;
        bool hosted;
        // `browser` and `script` are the expected beginnings of the address and of the script; an
        // empty one means that nothing may be opened that way. The same web view action goes to
        // the browser or to the hosting page, depending on `hosted`.
        const char *url, *browser, *script;
    } const cases[] = {
        {OKBTNACTION::OPENURL_BROWSER, false, "http://a.b/c", "http://a.b/c?sid=KEY&ccode=", ""},
        {OKBTNACTION::OPENURL_WEBVIEW, false, "http://a.b/c", "http://a.b/c?sid=KEY&ccode=", ""},
        {OKBTNACTION::OPENURL_WEBVIEW, true, "http://a.b/c", "", "OpenWebPage(\"http://a.b/c?sid=KEY&ccode="},
        {OKBTNACTION::OPENURL_EXTCALL, true, "http://a.b/\");evil(\"", "", ""},
        {OKBTNACTION::OPENURL_BROWSER, false, "file:///etc/passwd", "", ""},
        {OKBTNACTION::EXITPROGRAM, true, "", "", "webPlayerClose();"},
    };
    for (const auto& one : cases) {
        // Clears what the previous case left, or a case that opens nothing would seem to have
        // opened something.
        Device::lastAddress = Device::lastScript = "";
        cGlobalInfos::SetFacebookPlatform(one.hosted);
        Tell("Open", one.action, one.url);
        Confirm();
        EXPECT_TRUE(Device::lastAddress.starts_with(one.browser)) << one.url;
        EXPECT_TRUE(Device::lastScript.starts_with(one.script)) << one.url;
        // Every text starts with an empty one, so the two checks above prove nothing for those
        // cases. These two make sure that nothing was opened.
        EXPECT_EQ(Device::lastAddress.empty(), !*one.browser) << one.url;
        EXPECT_EQ(Device::lastScript.empty(), !*one.script) << one.url;
    }
}

TEST_F(NoticeTest, ReloginWithoutAConnectionFetchesTheAddress) {
    int asked = 0;
    SocketHooks::fetchAddress = [&] { ++asked; };
    Tell("Again", OKBTNACTION::RELOGIN);
    Confirm();
    // The function refers to the local `asked`, so it must be replaced before the test ends.
    SocketHooks::fetchAddress = [] {};
    EXPECT_EQ(asked, 1);
}

struct ConnectionPopupTest : NoticeTest {};

// Follows the question through several losses. It replaces the loading circle, and it takes the
// back key without closing the box below.
TEST_F(ConnectionPopupTest, LostConnectionAsksAgainOnlyOnceAnswered) {
    auto* question = PANEL_PingDisconnect::Instance.get();
    EXPECT_FALSE(question->object->Active());
    auto* below = PANEL_MessageBox::GetInstance();
    below->Show(true, MESSAGE_WINDOW_TYPE::OK, {}, "Below");
    PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::ONLY_CIRCLE, true);
    question->PingDisconnetOnoff(true);
    driver.Run(0.3);
    EXPECT_FALSE(PANEL_Loading::g_Instance->IsLoadingActive());
    EXPECT_TRUE(PopupsTakeBackKey());
    EXPECT_TRUE(below->object->ActiveSelf());
    ASSERT_TRUE(driver.CanTap("btnNo"));
    driver.Tap("btnNo");
    // The login scene is already open, so the answer loads nothing, and the next loss has to ask again.
    driver.Run(0.5);
    EXPECT_FALSE(PANEL_Loading::g_Instance->IsLoadingActive());
    question->PingDisconnetOnoff(true);
    driver.Run(0.3);
    EXPECT_TRUE(driver.CanTap("btnOk"));
    // Hiding the question isn't an answer, so the next loss doesn't bring it back.
    question->PingDisconnetOnoff(false);
    question->PingDisconnetOnoff(true);
    driver.Run(0.3);
    EXPECT_FALSE(driver.CanTap("btnOk"));

    Load("Main");
    // Uses `Instance`, as `question` belongs to the scene before. A quick answer after 0.1 seconds
    // must leave the window ready for the next loss, just like a slower one.
    for (const double opening : {0.3, 0.1, 0.3}) {
        PANEL_PingDisconnect::Instance->PingDisconnetOnoff(true);
        driver.Run(opening);
        ASSERT_TRUE(driver.CanTap("btnOk"));
        driver.Tap("btnOk");
        driver.Run(0.3);
    }
    // Drops packets that still wait for a connection, so that they don't reach a later test.
    GameSocket::ClearDelayPacket();
}

TEST_F(ConnectionPopupTest, OneQuestionAtATimeUntilSignedInAgain) {
    auto* question = PANEL_PingDisconnect::Instance.get();
    auto* box = PANEL_MessageBox::GetInstance();
    int answers = 0;
    const auto count = [&](QA_ACK) { ++answers; };
    const auto happens = [&](const auto& event) {
        Announce(event);
        driver.Run(0.3);
    };
    happens(ConnectionLost{});
    EXPECT_TRUE(question->object->Active());
    // The box that offers another try takes the place of the question, and while it is open
    // another loss adds no second question.
    AskToTryAgain(count);
    EXPECT_FALSE(question->object->Active());
    happens(ConnectionLost{});
    EXPECT_FALSE(question->object->Active());
    happens(R_00_SUCC_LOGIN01{});
    EXPECT_FALSE(box->object->Active());

    // A box about something else doesn't hold the question back. Signing in closes the question
    // and leaves this box open, and a second round shows that the loss can be reported again.
    ShowBox(MESSAGE_WINDOW_TYPE::YES_NO, "Something else?", count);
    for (int loss = 1; loss <= 2; ++loss) {
        happens(ConnectionLost{});
        EXPECT_TRUE(question->object->Active()) << "connection loss " << loss;
        happens(R_00_SUCC_LOGIN01{});
        EXPECT_FALSE(question->object->Active());
    }
    EXPECT_TRUE(box->object->Active());
    // Boxes closed by the sign-in don't count as answered.
    EXPECT_EQ(answers, 0);
}

TEST_F(ConnectionPopupTest, WebPageOffersOnlyToReconnect) {
    cGlobalInfos::SetFacebookPlatform(true);
    Load("Main");
    PANEL_PingDisconnect::Instance->PingDisconnetOnoff(true);
    driver.Run(0.3);
    EXPECT_TRUE(driver.CanTap("btnOk"));
    EXPECT_FALSE(driver.CanTap("btnNo"));
    // With the other button gone, the remaining one moves to the middle.
    EXPECT_EQ(PANEL_PingDisconnect::Instance->btnOk->object->LocalPosition().x, 0);
}

TEST_F(ConnectionPopupTest, SignedInElsewhereOffersWhatTheServerAllows) {
    // Counts the requests to change the password.
    struct Account : Component {
        int changes = 0;
        void Change() { ++changes; }
        void OnCreate() override { On<PasswordChangeWanted>(&Account::Change); }
    };
    auto* account = Add<Account>("account");
    auto* popup = PANEL_Reconnect::g_Instance.get();
    // The number decides about the password button: it can be used with 1, but not with 0 or 2.
    const auto show = [&](int state) {
        popup->Show(true, state, "Elsewhere");
        driver.Run(0.3);
    };
    show(0);
    EXPECT_TRUE(driver.CanTap("m_btnReconnect") && !driver.CanTap("m_btnChangePassword"));
    driver.Tap("m_sprBack");
    // Leaving the window by a tap beside it brings the login buttons back.
    EXPECT_EQ(login->shown, 1);
    show(2);
    EXPECT_FALSE(popup->m_btnChangePassword->Usable());
    popup->Show(false, 0, "");
    show(1);
    driver.Tap("m_btnChangePassword");
    EXPECT_EQ(account->changes, 1);
    // The window also closes where there is no login screen.
    login->object->Destroy();
    driver.Tap("m_btnClose");
    EXPECT_FALSE(popup->object->Active());
}

// There is no connection, so the forced sign-in has to wait for one.
TEST_F(ConnectionPopupTest, ReconnectingForcesTheSignIn) {
    auto* session = ADD(cSocketProcess, nullptr);
    int asked = 0;
    SocketHooks::fetchAddress = [&] { ++asked; };
    PANEL_Reconnect::g_Instance->Show(true, 1, "Elsewhere");
    driver.Run(0.3);
    driver.Tap("m_btnReconnect");
    SocketHooks::fetchAddress = [] {};
    EXPECT_EQ(asked, 1);
    // The wish to force the sign-in is remembered while the address is being fetched.
    EXPECT_EQ(session->_nReconnect, 1);
    EXPECT_TRUE(PANEL_Loading::g_Instance->IsLoadingActive());
    // Takes the wish back, so that it isn't carried out after the test.
    session->_nReconnect = 0;
    GameSocket::ClearDelayPacket();
}

TEST_F(ConnectionPopupTest, ReconnectQuestionReportsItsAnswerOnce) {
    auto* box = PANEL_NetReconnector::g_Instance.get();
    std::vector<QA_ACK> answers;
    const auto hear = [&](QA_ACK ack) { answers.push_back(ack); };
    box->MessageYesNo("Question", hear);
    driver.Run(0.3);
    driver.Tap("m_btnYes");
    // Repeats the answer directly, as a second tap could. The list below holds a single YES, so
    // the function is called once per question.
    box->OnYES();
    box->MessageOK("Message", hear);
    driver.Run(0.3);
    // A plain message has only its OK button.
    EXPECT_FALSE(driver.CanTap("m_btnYes"));
    driver.Tap("m_btnOK");
    box->MessageYesNo("Question", hear);
    driver.Run(0.3);
    driver.Tap("m_btnNo");
    EXPECT_THAT(answers, testing::ElementsAre(QA_ACK::YES, QA_ACK::OK, QA_ACK::NO));
    EXPECT_FALSE(box->isEnable());
}

}  // namespace
