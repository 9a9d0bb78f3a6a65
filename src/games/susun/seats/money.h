#pragma once
#include "ui/anim/time_container.h"
#include "ui/view.h"

// An amount at a seat, on a plate: what a hand brought, and what all of them brought so far.
class NumSet_05 : public View {
public:
    int64_t LastMoney = 0;  // what it shows, or will once it has counted

    // There at once; after `hold` it fades.
    void NumberSetImage(int64_t money, TimeContainer hold, TimeContainer fade);
    // Counts from what it showed last, and stays.
    void NumberSetImageRolling(int64_t money, TimeContainer wait, TimeContainer time);
    void Clear();

protected:
    void Build() override;

private:
    void Write(int64_t money);
    Routine Fade(TimeContainer hold, TimeContainer fade);
    Routine Roll(int64_t from, int64_t to, TimeContainer wait, TimeContainer time);

    Ref<Panel> panel_;
    FIELD(Sprite, plate);
    FIELD(Label, RoundMoneyLabel);
    Running running_;
};
