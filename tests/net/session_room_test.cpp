/*
 * Follows a player from the lobby into a game room, with one scripted server as the main server
 * and another as the room. GameSocket holds the connection to the first and SubGameSocket the one
 * to the second. A successful entry loads the table's scene and ends the main connection, while a
 * refusal or a room without a table ends only the room's. `Come` sets up both connections, and
 * `Enter` goes through the whole exchange.
 */
#include <gtest/gtest.h>

#include "core/state/global_infos.h"
#include "core/state/scene_manager.h"
#include "net/session/game_socket_process.h"
#include "net/session/session_events.h"
#include "net/session/session_requests.h"
#include "net/session/socket_process.h"
#include "protocol/room/session.h"
#include "tests/core/core_fixture.h"
#include "tests/net/scripted_server.h"

namespace {

struct Lobby : Component {
    std::vector<std::string> heard;
    void Loading(const LoadingShown& loading) { heard.push_back(loading.on ? "wait" : "go on"); }
    // Type and text are joined, so type 2 with "full" is recorded as "2full".
    void Refused(const RoomRefused& refusal) { heard.push_back(std::to_string(refusal.type) + refusal.message); }
    void OnCreate() override {
        On<LoadingShown>(&Lobby::Loading);
        On<RoomRefused>(&Lobby::Refused);
    }
};

struct RoomEntryTest : FreshDevice {
    ScriptedServer main;
    Ref<Lobby> lobby;

    void SetUp() override {
        FreshDevice::SetUp();
        for (const char* scene : {"Lobby", "Game36", "Game37", "Game38", "Game39", "Game41"})
            World::AddScene(scene, [] {});
        Object* session = Object::Make("session");
        session->Add<cGameSocketProcess>();
        lobby = session->Add<Lobby>();
        cSceneManager::Instance();
        cSceneManager::loadDone = true;
        // These values return in the connect info that `Enter` checks: room 101, option 2 as
        // nRULE1, ante 500 and 4 players.
        cGlobalInfos::SetGameChannelInfo(
            {.nCHNO = 7, .nANTE_L = 100, .nOPTIONIDX = 2, .nROOMNO = 101, .nUS_ANTE_L = 500, .nUS_PLAYERCNT = 4});
    }
    void TearDown() override {
        GameSocket::End();
        SubGameSocket::End();
        // The chosen room is static and would otherwise still be set in the next test.
        cGlobalInfos::_g_pacGameChannel.reset();
        FreshDevice::TearDown();
    }
    // Puts the player into the lobby, as if the main server had just chosen a room, and connects to both servers.
    void Come(const std::string& game, const ScriptedServer& room) {
        World::Load("Lobby");
        World::Frame(0);
        cGlobalInfos::_g_strGameCode = game;
        cGlobalInfos::SetServerIP("127.0.0.1");
        // Both connections read the same address and port settings, so the main server must be
        // connected before the port is changed to the room's.
        cGlobalInfos::SetServerPort(main.Port());
        ASSERT_TRUE(cSocketProcess::ReadyConnection());
        cGlobalInfos::SetServerPort(room.Port());
        ASSERT_TRUE(cGameSocketProcess::ReadyConnection());
        cGameSocketProcess::_bProcessBlock = false;
    }
    // The room speaks first: the client answers R_CONNECTED with its connect info, and the scene
    // changes after R_INTOROOMOK. `Server` selects the message family, `game` the game code.
    template <int Server>
    void Enter(const std::string& game, const std::string& scene) {
        // Names the server in failure messages, since several calls share these checks.
        SCOPED_TRACE(Server);
        ScriptedServer room;
        Come(game, room);
        room.Send(R_CONNECTED<Server>{});
        const auto info = room.Await<S_CONNECT_INFO<Server>>();
        EXPECT_EQ(info.stINFO.nROOMNO, 101);
        EXPECT_EQ(info.stINFO.nRULE1, 2);
        EXPECT_EQ(info.nUSER_PLAYCNT, 4);
        EXPECT_EQ(info.stUSER_ANTE.nLO, 500);
        room.Send(R_CONNECT_OK<Server>{});
        room.Send(R_INTOROOMOK<Server>{});
        EXPECT_TRUE(Happens([&] { return World::CurrentScene() == scene; }));
        EXPECT_FALSE(GameSocket::isActive);
        EXPECT_TRUE(SubGameSocket::isActive);
        // Ends the room's connection before `room` is destroyed and the next call connects anew.
        SubGameSocket::End();
    }
};

TEST_F(RoomEntryTest, EachServerLeadsToItsTable) {
    cGlobalInfos::_g_strBeforeScene = "";
    Enter<37>("37", "Game37");
    // Entering from server 37 leaves this value untouched, while server 36 below sets it to the
    // lobby.
    EXPECT_EQ(cGlobalInfos::_g_strBeforeScene, "");
    Enter<36>("36", "Game36");
    EXPECT_EQ(cGlobalInfos::_g_strBeforeScene, "Lobby");
    Enter<38>("38", "Game38");
    // Servers 40 and 41 share a table. Server 97 has none of its own and here leads to that of
    // game code 39.
    Enter<40>("40", "Game41");
    Enter<41>("41", "Game41");
    Enter<97>("39", "Game39");
}

TEST_F(RoomEntryTest, ARoomWithoutATableLeavesThePlayerInTheLobby) {
    ScriptedServer room;
    // No scene was added for this game code, so there is no table to load.
    Come("../Lobby", room);
    room.Send(R_INTOROOMOK<37>{});
    EXPECT_TRUE(Happens([] { return !SubGameSocket::isActive; }));
    EXPECT_TRUE(GameSocket::isActive);
    EXPECT_EQ(lobby->heard, std::vector<std::string>{"go on"});
}

TEST_F(RoomEntryTest, RoomRefusalClosesOnlyItsConnection) {
    ScriptedServer room;
    Come("41", room);
    SessionRequests::req_ConnectGame();
    // The request was made without an R_CONNECTED from the room, and the info arrives as server
    // 36's message although the game code is 41.
    EXPECT_EQ(room.Await<S_CONNECT_INFO<36>>().stINFO.nROOMNO, 101);
    room.Send(R_CONNECT_ERROR<41>{.nTYPE = 2, .szERRMSG = "full"});
    EXPECT_TRUE(Happens([] { return !SubGameSocket::isActive; }));
    EXPECT_TRUE(GameSocket::isActive);
    // The request shows the wait, and the refusal is reported before the wait ends.
    EXPECT_EQ(lobby->heard, (std::vector<std::string>{"wait", "2full", "go on"}));
}

}  // namespace
