#pragma once
#include "ui/view.h"

// A bar of time that runs out. On its end rides a bright edge that blinks and breathes.
class TimeBoard_03 : public View {
public:
    void SetValue(float left);  // the share of the time

    void Build() override;
    void OnFrame() override;

private:
    static constexpr int kWidth = 346;
    Ref<Bar> gauge_;
    FIELD(Sprite, sprEdge);
    float beat_ = 0;
};
