/*
 * Runs the main session's message handlers against a scripted server on the loopback address. The
 * server sends packets, client frames hand them to the handlers, and the tests check the effects:
 * global infos, stored settings, events that reach a screen, and requests that go back. Messages
 * go through `Say`, which returns the events they caused. Much of the state is static and outlives
 * a test, so the fixture clears the infos before and after, and some tests put back other values
 * themselves.
 */
#include <gtest/gtest.h>

#include "core/assets/bundle_holder.h"
#include "core/state/global_infos.h"
#include "core/state/scene_manager.h"
#include "core/store/config.h"
#include "core/text/tables/app.h"
#include "engine/device/device.h"
#include "net/session/session_events.h"
#include "net/session/socket_process.h"
#include "protocol/main/all.h"
#include "tests/core/core_fixture.h"
#include "tests/net/scripted_server.h"

namespace {

// Records some of what reaches the screens, in order.
struct Screens : Component {
    // One entry per event, so the tests compare order and repetition as well as content.
    std::vector<std::string> heard;
    void Loading(const LoadingShown& loading) { heard.push_back(loading.on ? "wait" : "go on"); }
    void Photo(const OwnPhotoStale& stale) { heard.push_back("photo " + stale.photo); }
    void Page(const PageWanted& page) { heard.push_back(page.address); }
    void Visitor(const R_00_REF_LOBBYUSERIN01& visitor) { heard.push_back(visitor.stUSER.szNICK); }
    void Shop(const R_00_SHOW_SHOP02&) { heard.push_back("shop"); }
    void Matches(const R_00_REF_DMMATCHLIST01&) { heard.push_back("matches"); }
    void NoMatches() { heard.push_back("no matches"); }
    void Orders(const R_00_DATA_IABCONSUMEORDER01& orders) {
        heard.push_back(fmt::format("{}", fmt::join(orders.lORDERIDLIST, "+")));
    }
    // `Say` sends this message last, to see when the others have arrived.
    void Mark(const R_00_REF_DORUSTATE01&) { marked = true; }
    bool marked = false;
    void OnCreate() override {
        On<LoadingShown>(&Screens::Loading);
        On<OwnPhotoStale>(&Screens::Photo);
        On<PageWanted>(&Screens::Page);
        On<R_00_REF_LOBBYUSERIN01>(&Screens::Visitor);
        On<R_00_SHOW_SHOP02>(&Screens::Shop);
        On<R_00_REF_DMMATCHLIST01>(&Screens::Matches);
        On<TournamentsClosed>(&Screens::NoMatches);
        On<R_00_DATA_IABCONSUMEORDER01>(&Screens::Orders);
        On<R_00_REF_DORUSTATE01>(&Screens::Mark);
    }
};

using Heard = std::vector<std::string>;

struct SessionHandlersTest : FreshDevice {
    ScriptedServer server;
    Ref<Screens> screens;

