#pragma once
#include "ui/view.h"

// A screen that shows what the player owns: the main screen and the lobby.
class MoneyScreen : public View {
public:
    int64_t l_money = 0;  // what the label shows, or is on its way to
    FIELD(Label, m_lbMoney);

    void UpdateMoneyInfo(int64_t lGold);
};

// Gold that flies from a reward to the label with the player's money, which then counts up to the new balance.
class PANEL_TopDepthEff : public View {
public:
    static inline Ref<PANEL_TopDepthEff> instance;

    // Set by a request that earns money: the new balance is kept here until the gold has landed.
    bool bReqMoneyEff = false;
    int64_t l_ReqMoneyEff = 0;

    // Up to what the player owns when the gold lands: he can have bet or won since it was promised.
    void RewardAnimation(int64_t startMoney, Ref<Label> lbTarget) {
        QuestRewardAnimation(startMoney, lbTarget, object->Position());
    }
    void QuestRewardAnimation(int64_t startMoney, Ref<Label> lbTarget, Vec3 objStartPos);
    // Up to the balance that is kept.
    void FreeChageAnimation(int64_t startMoney, Ref<Label> lbTarget);
    // To the screen's own label, which the last of several flights counts up.
    void AttendRewardAnimation(int grade);
    void AttendRewardAnimationEnd(int grade);
    // No gold comes any more: the balance that is kept is shown at once.
    void LetGo();
    static void ShowBalance(int64_t money);
    void StopCounting() { rolling_.Stop(); }
    // The screen's label follows the balance, unless gold for it is still to come.
    void CountTo(int64_t money);
    // Only counts the label.
    void MoneyEff(int64_t startMoney, int64_t endMoney, float time, Ref<Label> lbTarget);

    void Build() override;
    void OnCreate() override;

private:
    void AwaitMoney();
    void Fly(int pieces, Vec3 from, const Ref<Label>& to, Call end);
    void LandReward(int64_t startMoney, Ref<Label> lbTarget);
    void Land(int64_t startMoney, Ref<Label> lbTarget);
    Running rolling_;
};
