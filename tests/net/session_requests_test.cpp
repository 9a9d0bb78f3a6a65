/*
 * Calls the client's request functions and compares what the server receives byte by byte. A table
 * gives for each call the packet id, the body and the events a screen should notice. The calls are
 * made first, one after another, and the packets are then matched to the rows by position, so
 * nothing else may send in between. Login has a test of its own, because it needs a cSocketProcess
 * and reads the device and several global values.
 */
#include <algorithm>

#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "engine/device/device.h"
#include "engine/scene/object.h"
#include "net/link/sockets.h"
#include "net/session/session_events.h"
#include "net/session/socket_process.h"
#include "tests/core/core_fixture.h"
#include "tests/net/message_checks.h"
#include "tests/net/scripted_server.h"

namespace {

using S = SessionRequests;

// Records what a screen notices of a request, in order.
struct Witness : Component {
    std::vector<std::string> seen;
    void Wait(const LoadingShown& loading) { seen.push_back(loading.on ? "wait" : "go on"); }
    void Reward() { seen.push_back("reward"); }
    void OnCreate() override {
        On<LoadingShown>(&Witness::Wait);
        On<RewardAsked>(&Witness::Reward);
    }
};

// No cSocketProcess is added here, so the packets that are counted come from the table's calls
// alone.
struct SessionRequestsTest : FreshDevice {
    ScriptedServer server;
    Ref<Witness> witness;

