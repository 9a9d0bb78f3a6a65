#pragma once
#include "ui/view.h"

// Base of the screens that show the player's money: the main screen and the lobby.
class MoneyScreen : public View {
public:
    int64_t l_money = 0;  // last amount for the label, which may still be counting to it
    FIELD(Label, m_lbMoney);

    void UpdateMoneyInfo(int64_t lGold);
};

// Lets gold fly from a reward to the label with the player's money, and counts that label to a new balance.
class PANEL_TopDepthEff : public View {
public:
    static inline Ref<PANEL_TopDepthEff> instance;

    // While bReqMoneyEff is true, the label waits for flying gold, and new balances are only kept in l_ReqMoneyEff.
    bool bReqMoneyEff = false;
    int64_t l_ReqMoneyEff = 0;

    // Both let gold fly to the label, which then counts to Balance::Shown() as it is when the gold lands, because bets
    // and wins may have changed it meanwhile.
    void RewardAnimation(int64_t startMoney, Ref<Label> lbTarget) {
        QuestRewardAnimation(startMoney, lbTarget, object->Position());
    }
    void QuestRewardAnimation(int64_t startMoney, Ref<Label> lbTarget, Vec3 objStartPos);
    // Lets gold fly to the label, which then counts to the balance kept in l_ReqMoneyEff.
    void FreeChageAnimation(int64_t startMoney, Ref<Label> lbTarget);
    // Both let gold fly to the screen's own label. The second one, for the last of several flights, also counts the
    // label to the kept balance, if there is one.
    void AttendRewardAnimation(int grade);
    void AttendRewardAnimationEnd(int grade);
    // Shows the kept balance at once, if there is one, because no gold will fly for it.
    void LetGo();
    static void ShowBalance(int64_t money);
    void StopCounting() { rolling_.Stop(); }
    // Counts the screen's label to a new balance. While the label waits for flying gold, the balance is only kept.
    void CountTo(int64_t money);
    // Counts the label from one amount to another, without flying gold.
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
