/*
 * Checks the buttons of the own seat: when they can be used, which cards they raise and what they
 * send. The state they depend on lies in the card manager: step, turn and automatic play, the own
 * hand, the play on the table and the selected cards. Tests write this state directly, then call
 * Refresh, and IsReg where the turn matters, before they read or tap a button. Taps go through the
 * Driver, and requests arrive at the scripted server.
 */
#include "engine/driver.h"
#include "engine/input.h"
#include "engine/window.h"
#include "games/zivized/cards/play_show.h"
#include "games/zivized/flow/table_messages.h"
#include "games/zivized/ui/hud.h"
#include "tests/core_fixture.h"
#include "tests/scripted_server.h"
#include "tests/zivized_deck.h"

namespace {

using enum GAME_STEP_ZIVIZED;

// The own seat with its buttons, in a room whose server does only what a test says.
struct ZivizedHud : FreshDevice {
    ScriptedServer server;
    Driver driver{{.rest = 0}};
    CardManager_01* manager = nullptr;
    UIManager_01* hud = nullptr;

    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
    void SetUp() override {
        FreshDevice::SetUp();
        cGlobalInfos::SetGameCode("41");
        Object* root = Object::Make("UI Root");
        root->Add<UIRoot>();
        manager = root->Add<CardManager_01>();
        root->Add<PlayShow_01>();
        for (int seat = 0; seat < PositionManager_01::kSeats; ++seat)
            Object::Make("Player_01", root)->Add<Player_01>(seat)->Hand().szID = "player" + std::to_string(seat);
        hud = ADD(UIManager_01, root);
        driver.Frames(2);
        // The usual start: seat 0 sits, takes part and is in the step in which cards are played.
        // Tests change just what differs from that.
        Player_01::players[0]->sitState = USERSTATE_01::US_PLAY;
        Own().bPlaying = true;
        manager->table.gStep = IS_REG;
    }
    void TearDown() override {
        // The connection ends here, while the server, a member of the fixture, still exists.
        SubGameSocket::End();
        TimeContainer::AllClear();
        FreshDevice::TearDown();
        Input::Clear();
    }

