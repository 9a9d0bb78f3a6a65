#pragma once
#include <deque>

#include "engine/scene/world.h"

// What the player asked for at the table runs one after the other. Asking again for what waits or runs does nothing.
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
