// Takes the client from its first start to a room and back, and through lost connections. The practice server
// answers.
#include "tests/app/practice_fixture.h"

namespace {

struct RoadTest : PracticeStage {
    // Waits until the button is free and taps it. The loading circle may still cover it.
    void TapWhenFree(const char* button) {
        driver.Wait(button, kPatience);
        driver.Tap(button);
    }
    void SitDownAndLeave(const char* tap) {
        TapWhenFree(tap);
        WaitFor([] { return World::CurrentScene() == "Game41"; });
        EXPECT_TRUE(SubGameSocket::isActive);
        driver.Run(1);
        driver.Tap("menuBtn");
        driver.Run(0.5);
        driver.Tap("ExitBtnClick");
        driver.Wait("OnRoomList", kPatience);
        EXPECT_FALSE(SubGameSocket::isActive);
        driver.Run(1);
    }
};

TEST_F(RoadTest, FromTheFirstStartToARoomAndBack) {
    SignUp();
    driver.Wait("m_OtherGame", kPatience);
    StartClient();  // signs in by itself
    EnterLobby();

    SitDownAndLeave("OnEntyBtnLevel#1");
    const auto left = *cGlobalInfos::GetGameChannelInfo();
    SitDownAndLeave("m_btnRejoin");
    EXPECT_EQ(cGlobalInfos::GetGameChannelInfo()->nROOMNO, left.nROOMNO);
    EXPECT_EQ(cGlobalInfos::GetGameChannelInfo()->nANTE_L, 200);
    const auto toChannel = [this](const char* which) {
        driver.Run(3);  // a list of channels that has opened by itself is closed by then
        driver.Tap("OnMainButtonClick");
        driver.Run(0.5);
        driver.Tap(which);
        driver.Run(1);
    };
    toChannel("OnChannelItemClick#2");
    TapWhenFree("OnEntyBtnLevel#3");  // too expensive for a new player
    driver.Run(2);
    EXPECT_EQ(World::CurrentScene(), "Lobby");
    toChannel("OnChannelItemClick#0");
    TapWhenFree("OnRoomList");
    driver.Run(1);
    const auto rooms = [this] {
        return std::ranges::count_if(driver.Names(), [](const auto& one) { return one.name.starts_with("Item"); });
    };
    const auto all = rooms();
    driver.Tap("OnAnti");
    driver.Run(0.5);
    EXPECT_GT(rooms(), 0);
    EXPECT_LT(rooms(), all);
    driver.Tap("OnMakeRoom");
    driver.Run(1);
    SitDownAndLeave("OnOK");

    TapWhenFree("OnExitLobby");
    driver.Wait("m_OtherGame", kPatience);
    driver.Run(5);
    driver.Key("back");
    driver.Run(0.5);
    driver.Tap("m_btnYes");
    driver.Wait("OnLogin", kPatience);
    EXPECT_FALSE(GameSocket::isActive);
}

TEST_F(RoadTest, ALostConnectionIsTakenUpAgainWhereThePlayerStands) {
    SignUp();
    EnterLobby();
    server.Wish("drop");
    TapWhenFree("OnRoomList");
    driver.Wait("btnOk", kPatience);
    driver.Run(0.5);
    driver.Tap("btnOk");
    driver.Run(3);
    driver.Wait("OnRoomList", kPatience);
    EXPECT_EQ(World::CurrentScene(), "Lobby");
    TapWhenFree("OnRoomList");
    driver.Wait("Item0", kPatience);
    driver.Tap("OnClose");

    const auto signInElsewhere = [this] {
        server.Wish("signed in elsewhere");
        GameSocket::End();
        World::Load("Lobby");
        driver.Wait("m_btnReconnect", kPatience);
        driver.Run(5);  // no other question may appear meanwhile
    };
    signInElsewhere();
    driver.Tap("m_btnReconnect");
    driver.Wait("OnRoomList", kPatience);
    signInElsewhere();
    driver.Tap("m_btnChangePassword");
    driver.Wait("m_inputNewPassword", kPatience);
    driver.Run(0.5);
    driver.Tap("m_btnClose");
    driver.Run(0.5);
    driver.Tap("m_btnClose");
    driver.Wait("OnRoomList", kPatience);
}

}  // namespace
