#include "app/login/facebook_login_pc.h"
#include "app/login/login_interface.h"
#include "app/login/pads/password_popups.h"
#include "app/login/pads/sign_up_popup.h"
#include "app/login/web/web_change_password.h"
#include "app/login/web/web_connect_info.h"
#include "app/login/web/web_login.h"
#include "app/popup/loading.h"
#include "app/popup/popup_events.h"
#include "core/text/tables/app.h"
#include "server/practice_server.h"
#include "tests/app/login_fixture.h"

namespace {

using testing::EndsWith;
using testing::StartsWith;
using enum LTEXTUIIDX;

std::string Code(const std::string& value) { return fmt::format(R"({{"jsonrtn0":{}}})", value); }

struct SignUpTest : LoginStage {
    void SetUp() override {
        LoginStage::SetUp();
        OpenLogin();
        driver.Tap("OnSignUp");
        driver.Run(0.5);
    }
    void Register(const std::string& id, const std::string& password, const std::string& again,
                  const std::string& email) {
        Fill("m_inputID", id);
        Fill("m_inputPW#1", password);
        Fill("m_inputPWConfirm", again);
        Fill("m_inputEmail", email);
        driver.Tap("m_btnOK");
        SolveCaptcha();
    }
};

TEST_F(SignUpTest, FormReportsTheFirstBrokenRule) {
    const struct {
        const char *id, *password, *again, *email;
        int rule;
    } forms[] = {{"five5", "short", "other", "nobody", 1},     {"under_score", "secret", "secret", "a@b.co", 1},
                 {"player", "short", "other", "nobody", 2},    {"player", "secret", "other", "a@b@c.co", 3},
                 {"player", "secret", "other", "a+b@c.co", 3}, {"player", "secret", "other", "a@localhost", 3},
                 {"player", "secret", "Secret", "a@b.co", 4},  {"player", "my secret", "my secret", "a@b.co", 5},
                 {"player", "secret", "secret", "a@b.co", 0}};
    auto& window = *PANEL_SignUp::GetInstance();
    for (const auto& form : forms) {
        window.m_inputID->SetValue(form.id);
        window.m_inputPW->SetValue(form.password);
        window.m_inputPWConfirm->SetValue(form.again);
        window.m_inputEmail->SetValue(form.email);
        EXPECT_EQ(window.CheckInfo(), form.rule) << form.id << " " << form.email;
    }
    Register("player", "secret", "Secret", "a@b.co");
    EXPECT_TRUE(Told(M_REGIST_ERROR_CONFIRM));
    EXPECT_EQ(Sent("register_mobi.html"), "");
}

TEST_F(SignUpTest, RegistrationResultIsExplained) {
    const std::pair<std::string, LTEXTUIIDX> answers[] = {{"", M_REGIST_ACCOUNT_RESULT_DEFAULT},
                                                          {Code("105"), M_REGIST_ACCOUNT_RESULT_105},
                                                          {Code("\"-3\""), M_REGIST_ACCOUNT_RESULT_105},
                                                          {Code("110"), M_REGIST_ACCOUNT_RESULT_DEFAULT}};
    for (const auto& [reply, text] : answers) {
        Answer("register_mobi.html", reply);
        Register("player", "secret", "secret", "a@b.co");
        ExpectBox(text);
        EXPECT_EQ(PANEL_SignUp::GetInstance()->m_inputID->Value(), "player");
    }
    EXPECT_EQ(Sent("register_mobi.html"),
              "accName=player&accpass=secret&accemail=a%40b.co&provideid=partner&platform=ANDROID&gcode=41&"
              "accuniqid=device");
}

struct PasswordTest : LoginStage {
    void SetUp() override {
        LoginStage::SetUp();
        OpenLogin();
        cGlobalInfos::SetLoginID("a b");
        cGlobalInfos::SetMainMyInfo({.szID = "a b"});
    }
    void Change(int type, const std::string& fresh) {
        PANEL_ChangePassword::GetInstance()->Show(true, type);
        driver.Run(0.5);
        Fill("m_inputPassword#1", "old&long password");
        for (const std::string& length : {fresh.substr(0, 5), fresh + "-fresh-fresh"}) {
            for (const char* field : {"m_inputNewPassword", "m_inputConfirmNewPassword"}) Fill(field, length);
            EXPECT_FALSE(driver.CanTap("m_btnOk")) << length;
            EXPECT_EQ(PANEL_ChangePassword::GetInstance()->m_inputNewPassword->Value(), length);
        }
        for (const char* field : {"m_inputNewPassword", "m_inputConfirmNewPassword"}) Fill(field, fresh);
        driver.Tap("m_btnOk");
    }
    void AwaitAnswer() {
        WaitFor([] { return !PANEL_Loading::g_Instance->IsLoadingActive(); });
    }
};

TEST_F(PasswordTest, ForgottenPasswordIsSentByMail) {
    const std::tuple<int, std::string, LTEXTUIIDX> answers[] = {
        {0, Code("0"), M_SEND_PW_TO_EMAIL},
        {0, R"({"jsonrtn0":0,"jsonrtn1":""})", M_FIND_PASS_ERROR_EMAIL},
        {1, "", M_FIND_PASS_ERROR_EMAIL},
        {1, Code("\"0\""), M_SEND_PW_TO_EMAIL}};
    for (const auto& [type, reply, text] : answers) {
        const std::string page = type == 0 ? "findpass_mobi.html" : "findboxpass_mobi.html";
        Answer(page, reply);
        PANEL_FindPassword::GetInstance()->Show(true, type);
        driver.Run(0.5);
        // The password of the safe belongs to the player who is signed in, so the id can't be changed there.
        if (type == 0) Fill("m_inputID", "a b");
        if (type == 1) driver.Tap("m_inputID");
        EXPECT_EQ(InputField::Focused() != nullptr, type == 0);
        Fill("m_inputEmail", "nobody");
        WaitFor([] { return !Told(M_REGIST_ERROR_EMAIL); });  // the ticker ignores a text that it still shows
        driver.Tap("m_btnOK");
        EXPECT_TRUE(Told(M_REGIST_ERROR_EMAIL));
        Fill("m_inputEmail", "a&b@c.co");
        driver.Tap("m_btnOK");
        ExpectBox(text);
        EXPECT_EQ(Sent(page), "id=a%20b&email=a%26b%40c.co&gcode=41");
        EXPECT_FALSE(PANEL_FindPassword::GetInstance()->object->Active());
    }
}

TEST_F(PasswordTest, ForgottenPasswordWindowOpensFromBothForms) {
    driver.Tap("m_btnFindPW");
    driver.Run(0.5);
    EXPECT_TRUE(driver.CanTap("m_inputEmail"));
    PANEL_FindPassword::GetInstance()->OnClose();
    driver.Tap("OnSavedLogin");
    driver.Run(0.5);
    driver.Tap("OnFindPassword");
    driver.Run(0.5);
    EXPECT_TRUE(driver.CanTap("m_inputEmail"));
}

TEST_F(PasswordTest, NewPasswordIsSentInTheFormatOfItsPage) {
    Answer("changepass_mobi.html", Code("\"7|no\""));
    Change(0, "fresh-secret");
    WaitFor([] { return Told(M_PW_CHANGE_FAILED); });
    EXPECT_EQ(Sent("changepass_mobi.html"), "id=a%2520b&old=old%26long+password&new=fresh-secret&gcode=41");
    driver.Key("back");
    EXPECT_FALSE(driver.CanTap("m_btnOk"));

    Answer("changeboxpass_mobi.html", Code("0"));
    Change(1, "my old");
    WaitFor([] { return Told(M_PW_CHANGE_SUCCESS); });
    EXPECT_EQ(Sent("changeboxpass_mobi.html"), "id=a%20b&old=old%26long%20pas&new=my%20old&gcode=41");
    EXPECT_FALSE(PANEL_ChangePassword::GetInstance()->object->Active());

    Announce(PasswordChangeWanted{});
    driver.Run(0.5);
    EXPECT_TRUE(driver.CanTap("m_inputNewPassword"));
}

TEST_F(PasswordTest, ChangedPasswordReplacesTheStoredOne) {
    const struct {
        std::string stored, reply, fresh, kept;
        int facebook;
    } changes[] = {{"secret", Code("1"), "fresh-secret", "secret", 0},
                   {"secret", Code("0"), "fresh-secret", "secret", 1},
                   {"", Code("0"), "fresh-secret", "", 0},
                   {"secret", Code("0"), "fresh-secret", "fresh-secret", 0},
                   {"secret", Code("0"), "a secret", "secret", 0}};
    for (const auto& change : changes) {
        Config::setString(CONFIGIDX::LOGIN_PASS, change.stored);
        Config::setInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE, change.facebook);
        Answer("changepass_mobi.html", change.reply);
        Change(0, change.fresh);
        AwaitAnswer();
        EXPECT_EQ(Config::getString(CONFIGIDX::LOGIN_PASS), change.kept);
        PANEL_ChangePassword::GetInstance()->OnClose();
        EXPECT_TRUE(PANEL_ChangePassword::GetInstance()->m_inputPassword->Value().empty());
    }
    EXPECT_TRUE(Told(M_LOGIN_ERROR_PW));

