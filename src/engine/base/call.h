#pragma once
#include <concepts>
#include <functional>
#include <string>

#include "engine/base/ref.h"

class Component;

// An operation to be called later, such as what a button does or what follows an animation. It is not called once its
// target is gone. Many buttons are named after their call, so that tests and scripts find them.
class Call {
public:
    Call() = default;
    Call(std::nullptr_t) {}
    template <std::invocable F>
    Call(F run) : bound_(false), run_(std::move(run)) {}
    Call(Component* target, std::string name, std::function<void()> run);

    void operator()() const;
    explicit operator bool() const { return run_ != nullptr; }
    const std::string& Name() const { return name_; }

private:
    bool bound_ = false;
    Ref<Component> target_;
    std::string name_;
    std::function<void()> run_;
};

// Like Call, for an operation that takes arguments: {this, &Screen::OnLoaded}, or {this, [this](bool ok) {…}}.
template <class... Args>
class Answer {
public:
    Answer() = default;
    Answer(std::nullptr_t) {}
    template <std::invocable<Args...> F>
    Answer(F run) : bound_(false), run_(std::move(run)) {}
    template <std::derived_from<Component> Target, class F>
    Answer(Target* target, F run) : target_(target) {
        if constexpr (std::is_invocable_v<F, Args...>)
            run_ = std::move(run);
        else
            run_ = [target, run](Args... args) { std::invoke(run, target, std::forward<Args>(args)...); };
    }

    void operator()(Args... args) const {
        if (!run_ || (bound_ && !target_)) return;
        const auto run = run_;  // a copy, because the operation may replace this Answer
        run(std::forward<Args>(args)...);
    }
    explicit operator bool() const { return run_ != nullptr; }

private:
    bool bound_ = true;
    Ref<Component> target_;
    std::function<void(Args...)> run_;
};

// Makes a Call of one of this component's functions: CALL(OnClose) or CALL(OnTab, 2).
#define CALL(method, ...) ::Call(this, #method, [=, this] { method(__VA_ARGS__); })
// The name of such a call, checked by the compiler: CancelLater(CALLED(OnClose)).
#define CALLED(method) (static_cast<void>(&std::remove_cvref_t<decltype(*this)>::method), #method)
