/*
 * Shows one seat of the domino table with its pass sign, last-bone notice, mission heart, points
 * and winner's words. Build registers the seat under one index both in players and in Seats, and
 * BuildMarks makes the marks once, hidden or transparent where they must wait. Later calls switch
 * them on and off or start routines that animate them. The heart has two sprites: heart_ rests at
 * the seat, while flyingHeart_ does the travelling, both towards this seat and from the winner to
 * a loser.
 */
#include "games/domino/seats/player.h"

#include <algorithm>

#include "core/text/global_functions.h"
#include "core/text/language.h"
#include "core/text/tables/domino.h"
#include "games/domino/sounds.h"
#include "games/domino/timers.h"
#include "games/table/layers.h"
#include "games/table/seat/seats.h"
#include "games/table/table_events.h"
#include "protocol/room/seats.h"
#include "ui/anim/cc.h"
#include "ui/anim/over.h"
#include "ui/anim/ruvo.h"

namespace {

constexpr float kSlide = 0.5f, kLate = 0.3f;
constexpr TableSeat::Shape kShapes[] = {
    {.beyondEdge = {-300, 0}, .slide = kSlide, .exitSign = {20, 50}, .late = kLate, .outcome = Vec2{142, -62}},
    {.beyondEdge = {300, 0}, .slide = kSlide, .late = kLate},
    {.beyondEdge = {0, 300}, .balloon = -108, .slide = kSlide, .late = kLate, .outcome = Vec2{132, -62}},
    {.beyondEdge = {-300, 0}, .slide = kSlide, .late = kLate},
};
// The position comes from SeatPlaces, so that the photo and the marks measured from it share one
// source.
TableSeat::Shape ShapeOf(int seat) {
    TableSeat::Shape shape = kShapes[seat];
    shape.at = SeatPlaces::kPhoto[seat];
    return shape;
}

// Places relative to the middle of the player's photo.
constexpr Vec2 kScore[]{{138, 0}, {-128, 30}, {132, 14}, {128, 30}};
constexpr Vec2 kHeart[]{{60, 4}, {-60, 4}, {60, 4}, {60, 4}}, kPass[]{{148, 0}, {-148, 30}, {148, -20}, {148, 30}},
    kDomino[]{{226, 128}, {-200, 0}, {0, -136}, {200, 0}};

}  // namespace

// The seat number is an index into the arrays above and into players, so it must be from 0 to 3.
Player_37::Player_37(int seat) : WinningsSeat(ShapeOf(seat)), seat_(seat) {}

int Player_37::FindIdxBySerial(int serial) {
    const TableSeat* seat = Seats::BySerial(serial);
    return seat ? Seats::IndexOf(*seat) : -1;
}

// An index found through Seats also fits players, because Build enters the seat in both under
// seat_.
Player_37* Player_37::FindBySerial(int serial) {
    const int seat = FindIdxBySerial(serial);
    return seat < 0 ? nullptr : players[seat].get();
}

void Player_37::Build() {
    players[seat_] = this;
    Seats::Set(seat_, this);
    BuildPlayer();
    // The warning sounds for the player's own clock, not for those of the other seats.
    clock_->onLate = [this] {
        if (IsMe()) Announce(SOUNDIDX_37::E_Timer1);
    };
    BuildMarks();
    BuildSigns();
}