    Answer("changepass_mobi.html", Code("1"));
    Change(0, "fresh-secret");
    AwaitAnswer();
    Answer("changepass_mobi.html", Code("0"));
    auto* window = PANEL_ChangePassword::GetInstance();
    window->OnOK();
    window->object->Destroy();  // the player is on another screen when the answer comes
    WaitFor([] { return Config::getString(CONFIGIDX::LOGIN_PASS) == "fresh-secret"; });
}

struct FacebookTest : LoginStage {
    std::string network;
    std::string MoreSettings() const override { return R"(,"social":")" + network + "\""; }
    void TearDown() override {
        FB::person = "100001";
        LoginStage::TearDown();
    }
};

TEST_F(FacebookTest, SignsInAndTriesAgainAtTheNextStart) {
    Answer("getfbookkey.html", Code("\"key\\n|x\""));
    Answer("mobile_openIdLogin.html", "<body>done('a|SESSION|account')</body>");
    FB::person = "";
    OpenLogin();
    driver.Tap("OnFacebookLogin");
    driver.Run(0.5);
    EXPECT_TRUE(driver.CanTap("OnLogin"));
    EXPECT_EQ(Sent("getfbookkey.html"), "");

    FB::person = "42";
    driver.Tap("OnFacebookLogin");
    WaitFor([this] { return !Sent("gamecnnt_mproc.html").empty(); });
    EXPECT_THAT(Sent("gamecnnt_mproc.html"), StartsWith("userid=account&"));
    EXPECT_EQ(cGlobalInfos::GetLoginPassword(), "SESSION");
    EXPECT_THAT(
        Sent("mobile_openIdLogin.html"),
        StartsWith("openpartner=F&ccode=C1&gversion=C1.1.0.1&platform=ANDROID&uopenid=42&fbookkey=key&clientip="));

    Answer("mobile_openIdLogin.html", "");
    Config::setString(CONFIGIDX::LOGIN_ID, "an older account");
    Config::setString(CONFIGIDX::LOGIN_PASS, "secret");
    StartClient();
    ExpectBox(M_FACEBOOK_REFUSED, "m_btnClose");
    Answer("getfbookkey.html", "");
    driver.Tap("OnFacebookLogin");
    ExpectBox(M_FACEBOOK_NO_KEY, "m_btnClose");
}

