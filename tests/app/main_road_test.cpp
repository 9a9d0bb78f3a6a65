// The main screen with the practice server: lost connections, a new photo, and services that fail.
#include <SDL_surface.h>

#include "app/lobby/lobby_interface.h"
#include "app/main_screen/main_interface.h"
#include "app/popup/common/connection_popups.h"
#include "app/social/people/user_info.h"
#include "engine/draw/pixels.h"
#include "net/link/server_link.h"
#include "tests/app/practice_fixture.h"

namespace {

struct MainRoadTest : PracticeStage {};

TEST_F(MainRoadTest, ALostConnectionIsTakenUpAgainOnTheMainScreen) {
    SignUp();
    driver.Wait("OnQuest", kPatience);
    driver.Run(5);
    // The drop is wished for while the main screen is idle, so the tap that follows is the action
    // during which the player meets the lost connection.
    server.Wish("drop");
    driver.Tap("OnQuest");
    driver.Wait("btnOk", kPatience);
    driver.Run(0.5);
    driver.Tap("btnOk");
    // Both flags are awaited because an open connection alone does not show that the session was
    // signed in again.
    WaitFor([] { return GameSocket::isActive && cGlobalInfos::_g_bLogin; });
    // Five more seconds give a second question the time to appear. Checking right after the
    // reconnect would miss a late one.
    driver.Run(5);
    EXPECT_EQ(World::CurrentScene(), "Main");
    EXPECT_FALSE(driver.CanTap("btnOk")) << "the app must not ask again after reconnecting";
    driver.Tap("OnQuest");
    driver.Wait("m_btnGold", kPatience);
}

TEST_F(MainRoadTest, AConnectionLostDuringTheSignInIsTakenUpAgain) {
    // The wish comes before SignUp here, so the silence hits the sign-in itself. OnQuest must then
    // appear after a single tap on btnOk, without a second SignUp.
    server.Wish("silence");
    SignUp();
    driver.Wait("btnOk", kPatience);
    driver.Run(0.5);
    driver.Tap("btnOk");
    driver.Wait("OnQuest", kPatience);
}

// The server has forgotten the session, for example because it was restarted.
TEST_F(MainRoadTest, UnknownSessionLeadsToTheSignIn) {
    SignUp();
    driver.Wait("OnQuest", kPatience);
    driver.Run(5);
    // The server's loss of the session is imitated from the client's side: the stored key is
    // replaced before the connection ends, so the next sign-in presents a key that the server does
    // not know.
    cGlobalInfos::SetLoginPassword("the last one");
    GameSocket::End();
    driver.Tap("OnQuest");
    driver.Wait("m_btnOk", kPatience);
    driver.Run(15);
    EXPECT_FALSE(PANEL_PingDisconnect::Instance->bDisPopup)
        << "the app must not offer to reconnect to an unknown session";
    ExpectBox("Silakan masuk lagi.");
    driver.Wait("OnLogin", kPatience);
}

TEST_F(MainRoadTest, ForcedSignInMovesTheSessionBetweenDevices) {
    SignUp();
    driver.Wait("OnQuest", kPatience);
    driver.Run(5);
    // This web sign-in plays the second device. The answer must contain the key that this device
    // already holds, because both devices use that key below.
    const Http signIn = Http::Post(server.WebAddress("/mobile_renew_json/login_kelvo_proc.html"),
                                   {{"userid", cGlobalInfos::GetLoginID()}, {"passwd", "secret"}});
    WaitFor([&] { return signIn.Done(); });
    EXPECT_THAT(signIn.Body(), testing::HasSubstr(cGlobalInfos::GetLoginPassword())) << "this device's key stays valid";
    static PacketPool pool{0};
    const auto other = ServerLink::Open("127.0.0.1", server.MainPort(), std::chrono::minutes(1), pool);
    ByteBuffer login;
    // The other link signs in with the same ID and key as this device. With nFORCELOGIN set to 1
    // it takes the session over, and this device is left with the reconnect button.
    S_00_REQ_LOGIN01{.szID = cGlobalInfos::GetLoginID(), .szSID = cGlobalInfos::GetLoginPassword(), .nFORCELOGIN = 1}
        .get(login);
    other->Send(static_cast<int>(S_00_REQ_LOGIN01::id), login.array());
    driver.Wait("m_btnReconnect", kPatience);
    // Nothing is tapped for 15 seconds. If the app reconnected by itself in that time, two devices
    // could take the session from each other without end.
    driver.Run(15);
    EXPECT_FALSE(GameSocket::isActive) << "this device must not take the session back by itself";
    driver.Tap("m_btnReconnect");
    WaitFor([] { return GameSocket::isActive && cGlobalInfos::_g_bLogin; });
    driver.Run(1);
    driver.Tap("OnQuest");
    driver.Wait("m_btnGold", kPatience);
    // The other link's packets are read only now, after this device has taken the session back. A
    // set is enough, as only the presence of one message counts, not its order or number.
    std::set<int> told;
    while (other->HasPacket()) told.insert(other->TakePacket().id);
    EXPECT_TRUE(told.contains(static_cast<int>(R_00_SHOW_ALREADYCONNECTED01::id)));
    other->Close();
}

TEST_F(MainRoadTest, PhotoUploadedInTheBrowserAppearsByItself) {
    SignUp();
    driver.Wait("OnMyInfo", kPatience);
    driver.Run(5);
    Device::platform = PlatformKind::kDesktop;
    // Clearing the address first makes sure that the wait below ends with the address opened by
    // this tap and not with an older one.
    Device::lastAddress.clear();
    driver.Tap("OnMyInfo");
    driver.Wait("OnTabProfile#1", kPatience);
    driver.Run(0.5);
    driver.Tap("OnTabProfile#1");
    WaitFor([] { return !Device::lastAddress.empty(); });

    const Pixels portrait = NewPixels(8, 16);
    // The white square covers rows 4 to 11 of 16, the middle of the portrait. Cutting 8x16 to the
    // middle 8x8 leaves a white top left pixel, while squashing the whole height would bring in
    // rows from above the square.
    const SDL_Rect face{0, 4, 8, 8};
    SDL_FillRect(portrait.get(), &face, 0xFFFFFFFF);
    const auto expectNewPhoto = [&](std::initializer_list<const Picture*> places) {
        // A throwaway texture supplies the current number. Textures made later have higher
        // numbers, so a place shows the new photo once its texture's number exceeds this one.
        const int before = Texture(1, 1).number;
        const Http sent =
            Http::PostFile(Device::lastAddress, {"fileupload", "me.png", "image/png", Resources::EncodePng(*portrait)});
        for (const Picture* place : places)
            WaitFor([=] { return place->GetTexture() && place->GetTexture()->number > before; });
    };
    const auto* card = PANEL_UserInfo::GetInstance();
    expectNewPhoto({card->m_texPhoto.get(), cMainInterface::GetInstance()->m_texPhoto.get()});
    driver.Wait("m_texPhoto", kPatience);
    driver.Tap("m_texPhoto");
    driver.Run(0.5);
    expectNewPhoto({card->object->Find("BigPhoto")->FirstBelow<Picture>(), card->m_texPhoto.get()});

    const auto photo = cGlobalInfos::GetMainMyInfo()->stPHOTO.szPHOTO;
    const Http seen = Http::Get(server.WebAddress("/_upload/sm_photo/" + photo));
    WaitFor([&] { return seen.Done(); });
    const Pixels cut = DecodePicture(seen.Body());
    ASSERT_TRUE(cut);
    EXPECT_EQ(cut->w, cut->h);
    EXPECT_EQ(*static_cast<uint32_t*>(cut->pixels), 0xFFFFFFFF) << "the photo is cut to a square, not squashed";

    driver.Key("back");
    driver.Run(0.5);
    Device::platform = PlatformKind::kAndroid;
    EnterLobby();
    const Picture* inLobby = cLobbyInterface::GetInstance()->m_texPhoto.get();
    // The lobby must have loaded the present photo before the next upload. Otherwise that late
    // texture would also have a number above the probe's and would pass for the new photo.
    WaitFor([=] { return inLobby->GetTexture() != Resources::FindTexture(WithoutPhoto(0)); });
    expectNewPhoto({inLobby});
}

struct BadServicesTest : PracticeStage {
    // The fragment begins with a comma because it continues a list of settings. It makes the store
    // slow and lets advertisements be refused, the two failures that the test below meets in turn.
    std::string MoreSettings() const override {
        return R"(,"storeKey":"any","store":"slow","advertisements":"refuses")";
    }
};

TEST_F(BadServicesTest, FailingServicesAreExplainedToThePlayer) {
    SignUp();
    driver.Wait("OnReward", kPatience);
    driver.Run(5);
    driver.Tap("OnReward");
    ExpectBox(LTEXTUIIDX::M_VIDEO_ERROR);
    driver.Tap("OnShop");
    driver.Wait("OnTabBtn02", kPatience);
    driver.Run(0.5);
    driver.Tap("OnTabBtn02");
    driver.Run(6);  // a ping in between must not hide the message
    driver.Expect("m_lbMsg", TextOf(LTEXTUIIDX::IAP_IS_INITIALIZE));
}

}  // namespace
