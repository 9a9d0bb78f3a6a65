/*
 * Changes values over time in chains of parts. A factory such as Move makes a State with one part
 * and lists it in `running`; the setters alter the last part, and Then and Beside take over the
 * parts of another tween. RunFrame advances the current group of parts in each State, and a part
 * reads its start value when it begins. Calls may kill, complete or extend the very tween that
 * makes them, so Go checks after each part whether to carry on. Copies of a Tween share one State.
 */
#include "engine/motion/tween.h"

#include <algorithm>
#include <deque>

#include "engine/base/log.h"
#include "engine/motion/moving.h"

namespace {

// Seconds of tolerance, so that a rounding error in the clock doesn't make a part begin or end a
// frame late.
constexpr double kNearly = 1e-6;

using Calls = std::vector<std::function<void()>>;
using Writer = std::function<void(float)>;

// Each call is guarded by itself, so an error in one doesn't hold back the next.
void Make(const Calls& calls) {
    for (const auto& call : calls) Guarded("tween", call);
}

// Returns a writer that sets exactly `to` for a share of 1, without a rounding error.
template <class Who, class T>
Writer Way(Who* who, void (Who::*set)(T), T from, T to) {
    return [=](float share) { (who->*set)(share == 1 ? to : Mix(from, to, share)); };
}

Writer Turn(Object* who, Vec3 from, float toZ) {
    return Way(who, &Object::SetLocalAngles, from, Vec3{from.x, from.y, toZ});
}

}  // namespace

struct Tween::Part {
    Ref<Mortal> who;
    float seconds;
    std::function<Writer()> start;  // makes `write` when the part begins
    bool moves = false;             // whether it moves, turns or scales an object
    bool bound = true;              // whether it ends when `who` is gone

    float delay = 0;
    int times = 1;
    bool backAndForth = false, beside = false;
    std::function<float(float)> ease = [](float share) { return Eased(Ease::kOutQuad, share); };
    Calls begin, end;
    std::vector<Writer> step;

    // Empty until the part begins, then kept for all rounds, which is why each of them starts from
    // the same value.
    Writer write;
    bool over = false;

    bool Gone() const { return bound && !who; }
    // A delay of 0.5 and 3 rounds of 2 s make 6.5. An endless part counts as one round here.
    double Length() const { return delay + (seconds > 0 ? double{seconds} * std::max(times, 1) : 0); }
    void Advance(double passed);
    void Jump();
    void Show(double round, float share);
};

void Tween::Part::Advance(double passed) {
    if (over || passed < delay - kNearly) return;
    if (!(seconds > 0) || (times > 0 && passed >= Length() - kNearly)) return Jump();
    // With a delay of 1 and rounds of 2 s, 6 s passed give 2.5: round 2, counted from 0, at a
    // share of 0.5.
    const double rounds = std::max(0.0, passed - delay) / seconds;
    Show(std::floor(rounds), static_cast<float>(rounds - std::floor(rounds)));
}

void Tween::Part::Jump() {
    // Two rounds back and forth end with round 1, which runs backwards, so the value ends at its
    // start.
    if (!over) Show(std::max(times, 1) - 1, 1);
    // `over` is set before the end calls, so one that completes this tween doesn't make them
    // again. If a call in Show killed the tween, they are left out.
    if (!Gone() && !std::exchange(over, true)) Make(end);
}

// Writes the value for this share of a round, and makes the calls that are due. Any of them may end this tween or its
// object.
void Tween::Part::Show(double round, float share) {
    // The list is emptied first, so the begin calls run once even if one of them completes this
    // tween.
    Make(std::exchange(begin, {}));
    if (over || Gone()) return;
    // Comes after the check for Gone, because `start` reads the object through a plain pointer.
    if (!write) write = start();
    // Turned round before easing, so the way back retraces the way there: in round 1 a share of
    // 0.25 is eased as 0.75.
    share = ease(backAndForth && std::fmod(round, 2) == 1 ? 1 - share : share);
    write(share);
    for (const auto& call : step) call(share);
}

// The parts run one after another; a part marked as `beside` runs together with the one before it.
struct Tween::State {
    // A deque keeps references to its parts valid when a call of a running part appends more
    // through Then.
    std::deque<Part> parts;
    size_t at = 0;
    // When the current group of parts began, delays included.
    double since = Clock::Now();
    std::string id;
    Calls killed;
    bool done = false;

    size_t Next() const;
    bool Gone();
    void Advance();
    void Complete();
    bool Go(const std::function<void(Part&)>& step);
    void Stop();
    void End();
    void Run(void (State::*step)());
    bool Moves(const Object* who) const;
    static inline std::vector<std::shared_ptr<State>> running;
};

