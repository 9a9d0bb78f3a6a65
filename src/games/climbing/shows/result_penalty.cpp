/*
 * Shows a running count with its worth in money on a pad, and penalties as tags that fly onto the
 * count and multiply it. The penalty methods choose a starting point and launch Fly, which ends in
 * CountUp; CountUp stores the new penaltyNum when its roll is over. The tag and penaltyNum are
 * shared, so a penalty should be awaited before the next one starts, or the next multiplies the
 * old count. The money is a separate step that multiplies the ante by the count as it stands when
 * asked.
 */
#include "games/climbing/shows/result_penalty.h"

#include <algorithm>

#include "core/text/global_functions.h"
#include "games/table/layers.h"
#include "ui/anim/cc.h"
#include "ui/money_roll.h"

namespace {

constexpr ScoreEffItem kPop;
constexpr Vec2 kPad{0, 52}, kCount{44, 12}, kMoney{0, -38};
// Where tags appear. Each pair is for the player's side and the opponent's.
constexpr Vec2 kOpponent{0, 130}, k13Cards[]{{-300, -150}, {150, 250}}, kMission[]{{-481, -234}, {196, 134}};

Vec3 SideOf(const Vec2 (&places)[2], int playerIdx) { return places[playerIdx == 0 ? 0 : 1]; }

std::string Tag(const char* sign, int num) { return sign + std::to_string(num); }

}  // namespace

void ResultPenalty::Build() {
    Instance = this;
    pad_ = Layer(kPad, TableLayer::kMarks);
    BuildPad();
    // The tag lives in a layer at the origin and not on the pad, so its positions are table
    // positions and must include kPad to reach the count.
    const auto in = In(Layer({}, TableLayer::kEffects)->object);
    obj_penaltyEff = Image({}, "EFFECT_TITLE_3", {150, 60}, "Shows");
    obj_penalty = Text({}, 160, {}, {58, Style::kGold, "bold"});
    obj_penalty->SetEffect(Style::kWarning, 4);
    obj_penaltyEff->SetAlpha(0);
    obj_penalty->SetAlpha(0);
}

void ResultPenalty::BuildPad() {
    const auto in = In(pad_->object);
    Image({}, "PLATE_DARK", {316, 124});
    e_panelEff = Image({}, "PLATE_ROW_ON", {316, 124});
    Image({-136, kCount.y}, "COIN", {28, 28});
    l_antiMoney = Text({-118, kCount.y}, 74, {}, Style::Left(Style::kMoney));
    e_highlightEff = Image(kCount, "CARD_GLOW", {140, 90}, "Table");
    Text(kCount - Vec2{74, 4}, 30, "x", {30, Style::kIvory, "bold"});
    l_penalty = Text(kCount, 200, {}, {54, Style::kIvory, "bold"});
    l_resultMoney = Text(kMoney, 290, {}, {30, Style::kGold, "bold"});
    // Four labels, two to each side of the count, so that several "+num" can fade at the same
    // time. They start invisible, which marks them as free for GetScoreEff.
    for (const float x : {70.f, 110.f, -70.f, -110.f}) {
        l_cardScoreEff.push_back(Text(kCount + Vec2{x, 10}, 80, {}, {24, Style::kGold, "bold"}));
        l_cardScoreEff.back()->SetAlpha(0);
    }
    e_panelEff->SetAlpha(0);
    e_highlightEff->SetAlpha(0);
    pad_->SetAlpha(0);
}

void ResultPenalty::StartResultPenalty() {
    CC::AlphaTween(pad_, 1, ways_.fade);
    l_antiMoney->SetText(cGlobalFunctions::GetMoneyString(Table().stAnte));
    CardManager::Instance->SummaryCard(0.3f);
}

void ResultPenalty::Clear() {
    for (const auto& label : {l_antiMoney, l_penalty, l_resultMoney}) label->SetText("");
    // From 0, a multiplication stays 0. A new count has to begin with SetPenaltyNum, PenaltyCount
    // or SetRemainCardInfo.
    penaltyNum = 0;
    CC::AlphaTween(pad_, 0, ways_.fade);
}

void ResultPenalty::SetPenaltyNum(int num) {
    penaltyNum = num;
    l_penalty->SetText(std::to_string(num));
}

