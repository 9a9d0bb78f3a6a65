/*
 * Fades in a hand with up to three cards above the table, sways the cards for a while and fades
 * everything out again. ViewCard may be called at any time, as it stops a running show before it
 * starts the next.
 */
#include "games/climbing/seats/card_count.h"

#include <algorithm>

#include "games/climbing/sounds.h"
#include "games/table/layers.h"
#include "ui/anim/cc.h"

void ViewCnt::Build() {
    panel_ = Layer({}, TableLayer::kEffects);
    const auto in = In(panel_->object);
    hand = Image({}, "HAND_1", {}, "Zivized");
    card = Image({}, "CARD_1", {}, "Zivized");
    panel_->SetAlpha(0);
}

void ViewCnt::ViewCard(int num, float time) {
    showing_.Stop();
    // Sprites are chosen by this number, so it is kept within 1 to kMost.
    showing_ = Start(Show(std::clamp(num, 1, kMost), time));
}

// First the backs of the cards appear, then their fronts with a question mark.
Routine ViewCnt::Show(int num, float time) {
    constexpr float kComes = 0.3f, kSway = 4;
    Announce(CardSound::GS_VIEW_CARD);
    hand->SetSprite("HAND_" + std::to_string(num));
    card->SetSprite("CARD_" + std::to_string(num));
    card->SetAlpha(0);
    CC::Scale(panel_, {0.5f, 0.5f, 1}, {1, 1, 1}, kComes);
    co_await CC::AlphaTween(panel_, 1, kComes);
    CC::AlphaTween(card, 1, kComes / 2);
    // The sway gets what the fade-in left of the time: 1.3 seconds leave 1 second for two full
    // swings. The final fade comes on top of that.
    for (Progress passed{time - kComes}; !passed.Done(); co_await NextFrame())
        card->object->SetAngleZ(kSway * std::sin(passed.Step() * 4 * 3.14159f));
    co_await CC::AlphaTween(panel_, 0, kComes);
}
