/*
 * Checks the player's buttons, menu, sounds and antes at a table where no real game is running.
 * The fixture builds the components under one root, and the tests write the step, turn, cards and
 * selection straight into the card manager. They then have the buttons refreshed and either read
 * which ones are usable or tap them through the driver. Requests go to a scripted server, but only
 * in the test that connects to it. The antes need none of this and are tested without the fixture.
 */
#include <gmock/gmock.h>

#include "core/state/scene_manager.h"
#include "core/store/config.h"
#include "engine/device/window.h"
#include "engine/input/driver.h"
#include "games/climbing/messages.h"
#include "games/zivized/cards/card_manager.h"
#include "games/zivized/names.h"
#include "games/zivized/ui/hud.h"
#include "games/zivized/ui/sound.h"
#include "net/session/socket_process.h"
#include "tests/core/core_fixture.h"
#include "tests/core/made_files.h"
#include "tests/games/zivized/zivized_deck.h"
#include "tests/net/scripted_server.h"
#include "ui/anim/action_emoticon.h"
#include "ui/anim/ruvo.h"

namespace {

using enum GAME_STEP_ZIVIZED;

// Turns auto play on and off when that is announced, as the table's controller does.
struct Flow : Component {
    void Build() override { On<AutoPlayWanted>(&Flow::Write); }
    void Write(const AutoPlayWanted& wanted) { Table()._bAuto = wanted.on; }
};

// Four seats with the player's cards and buttons, and a server that sends only what a test says.
struct ZivizedHud : FreshDevice {
    ScriptedServer server;
    Driver driver{{.rest = 0}};
    // Build sets both pointers. After a scene is loaded anew they refer to the new components, so
    // copies taken earlier are outdated.
    CardManager_01* manager = nullptr;
    UIManager_01* hud = nullptr;

    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
    void SetUp() override {
        FreshDevice::SetUp();
        cGlobalInfos::SetGameCode("41");
        Build();
        // The components get two frames to start before the tests' state is written, so that their
        // start can't overwrite it.
        driver.Frames(2);
        Player_01::players[0]->sitState = USERSTATE_01::US_PLAY;
        Own().bPlaying = true;
        manager->table.gStep = IS_REG;
    }
    void Build() {
        Object* root = Object::Make("UI Root");
        root->Add<UIRoot>();
        root->Add<RuvoCoroutines>();
        root->Add<AcEmoCol>();
        manager = root->Add<CardManager_01>();
        root->Add<PlayShow_01>();
        for (int seat = 0; seat < PositionManager_01::kSeats; ++seat)
            Object::Make("Player_01", root)->Add<Player_01>(seat)->Hand().szID = "player" + std::to_string(seat);
        hud = ADD(UIManager_01, root);
        root->Add<Sound_01>();
        root->Add<Flow>();
    }
    void TearDown() override {
        // The socket and the timers are static and would otherwise reach into the next test.
        SubGameSocket::End();
        TimeContainer::AllClear();
        FreshDevice::TearDown();
        Input::Clear();
    }

