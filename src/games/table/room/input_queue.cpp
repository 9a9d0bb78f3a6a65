#include "games/table/room/input_queue.h"

#include <algorithm>

void InputQueue::Enqueue(Routine routine, std::string id) {
    if (id == running_ || std::ranges::find(m_queue, id, &Asked::id) != m_queue.end()) return;
    m_queue.push_back({std::move(routine), std::move(id)});
    if (!std::exchange(isPlay, true)) Start(Work());
}

Routine InputQueue::Call(std::function<void()> call) {
    call();
    co_await NextFrame();
}

// Each action runs as a routine of its own, so that one that fails doesn't hold up the others.
Routine InputQueue::Work() {
    while (!m_queue.empty()) {
        Asked next = std::move(m_queue.front());
        m_queue.pop_front();
        running_ = std::move(next.id);
        if (const Running running = Start(std::move(next.routine))) co_await running;
        running_.clear();
    }
    isPlay = false;
}

void InputQueue::OnHide() {
    m_queue.clear();
    running_.clear();
    isPlay = false;
}
