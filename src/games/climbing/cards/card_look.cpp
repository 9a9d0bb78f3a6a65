/*
 * Builds a card's widgets and changes what they show. SetFace stores the face and its picture
 * number, but the picture itself changes only through CardSpriteOpen and CardSpriteReverse, which
 * the flips call halfway. The animations run as routines on timers, and callers get a Running that
 * they can wait for.
 */
#include "games/climbing/cards/card_look.h"

#include "games/climbing/cards/climbing_state.h"
#include "ui/anim/cc.h"
#include "ui/anim/over.h"
#include "ui/widgets/card_sprite.h"

void CardLook::Build() {
    constexpr Style::Type kTimes{34, Style::kWarning, "bold"};
    constexpr int kLabelDepth = 120;
    spr = object->Add<CardSprite>("Cards");
    area_ = object->Add<Collider>();
    area_->SetSize(kWidth, kHeight);
    sprShadow = Image({}, "CARD_SHADOW", {}, "Table");
    for (auto* label : {&hold2Penalty, &holdJokboPenalty}) {
        *label = Text({-35, 75}, 60, {}, kTimes);
        (*label)->SetDepth(kLabelDepth);
        (*label)->SetEffect(Style::kIvory, 3);
    }
}

void CardLook::SetFace(CardFace face) {
    face_ = face.InDeck() ? face : CardFace{};
    idx_ = face_.Index();
}

void CardLook::HideLabels() {
    for (const auto& label : {hold2Penalty, holdJokboPenalty}) {
        // A fade that is still running would set the alpha again, so it has to stop first.
        label->StopAll();
        label->SetAlpha(0);
        label->object->SetLocalPosition({-35, 75});
    }
}

void CardLook::Blank() {
    SetFace({});
    Cover();
}

void CardLook::Cover() {
    HideLabels();
    CardSpriteReverse();
}

// A face outside the deck leaves the card as it was. CheckJackpotCard has to follow SetFace, which
// overwrites idx_.
void CardLook::set_Info(CardFace face, bool bOpen) {
    if (!face.InDeck()) return;
    SetFace(face);
    HideLabels();
    CheckJackpotCard();
    if (bOpen) CardOpen();
}

void CardLook::SetSprite() {
    // Setting the same face again resets idx_, so a jackpot ace gets its ordinary picture back.
    SetFace(face_);
    CardSpriteOpen();
}

void CardLook::CheckJackpotCard() {
    if (face_.No != 1 || !Table().jackpotAces.at(face_.Type)) return;
    // FaceSprite depends on idx_, so this comparison has to come before idx_ changes.
    const bool open = spr->SpriteName() == FaceSprite();
    idx_ = kBeforeJackpotAces + face_.Type;
    if (open) CardSpriteOpen();
}

// The pictures may have another order of suits.
std::string CardLook::FaceSprite() const {
    if (!face_.No) return kBack;
    const int suit = Table().suitArt[face_.Type];
    // An idx_ above 54 marks a jackpot ace, whose picture is 54 plus the drawn suit: suit 3 gives
    // "57". Other cards use the index of the same number in the drawn suit.
    return std::to_string(idx_ > kBeforeJackpotAces ? kBeforeJackpotAces + suit : CardFace{face_.No, suit}.Index());
}

void CardLook::CardSpriteOpen() { spr->SetSprite(FaceSprite()); }

void CardLook::SetDepth(int depth) {
    spr->SetDepth(depth);
    area_->SetDepth(depth);
    // The shadow lies one step below its card. The penalty labels keep their own depth of 120.
    sprShadow->SetDepth(depth - 1);
}

Running CardLook::CardOpen(TimeContainer t) {
    constexpr int kFirstOther = 13;
    if (objIdx < kFirstOther) return {};
    return Start(Flip(true, t ? std::move(t) : Timer(kFlipTime)));
}

Running CardLook::CardReverse(TimeContainer t) { return Start(Flip(false, t ? std::move(t) : Timer(kFlipTime))); }

// Narrows the card to nothing, swaps the picture while it has no width, and widens it again. Each
// half takes the timer's full time, so 0.2 seconds make a flip of 0.4.
Routine CardLook::Flip(bool open, TimeContainer t) {
    static const Curve easingInOut = Curve::Smooth();
    const auto narrow = [&](float width) { object->SetLocalScale({width, 1, 1}); };
    co_await Over(t, [&](float share) { narrow(1 - easingInOut(share)); });
    open ? CardSpriteOpen() : CardSpriteReverse();
    t.Reset();
    co_await Over(t, [&](float share) { narrow(easingInOut(share)); });
}

Running CardLook::CardOpenDelay(float delay) { return Start(OpenLater(Timer(delay))); }

Routine CardLook::OpenLater(TimeContainer wait) {
    // Both timers are made before the wait, so the flip's timer is already in the card's group
    // while the delay runs.
    const TimeContainer flip = Timer(kFlipTime);
    co_await Delay(wait);
    co_await CardOpen(flip);
}

Running CardLook::AlphaOnOff(bool bOnOff, TimeContainer t) {
    return CC::AlphaTween(spr, !bOnOff, bOnOff, std::move(t));
}

Running CardLook::ShowTimes(Ref<Label> label, bool on, int num, TimeContainer t) {
    label->SetText("x" + std::to_string(num));
    return CC::AlphaTween(label, !on, on, std::move(t));
}

Color CardLook::ColorOf(PENALTY_COLOR color) {
    // The order has to match PENALTY_COLOR, since the enumerator's value is the index.
    constexpr Color colors[] = {{0.98f, 0.47f, 0.47f}, {0.7f, 0.7f, 0.7f}, {0.82f, 0.97f, 1}, {1, 0.74f, 0.47f}, {}};
    return colors[static_cast<size_t>(color)];
}

void CardLook::SetSprShade(int level) {
    constexpr float kLight[] = {1, 0.7f, 0.5f};
    if (level >= 0 && level < static_cast<int>(std::size(kLight))) {
        const float light = kLight[level];
        spr->SetTint({light, light, light});
    }
}

Running CardLook::ColorChange(PENALTY_COLOR color, TimeContainer delay, TimeContainer t) {
    return Start(Tinge(ColorOf(color), std::move(delay), std::move(t)));
}

Routine CardLook::Tinge(Color color, TimeContainer delay, TimeContainer t) {
    co_await Delay(delay);
    // Read after the delay, so that the blend starts from the tint the card has by then.
    const Color from = spr->Tint();
    // The last step sets the colour itself, so no rounding from Mix remains.
    co_await Over(t, [&](float share) { spr->SetTint(share < 1 ? Mix(from, color, share) : color); });
}
