#pragma once
#include "ui/view.h"

// Shows how few cards a seat has left.
class ViewCnt : public View {
public:
    void ViewCard(int num, float time);

protected:
    void Build() override;

private:
    static constexpr int kMost = 3;
    Routine Show(int num, float time);

    Ref<Panel> panel_;
    FIELD(Sprite, hand);
    FIELD(Sprite, card);
    Running showing_;
};
