#pragma once
#include "ui/view.h"

// How few cards a seat still holds, shown to the table when it asks for it.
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
