#pragma once
#include <coroutine>
#include <memory>
#include <utility>

#include "engine/base/clock.h"

class Component;
class Task;

// The event that a routine waits for after its latest step.
struct Wait {
    enum Kind { kNextFrame, kSeconds, kEndOfFrame, kOther } kind = kNextFrame;
    double seconds = 0;
    std::shared_ptr<Task> other;
};

// A sequence of steps over time, written as a coroutine function. Its parameters are passed by value, except objects
// that outlive it, and it must never be a capturing lambda. Calling the function runs nothing yet: a component has to
// start the routine, another routine await it, or somebody step it by hand.
//
// Within a co_await, a lambda must capture all but numbers and pointers by reference, because g++ 12 destroys copies
// there twice:
//  co_await Over(1, [&](float share) { … });
// The variables that it refers to live as long as the wait. If a lambda must keep copies, give it a name before the
// wait.
class [[nodiscard]] Routine {
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    Routine() = default;
    Routine(Routine&& other) noexcept
        : handle_(std::exchange(other.handle_, nullptr)), stack_(std::move(other.stack_)) {}
    Routine& operator=(Routine other) noexcept {
        std::swap(handle_, other.handle_);
        std::swap(stack_, other.stack_);
        return *this;
    }
    ~Routine() { dispose(); }

    // Runs up to the next wait. Returns whether there is more to do.
    bool step();
    const Wait& current() const { return stack_->wait; }
    bool Failed() const { return stack_ && stack_->failed; }
    explicit operator bool() const { return handle_ != nullptr; }
    void dispose();

    // An awaited routine runs as part of the one that awaits it, and stops with it.
    struct Inner;
    Inner operator co_await() &&;

private:
    // Shared by a routine and those it awaits. `top` is the innermost one, which runs next.
    struct Stack {
        std::coroutine_handle<> top;
        Wait wait;
        bool failed = false;
    };
    explicit Routine(Handle handle) : handle_(handle) {}

    Handle handle_;
    std::unique_ptr<Stack> stack_;
};

struct Routine::promise_type {
    Stack* stack = nullptr;
    std::coroutine_handle<> outer;

    Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    struct Final {
        bool await_ready() noexcept { return false; }
        std::coroutine_handle<> await_suspend(Handle done) noexcept {
            const auto outer = done.promise().outer;
            done.promise().stack->top = outer;
            return outer ? outer : std::noop_coroutine();
        }
        void await_resume() noexcept {}
    };
    Final final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() noexcept;
};

struct Routine::Inner {
    Routine routine;
    bool await_ready() const { return !routine; }
    std::coroutine_handle<> await_suspend(Handle outer) {
        auto& promise = routine.handle_.promise();
        promise.stack = outer.promise().stack;
        promise.outer = outer;
        return promise.stack->top = routine.handle_;
    }
    void await_resume() {}
};
inline Routine::Inner Routine::operator co_await() && { return {std::move(*this)}; }

struct Pause {
    Wait wait;
    bool await_ready() const { return false; }
    void await_suspend(Routine::Handle handle) { handle.promise().stack->wait = std::move(wait); }
    void await_resume() const {}
};

inline Pause NextFrame() { return {{Wait::kNextFrame}}; }
// Waits for this much game time, and at least until the next frame.
inline Pause Seconds(double seconds) { return {{Wait::kSeconds, seconds}}; }
// Waits until this frame has been drawn or, if it already has, until the end of the next one.
inline Pause EndOfFrame() { return {{Wait::kEndOfFrame}}; }

// Waits until the test returns true. It is called once a frame.
template <class Test>
Routine Until(Test test) {
    while (!test()) co_await NextFrame();
}

// A routine that was started. Waiting for one that is already over, or never started, takes one frame.
class Running {
public:
    Running() = default;
    explicit Running(std::shared_ptr<Task> task) : task_(std::move(task)) {}
    bool Done() const;
    void Stop();
    explicit operator bool() const { return !Done(); }
    Pause operator co_await() const { return {{Wait::kOther, 0, task_}}; }

private:
    std::shared_ptr<Task> task_;
};

// Counts how much of a span of time has passed. Call Step once a frame; it returns the share.
class Progress {
public:
    explicit Progress(double seconds) : seconds_(seconds) {}
    bool Done() const { return !(seconds_ > 0) || passed_ >= seconds_; }
    float Step() {
        passed_ += Clock::Step();
        return Done() ? 1.f : static_cast<float>(passed_ / seconds_);
    }

private:
    double seconds_;
    double passed_ = 0;
};

// Runs all started routines. Of those that wait for a frame or a time, the ones due in the same frame continue in the
// order in which they began to wait.
class Routines {
public:
    static Running Start(Component& host, Routine routine);
    static void StopAll(const Component& host);
    static void RunFrame();
    static void RunEndOfFrame();
    static int Count();
};
