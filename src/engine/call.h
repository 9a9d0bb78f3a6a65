#pragma once
#include <functional>
#include <string>

#include "engine/ref.h"

class Component;

// An operation to be called later: what a button does, how an animation tells that it has ended.
// It is not called once its target is gone. Its name is how tests and scripts find the button that makes it.
class Call {
public:
    Call() = default;
    Call(std::nullptr_t) {}
    template <class F>
        requires std::is_invocable_v<F>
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

// CALL(OnClose) or CALL(OnTab, 2), inside a component's own operation.
#define CALL(method, ...) ::Call(this, #method, [=, this] { method(__VA_ARGS__); })
