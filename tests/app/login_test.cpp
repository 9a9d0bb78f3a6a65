#include "app/login/login_interface.h"
#include "app/login/login_ui_manager.h"
#include "app/login/pads/password_popups.h"
#include "app/login/pads/sign_up_popup.h"
#include "app/popup/loading.h"
#include "core/text/tables/app.h"
#include "tests/app/practice_fixture.h"

namespace {

using enum LTEXTUIIDX;

std::string NotReached() { return TextOf(M_CAN_NOT_JOIN_SERVER) + "\n" + TextOf(M_TRY_AGAIN); }

constexpr auto kSignedIn = R"({"jsonrtn0":"account","jsonrtn1":"SESSION"})";

struct LoginRoadTest : PracticeStage {
    // Whether the main server has accepted the sign-in and sent the player's data.
    static bool IsLetIn() { return cGlobalInfos::GetMainMyInfo() && cGlobalInfos::GetMainMyInfo()->szID == "player1"; }
};

TEST_F(LoginRoadTest, ANewPlayerSignsUpAndIsSignedInAtTheNextStart) {
    SignUp();
    WaitFor(IsLetIn);

    StartClient();
    WaitFor(IsLetIn);
    EXPECT_EQ(cGlobalInfos::GetIMEINumber(), "device");
    EXPECT_EQ(cGlobalInfos::GetPushDeviceID(), "push-device");
}

struct LoginTest : LoginStage {};

TEST_F(LoginTest, BackKeyClosesWindowsThenAsksBeforeQuitting) {
    OpenLogin();
    driver.Tap("OnSignUp");
    driver.Run(0.5);
    driver.Key("back");
    EXPECT_TRUE(driver.CanTap("OnLogin"));
    driver.Key("back");
    ExpectBox(M_WANT_QUIT, "m_btnNo");
    EXPECT_FALSE(Window::Quitting());
    driver.Key("back");
    ExpectBox(M_WANT_QUIT, "m_btnYes");
    EXPECT_TRUE(Window::Quitting());
}

TEST_F(LoginTest, TabAndEnterServeTheFormOnTop) {
    OpenLogin();
    driver.Key("tab");
    EXPECT_EQ(InputField::Focused(), nullptr);
    driver.Tap("m_inputId");
    driver.Type("player");
    driver.Key("tab");
    driver.Type("a secret");
    driver.Tap("OnSignUp");
    driver.Run(0.5);
    driver.Key("enter");
    EXPECT_FALSE(Told(M_LOGIN_ERROR_PW));
    driver.Tap("m_inputEmail");
    driver.Key("tab");
    EXPECT_EQ(InputField::Focused()->object->name, "m_inputID");
    driver.Tap("m_btnClose");
    driver.Key("enter");
    EXPECT_TRUE(Told(M_LOGIN_ERROR_PW));
}

TEST_F(LoginTest, LoadingErrorsAreExplained) {
    const auto app = R"({"gamelist":[{"jsonrtn0":"41","jsonrtn1":"O","jsonrtn2":"market://details?id=a","jsonrtn3":"",)"
                     R"("jsonrtn4":"","jsonrtn5":"","jsonrtn6":"","jsonrtn7":"","jsonrtn8":""}]})";
    Answer("get_gamelist_mobi.html", app);
    const struct {
        const char *page, *reply, *button;
        Words text;
    } stops[] = {
        {"get_assetinfo.html", R"({"jsonrtn0":"1"})", "m_btnOk", ASSET_FAILED_DOWNLOAD},
        {"getversion.html", R"({"jsonrtn0":"N"})", "m_btnOk", M_VERSION_ERR_OPEN_DOWNLOAD},
        {"getversion.html", "", "m_btnNo", NotReached()},
        {"get_gamelist_mobi.html", "", "m_btnNo", NotReached()},
        {"baseinfo.html", R"({"jsonrtn0":"1","jsonrtn1":"Back at noon","jsonrtn2":"","jsonrtn3":""})", "m_btnOk",
         "Back at noon"},
        {"baseinfo.html", "", "m_btnOk", M_CAN_NOT_JOIN_SERVER},
    };
    for (const auto& [page, reply, button, text] : stops) {
        Answer(page, reply);
        StartClient();
        driver.Wait(button, kPatience);
        driver.Key("back");
        ASSERT_FALSE(driver.CanTap(button));
        ExpectBox(text, button);  // because the loading has started again
        EXPECT_TRUE(Window::Quitting()) << page << reply;
    }
    EXPECT_EQ(Device::lastAddress, "market://details?id=a");
}

TEST_F(LoginTest, WithoutRoomForBundlesThePlayerIsToldAndMayGoOn) {
    Answer("get_assetinfo.html", fmt::format(R"({{"jsonrtn0":"0","jsonrtn1":"{}","jsonrtn2":1}})", web.Address("/b")));
    Files::Replace(Files::data / "bundles", "in the way");
    StartClient();
    Files::onlyForThisRun = true;
    driver.Wait("OnLogin", kPatience);
    EXPECT_TRUE(Told(M_NOTHING_KEPT));
}

TEST_F(LoginTest, RetryResumesLoadingAtTheFailedStep) {
    Answer("getversion.html", "");
    StartClient();
    driver.Wait("m_btnYes", kPatience);
    Answer("getversion.html", R"({"jsonrtn0":"Y"})");
    Answer("get_assetinfo.html", fmt::format(R"({{"jsonrtn0":"0","jsonrtn1":"{}","jsonrtn2":1}})", web.Address("/b")));
    driver.Tap("m_btnYes");
    driver.Wait("OnLogin", kPatience);
    const auto asked = [this](const std::string& page) {
        return std::ranges::count_if(web.Requests(), [&](const auto& one) { return one.find(page) != one.npos; });
    };
    EXPECT_EQ(asked("baseinfo.html"), 1);
    EXPECT_EQ(asked("getversion.html"), 2);
    EXPECT_EQ(Sent("getversion.html"), "ccode=C1&gversion=C1.1.0.1&device=ANDROID&provideid=partner&gcode=C1");
    // Neither bundle could be loaded, yet the player may go on.
    EXPECT_EQ(Sent("get_assetinfo.html"),
              "partnerid=partner&ccode=C1&cversion=C1.1.0.1&platform=ANDROID&gcode=BG&accuniqid=device");
    EXPECT_GE(asked("GET /b "), 2);
    EXPECT_FALSE(Told(M_NOTHING_KEPT));

    // When the login scene opens again, it has nothing left to load and signs nobody in by itself.
    Config::setInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE, 0);
    Config::setString(CONFIGIDX::LOGIN_ID, "player");
    Config::setString(CONFIGIDX::LOGIN_PASS, "secret");
    World::AddScene("Elsewhere", [] {});
    for (const char* scene : {"Elsewhere", "Login"}) {
        World::Load(scene);
        driver.Frames(2);
    }
    driver.Wait("OnLogin", kPatience);
    EXPECT_TRUE(cLoginInterface::GetInstance()->IsAutoLogin());
    EXPECT_EQ(asked("getversion.html"), 2);
    EXPECT_EQ(asked("login_kelvo_proc.html"), 0);

