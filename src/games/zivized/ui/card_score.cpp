/*
 * Shows the points of a duel on their way from the trick to a seat and, at the end, into the
 * penalty. `StackScore` counts them up in a bubble, `MoveScore` flies them to one side's plate,
 * and `SetCardScorePenalty` takes them off the plate one by one with a small card for each.
 * Stacking and moving share the bubble, so each clears the other's timers first. `Build` makes all
 * the parts invisible, and `Init` and `Clear` fade the side plates in and out.
 */
#include "games/zivized/ui/card_score.h"

#include <algorithm>

#include "core/text/tables/zivized.h"
#include "games/table/layers.h"
#include "games/zivized/names.h"
#include "games/zivized/timers.h"
#include "ui/anim/cc.h"
#include "ui/anim/over.h"

namespace {

constexpr Vec2 kSides[]{{-547, -126}, {232, 192}}, kPenalty{0, 20}, kPlate{146, 50};
constexpr int kFlying = 12;
constexpr float kFlight = 0.5f, kFade = 0.2f;

std::string Plus(int64_t number) { return "+" + std::to_string(number); }

SOUNDIDX_01 Combo(int number) {
    using enum SOUNDIDX_01;
    // Counts on from `GS_COMBO_0` and stays at the ninth sound: 3 gives the fourth, 20 the same as
    // 8. The enum must keep these nine in a row.
    return static_cast<SOUNDIDX_01>(static_cast<int>(GS_COMBO_0) + std::min(number, 8));
}

}  // namespace

void CardScore_01::Build() {
    Instance = this;
    const auto in = In(Layer({}, TableLayer::kEffects)->object);
    BuildSide(sides_[0], kSides[0], "score0");
    BuildSide(sides_[1], kSides[1], "score1");
    obj_aniScore = Group({});
    {
        // The parts of the bubble are children of `obj_aniScore`, so moving that one object moves
        // them together.
        const auto bubble = In(obj_aniScore.get());
        spr_aniScore = Image({}, "BALLOON", {110, 66});
        spr_aniScoreOver = Image({}, "PLATE_ROW_ON", {110, 66});
        lb_aniScore = Text({0, 10}, 100, {}, {32, Style::kWarning, "bold"});
        lb_aniWord = Text({0, -15}, 100, LTEXTTIENLENIDX::T_POINTS, {15, Style::kInk, "bold"});
    }
    flying_ = Text({}, 100, {}, {40, Style::kGold, "bold"});
    flying_->SetEffect(Style::kInk, 3);
    flying_->SetAlpha(0);
    // A fixed stock of cards that is used again and again. A card is free while its alpha is 0, so
    // they have to start invisible.
    for (int i = 0; i < kFlying; ++i) cardList.push_back(Image({}, "K_PENALTY_CARDS51", {32, 44}, "Zivized"));
    for (const auto& card : cardList) card->SetAlpha(0);
    for (Widget* hidden : {static_cast<Widget*>(spr_aniScore.get()), static_cast<Widget*>(spr_aniScoreOver.get()),
                           static_cast<Widget*>(lb_aniScore.get()), static_cast<Widget*>(lb_aniWord.get())})
        hidden->SetAlpha(0);
}

void CardScore_01::BuildSide(Side& side, Vec2 at, const char* name) {
    side.spr_Scores = Image(at, "PLATE_DARK", kPlate);
    side.spr_Scores->object->name = name;
    const auto in = In(side.spr_Scores->object);
    Text({-62, 0}, 64, LTEXTTIENLENIDX::T_POINTS, Style::Left({19, Style::kIvory}));
    side.spr_ScoreOvers = Image({}, "PLATE_ROW_ON", kPlate);
    side.sp_ScoreOvers = Group({34, 0})->Add<Particles>();
    side.sp_ScoreOvers->SetDepth(NextDepth());
    side.sp_ScoreOvers->SetSprite("Common", "STAR");
    side.sp_ScoreOvers->count = 8;
    side.sp_ScoreOvers->seconds = 0.5f;
    side.lb_Scores = Text({36, 0}, 70, {}, {28, Style::kGold, "bold"});
    side.spr_ScoreOvers->SetAlpha(0);
    side.spr_Scores->SetAlpha(0);
}

void CardScore_01::SetScore(int idx, int total) { Of(idx).lb_Scores->SetText(Plus(total)); }

void CardScore_01::Init() {
    for (Side& side : sides_) {
        side.lb_Scores->SetText(Plus(0));
        CC::AlphaTween(side.spr_Scores, 1, kFade);
    }
    spr_aniScore->SetAlpha(0);
    spr_aniScoreOver->SetAlpha(0);
}

void CardScore_01::Clear() {
    for (Side& side : sides_) {
        side.lb_Scores->SetText(Plus(0));
        CC::AlphaTween(side.spr_Scores, 0, kFade);
    }
    // Both groups are cleared before the bubble is hidden, so that no running count or fade brings
    // it back.
    TimeContainer::Clear(Timers_01::kStackScore);
    TimeContainer::Clear(Timers_01::kMoveScore);
    for (Widget* part : {static_cast<Widget*>(spr_aniScore.get()), static_cast<Widget*>(lb_aniScore.get()),
                         static_cast<Widget*>(lb_aniWord.get())}) {
        part->StopAll();  // it may still be fading in
        part->SetAlpha(0);
    }
}

