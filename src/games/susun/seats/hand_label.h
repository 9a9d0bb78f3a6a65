#pragma once
#include "ui/anim/over.h"
#include "ui/view.h"

// Shows the name of a hand and how many times it counts.
class HandLabel_05 : public View {
public:
    explicit HandLabel_05(float scale) : scale_(scale) {}

    // `level` is the hand's grade as the server sends it, which is 100 higher if the hand has a bonus. The label fades
    // out `hold` seconds after it has appeared; with 0 it stays.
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
    std::array<Ref<Sprite>, 4> m_ItemNumSet;  // the multiplication sign and up to three digits
    Running showing_;
};
