/*
 * Puts the domino table together from its parts. AddDominoTable resets the texts, makes the table
 * object and then adds the board, the hands, the seats and the panels below the root.
 * BuildDominoScene hands the same function to BuildTableScene, so a new scene and an existing root
 * get the same table.
 */
#include "games/domino/table_scene.h"

#include "core/text/tables/domino.h"
#include "games/domino/flow/game_main.h"
#include "games/domino/ui/choice.h"
#include "games/domino/ui/hud.h"
#include "games/domino/ui/jackpot.h"
#include "games/domino/ui/sound.h"
#include "games/table/room/packet_queue.h"
#include "games/table/scene_parts.h"
#include "games/table/seat/coin_flight.h"
#include "games/table/winner_show.h"

void AddDominoTable(Object* root) {
    DOMINOLTEXTUI::Reset();
    Object* table = MakeTable(root);
    table->Add<PacketQueue>();
    ADD(BoneCenterArray_37, root);
    ADD(CardManager_37, root);
    // Each seat gets its number on creation, because it uses it as an index while it is built.
    for (int seat = 0; seat < SeatPlaces::kSeats; ++seat) Object::Make("Player_37", root)->Add<Player_37>(seat);
    ADD(Panel_SunChoice_37, root);
    ADD(CoinFlight, root);
    ADD(WinnerShow, root);
    ADD(UIManager_37, root);
    ADD(Jackpot_37, root);
    Object::Make("Panel_Chat_37", root)->Add<TableChat>(Vec2{584, -219}, Vec2{498, -304});
    Object::Make("UserInfoPanel_37", root)->Add<ProfilePanel>(static_cast<int>(BTN_IDX_37::BTN_LIKE));
    Object::Make("Panel_Guide_37", root)
        ->Add<GuidePanel>(std::vector<std::string>{"GUIDE_37_0", "GUIDE_37_1", "GUIDE_37_2", "GUIDE_37_3"});
    ADD(SoundSetting, root);
    table->Add<Sound_37>();
    // The game's flow is added last, when the parts above have been added.
    table->Add<GameMain_37>();
}

void BuildDominoScene() { BuildTableScene(AddDominoTable); }
