#pragma once
#include <optional>

#include "games/climbing/cards/card_manager.h"
#include "games/climbing/sounds.h"
#include "ui/anim/id_tables.h"
#include "ui/anim/over.h"

// At the end of a duel: what the loser's cards count, multiplied by each penalty, and the money that it makes. A
// penalty comes as a tag that shows where it is earned, flies onto the count and multiplies it.
class ResultPenalty : public View {
public:
    static inline Ref<ResultPenalty> Instance;

    // How long its parts take, in seconds, and what is heard when a tag leaves.
    struct Ways {
        PenaltyTimeItem times;
        float fade = 0.5f;
        std::optional<CardSound> leaves;
    };
    ResultPenalty() = default;
    explicit ResultPenalty(const Ways& ways) : ways_(ways) {}

    FIELD(Label, l_antiMoney);
    FIELD(Label, l_penalty);
    FIELD(Label, l_resultMoney);
    int penaltyNum = 0;

    void StartResultPenalty();
    void Clear();
    void PenaltyCount(int num) { SetPenaltyNum(penaltyNum + num); }
    void SetPenaltyNum(int num);
    // A "+num" that bursts beside the count.
    void PenaltyNumEff(int num);

    // Each ends when its tag has landed on the count. `t` is the sequence's own handle: one that was cut short lets the
    // tag jump to its end as well.
    Running Set2CardPenalty(int playerIdx, const Card& card, const TimeContainer& t, int times = 2);
    Running Set13CardPenalty(int playerIdx, int multi, const TimeContainer& t);
    Running SetJokboPenalty(int num, int playerIdx, const TimeContainer& t, const Card& card);
    Running SetMissionPenalty(int num, int playerIdx, const TimeContainer& t);
    // The cards that are left multiply it, or the three of spades that somebody kept.
    Running startCountAni(int cardCnt, int playerIdx, const TimeContainer& t);
    Running SetLast3Spade(int playerIdx, const TimeContainer& t);
    // Before that the count begins again at one.
    void SetRemainCardInfo();
    void ResultNumSet(int64_t resultMoney, float delay, float totalTime);
    // The stake as often as the count says, at once or counted up.
    void BaseMoney() { DelayStart(0, 0); }
    void DelayStart(float delay, float time);
    // The cards that are left multiply the count without a tag, and the money follows.
    void StartCntAni(int cardCnt, float rollTime, float delay);
    // The money goes to a player's picture, or down to the own hand, and fades there.
    Running SetResultMove(int playerIdx, float delay) { return Start(ResultMove(playerIdx, delay)); }

protected:
    void Build() override;

private:
    void BuildPad();
    Routine Fly(int num, Vec3 startPos, GroupTimers timer);
    void PenaltyEff(const GroupTimers& timer);
    Label& GetScoreEff();
    Routine ResultMove(int playerIdx, float delay);
    Routine CountUp(int64_t to, TimeContainer time);
    Routine CountCards(int cardCnt, float rollTime, float delay);
    Routine RollResult(int64_t resultMoney, float delay, float totalTime);

    const Ways ways_;
    Ref<Panel> pad_;
    std::vector<Ref<Label>> l_cardScoreEff;
    FIELD(Sprite, e_panelEff);
    FIELD(Sprite, e_highlightEff);
    FIELD(Label, obj_penalty);  // the tag; there is one for all
    FIELD(Sprite, obj_penaltyEff);
};
