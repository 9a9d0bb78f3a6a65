#pragma once
#include "engine/motion/particles.h"
#include "ui/view.h"

// Sparks left and right of a hand or its name: stars, signs for the rank or suit of its highest card, or both.
class HandSparks_03 : public View {
public:
    // `from` is the distance of the sparks from the middle, to each side.
    explicit HandSparks_03(float from) : from_(from) {}
    // `top` is the highest card of the hand. Hands below three of a kind get no sparks.
    void Play(int rank, int top);
    void Stop();
    void Build() override;

private:
    enum Kind { kStars, kMarks, kMarks02, kKinds };
    const float from_;
    std::array<std::array<Ref<Particles>, 2>, kKinds> sparks_;
};

// Shows the name of the winning hand.
class WinBanner_03 : public View {
public:
    static inline Ref<WinBanner_03> Instance;
    void WinJokboEff(int rank, int top, int sex);
    void Hide();
    void Build() override;

private:
    Routine Open(int rank, int top, int sex);

    FIELD(Object, sprWinJokboLabelBack);
    FIELD(Sprite, sprWinJokboLabel);
    Ref<HandSparks_03> c_WinParticle;
    std::string name_;
    Running opening_;
};
