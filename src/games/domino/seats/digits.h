#pragma once
#include "ui/anim/targets.h"
#include "ui/anim/time_container.h"
#include "ui/view.h"

// The points of the bones that a seat was left with, in big digits: "x12".
class NumSet_37 : public View {
public:
    int64_t LastMoney = 0;  // that it shows

    // Fades them in, or counts to them from the last ones. Done when they stand there.
    Routine NumberSetImage(int64_t Num, bool Rolling, TimeContainer tc);
    Fading Face() const { return digits_; }
    void Clear();

protected:
    void Build() override;

private:
    void Show(int64_t points);

    FIELD(Panel, digits_);
    Ref<Sprite> plate_;
    std::vector<Ref<Sprite>> glyphs_;
};
