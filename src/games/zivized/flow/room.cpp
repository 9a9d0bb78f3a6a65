/*
 * Builds the room's scene and the texts that describe the room. Build attaches the flows for play,
 * hand end and jackpot to the table of packet handlers, starts listening, and then lays the cloth.
 * OnRoom fills the line of stake and rule, which BuildCloth must have made by then. A duel gets
 * its own background and title.
 */
#include <algorithm>

#include "core/text/global_functions.h"
#include "core/text/tables/zivized.h"
#include "games/table/layers.h"
#include "games/table/room/packet_queue.h"
#include "games/table/room/room_link.h"
#include "games/zivized/flow/game_main.h"
#include "games/zivized/ui/hud.h"

namespace {

// Below 100 the amount is shown in full with S; from there on in whole hundreds with G, so 250
// becomes 2G.
std::string GetRoomAnti(int64_t money) {
    return money < 100 ? std::to_string(money) + "S"
                       : "[FFC937]" + cGlobalFunctions::GetSeptString(money / 100) + "G[-]";
}

// Returns the rule of the room; one with missions has a colour of its own.
std::string GetInfoText() {
    // The options count from 1, so option 1 lands on T_OPTION_DEFALUT itself.
    constexpr int kBeforeRules = static_cast<int>(LTEXTTIENLENIDX::T_OPTION_DEFALUT) - 1;
    const std::string rule = LTEXTTIENLEN::get(kBeforeRules + Table().nRuleCardOption);
    // The wording decides, not the option number: a translation with neither word gets the plain
    // colour.
    const bool missions = rule.find("Misi") != rule.npos || rule.find("Mission") != rule.npos;
    return (missions ? "[00FFF4]" : "[FFE63C]") + rule;
}

}  // namespace

GameMain_01::GameMain_01() : ClimbingMain({EGAMELIST::GAME40_TIENLEN11, EGAMELIST::GAME41_TIENLEN}) {}

void GameMain_01::Build() {
    using enum CARD_TYPE_ZIVIZED;
    Instance = this;
    object->Add<PlayFlow_01>(m_evtFuncDic);
    end_ = object->Add<HandEnd_01>(m_evtFuncDic);
    jackpot_ = object->Add<JackpotFlow>(m_evtFuncDic,
                                        JackpotFlow::Ways{{static_cast<int>(TY_SPADE), static_cast<int>(TY_CLOVER),
                                                           static_cast<int>(TY_DIA), static_cast<int>(TY_HEART)}});
    HearTheRoom();
    HearTheHand();
    BuildCloth();
}

void GameMain_01::BuildCloth() {
    const auto in = In(Layer({}, TableLayer::kCloth)->object);
    const bool duel = Table().CheckDuel;
    BG = Photo({}, {1600, 1200}, duel ? "Textures/TABLE_40" : "Textures/TABLE_41");
    const auto atEdge = In(Held({-1, 1}));
    spr_title = Image({-516, 328}, duel ? "TITLEGAME_ZivizedSolo" : "TITLEGAME_Zivized", {224, 43}, "Zivized");
    lbRoomInfos = Text({-500, 287}, 260, {}, Style::kLight);
    BuildAntiEff({-500, 287});
}

void GameMain_01::OnRoom() {
    InEveryLanguage([this] { lbRoomInfos->SetText(GetRoomAnti(Table().stAnte) + "   " + GetInfoText()); });
}

// Parts of a hundred are dropped: 2550 becomes 25G.
std::string GameMain_01::MoneyTostrComma(int64_t money) {
    return cGlobalFunctions::GetSeptString(money / 100) + (money >= 100 ? "G" : "");
}
