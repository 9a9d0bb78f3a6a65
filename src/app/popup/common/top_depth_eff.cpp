/*
 * Lets gold fly to a money label and counts the amount there up to the new balance. Between
 * AwaitMoney and either Land or LetGo, bReqMoneyEff is true and CountTo only stores balances in
 * l_ReqMoneyEff, so the number doesn't change before the gold arrives. The label belongs to the
 * first MoneyScreen of the scene; without one, balances are not shown.
 */
#include "app/popup/common/top_depth_eff.h"

#include <algorithm>

#include "core/state/balance.h"
#include "core/text/global_functions.h"
#include "engine/base/random.h"
#include "engine/motion/clip_player.h"
#include "engine/scene/world.h"
#include "net/session/session_events.h"
#include "ui/anim/ruvo.h"
#include "ui/money_roll.h"

namespace {

constexpr int kDepth = 950;  // above the windows from which the gold comes
constexpr Vec2 kHeap[] = {{0, 0}, {34, 10}, {-32, 14}, {14, -30}, {-20, -26}, {4, 36}};
constexpr int kAll = std::size(kHeap);

}  // namespace

void MoneyScreen::UpdateMoneyInfo(int64_t lGold) {
    // A running count would overwrite the new amount. MoneyEff has already set l_money to the end
    // of its count, so an update with that same amount lets the count go on.
    if (auto* counting = PANEL_TopDepthEff::instance.get(); counting && lGold != l_money) counting->StopCounting();
    l_money = lGold;
    m_lbMoney->SetText(cGlobalFunctions::GetMoneyString(lGold, m_lbMoney.get()));
}

void PANEL_TopDepthEff::Build() { object->Add<Panel>()->SetDepth(kDepth); }

void PANEL_TopDepthEff::OnCreate() {
    instance = this;
    On<RewardAsked>(&PANEL_TopDepthEff::AwaitMoney);
}

// Begins to keep new balances instead of showing them.
void PANEL_TopDepthEff::AwaitMoney() {
    bReqMoneyEff = true;
    // Starts from the amount on show, so LetGo changes nothing if no balance has come meanwhile.
    if (auto* screen = World::First<MoneyScreen>()) l_ReqMoneyEff = screen->l_money;
}

void PANEL_TopDepthEff::LetGo() {
    if (std::exchange(bReqMoneyEff, false)) ShowBalance(l_ReqMoneyEff);
}

void PANEL_TopDepthEff::ShowBalance(int64_t money) {
    if (auto* screen = World::First<MoneyScreen>()) screen->UpdateMoneyInfo(money);
}

// Lets a heap of gold fly to the label, then calls `end`.
void PANEL_TopDepthEff::Fly(int pieces, Vec3 from, const Ref<Label>& to, Call end) {
    // Without a label there is no flight, but `end` still has to run, because it may finish the
    // waiting for a balance.
    if (!to) return end();
    Object* gold = Layer({})->object;
    {
        const auto in = In(gold);
        // Between one and six pieces: grade 0 asks for 1, and grade 9 asks for 10 but gets 6.
        for (int i = 0; i < std::clamp(pieces, 1, kAll); ++i) Image(kHeap[i], "COIN_BIG", {60, 60});
    }
    gold->Add<ClipPlayer>()->Play("GoldGetMotion" + std::to_string(Random(4) + 1));
    Start(RuvoCoroutines::ObjGlobalMoveNormal(gold, 1, from, to->object->Position(), [=, gold = Ref(gold)] {
        gold->Destroy();
        end();
    }));
}

void PANEL_TopDepthEff::QuestRewardAnimation(int64_t startMoney, Ref<Label> lbTarget, Vec3 objStartPos) {
    Fly(kAll, objStartPos, lbTarget, CALL(LandReward, startMoney, lbTarget));
}

void PANEL_TopDepthEff::LandReward(int64_t startMoney, Ref<Label> lbTarget) {
    // The balance is read when the gold lands, so one that came during the flight is counted too.
    MoneyEff(startMoney, Balance::Shown(), 1, lbTarget);
}

void PANEL_TopDepthEff::FreeChageAnimation(int64_t startMoney, Ref<Label> lbTarget) {
    Fly(kAll, object->Position(), lbTarget, CALL(Land, startMoney, lbTarget));
}

void PANEL_TopDepthEff::AttendRewardAnimation(int grade) {
    if (auto* screen = World::First<MoneyScreen>()) Fly(grade + 1, object->Position(), screen->m_lbMoney, {});
}

void PANEL_TopDepthEff::AttendRewardAnimationEnd(int grade) {
    auto* screen = World::First<MoneyScreen>();
    // If no balance is being held back, the gold flies without a count.
    if (!screen || !bReqMoneyEff) return AttendRewardAnimation(grade);
    Fly(grade + 1, object->Position(), screen->m_lbMoney, CALL(Land, screen->l_money, screen->m_lbMoney));
}

void PANEL_TopDepthEff::Land(int64_t startMoney, Ref<Label> lbTarget) {
    // Counts to the latest balance kept during the flight. Clearing the flag afterwards lets
    // CountTo animate again.
    MoneyEff(startMoney, l_ReqMoneyEff, 1, lbTarget);
    bReqMoneyEff = false;
}

void PANEL_TopDepthEff::CountTo(int64_t money) {
    if (bReqMoneyEff) l_ReqMoneyEff = money;
    auto* screen = World::First<MoneyScreen>();
    if (screen && !bReqMoneyEff) MoneyEff(screen->l_money, money, 0.3f, screen->m_lbMoney);
}

void PANEL_TopDepthEff::MoneyEff(int64_t startMoney, int64_t endMoney, float time, Ref<Label> lbTarget) {
    // l_money jumps to the end amount while the label is still counting, so later comparisons use
    // the real balance.
    if (auto* screen = World::First<MoneyScreen>()) screen->l_money = endMoney;
    // Two counts at once would both write to the label.
    rolling_.Stop();
    rolling_ = Start(RollMoney(lbTarget, startMoney, endMoney, time));
}
