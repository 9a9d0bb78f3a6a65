#pragma once
#include <array>
#include <optional>

#include "protocol/room/records.h"

// Reads the animation times that come with a message, as seconds.

// Returns the time at a place of the list, or 0 if there is none.
inline float SecondsAt(const List<stTIME>& times, size_t place) {
    return place < times.size() ? times[place].nTIME * 0.001f : 0;
}

// Animation times by their keys. A time holds until it is stored again; unknown keys are ignored.
template <class Key>
class StoredTimes {
public:
    void Store(const List<stTIME>& times) {
        for (const stTIME& time : times) {
            const auto key = static_cast<size_t>(time.nINDEX);
            if (key < _seconds.size()) _seconds[key] = time.nTIME * 0.001f;
        }
    }
    float Get(Key key, float neverSent = 0) const { return _seconds.at(static_cast<size_t>(key)).value_or(neverSent); }

private:
    std::array<std::optional<float>, static_cast<size_t>(Key::MAX_TIME)> _seconds;
};
