#pragma once
#include <optional>

#include "games/climbing/cards/card_manager.h"
#include "games/climbing/sounds.h"
#include "ui/anim/id_tables.h"
#include "ui/anim/over.h"

// The sum at the end of a duel: a count of cards or points, and its worth in money. Each penalty appears as a tag,
// flies onto the count and multiplies it.
class ResultPenalty : public View {
public:
    static inline Ref<ResultPenalty> Instance;

    // How many seconds the parts take, and the sound when a tag leaves.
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
    // Shows a "+num" that bursts beside the count.
    void PenaltyNumEff(int num);

    // Each ends when its tag has landed and the count has grown. Clearing the timer group of `t` makes the tag jump to
    // its end.
    Running Set2CardPenalty(int playerIdx, const Card& card, const TimeContainer& t, int times = 2);
    Running Set13CardPenalty(int playerIdx, int multi, const TimeContainer& t);
    Running SetJokboPenalty(int num, int playerIdx, const TimeContainer& t, const Card& card);
    Running SetMissionPenalty(int num, int playerIdx, const TimeContainer& t);
    // Both multiply the count: by the number of cards that are left, or by 2 for a three of spades that was kept.
    Running startCountAni(int cardCnt, int playerIdx, const TimeContainer& t);
    Running SetLast3Spade(int playerIdx, const TimeContainer& t);
    // Sets the count back to 1.
    void SetRemainCardInfo();
    void ResultNumSet(int64_t resultMoney, float delay, float totalTime);
    // Both show the ante times the count, at once or counted up.
    void BaseMoney() { DelayStart(0, 0); }
    void DelayStart(float delay, float time);
    // Multiplies the count by the number of cards that are left, without a tag, and then shows the money.
    void StartCntAni(int cardCnt, float rollTime, float delay);
    // Moves the money to the player at that seat, and fades it there.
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
    FIELD(Label, obj_penalty);  // the tag, shared by all penalties
    FIELD(Sprite, obj_penaltyEff);
};