// Returns the label that is the least visible.
Label& ResultPenalty::GetScoreEff() {
    // Compares by alpha and takes the first on a tie. If all four are still fading, the faintest
    // is used again.
    return **std::ranges::min_element(l_cardScoreEff, {}, [](const auto& label) { return label->Alpha(); });
}

void ResultPenalty::PenaltyNumEff(int num) {
    Label& pop = GetScoreEff();
    pop.SetText(Tag("+", num));
    CC::Scale(&pop, {kPop.minScale, kPop.minScale}, {kPop.maxScale, kPop.maxScale}, {"PenaltyNumEff", kPop.scaleSpeed});
    CC::AlphaTween(&pop, 1, 0, {"PenaltyNumEff", kPop.alphaSpeed});
}

Running ResultPenalty::Set2CardPenalty(int playerIdx, const Card& card, const TimeContainer& t, int times) {
    // For seat 0 the tag starts at the card itself, 45 to the left and 20 up; for other seats it
    // starts at a fixed place.
    const Vec3 from = playerIdx == 0 ? card.object->LocalPosition() + Vec3{-45, 20} : Vec3(kOpponent);
    return Start(Fly(times, from, GroupTimers(t)));
}

Running ResultPenalty::Set13CardPenalty(int playerIdx, int multi, const TimeContainer& t) {
    return Start(Fly(multi, SideOf(k13Cards, playerIdx), GroupTimers(t)));
}

Running ResultPenalty::SetJokboPenalty(int num, int playerIdx, const TimeContainer& t, const Card& card) {
    // A tag of 0 would wipe out the count, so there is none, and the caller gets an empty Running.
    if (num == 0) return {};
    const Vec3 from = playerIdx == 0 ? card.object->LocalPosition() - Vec3{35, 0} : Vec3(kOpponent);
    return Start(Fly(num, from, GroupTimers(t)));
}

Running ResultPenalty::SetMissionPenalty(int num, int playerIdx, const TimeContainer& t) {
    if (num < 1) return {};
    return Start(Fly(num, SideOf(kMission, playerIdx), GroupTimers(t)));
}

Running ResultPenalty::startCountAni(int cardCnt, int playerIdx, const TimeContainer& t) {
    return Start(Fly(cardCnt, SideOf(k13Cards, playerIdx), GroupTimers(t)));
}

Running ResultPenalty::SetLast3Spade(int playerIdx, const TimeContainer& t) {
    return Start(Fly(2, SideOf(k13Cards, playerIdx), GroupTimers(t)));
}

void ResultPenalty::SetRemainCardInfo() {
    l_antiMoney->SetText(cGlobalFunctions::GetMoneyString(Table().stAnte));
    l_resultMoney->SetText("");
    // 1 is the neutral start for multiplying: startCountAni with 7 cards then makes 7, and a tag
    // of 2 after it makes 14.
    SetPenaltyNum(1);
}

Routine ResultPenalty::Fly(int num, Vec3 startPos, GroupTimers timer) {
    obj_penalty->object->SetLocalPosition(startPos);
    obj_penalty->SetText(Tag("x", num));
    obj_penalty->SetAlpha(1);
    Announce(CardSound::GS_SHOWPENALTY);
    co_await CC::Scale(obj_penalty, {1.5f, 1.5f, 1}, {0.7f, 0.7f, 1}, timer(ways_.times.scaleSpeed));

    obj_penaltyEff->object->SetLocalPosition(startPos - Vec3{0, 25});
    // The flash is not awaited. It grows and fades while the tag rests for moveDelayTime.
    CC::Scale(obj_penaltyEff, {1, 1, 1}, {1.5f, 1.5f, 1}, timer(ways_.times.effScaleSpeed));
    CC::AlphaTween(obj_penaltyEff, 1, 0, timer(ways_.times.effScaleSpeed));
    co_await CC::Wait(this, timer(ways_.times.moveDelayTime));
    if (ways_.leaves) Announce(*ways_.leaves);
    // The sum is (44, 64), the count's place seen from the table.
    co_await CC::MoveLocal(obj_penalty, Vec3(kPad + kCount), timer(ways_.times.moveSpeed));

    CC::AlphaTween(obj_penalty, 1, 0, timer(ways_.times.alphaChangeSpeed));
    Announce(CardSound::GS_GROWTH);
    // penaltyNum is read now, after the flight, so changes made during the flight are included.
    // The product is formed in 64 bits.
    co_await Start(CountUp(penaltyNum * int64_t{num}, timer(ways_.times.rollingSpeed)));
    // Runs beside the swelling of the number, which takes two steps of scaleSpeed: up to double
    // size and back.
    PenaltyEff(timer);
    co_await CC::Scale(l_penalty, {1, 1, 1}, {2, 2, 1}, timer(ways_.times.scaleSpeed));
    co_await CC::Scale(l_penalty, {2, 2, 1}, {1, 1, 1}, timer(ways_.times.scaleSpeed));
}

