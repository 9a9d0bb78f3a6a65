#pragma once
#include "ui/view.h"

// An amount in big digits that roll in one after the other, from right to left.
class GoldDigits : public View {
public:
    // Amounts below `silverBelow` have silver digits.
    explicit GoldDigits(int64_t silverBelow = 100) : silverBelow_(silverBelow) {}

    // Returns how many characters the amount has.
    size_t Count(int64_t money) const { return TextOf(money).size(); }
    Routine Roll(int64_t money, float rollTime);
    void Hide();

    void Build() override;

private:
    std::string TextOf(int64_t money) const;
    Routine Spin(Ref<Sprite> digit, char last, std::string suffix, float time, bool leading);

    const int64_t silverBelow_;
    std::vector<Ref<Sprite>> lNum;  // from right to left
    Ref<Sprite> unit_;
};
