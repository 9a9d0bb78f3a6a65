#pragma once
#include "engine/motion/tween.h"
#include "ui/view.h"

// Shows the seconds that are left to bet.
class MainCount : public View {
public:
    void SetNumber(int num);
    void Clear();
    void Build() override;

private:
    void ShowDigit(const Ref<Sprite>& digit, int value, float x, const char* ending = "");
    Ref<Sprite> Num10, Num1, shade_;
    Tween mySequence;
};
