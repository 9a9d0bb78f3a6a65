#pragma once

// Names of groups of timers. Clearing a group ends at once whatever it moves.
struct Timers_01 {
    static constexpr const char* kMoveScore = "MoveScore";
    static constexpr const char* kStackScore = "StackScore";
    static constexpr const char* kStart13Card = "Start13Card";
    static constexpr const char* kStart2Card = "Start2Card";
    static constexpr const char* kStartCardScore = "StartCardScore";
    static constexpr const char* kStartHandOpen = "StartHandOpen";
    static constexpr const char* kStartJokbo = "StartJokbo";
    static constexpr const char* kStartMission = "StartMission";
};
