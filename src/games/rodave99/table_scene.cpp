/*
 * Puts the Rodave99 table together by adding its views below one root object. The room is read and
 * the old seats are dropped first, then come the views, and last the sounds and the game's flow,
 * which sit on the table object itself.
 */
#include "games/rodave99/table_scene.h"

#include "core/text/tables/rodave99.h"
#include "games/rodave99/bets/bet_manager.h"
#include "games/rodave99/bets/pot.h"
#include "games/rodave99/bones/card_manager_ui.h"
#include "games/rodave99/flow/game_main.h"
#include "games/rodave99/seats/mix_button.h"
#include "games/rodave99/shows/hand_banner.h"
#include "games/rodave99/shows/mix_timer.h"
#include "games/rodave99/shows/shuffle.h"
#include "games/rodave99/sound.h"
#include "games/rodave99/ui/history.h"
#include "games/rodave99/ui/hud.h"
#include "games/table/hud/guide_panel.h"
#include "games/table/hud/profile_panel.h"
#include "games/table/hud/table_chat.h"
#include "games/table/jackpot/jackpot_plate.h"
#include "games/table/scene_parts.h"
#include "games/table/seat/coin_flight.h"
#include "games/table/winner_show.h"
#include "protocol/room/buttons.h"

void AddRodave99Table(Object* root) {
    LTEXTRODAVE99::Reset();
    Rodave99GameMain::ReadRoom();
    // The list is static and would otherwise carry seats over from an earlier table.
    PlayerUI::players.clear();
    Object* table = MakeTable(root);
    ADD(CardManagerUI, root);
    Object::Make("PadFlights", root)->Add<PadFlights>("Rodave99");
    ADD(Pot_39, root);
    ADD(GoldFlights, root);
    // One seat for each chair, numbered from 0, so nMaxPeople must already hold the size of this
    // room.
    for (int chair = 0; chair < Rodave99().nMaxPeople; ++chair) Object::Make("PlayerUI", root)->Add<PlayerUI>(chair);
    ADD(MixButton, root);
    ADD(CoinFlight, root);
    ADD(BetManager, root);
    ADD(Rodave99GameButton, root);
    ADD(PANEL_HISTORY, root);
    ADD(CARD_SHUFFLE_DIVIDE, root);
    ADD(Panel_MixTimer, root);
    ADD(HandBanners, root);
    ADD(WinnerShow, root);
    Object::Make("JackPot", root)->Add<JackpotPlate>(Vec2{376, 316}, Vec2{478, 296});
    Object::Make("Panel_Chat", root)->Add<TableChat>(Vec2{-590, -246}, Vec2{-508, -246});
    Object::Make("UserInfoPanel", root)->Add<ProfilePanel>(static_cast<int>(BTN_IDX_RODAVE99::BTN_LIKE));
    Object::Make("Panel_Guide", root)->Add<GuidePanel>(std::vector<std::string>{"GUIDE_39_0", "GUIDE_39_1"});
    table->Add<Sound>();
    // Added last, when the views above have already been added.
    table->Add<Rodave99GameMain>();
}

// Hands the builder over as a function, and BuildTableScene supplies the root.
void BuildRodave99Scene() { BuildTableScene(AddRodave99Table); }