Routine ResultPenalty::CountUp(int64_t to, TimeContainer time) {
    const int64_t from = penaltyNum;
    // The lambda refers to locals of this coroutine, which stay alive because the roll is awaited
    // here.
    co_await Over(time, [&](float share) { l_penalty->SetText(std::to_string(Mix(from, to, share))); });
    // Until this line penaltyNum keeps its old value and only the label moves. The result has to
    // fit an int.
    SetPenaltyNum(static_cast<int>(to));
}

void ResultPenalty::StartCntAni(int cardCnt, float rollTime, float delay) {
    Start(CountCards(cardCnt, rollTime, delay));
}

Routine ResultPenalty::CountCards(int cardCnt, float rollTime, float delay) {
    co_await Seconds(delay);
    // Reads the count after the delay, not when StartCntAni was called.
    co_await Start(CountUp(penaltyNum * int64_t{cardCnt}, {"StartCntAni", rollTime}));
    // Must follow the roll, since the money is worked out from the stored count.
    BaseMoney();
}

// The product is taken at the call, before the delay: an ante of 100 and a count of 14 roll to
// 1400 even if the count changes meanwhile.
void ResultPenalty::DelayStart(float delay, float time) { ResultNumSet(Table().stAnte * penaltyNum, delay, time); }

void ResultPenalty::PenaltyEff(const GroupTimers& timer) {
    CC::AlphaTween(e_panelEff, 1, 0, timer(ways_.times.effSpeed));
    CC::AlphaTween(e_highlightEff, 1, 0, timer(ways_.times.effSpeed));
    CC::Scale(e_highlightEff, {1, 1, 1}, {2, 2, 1}, timer(ways_.times.effSpeed));
}

void ResultPenalty::ResultNumSet(int64_t resultMoney, float delay, float totalTime) {
    Start(RollResult(resultMoney, delay, totalTime));
}

Routine ResultPenalty::ResultMove(int playerIdx, float delay) {
    constexpr float kFlight = 0.3f;
    constexpr Vec2 kDown{0, -250};
    const auto& pictures = ClimbingPositions::Instance->tr_TexturePos;
    // The label is a child of the pad, so kPad is taken off a picture's position: (300, 200)
    // becomes (300, 148). Seat 0 has the fixed target (0, -288).
    const Vec3 to = playerIdx == 0 ? Vec3(kMoney + kDown) : pictures.at(playerIdx)->LocalPosition() - Vec3(kPad);
    co_await Seconds(delay);
    co_await CC::MoveLocal(l_resultMoney, to, kFlight);
    co_await CC::AlphaTween(l_resultMoney, 0, kFlight);
    // The text is emptied before the alpha returns to 1, so the old sum does not flash up.
    // Afterwards the label is ready for the next roll.
    l_resultMoney->SetText("");
    l_resultMoney->SetAlpha(1);
    l_resultMoney->object->SetLocalPosition(kMoney);
}

Routine ResultPenalty::RollResult(int64_t resultMoney, float delay, float totalTime) {
    co_await Seconds(delay);
    const auto show = [this](int64_t money) {
        l_resultMoney->SetText(cGlobalFunctions::GetMoneyImageString(money, false));
    };
    // Starts from 0 on each call, whatever sum the label showed before.
    co_await RollMoney(show, 0, resultMoney, {"ResultNum", totalTime});
}
