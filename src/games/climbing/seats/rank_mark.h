#pragma once
#include "engine/motion/particles.h"
#include "ui/view.h"

// Shows a mark after the delay. It jumps and grows once, and returns to its place.
Routine Jump(Ref<Sprite> mark, Vec2 place, Vec2 size, float delay);

// More marks for a seat: the player's rank in the hand, two effects of stars for a win, a second penalty, and the exit
// sign. The app doesn't use it today.
class RankMark : public View {
public:
    // `seat` is the middle of the seat's photo. `rest` is the final place of a rank, relative to `seat`.
    RankMark(Vec2 seat, Vec2 rest) : seat_(seat), rest_(rest) {}

    // Shows the rank with an animation, during which another call does nothing.
    void setRank(int nRank, float fTime);
    void Enable3Penalty(float delay);
    void PlayWinEff() { ptcWinEff->Play(); }
    void PlayWinDrop() { ptcWinDrop->Play(); }
    void set_ExitBook(bool bShow) { _spr_Exit->object->SetActive(bShow); }
    // Keeps `go` at the local place of `target` for `fTime` seconds.
    Running chaseObjMove(Ref<Object> go, Ref<Object> target, float fTime) { return Start(Chase(go, target, fTime)); }
    void clear();

protected:
    void Build() override;

private:
    Particles* Stars(float gravity);
    Routine ShowRank(float time);
    static Routine Chase(Ref<Object> go, Ref<Object> target, float time);

    const Vec2 seat_, rest_;
    FIELD(Sprite, sprResult);
    FIELD(Sprite, spr3Penalty);
    FIELD(Sprite, _spr_Exit);
    FIELD(Particles, ptcWinEff);
    FIELD(Particles, ptcWinDrop);
    Running rank_, penalty_;
};
