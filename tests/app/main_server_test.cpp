// Checks what the practice server sends to Ana, who reads Indonesian.
#include <gmock/gmock.h>

#include "net/link/server_link.h"
#include "protocol/main/all.h"
#include "protocol/room/session.h"
#include "server/main/answers.h"
#include "server/practice_server.h"
#include "tests/happens.h"
#include "tests/loopback.h"

namespace {

// Talks to the practice server through a bare link, without the client app. The server works on
// its own thread, so its player table is touched only through OnThreadOf. The server is declared
// before the link and is therefore destroyed after it.
struct MainServerTest : testing::Test {
    void SetUp() override {
        UseTestKey();
        OnThreadOf(server.context,
                   [this] { server.players["ana"] = {.id = "ana", .nick = "Ana", .sessionKey = "key"}; });
        Connect(server.MainPort());
    }
    void TearDown() override { link->Close(); }

    // Replaces the current link, also for a table's port later on. A failed ASSERT_TRUE leaves
    // only this method, not the test that called it.
    void Connect(int port) {
        static PacketPool pool{0};
        link = ServerLink::Open("127.0.0.1", port, std::chrono::minutes(1), pool);
        ASSERT_TRUE(link);
    }
    template <class Request>
    void Send(const Request& request) {
        ByteBuffer body;
        request.get(body);
        link->Send(static_cast<int>(Request::id), body.array());
    }
    // Sends a request, waits until the server has handled it, and returns every unread message of type `Answer`.
    template <class Answer, class Request>
    std::vector<Answer> Ask(const Request& request) {
        Send(request);
        // The ping serves as an end mark. Its reply comes after the answers to the request, so Ask
        // can also prove that a message was not sent.
        Send(S_00_REQ_PING01{});
        return Until<R_00_REF_PING01, Answer>();
    }
    // Collects messages of type Answer up to the first one of type Last. Packets behind that one
    // stay unread for the next call, and messages of other types are dropped.
    template <class Last, class Answer = Last>
    std::vector<Answer> Until() {
        std::vector<Answer> answers;
        const auto answered = [&] {
            while (link->HasPacket()) {
                Packet packet = link->TakePacket();
                // This check comes before the one for Last, so that a call with a single type
                // returns the final message too.
                if (packet.id == static_cast<int>(Answer::id)) answers.push_back(Parse<Answer>(packet.body));
                if (packet.id == static_cast<int>(Last::id)) return true;
            }
            return false;
        };
        // A timeout is recorded as a failure, but the method still returns what it has. Callers
        // use at(0), which throws on an empty list instead of reading past its end.
        EXPECT_TRUE(Happens(answered, [] { std::this_thread::sleep_for(std::chrono::milliseconds(1)); }));
        return answers;
    }
    static S_00_REQ_LOGIN01 SignIn(SCENECODE scene) {
        return {.szID = "ana", .szSID = "key", .nLANGCODE = 1, .nCURSCENECODE = static_cast<int>(scene)};
    }