// The index after the current group. For A, B beside it and then C, it is 2 while `at` is 0.
size_t Tween::State::Next() const {
    size_t next = at + 1;
    while (next < parts.size() && parts[next].beside) ++next;
    return next;
}

// Whether the tween is over. Ends it silently if the object of a running part is gone.
bool Tween::State::Gone() {
    // A part that is over no longer needs its object, so the loss of that one doesn't end the
    // others.
    for (size_t i = at; !done && i < Next(); ++i) done = !parts[i].over && parts[i].Gone();
    return done;
}

// Calls `step` for the running parts. Returns whether they are over and others follow.
bool Tween::State::Go(const std::function<void(Part&)>& step) {
    const size_t from = at, to = Next();
    bool over = true;
    double length = 0;
    for (size_t i = from; i < to; ++i) {
        step(parts[i]);
        // A call may have killed or completed this very tween.
        if (Gone() || at != from) return false;
        over = over && parts[i].over;
        length = std::max(length, parts[i].Length());
    }
    if (!over) return false;
    // Moves on by the planned length rather than to the present: if a group of 0.5 s ends at 0.52,
    // the next one has already run for 0.02 s.
    since += length;
    at = to;
    if (at == parts.size()) End();
    return !done;
}

void Tween::State::Advance() {
    // Goes on within the frame, so a long step can pass through several short groups.
    while (!Gone() && Go([this](Part& part) { part.Advance(Clock::Now() - since); })) {
    }
}

// Ends group after group up to an endless one. `since` is set to the present each time, as the
// skipped seconds have not passed; the endless group thus counts from now.
void Tween::State::Complete() {
    const auto endless = [this] {
        return std::any_of(parts.begin() + at, parts.begin() + Next(), [](const Part& part) { return part.times < 0; });
    };
    while (!Gone() && !endless() && Go([](Part& part) { part.Jump(); })) since = Clock::Now();
}

void Tween::State::Stop() {
    done = true;
    // The parts are marked too, because Show and Jump look at `over` after calls that may have led
    // here.
    for (Part& part : parts) part.over = true;
}

void Tween::State::End() {
    Stop();
    // Made after Stop and from an emptied list, so a call that kills this tween again finds it
    // over and nothing is made twice.
    Make(std::exchange(killed, {}));
}

// An error in a setter or a step call ends only this tween.
void Tween::State::Run(void (State::*step)()) {
    // Ends it through Stop, so the calls given to Killed are not made after an error.
    if (!done && !Guarded("tween", [&] { (this->*step)(); })) Stop();
}

bool Tween::State::Moves(const Object* who) const {
    // Parts still to come count as well, so CompleteAll also finds a tween that will move the
    // object later.
    return !done && std::any_of(parts.begin() + at, parts.end(),
                                [=](const Part& part) { return part.moves && !part.over && part.who == who; });
}

Tween::Tween(Part part) : state_(std::make_shared<State>()) {
    StartMotion();
    state_->parts.push_back(std::move(part));
    // The list shares the State, so a tween plays on when its caller drops the handle.
    State::running.push_back(state_);
}

// Needs a tween that has a State, which one from the default constructor lacks.
Tween::Part& Tween::Last() { return state_->parts.back(); }

Tween& Tween::Delay(float seconds) {
    Last().delay = std::max(0.f, seconds);
    return *this;
}
Tween& Tween::With(Ease ease) {
    Last().ease = [=](float share) { return Eased(ease, share); };
    return *this;
}
Tween& Tween::With(Curve curve) {
    Last().ease = std::move(curve);
    return *this;
}
Tween& Tween::Repeat(int times, bool backAndForth) {
    Last().times = times == 0 ? 1 : times;
    Last().backAndForth = backAndForth;
    return *this;
}
Tween& Tween::Begin(std::function<void()> call) {
    Last().begin.push_back(std::move(call));
    return *this;
}
Tween& Tween::Step(std::function<void(float)> call) {
    Last().step.push_back(std::move(call));
    return *this;
}
Tween& Tween::End(std::function<void()> call) {
    Last().end.push_back(std::move(call));
    return *this;
}
Tween& Tween::Killed(std::function<void()> call) {
    state_->killed.push_back(std::move(call));
    return *this;
}
Tween& Tween::Id(std::string id) {
    state_->id = std::move(id);
    return *this;
}

