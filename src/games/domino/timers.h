#pragma once

// Names of groups of timers. Clearing a group ends at once whatever it moves.
struct Timers_37 {
    static constexpr const char* kBoneArrayList = "BoneArrayList";
    static constexpr const char* kBoneOpenList = "BoneOpenList";
    static constexpr const char* kDivideList = "DivideList";
    static constexpr const char* kMissionMove = "MissionMove";
    static constexpr const char* kPanaltyList = "PanaltyList";
    static constexpr const char* kResultList = "ResultList";
    static constexpr const char* kSetMissioneList = "SetMissioneList";
    static constexpr const char* kSunChoice = "SunChoice";
};
