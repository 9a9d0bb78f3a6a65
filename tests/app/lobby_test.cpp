/*
 * Tests the lobby: quick entries, filters, channels, the crowd, the room list, the form for a new
 * room, and chat. The fixture stores the player's data, loads the lobby for one game and announces
 * the filter settings, which many expectations build on. From there each test feeds in server
 * messages, taps buttons and checks the requests that go out or what the screen shows. Much of it
 * depends on game time, so the lengths passed to Run are part of what is tested.
 */
#include <gmock/gmock.h>

#include "app/lobby/crowd/crowd_manager.h"
#include "app/lobby/lobby_interface.h"
#include "app/lobby/lobby_scene.h"
#include "app/login/web/web_connect_info.h"
#include "app/social/chat/chat_manager.h"
#include "core/store/config.h"
#include "core/text/tables/app.h"
#include "tests/app/signed_in_fixture.h"

namespace {

using testing::UnorderedElementsAre;

// The last number of a row marks the chosen one: 4 players, an ante of 100 and the option Basic.
// "Quick" and "Quick again" share the number 2 on purpose, to show which of them a lookup by
// number finds.
R_00_REF_GAMEPLAYSET01 Settings() {
    return {{{"Any", 0, 0}, {"2", 2, 0}, {"4", 4, 1}},
            {{"Any", 0, 0, 0}, {"100", 0, 100, 1}, {"500", 0, 500, 0}, {"1000", 0, 1'000, 0}},
            {{"Any", 0, 0}, {"Basic", 1, 1}, {"Quick", 2, 0}, {"Quick again", 2, 0}},
            1,
            1,
            1};
}

struct LobbyTest : SignedIn {
    cLobbyInterface* lobby = nullptr;

    void SetUp() override {
        SignedIn::SetUp();
        cGlobalInfos::_g_pacGameChannel.reset();  // another test may have been in a room
        World::AddScene("Lobby", BuildLobbyScene);
        cGlobalInfos::SetLobbyMyInfo({.szNICK = "Ana", .nMYMONEY_L = 12'300});
        Enter("41");
    }
    // The game code has to be set before the scene is loaded. The lobby pointer is fetched again
    // afterwards, because the former one belongs to the scene that was replaced.
    void Enter(const std::string& game) {
        cGlobalInfos::SetGameCode(game);
        World::Load("Lobby");
        driver.Frames(2);
        lobby = cLobbyInterface::GetInstance();
        Announce(Settings());
        Answered();
    }
    // The popup belongs to the current lobby, so the reference is of no use after another call of
    // Enter.
    RoomListPopup& OpenRooms(const List<st00_ROOM01>& rooms) {
        Announce(R_00_SHOW_ROOMLIST01{rooms});
        driver.Run(0.5);
        return *lobby->GetCurrentLobby()->list();
    }
    // Gives the room numbers in the order of their places in the list, which lets the tests check
    // filtering and sorting at once.
    static std::vector<int> Numbers(const RoomListPopup& popup) {
        std::vector<int> numbers;
        for (const auto& [place, room] : popup.m_scrollMgr->dictItemList) numbers.push_back(room.customI.nROOMNO);
        return numbers;
    }
};

TEST_F(LobbyTest, QuickEntriesAreListedInReverseAndOpenARoom) {
    const auto& slots = lobby->entries;
    // The last ante comes first on the screen: 1,250 silver with 80 percent goes to slot 0, and
    // the large ante with 40 percent to slot 1.
    const R_00_REF_ANTECCUDATA01 antes{{{2, 50'000'000, 40}, {0, 1'250, 80}}};
    Announce(antes);
    EXPECT_FLOAT_EQ(slots[0].m_sprEntyGageBar->Value(), 0.8f) << "the gauge must not wait for the opening animation";
    Announce(R_00_SHOW_INCOMIUI{});
    EXPECT_EQ(slots[0].m_sprEntyGageBar->Value(), 0);
    driver.Run(1.5);
    EXPECT_FLOAT_EQ(slots[0].m_sprEntyGageBar->Value(), 0.8f);
    Announce(R_00_SHOW_INCOMIUI{});
    EXPECT_FLOAT_EQ(slots[0].m_sprEntyGageBar->Value(), 0.8f) << "the opening animation plays only once";
    // New figures make the gauge fill from zero again, unlike a repeated opening message.
    Announce(antes);
    EXPECT_EQ(slots[0].m_sprEntyGageBar->Value(), 0);
    driver.Run(1);
    EXPECT_EQ(slots[0].m_lbEntyValue->PlainText(), "12G 50S");
    EXPECT_FLOAT_EQ(slots[0].m_sprEntyGageBar->Value(), 0.8f);
    EXPECT_FLOAT_EQ(slots[1].m_sprEntyGageBar->Value(), 0.4f);
    EXPECT_FALSE(slots[1].m_sprAntiCover->object->Active());
    EXPECT_FALSE(driver.CanTap("OnEntyBtnLevel#2")) << "the third quick entry is empty";

    driver.Tap("OnEntyBtnLevel#1");
    // Slot 1 holds the first ante of the message, so both halves of its amount must come back. The
    // 4 players and option 1 are the filters chosen in the settings.
    const auto join = server.Await<S_00_REQ_QUICKJOIN01>();
    EXPECT_EQ(join.nANTEMONEY_H, 2);
    EXPECT_EQ(join.nANTEMONEY_L, 50'000'000);
    EXPECT_EQ(join.nPLAYERCOUNT, 4);
    EXPECT_EQ(join.nOPTIONIDX, 1);

    Announce(R_00_REF_ANTECCUDATA01{{{}, {}, {}, {}, {}, {}}});
    // Shows how the text depends on the amount. 1,200 silver is a round 12 gold and needs no unit,
    // and 1,250 names both parts. For 12,345,678 the remaining 78 silver are left out.
    for (const auto& [money, text] : std::map<int64_t, const char*>{{0, "[FFC937]0"},
                                                                    {5, "[E7E7E7]5S"},
                                                                    {1'200, "[FFC937]12"},
                                                                    {1'250, "[FFC937]12G [FF7000]50[E7E7E7]S"},
                                                                    {12'345'678, "[FFC937]123,456"}})
        EXPECT_EQ(cLobbyInterface::GetEntyMoneyString(money), text);
}

TEST_F(LobbyTest, LatestBalanceIsShownWhicheverMessageBringsIt) {
    // The two messages bring different amounts, 7,300 and then 6,300 silver, so a label that
    // ignored one of them would be noticed.
    const auto expect = [&](const auto& news, const char* money) {
        server.Send(news);
        Answered();
        EXPECT_EQ(lobby->m_lbMoney->PlainText(), money);
    };
    expect(R_00_SUCC_SENDGIFT01{0, 7'300}, "73G");
    expect(R_00_REF_MAINMYINFO01{.szNICK = "Ana", .nMYMONEY_L = 6'300}, "63G");
}

TEST_F(LobbyTest, LobbyButtonsSendTheirRequests) {
    EXPECT_EQ(Ask<S_00_REQ_USERINFO01>("OnMyPhotoClick").szNICK, "Ana");
    Ask<S_00_REQ_SHOPINFO01>("OnShop");
    Ask<S_00_REQ_REFRESHASSET01>("m_btnRefreshShop");
    EXPECT_TRUE(driver.CanTap("m_btnMiniShop"));
    // The setting may have either value at the start, so the test checks that the tap changes it,
    // not what it becomes.
    const int before = Config::getInt(CONFIGIDX::FULL_SCREEN);
    driver.Tap("m_BtnScreen");
    EXPECT_NE(Config::getInt(CONFIGIDX::FULL_SCREEN), before);
    OpenRooms({});
    // Starting at once from the room list asks for no particular ante, although 100 is chosen in
    // the settings.
    EXPECT_EQ(Ask<S_00_REQ_QUICKJOIN01>("OnImmediatelyStart").nANTEMONEY_L, 0);
}

TEST_F(LobbyTest, FilterChoiceIsResetWhenItsListGetsShorter) {
    auto& play = *cPlayInfomationManager::GetInstance();
    // Of the two options with number 2, the later one gives the name. A number that no option has
    // yields "Not Find".
    EXPECT_EQ(play.GetOptionFilterName(2), "Quick again");
    EXPECT_EQ(play.GetOptionFilterName(9), "Not Find");
    // This button steps through the player counts. The chosen "4" is the last one, so the tap
    // wraps round to "Any", which is sent as 0. The other button moves the option from Basic to
    // Quick, number 2.
    driver.Tap("OnOption2Btn");
    EXPECT_EQ(lobby->lb_Option2->Text(), "Any");
    EXPECT_EQ(server.Await<S_00_REQ_ANTECCUINFO01>().nPLAYERCOUNT, 0);
    Answered();
    driver.Tap("OnOption1Btn");
    EXPECT_EQ(server.Await<S_00_REQ_ANTECCUINFO01>().nOPTIONIDX, 2);
    Answered();

    Announce(R_00_REF_GAMEPLAYSET01{
        .lOPTIONLIST = {{"Any", 0, 0}}, .nUSEFILTER_PLAYER = 1, .nUSEFILTER_ANTE = 1, .nUSEFILTER_OPTION = 2});
    // The choice stood at place 2, which a list with a single entry no longer has, so it falls
    // back to 0. The player list is now empty, and reading the chosen entry must still give a
    // count of 0.
    EXPECT_EQ(play.selectOption, 0);
    EXPECT_EQ(play.GetSelectPlayer().nCOUNT, 0);
    // The value 2 for the option filter locks its button, while the player filter with 1 can still
    // be tapped.
    EXPECT_FALSE(driver.CanTap("OnOption1Btn"));
    EXPECT_TRUE(driver.CanTap("OnOption2Btn"));
}

TEST_F(LobbyTest, ChannelListOpensByItselfOnceAndCloses) {
    const auto& channels = *lobby->object->FirstBelow<cChannelButtonManager>();
    Announce(R_00_REF_CHLVCCUINFO01{{{1, 40}, {3, 75}}});
    // The player is on channel 1, the one marked with a final 1. The buttons offer the others, so
    // button 0 stands for channel 2 and button 1 for channel 3.
    Announce(R_00_REF_CHANNELLEVEL01{{{1, "", 1}, {2}, {3}, {4}, {7}, {8}, {9}}});
    EXPECT_EQ(channels.m_lbChannel->Text(), TextOf(LTEXTUIIDX::T_CHANNEL_FREE));
    EXPECT_FLOAT_EQ(channels.m_lbNowChannelGage->Value(), 0.4f);
    driver.Run(0.6);
    ASSERT_TRUE(channels.IsOpen());
    EXPECT_EQ(channels.m_arrItemChannelButtons[1].m_lbChannel->Text(), TextOf(LTEXTUIIDX::T_CHANNEL_PRO));
    EXPECT_FLOAT_EQ(channels.m_arrItemChannelButtons[1].m_sprChanelPorogress->Value(), 0.75f);
    // The list is still open after 3.1 seconds in all and has closed by 4.1 seconds.
    driver.Run(2.5);
    EXPECT_TRUE(channels.IsOpen());
    driver.Run(1);
    EXPECT_FALSE(channels.IsOpen());

    driver.Tap("OnMainButtonClick");
    driver.Tap("OnChannelItemClick#1");
    EXPECT_EQ(server.Await<S_00_REQ_CHANGECHANNEL01>().nCHANNELLEVEL, 3);
    EXPECT_FALSE(channels.IsOpen());
    Answered();

    driver.Tap("OnMainButtonClick");
    driver.Tap("OnOption1Btn");  // a tap on another button closes the list
    server.Await<S_00_REQ_ANTECCUINFO01>();
    EXPECT_FALSE(channels.IsOpen());
    Answered();

    Announce(R_00_REF_CHANNELLEVEL01{{{1, "", 1}}});
    // The player's own channel is not offered, so with that one alone the list has nothing to show
    // and stays closed.
    driver.Tap("OnMainButtonClick");
    EXPECT_FALSE(channels.IsOpen()) << "there is no other channel";
}

TEST_F(LobbyTest, SpeakingPlayerGetsAPlaceInTheCrowd) {
    auto& crowd = *cLobbyCrowdManager::GetInstance();
    // Collects the nicknames in a set. If one player stood in two places, the set would be smaller
    // than the number of places.
    const auto shown = [&] {
        std::set<std::string> nicks;
        for (const auto& place : crowd.m_arrCrowdEveryting)
            if (place->_info) nicks.insert(place->_info->szNICK);
        return nicks;
    };
    // Ana is the player herself and must not appear in the crowd. Budi is listed twice but may
    // take one place only, and the twenty guests are enough to fill the rest.
    List<st00_LOBBYUSER01> users{{.szNICK = "Ana"}, {.szNICK = "Budi"}, {.szNICK = "Budi"}};
    for (int i = 0; i < 20; ++i) users.push_back({.szNICK = "guest" + std::to_string(i)});
    Announce(R_00_REF_LOBBYUSERLIST01{users});
    EXPECT_EQ(shown().size(), crowd.m_arrCrowdEveryting.size());
    EXPECT_FALSE(shown().contains("Ana"));
    EXPECT_TRUE(shown().contains("Budi"));

    // All players shown here speak except Budi, who then makes room for the next speaker.
    driver.Run(5);
    for (const auto& nick : shown())
        if (nick != "Budi") crowd.ShowMessage(nick, "hello");
    driver.Run(1.5);
    Announce(R_00_REF_LOBBYCHAT01{CHATTYPE::NORMAL, "guest19", "Me too!"});
    EXPECT_TRUE(shown().contains("guest19"));
    EXPECT_FALSE(shown().contains("Budi"));
    // A speaker who is not among the users of the lobby gets no place.
    Announce(R_00_REF_LOBBYCHAT01{CHATTYPE::NORMAL, "nobody", "Where am I?"});
    EXPECT_FALSE(shown().contains("nobody"));

    Announce(R_00_REF_LOBBYUSEROUT01{"guest19"});
    Announce(R_00_REF_LOBBYUSERIN01{{.szNICK = "guest19"}});
    Announce(R_00_REF_LOBBYUSERIN01{{.szNICK = "Ana"}});
    driver.Run(1.2);
    // One place stays empty: guest19 gave it up by leaving and does not get it back just by
    // returning. Speaking, here with an emoticon, is what brings a player in again.
    EXPECT_EQ(shown().size(), crowd.m_arrCrowdEveryting.size() - 1);
    crowd.ShowEmoticon("guest19", 200);
    EXPECT_TRUE(shown().contains("guest19")) << "a player who came back at once can speak again";
    EXPECT_FALSE(shown().contains("Ana"));
    driver.Tap("OnItemClick");
    // It does not matter which place was tapped, as long as the request names somebody who is
    // shown.
    EXPECT_TRUE(shown().contains(server.Await<S_00_REQ_USERINFO01>().szNICK));
}

TEST_F(LobbyTest, SpeechBalloonsStayFourSecondsWithoutOverlapping) {
    auto& crowd = *cLobbyCrowdManager::GetInstance();
    List<st00_LOBBYUSER01> users;
    // There is one user for each place, so all balloons are open at the same time, which is the
    // tightest case.
    for (size_t i = 0; i < crowd.m_arrCrowdEveryting.size(); ++i) users.push_back({.szNICK = std::to_string(i)});
    Announce(R_00_REF_LOBBYUSERLIST01{users});
    for (const auto& user : users) crowd.ShowMessage(user.szNICK, "Anybody for a round? I have until eight.");
    // Stops shortly before the four seconds are over, when every balloon must still be visible.
    driver.Run(3.8);
    const auto balloon = [&](size_t place) {
        const auto& sprite = *crowd.m_arrCrowdEveryting[place]->m_Balloon->m_sprBalloon;
        EXPECT_TRUE(sprite.object->Active());
        // The factor 360 turns the position into the unit of the height, so that the two can be
        // compared.
        return std::pair(sprite.object->Position().y * 360, static_cast<float>(sprite.Height()));
    };
    for (size_t place = 1; place < users.size(); ++place) {
        const auto [above, high] = balloon(place - 1);
        const auto [below, low] = balloon(place);
        // Just those neighbours are compared where the earlier place has the higher balloon. Their
        // centres must be at least half of both heights apart: 60 and 40 need a distance of 50.
        if (above > below) {
            EXPECT_GE(above - below, (high + low) / 2) << "balloons must not overlap";
        }
    }
}

TEST_F(LobbyTest, RoomsAreFilteredSortedAndEntered) {
    Enter("38");
    auto settings = Settings();
    // Turns the option numbers into 0, 10, 20 and 20, so that a filter that confused the number
    // with the place in the list would fail.
    for (auto& option : settings.lOPTIONLIST) option.nOPTIONIDX = 10 * option.nOPTIONIDX;
    Announce(settings);
    List<st00_ROOM01> rooms;
    for (int i = 0; i < 10'000; ++i) {
        // Odd rooms have an ante of 100 and even ones 500. Two seats occur where the number is
        // divisible by 4, so none of those rooms has an ante of 100. Room 7 gets ante 100, option
        // 20, four players and four seats.
        st00_ROOM01 room{.nROOMNO = i,
                         .nANTEMONEY_L = i % 2 ? 100 : 500,
                         .nOPTIONIDX = 10 + i % 3 % 2 * 10,
                         .nCURCOUNT = i * 7 % 5,
                         .nMAXCOUNT = i % 4 ? 4 : 2};
        for (int seat = 0; seat < room.nCURCOUNT; ++seat) room.lUSERLIST.push_back({.szNICK = "guest"});
        rooms.push_back(room);
    }
    auto& popup = OpenRooms(rooms);
    EXPECT_EQ(Numbers(popup).size(), 10'000u);
    const size_t cells = popup.m_scrollMgr->arrCreateItem.size();

    // Each tap moves a filter from "Any" to its next entry: ante 100, two players, Basic. The last
    // tap sorts by the number of players, fewest first.
    for (const char* tap : {"OnAnti", "OnPlayerCount", "OnOption", "OnSortPlayerAmount"}) driver.Tap(tap);
    EXPECT_TRUE(Numbers(popup).empty()) << "no room with this ante has two seats";
    EXPECT_TRUE(popup.m_panelNoList->Active());
    driver.Tap("OnPlayerCount");
    std::vector<int> expected;
    // Builds the wanted order without the popup: by number of players first, and by room number
    // among rooms with equally many.
    for (int users = 0; users < 5; ++users)
        for (int i = 1; i < 10'000; i += 2)
            if (i % 3 % 2 == 0 && i * 7 % 5 == users) expected.push_back(i);
    EXPECT_EQ(Numbers(popup), expected);
    // The cells are reused for whichever rooms are in view, so filtering thousands of rooms must
    // not create any.
    EXPECT_EQ(popup.m_scrollMgr->arrCreateItem.size(), cells);
    driver.Tap("OnSortPlayerAmount");
    // A second tap turns the order round. Room numbers equal their index in the list, which makes
    // this lookup possible.
    EXPECT_EQ(rooms[Numbers(popup)[0]].nCURCOUNT, 4);

    // A tap on a room enters it. Once the list is a few seconds old, a tap also asks for the rooms again.
    driver.Tap("Item0");
    EXPECT_EQ(server.Await<S_00_REQ_ENTERROOM01>().nROOMNO, Numbers(popup)[0]);
    Answered();
    driver.Run(3);
    driver.Tap("Item0");
    server.Await<S_00_REQ_ROOMLISTREF01>();
    Answered();

    // Rooms that arrive within a moment are shown together. Filters that no longer exist let all of them pass.
    Announce(R_00_REF_ROOMLIST01{{rooms[0]}});
    Announce(R_00_REF_GAMEPLAYSET01{});
    driver.Run(0.2);
    Announce(R_00_ADD_ROOMLIST01{{rooms[1], rooms[2]}});
    driver.Run(0.2);
    // After 0.4 seconds the old rooms must still be there, since more than the three new ones are
    // shown. Another 0.2 seconds later the list has changed in one go.
    EXPECT_GT(Numbers(popup).size(), 3u);
    driver.Run(0.2);
    EXPECT_THAT(Numbers(popup), UnorderedElementsAre(0, 1, 2));
    EXPECT_EQ(popup.m_lbAnti->Text(), "No Data");

    // A change of the channels closes the room list.
    Announce(R_00_REF_CHANNELLEVEL01{});
    EXPECT_FALSE(popup.object->Active());
}

TEST_F(LobbyTest, RoomListShowsPlayersAndFreeSeats) {
    auto& popup = OpenRooms({{.nROOMNO = 7,
                              .nOPTIONIDX = 1,
                              .nCURCOUNT = 2,
                              .nMAXCOUNT = 3,
                              .lUSERLIST = {{.szNICK = "Budi"}, {.szNICK = "Citra", .nSEX = 1}}}});
    auto& cell = *popup.m_scrollMgr->arrCreateItem[0].InfoSet;
    // Counts just the sprites that are switched on, because a cell keeps unused ones for other
    // rooms.
    const auto shown = [&](std::string_view sprite) {
        return std::ranges::count_if(cell.object->AllBelow<Sprite>(),
                                     [&](const Sprite* one) { return one->Enabled() && one->SpriteName() == sprite; });
    };
    const auto photos = [&] {
        return std::ranges::count_if(cell.object->AllBelow<Picture>(),
                                     [](const Picture* one) { return one->Enabled(); });
    };
    EXPECT_EQ(shown("ROOM_GREEN"), 1);
    EXPECT_EQ(shown("ROOM_SEAT"), 1);
    EXPECT_EQ(photos(), 2);
    // The current count is not set here, so the cell has to find out from the list of users that
    // both seats are taken.
    cell.Show({.nMAXCOUNT = 2, .lUSERLIST = {{.szNICK = "Budi"}, {.szNICK = "Citra"}}});
    EXPECT_EQ(shown("ROOM_GREEN"), 0) << "the room is full";
    // Two users in a room with one seat: one photo is shown, and the number of free seats must not
    // drop below zero.
    cell.Show({.nMAXCOUNT = 1, .lUSERLIST = {{.szNICK = "Budi"}, {.szNICK = "Citra"}}});
    EXPECT_EQ(shown("ROOM"), 1);
    EXPECT_EQ(shown("ROOM_SEAT"), 0);
    EXPECT_EQ(photos(), 1);
}

TEST_F(LobbyTest, ANewRoomIsMadeAsChosen) {
    const auto form = [](bool players) {
        const auto all = Settings();
        // The first flag says whether the player may choose the number of players. Without it the
        // choice marked in the list, 4, is sent.
        return R_00_SHOW_MAKEROOMFORM01{all.lPLAYERLIST, all.lANTELIST, all.lOPTIONLIST, players, 1, 1};
    };
    struct Case {
        const char *game, *tap;
        int64_t ante;
        int players, option;
    };
    // "Any" is not offered for a new room, so toggle 0 is the first real entry. Stake 2 therefore
    // means 1,000, stake 1 means 500 and option 1 means Quick. What is not tapped keeps the marked
    // choice.
    for (const auto& [game, tap, ante, players, option] : {Case{"38", "m_ToggleStake#2", 1'000, 4, 1},
                                                           {"39", "m_ToggleOption#1", 100, 4, 2},
                                                           {"37", "m_ToggleStake#1", 500, 4, 1},
                                                           {"41", "m_ToggleOption#1", 100, 4, 2},
                                                           {"36", "m_ToggleStake#1", 500, 4, 1}}) {
        Enter(game);
        Announce(form(false));
        driver.Run(0.5);
        driver.Tap(tap);
        driver.Tap("OnOK");
        const auto room = server.Await<S_00_REQ_CREATEROOM01>();
        EXPECT_EQ(room.nANTEMONEY_L, ante) << game;
        EXPECT_EQ(room.nPLAYERCOUNT, players) << game;
        EXPECT_EQ(room.nOPTIONIDX, option) << game;
        Answered();
    }
    Enter("38");
    Announce(form(false));
    driver.Run(0.5);
    EXPECT_FALSE(driver.CanTap("m_TogglePlayer#0")) << "the server has set the number of players";
    Announce(form(true));
    driver.Tap("m_TogglePlayer#0");
    driver.Tap("OnOK");
    EXPECT_EQ(server.Await<S_00_REQ_CREATEROOM01>().nPLAYERCOUNT, 2);
    Answered();
    auto many = form(true);
    many.lANTELIST.assign(12, {"", 0, 100, 0});
    // The marked ante is the last of twelve, beyond those that the window has room for.
    many.lANTELIST.back() = {"", 0, 900, 1};
    Announce(many);
    driver.Run(0.5);
    driver.Tap("OnOK");
    EXPECT_EQ(server.Await<S_00_REQ_CREATEROOM01>().nANTEMONEY_L, 0)
        << "only an ante that the window shows can be sent";
    Answered();

    // Adds a second window by hand, which has not received any form.
    auto* any = ADD(PANEL_MakeRoom, World::Find("UI Root"));
    driver.Frames(2);
    any->Show(true);
    driver.Run(0.5);
    driver.Tap("m_ToggleOption#1");
    driver.Tap("OnOK");
    EXPECT_EQ(server.Await<S_00_REQ_CREATEROOM01>().nOPTIONIDX, 2)
        << "without a form from the server, the window offers all options";
}

TEST_F(LobbyTest, FailedReconnectionIsReported) {
    webConnectInfo::ReturnResult(false, "");
    driver.Run(0.5);
    EXPECT_TRUE(driver.CanTap("m_btnYes")) << "the message offers to try again";
}

TEST_F(LobbyTest, ChatWorksAndBackKeyLeavesTheLobby) {
    Device::platform = PlatformKind::kAndroid;
    auto& chat = *cChatManager::GetInstance();
    // A balloon holds 40 characters. The next message has 41 and is cut to 37 plus three dots.
    Announce(R_00_REF_LOBBYCHAT01{CHATTYPE::NORMAL, "Ana", std::string(40, 'a')});
    EXPECT_EQ(lobby->m_myBalloon->m_lbMessage->Text(), std::string(40, 'a'));
    Announce(R_00_REF_LOBBYCHAT01{CHATTYPE::NORMAL, "Ana", std::string(41, 'a')});
    EXPECT_EQ(lobby->m_myBalloon->m_lbMessage->Text(), std::string(37, 'a') + "...");
    Announce(R_00_REF_LOBBYCHAT01{CHATTYPE::WHISPER, "Budi", "psst"});
    // The two messages from Ana are in the list, but the whisper is not.
    EXPECT_EQ(chat.m_textlistChatWindowListMessage->Lines().size(), 2u);
    Announce(R_00_REF_LOBBYCHAT01{CHATTYPE::NORMAL, "Budi", std::string(5000, 'w')});
    EXPECT_TRUE(chat.lb_chat2->PlainText().starts_with("Budi  www")) << chat.lb_chat2->Text();
    EXPECT_TRUE(chat.lb_chat2->PlainText().ends_with("w...")) << "a text too long for the strip is cut";
    EXPECT_EQ(chat.m_textlistChatWindowListMessage->Lines().size(), 3u);

    driver.Tap("OnEmoticonWindow");
    driver.Run(1);
    driver.Tap("OnEmoticon#3");
    // The buttons are counted from 0 and the emoticons from 1, so button 3 sends number 4.
    EXPECT_EQ(server.Await<S_00_REQ_LOBBYEMOTICON01>().nEMOTICONIDX, 4);
    Announce(R_00_SHOW_LOBBYEMOTICON01{"Ana", 4});
    driver.Tap("OnEmoticonWindow");
    driver.Run(1);
    EXPECT_FALSE(driver.CanTap("OnEmoticon#3")) << "only one emoticon at a time";
    driver.Run(2);
    EXPECT_TRUE(driver.CanTap("OnEmoticon#3"));
    chat.EnableEmoticonWindow(false);

    driver.Tap("OnChatWindow");
    driver.Tap("m_inputMessage");
    driver.Type("[b]Hi");
    driver.Tap("OnInputSubmit");
    // Square brackets would be read as markup by the labels, so they are sent as round ones.
    EXPECT_EQ(server.Await<S_00_REQ_LOBBYCHAT01>().szMESSAGE, "(b)Hi");
    OpenRooms({});
    // Each press of the back key undoes one thing, the topmost first: the room list, then the chat
    // window, and with nothing left open it asks to leave the lobby.
    driver.Key("back");
    EXPECT_FALSE(PANEL_RoomListBramel::GetInstance()->object->Active());
    EXPECT_TRUE(chat.IsEnableChatWindow());
    driver.Key("back");
    EXPECT_FALSE(chat.IsEnableChatWindow());
    driver.Key("back");
    server.Await<S_00_REQ_EXITLOBBY01>();
}

}  // namespace
