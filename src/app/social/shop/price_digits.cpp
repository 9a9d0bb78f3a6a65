/*
 * Writes an amount as a row of pictures, one for each character, and remembers the middle of the
 * row so that the owner can centre it.
 */
#include "app/social/shop/price_digits.h"

namespace {

constexpr int kWidth = 15, kHeight = 23;

std::string Changeimage(char character) {
    constexpr const char* kFont = "NUM_G_";
    if (character >= '0' && character <= '9') return kFont + std::string(1, character);
    if (character == ',') return kFont + std::string("10");
    if (character == 'K' || character == 'C') return kFont + std::string("11");
    if (character == 'G') return kFont + std::string("12");
    return character == 'S' ? kFont + std::string("13") : "";
}

// The step depends on both neighbours: "1,2K" advances by 10, 10, 20 and, after the last
// character, 15.
float Advance(char character, char next) {
    if (character == ',' || next == ',') return 10;
    return next == 'K' || next == 'C' ? 20 : 15;
}

}  // namespace

void PriceDigits::ClearNumber() {
    if (digits_) digits_->Destroy();
}

void PriceDigits::Show(const std::string& amount, bool tail) {
    ClearNumber();
    const auto count = static_cast<float>(amount.size());
    digits_ = Group({4 * count, 0}, "digits");
    const auto in = In(digits_.get());
    const float first = -static_cast<float>(kWidth / 2) * (count - 1);
    float x = first;
    bool lowered = false;
    for (size_t i = 0; i < amount.size(); ++i) {
        lowered = amount[i] == 'G' || (tail && lowered);
        Image({x, lowered ? -1.f : 0.f}, Changeimage(amount[i]), {kWidth, kHeight}, "Panels")->SetDepth(depth_);
        x += Advance(amount[i], i + 1 < amount.size() ? amount[i + 1] : '\0');
    }
    // Taking kWidth off x gives the centre of a last digit or letter. For "12", first is -7 and x
    // ends at 23, so the middle is 8 + 0.5 = 8.5.
    middle_ = 4 * count + (first + x - kWidth) / 2;
}
