/*
 * Assembles the Susun table by adding the cards, seats, controls, panels, sound and game flow to
 * one root, either in a scene of its own or below a root that exists already.
 */
#include "games/susun/table_scene.h"

#include "core/store/logs.h"
#include "games/susun/flow/game_main.h"
#include "games/susun/ui/sound.h"
#include "games/table/hud/sound_setting.h"
#include "games/table/jackpot/jackpot_plate.h"
#include "games/table/room/packet_queue.h"
#include "games/table/scene_parts.h"
#include "games/table/seat/coin_flight.h"
#include "games/table/winner_show.h"

void AddSusunTable(Object* root) {
    // Resets the shared game state before any part is built, so that the parts don't read values
    // from an earlier table.
    Susun() = {};
    Object* table = MakeTable(root);
    table->Add<PacketQueue>();
    // The cards come before the controls, because UIManager_05 reads CardManager_05::Instance in
    // Refresh, already while it is being built.
    ADD(CardManager_05, root);
    for (int pos = 0; pos < Places_05::kSeats; ++pos) Object::Make("Player_05", root)->Add<Player_05>(pos);
    ADD(CoinFlight, root);
    Object::Make("WinnerShow", root)->Add<WinnerShow>(Vec2{220, 78});  // beside the amounts of the other players
    ADD(UIManager_05, root);
    Object::Make("Jackpot_05", root)
        ->Add<JackpotPlate>(Vec2{262, 306}, Vec2{370, 291}, JackpotRules{.travels = false, .silverBelow = 10});
    Object::Make("Panel_Chat_05", root)->Add<Panel_Chat_05>(Vec2{588, 224}, Vec2{502, 224});
    Object::Make("UserInfoPanel_05", root)->Add<UserInfoPanel_05>(static_cast<int>(BTN_IDX_05::BTN_LIKE), true, true);
    Object::Make("Panel_Guide_05", root)
        ->Add<Panel_Guide_05>(
            std::vector<std::string>{"GUIDE_36_0", "GUIDE_36_1", "GUIDE_36_2", "GUIDE_36_3", "GUIDE_36_4"});
    ADD(SoundSetting, root);
    table->Add<Sound_05>();
    Object::Make("Log")->Add<Log>();
    table->Add<GameMain_05>();
}

void BuildSusunScene() { BuildTableScene(AddSusunTable); }
