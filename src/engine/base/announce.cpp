#include "engine/base/announce.h"

#include "engine/base/log.h"

void Listeners::Add(Mortal* who, std::function<void(const void*)> hear) { entries_.push_back({who, std::move(hear)}); }

void Listeners::Tell(const void* record) {
    // Removes the listeners that are gone, but not within another announcement of this kind, because the outer one goes
    // through the entries by index.
    if (telling_++ == 0) std::erase_if(entries_, [](const Entry& entry) { return !entry.who; });
    for (size_t i = 0, count = entries_.size(); i < count && i < entries_.size(); ++i) {
        const Entry entry = entries_[i];
        if (entry.who) Guarded("announcement", [&] { entry.hear(record); });
    }
    --telling_;
}
