#pragma once
#include "ui/view.h"

// A bar that shows how much time is left.
class TimeBoard_03 : public View {
public:
    void SetValue(float left);  // the share of the time that is left, from 0 to 1

    void Build() override;
    void OnFrame() override;

private:
    static constexpr int kWidth = 346;
    Ref<Bar> gauge_;
    FIELD(Sprite, sprEdge);
    float beat_ = 0;
};
