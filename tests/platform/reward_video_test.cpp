// Tests rewarded videos, from the reward button to the gold, with pages and server messages that the test makes up.
#include "app/popup/loading.h"
#include "app/popup/message_box.h"
#include "core/state/global_infos.h"
#include "core/store/launch_settings.h"
#include "core/store/logs.h"
#include "core/text/tables/app.h"
#include "core/web/palun_json.h"
#include "platform/services.h"
#include "platform/social/reward_events.h"
#include "platform/social/reward_video_manager.h"
#include "protocol/main/session.h"
#include "tests/app/popup_fixture.h"
#include "tests/happens.h"
#include "tests/web_server.h"

namespace {

using enum LTEXTUIIDX;

// The test plays the game server by announcing its messages, while a local web server stands for
// the advertiser's page. The lock and the reply are declared before the web server, so they are
// destroyed after it.
struct RewardVideoTest : PopupStage {
    std::mutex lock;
    std::string reply;
    WebServer server{[this](const std::string&) {
        const std::lock_guard hold(lock);
        return WebServer::Ok(reply);
    }};
    // Records what the reward button and the payment would show, so the tests can check both
    // without the real screen.
    struct Screen : Component {
        int button = 1;
        std::vector<std::string> earned;
        void Button(const RewardButton& news) { button = news.state; }
        // Joins gold and message into one text: 500 and "Earned" become "500Earned".
        void Earn(const RewardEarned& reward) { earned.push_back(std::to_string(reward.gold) + reward.msg); }
        void OnCreate() override {
            On<RewardButton>(&Screen::Button);
            On<RewardEarned>(&Screen::Earn);
        }
    };
    Screen* screen = nullptr;

