/*
 * Puts the table for two together below one root. Cards, plays, packets, sound and game flow are
 * components of the object that MakeTable returns, while seats, panels and effects hang below the
 * root as parts of their own. Some parts find each other through static members such as
 * UIManager_02::Instance, so a part can be reached only after it has been added.
 */
#include "games/tienlen_solo/table_scene.h"

#include "core/text/language.h"
#include "core/text/tables/tienlen_solo.h"
#include "games/climbing/seats/choice_sun.h"
#include "games/climbing/shows/result_penalty.h"
#include "games/climbing/shows/special_hand.h"
#include "games/table/hud/profile_panel.h"
#include "games/table/hud/table_chat.h"
#include "games/table/jackpot/jackpot_plate.h"
#include "games/table/room/packet_queue.h"
#include "games/table/scene_parts.h"
#include "games/table/seat/coin_flight.h"
#include "games/table/winner_show.h"
#include "games/tienlen_solo/flow/game_main.h"
#include "games/tienlen_solo/seats/mission.h"
#include "games/tienlen_solo/ui/guide.h"
#include "games/tienlen_solo/ui/sound.h"

void AddTienlenSoloTable(Object* root) {
    // Comes first, because several parts below are given entries of this text table.
    LTEXTTIENLENSOLO::Reset();
    Object* table = MakeTable(root);
    table->Add<PacketQueue>();
    table->Add<CardManager_02>();
    table->Add<PlayShow>(PlayShow::Places{.single = {0, -20},
                                          .few = {0, -20},
                                          .left = 30,
                                          .fan = -800,
                                          .lastSpecial = IMAGE_IDX_01::REG_SP_STCARD_3,
                                          .yieldsLate = true});
    // Each seat enters itself in Player_02::players under this number, and the HUD takes number 0
    // as the player's own.
    for (int seat = 0; seat < ClimbingPositions::kSeats; ++seat) Object::Make("Player_02", root)->Add<Player_02>(seat);
    Object::Make("ChoiceSun_02", root)->Add<ChoiceSun>(LTEXTTIENLENSOLOIDX::T_SELECT_SUN);
    ADD(Mission_02, root);
    Object::Make("CardWinEff", root)->Add<CardWinEff>(true);
    ADD(CoinFlight, root);
    WinnerShow* winner = AddDuelsWinner(root);
    winner->youWin = LTEXTTIENLENSOLOIDX::T_YOUWIN;
    winner->otherWins = LTEXTTIENLENSOLOIDX::T_OTHERWINS;
    Object::Make("SPJokbo_02", root)
        ->Add<SPJokbo>(SPJokbo::Title{InLanguage("13STRAIGHT", Ending::kSolo) + "_", "Solo"},
                       SPJokbo::Title{InLanguage("13STRAIGHT_FLUSH", Ending::kSolo) + "_", "Solo"});
    // A penalty's tag stays long enough to be read before it is counted.
    Object::Make("ResultPenalty", root)
        ->Add<ResultPenalty>(ResultPenalty::Ways{
            {.moveSpeed = 0.2f, .alphaChangeSpeed = 0.3f, .rollingSpeed = 0.5f, .moveDelayTime = 0.65f},
            0.2f,
            CardSound::GS_PENALTY_MOVE});
    // Made before the chat panel whose button it needs, which is why it looks that button up in
    // OnStart and not in Build.
    ADD(UIManager_02, root);
    ADD(JackpotPlate, root);
    Object::Make("Panel_Chat_02", root)->Add<TableChat>(Vec2{506, 312});
    Object::Make("UserInfoPanel_02", root)->Add<ProfilePanel>(static_cast<int>(BTN_IDX_01::BTN_LIKE));
    ADD(Panel_Guide_02, root);
    table->Add<Sound_02>();
    // Added last, so that the seats, the HUD and the panels exist before the game flow does.
    table->Add<GameMain_02>();
}

// Passed as a function, because the table needs a root to hang from.
void BuildTienlenSoloScene() { BuildTableScene(AddTienlenSoloTable); }