Tween& Tween::Then(Tween next) {
    // RunFrame drops the other State, whose parts and killed calls go on here. Its id is not taken
    // over, and its handle no longer counts as playing.
    next.state_->done = true;
    for (Part& part : next.state_->parts) state_->parts.push_back(std::move(part));
    for (auto& call : next.state_->killed) Killed(std::move(call));
    return *this;
}
Tween& Tween::Beside(Tween other) {
    // Only the first part is marked: if `other` is B and then C, B runs with the last group here
    // and C follows when both are over.
    other.state_->parts.front().beside = true;
    return Then(std::move(other));
}

bool Tween::Playing() const { return state_ && !state_->Gone(); }
void Tween::Kill() {
    // The local copy keeps the State alive if a call overwrites this very handle.
    if (const auto state = state_; Playing()) state->End();
}
void Tween::Complete() {
    if (const auto state = state_) state->Run(&State::Complete);
}
Routine Tween::Finished() const {
    // The routine holds a copy of the handle, so it can wait after the caller's own is gone.
    return Until([tween = *this] { return !tween.Playing(); });
}

Tween Tween::Number(Mortal* who, double from, double to, float seconds, std::function<void(double)> set) {
    const auto write = [=](float share) { set(share == 1 ? to : from + (to - from) * share); };
    // Without `who` the part must not be bound, or its empty Ref would look like a lost object and
    // end it at once.
    return Tween({who, seconds, [=] { return write; }, false, who != nullptr});
}

Tween Tween::Count(Mortal* who, int64_t from, int64_t to, float seconds, std::function<void(int64_t)> set) {
    // `shown` holds the number set last, so frames that come to the same number don't call the
    // setter again. It lives in the writer and lasts through all rounds.
    const auto write = [=, shown = std::optional<int64_t>()](float share) mutable {
        const int64_t now = Mix(from, to, share);
        if (shown != now) set(*(shown = now));
    };
    return Tween({who, seconds, [=] { return write; }, false, who != nullptr});
}

Tween Tween::Move(Object* who, Vec3 to, float seconds) {
    const auto start = [=] { return Way(who, &Object::SetLocalPosition, who->LocalPosition(), to); };
    return Tween({who, seconds, start, true});
}
Tween Tween::MoveBy(Object* who, Vec3 by, float seconds) {
    const auto start = [=] {
        // Both ends are read once, when the part begins, so repeated rounds don't drift further
        // away.
        return Way(who, &Object::SetLocalPosition, who->LocalPosition(), who->LocalPosition() + by);
    };
    return Tween({who, seconds, start, true});
}
Tween Tween::Scale(Object* who, Vec3 to, float seconds) {
    const auto start = [=] { return Way(who, &Object::SetLocalScale, who->LocalScale(), to); };
    return Tween({who, seconds, start, true});
}
Tween Tween::Rotate(Object* who, float toZ, float seconds) {
    return Tween({who, seconds, [=] { return Turn(who, who->LocalAngles(), toZ); }, true});
}
Tween Tween::RotateBy(Object* who, float byZ, float seconds) {
    // From an angle of 350, a turn by 20 aims at 370 and not at 10.
    return Tween({who, seconds, [=] { return Turn(who, who->LocalAngles(), who->LocalAngles().z + byZ); }, true});
}
Tween Tween::Fade(Widget* who, float to, float seconds) {
    // `moves` stays false for a fade, so CompleteAll passes over tweens that do nothing else.
    return Tween({who, seconds, [=] { return Way(who, &Widget::SetAlpha, who->Alpha(), to); }});
}
Tween Tween::Fade(Panel* who, float to, float seconds) {
    return Tween({who, seconds, [=] { return Way(who, &Panel::SetAlpha, who->Alpha(), to); }});
}

void Tween::KillAll(std::string_view id) {
    // Goes through a copy, since the calls in End may make tweens and so change the list.
    for (const auto& state : std::vector(State::running))
        if (state->id == id && !state->Gone()) state->End();
}

void Tween::CompleteAll(const Object* who) {
    for (const auto& state : std::vector(State::running))
        if (state->Moves(who)) state->Run(&State::Complete);
}

void Tween::Clear() {
    // Marks the tweens and leaves the list alone, so a call within RunFrame can come here without
    // upsetting its loop.
    for (const auto& state : State::running) state->Stop();
}

void Tween::RunFrame() {
    // Calls may add tweens; those begin in the next frame.
    for (size_t i = 0, count = State::running.size(); i < count; ++i) {
        // A copy of the pointer, because a new tween can make the list move its elements while
        // this one runs.
        const auto state = State::running[i];
        state->Run(&State::Advance);
    }
    // Tweens leave the list here alone, after the loop, which keeps its indices valid.
    std::erase_if(State::running, [](const auto& state) { return state->done; });
}
