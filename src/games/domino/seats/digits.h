#pragma once
#include "ui/anim/targets.h"
#include "ui/anim/time_container.h"
#include "ui/view.h"

// Shows the points for the bones left in a player's hand, in big digits: "x12".
class NumSet_37 : public View {
public:
    int64_t LastMoney = 0;  // the number that is shown or being counted to

    // Fades the number in or, with `Rolling`, counts to it from the last one.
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
