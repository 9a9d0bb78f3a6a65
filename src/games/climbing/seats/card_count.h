#pragma once
#include "ui/view.h"

// Shows everybody how few cards a seat still holds, when its player asks for that.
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
