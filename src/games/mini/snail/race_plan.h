#pragma once
#include <array>
#include <vector>

#include "protocol/main/snails.h"

// How a snail moves along the track, section by section.
class TimeTable {
public:
    static constexpr float kTrack = 862;

    TimeTable() = default;
    // `otherwise` is the snail's time in seconds if the server has sent no sections.
    TimeTable(const List<st00_SR_RACE>& plan, float otherwise);

    float Seconds() const { return seconds_; }
    void Stretch(float seconds);
    // Returns how far the snail has come after this time. `EventAt` returns whether something is holding it up then.
    float At(float seconds) const;
    bool EventAt(float seconds) const;

private:
    struct Section {
        float distance, time;
        bool bEvent;
    };
    const Section* Find(float& seconds, float* passed = nullptr) const;

    std::vector<Section> sections_;
    float seconds_ = 0;
};

// The course of a race that ends as the server has decided.
struct RacePlan {
    explicit RacePlan(const R_00_SR_RACE_INFO& news);
    const TimeTable& Of(BetPosition snail) const { return tables[static_cast<size_t>(snail) - 3]; }

    std::array<TimeTable, 3> tables;  // red, blue, yellow
    std::array<BetPosition, 3> places;
};
