/*
 * Puts the Zivized table together below a root object, for four seats or for the duel. The shared
 * table object carries the packet queue, the cards, the sounds and the game's flow, while seats,
 * effects and panels become objects of their own below the root. `IsFourSeatTable` decides the
 * rules, the winner's show and the guide's last page.
 */
#include "games/zivized/table_scene.h"

#include "games/table/jackpot/jackpot_plate.h"
#include "games/table/room/input_queue.h"
#include "games/table/room/packet_queue.h"
#include "games/table/scene_parts.h"
#include "games/table/seat/coin_flight.h"
#include "games/table/winner_show.h"
#include "games/zivized/flow/game_main.h"
#include "games/zivized/names.h"
#include "games/zivized/seats/mission.h"
#include "games/zivized/ui/card_score.h"
#include "games/zivized/ui/hud.h"
#include "games/zivized/ui/sound.h"

void AddZivizedTable(Object* root) {
    Object* table = MakeTable(root);
    table->Add<PacketQueue>();
    // The duel check is switched on for any table without four seats, before the seats and views
    // below are made.
    table->Add<CardManager_01>()->table.CheckDuel = !IsFourSeatTable();
    table->Add<PlayShow_01>();
    for (int seat = 0; seat < PositionManager_01::kSeats; ++seat) Object::Make("Player_01", root)->Add<Player_01>(seat);
    ADD(ChoiceSun_01, root);
    ADD(Mission_01, root);
    ADD(CardWinEff_01, root);
    ADD(CoinFlight, root);
    if (IsFourSeatTable())
        ADD(WinnerShow, root);
    else
        AddDuelsWinner(root);
    ADD(SPJokbo_01, root);
    ADD(ResultPenalty_01, root);
    ADD(CardScore_01, root);
    ADD(UIManager_01, root);
    ADD(JackpotPlate, root);
    Object::Make("Panel_Chat_01", root)->Add<Panel_Chat_01>(Vec2{506, 312});
    Object::Make("UserInfoPanel_01", root)->Add<UserInfoPanel_01>(static_cast<int>(BTN_IDX_01::BTN_LIKE));
    // The duel's guide has a different last page.
    Object::Make("Panel_Guide_01", root)
        ->Add<Panel_Guide_01>(std::vector<std::string>{"GUIDE_41_0", "GUIDE_41_1", "GUIDE_41_2",
                                                       IsFourSeatTable() ? "GUIDE_41_3" : "GUIDE_40_3"});
    table->Add<Sound_01>();
    // Added last, when the seats and views above already exist.
    table->Add<GameMain_01>();
}

void BuildZivizedScene() { BuildTableScene(AddZivizedTable); }
