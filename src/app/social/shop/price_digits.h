#pragma once
#include "ui/view.h"

// An amount in the shop, written in pictures.
class PriceDigits : public View {
public:
    explicit PriceDigits(int depth) : depth_(depth) {}
    // The G is drawn slightly lower than the other characters. With `tail`, so is everything after it.
    void Show(const std::string& amount, bool tail = false);
    void ClearNumber();
    // Returns how far the middle of the written amount is from this object's position.
    float Middle() const { return middle_; }

private:
    const int depth_;
    float middle_ = 0;
    Ref<Object> digits_;
};
