#pragma once
#include "ui/view.h"

// An amount on a price tag, spelled in pictures. It has letters for gold, silver and thousands.
class PriceDigits : public View {
public:
    explicit PriceDigits(int depth) : depth_(depth) {}
    // With `tail` what stands behind the G hangs as low as it does.
    void Show(const std::string& amount, bool tail = false);
    void ClearNumber();
    // Of what it shows, beside its own place.
    float Middle() const { return middle_; }

private:
    const int depth_;
    float middle_ = 0;
    Ref<Object> digits_;
};
