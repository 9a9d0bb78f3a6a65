#pragma once
#include "ui/anim/over.h"
#include "ui/view.h"

// What a hand is called, with how many times it counts. Strong ones stand on a golden pad.
class HandLabel_05 : public View {
public:
    explicit HandLabel_05(float scale) : scale_(scale) {}

    // `level` as the server tells it: a grade, one with a bonus from 100 on. It goes after `hold` seconds, or stays.
    void Show(int level, int multi, const GroupTimers& timer, float fade, float hold);
    void Clear();

protected:
    void Build() override;

private:
    void WriteMulti(int multi, const std::string& digits);
    Routine ShowRoutine(GroupTimers timer, float fade, float hold, bool strong);

    const float scale_;
    Ref<Panel> panel_;
    FIELD(Sprite, mJokbo);
    FIELD(Sprite, mJokboBG);
    FIELD(Sprite, m_SpecialJokboBG);
    FIELD(Object, m_objMulti);
    std::array<Ref<Sprite>, 4> m_ItemNumSet;  // the sign, and the digits
    Running showing_;
};
