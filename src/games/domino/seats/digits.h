#pragma once
#include "ui/anim/targets.h"
#include "ui/anim/time_container.h"
#include "ui/view.h"

// An amount in pictures over a seat: points as "x12", money in gold and silver, in one look for gains and one for
// losses.
class NumSet_37 : public View {
public:
    enum class Kind { kPoints, kMoney };
    // It keeps between these places, from the middle of the seat's layer.
    NumSet_37(Kind kind, float left, float right) : kind_(kind), left_(left), right_(right) {}

    int64_t LastMoney = 0;  // that it shows

    // Fades an amount in, or counts to it from the last one. Done when it stands there.
    Routine NumberSetImage(int64_t Num, bool Rolling, TimeContainer tc);
    void SetAlpha(float alpha) { digits_->SetAlpha(alpha); }
    Fading Face() const { return digits_; }
    void Clear();

    // "+1.234G56S"
    static std::string GetMoneyString(int64_t money);

protected:
    void Build() override;

private:
    void Show(int64_t amount);

    const Kind kind_;
    const float left_, right_;
    FIELD(Panel, digits_);
    std::vector<Ref<Sprite>> glyphs_;
};
