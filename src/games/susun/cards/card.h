#pragma once
#include "games/susun/cards/places.h"
#include "games/susun/rules/trace_jokbo.h"
#include "ui/anim/over.h"
#include "ui/view.h"

// A card on the table. The 13 cards of each seat keep their slots: an exchange only swaps what they show.
class Card_05 : public View {
public:
    explicit Card_05(int index) : CardIndex(index) {}

    const int CardIndex;         // seat * 13 + slot
    int nCardValue = kFaceDown;  // the card that it shows
    std::function<void()> onTap, onLift, onDrop;
    std::function<void(Vec2 moved)> onDrag;

    int Slot() const { return CardIndex % 13; }

    void Show(int card);
    void SetTintColor(Color color) { spr->SetTint(color); }
    void SetOver(bool on) { sprCardOver->object->SetActive(on); }
    void EnableTouch(bool on) { area_->SetEnabled(on); }
    // Puts the card above all others and makes it a little transparent, or undoes both.
    void Lift(bool on);
    // Raises the card above the other lines of its seat, or lowers it again.
    void Raise(bool on) { SetDepth(HomeDepth() + (on ? kRaised : 0)); }
    void Place(Vec2 at, float scale);
    // Takes the card off the table and resets it for the next deal.
    void Park();

    // Move and Deal stop an earlier move of the card.
    Running Move(Vec2 to, float scale, TimeContainer t);
    Running Turn(int card, TimeContainer half, TimeContainer otherHalf);
    // Flies the card from the deck to its place. If `card` is known, the card turns over there.
    Running Deal(Vec2 to, float scale, int card, GroupTimers timer);

protected:
    void Build() override;

private:
    static constexpr int kRaised = 90;
    void SetDepth(int depth);
    int HomeDepth() const { return 3 * (10 * (2 - Slot() / 5) + Slot() % 5); }
    Routine MoveRoutine(Vec2 to, float scale, TimeContainer t);
    Routine TurnRoutine(int card, TimeContainer half, TimeContainer otherHalf);
    Routine DealRoutine(Vec2 to, float scale, int card, GroupTimers timer);

    FIELD(Sprite, spr);
    FIELD(Sprite, sprCardOver);
    Ref<Collider> area_;
    Running moving_;
};
