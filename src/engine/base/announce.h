#pragma once
#include <functional>
#include <vector>

#include "engine/base/ref.h"

// Those who want to hear of one kind of record. What doesn't depend on the kind is compiled once.
class Listeners {
public:
    void Add(Mortal* who, std::function<void(const void*)> hear);
    void Tell(const void* record);

private:
    struct Entry {
        Ref<Mortal> who;
        std::function<void(const void*)> hear;
    };
    std::vector<Entry> entries_;
    int telling_ = 0;  // announcements within each other
};

template <class Record>
inline Listeners listenersTo;

// What happened is announced upwards: whoever tells it knows none of those who listen.
template <class Record>
void Announce(const Record& record) {
    listenersTo<Record>.Tell(&record);
}
