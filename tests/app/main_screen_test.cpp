/*
 * Drives the main screen through taps, keys and frames while a scripted game server and a small
 * web server supply the answers. The fixture fills the global player data and the game list first
 * and then loads the scene, since the screen has to show what arrived before it opened. Tests push
 * messages with server.Send, let the client handle them with Answered, and then read labels,
 * buttons and sprites or await the client's next request. Loading the scene again replaces its
 * objects, so the fixture's pointers are fetched anew by Load. Many checks depend on simulated
 * time, which advances only when a driver runs.
 */
#include <fstream>

#include "app/login/web/web_connect_info.h"
#include "app/main_screen/main_interface.h"
#include "app/main_screen/main_scene.h"
#include "app/main_screen/mascot.h"
#include "app/main_screen/other_games_manager.h"
#include "app/main_screen/question_popups.h"
#include "app/main_screen/sibling_apps.h"
#include "app/popup/common/ticker.h"
#include "app/popup/loading.h"
#include "app/social/options/language.h"
#include "core/sound/sound_manager.h"
#include "core/store/config.h"
#include "core/text/tables/app.h"
#include "tests/app/signed_in_fixture.h"
#include "tests/core/made_files.h"
#include "tests/web_server.h"

namespace {

struct MainScreenTest : SignedIn {
    // Holds the bytes of a real zip file, sent for paths other than /slow and /bad. It is declared
    // before the web server and so outlives it, which matters because the server's handler reads
    // it.
    std::string archive;
    // The path selects the outcome of a download: /slow gets an empty reply and keeps the download
    // running, /bad gets a text that is no archive, and other paths get the zip.
    WebServer web{[this](const std::string& request) {
        if (request.starts_with("GET /slow")) return std::string();
        return WebServer::Ok(request.starts_with("GET /bad") ? "no archive" : archive);
    }};
    cMainInterface* screen = nullptr;
    cOtherGamesManager* games = nullptr;

