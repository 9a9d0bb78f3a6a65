/*
 * Builds the table as a tree of objects below one root. The room is read and the old list of
 * players emptied first; then come the cards, one seat for each chair, and the panels. The sound
 * and the main game component go onto the table object itself at the end. BuildHoldemScene passes
 * this builder on to BuildTableScene.
 */
#include "games/holdem/table_scene.h"

#include "games/holdem/bets/bet_manager.h"
#include "games/holdem/bets/buyin_pad.h"
#include "games/holdem/bets/raise_pad.h"
#include "games/holdem/cards/card_manager.h"
#include "games/holdem/cards/hand_show.h"
#include "games/holdem/cards/position_manager.h"
#include "games/holdem/flow/game_main.h"
#include "games/holdem/ui/auto_panel.h"
#include "games/holdem/ui/card_check.h"
#include "games/holdem/ui/hud.h"
#include "games/holdem/ui/sound.h"
#include "games/table/jackpot/jackpot_plate.h"
#include "games/table/scene_parts.h"
#include "games/table/seat/coin_flight.h"
#include "games/table/seat/seats.h"
#include "games/table/winner_show.h"
#include "ui/anim/action_emoticon.h"

void AddHoldemTable(Object* root) {
    GameMain_03::ReadRoom();
    // The list is static and outlives a table, so seats of an earlier one must be gone before new
    // ones are made.
    Player_03::players.clear();
    Object* table = MakeTable(root);
    // Gives three answers: true for the player's own seat, false for another's, and no value where
    // nobody sits.
    AcEmoCol::Instance()->ownSeat = [](int place) -> std::optional<bool> {
        const TableSeat* seat = Seats::At(place);
        return seat ? std::optional(seat->IsMe()) : std::nullopt;
    };
    ADD(CardManager_03, root);
    ADD(PadFlights_03, root);
    for (int chair = 0; chair < Holdem().nMaxPeople; ++chair) Object::Make("Player_03", root)->Add<Player_03>(chair);
    ADD(WinBanner_03, root);
    ADD(CoinFlight, root);
    Object::Make("WinnerShow", root)->Add<WinnerShow>(PositionManager_03::kBanner + Vec2{0, 20}, 0.6f);
    ADD(BetManager_03, root);
    ADD(RaisePadManager_03, root);
    ADD(UIManager_03, root);
    ADD(CardCheckPanel_03, root);
    ADD(ByInPad_03, root);
    ADD(AutoPanel_03, root);
    Object::Make("JackpotPlate", root)
        ->Add<JackpotPlate>(Vec2{376, 316}, Vec2{478, 296}, JackpotRules{.withResult = true, .countTime = 1});
    Object::Make("Panel_Chat_03", root)->Add<Panel_Chat_03>(Vec2{-426, -246}, Vec2{-344, -246});
    Object::Make("UserInfoPanel_03", root)->Add<UserInfoPanel_03>(static_cast<int>(BTN_IDX_03::BTN_LIKE), false, true);
    Object::Make("Panel_Guide_03", root)
        ->Add<Panel_Guide_03>(std::vector<std::string>{"GUIDE_38_0", "GUIDE_38_1", "GUIDE_38_2"});
    table->Add<Sound_03>();
    // Added last, so that the parts above already exist when the game starts to use them.
    table->Add<GameMain_03>();
}

void BuildHoldemScene() { BuildTableScene(AddHoldemTable); }
