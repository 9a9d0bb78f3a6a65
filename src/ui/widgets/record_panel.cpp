/*
 * Builds and fills a panel with a player's best hands, wins and losses, and counts by kind of
 * hand. Build creates three hand groups, of which SetInfo shows either the first two or the third
 * alone. SetInfo passes each hand's money and card names to SetHand, which lets SetJokboCard place
 * the cards. The widgets are made once and then reused, so Build has to run before the other
 * methods.
 */
#include "ui/widgets/record_panel.h"

#include <fmt/format.h>

#include <algorithm>
#include <sstream>

#include "core/text/global_functions.h"
#include "ui/widgets/card_sprite.h"

namespace {

constexpr float kMiddle = 132;  // x of the middle of a hand's plate

std::vector<std::string> Names(const std::string& joined) {
    std::vector<std::string> names;
    std::istringstream rest(joined);
    // Empty pieces are dropped, so "A,,B" gives two names.
    for (std::string name; std::getline(rest, name, ',');)
        if (!name.empty()) names.push_back(name);
    return names;
}

}  // namespace

void cUserJokbo::Build() {
    BuildHand(0, {-360, -20});
    BuildHand(1, {-80, -20});
    // Stands midway between the other two, as it is shown in their place.
    BuildHand(2, {-220, -20});
    m_lbGameStatus = Text({-88, -80}, 540, {}, Style::kLight);
    for (int i = 0; i < kKinds; ++i)
        m_lbBestHandCount[i] = Text({340, 108 - 24.f * i}, 160, {}, Style::Right({22, Style::kIvory}));
    // Comes last because it writes to the labels and cards made above.
    Clear();
}

void cUserJokbo::BuildHand(int hand, Vec2 at) {
    m_objBestHand[hand] = Group(at, "hand");
    // Puts what is made below under the hand's group, so that SetInfo can show or hide a hand with
    // one call.
    const auto in = In(m_objBestHand[hand].get());
    Image({kMiddle, 57}, "PLATE_DARK", {264, 168});
    m_lbBestName[hand] = Text({kMiddle, 113}, 240, {}, Style::kLight);
    m_lbBestMoney[hand] = Text({kMiddle, 8}, 240, {}, Style::kMoney);
    for (int i = 0; i < kCards; ++i)
        m_sprBestJokboCard[kCards * hand + i] = Group({})->Add<CardSprite>("Cards", Vec2{32, 44}, NextDepth());
}

// Leaves the line with wins and losses, and the choice of visible hands, as they are.
void cUserJokbo::Clear() {
    for (int hand = 0; hand < 3; ++hand) {
        SetJokboCard(hand, {});
        m_lbBestMoney[hand]->SetText("-");
        m_lbBestName[hand]->SetText("-");
    }
    for (const auto& count : m_lbBestHandCount) count->SetText("");
}

void cUserJokbo::SetInfo(const st00_GAMERECORD01& info) {
    const bool alone = info.szGAMECODE == "01";
    // True for the third hand if it stands alone, and for the first two otherwise.
    for (int hand = 0; hand < 3; ++hand) m_objBestHand[hand]->SetActive(alone == (hand == 2));
    SetHand(alone ? 2 : 1, cGlobalFunctions::Get_INT64(info.nBESTWINMONEY_H, info.nBESTWINMONEY_L),
            LTEXTUIIDX::T_BESTGOLD, info.szBESTWINMONEYJOKBO);
    if (!alone)
        SetHand(0, cGlobalFunctions::Get_INT64(info.nBESTJOKBOMONEY_H, info.nBESTJOKBOMONEY_L), LTEXTUIIDX::T_PLUSGOLD,
                info.szBESTJOKBOMONTH);

    // Every game that wasn't won counts as lost: 10 games with 4 wins give 4 and 6. A total below
    // the wins gives 0 instead of a negative number.
    const int won = info.nWINGAMECOUNT, lost = std::max(0, info.nTOTALGAMECOUNT - won);
    m_lbGameStatus->SetText(
        fmt::format("{} {} / {} {}", won, TextOf(LTEXTUIIDX::T_WIN), lost, TextOf(LTEXTUIIDX::T_LOSE)));
    // The list may be shorter or longer than the ten rows. Rows without an entry keep their text,
    // and surplus entries are ignored.
    const size_t kinds = std::min(info.lJOKBOCOUNTLIST.size(), m_lbBestHandCount.size());
    for (size_t i = 0; i < kinds; ++i)
        m_lbBestHandCount[kKinds - 1 - i]->SetText(cGlobalFunctions::GetSeptString(info.lJOKBOCOUNTLIST[i]));
}

void cUserJokbo::SetHand(int hand, int64_t money, LTEXTUIIDX name, const std::string& cards) {
    // Without a win the card names are ignored too, so no cards from an earlier record stay
    // visible.
    const bool none = money < 1;
    m_lbBestName[hand]->SetText(TextOf(none ? LTEXTUIIDX::M_NO_LIST_SAFE_INFOS : name));
    m_lbBestMoney[hand]->SetText(none ? "-" : cGlobalFunctions::GetMoneyString(money, m_lbBestMoney[hand].get()));
    SetJokboCard(hand, none ? std::vector<std::string>{} : Names(cards));
}

void cUserJokbo::SetJokboCard(int nHand, const std::vector<std::string>& arrStrCardName) {
    // The start depends on the number of cards, to keep the row near the middle: three cards stand
    // at 98, 132 and 166.
    constexpr float kStarts[] = {kMiddle, 113, 98, 79, 64}, kStep = 34;
    const int count = std::min(kCards, static_cast<int>(arrStrCardName.size()));
    for (int i = 0; i < kCards; ++i) {
        const auto& card = m_sprBestJokboCard[kCards * nHand + i];
        card->object->SetActive(i < count);
        // Also keeps an empty hand from reading `kStarts` at -1, since the lookup is reached only
        // with at least one card.
        if (i >= count) continue;
        card->object->SetLocalPosition({kStarts[count - 1] + kStep * static_cast<float>(i), 63});
        card->SetSprite(arrStrCardName[i]);
    }
}
