#pragma once
#include "engine/motion/particles.h"
#include "ui/view.h"

// The light for the biggest moments, the champion of a tournament and whoever wins a jackpot, the same at every table:
// it grows dark, rays turn, confetti falls, and he is seen with a cup and his name. What he has won is added by the
// show that this one lies in, in a layer above.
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