    PracticeServer server{PracticeServer::Options{}};
    std::shared_ptr<ServerLink> link;
};

TEST_F(MainServerTest, BlockedPlayersDoNotGreetInTheLobby) {
    const auto greetings = Ask<R_00_REF_LOBBYCHAT01>(SignIn(SCENECODE::LOBBY));
    ASSERT_EQ(greetings.size(), 1u);
    // The name is taken from the greeting just received, so the player who would greet again in
    // the other channel is the blocked one.
    Send(S_00_REQ_BLOCKUSER01{.szNICK = greetings[0].szNICK});
    EXPECT_TRUE(Ask<R_00_REF_LOBBYCHAT01>(S_00_REQ_CHANGECHANNEL01{.nCHANNELLEVEL = 2}).empty());
}

TEST_F(MainServerTest, ServerTextsAreInThePlayersLanguage) {
    Send(SignIn(SCENECODE::MAIN));
    EXPECT_EQ(Ask<R_00_SHOW_USERINFO_FRAME01>(S_00_REQ_USERINFO01{.szNICK = "Ana"}).at(0).szSTATUSMSG, "Salam kenal!");
    EXPECT_EQ(Ask<R_00_SHOW_QUESTFRAME01>(S_00_REQ_QUESTLIST01{}).at(0).szGUIDEMSG,
              "Setiap misi yang selesai memberi hadiah.");
    // The first request pays the reward and the second one gets no notice at all.
    const auto said = Ask<R_00_SHOW_NOTICEMSG01>(S_00_REQ_FBFRIENDREWARD01{});
    ASSERT_EQ(said.size(), 1u);
    EXPECT_EQ(said[0].szMESSAGE, "1,500 gold untukmu");
    EXPECT_TRUE(Ask<R_00_SHOW_NOTICEMSG01>(S_00_REQ_FBFRIENDREWARD01{}).empty()) << "the reward comes only once a day";
}

TEST_F(MainServerTest, TournamentWinnersListCoversTheCurrentWeek) {
    Send(SignIn(SCENECODE::MAIN));
    // The time is taken before and after the request, so the test also holds when the week changes
    // in between.
    const auto before = std::time(nullptr);
    const std::string week = Ask<R_00_REF_DMWINNERLIST01>(S_00_REQ_REF_DEATHMATCH01{.nBTNSTATE = 1}).at(0).szDATE;
    const auto after = std::time(nullptr);
    // The text holds two dates of ten characters with three characters between them, so the second
    // one starts at position 13.
    const auto day = [&](size_t from) {
        std::tm read{};
        EXPECT_TRUE(strptime(week.c_str() + from, "%d-%m-%Y", &read)) << week;
        return std::mktime(&read);
    };
    constexpr int kDay = 24 * 3600;
    EXPECT_LE(day(0), after);
    // The last date marks the start of its day. One day is added because the week runs until that
    // day ends.
    EXPECT_GT(day(13) + kDay, before);
    // The first and last day of a week are six days apart. The hour of tolerance allows for a
    // clock change during the week.
    EXPECT_NEAR(day(13) - day(0), 6 * kDay, 3600);
}

// The tabs of the client's quest window show how many quests are completed.
TEST_F(MainServerTest, QuestStaysCompletedAfterItsRewardIsTaken) {
    Send(SignIn(SCENECODE::MAIN));
    OnThreadOf(server.context, [this] { server.players["ana"].holdings.spins = 0; });
    // The last link of the free gold list leads to the quest window, which today() opens each time
    // to read the counts of its first tab.
    const auto ways = Ask<R_00_SHOW_FREEMONEYLINK01>(S_00_REQ_FREECHARGEFORM01{}).at(0).lLINKLIST;
    const auto today = [&] {
        const auto shown = Ask<R_00_SHOW_QUESTFRAME01>(S_00_REQ_FREEMONEYLINK01{.nLINKIDX = ways.back().nLINKIDX});
        const auto tab = shown.at(0).lTABLIST.at(0);
        return std::pair<int, int>(tab.nCOMPLETECNT, tab.nREWORDCNT);
    };
    EXPECT_EQ(today(), std::pair(1, 1));
    // Taking the reward lowers the count of waiting rewards from 1 to 0, while the completed quest
    // still counts.
    Send(S_00_REQ_QUESTREWARD01{.szQUESTCODE = "D1"});
    EXPECT_EQ(today(), std::pair(1, 0));
}

TEST_F(MainServerTest, AnEmptyPiggyBankIsNotForSale) {
    Send(SignIn(SCENECODE::MAIN));
    for (const int64_t saved : {100, 0}) {
        OnThreadOf(server.context, [&] { server.players["ana"].holdings.piggy = saved; });
        EXPECT_EQ(Ask<R_00_SHOW_MYFEEBUY01>(S_00_REQ_MYFEEBUYINFO01{}).at(0).nBTN_BUY, saved > 0);
        EXPECT_EQ(Ask<R_00_REF_MYFEEINFO01>(S_00_REQ_REFMYFEEINFO01{}).at(0).nBTN_RECEIVE, saved > 0 ? 1 : 2);
    }
}

TEST_F(MainServerTest, NewRoomGetsDefaultsWhenTheLobbyShowsAllKinds) {
    Send(SignIn(SCENECODE::LOBBY));
    const auto chosen = [](const auto& settings) {
        // Gives the position of the entry marked as current. If none is marked, the result is the
        // length of the list.
        const auto place = [](const auto& list) {
            return std::ranges::find_if(list, [](const auto& one) { return one.nCURRENTSET == 1; }) - list.begin();
        };
        return fmt::format("players {}, option {}", place(settings.lPLAYERLIST), place(settings.lOPTIONLIST));
    };
    // Sets the lobby's filter and reads it back through a channel change. The last settings
    // message is used, as earlier ones may still be unread.
    const auto choose = [&](int players, int option) {
        Send(S_00_REQ_ANTECCUINFO01{players, option});
        return chosen(Ask<R_00_REF_GAMEPLAYSET01>(S_00_REQ_CHANGECHANNEL01{.nCHANNELLEVEL = 1}).back());
    };
    const auto newRoom = [&] { return chosen(Ask<R_00_SHOW_MAKEROOMFORM01>(S_00_REQ_MAKEROOMINFO01{}).at(0)); };
    EXPECT_EQ(choose(0, 0), "players 0, option 0");
    // Position 0 means all kinds, which a room cannot have, so the form falls back to position 1.
    // A definite choice is kept, as option 2 shows below.
    EXPECT_EQ(newRoom(), "players 1, option 1");
    EXPECT_EQ(choose(0, 2), "players 0, option 2");
    EXPECT_EQ(newRoom(), "players 1, option 2");
}

TEST_F(MainServerTest, RoomListHasEveryRule) {
    Ask<R_00_REF_LOBBYCHAT01>(SignIn(SCENECODE::LOBBY));
    // Game 37 must offer rules 1 to 4 and game 41 only 1 and 2. Collecting them in a set ignores
    // how many rooms share a rule.
    for (const auto& [game, rules] : {std::pair("37", std::set{1, 2, 3, 4}), {"41", std::set{1, 2}}}) {
        OnThreadOf(server.context, [&] { server.players["ana"].gameCode = game; });
        std::set<int> found;
        const auto lists = Ask<R_00_SHOW_ROOMLIST01>(S_00_REQ_ROOMLIST01{});
        for (const auto& room : lists.at(0).lROOMLIST) found.insert(room.nOPTIONIDX);
        EXPECT_EQ(found, rules) << game;
    }
}

TEST_F(MainServerTest, ReturningToAClosedTableIsRefused) {
    Send(SignIn(SCENECODE::LOBBY));
    const auto way = Ask<R_00_RECON_GAMECHANNEL01>(S_00_REQ_RECONNECTGAME01{.nRECONNECT = 1});
    link->Close();
    // The reply names the port of the table, so a second connection goes there with the same ID
    // and key. The table answers with a refusal in Indonesian that says the room is closed.
    Connect(way.at(0).nPORT);
    Send(S_CONNECT_INFO<41>{.szID = "ana", .szPWD = "key"});
    EXPECT_EQ(Until<R_CONNECT_ERROR<41>>().at(0).szERRMSG, "Ruang ini ditutup.");
}

TEST_F(MainServerTest, GameWithoutATableHasNoLobby) {
    // Ask also takes the scene message of the sign-in off the link, so the counts below cover only
    // the replies to their own requests.
    Ask<R_00_SHOW_SCENE01>(SignIn(SCENECODE::MAIN));
    EXPECT_EQ(Ask<R_00_SHOW_SCENE01>(S_00_REQ_BUNDLECHECKDONE01{.szGAMECODE = "42"}).size(), 0);
    EXPECT_EQ(Ask<R_00_SHOW_SCENE01>(S_00_REQ_BUNDLECHECKDONE01{.szGAMECODE = "37"}).size(), 1);
}

TEST(AnswersTest, ASecondHandlerForARequestIsAnErrorThatNamesIt) {
    Answers answers;
    const auto add = [&] { answers.On<S_00_REQ_SAFESAFE01>([](Session&, const auto&) {}); };
    add();
    // The first add succeeded, so the exception comes from the second. The comma in the expected
    // text keeps a longer number such as 550 from matching.
    EXPECT_THAT(add, testing::ThrowsMessage<std::logic_error>(testing::HasSubstr("request 55,")));
}

}  // namespace
