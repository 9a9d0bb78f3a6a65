/*
 * Lays out a row of cards for the draw, marks who picked which one and keeps track of the best
 * pick. Add fills the row with invisible cards, choice_Start fades them in, and choice_card turns
 * over each pick. The cards that can be clicked are shared with CardManager through lChoice, which
 * has to follow every change of the row. At the end, clear destroys the cards and lets the winning
 * seat show its lead.
 */
#include "games/climbing/seats/choice_sun.h"

#include <algorithm>

#include "games/climbing/events.h"
#include "games/climbing/seats/player.h"
#include "games/climbing/sounds.h"
#include "games/table/layers.h"
#include "ui/anim/cc.h"
#include "ui/anim/ruvo.h"

namespace {

constexpr float kFade = 0.3f, kRow = 40;
constexpr Color kBeaten{0.7f, 0.7f, 0.7f, 1};
constexpr int kArrowDepth = 49;

}  // namespace

void ChoiceSun::Build() {
    Instance = this;
    row_ = Layer({}, TableLayer::kMarks)->object;
    {
        const auto in = In(row_.get());
        ownPick_ = Image({}, "CARD_GLOW", {}, "Table");
        ownPick_->SetDepth(0);
        ownPick_->object->SetActive(false);
        constexpr const char* kArrows[]{"select_arrow_down", "select_arrow_right", "select_arrow_up",
                                        "select_arrow_left"};
        for (int seat = 0; seat < ClimbingPositions::kSeats; ++seat) {
            _lCardBg[seat] = Image({}, kArrows[seat], {}, "Table");
            _lCardBg[seat]->SetDepth(kArrowDepth);
            _lCardBg[seat]->object->SetActive(false);
        }
    }
    pInfo = Layer({0, -172}, TableLayer::kMarks);
    pInfo->SetAlpha(0);
    const auto in = In(pInfo->object);
    Image({}, "PLATE_DARK", {600, 88});
    Paragraph({}, {570, 76}, hint_, Style::kLight);
}

void ChoiceSun::Add(CardFace face, bool bClick) {
    constexpr float kPitch = 150, kFirst = -300;
    auto* card = Object::Make("choice" + std::to_string(_lCard.size()), row_.get())->Add<Card>();
    card->Init(face);
    // The cards stand 150 apart from -300 on, so five of them fill the row symmetrically up to
    // 300.
    card->set_Pos(kFirst + kPitch * static_cast<float>(_lCard.size()), kRow, 0);
    card->spr->SetSize(Card::kWidth, Card::kHeight);
    card->spr->SetAlpha(0);
    card->SetDepth(static_cast<int>(_lCard.size()) + 1);
    card->EnableCollider(bClick);
    _lCard.push_back(card);
    if (bClick) CardManager::Instance->lChoice = _lCard;
}

void ChoiceSun::choice_Start() {
    // -1 means that no card was picked yet, so the first pick becomes the best one without a
    // comparison.
    sunCard = -1;
    bDisplay = true;
    Announce(LeadDrawn{true});
    // The hint is only for a player who can pick; a row that was added without clicks leaves
    // lChoice empty.
    if (!CardManager::Instance->lChoice.empty()) EnalbeInfo(true, kFade);
    const float time = std::max(_time, 0.001f);  // a fade that takes no time would leave the cards invisible
    for (const auto& card : _lCard)
        card->Start(RuvoCoroutines::StartDealyAlphaChange(card->spr, 0, 1, true, time, _delayTime));
}

// In this draw a two is the lowest card.
bool ChoiceSun::Beats(const CardFace& card, const CardFace& best) const {
    // The ace still ranks as 14, so it beats a king, while a two loses to a three. Equal ranks are
    // decided by the suit.
    return RankOrder{.twoDown = true}.Less(best, card);
}

void ChoiceSun::choice_card(int nPos, int nCHOICE, CardFace face) {
    // Seat and card index both address arrays below, so a pick outside of them is dropped.
    if (nPos < 0 || nPos >= ClimbingPositions::kSeats || nCHOICE < 0 || nCHOICE >= static_cast<int>(_lCard.size()))
        return;
    Card& card = *_lCard[nCHOICE];
    card.set_Info(face, true);
    // This state keeps EnableCollider from making the card clickable again.
    card.cardState = CARD_STATE::REG;
    card.EnableCollider(false);
    const Vec3 at = card.object->LocalPosition();
    _lCardBg[nPos]->object->SetLocalPosition(at - Vec3{0, Card::kHeight / 2 + 24});
    _lCardBg[nPos]->object->SetActive(true);
    if (nPos == 0) {
        ownPick_->object->SetLocalPosition(at);
        ownPick_->object->SetActive(true);
    }
    Announce(CardSound::GS_CARDMOVE);
    // A losing pick is dimmed and leaves the best one as it was. After a nine, a king dims the
    // nine and takes the lead; a two that follows is dimmed itself.
    if (sunCard >= 0 && !Beats(face, _lCard[sunCard]->Face())) return card.spr->SetTint(kBeaten);
    if (sunCard >= 0) _lCard[sunCard]->spr->SetTint(kBeaten);
    sunCard = nCHOICE;
    sunPlayer = nPos;
}

// Cards that were already picked stay disabled.
void ChoiceSun::EnableCollider(bool onoff) {
    for (const auto& card : _lCard) card->EnableCollider(onoff && card->cardState != CARD_STATE::REG);
    CardManager::Instance->lChoice = onoff ? _lCard : CardRefs{};
}

void ChoiceSun::EnalbeInfo(bool onoff, float fTime) { CC::AlphaTween(pInfo, onoff, fTime); }

void ChoiceSun::clear() {
    // The row owns these objects, so lChoice is emptied as well, or it would still list destroyed
    // cards.
    for (const auto& card : _lCard) card->object->Destroy();
    _lCard.clear();
    CardManager::Instance->lChoice.clear();
    for (const auto& arrow : _lCardBg) arrow->object->SetActive(false);
    ownPick_->object->SetActive(false);
    EnalbeInfo(false, kFade);
    // Only the first call after choice_Start gets past this line, so a repeated clear neither
    // announces the end again nor shows the lead twice.
    if (!std::exchange(bDisplay, false)) return;
    Announce(LeadDrawn{false});
    if (sunPlayer >= 0) CardPlayer::At(sunPlayer)->DisplaySun(0.5f, 4);
}