TEST_F(FacebookTest, RepeatedOrLateAnswersCauseNoSecondSignIn) {
    Answer("getfbookkey.html", Code("\"key\""));
    const auto asked = [this] {
        return std::ranges::count_if(
            web.Requests(), [](const std::string& request) { return request.find("getfbookkey") != request.npos; });
    };
    struct Case {
        const char* network;
        void (*meanwhile)();
        int signsIn;
    };
    for (const auto& [manner, meanwhile, signsIn] :
         {Case{"answers twice", [] {}, 1},
          {"slow", [] { cLoginInterface::GetInstance()->OnFacebookLogin(); }, 1},
          {"slow", [] { cLoginInterface::SignIn("player", "secret"); }, 0}}) {
        network = manner;
        Config::setInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE, 0);
        OpenLogin();
        const auto before = asked();
        driver.Tap("OnFacebookLogin");
        driver.Frames(2);
        meanwhile();
        driver.Run(13);
        WaitFor([&] { return asked() >= before + signsIn; });
        driver.Run(1);
        EXPECT_EQ(asked(), before + signsIn) << manner;
    }
}

TEST_F(FacebookTest, ExternalSignInNeedsAccountAndSessionKey) {
    OpenLogin();
    auto& login = *cLoginInterface::GetInstance();
    for (const char* text : {"", "1", "account", "account|", "|SESSION"}) {
        login.FacebookIdConnection(text);
        ExpectBox(M_CAN_NOT_JOIN_SERVER);
        login.CallFromWeb(text);
        ExpectBox(M_CAN_NOT_JOIN_SERVER);
    }
    EXPECT_EQ(Sent("gamecnnt_mproc.html"), "");
    login.OnSavedLogin();
    Announce(PageAnswer{WebViewType::LOGIN_FACEBOOK, "account|SESSION"});
    WaitFor([this] { return !Sent("gamecnnt_mproc.html").empty(); });
    EXPECT_EQ(cGlobalInfos::GetLoginID() + cGlobalInfos::GetLoginPassword(), "accountSESSION");

    // Sending the list of friends ends in a sign-in, too.
    cGlobalInfos::SetLoginID("friendly");
    Answer("friends.html", "taken");
    login.Start(cWWWManager::SendFBFriendList(web.Address("/friends.html")));
    WaitFor([this] { return Sent("gamecnnt_mproc.html").starts_with("userid=friendly&"); });
    EXPECT_THAT(login.test->Text(), EndsWith("FriendList Success\n"));
}