    void SetUp() override {
        FreshDevice::SetUp();
        witness = Object::Make("witness")->Add<Witness>();
        World::Frame(0);
        ASSERT_TRUE(server.Connect());
    }
    void TearDown() override {
        // GameSocket is static and would otherwise keep its connection beyond the life of this
        // fixture's server.
        GameSocket::End();
        FreshDevice::TearDown();
    }
};

// Several rows pin down how arguments are changed on the way. Large amounts are split into units
// of 100,000,000 and a rest: 1'234'567'890'123 goes out as 12345 and 67890123, and a bet of
// 100'000'003 as 1 and 3. Square brackets in chat become round ones. Empty order ids are left out,
// and the count before the list is that of the remaining ones.
TEST_F(SessionRequestsTest, RequestsPutArgumentsIntoTheRightFields) {
    // Some requests take values from here and not from their arguments: the snail bet sends the
    // login id, and the option change sends the three options and the push id. The options differ
    // from one another so that an exchange of the middle one with a neighbour would show.
    cGlobalInfos::_g_strLoginID = "ana";
    cGlobalInfos::_g_strPushDeviceId = "push";
    Config::setInt(CONFIGIDX::LANGUAGE, 0);
    Config::setInt(CONFIGIDX::OPTION_MESSAGE, 0);
    Config::setInt(CONFIGIDX::OPTION_INVITE, 1);
    Config::setInt(CONFIGIDX::OPTION_PUSH, 0);
    // `ask` is for requests that show the loading circle, `tell` for those that a screen does not
    // notice.
    const std::string ask = "wait", tell;
    // clang-format off
    const struct {
        // The packet id. `fields` describes the body after the running number: numbers as hex
        // bytes with the lowest byte first, texts in single quotes. Room 258 is 0x102 and so reads
        // 02010000, and 50'000'000 is 0x02FAF080 and reads 80F0FA02. Joining a room and making one
        // take their arguments in different orders but must give the same body, with the 4 in
        // front.
        int id;
        std::string noticed;
        std::function<void()> send;
        const char* fields;
    } senders[] = {
        {134, tell, [] { S::req_Ping(); }, ""},
        {136, tell, [] { S::req_DelayPing(); }, "00"},
        {30, ask, [] { S::_req_GameReconnect(1); }, "01"},
        {161, ask, [] { S::req_ChangeLanguage(); }, "00"},
        {165, ask, [] { S::req_ShowPopupTutorial(); }, ""},
        {163, ask, [] { S::req_StartTutorial(); }, ""},
        {133, ask, [] { S::req_TutorialReward(true); }, "01"},
        {208, ask, [] { S::req_EventWeb(); }, ""},
        {100, ask, [] { S::req_RefreshMoney(2); }, "02"},
        {108, ask, [] { S::req_EnterLobby("41"); }, "'41'"},
        {110, ask, [] { S::req_CompleteCheckAsset("37"); }, "'37'"},
        {90, ask, [] { S::_req_OtherGames(); }, ""},
        {132, ask, [] { S::req_ExitLobby(); }, ""},
        {129, ask, [] { S::req_QuickJoin(4, 1, 50'000'000, 2); }, "04 01000000 80F0FA02 02000000"},
        {130, ask, [] { S::req_MakeRoom(1, 50'000'000, 2, 4); }, "04 01000000 80F0FA02 02000000"},
        {114, ask, [] { S::req_ChangePlaySet(1, 50'000'000, 2, 4); }, "04 01000000 80F0FA02 02000000"},
        {124, ask, [] { S::req_JoinRoom(258); }, "02010000"},
        {122, ask, [] { S::req_RefreshRoomList(); }, ""},
        {120, ask, [] { S::req_RoomList(); }, ""},
        {146, ask, [] { S::req_RecentRoom(); }, ""},
        {115, ask, [] { S::req_ChangeChannel(3); }, "03"},
        {127, tell, [] { S::req_ChatMessage("[hi]"); }, "'(hi)'"},
        {125, tell, [] { S::req_ChatEmoticon(7); }, "07"},

        {15, ask, [] { S::_req_SetNickname(1, "bo"); }, "01 'bo'"},
        {31, ask, [] { S::req_UserInfo("bo"); }, "'bo'"},
        {34, ask, [] { S::req_UserPhotoInfo(); }, ""},
        {36, ask, [] { S::req_SetStatusMessage("hey"); }, "'hey' 00"},
        {37, ask, [] { S::req_UserBlock("bo"); }, "'bo'"},
        {85, ask, [] { S::req_UnBlock("bo"); }, "'bo'"},
        {39, ask, [] { S::req_UserLike("bo"); }, "'bo'"},
        {83, ask, [] { S::req_BlockList(); }, ""},
        {41, ask, [] { S::req_SendMessage("bo", "hey"); }, "'bo' 'hey' 00"},
        {42, ask, [] { S::req_SendBeggin("bo"); }, "'bo' 00"},
        {43, ask, [] { S::req_AddFriend("bo"); }, "'bo' 00 01 00000000 00000000"},
        {43, ask, [] { S::req_ReplyInvite("bo", 2, 3, 4); }, "'bo' 00 02 03000000 04000000"},
        {66, ask, [] { S::_req_FriendShow(); }, ""},
        {68, ask, [] { S::_req_FriendList(); }, ""},
        {75, ask, [] { S::_req_MessageList(); }, ""},
        {71, ask, [] { S::_req_DeleteFriend("bo"); }, "'bo'"},
        {73, ask, [] { S::_req_FollowFriend("bo"); }, "'bo'"},
        {74, ask, [] { S::_req_FindFriend("bo"); }, "'bo'"},
        {78, ask, [] { S::_req_DeleteMessageList(1, 2, 3); }, "01 02000000 03000000"},

        {44, ask, [] { S::req_PresentInfo(); }, ""},
        {46, ask, [] { S::req_SendPresent("bo", 1'234'567'890'123); }, "'bo' 39300000 CBEB0B04"},
        {59, ask, [] { S::_req_GiftInfo(); }, ""},
        {63, ask, [] { S::_req_ReceiveGift(0, 5, 6); }, "00 05000000 06000000"},
        {61, ask, [] { S::_req_FacebookFriendReward(); }, ""},
        {213, ask, [] { S::req_GiftHistory(2); }, "02"},
        {80, ask, [] { S::_req_FacebookShare(5, 6); }, "05000000 06000000"},
        {82, ask, [] { S::_req_FacebookShareReward_Jokbo("fb", 5, 6); }, "05000000 06000000 'fb'"},
        {154, ask, [] { S::_req_FacebookShareReward_App("fb", "app"); }, "'app' 'fb'"},
        {154, ask, [] { S::req_ShareReward("app", "fb"); }, "'app' 'fb'"},
        {152, ask, [] { S::req_ShareApp(); }, ""},

        {92, ask, [] { S::req_ShopInfo(); }, ""},
        {94, ask, [] { S::req_ShopInfo(3); }, "03"},
        {185, ask, [] { S::req_ShopInApp(); }, ""},
        {187, ask, [] { S::req_ShopSMS(); }, ""},
        {96, ask, [] { S::req_ConsumeOrder({"a1", "", "b2"}); }, "0200 'a1' 'b2'"},
        {98, tell, [] { S::req_SaveInappLog(PLATFORMCODE::ANDROID, "gold", "order", "pkg", "token"); },
         "05 'order' 'pkg' 'gold' 'token' '' ''"},
        {104, ask, [] { S::_req_FreeChallengerShow(); }, ""},
        {106, "wait reward", [] { S::_req_FreeChallenger(250); }, "FA000000"},
        {177, ask, [] { S::req_SaveMoney(); }, ""},
        {179, ask, [] { S::req_Refresh(); }, ""},
        {48, ask, [] { S::_req_SafeOpenCheck(); }, ""},
        {51, ask, [] { S::_req_SafeOpen(); }, ""},
        {55, ask, [] { S::_req_SafeInfo(); }, ""},
        {53, ask, [] { S::_req_SafeHistory(); }, ""},
        {139, ask, [] { S::_req_MoreSafeHistory(2); }, "02"},
        {57, ask, [] { S::_req_SafeInOut(3, "sid", 1, 2); }, "'sid' 03 01000000 02000000"},

        {26, ask, [] { S::_req_AttendInfo(); }, ""},
        {167, "wait reward", [] { S::req_AttendReward(6); }, "06"},
        {87, ask, [] { S::_req_OptionInfo(); }, ""},
        {89, ask, [] { S::_req_Notice(); }, ""},
        {141, ask, [] { S::req_OptionChange(); }, "00 01 00 'push'"},
        {147, ask, [] { S::req_ShowCouponPopup(); }, ""},
        {149, ask, [] { S::req_ReceiveCoupon("C0DE"); }, "'C0DE'"},
        {156, ask, [] { S::req_Review(); }, ""},
        {160, ask, [] { S::req_NextReview(); }, ""},
        {191, ask, [] { S::req_Quest(); }, ""},
        {195, ask, [] { S::req_QuestReward("q1"); }, "'q1'"},
        {198, ask, [] { S::req_DeathMatch(); }, ""},
        {200, ask, [] { S::req_PlayDeathMatch(1, 2); }, "01000000 02000000"},
        {206, ask, [] { S::req_DMBtnState(1); }, "01"},
        {241, tell, [] { S::_req_ADOP_SerialKey(); }, ""},

        {602, ask, [] { S::req_OpenMiniGame("51"); }, "'51'"},
        {603, tell, [] { S::req_CloseMiniGame("52"); }, "'52'"},
        {608, tell, [] { S::req_BetResultHistory("51"); }, "'51'"},
        {604, tell, [] { S::req_SendMiniChatChat("51", "[a]b"); }, "'51' '(a)b'"},
        {615, tell, [] { S::req_TaiXiuHistory(); }, ""},
        {617, tell, [] { S::req_TaiXiuRank(); }, ""},
        {619, tell, [] { S::req_TaiXiuBetList(); }, ""},
        {621, tell, [] { S::req_TaiXiuBet("bo", 2, 100'000'003, 4, "77"); },
         "00000000 02 'bo' '' 01000000 03000000 00000000 04000000"},
        {634, tell, [] { S::req_SnailHistory(); }, "'' '' ''"},
        {636, tell, [] { S::req_SnailRank(); }, "'' '' ''"},
        {638, tell, [] { S::req_SnailBetList(); }, "'' '' ''"},
        {640, tell, [] { S::req_SnailBet("bo", 5, 100'000'003, "78"); },
         "'52' 'ana' 'bo' 00000000 05 'bo' '' 01000000 03000000"},
    };
    // clang-format on
    std::vector<std::string> noticed;
    for (const auto& sender : senders) {
        // Cleared for each call, so that an event is credited to the request that raised it.
        witness->seen.clear();
        sender.send();
        noticed.push_back(fmt::format("{}", fmt::join(witness->seen, " ")));
    }
    // Returns nothing if too few packets come and otherwise all that are there, so the size check
    // notices both a lost and a surplus packet.
    const auto arrived = server.Await(std::size(senders));
    ASSERT_EQ(arrived.size(), std::size(senders));
    for (size_t i = 0; i < arrived.size(); ++i) {
        const auto& sender = senders[i];
        // Each body begins with a running number, which starts at FIRST_IDX on a new connection
        // and grows by one per packet: the third row expects FIRST_IDX + 2. A new row therefore
        // needs no number of its own, but it must send exactly one packet.
        Bytes expected = checks::Body(Long(GameSocket::FIRST_IDX + static_cast<int>(i)));
        std::ranges::copy(checks::Frame(sender.fields), std::back_inserter(expected));
        EXPECT_EQ(arrived[i].id, sender.id);
        EXPECT_EQ(arrived[i].body.array(), expected) << sender.id;
        EXPECT_EQ(noticed[i], sender.noticed) << sender.id;
    }
    // The bets store their last argument on sending; the server has not answered anything here.
    EXPECT_EQ(Config::getString(CONFIGIDX::DICE_LASTBET_GAME), "77");
    EXPECT_EQ(Config::getString(CONFIGIDX::SNAIL_LASTBET_GAME), "78");
    EXPECT_TRUE(cGlobalInfos::_g_bDeathMatch);
    witness->seen.clear();
    S::req_BronzeInfo();  // only shows the loading circle
    EXPECT_EQ(witness->seen, std::vector{ask});
}

TEST_F(SessionRequestsTest, LoginSendsAccountAndDevice) {
    cGlobalInfos::_g_strPushDeviceId = "push";
    cGlobalInfos::_g_strGameCode = "41";
    Config::setInt(CONFIGIDX::OPTION_PUSH, 1);
    Device::uniqueId = "box";
    // Has to arrive as nFORCELOGIN and be back at 0 once the login is sent, so that it counts for
    // one login only.
    cSocketProcess::_nReconnect = 1;
    // Provides the object behind _g_Instance, which the fixture does not make.
    Object::Make("session")->Add<cSocketProcess>();
    World::Frame(0);
    cSocketProcess::_g_Instance->req_InfoLogin("ana", "key");
    const auto login = server.Await<S_00_REQ_LOGIN01>();
    // Joins five fields into one comparison, in the order id, key, push id, game code and device.
    // The second argument of the login travels as szSID.
    EXPECT_EQ(login.szID + login.szSID + login.szPUSHDEVICEID + login.szGAMECODE + login.szDEVICEID, "anakeypush41box");
    EXPECT_EQ(login.szDEVICEINFO, "[" + Device::kind + "][" + Device::name + "]" + Device::model);
    EXPECT_EQ(login.nFORCELOGIN, 1);
    EXPECT_EQ(cSocketProcess::_nReconnect, 0);
    // Logging in also switches this flag on, although no answer has come yet.
    EXPECT_TRUE(cSocketProcess::_bProcessPing);
}

}  // namespace
