#pragma once
#include <functional>
#include <vector>

#include "engine/base/ref.h"

// The receivers of one kind of record. This class is no template, so that its code is compiled only once.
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
    int telling_ = 0;  // how many announcements are running, one inside another
};

template <class Record>
inline Listeners listenersTo;

// Tells all listeners that something has happened.
template <class Record>
void Announce(const Record& record) {
    listenersTo<Record>.Tell(&record);
}
