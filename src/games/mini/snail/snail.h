#pragma once
#include "engine/motion/tween.h"
#include "games/mini/kind.h"
#include "ui/view.h"

// One of the racers, in its lane. Its face says how it stands.
class Snail : public View {
public:
    // `addX`: how much further on its lane begins.
    Snail(BetPosition color, float addX) : color_(color), addX_(addX) {}

    BetPosition Color() const { return color_; }
    // So much of the way from the start until its head is over the finish.
    void Place(float share) { object->SetLocalPosition({kStart + addX_ + kWay * share, object->LocalPosition().y}); }
    void SetSkin(const std::string& skinName) { Body->SetSkin(skinName); }
    void SetAni(const char* name);
    // Its place at the finish; 0: it runs again.
    void SetRank(int rank);
    // Off the track, and from the other side to the start.
    void MoveOut();
    void MoveIn();

    void Build() override;

private:
    static constexpr float kStart = -464, kWay = 908;
    const BetPosition color_;
    const float addX_;
    Ref<Figure> Body;
    Ref<Sprite> RankNum, RankBG;
    Tween moving_, shining_;
};
