#pragma once
#include <deque>

#include "engine/scene/world.h"

// Runs the player's actions, like sorting the hand, one after the other. One that waits or runs isn't added again.
class InputQueue : public MonoSingleton<InputQueue> {
public:
    void Enqueue(Routine routine, std::string id);
    void Enqueue(std::function<void()> call, std::string id) { Enqueue(Call(std::move(call)), std::move(id)); }

    void OnHide() override;

private:
    struct Asked {
        Routine routine;
        std::string id;
    };
    Routine Work();
    static Routine Call(std::function<void()> call);

    std::deque<Asked> m_queue;
    std::string running_;
    bool isPlay = false;
};
