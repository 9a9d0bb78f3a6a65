#pragma once
#include "engine/motion/particles.h"
#include "ui/view.h"

// Celebrates a tournament champion or a jackpot winner: the screen darkens, rays turn, confetti falls, and the winner's
// photo and name appear with a cup.
class Gala : public View {
public:
    struct Places {
        Vec2 photo, cup, name;
    };
    struct Star {
        std::string name, photo;
        int sex = 0;
        bool mine = false;
    };
    explicit Gala(const Places& places) : places_(places) {}

    void Open(const Star& star);
    void Close();

    void Build() override;

private:
    void BuildStar();

    const Places places_;
    Ref<Object> star_;
    FIELD(Sprite, sprRays);
    FIELD(Picture, texStar);
    FIELD(Label, lbStar);
    std::vector<Ref<Particles>> confetti_;
    Running turning_;
};
