#pragma once
#include "engine/motion/tween.h"
#include "games/mini/kind.h"
#include "ui/view.h"

// A racing snail in its lane. Its face shows how it is doing.
class Snail : public View {
public:
    // `addX` is how much further to the right its lane begins.
    Snail(BetPosition color, float addX) : color_(color), addX_(addX) {}

    BetPosition Color() const { return color_; }
    // Puts the snail at a share of its way: 0 is the start, 1 the finish.
    void Place(float share) { object->SetLocalPosition({kStart + addX_ + kWay * share, object->LocalPosition().y}); }
    void SetSkin(const std::string& skinName) { Body->SetSkin(skinName); }
    void SetAni(const char* name);
    // Shows the snail's place at the finish; 0 shows none.
    void SetRank(int rank);
    // MoveOut lets the snail leave the track at the right, MoveIn lets it come from the left to the start.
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
