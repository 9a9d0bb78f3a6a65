#pragma once
#include "engine/motion/tween.h"
#include "ui/view.h"

// How long bets are taken: in minutes and seconds, and as a bar over which a snail comes home.
class MainCount_Snail : public View {
public:
    void SetTotalTime(int seconds) { totalTime = seconds; }
    // The winning snail pays so many thousandths of a bet; the last seconds have a line of their own.
    void SetTimerInfo(int multi, int time);
    void SetNumber(int num);
    void EnableTimePanel(bool bEnable, float time);
    void Build() override;

private:
    int totalTime = 120, betEndNotice = 5;
    float winMulti = 1;
    Ref<Panel> mainPanel;
    Ref<Label> Msg, Timer;
    Ref<Bar> LoadingBar;
    Ref<Sprite> SnailImg;
    Tween draining_, moving_, fading_;
};