TEST_F(FacebookTest, ADesktopSignsInThroughTheBrowser) {
    OpenLogin("desktop");
    Answer("getpckey.html", Code("\"once\""));
    Answer("chkpclogin.html", R"({"jsonrtn0":"N","jsonrtn1":""})");
    driver.Tap("OnFacebookLogin");
    WaitFor([this] { return !Sent("chkpclogin.html").empty(); });
    EXPECT_THAT(Device::lastAddress, EndsWith("openidloginmobi.html?openpartner=PCF&ccode=C1&pckey=once&gcode=41"));
    Answer("chkpclogin.html", R"({"jsonrtn0":"E","jsonrtn1":""})");
    driver.Wait("OnLogin", kPatience);  // the player cancelled in the browser
    Answer("chkpclogin.html", R"({"jsonrtn0":"Y","jsonrtn1":"account|SESSION"})");
    driver.Tap("OnFacebookLogin");
    WaitFor([this] { return !Sent("gamecnnt_mproc.html").empty(); });
    EXPECT_EQ(cGlobalInfos::GetLoginID(), "account");
    cLoginInterface::GetInstance()->SignIn("account", "secret");
    EXPECT_EQ(Config::getString(CONFIGIDX::LOGIN_PASS), "");
}

TEST_F(FacebookTest, HtmlAnswersOfOlderServersAreUnderstood) {
    OpenLogin();
    webLogin::Instance->ProcessLoginResult("<html><BODY>\n account|SESSION<br>more</BODY></html>");
    EXPECT_EQ(cGlobalInfos::GetLoginID() + cGlobalInfos::GetLoginPassword(), "accountSESSION");
    webLogin::Instance->ProcessLoginResult("<body>-120</body>");
    EXPECT_TRUE(Told(M_LOGIN_ERROR_120_140));
    webConnectInfo::ProcessConnectInfo("<body>\t1002|127.0.0.1|\r\n9100</body>");
    ExpectBox(TextOf(M_CHECKING_SERVER) + "( 1002 )");
    EXPECT_EQ(webConnectInfo::GetServerPort(), "9100");
    webAppInfos::ProcessAppInfos("<body>41|O|a|i|x|y|icon|en|vn|36|o|||||||</body>");
    ASSERT_EQ(webAppInfos::appList.size(), 2u);
    EXPECT_EQ(webAppInfos::GetAppGameInfo("41")->infoVietnam, "vn");
    EXPECT_EQ(webAppInfos::GetOpenAppCount(), 1);
    Texture icon(1, 1);
    for (auto& game : webAppInfos::appList) {
        EXPECT_FALSE(webAppInfos::isAllDownloaded());
        game.iconTexture = &icon;
    }
    EXPECT_TRUE(webAppInfos::isAllDownloaded());
    EXPECT_EQ(webVersion::ProcessVersionInfo("<body> N </body>"), "N");
    EXPECT_EQ(webVersion::ProcessVersionInfo_json("unreadable"), "N");
    webFacebookRewardInfo::ProcessFacebookRewardInfo("<body>1|500</body>");
    EXPECT_EQ(webFacebookRewardInfo::GetFacebookReward(), "500");
    webChangePassword::ProcessChangePassword("<body>3|no</body>");
    EXPECT_TRUE(Told(M_PW_CHANGE_FAILED));
    PANEL_SignUp::GetInstance()->ReturnDoneSignUp(true, "<body>105|no</body>");
    ExpectBox(M_REGIST_ACCOUNT_RESULT_105);
    PANEL_FindPassword::GetInstance()->ReturnFindPassword(true, "<body>0|sent</body>");
    ExpectBox(M_SEND_PW_TO_EMAIL);
}

TEST_F(FacebookTest, HtmlAnswersOfOlderServersSignADesktopIn) {
    OpenLogin("desktop");
    auto& login = *cFacebookLoginForPC::GetInstance();
    login.Callback_PCKey();
    ExpectBox(FB_CONNECT_FAIL);
    Answer("getpckey.html", "<html><BODY>\r\nonce\n</BODY></html>");
    Answer("chkpclogin.html", "<body>E</body>");
    login.Callback_PCKey();
    WaitFor([this] { return !Sent("chkpclogin.html").empty(); });
    EXPECT_THAT(Device::lastAddress, EndsWith("&pckey=once&gcode=41"));
    driver.Run(4);
    Answer("chkpclogin.html", "no page");
    login.Callback_LoginCheck();
    ExpectBox(FB_CONNECT_FAIL);
    Answer("chkpclogin.html", "<body>Y|account|SESSION</body>");
    login.Callback_LoginCheck();
    WaitFor([this] { return !Sent("gamecnnt_mproc.html").empty(); });
    EXPECT_EQ(cGlobalInfos::GetLoginID() + cGlobalInfos::GetLoginPassword(), "accountSESSION");

    cGlobalInfos::SetLoginID("");
    Answer("chkpclogin.html", R"({"jsonrtn0":"Y","jsonrtn1":"another|SESSION"})");
    login.checkStart();
    WaitFor([] { return cGlobalInfos::GetLoginID() == "another"; });
}

}  // namespace
