// The Zivized table before a room server that does what a test says.
#include "core/scene_manager.h"
#include "engine/clock.h"
#include "games/zivized/flow/game_main.h"
#include "games/zivized/table_scene.h"
#include "games/zivized/ui/hud.h"
#include "net/packet_queue.h"
#include "tests/signed_in_fixture.h"
#include "tests/zivized_deck.h"

namespace {

// Loads the whole scene by name, with a `ScriptedServer` as the room. A test enters through `Sit`,
// which waits until the table has asked for the state of the game.
struct ZivizedTable : SignedIn {
    ScriptedServer room;

    void SetUp() override {
        SignedIn::SetUp();
        PacketQueue::endAllTimers = TimeContainer::AllClear;
        LTEXTTIENLEN::Reset(0);
        World::AddScene("Game41", BuildZivizedScene);
        // An empty lobby gives that scene name a target without building anything.
        World::AddScene("Lobby", [] {});
    }
    void TearDown() override {
        // The socket's flags and the room infos are static, so they are reset here lest they reach
        // the next test.
        SubGameSocket::End();
        SubGameSocket::m_bdisMessage = SubGameSocket::m_bfaileMsg = false;
        cGlobalInfos::_g_pacIntoRoomOK_40.reset();
        cGlobalInfos::_g_pacIntoRoomOK_41.reset();
        SignedIn::TearDown();
    }

    // Stores room infos for both games whatever `code` is; the code decides which sync message is
    // awaited.
    void Sit(int serial, const std::string& code = "41") {
        cGlobalInfos::SetGameCode(code);
        R_41_INTOROOMOK four;
        four.nMAXUSER = 4;
        four.nSERIAL = serial;
        four.nRULE1 = 2;
        four.stANTE.nLO = 12'300;
        cGlobalInfos::SetIntoRoomInfo(four);
        R_40_INTOROOMOK duel;
        duel.nMAXUSER = 2;
        duel.nSERIAL = serial;
        cGlobalInfos::SetIntoRoomInfo(duel);
        ASSERT_TRUE(SubGameSocket::Connect("127.0.0.1", room.Port()));
        // Both codes load this one scene, so the game code and the room info must be set before it
        // is built.
        World::Load("Game41");
        if (code == "41")
            room.Await<S_41_GAMESYNC>();
        else
            room.Await<S_40_GAMESYNC>();
    }
};

TEST_F(ZivizedTable, Opens) {
    Sit(2);
    driver.Run(1);
    driver.Picture("/tmp/table.png");
}

}  // namespace
