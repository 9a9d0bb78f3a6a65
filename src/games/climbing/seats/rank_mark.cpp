/*
 * Animates additional marks of a seat. Jump is a free routine that the penalty in CardPlayer uses
 * as well. In RankMark, Build creates the marks hidden, setRank and Enable3Penalty each run one
 * routine on a mark, and clear stops both routines and fades the marks out.
 */
#include "games/climbing/seats/rank_mark.h"

#include "core/text/global_functions.h"
#include "games/table/layers.h"
#include "ui/anim/cc.h"
#include "ui/anim/ruvo.h"

namespace {
constexpr float kFade = 0.3f;
constexpr Vec2 kPenalty{40, 60};
}  // namespace

Routine Jump(Ref<Sprite> mark, Vec2 place, Vec2 size, float delay) {
    constexpr float kRise = 0.2f, kFall = 0.15f, kHeight = 30;
    // A share of 1 doubles the size and lifts the mark by kHeight: 40 by 60 becomes 80 by 120, 30
    // higher. The captured parameters are copies kept by the routine, so the references hold
    // across its waits.
    const auto lift = [&](float share) {
        mark->SetSize(static_cast<int>(size.x * (1 + share)), static_cast<int>(size.y * (1 + share)));
        mark->object->SetLocalPosition(place + Vec2{0, kHeight * share});
    };
    // A jump that was stopped halfway may have left the mark large and raised.
    lift(0);
    co_await RuvoCoroutines::StartDealyAlphaChange(mark, 0, 1, true, kFade, delay);
    for (Progress passed{kRise}; !passed.Done(); co_await NextFrame()) lift(passed.Step());
    // Runs the share backwards from 1 to 0, which ends at the original size and place.
    for (Progress passed{kFall}; !passed.Done(); co_await NextFrame()) lift(1 - passed.Step());
}

void RankMark::Build() {
    const auto in = In(Layer(seat_, TableLayer::kMarks, 1)->object);
    sprResult = Image({}, "", {72, 72}, "Zivized");
    spr3Penalty = Image({}, "PENALTY_11", kPenalty, "Zivized");
    _spr_Exit = Image({0, 50}, "", {116, 40}, "Table");
    InEveryLanguage([this] { _spr_Exit->SetSprite(cGlobalFunctions::SetImageLanguage("SIGN_EXIT")); });
    ptcWinEff = Stars(0);
    ptcWinDrop = Stars(400);
    for (const auto& mark : {sprResult, spr3Penalty}) mark->SetAlpha(0);
    set_ExitBook(false);
}

Particles* RankMark::Stars(float gravity) {
    auto* stars = Group({})->Add<Particles>();
    stars->SetDepth(NextDepth());
    stars->SetSprite("Common", "STAR");
    stars->gravity = gravity;
    return stars;
}

void RankMark::setRank(int nRank, float fTime) {
    if (rank_) return;
    sprResult->SetSprite("num_" + std::to_string(nRank));
    // The last showing left the sprite at `rest_`, and the next one starts from the middle of the
    // photo again.
    sprResult->object->SetLocalPosition({});
    rank_ = Start(ShowRank(fTime));
}

Routine RankMark::ShowRank(float time) {
    constexpr float kTwoTurns = 720, kBeat = 0.25f, kRest = 0.05f;
    const Vec3 kLarge{1.5f, 1.5f, 1}, kLarger{1.8f, 1.8f, 1};
    // Alpha and angle share one progress: halfway through, the mark is half visible and has turned
    // once.
    for (Progress passed{time}; !passed.Done(); co_await NextFrame()) {
        const float share = passed.Step();
        sprResult->SetAlpha(share);
        sprResult->object->SetAngleZ(kTwoTurns * share);
    }
    sprResult->object->SetAngleZ(0);
    // Each beat grows and shrinks for kBeat seconds, so the two take 1 second together. The mark
    // keeps the size kLarge afterwards.
    for (int beat = 0; beat < 2; ++beat) {
        co_await CC::Scale(sprResult, kLarge, kLarger, kBeat);
        co_await CC::Scale(sprResult, kLarger, kLarge, kBeat);
    }
    ptcWinDrop->Stop();
    co_await CC::MoveLocal(sprResult, Vec3(rest_), kFade, Curve::Smooth());
    // Keeps `rank_` running a little longer, and with it the time in which setRank ignores calls.
    co_await Seconds(kRest);
}

void RankMark::Enable3Penalty(float delay) {
    penalty_.Stop();
    penalty_ = Start(Jump(spr3Penalty, {}, kPenalty, delay));
}

Routine RankMark::Chase(Ref<Object> go, Ref<Object> target, float time) {
    // Ends early when either reference is empty. The time is checked after the move, so even a
    // time of 0 places `go` once.
    for (Progress passed{time}; go && target; co_await NextFrame()) {
        passed.Step();
        go->SetLocalPosition(target->LocalPosition());
        if (passed.Done()) co_return;
    }
}

void RankMark::clear() {
    // Stopped first, because a running routine would go on changing the alpha during the fade.
    rank_.Stop();
    penalty_.Stop();
    for (const auto& mark : {sprResult, spr3Penalty}) CC::AlphaTween(mark, 0, kFade);
}
