#pragma once
#include "games/susun/cards/places.h"
#include "games/susun/rules/trace_jokbo.h"
#include "ui/anim/over.h"
#include "ui/view.h"

// A card of the table. The 13 of each seat keep their slots: what is exchanged is what they show. The own ones are
// tapped and dragged while they are arranged; the manager of the cards decides what comes of it.
class Card_05 : public View {
public:
    explicit Card_05(int index) : CardIndex(index) {}

    const int CardIndex;         // 13 for each seat, the own ones first
    int nCardValue = kFaceDown;  // what it is, and shows
    std::function<void()> onTap, onLift, onDrop;
    std::function<void(Vec2 moved)> onDrag;

    int Slot() const { return CardIndex % 13; }

    void Show(int card);
    void SetTintColor(Color color) { spr->SetTint(color); }
    void SetOver(bool on) { sprCardOver->object->SetActive(on); }
    void EnableTouch(bool on) { area_->SetEnabled(on); }
    // Above all others, half transparent.
    void Lift(bool on);
    // Above the other lines of its seat.
    void Raise(bool on) { SetDepth(HomeDepth() + (on ? kRaised : 0)); }
    void Place(Vec2 at, float scale);
    // Off the table, as before a deal.
    void Park();

    // Each takes over from the move before.
    Running Move(Vec2 to, float scale, TimeContainer t);
    Running Turn(int card, TimeContainer half, TimeContainer otherHalf);
    // One that is told turns over as it lands.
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