void Player_37::BuildMarks() {
    const auto in = In(Layer(shape_.at, TableLayer::kMarks)->object);
    m_SkeletonPass = FigureAt(kPass[seat_], {130, 48}, "PASS");
    m_SkeletonPass->object->SetActive(false);
    // kHand is a place on the table, but the marks' layer starts at the photo, so the photo's
    // place is subtracted. For seat 0 this gives {34 + 547, -252 + 240} = {581, -12}.
    const Vec2 lastBone = SeatPlaces::kHand[seat_] - shape_.at;
    m_sprBoneNotice = Image(lastBone + Vec2{seat_ == 0 ? 118.f : 82.f, 0}, "LAST_BONE", {130, 44}, "Domino");
    InEveryLanguage([this] { m_sprBoneNotice->SetSprite(cGlobalFunctions::SetImageLanguage("LAST_BONE")); });
    ShowBoneNotice(false);
    heart_ = Image(kHeart[seat_], "", {64, 64}, "Digits");
    flyingHeart_ = Image(kHeart[seat_], "", {64, 64}, "Digits");
    MultEffect = Image(kScore[seat_], "", {84, 72}, "Digits");
    MultEffect->SetAlpha(0);
    m_DominoAni = Text(kDomino[seat_], 240, "DOMINO!", {46, Style::kGold, "bold"});
    m_DominoAni->SetEffect(Style::kInk, 3);
    m_DominoAni->SetAlpha(0);
    constexpr Vec2 kAboveRibbon{35, 132};
    // Subtracting the photo's place puts these words at the same spot of the table, {35, 132},
    // whichever seat wins.
    blocked_ = Text(kAboveRibbon - shape_.at, 520, DOMINOLTEXTUIIDX::T_BLOCKED, {28, Style::kGold, "bold"});
    blocked_->SetEffect(Style::kInk, 3);
    blocked_->SetAlpha(0);
    WinUserParticle = Group({})->Add<Particles>();
    WinUserParticle->SetDepth(NextDepth());
    WinUserParticle->SetSprite("Common", "STAR");
    m_sprDMCover = Group({});
    {
        const auto inCover = In(m_sprDMCover.get());
        m_sprDMEnter = Image({0, 14}, "SPINNER", {108, 108});  // over the player's photo
    }
    m_sprDMCover->SetActive(false);
    score = Group(kScore[seat_], "score")->Add<NumSet_37>();
}

// One blinking loop is started for the notice; ShowBoneNotice just switches its object on or off.
void Player_37::OnStart() { Start(RuvoCoroutines::AlphaOnOffLoop(m_sprBoneNotice, 1, 1, true, true, 1)); }

void Player_37::TakeSeat(const SeatedPlayer& player) {
    WinningsSeat::TakeSeat(player);
    // A hidden entry without an id is not covered.
    SetDeathMatch(player.hidden && !player.id.empty());
}

void Player_37::SetDeathMatch(bool enable) {
    m_sprDMCover->SetActive(enable);
    ShowWho(!enable);
    if (!enable) return waiting_.Stop();
    Announce(ChatAllowed{false});
    // Covering a seat that is already covered must not start a second rotation of the same
    // spinner.
    if (!waiting_) waiting_ = Start(RuvoCoroutines::RotateZRoop(m_sprDMEnter, 180, true));
}

void Player_37::PlayerStateSetting(int state) {
    const auto now = static_cast<USERSTATE>(state);
    // US_DIS counts as playing too, so the seat keeps its part in the hand in that state.
    bPlaying = now == USERSTATE::US_PLAY || now == USERSTATE::US_DIS;
    if (now == USERSTATE::US_NONE || now == USERSTATE::US_OBSERVER) MoveUserPanel(false);
}

void Player_37::PlayerOut() {
    TableSeat::PlayerOut();
    DropJackpot();
    MoveUserPanel(false);
    bPlaying = false;
    SunTimer(0);
    SetDeathMatch(false);
}

void Player_37::UserMoneySet(int64_t money, float time) {
    Announce(SOUNDIDX_37::E_RollingLong_Money);
    MoneyEff(l_Money, money, time);
}

// The two pads swap places: one shows while the clock runs, the other while it is stopped. Zero or
// less stops it.
void Player_37::SunTimer(float seconds) {
    const bool on = seconds > 0;
    sprUserPad->object->SetActive(!on);
    sprUserPad_BG->object->SetActive(on);
    on ? clock_->Run(seconds) : clock_->Stop();
}

void Player_37::TurnPassOn() {
    // A fade from TurnPassOff may still be running, and its last step would hide the sign that is
    // shown here. Since the fade can stop halfway, the alpha is set back to 1 below.
    passing_.Stop();
    Announce(BoneVoice{SOUNDIDX_37::M_Pass, nSex});
    m_SkeletonPass->object->SetActive(true);
    m_SkeletonPass->SetAlpha(1);
    m_SkeletonPass->SetAnimation(0, InLanguage("", Ending::kFigure), false);
}

void Player_37::TurnPassOff() {
    // Calling this again during the fade changes nothing, and the object stays active until the
    // 0.4 seconds are over.
    if (!m_SkeletonPass->object->ActiveSelf() || passing_) return;
    passing_ = Start(RuvoCoroutines::AlphaChange(
        m_SkeletonPass, false, 0.4f, Call(this, "HidePass", [this] { m_SkeletonPass->object->SetActive(false); })));
}

