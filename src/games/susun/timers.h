#pragma once

// Names of groups of timers. Clearing a group ends at once whatever it moves.
struct Timers_05 {
    static constexpr const char* kDivideList = "DivideList";
    static constexpr const char* kFakeMove = "FakeMove";
    static constexpr const char* kResultTime = "ResultTime";
};
