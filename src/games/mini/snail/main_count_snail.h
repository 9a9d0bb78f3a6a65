#pragma once
#include "engine/motion/tween.h"
#include "ui/view.h"

// Shows how long bets are still taken, as a time and as a bar.
class MainCount_Snail : public View {
public:
    void SetTotalTime(int seconds) { totalTime = seconds; }
    // `multi` is what the winning snail pays, in thousandths of a bet. The last `time` seconds have a message of their
    // own.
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
