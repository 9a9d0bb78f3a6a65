#pragma once
#include "engine/input/input.h"
#include "engine/scene/object.h"

// Lets a bar ignore taps for a moment after the meaning or the price of its buttons has changed, because such a tap may
// be meant for what stood there before.
class FreshButtons {
public:
    explicit FreshButtons(Component& bar) : bar_(bar) {}

    void Changed() {
        settling_.Stop();
        settling_ = bar_.Start(Settle());
    }
    bool TakeTaps() const { return settling_.Done(); }

private:
    static Routine Settle() {
        constexpr double kMoment = 0.5;
        co_await EndOfFrame();  // until the change is visible
        co_await NextFrame();
        co_await Seconds(kMoment);
        // Touches from now on are meant for the new buttons, so this waits until all earlier ones are handed out.
        const size_t told = Input::Told();
        while (Input::HandedOut() < told) co_await NextFrame();
    }

    Component& bar_;
    Running settling_;
};
