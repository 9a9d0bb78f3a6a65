/*
 * Checks that a shared story earns its reward once and only after a post that worked, that an
 * invitation needs a social sign-in, and how a profile photo gets from upload to display. `Tell`
 * plays a message from the server, a tap answers the window it opens, and `Await` catches the
 * request the app sends in return.
 */
#include "app/popup/common/ticker.h"
#include "app/social/people/user_info.h"
#include "core/store/launch_settings.h"
#include "core/text/tables/app.h"
#include "platform/social/facebook.h"
#include "tests/app/people_fixture.h"

namespace {

using enum LTEXTUIIDX;

struct SharingTest : OnMainScreen {
    // These values are static and outlive a test, so each one a test may change is put back here.
    void TearDown() override {
        FB::error.clear();
        FB::person = "100001";
        FB::Reset();
        LaunchSettings::all = {};
        OnMainScreen::TearDown();
    }
    static bool Told(LTEXTUIIDX text) { return PANEL_ScrollMessage::g_Instance->IsSameMessage(TextOf(text)); }
};

TEST_F(SharingTest, SharingEarnsAReward) {
    FB::person.clear();  // the player does not sign in to the social network
    Tell(R_00_DATA_SHAREAPPINFO01{.szSHARECODE = "app", .szLINKNAME = "Parlour"});
    driver.Tap("OnOk");
    driver.Run(0.5);
    // A sign-in that did not happen leaves the question open, so the player can try again.
    EXPECT_TRUE(driver.CanTap("OnOk"));

    FB::person = "7";
    driver.Tap("OnOk");
    const auto app = server.Await<S_00_REQ_SHAREAPPREWARD01>();
    EXPECT_EQ(app.szSHARECODE + app.szFACEBOOKIDNO, "app7");
    Answered();
    EXPECT_TRUE(Told(M_FACEBOOK_SHARE_SUCCESS));

    Tell(R_00_DATA_JOKBOSHAREINFO01{.nMESSAGEIDX_H = 1, .nMESSAGEIDX_L = 2});
    driver.Tap("OnOk");
    const auto hand = server.Await<S_00_REQ_JOKBOSHAREREWARD01>();
    EXPECT_EQ(hand.nMESSAGEIDX_H, 1);
    EXPECT_EQ(hand.nMESSAGEIDX_L, 2);
}

TEST_F(SharingTest, SlowNetworkPostsAStoryOnceAndOnlyIfConfirmed) {
    LaunchSettings::all = JsonText::Read(R"({"social":"slow"})").value();
    const R_00_DATA_SHAREAPPINFO01 story{.szSHARECODE = "app"};
    Tell(story);
    driver.Tap("OnOk");
    driver.Tap("OnClose");
    driver.Run(0.5);
    // The story is the same, so nothing in the message tells the two questions apart. The 13
    // seconds give the first one, already closed, time to finish.
    Tell(story);
    driver.Run(13);
    EXPECT_TRUE(driver.CanTap("OnOk")) << "an earlier yes must not answer the new question";

    FB::Reset();
    driver.Tap("OnOk");
    driver.Tap("OnOk");
    driver.Run(26);
    server.Await<S_00_REQ_SHAREAPPREWARD01>();
    // Gives the last Await a request to wait for. A second reward, sent before it because of the
    // double tap, would turn up in that list.
    SessionRequests::req_RefreshMoney(0);
    for (const auto& later : server.Await(1)) EXPECT_NE(later.id, static_cast<int>(S_00_REQ_SHAREAPPREWARD01::id));
}

TEST_F(SharingTest, AFailedPostSaysSoAndEarnsNothing) {
    // Signs in before `error` is set, so the failure hits the post and not the sign-in.
    FB::LogInWithReadPermissions({}, {});
    driver.Run(0.2);
    FB::error = "offline";
    Tell(R_00_DATA_SHAREAPPINFO01{.szSHARECODE = "app"});
    driver.Tap("OnOk");
    driver.Run(0.5);
    EXPECT_TRUE(Told(M_FACEBOOK_SHARE_FAILED));
    EXPECT_FALSE(driver.CanTap("OnOk"));
    EXPECT_TRUE(driver.CanTap("OnShop"));
}

TEST_F(SharingTest, InvitingNeedsASocialSignIn) {
    Tell(R_00_SHOW_FRIENDFRAME01{BTNSTATE::ENABLE});
    driver.Tap("m_btnFacebookInvite");
    driver.Run(0.5);
    driver.Expect("m_lbMsg", TextOf(M_FACEBOOKINVITE));
    driver.Tap("m_btnNo");
    // No leaves the connection as it is; yes, further down, ends in the Login scene.
    EXPECT_TRUE(GameSocket::isActive);
    driver.Tap("m_btnFacebookInvite");
    driver.Run(0.5);
    driver.Tap("m_btnYes");
    driver.Run(1);
    EXPECT_EQ(World::CurrentScene(), "Login");
}

TEST_F(SharingTest, ANewPhotoWaitsForItsReview) {
    Device::platform = PlatformKind::kAndroid;
    JavaCallTest::activity = [](const std::string& operation, const std::string&) {
        if (operation == "GetPictureUri") Announce(PicturePicked{""});
    };
    Tell(R_00_SHOW_USERINFO_FRAME01{.nISME = 1, .szNICK = "Ana"});
    Ask<S_00_REQ_PHOTOSTATE01>("OnTabProfile#1");
    Tell(R_00_REF_PHOTOSTATE01{"", 0});
    const auto& photos = *PANEL_UserInfo::GetInstance()->photos;
    EXPECT_EQ(Text(photos.m_lbRegistPhotoState.get()), TextOf(M_PHOTO_REGIST));
    // After the upload the app asks for the state again, and the label follows that answer: a name
    // with 1 is still under review, with 0 it is accepted.
    Announce(PhotoUploaded{true});
    server.Await<S_00_REQ_PHOTOSTATE01>();
    Tell(R_00_REF_PHOTOSTATE01{"ana.png", 1});
    EXPECT_EQ(Text(photos.m_lbRegistPhotoState.get()), TextOf(M_PHOTO_DELIBERATION));

    // Records the name in each PhotoWanted, so the test can count how often the app asks for the
    // same picture.
    struct Listener : Component {
        std::vector<std::string> asked;
        void Hear(const PhotoWanted& wanted) { asked.push_back(wanted.name); }
        void OnCreate() override { On<PhotoWanted>(&Listener::Hear); }
    };
    auto* listener = Object::Make("listener")->Add<Listener>();
    driver.Frames(1);
    Tell(R_00_REF_PHOTOSTATE01{"ana.png", 0});                     // the photo was accepted
    EXPECT_EQ(std::ranges::count(listener->asked, "ana.png"), 2);  // on the card and on the main screen
    R_00_REF_MAINMYINFO01 richer{.szNICK = "Ana", .nMYMONEY_L = 50'000};
    richer.stPHOTO.szPHOTO = "ana.png";
    Tell(richer);
    EXPECT_EQ(std::ranges::count(listener->asked, "ana.png"), 2) << "a new balance must not load the photo again";
    // The hook is static and would otherwise answer calls in later tests.
    JavaCallTest::activity = {};
}

}  // namespace
