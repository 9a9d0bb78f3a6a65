#pragma once
#include "engine/motion/particles.h"
#include "ui/view.h"

// A heart with the multiplier of a mission, hidden until it gets one.
class Heart : public View {
public:
    Heart(Vec2 at, float size) : at_(at), size_(size) {}

    Ref<Panel> heartPanel;
    FIELD(Sprite, sprHeart);
    FIELD(Sprite, sprEff);
    FIELD(Label, lb_multi);
    FIELD(Particles, pt_destroy);
    int number = 0;

    bool IsVisible() const { return heartPanel->Alpha() > 0; }
    // Both show the heart, HeartAni with an animation. A multiplier of 0 hides it.
    void HeartAni(int multi);
    void SetHeart(int multi);
    // Fades the heart out while its animation runs backwards.
    void HeartAniRev(float time);
    // Replaces the multiplier of a visible heart.
    void SetHeartMulti(int multi);
    Running AlphaChange(float endAlpha, float time);
    // Turns the heart's light, because its mission was fulfilled.
    void LightRotate(float time, float delay);
    void DisParticle() { pt_destroy->Play(); }

protected:
    void Build() override;

private:
    void Take(int multi);
    void Write(int multi);
    Routine RotateImg(float time, float delay);
    Routine ChangeMulti(int multi);
    Routine Close(float time);

    const Vec2 at_;
    const float size_;
    Running fading_, changing_;
};
