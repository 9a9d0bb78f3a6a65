/*
 * Adds to the shared mission panel a title in the chosen language and, beside it, a list of plays
 * with their multipliers. Build makes both once. OnStart then settles whether missions are active,
 * which decides the title, and shows the list only in a duel with missions.
 */
#include "games/zivized/seats/mission.h"

#include "core/state/global_infos.h"
#include "core/text/language.h"
#include "core/text/tables/holdem.h"
#include "core/text/tables/zivized.h"
#include "games/table/layers.h"
#include "net/record/packet_tracker.h"

namespace {

using enum MISSION_TYPE_ZIVIZED;

constexpr Vec2 kPatterns{-513, 44};

}  // namespace

void Mission_01::Build() {
    Instance = this;
    // The base goes first, because the title is placed in its panel.
    Mission::Build();
    BuildPatterns();
    const auto in = In(missionPanel->object);
    sprTitle = Image({35, 25}, "", {130, 34}, "Zivized");
}

std::string Mission_01::TextFor(MISSION_TYPE_ZIVIZED type) const {
    // The texts lie one past the types: type 3 has text 4.
    return TextOf(static_cast<LTEXTTIENLENIDX>(static_cast<int>(type) + 1));
}

// Builds the list of the plays and their multipliers.
void Mission_01::BuildPatterns() {
    jokboInfoPenal = Layer(kPatterns, TableLayer::kSeats);
    const auto in = In(jokboInfoPenal->object);
    Image({}, "PLATE_DARK", {230, 236});
    Ref<Sprite> title = Image({0, 90}, "", {160, 36}, "Zivized");
    InEveryLanguage([title] { title->SetSprite(InLanguage("Mission_Title", Ending::kSmall)); });
    using enum LTEXTHOLDEMIDX;
    constexpr std::pair<MISSION_TYPE_ZIVIZED, LTEXTHOLDEMIDX> kPlays[]{
        {M_T_PAIR, T_JOKBO_ONEPAIR}, {M_T_TRIPLE, T_JOKBO_TRIPLE},       {M_T_STRAIGHT, T_JOKBO_STRAIGHT},
        {M_T_FLUSH, T_JOKBO_FLUSH},  {M_T_FULLHOUSE, T_JOKBO_FULLHOUSE}, {M_T_QUADRUPLE, T_JOKBO_POKER}};
    // Six rows, 28 apart, run from 50 down to -90; a further play would need a taller plate.
    float y = 50;
    for (const auto& [mission, name] : kPlays) {
        Text({-104, y}, 170, name, Style::Left({18, Style::kIvory}));
        Text({104, y}, 34, "x" + std::to_string(MultiplierOf(mission)), Style::Right({20, Style::kGold, "bold"}));
        y -= 28;
    }
}

void Mission_01::OnStart() {
    const auto& channel = cGlobalInfos::_g_pacGameChannel;
    // Without a channel missions count as active, and option 1 turns them off. If the tracker may
    // issue, the flag keeps the value it already has.
    if (!PacketTracker::IsExistsAndEnableToIssue()) _bMission_Active = !channel || channel->nOPTIONIDX != 1;
    // The flag is read each time the language changes, so the title follows its current value.
    InEveryLanguage([this] {
        sprTitle->SetSprite(InLanguage(_bMission_Active ? "LABEL_MISSION" : "LABEL_MISSION_NO", Ending::kSmall));
    });
    jokboInfoPenal->object->SetActive(Table().CheckDuel && _bMission_Active);
}
