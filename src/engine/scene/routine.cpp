/*
 * Runs coroutines as tasks that belong to a component. After a step that leaves more to do, Queue
 * files the task by what it waits for: the frame list, the end-of-frame list or the waiters of
 * another task. Finish moves those waiters to g_released, from which the two Run functions step
 * them. Lists are emptied with std::exchange before their tasks are stepped, since a step may
 * queue or release others.
 */
#include "engine/scene/routine.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/scene/object.h"

// A started routine, with its host component and the routines that wait for it. Hiding or destroying the host's object
// ends the routine.
class Task : public std::enable_shared_from_this<Task> {
public:
    Task(Component& host, Routine routine) : host_(&host), routine_(std::move(routine)) {}

    void Begin();
    void Step();
    void Finish();
    bool Done() const { return done_; }

private:
    void Queue();

    Component* host_;
    Routine routine_;
    std::vector<std::shared_ptr<Task>> waiters_;
    bool done_ = false;
    bool stepping_ = false;
};

namespace {

struct Waiting {
    std::shared_ptr<Task> task;
    double due;
    long since;  // the frame in which the task began to wait; it continues in a later one
};
std::vector<Waiting> g_frame;
std::vector<std::shared_ptr<Task>> g_endOfFrame;
std::vector<std::shared_ptr<Task>> g_released;
int g_count = 0;

// Continues the routines that waited for one which has ended. They may end, too, and release others.
void StepReleased() {
    while (!g_released.empty())
        for (const auto& task : std::exchange(g_released, {})) task->Step();
}

}  // namespace

void Task::Begin() {
    ++g_count;
    // Listed before the first step, so that StopAll finds the task if that step hides its own
    // object.
    host_->tasks_.push_back(shared_from_this());
    Step();
}

void Task::Step() {
    if (done_) return;
    const auto self = shared_from_this();
    stepping_ = true;
    const bool more = routine_.step();
    stepping_ = false;
    // The routine was stopped during its own step. Finish left the coroutine alone then, as a
    // running one must not be destroyed, so that is done here.
    if (done_)
        routine_.dispose();
    else if (more)
        Queue();
    else
        Finish();
}

void Task::Finish() {
    if (done_) return;
    const auto self = shared_from_this();
    done_ = true;
    --g_count;
    auto& siblings = host_->tasks_;
    // Turns the reverse iterator into a forward one to the same element. The task must be in the
    // list, which Begin and the check of done_ ensure.
    siblings.erase(std::next(std::find(siblings.rbegin(), siblings.rend(), self)).base());
    g_released.insert(g_released.end(), waiters_.begin(), waiters_.end());
    waiters_.clear();
    // A routine that stops itself still finishes the step it is in.
    if (!stepping_) routine_.dispose();
}

void Task::Queue() {
    // Waiting for a task that is null or already done falls through to the frame list with a due
    // time of 0, and so ends in the next frame.
    const Wait& wait = routine_.current();
    if (wait.kind == Wait::kEndOfFrame)
        g_endOfFrame.push_back(shared_from_this());
    else if (wait.kind == Wait::kOther && wait.other && !wait.other->done_)
        wait.other->waiters_.push_back(shared_from_this());
    else
        g_frame.push_back(
            {shared_from_this(), wait.kind == Wait::kSeconds ? Clock::Now() + wait.seconds : 0, Clock::Frame()});
}

// Logs the error and lets the coroutine end. An outer routine that awaits this one then continues
// as if it had ended normally.
void Routine::promise_type::unhandled_exception() noexcept {
    stack->failed = true;
    try {
        throw;
    } catch (const std::exception& error) {
        EngineLog::Line("routine: {}", error.what());
    } catch (...) {
        EngineLog::Line("routine: unknown error");
    }
}

bool Routine::step() {
    if (!handle_) return false;
    if (!stack_) {
        stack_ = std::make_unique<Stack>();
        stack_->top = handle_;
        handle_.promise().stack = stack_.get();
    }
    if (!stack_->top) return false;
    stack_->wait = {};
    stack_->top.resume();
    // When an inner routine ends, `top` goes back to the one awaiting it, which continues within
    // the same resume. It is null only after the outermost has ended.
    return stack_->top != nullptr;
}

void Routine::dispose() {
    if (auto handle = std::exchange(handle_, nullptr)) handle.destroy();
}

bool Running::Done() const { return !task_ || task_->Done(); }

void Running::Stop() {
    if (task_) task_->Finish();
}

Running Routines::Start(Component& host, Routine routine) {
    if (!host.Alive() || !host.object->Alive() || !host.object->Active()) {
        EngineLog::Line("routine not started: '{}' is not active", host.object->name);
        return {};
    }
    auto task = std::make_shared<Task>(host, std::move(routine));
    task->Begin();
    return Running(std::move(task));
}

void Routines::StopAll(const Component& host) {
    while (!host.tasks_.empty()) std::shared_ptr(host.tasks_.back())->Finish();
}

void Routines::RunFrame() {
    StepReleased();
    auto waiting = std::exchange(g_frame, {});
    size_t kept = 0;
    for (size_t i = 0; i < waiting.size(); ++i) {
        if (waiting[i].task->Done()) continue;
        // The small tolerance absorbs rounding in the clock: a wait due at 1.0 also ends at
        // 0.9999995.
        if (waiting[i].since == Clock::Frame() || waiting[i].due > Clock::Now() + 1e-6) {
            std::swap(waiting[kept++], waiting[i]);
            continue;
        }
        waiting[i].task->Step();
        StepReleased();
    }
    waiting.resize(kept);
    // Tasks queued during this run began to wait later than the kept ones, so they go behind them.
    std::move(g_frame.begin(), g_frame.end(), std::back_inserter(waiting));
    g_frame = std::move(waiting);
}

void Routines::RunEndOfFrame() {
    for (const auto& task : std::exchange(g_endOfFrame, {})) {
        task->Step();
        StepReleased();
    }
}

int Routines::Count() { return g_count; }
