#pragma once
#include "ui/view.h"
#include "ui/widgets/card_sprite.h"

// Shows the whole deck side by side, for the people who make the pictures of the cards. The app doesn't use it today.
class TestGameMain_02 : public View {
public:
    // Shows the backs of the cards, or their faces.
    void CardStatus(bool back) {
        for (size_t i = 0; i < CardArr.size(); ++i) CardArr[i]->SetSprite(back ? "53" : std::to_string(i + 1));
    }

protected:
    void Build() override {
        constexpr int kRow = 13;
        constexpr Vec2 kFirst{-564, 258}, kPitch{94, -172}, kCard{88, 122};
        for (size_t i = 0; i < CardArr.size(); ++i) {
            const Vec2 place{static_cast<float>(i % kRow), static_cast<float>(i / kRow)};
            CardArr[i] = Group({kFirst.x + kPitch.x * place.x, kFirst.y + kPitch.y * place.y})
                             ->Add<CardSprite>("Cards", kCard, NextDepth());
        }
        CardStatus(false);
    }

private:
    std::array<Ref<Sprite>, 52> CardArr;
};

// Shows a ribbon for a special hand, with a colour for each kind. The app doesn't use it today.
class SpecialWin : public View {
public:
    void _setSpecialWin(int nPattern) {
        constexpr Color kColors[]{{0.902f, 0.196f, 0.357f}, {0.333f, 0.725f, 0.416f}, {0.831f, 0.231f, 0.941f},
                                  {0.427f, 0.451f, 0.725f}, {0.918f, 0.173f, 0.902f}, {1, 0.776f, 0.263f}};
        const bool known = nPattern >= 0 && nPattern < static_cast<int>(std::size(kColors));
        spr_SPWin->SetTint(known ? kColors[nPattern] : Color{});
        lbSPWin->SetText("");
    }

protected:
    void Build() override {
        spr_SPWin = Image({0, -50}, "WIN_RIBBON", {420, 88}, "Winner");
        lbSPWin = Text({0, -43}, 400, {}, Style::kLight);
    }

private:
    FIELD(Sprite, spr_SPWin);
    FIELD(Label, lbSPWin);
};
