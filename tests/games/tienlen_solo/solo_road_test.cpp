// Plays the edition with the table for two as a new player does: signs up, plays from the lobby, and returns there.
#include "tests/app/practice_fixture.h"
#include "tests/games/tienlen_solo/solo_fingers.h"

namespace {

struct SoloRoad : PracticeStage {
    SoloRoad() : PracticeStage(20) {}
    std::string MoreSettings() const override { return R"(,"tienlenSolo":true)"; }
    void TearDown() override {
        PracticeStage::TearDown();
        LaunchSettings::tienlenSolo = false;
    }
    const SoloFingers fingers{driver};
};

TEST_F(SoloRoad, LeadsThroughTheLobbyToTheTableForTwoAndBack) {
    SignUp();
    EnterLobby();
    driver.Tap("OnEntyBtnLevel#1");
    WaitFor([] { return GameMain_02::Instance && Table().bPlayMode; });

    int turns = 0;
    const auto playOn = [&] {
        if (!GameMain_02::Instance) return;
        fingers.PickForTheLead();
        if (fingers.MayPlay()) fingers.PlayTurn(++turns % 2 == 0);
    };
    WaitFor([&] { return playOn(), Table().gStep == GAME_STEP_ZIVIZED::IS_RESULT; });
    EXPECT_GT(turns, 0);
    driver.Tap("menuBtn");
    driver.Run(0.5);
    driver.Tap("ExitBtnClick");
    WaitFor([&] { return playOn(), World::CurrentScene() == "Lobby"; });  // the player may have to play one more hand
    driver.Wait("OnRoomList", kPatience);
    EXPECT_FALSE(SubGameSocket::isActive);
}

}  // namespace