    // The answers to the question whether to stop waiting for the server.
    auto& wait = *PANEL_Loading::g_Instance;
    wait.EnableShow(LOADING_TYPE::LOADING, true);
    wait.PauseLoading();
    cLoginInterface::ReturnStoploading(QA_ACK::NO);
    EXPECT_TRUE(wait.IsLoadingActive() && wait.m_sprCircle->object->ActiveSelf());
    cLoginInterface::ReturnStoploading(QA_ACK::YES);
    EXPECT_FALSE(wait.IsLoadingActive());

    // Loading again and the reply about the Facebook reward both lead back to the login form.
    Config::setString(CONFIGIDX::LOGIN_ID, "");
    for (const auto again : {+[] { cLoginInterface::ReturnTryStartWebServerSet(QA_ACK::OK); },
                             +[] {
                                 cLoginUIManager::GetInstance()->DoneGetFacebookRewardInfos(
                                     true, R"({"jsonrtn0":"1","jsonrtn1":"700"})");
                             }}) {
        again();
        driver.Wait("OnLogin", kPatience);
    }
    EXPECT_EQ(asked("baseinfo.html"), 1) << "baseinfo.html is loaded only once";
    EXPECT_THAT(cLoginUIManager::GetInstance()->m_lbFacebookLoginReward->PlainText(), testing::HasSubstr("700"));
    cLoginInterface::GetInstance()->ReturnReTryConnect(QA_ACK::OK);
    for (int i = 0; i < 2; ++i) ExpectBox(M_WANT_RETRY);  // the question comes back as long as there is no server
}

TEST_F(LoginTest, InvalidInputsAreExplainedAndNotSent) {
    EXPECT_TRUE(PANEL_SignUp::textCheck("123") && PANEL_SignUp::textCheck("abc") && !PANEL_SignUp::textCheck("a1"));
    for (const char* no : {"", "a@b", "a@@b.c", "a b@c.d", "a@b.c.d.e"})
        EXPECT_FALSE(PANEL_FindPassword::emailCheck(no));
    EXPECT_TRUE(PANEL_FindPassword::emailCheck("ana@mail.co.id"));
    OpenLogin();
    const struct {
        const char *id, *password;
        LTEXTUIIDX text;
    } mistakes[] = {
        {"a b", "", M_LOGIN_ERROR_DEFAULT}, {"a b", "c d", M_LOGIN_ERROR_ID}, {"ab", "c d", M_LOGIN_ERROR_PW}};
    for (const auto& [id, password, text] : mistakes) {
        EXPECT_FALSE(Told(text));
        SignIn(id, password);
        EXPECT_TRUE(Told(text)) << id;
    }
    EXPECT_EQ(Sent("login_kelvo_proc.html"), "");
}