    Hand_01& Own() { return manager->hands[0]; }
    CHECK_ZIVIZED_01& Check() { return manager->_check_zivized; }
    void Give(const std::string& cards) {
        // The list is moved out before the loop, so the loop runs over its own list and lHand is
        // already empty when the new cards are added.
        for (const auto& card : std::exchange(Own().lHand, {})) card->Park();
        for (const CardFace& face : Deal(cards)) Own().add_card(face, true, 13);
        Own().EnableHandCard(true);
    }
    void OnTable(const std::string& cards) {
        // An empty string leaves the table clear, which means that the player leads.
        Check().clear();
        if (!cards.empty()) Check().Record(Deal(cards), static_cast<int>(Check().Check_pattern(Deal(cards))));
    }
    std::string Raised() {
        std::string all;
        // The types 1 to 4 pick D, C, H and S; the question mark only fills place 0. A card with
        // number 4 and type 4 gives "4S " with a space behind it, which the expected texts need
        // too.
        for (const CardFace& face : Check().lSelect) all += std::to_string(face.No) + "?DCHS"[face.Type] + " ";
        return all;
    }
    // Returns the names of the card buttons that the player can use now.
    std::string Allowed() {
        std::string all;
        for (const auto& [name, button] :
             {std::pair("throw ", hud->btnThrow.get()), std::pair("pass ", hud->btnPass.get()),
              std::pair("hint ", hud->btnHint.get()), std::pair("sort ", hud->btnSort.get()),
              std::pair("return ", hud->btnReturn.get()), std::pair("show ", hud->btnShow.get())})
            if (button->Usable() && button->object->Active()) all += name;
        // The quick buttons count as one and come last, without a space at the end.
        return all + (hud->pQuick->Active() ? "quick" : "");
    }
};

TEST_F(ZivizedHud, ButtonsDependOnStepTurnAndSelection) {
    // Each case lists the state and the buttons expected from it, in the order of Allowed. With 9S
    // on the table, 4S can't be thrown but 11H can; nothing in that hand beats 2S, so the hint
    // goes away and only passing is left. Raised cards turn "sort" into "return", and "show" needs
    // a hand of three cards or fewer.
    const struct {
        const char* what;
        GAME_STEP_ZIVIZED step;
        bool turn, automatic;
        const char *table, *hand, *raised, *allowed;
    } cases[] = {
        {"the player who leads can't pass", IS_REG, true, false, "", "3D 4S 5C 6H", "", "hint sort quick"},
        {"a raised card can be thrown", IS_REG, true, false, "", "3D 4S 5C 6H", "4S", "throw hint return quick"},
        {"the raised cards are no valid play", IS_REG, true, false, "", "3D 4S 5C 6H", "3D 4S", "hint return quick"},
        {"the raised card is too low", IS_REG, true, false, "9S", "3D 4S 5C 11H", "4S", "pass hint return quick"},
        {"the raised card is high enough", IS_REG, true, false, "9S", "3D 4S 5C 11H", "11H", "throw hint return quick"},
        {"no card beats the table", IS_REG, true, false, "2S", "3D 4S 5C 11H", "", "pass sort quick"},
        {"another player's turn", IS_REG, false, false, "9S", "3D 4S 5C 11H", "11H", "return quick"},
        {"only three cards left", IS_REG, false, false, "9S", "3D 4S 5C", "", "sort show quick"},
        {"auto play", IS_REG, true, true, "", "3D 4S 5C", "", "show "},
        {"first step", IS_FIRST_REG, true, false, "", "3D 4S 5C", "", "hint sort show quick"},
        {"before the first step", IS_DIVIDE_WAIT, true, false, "", "3D 4S 5C", "", ""},
        {"last step", IS_REJECT_WAIT, false, false, "", "3D", "", "sort show quick"},
        {"after the last step", IS_GAMEEND, true, false, "", "3D", "", ""},
    };
    for (const auto& is : cases) {
        manager->table.gStep = is.step;
        manager->table._bAuto = is.automatic;
        Own()._bIs_Turn = is.turn;
        Give(is.hand);
        OnTable(is.table);
        // The selection is written directly instead of by tapping cards, and only after OnTable
        // has called clear on the same object.
        Check().lSelect = Deal(is.raised);
        hud->Refresh();
        hud->IsReg();
        EXPECT_EQ(Allowed(), is.allowed) << is.what;
        // Takes the turn's buttons back, so that the next case doesn't start with those of this
        // one.
        hud->SetMyturnBtn(false);
    }
}

TEST_F(ZivizedHud, QuickButtonCyclesThroughItsPlays) {
    Give("3D 4S 5C 6H 7D 8S 9S 10S 2S");
    // The plays are filled in by hand, before GetQuickBtns makes buttons from them: two straights
    // for button 0 and one flush for button 1. The third button has no play and can't be tapped.
    Check().jokboList[CHECK_ZIVIZED_01::kStraights] = {{Deal("8S 7D 6H 5C 4S")}, {Deal("7D 6H 5C 4S 3D")}};
    Check().jokboList[CHECK_ZIVIZED_01::kFlushes] = {{Deal("4S 8S 9S 10S 2S")}};
    hud->GetQuickBtns();
    hud->Refresh();
    EXPECT_EQ(hud->quickBtns[0]->object->LocalPosition().x, 351);
    EXPECT_EQ(hud->quickBtns[1]->object->LocalPosition().x, 468);
    EXPECT_FALSE(driver.CanTap("quickBtns2"));
    // With two straights, the third tap starts again at the first one.
    for (const char* raised : {"8S 7D 6H 5C 4S ", "7D 6H 5C 4S 3D ", "8S 7D 6H 5C 4S "}) {
        driver.Tap("quickBtns0");
        driver.Frames(15);
        EXPECT_EQ(Raised(), raised);
    }
    driver.Tap("btnReturn");
    driver.Frames(15);
    EXPECT_EQ(Raised(), "");
    // A copy of the order before sorting. The cards stay the same, so only their order can make
    // the lists differ.
    const auto hand = Own().lHand;
    driver.Tap("btnSort");
    driver.Frames(30);
    EXPECT_NE(Own().lHand, hand);
    manager->table.bReggingCard = true;
    driver.Tap("quickBtns1");
    driver.Frames(2);
    EXPECT_EQ(Raised(), "") << "the player's cards are still on their way to the server";
}

TEST_F(ZivizedHud, ButtonsSendTheirRequestsToTheServer) {
    // Without a connection none of the messages awaited below could arrive, so the test ends here
    // if it fails.
    ASSERT_TRUE(SubGameSocket::Connect("127.0.0.1", server.Port()));
    Give("3D 4S 5C");
    OnTable("3C");
    Own()._bIs_Turn = true;
    hud->Refresh();
    hud->IsReg();
    driver.Tap("btnHint");
    driver.Frames(15);
    // 3D has the same number as 3C but a lower type, so it doesn't beat the table. The hint takes
    // the lowest card that does, 4S, and keeps 5C.
    EXPECT_EQ(Raised(), "4S ");
    driver.Tap("btnThrow");
    // The button is locked as soon as the request is sent, so that a second tap can't send the
    // same cards again.
    EXPECT_FALSE(hud->btnThrow->Usable());
    EXPECT_EQ(server.Await<S_41_CARDREG>().stREG.lCARDS.size(), 1u);
    driver.Tap("btnShow");
    server.Await<S_41_VIEW_CARDCNT>();

    Own()._bIs_Turn = true;
    hud->Refresh();
    driver.Tap("btnPass");
    EXPECT_FALSE(hud->btnPass->Usable());
    server.Await<S_41_GAMEPASS>();

    // While a request for auto play awaits its answer, for at most 6 seconds, further ones are ignored.
    driver.Tap("btnAuto");
    EXPECT_EQ(server.Await<S_41_REQ_AUTOSET>().nAUTOSTATE, 1);
    driver.Tap("btnAuto");
    driver.Frames(5);
    // The second tap was ignored; otherwise it would have switched auto play off again.
    EXPECT_TRUE(manager->table._bAuto);
    // Stands for the server's answer and unlocks the button, so the next tap asks for the opposite
    // state, 0.
    hud->AutoSet(true);
    driver.Frames(2);
    driver.Tap("btnAuto");
    EXPECT_EQ(server.Await<S_41_REQ_AUTOSET>().nAUTOSTATE, 0);
    // This time no answer is given. 6.5 seconds are just longer than the limit of 6.
    driver.Run(6.5);
    driver.Tap("btnAuto");
    EXPECT_EQ(server.Await<S_41_REQ_AUTOSET>().nAUTOSTATE, 1) << "a missing answer doesn't lock the button for good";
}

TEST_F(ZivizedHud, CardCountCanBeShownThreeTimesAHand) {
    // Two cards, because the button is only offered for a small hand.
    Give("3D 4S");
    for (int left = 3; left > 0; --left) {
        hud->Refresh();
        EXPECT_TRUE(driver.CanTap("btnShow")) << left;
        hud->HideShowBtnTime(0.5f);
        driver.Frames(20);
        // A refresh during the half second must not bring the button back early. After 20 frames
        // it is still hidden; after 40 it can be tapped again, unless this was the third time.
        hud->Refresh();
        EXPECT_FALSE(driver.CanTap("btnShow"));
        driver.Frames(20);
    }
    EXPECT_FALSE(driver.CanTap("btnShow"));
}

TEST_F(ZivizedHud, LeavingWithADeadSocketLoadsTheLobby) {
    // The scenes can be empty, since only the name of the loaded scene is compared.
    World::AddScene("Lobby", [] {});
    World::AddScene("Main", [] {});
    World::AddScene("Table", [this] { Build(); });
    cSceneManager::Instance();
    // The functions look up hud when they are called, not when the list is made, so they reach the
    // one that the latest load has built. "../Main" is not the name of a scene added here and
    // leads to the lobby instead.
    const struct {
        const char* button;
        std::function<void()> open;
        const char* scene;
    } ways[] = {
        {"GoShopRegYes", [&] { hud->GoShopRegMsgOnoff(true); }, "Lobby"},
        {"FoldOutRegYes", [&] { hud->FoldOutMsgOnoff(true); }, "Lobby"},
        {"PublicMsgYes", [&] { hud->PublicMsgOnoff(true, "", "", 1, "Main"); }, "Main"},
        {"PublicMsgYes", [&] { hud->PublicMsgOnoff(true, "", "", 1, "../Main"); }, "Lobby"},
    };
    for (const auto& way : ways) {
        // Each way out leaves the table, so it has to be built again for the next one.
        World::Load("Table");
        driver.Frames(2);
        way.open();
        driver.Run(0.5);
        driver.Tap(way.button);
        driver.Run(1);
        EXPECT_EQ(World::CurrentScene(), way.scene) << way.button;
    }
    // The way to the shop has set this static flag. It is read and reset in one go, so that later
    // tests don't find it set.
    EXPECT_TRUE(std::exchange(cSocketProcess::_bBookReqShop, false));
}

TEST_F(ZivizedHud, MenuClosesOnOtherTapsAndKeepsItsSettings) {
    driver.Tap("menuBtn");
    driver.Run(0.5);
    driver.Tap("btnMute");
    // One tap has to change three places: the stored setting, the table's effect sources and the
    // volume of the button sounds.
    EXPECT_EQ(Config::getInt(CONFIGIDX::SOUND_EFF), 0);
    EXPECT_TRUE(TableSound::Instance->asEffClip[0]->Mute());
    EXPECT_EQ(Button::soundVolume, 0);
    driver.Run(0.5);
    // Tapping an entry closes the menu as well, so it has to be opened again before the setting
    // can be switched back.
    EXPECT_FALSE(driver.CanTap("btnMute"));
    driver.Tap("menuBtn");
    driver.Run(0.5);
    driver.Tap("btnMute");
    EXPECT_EQ(Config::getInt(CONFIGIDX::SOUND_EFF), 1);
    driver.Run(0.5);
    driver.Tap("menuBtn");
    driver.Run(0.5);
    EXPECT_TRUE(driver.CanTap("ExitBtnClick"));
    // A tap on a button outside the menu closes it too.
    driver.Tap("btnAuto");
    driver.Run(0.5);
    EXPECT_FALSE(driver.CanTap("ExitBtnClick"));

    // BTN_HELP has no button here, so its state applies to the button that was set last. BTN_MENU_END changes none.
    const auto set = [&](BTN_IDX_01 button, BTN_STATE_01 state) {
        hud->BtnSet(static_cast<int>(button), static_cast<int>(state));
    };
    set(BTN_IDX_01::BTN_MENU, BTN_STATE_01::BTN_ENABLE);
    EXPECT_TRUE(driver.CanTap("menuBtn"));
    set(BTN_IDX_01::BTN_HELP, BTN_STATE_01::BTN_DISABLE);
    EXPECT_FALSE(driver.CanTap("menuBtn"));
    hud->BtnSet(0, 7);
    set(BTN_IDX_01::BTN_MENU_END, BTN_STATE_01::BTN_HIDE);
    // The button was disabled above, so the test asks only whether it is still shown, not whether
    // it can be tapped.
    EXPECT_TRUE(hud->object->FirstBelow<SideMenu>()->menuBtn->object->Active());
}

TEST_F(ZivizedHud, AFifthSoundOnFourBusySourcesIsDropped) {
    for (const char* name : {"GS_TURN", "GS_AUTO_ON", "F_Win_1", "F_Win_2", "F_Win_3", "F_Win_4"})
        AudioClip::Add(name, Wave(0.5));
    const auto playing = [](const Channels& channels) {
        std::string all;
        for (const auto& one : channels)
            if (one->IsPlaying()) all += one->clip->name + " ";
        return all;
    };
    TableSound& sound = *TableSound::Instance;
    // Exactly four sources, so that four sounds occupy them all. No frame passes between the
    // announcements, so none of them can end in between.
    sound.asEffClip.resize(4);
    for (int i = 0; i < 4; ++i) Announce(SOUNDIDX_01::GS_TURN);
    Announce(SOUNDIDX_01::GS_AUTO_ON);
    EXPECT_EQ(playing(sound.asEffClip), "GS_TURN GS_TURN GS_TURN GS_TURN ");
    Announce(VoiceLine{SOUNDIDX_ZIVIZED::M_Win_1, 1, 4});
    // M_Win_1 is announced but one of the F_Win clips plays. Which of the four it is stays open,
    // so only the start of the name is compared.
    EXPECT_THAT(playing(sound.asVoiceClip), testing::StartsWith("F_Win_"));
}

TEST(ZivizedAnte, AnteIsOpenOnlyToPlayersWithGoldInItsRange) {
    ANTE_01 antes;
    antes.clear();
    // The gold range includes its lower limit and excludes its upper one: 1000 and 4999 may enter,
    // 5000 may not.
    antes.Add(2, 100, 1000, 5000);
    // An upper limit of 1 means that there is none, so 5000 gold may enter here.
    antes.Add(2, 500, 1000, 1, 77, 3, true);
    // A lower limit of 1 doesn't count either, so even a player with 0 gold may enter.
    antes.Add(3, 900, 1, 1, 0, 4);
    const struct {
        int64_t ante, gold;
        int level;
        bool enters;
    } cases[] = {{100, 999, 2, false},  {100, 1000, 2, true}, {100, 4999, 2, true},
                 {100, 5000, 2, false}, {500, 5000, 2, true}, {500, 999, 2, false},
                 {900, 0, 3, true},     {900, 0, 2, false},   {900, 0, -1, false}};
    for (const auto& is : cases) EXPECT_EQ(antes.check_entry(is.gold, is.ante, is.level), is.enters) << is.ante;
    EXPECT_EQ(antes.get_IDX(100), 1) << "all levels are searched if none is chosen";
    EXPECT_EQ(antes.get_IDX(500), 77);
    // Ante 900 exists only in level 3, so the search in level 2 finds nothing.
    EXPECT_EQ(antes.get_index(900, 2), -1);
    EXPECT_EQ(antes.getAnteCnt(), 0);
    // The level is static and applies to all ANTE_01 objects. It turns the count from 0 into the
    // two antes of level 2 and is set back to -1 below, so that no choice is left behind.
    ANTE_01::setLevel(2);
    EXPECT_EQ(antes.get_Default(), 500);
    EXPECT_EQ(antes.getAnteCnt(), 2);
    EXPECT_TRUE(antes.is_AnteX(500, 3));
    EXPECT_FALSE(antes.is_AnteX(900, 4, 3));
    antes.set_ChLevel_Limit(2'000, 9'000);
    EXPECT_FALSE(antes.check_entry_chlevel(1'999));
    EXPECT_TRUE(antes.check_entry_chlevel(2'000));
    EXPECT_FALSE(antes.check_entry_chlevel(9'000));
    EXPECT_FALSE(antes.check_entry_chlevel(2'000, 5)) << "level 5 doesn't exist";
    EXPECT_EQ(antes.getLimit(100), std::pair(int64_t{1'000}, int64_t{5'000}));
    EXPECT_EQ(antes.getLimit(900), std::pair(int64_t{0}, int64_t{0}));
    EXPECT_EQ(antes.GetLimitAnti(2), 1'000);
    EXPECT_EQ(antes.GetLimitAnti(9), 0);
    EXPECT_EQ(antes.getAnte_char(1), "500");
    EXPECT_EQ(antes.check_Ante_char("500"), 1);
    // An ante outside the chosen level gives 0, which is also the position of the first ante.
    EXPECT_EQ(antes.check_Ante_char("900"), 0);
    ANTE_01::setLevel(-1);
    // Dots separate groups of three digits. A minus sign is written in front of the digits, and
    // the plus sign appears when the second argument asks for it.
    EXPECT_EQ(ANTE_01::int_2_char(1234567), "1.234.567");
    EXPECT_EQ(ANTE_01::int_2_char(-1234, true), "-1.234");
    EXPECT_EQ(ANTE_01::int_2_char(5, true), "+5");
}

}  // namespace
