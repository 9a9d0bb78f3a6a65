#pragma once
#include <deque>
#include <functional>

#include "engine/scene/routine.h"
#include "engine/scene/world.h"
#include "games/table/room/packet_time.h"

// Runs the routines that the packets of a table start, one after another. If too many wait, every TimeContainer jumps
// to its end, so that the table catches up.
class PacketQueue : public MonoSingleton<PacketQueue> {
public:
    int limitCount = 1;      // how many routines may wait before the timers jump
    float checkTime = 0.5f;  // seconds between two regular looks at the backlog, from 0.1 to 3

    void Enqueue(Routine routine);
    void Enqueue(std::function<void()> func) { Enqueue(Call(std::move(func))); }
    static Routine Call(std::function<void()> call);

    void OnStart() override { Start(Watch()); }
    void OnHide() override;
    void OnDestroy() override { OnHide(); }

private:
    Routine Play();
    Routine Watch();
    void CatchUp();

    struct Waiting {
        Routine routine;
        decltype(PacketTime::came) came;
    };
    std::deque<Waiting> m_queue;
    bool isPlay = false;
};
