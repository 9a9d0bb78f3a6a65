/*
 * Runs the draw for the lead, from laying out the cards to showing who won. Add builds the row,
 * choice_Start fades it in, choice_card turns up each pick and compares it with the best so far,
 * and clear removes the row and marks the winner's seat. The best pick is kept between calls as an
 * index into the row and a seat. The card manager's lChoice holds the row only while the player
 * may pick from it.
 */
#include "games/zivized/seats/choice_sun.h"

#include "games/table/layers.h"
#include "games/zivized/seats/player.h"
#include "games/zivized/table_events.h"
#include "games/zivized/table_sounds.h"
#include "ui/anim/cc.h"
#include "ui/anim/ruvo.h"

namespace {

constexpr float kFade = 0.3f, kRow = 40;
constexpr Color kBeaten{0.7f, 0.7f, 0.7f, 1};
constexpr int kArrowDepth = 49;

}  // namespace

void ChoiceSun_01::Build() {
    Instance = this;
    row_ = Layer({}, TableLayer::kMarks)->object;
    {
        const auto in = In(row_.get());
        ownPick_ = Image({}, "CARD_GLOW", {}, "Table");
        ownPick_->SetDepth(0);
        ownPick_->object->SetActive(false);
        constexpr const char* kArrows[]{"select_arrow_down", "select_arrow_right", "select_arrow_up",
                                        "select_arrow_left"};
        // The arrows are listed in the order of the seats, from seat 0 with the one pointing down,
        // so the list needs an entry for each seat.
        for (int seat = 0; seat < PositionManager_01::kSeats; ++seat) {
            _lCardBg[seat] = Image({}, kArrows[seat], {}, "Table");
            _lCardBg[seat]->SetDepth(kArrowDepth);
            _lCardBg[seat]->object->SetActive(false);
        }
    }
    pInfo = Layer({0, -160}, TableLayer::kMarks);
    pInfo->SetAlpha(0);
    const auto in = In(pInfo->object);
    Image({}, "PLATE_DARK", {560, 56});
    Text({}, 530, LTEXTTIENLENIDX::T_SELECT_SUN, Style::kLight);
}

void ChoiceSun_01::Add(CardFace face, bool bClick) {
    // Five cards stand at -300, -150, 0, 150 and 300, which centres the row.
    constexpr float kPitch = 150, kFirst = -300;
    auto* card = Object::Make("choice" + std::to_string(_lCard.size()), row_.get())->Add<Card_01>();
    card->Init(face);
    card->set_Pos(kFirst + kPitch * static_cast<float>(_lCard.size()), kRow, 0);
    card->spr->SetSize(Card_01::kWidth, Card_01::kHeight);
    card->spr->SetAlpha(0);
    // Depths start at 1, above the glow of the own pick at 0 and, in a short row, below the arrows
    // at 49.
    card->SetDepth(static_cast<int>(_lCard.size()) + 1);
    card->EnableCollider(bClick);
    _lCard.push_back(card);
    // The whole row is copied again after each card, so the manager's list does not lag behind.
    if (bClick) CardManager_01::Instance->lChoice = _lCard;
}

void ChoiceSun_01::choice_Start() {
    // With -1 the first pick becomes the best without a comparison.
    sunCard = -1;
    bDisplay = true;
    Announce(LeadDrawn{true});
    // The request to pick appears only if the player has cards to pick from.
    if (!CardManager_01::Instance->lChoice.empty()) EnalbeInfo(true, kFade);
    for (const auto& card : _lCard)
        card->Start(RuvoCoroutines::StartDealyAlphaChange(card->spr, 0, 1, true, _time, _delayTime));
}

// Here a two is the lowest card.
bool ChoiceSun_01::Beats(const CardFace& card, const CardFace& best) const {
    // The best card goes first, so this asks whether it ranks below the new one. An equal card
    // does not beat it, and the earlier pick keeps the lead.
    return RankOrder{.twoDown = true}.Less(best, card);
}

void ChoiceSun_01::choice_card(int nPos, int nCHOICE, CardFace face) {
    if (nPos < 0 || nPos >= PositionManager_01::kSeats || nCHOICE < 0 || nCHOICE >= static_cast<int>(_lCard.size()))
        return;
    Card_01& card = *_lCard[nCHOICE];
    card.set_Info(face, true);
    const Vec3 at = card.object->LocalPosition();
    // The arrow sits 24 above the lower edge of the card.
    _lCardBg[nPos]->object->SetLocalPosition(at - Vec3{0, Card_01::kHeight / 2 - 24});
    _lCardBg[nPos]->object->SetActive(true);
    if (nPos == 0) {
        ownPick_->object->SetLocalPosition(at);
        ownPick_->object->SetActive(true);
    }
    Announce(SOUNDIDX_01::GS_CARDMOVE);
    // For picks that rank low, high, middle, the first turns grey when the second comes, and the
    // third turns grey at once, so only the second stays white.
    if (sunCard >= 0 && !Beats(face, _lCard[sunCard]->Face())) return card.spr->SetTint(kBeaten);
    if (sunCard >= 0) _lCard[sunCard]->spr->SetTint(kBeaten);
    sunCard = nCHOICE;
    sunPlayer = nPos;
}

void ChoiceSun_01::EnableCollider(bool onoff) {
    for (const auto& card : _lCard) card->EnableCollider(onoff);
    // An empty list leaves the manager nothing to choose from, even though the cards are still on
    // the table.
    CardManager_01::Instance->lChoice = onoff ? _lCard : CardRefs{};
}

void ChoiceSun_01::EnalbeInfo(bool onoff, float fTime) { CC::AlphaTween(pInfo, onoff, fTime); }

void ChoiceSun_01::clear() {
    for (const auto& card : _lCard) card->object->Destroy();
    _lCard.clear();
    // Both lists are emptied along with the cards, so that neither keeps a destroyed one.
    CardManager_01::Instance->lChoice.clear();
    for (const auto& arrow : _lCardBg) arrow->object->SetActive(false);
    ownPick_->object->SetActive(false);
    EnalbeInfo(false, kFade);
    // Clearing may happen several times, also without a draw. Taking the flag down here lets the
    // end of a draw be announced just once.
    if (!std::exchange(bDisplay, false)) return;
    Announce(LeadDrawn{false});
    if (sunPlayer >= 0) Player_01::players[sunPlayer]->DisplaySun(0.5f, 4);
}
