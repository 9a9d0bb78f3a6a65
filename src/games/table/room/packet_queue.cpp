/*
 * Each packet's routine is queued with its arrival time, and a single Play loop awaits them in
 * order.
 */
#include "games/table/room/packet_queue.h"

#include <algorithm>

#include "ui/anim/time_container.h"

void PacketQueue::Enqueue(Routine routine) {
    m_queue.push_back({std::move(routine), PacketTime::came});
    CatchUp();
    if (!isPlay) Start(Play());
}

Routine PacketQueue::Call(std::function<void()> call) {
    call();
    co_await NextFrame();
}

Routine PacketQueue::Play() {
    isPlay = true;
    while (!m_queue.empty()) {
        Waiting next = std::move(m_queue.front());
        m_queue.pop_front();
        // The routine may start long after its packet came, so its own arrival time is put back
        // for `Waited`.
        PacketTime::came = next.came;
        co_await std::move(next.routine);
        PacketTime::came.reset();
    }
    isPlay = false;
}

// Waiting routines stay queued; the next Enqueue starts Play again and they run first.
void PacketQueue::OnHide() {
    isPlay = false;
    PacketTime::came.reset();
}

Routine PacketQueue::Watch() {
    const float interval = std::clamp(checkTime, 0.1f, 3.0f);
    while (true) {
        CatchUp();
        co_await Seconds(interval);
    }
}

void PacketQueue::CatchUp() {
    if (static_cast<int>(m_queue.size()) > limitCount) TimeContainer::AllClear();
}