    void SetUp() override {
        FreshDevice::SetUp();
        cGlobalInfos::ClearInfos(true);
        // The scenes are empty because the tests need them only as the current scene, which
        // decides whose balance is updated.
        for (const char* scene : {"Main", "Lobby", "Table"}) World::AddScene(scene, [] {});
        Object* session = Object::Make("session");
        session->Add<cSocketProcess>();
        screens = session->Add<Screens>();
        cSceneManager::loadDone = true;
        Enter("Main");
        ASSERT_TRUE(server.Connect());
    }
    // The client side of the connection is static and has to be ended here, while the server
    // member still exists.
    void TearDown() override {
        GameSocket::End();
        cGlobalInfos::ClearInfos(true);
        FreshDevice::TearDown();
    }
    static void Enter(const std::string& scene) {
        World::Load(scene);
        World::Frame(0);
    }
    // Sends messages from the server and returns what the screens received.
    Heard Say(const auto&... messages) {
        // Cleared first, so the result holds only what these messages caused and an earlier mark
        // cannot end the wait.
        screens->heard.clear();
        screens->marked = false;
        (server.Send(messages), ...);
        // One connection keeps the order of its packets, so once the marker is handled, the
        // messages before it have been handled too.
        server.Send(R_00_REF_DORUSTATE01{});
        EXPECT_TRUE(Happens([this] { return screens->marked; }));
        return screens->heard;
    }
};

TEST_F(SessionHandlersTest, BalanceUpdatesTheCurrentScreen) {
    const R_00_REF_REFRESHASSET01 news{.nGAMEMONEY_H = 1, .nGAMEMONEY_L = 2, .nCASH_H = 3, .nCASH_L = 4};
    // Neither message may create the main info: without an R_00_REF_MAINMYINFO01 there is nothing
    // to update.
    Say(news, R_00_REF_MAINMYASSET01{.szNICK = "Ana"});
    EXPECT_FALSE(cGlobalInfos::GetMainMyInfo());

    Say(R_00_REF_MAINMYINFO01{.szNICK = "Ana", .stPHOTO = {.szPHOTO = "a", .nBIG_PHOTO = 1}},
        R_00_REF_LOBBYMYINFO01{.szNICK = "Ana"}, news);
    EXPECT_EQ(cGlobalInfos::GetMainMyInfo()->nMYMONEY_L, 2);
    EXPECT_EQ(cGlobalInfos::GetMainMyInfo()->nMYCASH_L, 4);
    // The scene is still Main, so the same news leaves the lobby's balance alone.
    EXPECT_EQ(cGlobalInfos::GetLobbyMyInfo()->nMYMONEY_L, 0);

    Say(R_00_REF_MAINMYASSET01{.szNICK = "Bo", .stPHOTO = {.szPHOTO = "b"}, .nMYMONEY_L = 5});
    EXPECT_EQ(cGlobalInfos::GetMainMyInfo()->stPHOTO.szPHOTO, "b");
    // The asset message replaces the photo's name, but nBIG_PHOTO keeps the 1 that came with the
    // full info.
    EXPECT_EQ(cGlobalInfos::GetMainMyInfo()->stPHOTO.nBIG_PHOTO, 1);
    EXPECT_EQ(cGlobalInfos::GetMainMyInfo()->nMYMONEY_L, 5);

    Enter("Lobby");
    Say(news);
    EXPECT_EQ(cGlobalInfos::GetLobbyMyInfo()->nCASH_H, 3);
    EXPECT_EQ(cGlobalInfos::GetMainMyInfo()->nMYMONEY_L, 5);

    Enter("Table");
    // At the table, a refreshed balance changes neither info; otherwise the zeros sent here would
    // replace the 3. The reward's balance goes into both infos.
    Say(R_00_REF_REFRESHASSET01{}, R_00_SHOW_MONEYREWARD01{.nAFTER_H = 0, .nAFTER_L = 9});
    EXPECT_EQ(cGlobalInfos::GetLobbyMyInfo()->nCASH_H, 3);
    EXPECT_EQ(cGlobalInfos::GetLobbyMyInfo()->nMYMONEY_L, 9);
    EXPECT_EQ(cGlobalInfos::GetMainMyInfo()->nMYMONEY_L, 9);
}

TEST_F(SessionHandlersTest, ScreensHearOnlyTheRelevantPartOfMessages) {
    // Sets the player's own nickname and photo, on which the next checks depend.
    Say(R_00_REF_LOBBYMYINFO01{.szNICK = "Ana"}, R_00_REF_MAINMYINFO01{.stPHOTO = {.szPHOTO = "a"}});
    // The player's own arrival is left out and only the other visitor is announced.
    EXPECT_EQ(
        Say(R_00_REF_LOBBYUSERIN01{.stUSER = {.szNICK = "Ana"}}, R_00_REF_LOBBYUSERIN01{.stUSER = {.szNICK = "Bo"}}),
        Heard{"Bo"});
    EXPECT_EQ(Say(R_00_REF_CHANNELLEVEL01{}), Heard{"photo a"});
    EXPECT_EQ(Say(R_00_SR_GAMEINFO{}), Heard{"go on"});
    // The empty order id is dropped; kept, it would show as "1++2".
    EXPECT_EQ(Say(R_00_DATA_IABCONSUMEORDER01{.lORDERIDLIST = {"1", "", "2"}}), Heard{"1+2"});

    Say(R_00_DATA_APPREVIEWURL01{"http://store/app"}, R_00_DATA_APPREVIEWURL01{"file:///etc/passwd"});
    // The file address came last, so finding the first one here shows that it was not opened.
    EXPECT_EQ(Device::lastAddress, "http://store/app");
}

TEST_F(SessionHandlersTest, OnlyTheFirstPageOpensAndItsParametersAreEscaped) {
    cGlobalInfos::_g_strLoginPassword = "a&b#c+";
    cGlobalInfos::_g_strPartnerID = "p q";
    cGlobalInfos::_g_strGameCode = "41";
    // The first message has no addresses and opens nothing. The second has two, of which only the
    // first is used.
    const auto heard = Say(R_00_SHOW_WEBURL01{},
                           R_00_SHOW_WEBURL01{.lOPENURLLIST = {{.szURL = "http://h/1"}, {.szURL = "http://h/2"}}});
    ASSERT_EQ(heard.size(), 1u);
    // Unescaped, the & would end the sid parameter and the # would cut off the rest of the query.
    // A + becomes %2B and a space %20, so the two stay distinct.
    EXPECT_EQ(heard[0], "http://h/1?sid=a%26b%23c%2B&ccode=" + cGlobalInfos::_g_strClientCode +
                            "&gversion=" + cGlobalInfos::_g_strVersion + "&platform=PC&partnerid=p%20q&gcode=41");
}

TEST_F(SessionHandlersTest, ARecommendedShopOpensOnceADay) {
    // Without nRECOMMEND the shop opens each time and leaves no entry in the settings.
    EXPECT_EQ(Say(R_00_SHOW_SHOP02{}, R_00_SHOW_SHOP02{}), (Heard{"shop", "shop"}));
    EXPECT_EQ(Config::getString(CONFIGIDX::REC_SHOP_RECOMMEND), "");
    // The first recommended shop leaves an entry of eight characters, and the second one, on the
    // same day, is dropped.
    EXPECT_EQ(Say(R_00_SHOW_SHOP02{.nRECOMMEND = 1}, R_00_SHOW_SHOP02{.nRECOMMEND = 1}), Heard{"shop"});
    EXPECT_EQ(Config::getString(CONFIGIDX::REC_SHOP_RECOMMEND).size(), 8u);
}

TEST_F(SessionHandlersTest, PendingShopRequestIsSentOnce) {
    cSocketProcess::_bBookReqShop = true;
    // The first lobby info uses up the pending request, so the second causes no further "wait".
    EXPECT_EQ(Say(R_00_REF_LOBBYMYINFO01{}, R_00_REF_LOBBYMYINFO01{}), Heard{"wait"});
    EXPECT_EQ(server.Await(1).at(0).id, static_cast<int>(PK::S_00_REQ_SHOPINFO01));
}

TEST_F(SessionHandlersTest, AvailableBundleIsReportedToTheServer) {
    // This event comes from the client itself; no message from the server is needed for the
    // report.
    Announce(AssetAtHand{"37"});
    EXPECT_EQ(server.Await<S_00_REQ_BUNDLECHECKDONE01>().szGAMECODE, "37");
}

TEST_F(SessionHandlersTest, ButtonStateIsRequestedWhenNoTournamentIsOpen) {
    const st00_DMMATCH01 open{.nBTN_JOINABLE = 1}, closed{.nBTN_JOINABLE = 2};
    // One open tournament among closed ones is enough for the list to be shown.
    EXPECT_EQ(Say(R_00_REF_DMMATCHLIST01{.lMATCHLIST = {closed, open}}), Heard{"matches"});
    // An empty list and a list of closed tournaments have the same effect.
    for (const List<st00_DMMATCH01>& none : {List<st00_DMMATCH01>{}, {closed, closed}}) {
        EXPECT_EQ(Say(R_00_REF_DMMATCHLIST01{.lMATCHLIST = none}), (Heard{"no matches", "wait"}));
        // `Await` takes the request out of the queue, so the second round needs a request of its
        // own.
        EXPECT_EQ(server.Await<S_00_REQ_REF_DEATHMATCH01>().nBTNSTATE, 1);
    }
}

TEST_F(SessionHandlersTest, TheServerSetsLimitsNamesAndLanguage) {
    // Starts from another language, so that the change to 0 can be seen in the setting and in the
    // text.
    Config::setInt(CONFIGIDX::LANGUAGE, kIndonesian);
    LTEXTUI::Reset();
    Say(R_00_DATA_TIMEOUT{.nLOADING = 1500, .nWAITPING = 15000, .nDISPINGTIME = 2000, .nINAPPAUTH = 30000},
        R_00_REF_AUTHINFO01{"ana2", "key2"}, R_00_REF_CHANGELANG{0}, R_00_REF_LOBBYINFO01{.szGAMECODE = "37"});
    // The server sends milliseconds and the client keeps seconds: 1500 becomes 1.5.
    EXPECT_EQ(cGlobalInfos::_g_fLoadingTime, 1.5f);
    EXPECT_EQ(cGlobalInfos::_g_fPingTime, 15);
    EXPECT_EQ(cGlobalInfos::_g_fDisPingTime, 2);
    EXPECT_EQ(cGlobalInfos::_g_fInappAuthTime, 30);
    EXPECT_EQ(cGlobalInfos::_g_strLoginID + cGlobalInfos::_g_strLoginPassword, "ana2key2");
    EXPECT_EQ(Config::getInt(CONFIGIDX::LANGUAGE) + Config::getInt(CONFIGIDX::SOUND_AREA), 0);
    EXPECT_EQ(TextOf(LTEXTUIIDX::T_YES), "Yes");
    EXPECT_EQ(cGlobalInfos::_g_strGameCode, "37");
    // The limits are static, so later tests would otherwise run with the values sent above.
    cGlobalInfos::_g_fLoadingTime = cGlobalInfos::_g_fPingTime = cGlobalInfos::_g_fDisPingTime = 10;
    cGlobalInfos::_g_fInappAuthTime = 60;
}

TEST_F(SessionHandlersTest, LoginRequestedOfflineIsSentOnce) {
    // Ends the connection made in SetUp, so the login has to wait for the next one.
    GameSocket::End();
    cSocketProcess::_g_Instance->req_InfoLogin("ana", "key");
    ASSERT_TRUE(server.Connect());
    Say(R_00_CONNECTED{}, R_00_SUCC_LOGIN01{});
    // The ping closes the sequence: a login sent twice would take the ping's place as the second
    // packet.
    SessionRequests::req_Ping();
    const auto sent = server.Await(2);
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_EQ(sent[0].id, static_cast<int>(PK::S_00_REQ_LOGIN01));
    EXPECT_EQ(sent[1].id, static_cast<int>(PK::S_00_REQ_PING01));
}

TEST_F(SessionHandlersTest, UnreachableRoomEndsTheWait) {
    // 0 and 70000 lie outside the range of TCP ports, while 1 is a valid port on which no server
    // is expected. Each has to end the wait with a single "go on".
    for (const int port : {0, 1, 70000})
        EXPECT_EQ(Say(R_00_RECON_GAMECHANNEL01{.szIP = "127.0.0.1", .nPORT = port, .szGAMECODE = "41"}),
                  Heard{"go on"});
    EXPECT_FALSE(SubGameSocket::isActive);
}

}  // namespace
