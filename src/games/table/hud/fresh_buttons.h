#pragma once
#include "engine/input/input.h"
#include "engine/scene/object.h"

// Ignores taps for a moment after the server has changed the meaning or the price of buttons, because such a tap was
// meant for what stood there before. The moment begins once the change is visible, because the frame that makes it may
// take long.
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
        co_await EndOfFrame();  // if a tap changes the buttons, it does so before the frame begins
        co_await NextFrame();
        co_await Seconds(kMoment);
        // Touches from now on are meant for the new buttons, so this waits until all earlier ones are handed out.
        const size_t told = Input::Told();
        while (Input::HandedOut() < told) co_await NextFrame();
    }

    Component& bar_;
    Running settling_;
};
