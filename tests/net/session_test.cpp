/*
 * Plays the main server and a room server against the client's session and checks what the session
 * sends, which scene it loads and what it announces. A packet sent by a ScriptedServer goes
 * through GameSocket or SubGameSocket to the session components, whose announcements end up as
 * short texts in Screen::heard. Time limits are tested by passing long frames instead of really
 * waiting. The sockets and cGlobalInfos are static, so the fixture sets their values before a test
 * and ends both connections after it.
 */
#include <gtest/gtest.h>

#include <functional>
#include <set>

#include "core/state/global_infos.h"
#include "core/state/scene_manager.h"
#include "net/link/socket_hooks.h"
#include "net/link/sockets.h"
#include "net/session/game_socket_process.h"
#include "net/session/session_events.h"
#include "net/session/socket_process.h"
#include "protocol/main/all.h"
#include "protocol/room/seats.h"
#include "tests/core/core_fixture.h"
#include "tests/net/scripted_server.h"

namespace {

// Tests of time limits pass 0.25 here, so four calls make one second of game time.
void Frame(double seconds = 1.0 / 60) {
    World::Frame(seconds);
    World::EndFrame();
}

// Records some of what the session announces to the screens.
struct Screen : Component {
    // Different kinds of announcement share one list in order of arrival, so a test can check what
    // came before what. A chat text such as "lost" would look the same as a lost connection.
    std::vector<std::string> heard;
    void Loading(const LoadingShown& loading) { heard.push_back(loading.on ? "wait" : "go on"); }
    void Lost() { heard.push_back("lost"); }
    void Elsewhere(const R_00_SHOW_ALREADYCONNECTED01& other) { heard.push_back(other.szMESSAGE); }
    void Refused(const RoomRefused& refusal) { heard.push_back(refusal.message); }
    void Chat(const R_00_REF_LOBBYCHAT01& chat) { heard.push_back(chat.szMESSAGE); }
    void OnCreate() override {
        On<LoadingShown>(&Screen::Loading);
        On<ConnectionLost>(&Screen::Lost);
        On<R_00_SHOW_ALREADYCONNECTED01>(&Screen::Elsewhere);
        On<RoomRefused>(&Screen::Refused);
        On<R_00_REF_LOBBYCHAT01>(&Screen::Chat);
    }
    bool Heard(const std::string& what) const { return std::count(heard.begin(), heard.end(), what) > 0; }
};

struct SessionTest : FreshDevice {
    ScriptedServer main, room;
    cSocketProcess* session = nullptr;
    Ref<Screen> screen;

