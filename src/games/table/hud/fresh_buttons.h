#pragma once
#include "engine/input/input.h"
#include "engine/scene/object.h"

// Buttons of which the server changes the meaning or the price: a tap that comes just then was still for what stood
// there before. So they take none for a moment, which begins once they are seen: the frame that changes them may take
// long.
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
        co_await EndOfFrame();  // a tap changes them before the frame begins
        co_await NextFrame();
        co_await Seconds(kMoment);
        // Touches that come from now on are for what stands there, however many still wait.
        const size_t told = Input::Told();
        while (Input::HandedOut() < told) co_await NextFrame();
    }

    Component& bar_;
    Running settling_;
};