    void SetUp() override {
        SignedIn::SetUp();
        std::ifstream made(Pack(Files::data / "made.zip", {{"note.txt"}}), std::ios::binary);
        archive.assign(std::istreambuf_iterator<char>(made), {});
        cGlobalInfos::SetMainMyInfo(R_00_REF_MAINMYINFO01{.szNICK = "Ana", .nMYMONEY_L = 12'300});
        // The order of the list gives the tile numbers used by Enter: tile 0 is game 41, tile 1 is
        // 40 and tile 2 is 38. The last one has state 2 and cannot be entered.
        cGlobalInfos::SetGameList(R_00_REF_MAINGAMELIST01{{{"41", 1}, {"40", 1}, {"38", 2}}});
        Object::Make("sound")->Add<cSoundManager>();
        World::AddScene("Main", [] { BuildMainScene(); });
        Load();
    }
    // Tests that reopen the screen go through here, because screen and games would otherwise still
    // point to objects of the previous scene. Two frames pass before the instances are fetched.
    void Load() {
        World::Load("Main");
        driver.Frames(2);
        screen = cMainInterface::GetInstance();
        games = cOtherGamesManager::GetInstance();
        Answered();
    }
    // Plays the server's reply to an entry request, so it belongs after Enter. An empty list means
    // that the game needs no bundles.
    void Offer(const std::string& game, std::initializer_list<const char*> bundles) {
        R_00_CHECK_ASSETBUNDLE01 check{game, {}};
        for (const char* path : bundles) check.lBUNDLELIST.push_back({web.Address(path), 1, 1});
        server.Send(check);
        Answered();
    }
    // Taps the tile with this number, and checks that the client requests this game.
    void Enter(int place, const std::string& game) {
        driver.Tap("m_OtherGame#" + std::to_string(place));
        EXPECT_EQ(server.Await<S_00_REQ_ENTERGAME01>().szGAMECODE, game);
    }
    bool Ticker(LTEXTUIIDX text) const { return PANEL_ScrollMessage::g_Instance->IsSameMessage(TextOf(text)); }
};

TEST_F(MainScreenTest, ShowsDataReceivedBeforeItOpened) {
    EXPECT_EQ(screen->m_lbNick->Text(), "Ana");
    // The label shortens the balance: 12'300 is shown as 123G.
    EXPECT_EQ(screen->m_lbMoney->PlainText(), "123G");
    EXPECT_EQ(server.Await<S_00_REQ_CHANGELANG>().nLANGCODE, Config::getInt(CONFIGIDX::LANGUAGE));
    server.Await<S_00_REQ_ADOP_SERIALKEY>();

    // These counts are stored while the old screen is open. The reload then proves that a new
    // screen picks them up without a further message.
    cGlobalInfos::SetGiftCount(R_00_REF_GIFTBOXCOUNT01{12, 1});
    cGlobalInfos::SetQuestCount(R_00_REF_QUESTNOTICE01{3});
    Load();
    EXPECT_EQ(screen->gift.count->Text(), "12");
    EXPECT_TRUE(screen->gift.badge->object->Active());
    server.Send(R_00_REF_GIFTBOXCOUNT01{0, 0});
    server.Send(R_00_REF_QUESTNOTICE01{0});
    server.Send(R_00_REF_MAINMYASSET01{.szNICK = "", .nMYMONEY_L = 500});
    Answered();
    EXPECT_FALSE(screen->gift.button->object->Active());
    EXPECT_EQ(screen->gift.count->Text(), "");
    EXPECT_FALSE(screen->quest.badge->object->Active());
    // Only the badge disappears when no quest is left. The label below it keeps its old 3, unlike
    // the gift count, which is emptied.
    EXPECT_EQ(screen->quest.count->Text(), "3");
    EXPECT_EQ(screen->m_lbMoney->PlainText(), "0");
    // The label shows 0 for a balance of 500, so the exact amount is checked in l_money.
    EXPECT_EQ(screen->l_money, 500);

    // While the screen waits for flying gold, a new balance is kept for later.
    PANEL_TopDepthEff::instance->bReqMoneyEff = true;
    server.Send(R_00_REF_MAINMYASSET01{.szNICK = "Ana", .nMYMONEY_L = 900});
    Answered();
    EXPECT_EQ(screen->l_money, 500);
    EXPECT_EQ(PANEL_TopDepthEff::instance->l_ReqMoneyEff, 900);
}

TEST_F(MainScreenTest, PhotoDownloadQuestionAppearsUntilItIsAnswered) {
    Device::platform = PlatformKind::kAndroid;
    Device::reach = Reach::kMobile;
    // The panel is looked up at each call, since every Load builds a new one.
    const auto asked = [] { return PANEL_QuestionPictureDownload::GetInstance()->object->ActiveSelf(); };
    Load();
    // The question comes with a delay. The second Load happens before that delay is over and must
    // not use the question up.
    EXPECT_FALSE(asked());
    Load();  // back from a game that the player entered before the question appeared
    driver.Run(3);
    EXPECT_TRUE(asked());
    driver.Tap("OnOK");
    EXPECT_EQ(Config::getInt(CONFIGIDX::OPTION_3GPHOTODOWN_CONFIRM), 1);
    PANEL_QuestionPictureDownload::GetInstance()->Show(true);
    driver.Run(0.5);
    driver.Tap("OnClose");
    EXPECT_EQ(Config::getInt(CONFIGIDX::OPTION_3GPHOTODOWN_CONFIRM), 0);
    // The last answer was no, stored as 0. This still counts as an answer, so the question stays
    // away after the reload.
    Load();
    driver.Run(3);
    EXPECT_FALSE(asked());
    Device::reach = Reach::kLocal;
}

TEST_F(MainScreenTest, ThePiggyBankShowsItsFill) {
    struct Case {
        int now, most;
        float fill;
    };
    auto& piggy = *screen->piggy;
    // The fill is not a plain ratio: 10 of 100 gives 0.15 instead of 0.1, 120 of 100 stops at 1,
    // and a maximum of 0 gives 0 instead of a division by zero.
    for (const auto& [now, most, fill] :
         {Case{0, 100, 0}, {10, 100, 0.15f}, {50, 100, 0.5f}, {120, 100, 1}, {50, 0, 0}}) {
        piggy.Show(R_00_REF_MYFEEINFO01{0, now, 0, most, 1});
        EXPECT_FLOAT_EQ(piggy.m_sprSaveProgress->Value(), fill) << now << " of " << most;
    }
    // States 0 and 3 hide the button, 2 shows it disabled and 1 makes it usable. State 1 comes
    // last because the effect and the animation checked below need a full, usable piggy bank.
    for (const int state : {0, 3, 2, 1}) {
        piggy.Show(R_00_REF_MYFEEINFO01{0, 100, 0, 100, state});
        EXPECT_EQ(piggy.OnSaveMoney->object->Active(), state != 0 && state != 3) << state;
        EXPECT_EQ(piggy.OnSaveMoney->Usable(), state == 1) << state;
    }
    EXPECT_FALSE(piggy.m_sprSaveEff->object->Active());
    driver.Run(1.2);
    EXPECT_TRUE(piggy.m_sprSaveEff->object->Active());
    const std::string frame = piggy.m_sprPiggy->SpriteName();
    // A little over a tenth of a second is enough for the next picture of the animation.
    driver.Run(0.11);
    EXPECT_NE(piggy.m_sprPiggy->SpriteName(), frame);
    piggy.Show(R_00_REF_MYFEEINFO01{0, 50, 0, 100, 1});
    driver.Run(0.3);
    EXPECT_EQ(piggy.m_sprPiggy->SpriteName(), "PIGGY_1") << "the piggy bank moves only while it is full";
}

TEST_F(MainScreenTest, GamesShowTheFlagsFromTheGameList) {
    struct Case {
        st00_GAMELISTDATA01 entry;
        const char* flag;
        bool shown, covered;
    };
    // The cases also settle which flag wins: NEW goes before HOT in the third entry, and SOON goes
    // before HOT in the fourth, where both last values are 1. State 0 hides the tile, and state 2
    // shows it covered.
    for (const Case& one : {Case{{"41", 0, 1}, "", false, false},
                            {{"41", 2, 4}, "LABEL_NEW", true, true},
                            {{"41", 1, 5, 1}, "LABEL_NEW", true, false},
                            {{"41", 1, 0, 1, 1}, "LABEL_SOON", true, false},
                            {{"41", 1, 0, 1}, "LABEL_HOT", true, false},
                            {{"41", 1}, "", true, false}}) {
        cGlobalInfos::SetGameList(R_00_REF_MAINGAMELIST01{{one.entry}});
        games->SetGamesInfo();
        const auto& game = *games->m_OtherGame[0];
        EXPECT_EQ(game.flag->object->ActiveSelf() ? game.flag->SpriteName() : "", one.flag);
        EXPECT_EQ(game.object->Active(), one.shown) << one.flag;
        EXPECT_EQ(game._sprProgressBar->object->ActiveSelf(), one.covered) << one.flag;
    }
    // Game 99 is not in the game list and comes first, so the values have to be matched by game
    // code and not by position. The 50 for game 41 fills half of the bar.
    games->SetCCU({{"99", 10, 1}, {"41", 50, 1}});
    driver.Frames(1);
    EXPECT_FLOAT_EQ(games->m_OtherGame[0]->_sprCCUBar->Value(), 0.5f);
}

TEST_F(MainScreenTest, AGameIsDownloadedOnceAndEnteredAtOnceAfterwards) {
    // Tile 2 is game 38, which is closed: the tap leads to a ticker message instead of a download.
    driver.Tap("m_OtherGame#2");
    EXPECT_TRUE(Ticker(LTEXTUIIDX::GAME_CLOSE));
    driver.Run(5);

    Enter(1, "40");
    Offer("40", {"/one", "/two"});
    driver.Tap("OnOK");
    driver.Wait("m_btnYes", 20);
    EXPECT_FALSE(games->m_OtherGame[1]->isDownLoading);
    // One request for each of the two bundles. The same count at the end of the test proves that
    // nothing was fetched again.
    EXPECT_EQ(web.Requests().size(), 2u);
    EXPECT_TRUE(PANEL_ScrollMessage::g_Instance->IsEmpty());
    driver.Tap("m_btnYes");
    EXPECT_EQ(server.Await<S_00_REQ_BUNDLECHECKDONE01>().szGAMECODE, "40");

    // Leaving for another scene discards the games manager, so the knowledge that game 40 is
    // downloaded has to survive outside the screen.
    World::Load("Login");
    driver.Frames(2);
    Load();
    Enter(1, "40");
    Offer("40", {"/one", "/three"});  // one bundle that is already there is enough
    EXPECT_EQ(server.Await<S_00_REQ_BUNDLECHECKDONE01>().szGAMECODE, "40");
    Answered();
    Enter(0, "41");
    Offer("41", {});  // this game has no bundles
    EXPECT_EQ(server.Await<S_00_REQ_BUNDLECHECKDONE01>().szGAMECODE, "41");
    EXPECT_EQ(web.Requests().size(), 2u);
}

TEST_F(MainScreenTest, FailedOrCancelledDownloadIsReportedOnce) {
    Enter(0, "41");
    // One broken bundle fails the whole download, even though the other one is fine: the progress
    // bar goes away and no question about entering appears.
    Offer("41", {"/bad", "/good"});
    driver.Tap("OnOK");
    driver.Run(3);
    EXPECT_TRUE(Ticker(LTEXTUIIDX::ASSET_FAILED_DOWNLOAD));
    EXPECT_FALSE(games->m_OtherGame[0]->_sprProgressBar->object->Active());
    EXPECT_FALSE(driver.CanTap("m_btnYes"));
    driver.Run(6);

    Enter(0, "41");
    // Since /slow does not deliver, the download is certain to be still running when the second
    // tile is tapped.
    Offer("41", {"/slow"});
    driver.Tap("OnOK");
    driver.Run(0.5);
    EXPECT_TRUE(games->m_OtherGame[0]->isDownLoading);
    driver.Tap("m_OtherGame#1");  // asks whether to cancel the running download
    driver.Wait("m_btnYes", 2);
    driver.Tap("m_btnYes");
    driver.Run(1);
    EXPECT_TRUE(Ticker(LTEXTUIIDX::ASSET_CANCELED_DOWNLOAD));
    EXPECT_FALSE(games->m_OtherGame[0]->isDownLoading);
}

TEST_F(MainScreenTest, TheBackKeyClosesWindowsBeforeItSignsOut) {
    // Android is the last platform of the loop, so the sign-out part below runs with it.
    for (const auto platform : {PlatformKind::kDesktop, PlatformKind::kAndroid}) {
        Device::platform = platform;
        Config::setInt(CONFIGIDX::FULL_SCREEN, 0);
        PANEL_OtherGames::GetInstance()->Show(true, {});
        driver.Run(0.5);
        driver.Key("back");
        driver.Run(0.5);
        EXPECT_EQ(cPopupManager::gInstance->Count(), 0);
        // Closing the window is all the key may do here. The setting is set to 0 before each round
        // so that a switch to full screen would show.
        EXPECT_EQ(Config::getInt(CONFIGIDX::FULL_SCREEN), 0);
    }
    driver.Key("back");
    driver.Run(0.5);
    driver.Tap("m_btnNo");
    driver.Run(0.5);
    EXPECT_TRUE(GameSocket::isActive);
    driver.Key("back");
    driver.Run(0.5);
    // Declining kept the connection. Accepting ends it, returns to the sign-in scene and also
    // clears the stored key, so that the app cannot resume the session with it.
    driver.Tap("m_btnYes");
    driver.Run(1);
    EXPECT_EQ(World::CurrentScene(), "Login");
    EXPECT_FALSE(GameSocket::isActive);
    EXPECT_EQ(cGlobalInfos::GetLoginPassword(), "");
}

TEST_F(MainScreenTest, OtherAppsLeadToTheirPagesInTheStore) {
    // The four entries cover an app that is already here, one that can be opened, a closed one
    // marked C, and one whose address is not a web page.
    const List<st00_OTHERGAMES01> apps{{"Here", "41", "O", "", "https://example.com/41"},
                                       {"Domino", "37", "O", "", "https://example.com/37", "rm -rf"},
                                       {"Closed", "70", "C", "", "https://example.com/70"},
                                       {"Bad", "71", "O", "", "file:///etc/passwd"}};
    server.Send(R_00_DATA_OTHERGAMES01{apps});
    Answered();
    const auto links = cOtherGameLink::GetInstance()->object->AllBelow<ItemMainOtherGameSingle>();
    // The row on the main screen leaves out game 41, so links[0] is Domino and links[1] the closed
    // app. The window opened further down lists all four, which shifts the indices by one.
    ASSERT_EQ(links.size(), 3u);
    // The position of the last link is kept as the right edge for the final check with a single
    // link.
    const float edge = links.back()->object->Position().x;
    EXPECT_FALSE(links[1]->m_btnBg->Usable());
    links[0]->OnItemOver();
    driver.Run(0.5);
    EXPECT_GT(links[0]->object->LocalScale().x, 1);
    links[0]->OnItemLeave();
    links[0]->OnItemClick();
    driver.Run(0.5);
    EXPECT_EQ(links[0]->object->LocalScale().x, 1);
    EXPECT_EQ(Device::lastAddress, "https://example.com/37");

    // The window is opened twice because the second list must replace the first. Added to it, the
    // items would number eight instead of four.
    for (int i = 0; i < 2; ++i) {
        server.Send(R_00_SHOW_OTHERGAMES01{apps});
        Answered();
        const auto items = PANEL_OtherGames::GetInstance()->object->AllBelow<ItemOtherGame>();
        ASSERT_EQ(items.size(), 4u);
        EXPECT_FALSE(items[2]->m_btnItem->Usable());
        Device::lastAddress.clear();
        // Neither the file address nor the app that is already here may open anything. The address
        // was cleared just before, so an empty one proves it.
        items[3]->OnItemClick();
        items[0]->OnItemClick();
        EXPECT_EQ(Device::lastAddress, "");
        items[1]->OnItemClick();
        EXPECT_EQ(Device::lastAddress, "https://example.com/37");
        driver.Tap("m_btnClose");
        driver.Run(0.3);
    }

    server.Send(R_00_DATA_OTHERGAMES01{{apps[1]}});
    Answered();
    EXPECT_FLOAT_EQ(World::First<ItemMainOtherGameSingle>()->object->Position().x, edge)
        << "a single link is at the right edge, too";
}

TEST_F(MainScreenTest, HostessSpeaksAndIgnoresTooManyTaps) {
    auto& hostess = *cDoruManager::GetInstance();
    // A message of kind 2 is ignored by this screen, while kind 1 with the same fields opens the
    // speech bubble.
    server.Send(R_00_SHOW_DORUSPEAKING01{2, "unheard", 0});
    Answered();
    EXPECT_FALSE(hostess.m_objMessage->Active());
    server.Send(R_00_SHOW_DORUSPEAKING01{1, "Hello!", 0});
    Answered();
    EXPECT_EQ(hostess.m_lbMessage->Text(), "Hello!");
    EXPECT_TRUE(hostess.m_objMessage->Active());
    hostess.SetWink(0);
    EXPECT_EQ(hostess.m_sprFace->SpriteName(), "FACE_2");
    driver.Run(5.5);
    EXPECT_FALSE(hostess.m_objMessage->Active());
    EXPECT_FALSE(hostess.m_sprFace->object->Active());

    auto& body = *hostess.object->FirstBelow<SkeletonAnimationHandler>();
    // Three taps in a row are accepted and further ones refused. The lock still holds after 2.8
    // seconds and is gone after 3.2, so the refused tap in between does not prolong it.
    for (const bool heard : {true, true, true, false, false}) EXPECT_EQ(body.UseTime(), heard);
    driver.Run(2.8);
    EXPECT_FALSE(body.UseTime());
    driver.Run(0.4);
    EXPECT_TRUE(body.UseTime());
}

TEST_F(MainScreenTest, GoodbyeNoticeEndsOnlyTheCurrentConnection) {
    // A second server is connected as the game room, because the notice has to end both
    // connections.
    ScriptedServer room;
    ASSERT_TRUE(SubGameSocket::Connect("127.0.0.1", room.Port()));
    // This request stays unanswered, so the loading display must go away with the connection and
    // not with a reply.
    SessionRequests::req_RefreshMoney(0);
    server.Send(R_00_SHOW_NOTICEMSG01{
        .nMESSAGEFORM = MESSAGEFORM::TOPSCROLL, .szMESSAGE = "Goodbye", .nDISCONNECT = 1, .nCLOSESEC = 1});
    EXPECT_TRUE(Happens([] { return !GameSocket::isActive; }, driver));
    EXPECT_FALSE(SubGameSocket::isActive);
    EXPECT_FALSE(PANEL_Loading::g_Instance->IsLoadingActive());
    EXPECT_TRUE(PANEL_ScrollMessage::g_Instance->IsSameMessage("Goodbye"));
    // The new connection starts while the goodbye text is still scrolling. When the text ends, the
    // old notice must not close this connection as well.
    ASSERT_TRUE(server.Connect());
    EXPECT_TRUE(Happens([] { return PANEL_ScrollMessage::g_Instance->IsEmpty(); }, driver));
    EXPECT_TRUE(GameSocket::isActive);
}

TEST_F(MainScreenTest, AServerThatNeverGreetsIsGivenUp) {
    const auto connect = [this](double seconds) {
        GameSocket::End();
        server.AwaitEnd();
        // The limit set below is 10 seconds, so the 11 seconds left over here would end the new
        // connection at once if they were not reset on connecting.
        cSocketProcess::_fPingReqCheck = 11;  // the silence that ended the last connection
        webConnectInfo::ProcessConnectInfo(fmt::format("<body>0|127.0.0.1|{}</body>", server.Port()));
        // Steps of a quarter second let long waits pass in few frames.
        Driver{{.frame = 0.25}}.Run(seconds);
    };
    cGlobalInfos::_g_fPingTime = 10;
    const size_t before = server.Await(0).size();
    // Nine seconds stay just below the limit, so the late greeting still leads to a login.
    connect(9);
    EXPECT_EQ(server.Await(0).size(), before) << "nothing is sent before the greeting";
    server.Send(R_00_CONNECTED{});
    server.Await<S_00_REQ_LOGIN01>();
    // The 9 and 6 seconds together exceed the limit, yet no box may appear, because the server
    // greeted in between.
    Driver{{.frame = 0.25}}.Run(6);
    server.Await<S_00_REQ_PING01>();
    EXPECT_FALSE(driver.CanTap("btnOk"));
    // This time no greeting is sent, and 12 seconds pass the limit: the client closes the
    // connection and shows the box.
    connect(12);
    EXPECT_FALSE(GameSocket::isActive);
    EXPECT_TRUE(driver.CanTap("btnOk"));
}

TEST_F(MainScreenTest, SingleGameAppOpensTheLobbyOfItsGame) {
    // Registers another builder under the same name, so the next Load opens the variant with a
    // single game.
    World::AddScene("Main", [] { BuildMainScene(PalunBranch::eIndependentNames::Zivized); });
    Load();
    EXPECT_EQ(Ask<S_00_REQ_ENTERGAME01>("EnterLobby").szGAMECODE, "41");
    driver.Run(0.5);
    const Object* button = World::Find("EnterLobby");
    EXPECT_FLOAT_EQ(button->LocalScale().x, 1.03f) << "the button grows under the mouse";
    // Moving the pointer away has to bring the button back to its normal size.
    Input::MovePointer({});
    driver.Run(0.5);
    EXPECT_EQ(button->LocalScale().x, 1);

    // The game code selects the setting that records the answer, here the one ending in 02.
    cGlobalInfos::SetGameCode("02");
    PANEL_QuestionTutorial::GetInstance()->Show(true, "Zivized", "Shall we show you?");
    driver.Run(0.5);
    Ask<S_00_REQ_TUTORIALSTART01>("OnTutorial");
    EXPECT_EQ(Config::getInt(CONFIGIDX::TUTORIAL_SHOW_GAME_02), 1) << "the player is asked only once";
}

TEST_F(MainScreenTest, SingleGameAppsButtonFollowsTheLanguage) {
    using enum PalunBranch::eIndependentNames;
    for (const auto& [build, picture] : {std::pair(Zivized, "zivized_main_bt"), {Domino, "domino_main_bt"}}) {
        // The builder runs later, inside Load, so it keeps its own copy of the loop's value.
        World::AddScene("Main", [only = build] { BuildMainScene(only); });
        Load();
        for (const bool english : {true, false}) {
            // Language 0 is English and uses the plain picture name. Language 1 adds _in, as in
            // zivized_main_bt_in, and the button changes without a reload.
            ShowLanguage(english ? 0 : 1);
            driver.Frames(1);
            EXPECT_EQ(World::Find("EnterLobby")->Get<Sprite>()->SpriteName(),
                      std::string(picture) + (english ? "" : "_in"));
        }
    }
}

TEST_F(MainScreenTest, OperationsWithoutAButtonWork) {
    screen->ShowDownloadPopup();
    driver.Run(0.5);
    EXPECT_TRUE(driver.CanTap("OnOK"));
    // Opening the shop has to take the download question away, which is why OnOK can no longer be
    // tapped.
    screen->TestOnShop();
    driver.Run(0.5);
    EXPECT_FALSE(driver.CanTap("OnOK"));

    screen->ShowAutoHide();
    // The loading display is still there after 2.5 seconds and gone after 3.5, without any reply
    // from the server.
    driver.Run(2.5);
    EXPECT_TRUE(PANEL_Loading::g_Instance->IsLoadingActive());
    driver.Run(1);
    EXPECT_FALSE(PANEL_Loading::g_Instance->IsLoadingActive());

    screen->object->FirstBelow<OtherGameActivateChecker>()->OnOtherButtonClick();
    server.Await<S_00_REQ_OTHERGAMES01>();
    screen->OnLobby();
    EXPECT_EQ(server.Await<S_00_REQ_ENTERGAME01>().szGAMECODE, "41");
}

}  // namespace