Routine CardScore_01::StackScore(Vec3 pos, int64_t startNum, int64_t endNum, float delayTime) {
    // Points still flying from the last trick are cut short, because that sequence would hide the
    // bubble this one is about to show.
    TimeContainer::Clear(Timers_01::kMoveScore);
    co_await CC::Wait(this, {Timers_01::kStackScore, delayTime});
    lb_aniScore->SetAlpha(1);
    lb_aniWord->SetAlpha(1);
    // The caller's position is local to the layer, unlike the world positions that `MoveScore`
    // flies between.
    obj_aniScore->SetLocalPosition(pos);
    CC::AlphaTween(spr_aniScore, 1, {Timers_01::kStackScore, kFade});
    ScoreOver(spr_aniScoreOver);
    // Started without waiting, so the routine is done while the numbers still roll. The count
    // belongs to the stack group and ends when that is cleared.
    Start(RollingScore(lb_aniScore, startNum, endNum, {Timers_01::kStackScore, kFade}));
}

Routine CardScore_01::MoveScore(int idx, int added, int total, float delayTime) {
    // Ends a count that is still running in the bubble, since its number is about to leave.
    TimeContainer::Clear(Timers_01::kStackScore);
    const GroupTimers timer(Timers_01::kMoveScore);
    co_await CC::Wait(this, timer(delayTime));
    const Side& side = Of(idx);
    flying_->SetText(Plus(added));
    flying_->SetAlpha(1);
    // The flying label takes over from the bubble's number, which would otherwise be seen twice.
    // The hidden label still gives the start of the flight below.
    lb_aniScore->SetAlpha(0);
    lb_aniWord->SetAlpha(0);
    CC::AlphaTween(spr_aniScore, 0, timer(kFade));
    const Vec3 bend = PositionManager_01::Instance->vBezierPoint[2]->Position();
    co_await CC::MoveBezier(flying_, lb_aniScore->object->Position(), bend, side.lb_Scores->object->Position(),
                            timer(kFlight));
    flying_->SetAlpha(0);
    side.sp_ScoreOvers->Play();
    ScoreOver(side.spr_ScoreOvers);
    // The plate rolls from the total before this trick: with 12 added and a total of 30 it counts
    // from 18 to 30. The subtraction is done in 64 bits.
    co_await RollingScore(side.lb_Scores, int64_t{total} - added, total, timer(kFlight));
}

void CardScore_01::ScoreOver(Ref<Sprite> flash) { Start(Flash(std::move(flash), {"ScoreOver", kFade})); }

Routine CardScore_01::Flash(Ref<Sprite> flash, TimeContainer t) {
    constexpr float kBrightest = 0.5f;
    // The brightness rises and falls in a straight line: 0 at the start, 0.25 after a quarter, 0.5
    // in the middle and 0 again at the end.
    co_await Over(t, [&](float share) { flash->SetAlpha(kBrightest * (1 - std::abs(2 * share - 1))); });
}

Routine CardScore_01::RollingScore(Ref<Label> label, int64_t startNum, int64_t endNum, TimeContainer t) {
    co_await Over(t, [&](float share) { label->SetText(Plus(Mix(startNum, endNum, share))); });
}

Running CardScore_01::SetCardScorePenalty(int playerIdx, int cardScore, const TimeContainer& t) {
    return Start(Transfer(playerIdx, cardScore, t));
}

// Once the sequence has been cut short, no more cards fly, however large the score is.
Routine CardScore_01::Transfer(int playerIdx, int score, TimeContainer step) {
    // Remembered before any card lands, because each landing changes the penalty, and the exact
    // sum is needed at the end.
    const int before = ResultPenalty_01::Instance->penaltyNum;
    const GroupTimers timer(step);
    Running last;
    for (int i = 1; i <= score; ++i) {
        co_await CC::Wait(this, timer(step->time));
        // Checked after the wait, so a cut during the pause starts no further card.
        if (step.Done()) break;
        SetScore(playerIdx, score - i);
        // Not awaited, so the next card can leave while this one flies. Only the last one is kept,
        // to wait for its landing.
        last = Start(CardScoreAni(playerIdx, i - 1));
    }
    co_await last;
    SetScore(playerIdx, 0);
    // Sets the result whether or not all cards flew. From 10 with a score of 3 it ends at 13, even
    // if the sequence stopped after one card. A negative score adds nothing.
    ResultPenalty_01::Instance->SetPenaltyNum(before + std::max(score, 0));
}

Sprite* CardScore_01::GetCard() const {
    // The alpha alone tells whether a card is in use. Null means that all twelve are flying.
    const auto free = std::ranges::find_if(cardList, [](const auto& card) { return card->Alpha() == 0; });
    return free == cardList.end() ? nullptr : free->get();
}

Routine CardScore_01::CardScoreAni(int playerIdx, int number) {
    // Without a free card the point lands at once and unseen, but it is still counted and heard.
    if (Ref<Sprite> card = GetCard()) {
        card->SetAlpha(1);
        CC::MoveLocal(card, Vec3(kSides[playerIdx == 0 ? 0 : 1]), Vec3(kPenalty), kFlight, Curve::Smooth());
        // The fade lasts as long as the flight, so on arrival the card is invisible and thereby
        // free again.
        co_await CC::AlphaTween(card, 1, 0, kFlight);
    }
    Land(number);
}

void CardScore_01::Land(int number) {
    // One point for each landing, while the number only chooses the sound, which climbs from card
    // to card.
    ResultPenalty_01::Instance->PenaltyCount(1);
    ResultPenalty_01::Instance->PenaltyNumEff(1);
    Announce(Combo(number));
}