    void SetUp() override {
        FreshDevice::SetUp();
        // The scenes are registered with empty builders, so changing to them works without any
        // content. "Tutorial" is left out, and a later test relies on that.
        for (const char* scene : {"Login", "Main", "Lobby", "Game41"}) World::AddScene(scene, [] {});
        Object* self = Object::Make("session");
        session = self->Add<cSocketProcess>();
        self->Add<cGameSocketProcess>();
        screen = self->Add<Screen>();
        cSceneManager::Instance();
        // These values are static and could carry over from another test. "C1" differs from the
        // "41" that the lobby message brings, so a test can wait for the change.
        cGlobalInfos::_g_strGameCode = "C1";
        cGlobalInfos::_g_strLoginID = "ana";
        cGlobalInfos::_g_strLoginPassword = "key";
        cGlobalInfos::_g_bLogin = false;
        cGlobalInfos::_g_fPingTime = 10;
        cSocketProcess::ResetPingTime();
        Load("Login");
        // The session exists and Login is loaded by now, so a test body can begin sending at once.
        ASSERT_TRUE(main.Connect());
    }
    void TearDown() override {
        // Both sockets are static, and an open one would outlive the test and reach into the next.
        GameSocket::End();
        SubGameSocket::End();
        FreshDevice::TearDown();
    }
    // Waits for the scene only if LoadLevel returns true, and runs two frames in either case. A
    // failed ASSERT_TRUE in here returns from Load, not from the test that called it.
    static void Load(const std::string& scene) {
        if (cSceneManager::LoadLevel(scene, 0)) {
            ASSERT_TRUE(Happens([&] { return World::CurrentScene() == scene; }));
        }
        Frame();
        Frame();
    }
};

TEST_F(SessionTest, SignsInAndFollowsTheServerIntoARoom) {
    main.Send(R_00_CONNECTED{});
    const auto login = main.Await<S_00_REQ_LOGIN01>();
    // The login is the first packet on this connection, so it carries the first index. The test of
    // the held request below expects the next number for the second packet.
    EXPECT_EQ(login.nIDX, GameSocket::FIRST_IDX);
    EXPECT_EQ(login.szSID, "key");
    main.Send(R_00_SUCC_LOGIN01{});
    main.Send(R_00_REF_MAINMYINFO01{.szNICK = "Ana"});
    main.Send(R_00_SHOW_SCENE01{"Main"});
    // This chat is a marker. Packets are handled in order, so once it is heard the scene message
    // before it has been dealt with, and the scene can be checked without another wait.
    main.Send(R_00_REF_LOBBYCHAT01{.szMESSAGE = "after the scene"});
    ASSERT_TRUE(Happens([&] { return screen->Heard("after the scene"); }));
    EXPECT_EQ(World::CurrentScene(), "Main");
    EXPECT_TRUE(cGlobalInfos::_g_bLogin);

    SessionRequests::req_EnterLobby("41");
    EXPECT_EQ(main.Await<S_00_REQ_ENTERGAME01>().szGAMECODE, "41");
    main.Send(R_00_SHOW_SCENE01{"Lobby"});
    main.Send(R_00_REF_LOBBYINFO01{.szGAMECODE = "41"});
    // The code changes from "C1" to "41" only with the lobby message, which was sent behind the
    // scene message, so this one wait covers both.
    ASSERT_TRUE(Happens([] { return cGlobalInfos::_g_strGameCode == "41"; }));
    EXPECT_EQ(World::CurrentScene(), "Lobby");
    SessionRequests::req_QuickJoin(4, 0, 100, 0);
    EXPECT_EQ(main.Await<S_00_REQ_QUICKJOIN01>().nANTEMONEY_L, 100);

    // The values given here must come back to the room server in S_41_CONNECT_INFO: channel 7 as
    // nCHANNELNO, room 101 as nROOMNO and the ante of 100 as the low part of stMIN_BETMONEY.
    main.Send(R_00_RECON_GAMECHANNEL01{
        .szIP = "127.0.0.1", .nPORT = room.Port(), .nCHNO = 7, .nANTE_L = 100, .nROOMNO = 101, .szGAMECODE = "41"});
    ASSERT_TRUE(Happens([] { return SubGameSocket::isActive; }));
    room.Send(R_41_CONNECTED{});
    const auto info = room.Await<S_41_CONNECT_INFO>();
    EXPECT_EQ(info.nIDX, SubGameSocket::FIRST_IDX);
    EXPECT_EQ(info.nCHANNELNO, 7);
    EXPECT_EQ(info.stINFO.nROOMNO, 101);
    EXPECT_EQ(info.stINFO.stMIN_BETMONEY.nLO, 100);
    room.Send(R_41_CONNECT_OK{});
    room.Send(R_41_INTOROOMOK{.nNO = 101});
    // Sent right behind the admission to the room, so it can arrive before the Game41 scene is
    // loaded. It must stay in the queue until someone at the table asks for it.
    room.Send(R_41_GAMESTEP{.nSTEP = 1});
    ASSERT_TRUE(Happens([] { return World::CurrentScene() == "Game41"; }));
    // Entering the table ends the main connection; from here on only the room connection is used.
    EXPECT_FALSE(GameSocket::isActive);
    EXPECT_EQ(cGlobalInfos::GetIntoRoomInfo_41()->nNO, 101);
    // The Game41 scene is empty here, so the test takes the packet itself. It has to be the game
    // step, which shows that the session has not swallowed it.
    ASSERT_TRUE(Happens([] { return SubGameSocket::GetPacket(SubGameSocket::m_iData, SubGameSocket::m_bytebuffer); }));
    EXPECT_EQ(SubGameSocket::m_iData[0], R_41_GAMESTEP::id);
}

TEST_F(SessionTest, SceneThatIsNotLoadedDoesNotHoldBackMessages) {
    // "Login" is the current scene already, and the other two were never registered. The scene
    // name doubles as the chat text, so each round waits for its own message.
    for (const char* scene : {"Login", "../Login", "Tutorial"}) {
        main.Send(R_00_SHOW_SCENE01{scene});
        main.Send(R_00_REF_LOBBYCHAT01{.szMESSAGE = scene});
        EXPECT_TRUE(Happens([&] { return screen->Heard(scene); })) << scene;
    }
    EXPECT_EQ(screen->heard[1], "go on");
}

TEST_F(SessionTest, TenPacketsAreReadPerFrameAndBadOnesAreSkipped) {
    // Runs one frame and returns by how much the list grew, which is the number of chats read in
    // that frame because a chat adds one entry.
    const auto chat = [this] {
        const size_t before = screen->heard.size();
        Frame();
        return screen->heard.size() - before;
    };
    EXPECT_EQ(MostAtOnce(main, R_00_REF_LOBBYCHAT01{.szMESSAGE = "hi"}, chat), 10u);
    // The damaged packet goes first. Hearing the good one behind it proves that the reader dropped
    // only the bad body and went on.
    main.SendRaw(static_cast<int>(R_00_REF_LOBBYCHAT01::id), {0, 0xFF, 0xFF});
    main.Send(R_00_REF_LOBBYCHAT01{.szMESSAGE = "still here"});
    EXPECT_TRUE(Happens([&] { return screen->Heard("still here"); }));
}

TEST_F(SessionTest, SilentServerIsPingedThenDisconnected) {
    main.Send(R_00_SUCC_LOGIN01{});
    ASSERT_TRUE(Happens([] { return cGlobalInfos::_g_bLogin; }));
    // The loop counts quarter seconds: 20 frames of 0.25 make 5 seconds, enough for a ping but not
    // for giving up. The 32 frames below add 8, so the silence reaches 13 seconds, beyond the 10
    // set in _g_fPingTime.
    for (int second = 0; second < 5 * 4; ++second) Frame(0.25);
    main.Await<S_00_REQ_PING01>();
    EXPECT_TRUE(GameSocket::isActive);
    for (int second = 0; second < 8 * 4; ++second) Frame(0.25);
    EXPECT_FALSE(GameSocket::isActive);
    EXPECT_TRUE(screen->Heard("lost"));
}

TEST_F(SessionTest, LostConnectionIsReportedInTheLobbyAfterAShortWait) {
    Load("Lobby");
    main.Close();
    // The wait is measured from the moment the client notices the loss, so that has to happen
    // first. After 3 seconds nothing may be reported yet, and after 5 it must be.
    ASSERT_TRUE(Happens([] { return GameSocket::GetDisconnect(); }));
    for (int second = 0; second < 3 * 4; ++second) Frame(0.25);
    EXPECT_FALSE(screen->Heard("lost"));
    for (int second = 0; second < 2 * 4; ++second) Frame(0.25);
    EXPECT_TRUE(screen->Heard("lost"));
}

TEST_F(SessionTest, ConnectionCanBreakAtAnyStepAndTheNextOneSucceeds) {
    using Steps = std::vector<std::function<void()>>;
    // The steps are functions, so the same sequence can be cut short at any point and then played
    // in full. The chat comes last as the marker that the scene change is over.
    const Steps toMain{[&] { main.Send(R_00_CONNECTED{}); }, [&] { main.Send(R_00_SUCC_LOGIN01{}); },
                       [&] { main.Send(R_00_SHOW_SCENE01{"Main"}); },
                       [&] { main.Send(R_00_REF_LOBBYCHAT01{.szMESSAGE = "there"}); }};
    // The number of steps played before the connection breaks. With 0 it closes before anything
    // was sent, with 3 just after the scene message.
    for (size_t broken = 0; broken < toMain.size(); ++broken) {
        Load("Login");
        // Without this, the "there" heard in the round before would satisfy the wait below.
        screen->heard.clear();
        for (size_t i = 0; i < broken; ++i) toMain[i]();
        main.Close();
        // The old connection must be gone before the next one is made, or the check could not tell
        // them apart.
        ASSERT_TRUE(Happens([] { return !GameSocket::isActive; })) << broken;
        ASSERT_TRUE(main.Connect());
        for (const auto& step : toMain) step();
        EXPECT_TRUE(Happens([&] { return screen->Heard("there"); })) << broken;
        EXPECT_EQ(World::CurrentScene(), "Main") << broken;
    }

    const Steps toRoom{[&] {
                           main.Send(R_00_RECON_GAMECHANNEL01{
                               .szIP = "127.0.0.1", .nPORT = room.Port(), .nROOMNO = 101, .szGAMECODE = "41"});
                           ASSERT_TRUE(Happens([] { return SubGameSocket::isActive; }));
                       },
                       [&] { room.Send(R_41_CONNECTED{}); }, [&] { room.Send(R_41_CONNECT_OK{}); },
                       [&] { room.Send(R_41_INTOROOMOK{.nNO = 101}); }};
    // Starts at 1 because step 0 opens the room connection, and before it there is nothing to
    // break.
    for (size_t broken = 1; broken < toRoom.size(); ++broken) {
        for (size_t i = 0; i < broken; ++i) toRoom[i]();
        room.Close();
        ASSERT_TRUE(Happens([] { return !SubGameSocket::isActive; })) << broken;
        // Losing the room must leave the main connection open and take the waiting sign away, so
        // "go on" has to be the last thing heard.
        EXPECT_TRUE(GameSocket::isActive) << broken;
        EXPECT_EQ(screen->heard.back(), "go on") << broken;
        room.AwaitEnd();
    }
    for (const auto& step : toRoom) step();
    EXPECT_TRUE(Happens([] { return World::CurrentScene() == "Game41"; }));
}

TEST_F(SessionTest, AHeldRequestGoesOutAfterTheNextLogin) {
    int fetched = 0;
    // The hook is replaced by a counter, so asking for a room list without a connection can be
    // seen to ask for the server's address.
    SocketHooks::fetchAddress = [&] { ++fetched; };
    GameSocket::End();
    SessionRequests::req_RoomList();
    EXPECT_GE(fetched, 1);
    ASSERT_TRUE(main.Connect());
    main.Send(R_00_CONNECTED{});
    main.Await<S_00_REQ_LOGIN01>();
    main.Send(R_00_SUCC_LOGIN01{});
    ASSERT_TRUE(Happens([] { return cGlobalInfos::_g_bLogin; }));
    // The room list was requested once, before there was a connection. It comes out by itself as
    // the second packet, right behind the login.
    EXPECT_EQ(main.Await<S_00_REQ_ROOMLIST01>().nIDX, GameSocket::FIRST_IDX + 1);
    // The counting hook refers to the local variable fetched and must not stay installed after the
    // test returns.
    SocketHooks::fetchAddress = [] {};
}

TEST_F(SessionTest, ForcedLoginFollowsASignInElsewhere) {
    main.Send(R_00_SHOW_ALREADYCONNECTED01{1, "other device"});
    ASSERT_TRUE(Happens([&] { return screen->Heard("other device"); }));
    EXPECT_FALSE(GameSocket::isActive);
    // Puts the session by hand into the state of a player who chose to sign in again here. The
    // login must then carry nFORCELOGIN 1, and the mark goes back to 0 so that it counts for one
    // login.
    cGlobalInfos::_g_bLogin = true;
    cSocketProcess::_nReconnect = 1;
    session->req_InfoLogin("ana", "key");
    ASSERT_TRUE(main.Connect());
    main.Send(R_00_CONNECTED{});
    ASSERT_TRUE(Happens([] { return cSocketProcess::_nReconnect == 0; }));
    EXPECT_EQ(main.Await<S_00_REQ_LOGIN01>().nFORCELOGIN, 1);
}

TEST_F(SessionTest, ARoomThatRefusesLeavesTheMainServerConnected) {
    // No R_00_RECON_GAMECHANNEL01 leads to this room, so the test sets the channel info and the
    // flag itself before the room answers.
    cGlobalInfos::SetGameChannelInfo({});
    ASSERT_TRUE(SubGameSocket::Connect("127.0.0.1", room.Port()));
    cGameSocketProcess::_bProcessBlock = false;
    room.Send(R_40_CONNECT_ERROR{.nTYPE = 1, .szERRMSG = "full"});
    ASSERT_TRUE(Happens([&] { return screen->Heard("full"); }));
    EXPECT_FALSE(SubGameSocket::isActive);
    EXPECT_TRUE(GameSocket::isActive);
}

TEST_F(SessionTest, ASilentRoomServerDoesNotBlockTheWayToOtherTables) {
    // Lets game time pass and tells whether the room connection survived it.
    const auto wait = [](int seconds) {
        for (int quarter = 0; quarter < seconds * 4; ++quarter) Frame(0.25);
        return SubGameSocket::isActive;
    };
    const auto follow = [this] {
        main.Send(R_00_RECON_GAMECHANNEL01{.szIP = "127.0.0.1", .nPORT = room.Port(), .szGAMECODE = "41"});
        return Happens([] { return SubGameSocket::isActive; });
    };
    ASSERT_TRUE(follow());
    // The main server's order to remove the circle must not end the wait for the room. The chat
    // behind it shows that the order has been read.
    main.Send(R_00_OFF_LOADINGCIRCLE01{});
    main.Send(R_00_REF_LOBBYCHAT01{.szMESSAGE = "hi"});
    ASSERT_TRUE(Happens([&] { return screen->Heard("hi"); }));
    EXPECT_TRUE(wait(9));
    room.Send(R_41_CONNECTED{});
    room.Await<S_41_CONNECT_INFO>();
    // By now 18 seconds have passed since the connection, but only 9 since the room's last step,
    // so it still holds. Two more make 11 without a step, and the connection is given up.
    EXPECT_TRUE(wait(9));
    EXPECT_FALSE(wait(2));
    // The circle's time limit begins anew with each step, and only the end of the wait removes the circle.
    EXPECT_EQ(screen->heard, (std::vector<std::string>{"go on", "wait", "hi", "go on", "wait", "go on"}));
    room.AwaitEnd();
    ASSERT_TRUE(follow());
    EXPECT_TRUE(wait(9));
    cGameSocketProcess::_bProcessBlock = true;  // a table has its own patience
    EXPECT_TRUE(wait(9));
}

TEST_F(SessionTest, EveryMessageHasItsHandler) {
    size_t handled = 0;
    // The ids of main server messages that have no handler. The comparison below fails both when
    // another message lacks a handler and when one of these gains one, so the list has to follow
    // the code.
    const std::set<int> without{25, 103, 116, 144, 203, 211, 212};
    MainMessages::Each([&]<class Message>() {
        const int id = static_cast<int>(Message::id);
        // Messages with a send() go out from the client and need no handler; ids from 1000 up are
        // not checked here.
        if (id < 1000 && !requires(Message message) { message.send(); }) {
            EXPECT_NE(session->Handles(id), without.contains(id)) << id;
            handled += session->Handles(id);
        }
    });
    // The loop sees only messages listed in all.h. A handler for any other message makes
    // HandlerCount larger than the sum.
    EXPECT_EQ(session->HandlerCount(), handled) << "a handler's message is missing in all.h";
}

}  // namespace
