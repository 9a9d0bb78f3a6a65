/*
 * Splits a score into up to three digits on a dark plate, which is built transparent and fades in
 * when ScoreSet gets a score other than 0.
 */
#pragma once
#include "ui/anim/ruvo.h"
#include "ui/view.h"

// A small number at a seat, up to 199. The app doesn't use it today.
class Score_01 : public View {
public:
    void ScoreSet(int score) {
        if (score == 0) return;
        // For 137 the rest is 37, and the digits are 1, 3 and 7. For 45 the first sprite gets no
        // name, and 4 and 5 follow. A score of 5 shows as 05.
        const int rest = score > 99 ? score - 100 : score;
        num1->SetSprite(score > 99 ? "NOM_P_1" : "");
        num2->SetSprite("NOM_P_" + std::to_string(rest / 10));
        num3->SetSprite("NOM_P_" + std::to_string(rest % 10));
        EnableScore(true, 0.5f);
    }
    void EnableScore(bool bEnable, float fTime) { Start(RuvoCoroutines::AlphaChange(BG, bEnable, fTime)); }

protected:
    void Build() override {
        constexpr Vec2 kDigit{24, 35};
        BG = Image({}, "PLATE_DARK", {96, 48});
        BG->SetAlpha(0);
        const auto in = In(BG->object);
        num1 = Image({-22, 0}, "", kDigit, "Zivized");
        num2 = Image({0, 0}, "", kDigit, "Zivized");
        num3 = Image({22, 0}, "", kDigit, "Zivized");
    }

private:
    FIELD(Sprite, BG);
    FIELD(Sprite, num1);
    FIELD(Sprite, num2);
    FIELD(Sprite, num3);
};
