#pragma once
#include "engine/motion/particles.h"
#include "ui/view.h"

// A mark comes after the delay, jumps and grows once, and lies down again in its place.
Routine Jump(Ref<Sprite> mark, Vec2 place, Vec2 size, float delay);

// What can also be told at a seat: the player's rank in the hand, a win that bursts or rains, a second penalty, and
// that he goes.
class RankMark : public View {
public:
    // The middle of the seat's picture; and where a rank goes to from there.
    RankMark(Vec2 seat, Vec2 rest) : seat_(seat), rest_(rest) {}

    // It turns as it comes, beats twice and goes to its place. One that is on its way is not disturbed.
    void setRank(int nRank, float fTime);
    void Enable3Penalty(float delay);
    void PlayWinEff() { ptcWinEff->Play(); }
    void PlayWinDrop() { ptcWinDrop->Play(); }
    void set_ExitBook(bool bShow) { _spr_Exit->object->SetActive(bShow); }
    // One thing stays with another for so long.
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
