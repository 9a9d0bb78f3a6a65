#pragma once
#include "games/mini/dice/dice_roller.h"

// A single die that falls and ends with the wanted number on top.
class Dice : public View {
public:
    // `callback` is called with the number when the die lies still.
    void Throw(Answer<int> callback, int value);
    int Number() const { return Tumble::TopOf(die_); }

    void Build() override;
    void OnFrame() override;

private:
    void Land();

    Tumble::Die die_;
    Ref<DicePicture> picture_;
    Answer<int> callback_;
    int value_ = 1;
    bool active = false, hops_ = false;
};
