#pragma once
#include "app/lobby/tournament/countdown.h"
#include "protocol/main/tournament.h"
#include "ui/view.h"

// Shows on the tournament button how long it is until the tournaments open or close.
class Btn_DMAni : public View {
public:
    FIELD(Sprite, m_sprBtnDM);
    FIELD(Label, m_lbTime);

    void SetDMBtnTime(const R_00_REF_DEATHMATCHBTN01& state);

    void OnCreate() override;
    void OnFrame() override;

protected:
    void Build() override;

private:
    void Glow(float seconds);

    bool open_ = true;
    Countdown countdown_;
    float glowing_ = 0;
};
