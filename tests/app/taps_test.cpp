/*
 * Taps the main screen's buttons by name and checks which request reaches the server or which
 * operation reaches the phone. A message from the server usually comes first and sets up the
 * window that holds the button. Ask then taps, waits for the request type given as its template
 * argument and removes the loading circle, so each tap starts from a settled screen. Calls to the
 * phone end in a list that the last test compares as a whole.
 */
#include <gmock/gmock.h>

#include "app/popup/common/connection_popups.h"
#include "app/social/people/user_info.h"
#include "core/store/launch_settings.h"
#include "core/text/tables/app.h"
#include "core/web/www_manager.h"
#include "engine/device/device.h"
#include "platform/device/java_call.h"
#include "tests/app/people_fixture.h"

namespace {

using testing::ElementsAre;
using enum LTEXTUIIDX;

struct TapTest : OnMainScreen {
    std::vector<std::string> phone;  // what the phone was asked to do

    void SetUp() override {
        OnMainScreen::SetUp();
        JavaCallTest::activity = [this](const std::string& operation, const std::string& text) {
            // Operation and text are joined by a space, so a call without text is recorded with a
            // trailing space, like "registFCMToken " below.
            phone.push_back(operation + " " + text);
        };
    }
    void TearDown() override {
        // The callback holds a pointer to this fixture. It has to go before the fixture does, or a
        // later call would write to a vector that no longer exists.
        JavaCallTest::activity = {};
        OnMainScreen::TearDown();
    }
};

TEST_F(TapTest, TheMainScreensButtonsAskTheServer) {
    Tell(R_00_REF_SHAREAPP01{.nBTN_SHARE = 1, .szMESSAGE = "Share"});
    Ask<S_00_REQ_EVENTWEBVIEW01>("OnEvent");
    Ask<S_00_REQ_SHAREAPPINFO01>("OnShare");
    Ask<S_00_REQ_ADOP_SERIALKEY>("OnReward");
    Ask<S_00_REQ_DORUSTATECHANGE01>("OnMaskClick");
}

TEST_F(TapTest, PlayerCanReturnToAnUnfinishedGameOrDecline) {
    // Both answers send the same request and differ only in nRECONNECT: 1 for OnOK, 0 for OnNo.
    // Either way the window must be gone afterwards.
    for (const bool back : {true, false}) {
        PANEL_QuestionReconnectGame::GetInstance()->Show(true, {.szMESSAGE = "Your game goes on."});
        driver.Run(0.5);
        EXPECT_EQ(Ask<S_00_REQ_RECONNECTGAME01>(back ? "OnOK" : "OnNo").nRECONNECT, back);
        EXPECT_FALSE(driver.CanTap("OnNo"));
    }
}

TEST_F(TapTest, OptionsLeadToNewsOtherAppsAndANewPassword) {
    Tell(R_00_SHOW_OPTION01{});
    Ask<S_00_REQ_NOTICEINFO01>("OnNotice");
    Ask<S_00_REQ_OTHERGAMES01>("OnOtherGames");
    driver.Tap("OnTabOption#2");
    driver.Tap("m_btnPassword");
    driver.Run(0.5);
    EXPECT_TRUE(driver.CanTap("m_inputNewPassword"));
}

TEST_F(TapTest, ProfileCardSendsRequestsAboutItsPlayer) {
    Tell(R_00_SHOW_USERINFO_FRAME01{.szNICK = "Budi", .nBTN_GIFT = 1});
    EXPECT_EQ(Ask<S_00_REQ_SENDBEGGING01>("m_btnPester").szNICK, "Budi");
    EXPECT_EQ(Ask<S_00_REQ_ADDFRIEND01>("m_btnFriend").szNICK, "Budi");
    EXPECT_FALSE(PANEL_UserInfo::GetInstance()->m_btnFriend->Usable());
    // With nISME the same card shows the player's own profile, which has other buttons than
    // Budi's.
    Tell(R_00_SHOW_USERINFO_FRAME01{.nISME = 1, .szNICK = "Ana"});
    EXPECT_EQ(Ask<S_00_REQ_GIFTHISTORY01>("OnGiftHistory").nREQPAGE, 1);
    EXPECT_EQ(Ask<S_00_REQ_CHANGELANG>("OnSoundArea").nLANGCODE, 1);
    driver.Tap("m_texPhoto");
    EXPECT_FALSE(driver.CanTap("OnGiftHistory")) << "the enlarged photo covers the card";
}

TEST_F(TapTest, PhoneOnlyButtonsCallThePhone) {
    // Set before the scene is loaded, so that everything the scene builds already sees a phone.
    Device::platform = PlatformKind::kAndroid;
    LaunchSettings::all = JsonText::Read(R"({"customerMail":"help@example.com"})").value();
    cGlobalInfos::SetLoginID("ana");
    World::Load("Main");
    Answered();
    Ask<S_00_REQ_OTHERGAMES01>("OnOtherGames");
    driver.Tap("OnMyInfo");
    Tell(R_00_SHOW_USERINFO_FRAME01{.nISME = 1, .szNICK = "Ana"});
    Ask<S_00_REQ_PHOTOSTATE01>("OnTabProfile#1");
    Tell(R_00_REF_PHOTOSTATE01{});
    driver.Tap("OnGallery");
    driver.Tap("OnCamera");
    EXPECT_TRUE(PopupsTakeBackKey());
    Tell(R_00_SHOW_OPTION01{});
    driver.Tap("OnTogglePush");
    // The toggle only asks for a token. The phone's answer comes separately, so the test has to
    // deliver it.
    JavaCallTest::Receive("RecFCMToken", "push-7");
    EXPECT_EQ(cGlobalInfos::GetPushDeviceID(), "push-7");
    driver.Tap("OnTogglePhoto");
    EXPECT_EQ(Config::getInt(CONFIGIDX::OPTION_3GPHOTODOWN_CONFIRM), 1);
    driver.Tap("OnTabOption#2");
    driver.Tap("OnCustomMail2");
    // The order and number of calls count. OnTogglePhoto adds no entry, as it changes a setting in
    // Config only.
    EXPECT_THAT(phone, ElementsAre("GetPictureUri ana", "doTakePhotoAction ana", "registFCMToken ",
                                   "runEMAIL help@example.com"));
}

}  // namespace
