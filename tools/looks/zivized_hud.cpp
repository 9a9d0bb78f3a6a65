/*
 * Shows the controls around the player's hand: buttons, hints, the menu, messages and questions.
 * Only the opening and the sitting go through the server; Sit then sets cards, turn and step
 * directly and returns the controls. Each set-up starts with Sit and then taps, opens or changes
 * something. Where the state changes afterwards, Refresh has to follow, so that the controls show
 * it.
 */
#include "engine/scene/world.h"
#include "games/table/jackpot/jackpot_plate.h"
#include "games/zivized/cards/card_manager.h"
#include "games/zivized/seats/mission.h"
#include "games/zivized/ui/hud.h"
#include "tests/games/zivized/zivized_stage.h"
#include "tools/looks/looks.h"

namespace {

// Opens a table at the player's turn, with `hand` as the player's cards.
UIManager_01& Sit(Driver& driver, const std::string& hand, const char* gameCode = "41") {
    Server::Open(World::Find("UI Root"), gameCode);
    driver.Frames(2);
    Server::Sit();
    CardManager_01& manager = *CardManager_01::Instance;
    UIManager_01& hud = *UIManager_01::Instance;
    for (Hand_01& one : manager.hands) {
        // An empty id marks a seat that nobody has taken, so the same loop serves the tables for
        // four and for two.
        if (one.szID.empty()) continue;
        Player_01::players[one.pos]->PlayerStateSetting(static_cast<int>(USERSTATE_01::US_PLAY));
        // The others get thirteen default faces, while the player's list may be shorter: two cards
        // in FewCards and none in Waiting. add_card is told the size of that same list.
        const CardList cards = one.pos ? CardList(13) : Deal(hand);
        for (const CardFace& face : cards) one.add_card(face, true, static_cast<int>(cards.size()));
    }
    driver.Run(1.6);
    // Step, enabled cards and turn are set before the controls are refreshed below, which would
    // otherwise show them as they are outside the player's turn.
    manager.table.gStep = GAME_STEP_ZIVIZED::IS_REG;
    manager.hands[0].EnableHandCard(true);
    manager.hands[0]._bIs_Turn = true;
    // Gets the same cards as the hand, so that the patterns it finds are ones the player can lay.
    manager._check_zivized.SetJokboList(Deal(hand));
    hud.GetQuickBtns();
    hud.Refresh();
    hud.IsReg();
    Mission_01::Instance->Init(MISSION_TYPE_ZIVIZED::M_T_FLUSH, 0, -1);
    return hud;
}

// Holds a pair of fours, three sevens, a run from 3 to 7 and six spades, so pairs, threes and
// hands of five can all be made from it.
const std::string kHand = "3D 4S 4H 5C 6D 7H 7S 7C 11D 12S 13S 1S 2S";

void Play(Driver& driver, const std::string& cards, PT_ZIVIZED pattern) {
    CardRefs play;
    // Position 2 is taken at the table for two as well, so Duel can use this too.
    for (const CardFace& face : Deal(cards)) play.push_back(CardManager_01::Instance->hands[2].get_card(face, true));
    PlayShow_01::Instance->reg_Card(play, static_cast<int>(pattern), 0, {0.25f, 0.05f, 0.15f}, true);
    driver.Run(0.7);
}

void Lead(Driver& driver) { Sit(driver, kHand); }

void Answer(Driver& driver) {
    UIManager_01& hud = Sit(driver, kHand);
    Play(driver, "3S 4D 5H 6C 7D", PT_ZIVIZED::PT_STRAIGHT);
    // The straight on the table limits what may be played, so the controls are brought up to date
    // before the hint is asked for.
    hud.Refresh();
    driver.Tap("btnHint");
}

void Duel(Driver& driver) {
    Sit(driver, kHand, "40");
    JackpotPlate::Instance->SetJackpotOpen(0, 5'432'100, "", 0, kNoSeat);
    Play(driver, "3S 4D 5H 6C 7D", PT_ZIVIZED::PT_STRAIGHT);
}

void Auto(Driver& driver) {
    Sit(driver, kHand);
    driver.Tap("btnAuto");
    driver.Tap("btnLock");
    UIManager_01::Instance->SetNo2Down(true);
    UIManager_01::Instance->ShowNo2Down(true);
}

void FewCards(Driver& driver) { Sit(driver, "3D 4S"); }

void Menu(Driver& driver) {
    Sit(driver, kHand);
    // The chat lines arrive before the menu is opened. Names and texts carry their colour and bold
    // marks in brackets.
    Announce(ChatLineAdded{"[FFC000][b]budi[/b][-]", "[FFFFFF]Good luck, all of you at this table![-]", {}});
    Announce(ChatLineAdded{"[EEEEEE][b]sari[/b][-]", "[FFFFFF]Thanks![-]", {}});
    driver.Tap("menuBtn");
}

void Phrases(Driver& driver) {
    Sit(driver, kHand);
    driver.Tap("MacroBtnClick");
}

void Waiting(Driver& driver) {
    UIManager_01& hud = Sit(driver, "");
    // Sit has made the player part of the hand. This takes it back, so that the seat is taken but
    // waits for the next hand.
    Player_01::players[0]->Hand().bPlaying = false;
    Player_01::players[0]->sitState = USERSTATE_01::US_SIT;
    hud.Refresh();
}

// With the member function as a template argument, each dialog becomes a plain function of the
// driver. The call works because Sit returns an object that is also a TableHud.
template <void (TableHud::*open)(bool)>
void Dialog(Driver& driver) {
    (Sit(driver, kHand).*open)(true);
}

void Message(Driver& driver) {
    Sit(driver, kHand).PublicMsgOnoff(true, "Notice", "This table closes in ten minutes. Finish your hand in peace.");
}

template <void (CardHud::*show)(bool)>
void Ask(Driver& driver) {
    UIManager_01& hud = Sit(driver, kHand);
    // The waiting message and the ante effect are already on when the question opens, so the
    // picture shows how they lie together.
    hud.GameWaitMsgOnOff(true);
    GameMain_01::Instance->AntiEffOn();
    (hud.*show)(true);
}

const Looks hud{{"zivized_hud_lead", Lead, 0.3},
                {"zivized_hud_answer", Answer, 0.6},
                {"zivized_hud_duel", Duel, 0.3},
                {"zivized_hud_auto", Auto, 0.8},
                {"zivized_hud_few", FewCards, 0.3},
                {"zivized_hud_menu", Menu, 0.5},
                {"zivized_hud_phrases", Phrases, 0.3},
                {"zivized_hud_waiting", Waiting, 0.3},
                {"zivized_hud_shop", Dialog<&TableHud::GoShopRegMsgOnoff>, 0.5},
                {"zivized_hud_leave", Dialog<&TableHud::FoldOutMsgOnoff>, 0.5},
                {"zivized_hud_standup", Ask<&CardHud::FoldStandUpMsgOnoff>, 0.5},
                {"zivized_hud_closes", Ask<&CardHud::AutoCloseMsgOnoff>, 0.5},
                {"zivized_hud_lost", Dialog<&TableHud::DisconnectMsgOnoff>, 0.5},
                {"zivized_hud_away", Dialog<&TableHud::SetAfkPopUp>, 0.5},
                {"zivized_hud_message", Message, 0.5}};

}  // namespace
