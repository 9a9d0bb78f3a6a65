#include "games/mini/snail/race_plan.h"

#include <algorithm>

namespace {

constexpr float kAhead = 0.25f;  // smallest time between two snails at the finish, in seconds

float SecondsOf(const List<st00_SR_RACE>& plan) {
    float sum = 0;
    for (const st00_SR_RACE& part : plan) sum += static_cast<float>(std::max<int>(part.nMOVETIME, 0)) * 0.001f;
    return sum;
}

}  // namespace

TimeTable::TimeTable(const List<st00_SR_RACE>& plan, float otherwise) {
    if (plan.empty()) {
        sections_ = {{kTrack, otherwise, false}};
        seconds_ = otherwise;
        return;
    }
    double all = 0;
    for (const st00_SR_RACE& part : plan) all += std::max<int>(part.nTRAVELRANGE, 0);
    for (const st00_SR_RACE& part : plan) {
        const double share =
            all > 0 ? std::max<int>(part.nTRAVELRANGE, 0) / all : 1. / static_cast<double>(plan.size());
        const float time = static_cast<float>(std::max<int>(part.nMOVETIME, 0)) * 0.001f;
        sections_.push_back({kTrack * static_cast<float>(share), time, part.nEVENT != 0});
        seconds_ += time;
    }
}

void TimeTable::Stretch(float seconds) {
    for (Section& section : sections_)
        section.time = seconds_ > 0 ? section.time * seconds / seconds_ : seconds * section.distance / kTrack;
    seconds_ = seconds;
}

// Returns the section at that time, or nullptr after the finish. `seconds` becomes the time since the section began.
const TimeTable::Section* TimeTable::Find(float& seconds, float* passed) const {
    for (const Section& section : sections_) {
        if (seconds < section.time) return &section;
        seconds -= section.time;
        if (passed) *passed += section.distance;
    }
    return nullptr;
}

float TimeTable::At(float seconds) const {
    float passed = 0;
    const Section* section = Find(seconds, &passed);
    if (!section) return kTrack;
    const float share = std::max(seconds, 0.f) / section->time;
    return passed + section->distance * (section->bEvent ? share * (2 - share) : share);
}

bool TimeTable::EventAt(float seconds) const {
    const Section* section = Find(seconds);
    return section && section->bEvent;
}

// The server's winner comes first, even if its time is not the shortest. If the other two have equal times, blue is
// before red, and red before yellow.
RacePlan::RacePlan(const R_00_SR_RACE_INFO& news) {
    const float longest =
        std::max({SecondsOf(news.lSNAIL_RED), SecondsOf(news.lSNAIL_BLUE), SecondsOf(news.lSNAIL_YELLOW)});
    const float otherwise = longest > 0 ? longest : 1;
    tables = {TimeTable(news.lSNAIL_RED, otherwise), TimeTable(news.lSNAIL_BLUE, otherwise),
              TimeTable(news.lSNAIL_YELLOW, otherwise)};
    using enum BetPosition;
    places = {BLUE, RED, YELLOW};
    std::ranges::stable_sort(places, [&](BetPosition a, BetPosition b) {
        return (news.nWINNER == a) != (news.nWINNER == b) ? news.nWINNER == a : Of(a).Seconds() < Of(b).Seconds();
    });
    for (size_t place = 1; place < places.size(); ++place) {
        TimeTable& later = tables[static_cast<size_t>(places[place]) - 3];
        const float earliest = Of(places[place - 1]).Seconds() + kAhead;
        if (later.Seconds() < earliest) later.Stretch(earliest);
    }
}