void Player_37::SetHeart(int multi) {
    // A stopped flight never reaches its own last step, so the flying heart is hidden here by
    // hand.
    heartMoving_.Stop();
    flyingHeart_->SetAlpha(0);
    ShowHeart(multi);
}

void Player_37::ShowHeart(int multi) {
    // The swelling in TakeHeart may have been cut short, so the size is reset first.
    heart_->object->SetLocalScale({1, 1, 1});
    if (multi >= 2) heart_->SetSprite("heart_x" + std::to_string(multi));
    heart_->SetAlpha(multi >= 2);
}

void Player_37::HideHeart(float time) { CC::AlphaTween(heart_, 0, time); }

// Flies the heart to this seat.
Routine Player_37::TakeHeart(Vec3 from, int multi, float wait, float time) {
    const GroupTimers timer(Timers_37::kMissionMove);
    co_await Delay(timer(wait));
    Announce(SOUNDIDX_37::E_MovingHeart);
    // Not awaited, so the heart grows to full size while it flies.
    CC::Scale(flyingHeart_, {0.5f, 0.5f, 1}, {1, 1, 1}, timer(time));
    co_await FlyHeart(from, HeartPos(), multi, timer(time));
    ShowHeart(multi);
    // A multiplier of 2 just appears; from 3 on the resting heart swells to 1.8 times its size and
    // shrinks back, half of `time` each way.
    if (multi <= 2) co_return;
    co_await CC::Scale(heart_, {1, 1, 1}, {1.8f, 1.8f, 1}, timer(time / 2), Curve::Smooth());
    co_await CC::Scale(heart_, {1.8f, 1.8f, 1}, {1, 1, 1}, timer(time / 2), Curve::Smooth());
}

// Used in both directions. The caller starts any scaling beforehand, and the flying heart is
// hidden again on arrival, so the caller decides what appears in its place.
Routine Player_37::FlyHeart(Vec3 from, Vec3 to, int multi, TimeContainer time) {
    flyingHeart_->SetSprite("heart_x" + std::to_string(multi));
    flyingHeart_->SetAlpha(1);
    co_await CC::MoveBezier(flyingHeart_, from, {}, to, time);
    flyingHeart_->SetAlpha(0);
}

Routine Player_37::cr_MissionMove(Vec3 from, int multi, float time) {
    const GroupTimers timer(Timers_37::kResultList);
    HideHeart(0);
    CC::Scale(flyingHeart_, {1, 1, 1}, {0.5f, 0.5f, 1}, timer(time));
    // Ends where MissionEffON shows the multiplier, so that the heart seems to turn into it.
    co_await FlyHeart(from, MultEffect->object->Position(), multi, timer(time));
}

Routine Player_37::MissionEffON(int multi, TimeContainer time) {
    MultEffect->SetSprite("x" + std::to_string(multi));
    Announce(SOUNDIDX_37::E_MultPang);
    co_await CC::AlphaTween(MultEffect, 1, 0, time);
}

void Player_37::RoundWinUser(float seconds) {
    // A shorter time is raised to half a second: 0.2 becomes 0.5.
    WinUserParticle->seconds = std::max(seconds, 0.5f);
    WinUserParticle->Play();
}

void Player_37::WinAniStart() {
    Announce(SOUNDIDX_37::E_Domino);
    Start(ShowWords(m_DominoAni, 1.2f));
}

// The words grow for a quarter of `time`, stay for all of it and then fade for 0.3 seconds. With
// 1.2 that makes 0.3 + 1.2 + 0.3 = 1.8 seconds.
Routine Player_37::ShowWords(Ref<Label> words, float time) {
    const GroupTimers timer("ShowWinner");
    words->SetAlpha(1);
    co_await CC::Scale(words, {0.4f, 0.4f, 1}, {1, 1, 1}, timer(time / 4), Curve::Smooth());
    co_await Delay(timer(time));
    co_await CC::AlphaTween(words, 0, timer(0.3f));
}

void Player_37::Clear(bool all) {
    score->Clear();
    // The score is public and other parts can move or scale it, so its size and place are restored
    // for the next result.
    score->object->SetLocalScale({1, 1, 1});
    score->object->SetLocalPosition(kScore[seat_]);
    HideOutcome();
    if (!all) return;
    SunTimer(0);
    // The pass sign fades out here, while the notice and the heart below vanish at once.
    TurnPassOff();
    ShowBoneNotice(false);
    SetHeart(0);
    MultEffect->SetAlpha(0);
}
