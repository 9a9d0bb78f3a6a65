#pragma once
#include <algorithm>
#include <vector>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/ref.h"

// Makes tweens, figures, clips, particles and sounds advance in every frame. Only the first call has an effect.
void StartMotion();

// Advances all added objects of a kind in each frame, shown or hidden, each until its Advance returns false. Each kind
// needs a line in StartMotion.
template <class T>
class Moving {
public:
    // Adds an object, or starts it again. Its time begins in this frame.
    static void Add(T* one) {
        StartMotion();
        const auto known = std::find_if(all_.begin(), all_.end(), [=](const Entry& entry) { return entry.who == one; });
        if (known == all_.end())
            all_.push_back({one, Clock::Frame()});
        else
            *known = {one, Clock::Frame()};
    }
    static void RunFrame() {
        for (size_t i = 0, count = all_.size(); i < count; ++i) {
            const Entry entry = all_[i];
            const float step = entry.since == Clock::Frame() ? 0 : Clock::Step();
            bool moves = false;
            Guarded("motion", [&] { moves = entry.who && entry.who->Advance(step); });
            all_[i].rests = !moves;
        }
        std::erase_if(all_, [](const Entry& entry) { return entry.rests; });
    }

private:
    struct Entry {
        Ref<T> who;
        long since;
        bool rests = false;
    };
    static inline std::vector<Entry> all_;
};
