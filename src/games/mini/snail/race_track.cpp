/*
 * Plays back a race whose outcome is already fixed. StartGame turns the server's news into a plan
 * and sets the clock, and OnFrame then reads each snail's distance from the plan and reports
 * leader, last stretch and places through the callbacks. The camera is a point that LookAt moves
 * and ShowCamera turns into scale and offset of the world. ClearRace drops the plan, which stops
 * OnFrame, and sends the snails round to the start.
 */
#include "games/mini/snail/race_track.h"

namespace {

// Places of the camera.
const Vec3 kAtStart{-257, 9, -751}, kAtFinish{257, 9, -751}, kAll{0, 16, -1520};
constexpr float kLens = 912;
constexpr float kLastStretch = 614;  // distance from the start to the last stretch
constexpr float kJoined = 2;         // seconds added to the server's count when joining a running race

struct Lane {
    BetPosition snail;
    float addX, y;
};
constexpr Lane kLanes[] = {{BetPosition::RED, 22, 45}, {BetPosition::YELLOW, 11, 5}, {BetPosition::BLUE, 0, -35}};

}  // namespace

void RaceTrack::Build() {
    object->Add<Panel>()->SetClip({}, kView);
    world_ = Group({}, "world");
    {
        const auto in = In(world_.get());
        Photo({0, 0}, {1300, 400}, "Textures/SNAIL_TRACK");
        for (size_t i = 0; i < std::size(kLanes); ++i)
            snails_[i] =
                Layer({0, kLanes[i].y}, static_cast<int>(i))->object->Add<Snail>(kLanes[i].snail, kLanes[i].addX);
    }
    const auto above = In(Layer({}, 9)->object);
    StartImg = Image({}, "", {}, "Mini");
    StartImg->SetAlpha(0);
    camera_ = kAtStart;
    ShowCamera();
}

void RaceTrack::ShowCamera() {
    // z is negative in front of the track, so the scale is positive: at kAll it is 912 / 1520 =
    // 0.6, at kAtStart 912 / 751, about 1.21.
    const float near = kLens / -camera_.z;
    world_->SetLocalScale({near, near, 1});
    world_->SetLocalPosition({-camera_.x * near, -camera_.y * near});
}

void RaceTrack::LookAt(Vec3 position, float seconds) {
    // Two running moves would both write camera_. The new one begins where the camera is now, so a
    // cut-off move doesn't make the picture jump.
    looking_.Kill();
    looking_ = Tween::Number(this, 0, 1, seconds, [=, this, from = camera_](double share) {
        camera_ = Mix(from, position, static_cast<float>(share));
        ShowCamera();
    });
}

void RaceTrack::StartGame(const R_00_SR_RACE_INFO& news) {
    // If NextSnails from the race before kept running, it would pull the camera and the snails
    // back to the start during this race.
    leaving_.Stop();
    plan_.emplace(news);
    const int past = std::max<int>(news.nRACE_PAST_SEC, 0);
    // With 5 seconds past, the first frame shows second 7; a race that has just begun shows second
    // 0.
    passed_ = (past > 0 ? static_cast<float>(past) + kJoined : 0) - Clock::Passed();  // OnFrame adds it again
    leader_ = BetPosition::NONE;
    placed_ = 0;
    allClose_ = false;
    for (const auto& snail : snails_) snail->SetRank(0);
    LookAt(kAll, 1);
    // Someone who joins a running race gets no start banner and no start sound.
    if (past > 0) return;
    starting_.Stop();
    starting_ = Start(StartImgAni());
    onSound("SnailStart");
}

Routine RaceTrack::StartImgAni() {
    StartImg->SetSprite("start" + GetMinigameLanguage());
    StartImg->MakePixelPerfect();
    Object* banner = StartImg->object;
    banner->SetLocalPosition({0, -10});
    banner->SetLocalScale({0.5f, 0.5f, 1});
    Tween::Fade(StartImg.get(), 1, 0.4f);
    Tween swell = Tween::Scale(banner, {1.2f, 1.2f, 1}, 0.5f);
    swell.Then(Tween::Scale(banner, {0.9f, 0.9f, 1}, 0.3f));
    // Counts from the start of the fade-in, not from the end of the swelling, which takes 0.8
    // seconds. The banner is gone after 2 seconds.
    co_await Seconds(1.6);
    Tween::Move(banner, {0, 60}, 0.4f);
    Tween::Fade(StartImg.get(), 0, 0.4f);
}

void RaceTrack::OnFrame() {
    // After the last finish the plan stays, so IsRace remains true until ClearRace.
    if (!plan_ || AllFinished()) return;
    passed_ += Clock::Passed();
    // Runs before SetFirstChange, so a new leader smiles from the next frame on.
    for (const auto& snail : snails_) Run(*snail);
    SetFirstChange();
    const auto close = std::ranges::count_if(
        snails_, [this](const auto& snail) { return plan_->Of(snail->Color()).At(passed_) > kLastStretch; });
    // The flag is set only when the count is 3, so this happens once in a race.
    if (close == 3 && !std::exchange(allClose_, true)) {
        LookAt(kAtFinish, 1);
        onLastStretch();
    }
    // A loop, because several snails can finish within one frame, for example when joining late.
    // AllFinished is asked first, as places has no entry for placed_ == 3.
    while (!AllFinished() && passed_ >= plan_->Of(plan_->places[placed_]).Seconds()) {
        const BetPosition in = plan_->places[placed_++];
        for (const auto& snail : snails_)
            if (snail->Color() == in) snail->SetRank(placed_);
        LookAt(kAtFinish, 0.5f);
        onPlace(in, placed_);
    }
}

void RaceTrack::Run(Snail& snail) {
    const TimeTable& table = plan_->Of(snail.Color());
    const float now = table.At(passed_);
    snail.Place(now / TimeTable::kTrack);
    // Leaves a finished snail the pose that SetRank gave it.
    if (now >= TimeTable::kTrack) return;
    if (table.EventAt(passed_)) {
        // The hit sounds only in the frame in which the hold-up begins.
        if (!table.EventAt(passed_ - Clock::Passed())) onSound("SnailHit");
        snail.SetSkin("panic");
        return snail.SetAni("rock");
    }
    const bool last = now > kLastStretch;
    snail.SetAni(last ? "boost" : "move");
    snail.SetSkin(last ? "angry" : snail.Color() == leader_ ? "smile" : "sad");
}

// Reports a new leader.
void RaceTrack::SetFirstChange() {
    std::array<std::pair<float, BetPosition>, 3> order;
    for (size_t i = 0; i < 3; ++i) order[i] = {plan_->Of(snails_[i]->Color()).At(passed_), snails_[i]->Color()};
    std::ranges::sort(order, std::greater{});
    // With a tie in front the old leader stays, so nobody leads while the snails stand at the
    // start. Once a snail has finished, the lead no longer changes.
    if (order[0].first == order[1].first || order[0].second == leader_ || placed_ > 0) return;
    leader_ = order[0].second;
    onLeader(leader_);
}

void RaceTrack::ClearRace() {
    // Without a race there is nothing to clear, and a second call doesn't start the snails' exit
    // again.
    if (!plan_) return;
    plan_.reset();
    placed_ = 0;
    leaving_ = Start(NextSnails());
}

Routine RaceTrack::NextSnails() {
    for (const auto& snail : snails_) snail->MoveOut();
    // As long as MoveOut takes, so the camera turns back after the snails have left.
    co_await Seconds(1);
    LookAt(kAtStart, 1);
    co_await Seconds(1.3);
    for (const auto& snail : snails_) snail->MoveIn();
}
