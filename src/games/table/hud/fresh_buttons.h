#pragma once
#include "engine/base/clock.h"

// Buttons of which the server changes the meaning or the price: a tap that comes just then was still for what stood
// there before. So they take none for a moment.
class FreshButtons {
public:
    void Changed() { changed_ = Clock::Real(); }
    bool TakeTaps() const { return Clock::Real() - changed_ >= kMoment; }

private:
    static constexpr double kMoment = 0.5;
    double changed_ = -kMoment;
};