TEST_F(LoginTest, RefusedSignInIsExplainedAndCanBeRepeated) {
    OpenLogin();
    const std::pair<const char*, LTEXTUIIDX> refusals[] = {{R"("1","jsonrtn1":"")", M_LOGIN_ERROR_1},
                                                           {R"("2","jsonrtn1":"x")", M_LOGIN_ERROR_2},
                                                           {R"(-140,"jsonrtn1":null)", M_LOGIN_ERROR_120_140},
                                                           {R"("3","jsonrtn1":"")", M_LOGIN_ERROR_DEFAULT}};
    for (const auto& [reply, text] : refusals) {
        Answer("login_kelvo_proc.html", fmt::format(R"({{"jsonrtn0":{}}})", reply));
        SignIn("a+b", "p&w");
        driver.Wait("OnLogin", kPatience);
        EXPECT_TRUE(Told(text)) << reply;
    }
    EXPECT_EQ(Config::getInt(CONFIGIDX::LOGINFAILED), 4);
    EXPECT_EQ(Sent("login_kelvo_proc.html"),
              "userid=a%252Bb&passwd=p%26w&ccode=C1&gversion=C1.1.0.1&platform=ANDROID&gcode=41&deviceid=device");
}

TEST_F(LoginTest, UnreachableServerOffersToSendTheSignInAgain) {
    OpenLogin();
    SignIn("player", "secret");
    driver.Wait("m_btnYes", kPatience);
    const auto sent = Sent("login_kelvo_proc.html");
    Answer("login_kelvo_proc.html", R"({"jsonrtn0":"1","jsonrtn1":""})");
    ExpectBox(NotReached(), "m_btnYes");
    WaitFor([] { return Told(M_LOGIN_ERROR_1); });
    EXPECT_EQ(Sent("login_kelvo_proc.html"), sent);
}

TEST_F(LoginTest, MissingOrWrongServerAddressIsExplained) {
    GameSocket::connectLimit = std::chrono::seconds(1);
    Answer("login_kelvo_proc.html", kSignedIn);
    OpenLogin();
    Config::setInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE, 1);
    const std::pair<const char*, LTEXTUIIDX> answers[] = {
        {R"({"jsonrtn0":"1002|127.0.0.1|9100"})", M_CHECKING_SERVER},
        {R"({"jsonrtn0":"1000|127.0.0.1"})", M_CHECKING_SERVER},
        {R"({"jsonrtn0":"1000|127.0.0.1|70000"})", M_CHECKING_SERVER},
        {"no JSON", M_CHECKING_SERVER},
        {R"({"jsonrtn0":"1003|127.0.0.1|9100"})", M_RETRY_JOIN_SERVER},
        {R"({"jsonrtn0":" 1000 || 127.0.0.1 | 1 "})", M_CAN_NOT_JOIN_SERVER},
    };
    for (const auto& [reply, text] : answers) {
        Answer("gamecnnt_mproc.html", reply);
        SignIn("player", "secret");
        driver.Wait("m_btnOk", kPatience);
        EXPECT_EQ(Sent("gamecnnt_mproc.html"),
                  "userid=player&ccode=C1&platform=ANDROID&version=C1.1.0.1&partnerid=partner&gcode=41");
        Answer("gamecnnt_mproc.html", "");
        ExpectBox(text);
        // Some answers lead to a second attempt, which fails without a message.
        driver.Wait("OnLogin", kPatience);
    }
    EXPECT_EQ(Sent("gamecnnt_mproc.html").substr(0, 14), "userid=account");
    EXPECT_EQ(Config::getInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE), 0) << "the next start must not sign in through Facebook";
    EXPECT_FALSE(GameSocket::isActive);
}

TEST_F(LoginTest, RepeatedRefusalsRequireACaptcha) {
    Answer("login_kelvo_proc.html", R"({"jsonrtn0":"1","jsonrtn1":""})");
    Config::setString(CONFIGIDX::LOGIN_ID, "player");
    OpenLogin();
    driver.Tap("OnSavedLogin");
    driver.Run(0.5);
    driver.Expect("m_inputAccount", "player");
    EXPECT_FALSE(driver.CanTap("m_btnLogin"));
    Fill("m_inputPassword", "secret");
    for (int i = 0; i < 3; ++i) {
        driver.Key("enter");
        driver.Wait("m_btnLogin", kPatience);
    }
    const auto count = web.Requests().size();
    EXPECT_EQ(Config::getInt(CONFIGIDX::LOGINFAILED), 3);
    driver.Tap("m_btnLogin");
    driver.Run(0.5);

    const auto& captcha = *PANEL_Capcha::GetInstance();
    SolveCaptcha(" ");
    EXPECT_TRUE(captcha.m_lbFailMsg->Enabled());
    EXPECT_EQ(captcha.m_inputCapcha->Value(), "");
    SolveCaptcha();
    EXPECT_FALSE(captcha.object->Active());
    EXPECT_EQ(Config::getInt(CONFIGIDX::LOGINFAILED), 0);
    EXPECT_EQ(web.Requests().size(), count);
}

}  // namespace
