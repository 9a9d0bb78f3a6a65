#include "games/susun/table_scene.h"

#include "app/popup/common_popups.h"
#include "app/popup/ticker.h"
#include "core/store/config.h"
#include "core/text/text_table.h"
#include "engine/device/window.h"
#include "games/susun/flow/game_main.h"
#include "games/susun/ui/sound.h"
#include "games/table/jackpot/jackpot_plate.h"
#include "games/table/room/packet_queue.h"
#include "games/table/seat/coin_flight.h"
#include "ui/anim/action_emoticon.h"
#include "ui/anim/ruvo.h"
#include "ui/anim/small_motions.h"

void AddSusunTable(Object* root) {
    const int language = Config::getInt(CONFIGIDX::LANGUAGE);
    GAMELTEXTUI::Reset(language);
    LTEXTHOLDEM::Reset(language);
    LTEXTTIENLEN::Reset(language);
    Susun() = {};
    Object* table = Object::Make("table", root);
    table->Add<PacketQueue>();
    table->Add<RuvoCoroutines>();
    table->Add<BezierScript>();
    table->Add<AcEmoCol>();
    ADD(CardManager_05, root);
    for (int pos = 0; pos < Places_05::kSeats; ++pos) Object::Make("Player_05", root)->Add<Player_05>(pos);
    ADD(CoinFlight, root);
    ADD(UIManager_05, root);
    Object::Make("Jackpot_05", root)->Add<JackpotPlate>(Vec2{-60, 306}, Vec2{48, 291});
    Object::Make("Panel_Chat_05", root)->Add<Panel_Chat_05>(Vec2{598, 232});
    Object::Make("UserInfoPanel_05", root)->Add<UserInfoPanel_05>(static_cast<int>(BTN_IDX_05::BTN_LIKE));
    Object::Make("Panel_Guide_05", root)
        ->Add<Panel_Guide_05>(
            std::vector<std::string>{"GUIDE_36_0", "GUIDE_36_1", "GUIDE_36_2", "GUIDE_36_3", "GUIDE_36_4"});
    table->Add<Sound_05>();
    table->Add<GameMain_05>();
}

void BuildSusunScene() {
    Object* root = Object::Make("UI Root");
    root->Add<UIRoot>();
    AddSusunTable(root);
    ADD(PANEL_GameScrollMessage, root);
    AddCommonPopups(root);
}
