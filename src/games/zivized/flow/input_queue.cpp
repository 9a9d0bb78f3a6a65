#include "games/zivized/flow/input_queue.h"

#include <algorithm>

void InputQueue::Enqueue(Routine routine, std::string id) {
    if (std::ranges::find(queue_, id, &Asked::id) != queue_.end()) return;
    queue_.push_back({std::move(routine), std::move(id)});
    if (working_.Done()) working_ = Start(Work());
}

// Each runs as a routine of its own, so that one that fails holds up none of the others.
Routine InputQueue::Work() {
    while (!queue_.empty()) {
        const Running running = Start(std::move(queue_.front().routine));
        if (!running.Done()) co_await running;
        queue_.pop_front();
    }
}
