#pragma once
#include <functional>
#include <vector>

#include "engine/base/log.h"
#include "engine/base/ref.h"

class Component;

// What happened is announced upwards: whoever tells it knows none of those who listen.
template <class Record>
class Listeners {
public:
    struct Entry {
        Ref<Component> who;
        std::function<void(const Record&)> hear;
    };
    static inline std::vector<Entry> entries;
    static inline int telling = 0;  // announcements within each other
};

template <class Record>
void Announce(const Record& record) {
    auto& entries = Listeners<Record>::entries;
    // An outer announcement counts its way through them.
    if (Listeners<Record>::telling++ == 0) std::erase_if(entries, [](const auto& entry) { return !entry.who; });
    for (size_t i = 0, count = entries.size(); i < count && i < entries.size(); ++i) {
        const auto entry = entries[i];
        if (entry.who) Guarded("announcement", [&] { entry.hear(record); });
    }
    --Listeners<Record>::telling;
}