    void SetUp() override {
        PopupStage::SetUp();
        Load("Main");
        // The settings are in place before the services are added, and they point to the test's
        // own server.
        Manner("works");
        AddServices();
        screen = Add<Screen>("screen");
        driver = Driver{{.frame = 0.1, .rest = 0.001}};
        driver.Frames(1);
        PANEL_Loading::g_Instance->StopLoading();
        Announce(RewardVideoReset{});
    }
    void TearDown() override {
        // The settings are static, so the next test must not find this advertiser in them.
        LaunchSettings::all = {};
        PopupStage::TearDown();
    }
    // Replaces all settings. The doubled braces are how fmt writes a single one.
    void Manner(const std::string& manner) {
        LaunchSettings::all =
            JsonText::Read(fmt::format(R"({{"advertiser":"{}","advertisements":"{}"}})", server.Address(""), manner))
                .value();
    }
    // Sets the page's next answers: result code, gold and message, all as texts. The lock is
    // needed because the web server reads the reply while it answers.
    void Reply(const std::string& code, const std::string& gold = "", const std::string& message = "") {
        const std::lock_guard hold(lock);
        reply = fmt::format(R"({{"jsonrtn0":"{}","jsonrtn1":"{}","jsonrtn2":"{}"}})", code, gold, message);
    }
    // Sends a key as the game server would. Its ampersand has to be escaped in an address, which
    // the first test checks.
    void Key(int state = 1, int retry = 0) {
        Announce(R_00_ADOP_SERIALKEY{"k&y", state, retry});
        driver.Run(0.5);
    }
    // A tap on the button and the server's key together: only the two of them make a video play.
    void Press() {
        Announce(RewardVideoWanted{});
        Key();
    }
    bool Plays() const { return driver.CanTap("OnChoice"); }
    // Gives no text while the box is closed, so an old message isn't mistaken for a new one.
    static std::string Box() {
        auto& box = *PANEL_MessageBox::g_Instance;
        return box.object->Active() ? box.m_lbMsg->Text() : "";
    }
    // Waits for a message box first, because a page takes time to answer.
    void ExpectBox(const std::string& text) {
        // The result isn't needed: if no box appears, the comparison below fails and names the
        // missing text.
        Happens([] { return !Box().empty(); }, driver);
        EXPECT_EQ(Box(), text);
    }
    // Leaves time before the tap for the box to open and after it for the box to close.
    void Answer(const char* button) {
        driver.Run(0.3);
        driver.Tap(button);
        driver.Run(0.5);
    }
};

TEST_F(RewardVideoTest, PaysForAVideoThatWasSeenToItsEnd) {
    Key();
    EXPECT_FALSE(Plays());  // the video is only loaded
    Press();
    EXPECT_TRUE(Plays());
    // Ends the video early. This must cancel the reward without asking the advertiser's page.
    driver.Tap("OnChoice");
    driver.Run(0.5);
    EXPECT_EQ(Box(), "Reward cancelled");
    EXPECT_TRUE(server.Requests().empty());
    Answer("m_btnOk");

    Reply("0", "500", "Earned [[GOLD]]");
    Press();
    // Long enough for the video to end without a tap.
    driver.Run(7);
    EXPECT_FALSE(Plays());
    EXPECT_TRUE(Happens([this] { return !screen->earned.empty(); }, driver));
    // The placeholder in the message is passed on as it came; it isn't filled in at this stage.
    EXPECT_EQ(screen->earned, std::vector<std::string>{"500Earned [[GOLD]]"});
    EXPECT_EQ(screen->button, 2);
    // The space after the key makes sure that nothing follows it in the address.
    EXPECT_TRUE(server.Requests()[0].starts_with("GET /mobile_renew_json/adop_clientcallback.html?callkey=k%26y "));
}

TEST_F(RewardVideoTest, ARewardThatIsLateIsAskedForAgainThreeTimes) {
    // Loads a video first, so one is ready to play when the tries are used up.
    Key();
    Reply("4");
    Key(2, 1);  // makes the client ask for a reward without a video
    // Each confirmation sends the question again: one request at first and three repeats make 4,
    // and the last answer brings the final message.
    for (int i = 0; i < 3; ++i) {
        ExpectBox(TextOf(T_ADOP_REWARD_WATCH_DATA_DELAYED));
        Answer("m_btnOk");
    }
    ExpectBox(TextOf(T_ADOP_REWARD_ERROR_COUNT_MAX));
    EXPECT_EQ(server.Requests().size(), 4u);
    Answer("m_btnOk");
    EXPECT_TRUE(Plays());
    EXPECT_EQ(screen->button, 1);
}

TEST_F(RewardVideoTest, InvalidAnswersPayNothing) {
    // Page text and expected box. A missing field or a number like "5x" counts as no answer at
    // all, while a complete answer with another code shows its own message.
    const std::pair<const char*, std::string> replies[] = {
        {"", TextOf(M_CAN_NOT_JOIN_SERVER)},
        {"{}", TextOf(M_CAN_NOT_JOIN_SERVER)},
        {R"({"jsonrtn0":"0","jsonrtn1":"5"})", TextOf(M_CAN_NOT_JOIN_SERVER)},
        {R"({"jsonrtn0":"0","jsonrtn1":"5x","jsonrtn2":""})", TextOf(M_CAN_NOT_JOIN_SERVER)},
        {R"({"jsonrtn0":"7","jsonrtn1":"","jsonrtn2":"No luck"})", "No luck"}};
    for (const auto& [text, box] : replies) {
        {
            // The inner block frees the lock before the request, because the server needs it to
            // answer.
            const std::lock_guard hold(lock);
            reply = text;
        }
        Announce(R_00_ADOP_STATE{1, 1, "key"});
        ExpectBox(box);
        Answer("m_btnOk");
    }
    EXPECT_TRUE(screen->earned.empty());
}

TEST_F(RewardVideoTest, LateVideoIsGivenUpUntilTheNextTap) {
    Manner("refuses");
    Key();
    Press();
    driver.Run(5);
    EXPECT_FALSE(Plays());
    Announce(RewardVideoLate{});
    EXPECT_EQ(Box(), "Error occured while loading ad video, please try again");
    Manner("works");
    // The video could load now, but the wish was given up with the error, so nothing may start
    // until the next press.
    driver.Run(3);
    EXPECT_FALSE(Plays());
    Answer("m_btnOk");
    Press();
    EXPECT_TRUE(Plays());
}

TEST_F(RewardVideoTest, ErrorsAreShownOnlyAfterARequest) {
    // Nobody has asked for a video yet, so the error stays hidden.
    Announce(R_00_ADOP_ERR{"Not today", 1, 0});
    EXPECT_EQ(Box(), "");
    PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::ONLY_CIRCLE, true);
    Announce(RewardVideoWanted{});
    // After the reset, a second wish must count like the first. The error that follows has to
    // appear and end the loading display.
    Announce(RewardVideoReset{});
    Announce(RewardVideoWanted{});
    Announce(R_00_ADOP_ERR{"Not today", 1, 0});
    EXPECT_EQ(Box(), "Not today");
    EXPECT_FALSE(PANEL_Loading::g_Instance->IsLoadingActive());
}

TEST_F(RewardVideoTest, ATapBesideClosesAnErrorWithoutButtons) {
    Announce(RewardVideoWanted{});
    Announce(R_00_ADOP_ERR{"Not today", 0, 0});
    driver.Run(0.5);
    EXPECT_EQ(Box(), "Not today");
    // A point beside the box. The divisor is a float, because whole numbers would give 1 instead
    // of about 1.67.
    Input::MovePointer(Window::ToPixels({600 / 360.f, 0}));
    Input::PressPointer();
    // The frame between press and release lets the game see them as two events.
    driver.Frames(1);
    Input::ReleasePointer();
    driver.Run(0.5);
    EXPECT_EQ(Box(), "");
}

TEST_F(RewardVideoTest, VideoStepsAreLoggedOnlyInDebugMode) {
    const auto file = Files::data / "logFiles.txt";
    Object::Make("log")->Add<QZLogger>();
    // The debug mode is still off, so this call must not even create the file.
    RewardVideoManager::ShowZoneID();
    EXPECT_FALSE(std::filesystem::exists(file));
    RewardVideoManager::bDebug = true;
    Key();
    const std::string log = Files::Read(file).value_or("");
    EXPECT_TRUE(log.ends_with("reward video: loaded\n")) << log;
    // The key must not appear in the log.
    EXPECT_EQ(log.find("k&y"), log.npos);

    std::filesystem::remove_all(Files::data);  // the log can't be written any more
    Press();
    // The switch is static and would make later tests write logs, too.
    RewardVideoManager::bDebug = false;
    EXPECT_TRUE(Plays());
}

}  // namespace
