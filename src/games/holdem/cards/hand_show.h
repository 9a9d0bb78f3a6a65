#pragma once
#include "engine/motion/particles.h"
#include "ui/view.h"

// Sparks left and right of a hand's name: stars, and what makes the hand strong.
class HandSparks_03 : public View {
public:
    // `from`: to each side of the middle.
    explicit HandSparks_03(float from) : from_(from) {}
    // `top` is the highest card of the hand. Less than three of a kind is nothing to celebrate.
    void Play(int rank, int top);
    void Stop();
    void Build() override;

private:
    enum Kind { kStars, kMarks, kMarks02, kKinds };
    const float from_;
    std::array<std::array<Ref<Particles>, 2>, kKinds> sparks_;
};

// The winner's hand by its name, below the cards of the middle and between those of the seats. It is spoken once it is
// open.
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