    Hand_01& Own() { return manager->hands[0]; }
    CHECK_ZIVIZED_01& Check() { return manager->_check_zivized; }
    void Give(const std::string& cards) {
        // The exchange leaves the hand empty, so the new cards do not join the old ones.
        for (const auto& card : std::exchange(Own().lHand, {})) card->Park();
        for (const CardFace& face : Deal(cards)) Own().add_card(face, true, 13);
        Own().EnableHandCard(true);
    }
    void OnTable(const std::string& cards) {
        // With no cards given the table stays empty, which means that the own seat leads.
        // Otherwise the pattern is worked out from the cards, so a test need not name it.
        Check().clear();
        if (!cards.empty()) Check().Record(Deal(cards), static_cast<int>(Check().Check_pattern(Deal(cards))));
    }
    std::string Raised() {
        std::string all;
        // Types 1 to 4 become D, C, H and S, the letters that Deal reads; a 0 shows as a question
        // mark. Each card is followed by a space, also the last.
        for (const CardFace& face : Check().lSelect) all += std::to_string(face.No) + "?DCHS"[face.Type] + " ";
        return all;
    }
    // What the player can do now.
    std::string Allowed() {
        // The names come in this fixed order, which the expected strings must follow. A button
        // counts when it is both usable and visible.
        std::string all;
        for (const auto& [name, button] :
             {std::pair("throw ", hud->btnThrow.get()), std::pair("pass ", hud->btnPass.get()),
              std::pair("hint ", hud->btnHint.get()), std::pair("sort ", hud->btnSort.get()),
              std::pair("return ", hud->btnReturn.get()), std::pair("show ", hud->btnShow.get())})
            if (button->Usable() && button->object->Active()) all += name;
        return all + (hud->pQuick->Active() ? "quick" : "");
    }
};

TEST_F(ZivizedHud, ButtonsAllowWhatStepTurnAndSelectionAllow) {
    const struct {
        const char* what;
        GAME_STEP_ZIVIZED step;
        bool turn, automatic;
        // Some rules show when the rows are compared. Sort and return take turns: return is there
        // while cards are raised. Throw and pass do not appear together: 4S under a 9S leaves
        // pass, while 11H, which beats it, leaves throw. Hint goes when no card can win, as
        // against a 2S, and show needs three cards or fewer.
        const char *table, *hand, *raised, *allowed;
    } cases[] = {
        {"the lead can't pass", IS_REG, true, false, "", "3D 4S 5C 6H", "", "hint sort quick"},
        {"it throws", IS_REG, true, false, "", "3D 4S 5C 6H", "4S", "throw hint return quick"},
        {"no such play", IS_REG, true, false, "", "3D 4S 5C 6H", "3D 4S", "hint return quick"},
        {"too low", IS_REG, true, false, "9S", "3D 4S 5C 11H", "4S", "pass hint return quick"},
        {"high enough", IS_REG, true, false, "9S", "3D 4S 5C 11H", "11H", "throw hint return quick"},
        {"nothing beats it", IS_REG, true, false, "2S", "3D 4S 5C 11H", "", "pass sort quick"},
        {"another's turn", IS_REG, false, false, "9S", "3D 4S 5C 11H", "11H", "return quick"},
        {"three cards", IS_REG, false, false, "9S", "3D 4S 5C", "", "sort show quick"},
        {"automatic play", IS_REG, true, true, "", "3D 4S 5C", "", "show "},
        {"first step", IS_FIRST_REG, true, false, "", "3D 4S 5C", "", "hint sort show quick"},
        {"before it", IS_DIVIDE_WAIT, true, false, "", "3D 4S 5C", "", ""},
        {"last step", IS_REJECT_WAIT, false, false, "", "3D", "", "sort show quick"},
        {"after it", IS_GAMEEND, true, false, "", "3D", "", ""},
    };
    for (const auto& is : cases) {
        manager->table.gStep = is.step;
        manager->table._bAuto = is.automatic;
        Own()._bIs_Turn = is.turn;
        Give(is.hand);
        OnTable(is.table);
        Check().lSelect = Deal(is.raised);
        // The order matters to the reading: first the buttons are brought up to date with the new
        // state, then IsReg judges the selection.
        hud->Refresh();
        hud->IsReg();
        EXPECT_EQ(Allowed(), is.allowed) << is.what;
        // Takes the turn's buttons away again, so that the next case does not inherit them.
        hud->SetMyturnBtn(false);
    }
}

TEST_F(ZivizedHud, AQuickButtonGoesThroughItsListAndStartsAgain) {
    Give("3D 4S 5C 6H 7D 8S 9S 10S 2S");
    // The lists are filled by hand, so the test depends on neither the search for combinations nor
    // its order.
    Check().jokboList[CHECK_ZIVIZED_01::kStraights] = {{Deal("8S 7D 6H 5C 4S")}, {Deal("7D 6H 5C 4S 3D")}};
    Check().jokboList[CHECK_ZIVIZED_01::kFlushes] = {{Deal("4S 8S 9S 10S 2S")}};
    hud->GetQuickBtns();
    hud->Refresh();
    // Two kinds have plays, so two buttons stand side by side, 117 apart, and there is no third to
    // tap.
    EXPECT_EQ(hud->quickBtns[0]->object->LocalPosition().x, 351);
    EXPECT_EQ(hud->quickBtns[1]->object->LocalPosition().x, 468);
    EXPECT_FALSE(driver.CanTap("quickBtns2"));
    // Each tap replaces the raised cards by the next play of the list; with two plays the third
    // tap is back at the first.
    for (const char* raised : {"8S 7D 6H 5C 4S ", "7D 6H 5C 4S 3D ", "8S 7D 6H 5C 4S "}) {
        driver.Tap("quickBtns0");
        driver.Frames(15);
        EXPECT_EQ(Raised(), raised);
    }
    driver.Tap("btnReturn");
    driver.Frames(15);
    EXPECT_EQ(Raised(), "");
    manager->table.bReggingCard = true;
    driver.Tap("quickBtns1");
    driver.Frames(2);
    EXPECT_EQ(Raised(), "") << "the own play is still on its way";
}

TEST_F(ZivizedHud, EachButtonAsksTheServerForIt) {
    ASSERT_TRUE(SubGameSocket::Connect("127.0.0.1", server.Port()));
    Give("3D 4S 5C");
    OnTable("3C");
    Own()._bIs_Turn = true;
    hud->Refresh();
    hud->IsReg();
    driver.Tap("btnHint");
    driver.Frames(15);
    // The hint is the lowest card that wins: 3D does not beat 3C, so it is 4S.
    EXPECT_EQ(Raised(), "4S ");
    driver.Tap("btnThrow");
    // The button is blocked at once, before any answer, so that a second tap can't send the play
    // again.
    EXPECT_FALSE(hud->btnThrow->Usable());
    EXPECT_EQ(server.Await<S_41_CARDREG>().stREG.lCARDS.size(), 1u);
    driver.Tap("btnShow");
    server.Await<S_41_VIEW_CARDCNT>();

    // The turn is set again because the throw has used it up.
    Own()._bIs_Turn = true;
    hud->Refresh();
    driver.Tap("btnPass");
    EXPECT_FALSE(hud->btnPass->Usable());
    server.Await<S_41_GAMEPASS>();

    // Automatic play holds back what comes after it until the server has answered.
    driver.Tap("btnAuto");
    EXPECT_EQ(server.Await<S_41_REQ_AUTOSET>().nAUTOSTATE, 1);
    // This tap comes too early and must change nothing: automatic play is still on afterwards.
    driver.Tap("btnAuto");
    driver.Frames(5);
    EXPECT_TRUE(manager->table._bAuto);
    // Takes the place of the server's answer. After it the next tap counts again and asks for 0.
    hud->AutoSet(true);
    driver.Frames(2);
    driver.Tap("btnAuto");
    EXPECT_EQ(server.Await<S_41_REQ_AUTOSET>().nAUTOSTATE, 0);
}

TEST_F(ZivizedHud, ThreeTimesAHandThePlayerShowsHowFewCardsHeHolds) {
    // Two cards, few enough for the show button, so that the count of uses is all that can take it
    // away.
    Give("3D 4S");
    for (int left = 3; left > 0; --left) {
        hud->Refresh();
        EXPECT_TRUE(driver.CanTap("btnShow")) << left;
        hud->HideShowBtnTime(0.5f);
        // Twenty frames must be shorter than the half second of hiding, and the twenty after the
        // check must outlast it.
        driver.Frames(20);
        hud->Refresh();
        EXPECT_FALSE(driver.CanTap("btnShow"));
        driver.Frames(20);
    }
    // The time of hiding is over here as well, but the three uses are spent.
    EXPECT_FALSE(driver.CanTap("btnShow"));
}

}  // namespace
