#pragma once
#include "ui/view.h"

// Base of a screen with a label for the player's money.
class MoneyScreen : public View {
public:
    int64_t l_money = 0;  // last amount for the label, which may still be counting to it
    FIELD(Label, m_lbMoney);

    void UpdateMoneyInfo(int64_t lGold);
};

// Lets gold fly to the label with the player's money, and counts that label to a new balance.
class PANEL_TopDepthEff : public View {
public:
    static inline Ref<PANEL_TopDepthEff> instance;

    // While bReqMoneyEff is true, a new balance is kept in l_ReqMoneyEff instead of being shown.
    bool bReqMoneyEff = false;
    int64_t l_ReqMoneyEff = 0;

    // Both let gold fly to the label, which then counts to the balance of that moment.
    void RewardAnimation(int64_t startMoney, Ref<Label> lbTarget) {
        QuestRewardAnimation(startMoney, lbTarget, object->Position());
    }
    void QuestRewardAnimation(int64_t startMoney, Ref<Label> lbTarget, Vec3 objStartPos);
    // Lets gold fly to the label, which then counts to the balance kept in l_ReqMoneyEff.
    void FreeChageAnimation(int64_t startMoney, Ref<Label> lbTarget);
    // Both let gold fly to the screen's own label. Call the second one for the last of several flights.
    void AttendRewardAnimation(int grade);
    void AttendRewardAnimationEnd(int grade);
    // Shows a kept balance without flying gold.
    void LetGo();
    static void ShowBalance(int64_t money);
    void StopCounting() { rolling_.Stop(); }
    // Counts the screen's label to a new balance, unless the label waits for flying gold.
    void CountTo(int64_t money);
    // Counts the label from one amount to another within `time` seconds.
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
