// Tests the Zivized table with a room server that sends only what a test says.
#include "core/store/launch_settings.h"
#include "games/climbing/seats/mission.h"
#include "games/table/room/packet_queue.h"
#include "games/table/room/recording.h"
#include "games/zivized/flow/game_main.h"
#include "games/zivized/table_scene.h"
#include "games/zivized/timers.h"
#include "net/record/packet_tracker.h"
#include "tests/app/signed_in_fixture.h"
#include "tests/games/tell.h"
#include "tests/games/zivized/zivized_deck.h"

namespace {

using enum GAME_STEP_ZIVIZED;

// Runs the table against a scripted server over a real connection. The scenes are registered by
// name, and the lobby is empty because the tests only ask whether it is the current scene.
struct ZivizedTable : SignedIn {
    ScriptedServer room;

    void SetUp() override {
        SignedIn::SetUp();
        World::AddScene("Game41", BuildZivizedScene);
        World::AddScene("Lobby", [] {});
    }
    void TearDown() override {
        SubGameSocket::End();
        ForgetRoom();
        SignedIn::TearDown();
    }

    // Enters a room with the player on this seat; kNoSeat makes the player a watcher.
    template <int Server = 41>
    void Sit(int serial) {
        // The code and the room are set before the scene loads, because the table is built from
        // them. The duel loads the same scene as the four-seat game, and only these two calls tell
        // them apart.
        cGlobalInfos::SetGameCode(std::to_string(Server));
        cGlobalInfos::SetIntoRoomInfo(
            R_INTOROOMOK<Server>{.nMAXUSER = Server == 41 ? 4 : 2, .nSERIAL = serial, .nRULE1 = 2});
        GameSocket::End();  // a room's connection takes the place of the main server's
        ASSERT_TRUE(SubGameSocket::Connect("127.0.0.1", room.Port()));
        World::Load("Game41");
        // The table asks for the state of the game once it is up. Waiting for that request makes
        // sure that what a test sends next finds a table to read it.
        room.Await<S_GAMESYNC<Server>>();
        // A failed assertion leaves only this function, so the test itself would go on.
        ASSERT_TRUE(GameMain_01::Instance);
    }
    // Sends a seat list with a player on each of these seats.
    template <int Server = 41>
    void Chairs(std::vector<int> serials) {
        R_CHAIRSTATE<Server> chairs;
        // Serials aren't checked here, so that a test can also send seats that the room doesn't
        // have.
        for (const int serial : serials)
            chairs.lCHAIRS.push_back({.stUSER = {serial, "player" + std::to_string(serial)}, .nSTATE = 3});
        room.Send(chairs);
    }
    // Steps the world in quarter seconds without the driver's input: Pass(5) is 20 frames. A
    // remainder is rounded up to a whole frame.
    static void Pass(double seconds) {
        for (; seconds > 0; seconds -= 0.25) {
            World::Frame(0.25);
            World::EndFrame();
        }
    }
    bool Until(const std::function<bool()>& done) { return Happens(done, driver); }
    // Lists the serials by place at the table, beginning with the bottom one, with a space after
    // each. A place without a player gives -1.
    static std::string Seats() {
        std::string seats;
        for (const auto& player : Player_01::players) seats += std::to_string(player->nSERIAL) + " ";
        return seats;
    }
    static CardManager_01& Cards() { return *CardManager_01::Instance; }
};

// No time passes, so that the table doesn't take the room for lost while the packets are on their way.
TEST_F(ZivizedTable, TenPacketsAreReadPerFrameAndBadOnesAreSkipped) {
    Sit(0);
    size_t came = 0;
    // Takes the place of the table's own handler, so that the test counts exactly the packets that
    // were handed out.
    GameMain_01::Instance->m_evtFuncDic[R_41_SESSIONID::id] = [&](ByteBuffer&) { ++came; };
    const auto frame = [&] {
        came = 0;
        World::Frame(0), World::EndFrame();
        return came;
    };
    EXPECT_EQ(MostAtOnce(room, R_41_SESSIONID{}, frame), 10u);
    // Two packets with unusable bodies go ahead of a good one. The good one still has to be
    // counted, so neither may stop the reading or close the connection.
    came = 0;
    room.SendRaw(R_41_SENDTO_TIP::id, {});
    room.SendRaw(R_41_CHAIRSTATE::id, {0xFF});
    room.Send(R_41_SESSIONID{});
    EXPECT_TRUE(Happens([&] { return came == 1; }, 0.0));
}

TEST_F(ZivizedTable, AServerThatAnswersNoPingIsGivenUp) {
    Sit(0);
    // Five rounds of four seconds make 20 seconds in which each ping is answered. That is as long
    // as the silence that ends the connection below, so it must be the answers that keep it alive.
    for (int i = 0; i < 5; ++i) {
        Pass(4);
        room.Await<S_41_PING>();
        room.Send(R_41_PING{});
        driver.Run(0.1);
    }
    ASSERT_TRUE(SubGameSocket::isActive);
    // From here on no ping is answered. Other messages still come once a second, and after 14
    // seconds the connection has to be there. Six more seconds make 20 since the last answer, and
    // that is too long.
    for (int second = 0; second < 14; ++second) {
        room.Send(R_41_SESSIONID{});
        Pass(1);
    }
    EXPECT_TRUE(SubGameSocket::isActive);
    Pass(6);
    EXPECT_FALSE(SubGameSocket::isActive);
    // The lobby doesn't come by itself: the player first has to confirm the message.
    driver.Wait("DisconnectMsgYes", 5);
    driver.Tap("DisconnectMsgYes");
    EXPECT_TRUE(Until([] { return World::CurrentScene() == "Lobby"; }));
}

TEST_F(ZivizedTable, LongAbsenceEndsTheConnection) {
    // Goes through what a device does when the player switches to another app: focus is lost
    // before the pause and comes back after it. Time passes in frames of five seconds, and the
    // last frame lets the table notice the return.
    const auto leaveFor = [](double seconds) {
        World::Focus(false);
        World::Pause(true);
        for (; seconds > 0; seconds -= 5) World::Frame(5);
        World::Pause(false);
        World::Focus(true);
        Pass(0.25);
    };
    Sit(0);
    leaveFor(10);
    EXPECT_TRUE(SubGameSocket::isActive);
    // A minute at the table isn't an absence, and neither is losing the focus without a pause. If
    // either counted, the connection would end here, because 20 seconds away are enough for that
    // below.
    World::Frame(60);
    World::Focus(false);  // another window lies in front
    World::Focus(true);
    Pass(0.25);
    EXPECT_TRUE(SubGameSocket::isActive);
    leaveFor(20);
    EXPECT_FALSE(SubGameSocket::isActive);
}

TEST_F(ZivizedTable, PlayersSeatIsAtTheBottomWhateverItsNumber) {
    Sit(2);
    room.SendRaw(R_41_CHAIRSTATE::id, {0, 9, 1});
    // Serials 4, 77 and 255 have no place in a room for four and must be left out without
    // disturbing the others.
    Chairs({0, 1, 2, 3, 4, 77, 255});
    ASSERT_TRUE(Until([] { return Player_01::players[1]->nSERIAL == 3; }));
    // Places count on from the player's own serial and wrap around: the place is (serial - 2 + 4)
    // % 4, so serial 3 sits at 1, serial 0 at 2 and serial 1 at 3.
    EXPECT_EQ(Seats(), "2 3 0 1 ");
    EXPECT_TRUE(Table().bPlayMode);
}

TEST_F(ZivizedTable, TheOpponentOfADuelSitsOpposite) {
    Sit<40>(1);
    Chairs<40>({0, 1});
    ASSERT_TRUE(Until([] { return Player_01::players[0]->nSERIAL == 1; }));
    // The two players take places 0 and 2. The places between them stay empty, and their objects
    // are switched off.
    EXPECT_EQ(Seats(), "1 -1 0 -1 ");
    EXPECT_FALSE(Player_01::players[1]->object->Active());
}

// Builds one player's part of the game state: first the cards spelled out in the text, then as
// many blank ones as `hidden` says, which is how the cards of others arrive.
zivized::STATE_PLAYER<41> Hand(int serial, const std::string& cards, int hidden = 0) {
    zivized::STATE_PLAYER<41> player{.stUSER = {serial, "player" + std::to_string(serial)}, .nISPLAYER = 3};
    for (const CardFace& face : Deal(cards)) player.lCARDS.push_back({face.No, face.Type});
    while (hidden-- > 0) player.lCARDS.push_back({});
    return player;
}

TEST_F(ZivizedTable, AHandGoesOnAfterALostConnection) {
    Sit(1);
    Chairs({0, 1, 2, 3});
    R_41_GAMESTATE state{.nSTEP = static_cast<int>(IS_REG_WAIT), .nNO2DOWN = 1};
    state.nMISSION_TYPE = static_cast<int>(MISSION_TYPE_ZIVIZED::M_T_PAIR);
    state.stMISSIONPOS.nSERIAL = 0;
    state.lUSERSTATE = {Hand(0, "", 8), Hand(1, "3D 9C KS"), Hand(2, "", 13), Hand(3, "", 13)};
    // Six single cards in rising order lie on the table, so the queen of diamonds is the one to
    // beat.
    for (const char* card : {"4D", "5D", "7D", "8D", "10D", "QD"}) {
        const CardFace face = Deal(card)[0];
        state.lREG.push_back({1, {{face.No, face.Type}}});
    }
    // The state is sent twice on purpose. It must replace what is there and not add to it, or the
    // stack would hold 12 cards and the hands would double.
    for (int told = 0; told < 2; ++told) room.Send(state);
    room.Send(R_41_CURRENTTURN{.nSTEP = 17, .stUSER = {1, "player1"}, .nTIME = 20'000});
    // The turn was sent last, so once it shows, both states have been read as well.
    ASSERT_TRUE(Until([] { return Cards().hands[0]._bIs_Turn; }));
    EXPECT_EQ(Table().gStep, IS_REG_WAIT);
    EXPECT_EQ(FacesOf(Cards().hands[0].lHand), Deal("3D 9C KS"));
    // Seen from serial 1, serial 0 sits at place (0 - 1 + 4) % 4 = 3, and its eight hidden cards
    // have to be there.
    EXPECT_EQ(Cards().hands[3].lHand.size(), 8u);
    ASSERT_EQ(Cards().lStack.size(), 6u);
    EXPECT_EQ(FacesOf(Cards().lStack[5].lCard), Deal("QD"));
    driver.Run(0.5);
    EXPECT_EQ(Cards().lStack[5].lCard[0]->spr->Alpha(), 1);
    const auto placeOf = [](const Ref<Heart>& heart) { return heart->heartPanel->object->Position(); };
    // The mission belongs to serial 0, so its heart has to lie exactly at place 3, without flying
    // there first.
    const Vec3 fromHolder = placeOf(Mission::Instance->heartPanels[0]) - placeOf(Mission::Instance->pHeart[3]);
    EXPECT_LT(fromHolder.Length(), 0.001f);
    const CHECK_ZIVIZED_01& checker = Cards()._check_zivized;
    EXPECT_TRUE(checker.rank.twoDown);
    // The checker must know the last play from the restored state: a king beats the queen on the
    // stack, and a nine doesn't.
    EXPECT_TRUE(checker.is_Regist(Deal("KS")));
    EXPECT_FALSE(checker.is_Regist(Deal("9C")));
    driver.Tap("card2");
    EXPECT_TRUE(Until([] { return Cards().cardUp() == 1; }));
}

// Each part of a duel's result waits for the one before it.
TEST_F(ZivizedTable, EndStepCutsARunningResultShort) {
    Sit<40>(0);
    Chairs<40>({0, 1});
    // The first part of the result gets a delay of 60,000 milliseconds, so it is sure to be
    // running still whenever the test looks, unless something cuts it short.
    const int rest = static_cast<int>(EM_TIME_01::PENALTY_DEALY);
    R_40_CARDOPEN open{.nSTEP = static_cast<int>(IS_GAMEEND_WAIT)};
    open.lUSER = {{.stUSER = {0, "player0"}, .lANITIME = {{rest, 60'000}}, .lPENALTY = {{16, 1}}},
                  {.stUSER = {1, "player1"}}};
    room.Send(open);
    const auto step = [this](GAME_STEP_ZIVIZED next) { room.Send(R_40_GAMESTEP{.nSTEP = static_cast<int>(next)}); };
    // A sequence counts as running while at least one timer is registered under its name.
    const auto runs = [](const char* sequence) { return TimeContainer::GetCount(sequence) > 0; };
    step(IS_OPEN_REGCARDSCORE);
    EXPECT_TRUE(Until([&] { return runs(Timers_01::kStartCardScore); }));
    Pass(5);
    EXPECT_TRUE(runs(Timers_01::kStartCardScore));
    // Five seconds of 60 have passed, so only this step can have ended the sequence.
    step(IS_OPEN_REGCARDSCORE_END);
    EXPECT_TRUE(Until([&] { return !runs(Timers_01::kStartCardScore); }));

    step(IS_STOP);
    room.Send(open);  // the next hand has the same result
    step(IS_OPEN_REGCARDSCORE);
    EXPECT_TRUE(Until([&] { return runs(Timers_01::kStartCardScore); }));
    // Unlike the END step, this one doesn't cut the running part short. The opening of the hands
    // has to wait, and five seconds later it still hasn't begun.
    step(IS_OPEN);
    Pass(5);
    EXPECT_TRUE(runs(Timers_01::kStartCardScore));
    EXPECT_FALSE(runs(Timers_01::kStartHandOpen));
    // Ends the first part by hand instead of waiting out its minute, and the waiting part must
    // then start by itself.
    TimeContainer::AllClear();
    EXPECT_TRUE(Until([&] { return runs(Timers_01::kStartHandOpen); }));
    EXPECT_FALSE(runs(Timers_01::kStartCardScore));
}

// Stands for any animation in the packet queue: it does nothing but keep the queue busy for a
// second.
Routine Show() { co_await Seconds(1); }

TEST_F(ZivizedTable, EveryWayOutLeadsToTheLobby) {
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"exit of the player", [this] { room.Send(R_41_EXIT{.stUSER = {1}}); }},
        {"exit after giving up the seat, while a show runs",
         [this] {
             // The show keeps the queue busy while both messages arrive. The first takes the
             // player's seat away, so the exit that follows names kNoSeat and must still be taken
             // as the player's own.
             PacketQueue::Instance()->Enqueue(Show());
             room.Send(R_41_CHAIRMOD{.stFROM = {.stUSER = {1}}, .stTO = {.stUSER = {kNoSeat}}});
             room.Send(R_41_EXIT{.stUSER = {kNoSeat}});
         }},
        {"removed from the seat", [this] { room.Send(R_41_OTHERPLAYERLEFT{.stOUT = {1}}); }},
        {"connect error", [this] { room.Send(R_41_CONNECT_ERROR{}); }},
        {"message", [this] { room.Send(R_41_MESSAGE{.nTYPE = 1, .nDISCONNECT = 1}); }},
        {"game message", [this] { room.Send(R_41_GAMEMESSAGE{.nTYPE = 1, .nDISCONNECT = 1}); }},
        {"the player asks for the lobby", [] { Announce(LobbyWanted{}); }},
        {"the lobby is loaded", [] { cSceneManager::LoadLevel("Lobby", 0.3f); }},
    };
    // Each round enters a fresh room, because the one before ended in the lobby with its
    // connection closed.
    for (const auto& [name, leave] : ways) {
        SCOPED_TRACE(name);
        Sit(1);
        Chairs({0, 1});
        // None of these messages may send the player away: the exits name other serials, two of
        // which have no seat in the room, and the last message offers the shop, although it also
        // asks to disconnect.
        for (const int other : {0, 9, 255}) room.Send(R_41_EXIT{.stUSER = {other}});
        room.Send(R_41_OTHERPLAYERLEFT{.stOUT = {0}});
        room.Send(R_41_GAMEMESSAGE{.szMSG = "buy gold", .nDISCONNECT = 1, .nREQ_GOSHAP = 1});
        driver.Run(0.2);
        ASSERT_TRUE(SubGameSocket::isActive);
        leave();
        EXPECT_TRUE(Until([] { return World::CurrentScene() == "Lobby"; }));
        EXPECT_FALSE(SubGameSocket::isActive);
    }
}

TEST_F(ZivizedTable, WatcherLeavesBeforeTheShowIsOver) {
    Sit(kNoSeat);
    // No frame runs between the exit and the check, so the show can't have ended. A watcher's exit
    // must take effect at once and not wait in the queue.
    PacketQueue::Instance()->Enqueue(Show());
    Tell(R_41_EXIT{.stUSER = {kNoSeat}});
    EXPECT_TRUE(GameMain_01::Instance->_bBlockSocket);
}

// An empty record has a valid serial, too: 0, which is the player's here.
TEST_F(ZivizedTable, SeatsFollowEveryKindOfSeatMessage) {
    Sit(0);
    Chairs({0, 1, 2, 3});
    ASSERT_TRUE(Until([] { return !Player_01::players[3]->szID().empty(); }));
    // An empty id is allowed: the message that only changes a player's state carries no name, and
    // the seat must keep the one it has.
    const auto chair = [](int serial, const char* id, int state) {
        return CHAIR<41>{.stUSER = {serial, id}, .nSTATE = state};
    };
    const auto moves = [](int state, const CHAIR<41>& from, const CHAIR<41>& to) {
        Tell(R_41_CHAIRMOD{.nNEXTSTATE = state, .stFROM = from, .stTO = to});
    };
    // `nobody` is an empty record and so names serial 0, while `outside` names no seat at all.
    // Mixing them up would move the player at the table.
    const CHAIR<41> nobody, outside = chair(kNoSeat, "", 0), eva = chair(2, "Eva", 2), fajar = chair(3, "Fajar", 2);
    // Each entry has a message and the seats expected after it, "-" being a free one. The entries
    // build on each other, so their order can't be changed: Eva can sit down only because player2
    // has left.
    const std::tuple<const char*, std::function<void()>, const char*> news[] = {
        {"player2 leaves", [&] { moves(0, chair(2, "player2", 3), outside); }, "player0 player1 - player3"},
        {"Eva takes the free seat", [&] { moves(2, eva, eva); }, "player0 player1 Eva player3"},
        {"Eva plays", [&] { moves(3, chair(2, "", 2), chair(2, "", 3)); }, "player0 player1 Eva player3"},
        {"player3 leaves", [&] { moves(0, chair(3, "player3", 2), outside); }, "player0 player1 Eva -"},
        {"Fajar sits down without having watched", [&] { moves(2, nobody, fajar); }, "player0 player1 Eva Fajar"},
        {"Gita comes to watch", [&] { moves(1, nobody, chair(kNoSeat, "Gita", 1)); }, "player0 player1 Eva Fajar"},
        {"Fajar leaves, but the message still names the seat", [&] { moves(0, fajar, fajar); },
         "player0 player1 Eva -"},
        {"the same message comes again", [&] { moves(0, fajar, fajar); }, "player0 player1 Eva -"},
    };
    for (const auto& [what, tell, seated] : news) {
        tell();
        Pass(3);
        std::string seen;
        for (const auto& player : Player_01::players) {
            seen += (seen.empty() ? "" : " ") + (player->szID().empty() ? "-" : player->szID());
            // The name and the state have to agree: a seat without a name is free, and one with a
            // name isn't.
            EXPECT_EQ(player->sitState == USERSTATE::US_NONE, player->szID().empty()) << what;
        }
        EXPECT_EQ(seen, seated) << what;
        EXPECT_EQ(Table().nMySerial, 0) << what;
    }
}

TEST_F(ZivizedTable, ServerMessageLeadsToTheLobbyWhateverSceneItNames) {
    for (const char* scene : {"Lobby", "../Lobby", "Game41", ""}) {
        SCOPED_TRACE(scene);
        Sit(1);
        room.Send(R_99_CR_EXE_SENDMESSAGE_TEXT01{.szTITLE = "Notice",
                                                 .szMESSAGE = "This table closes.",
                                                 .nOKBTNACTION = 1,
                                                 .szNEXTSCENE = scene,
                                                 .nDISCONNECT = 1});
        // The connection ends as soon as the message comes, but the table stays on screen until
        // the player confirms. Only then does the lobby load, even if the message names this table
        // or no scene.
        EXPECT_TRUE(Until([] { return !SubGameSocket::isActive; }));
        EXPECT_EQ(World::CurrentScene(), "Game41");
        driver.Wait("PublicMsgYes", 5);
        driver.Tap("PublicMsgYes");
        EXPECT_TRUE(Until([] { return World::CurrentScene() == "Lobby"; }));
    }
}

TEST_F(ZivizedTable, RecordingReplaysOnAPausedTable) {
    Sit(1);
    driver.Run(0.2);
    const PacketTracker::Table& replay = PacketTracker::tables.at(EGAMELIST::GAME41_TIENLEN);
    // After this the table's clock stands still, which 30 seconds of frames must not change. A
    // stopped clock also has to stop the wait for pings, as no server answers during a replay.
    replay.prepare();
    const float clock = Table().fSysTime;
    Pass(30);
    EXPECT_EQ(Table().fSysTime, clock);
    EXPECT_TRUE(SubGameSocket::isActive) << "a replay needs no answers to pings";
    SubGameSocket::m_bytebuffer = {};
    // `get` writes the message into the buffer, from which the handler below reads the body. The
    // buffer is emptied first so that nothing older comes before it.
    R_41_GAMESTEP{.nSTEP = static_cast<int>(IS_FIRST_REG)}.get(SubGameSocket::m_bytebuffer);
    replay.handle(R_41_GAMESTEP::id);
    replay.handle(1);
    EXPECT_EQ(Table().gStep, IS_FIRST_REG);
}

// The second room's seats come so early that the first table is still open.
TEST_F(ZivizedTable, ReplayGoesOnInTheNextRoom) {
    const auto chairs = [](int serial) {
        R_41_CHAIRSTATE all;
        all.lCHAIRS.push_back({.stUSER = {serial, "player" + std::to_string(serial)}, .nSTATE = 3});
        return all;
    };
    RecordingWriter writer;
    writer.Open(Files::data / "moved.bin");
    int64_t time = 0;
    // Each message is stamped 1,000,000 units after the one before, so the first room's four lie
    // at 1 to 4 million. With the gap added below, the second room follows at 25 million and its
    // seats at 26 million.
    const auto write = [&]<class Message>(const Message& message) {
        ByteBuffer body;
        message.get(body);
        writer.Write({time += 1'000'000, body.array(), static_cast<int>(Message::id)});
    };
    write(R_00_REF_MAINMYINFO01{.szNICK = "Ana"});
    write(R_00_RECON_GAMECHANNEL01{.szGAMECODE = "41"});
    write(R_41_INTOROOMOK{.nMAXUSER = 4, .nSERIAL = 0, .nRULE1 = 2});
    write(chairs(1));
    time += 20'000'000;
    write(R_41_INTOROOMOK{.nMAXUSER = 4, .nSERIAL = 0, .nRULE1 = 2});
    write(chairs(2));
    writer.Close();

    // The settings are shared by the whole program, so the replay is named only while AddRecording
    // runs, and the old settings come back right after it.
    const JsonText before = std::exchange(LaunchSettings::all, *JsonText::Read(R"({"replay": "moved.bin"})"));
    AddRecording();
    LaunchSettings::all = before;
    World::Load("Login");
    driver.Run(1.5);
    // Holds the table without keeping it alive: the reference turns false once the table is
    // destroyed, which is how the move to the second room shows.
    const Ref<GameMain_01> first = GameMain_01::Instance;
    EXPECT_EQ(Seats(), "-1 1 -1 -1 ");
    driver.Run(3);
    EXPECT_FALSE(first);
    // Serial 2 alone is seated, so its message went to the new table and serial 1 wasn't carried
    // over.
    EXPECT_EQ(Seats(), "-1 -1 2 -1 ");
    World::Load("Login");
    driver.Run(1.5);
    EXPECT_EQ(Seats(), "-1 1 -1 -1 ") << "the sign-in screen begins the replay anew";
}

TEST_F(ZivizedTable, EnteringAnotherRoomOpensANewTable) {
    Sit(1);
    Chairs({0, 1});
    const Ref<GameMain_01> before = GameMain_01::Instance;
    room.Send(R_41_INTOROOMOK{.nMAXUSER = 4, .nSERIAL = 3});
    // Sit has already taken the first table's request, so this one comes from the new table.
    room.Await<S_41_GAMESYNC>();
    EXPECT_FALSE(before);
    EXPECT_EQ(Table().nMySerial, 3);
    // Nobody is carried over: the seats stay empty until the server sends a list for this room.
    EXPECT_EQ(Seats(), "-1 -1 -1 -1 ");
}

}  // namespace
