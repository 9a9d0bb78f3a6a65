#pragma once
#include "games/table/table_events.h"
#include "ui/view.h"
#include "ui/widgets/string_extender.h"

// What a seat won or lost in the hand, counted up over it on a plate.
class ResultNum : public View {
public:
    SHIFTDIRECTION_01 _shift = SHIFTDIRECTION_01::CENTER;  // the side on which a long number keeps its edge
    Ref<Label> resultLabel;
    Ref<Sprite> sprBack;

    // Seconds; the amount in silver.
    void ResultNumSet(float m_time, float m_delay, int64_t m_money);
    // On top of that. It stays until the seat is cleared.
    void ResultNumAdd(float m_time, float m_delay, int64_t m_money, bool m_spJokbo);
    // The seat's own money, in another label. A start of -1 keeps the last one.
    void labelSet(int64_t startMoney, int64_t endMoney);
    Running labelRolling(Ref<Label> label, float time, float delay);

    void Clear();

protected:
    void Build() override;

private:
    void RollTo(int64_t amount, float time, float delay);
    Routine Roll(bool loud, float time, float delay);
    Routine RollLabel(Ref<Label> label, int64_t from, int64_t to, float time, float delay);

    int64_t amount_ = 0;  // where it goes to; the text drops the silver of a large one
    int64_t startLbMoney = 0, endLbMoney = 0;
    Running rolling_;
};
