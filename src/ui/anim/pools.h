#pragma once
#include <algorithm>

#include "engine/scene/world.h"

// Items that wait to be used again. They may be destroyed while they wait.
template <class Item>
class IdleStack {
public:
    void Push(Item* item) {
        if (std::ranges::find(idle_, item) == idle_.end()) idle_.push_back(item);
    }
    // Returns null if no item is waiting.
    Item* Pop() {
        while (!idle_.empty()) {
            const Ref<Item> last = idle_.back();
            idle_.pop_back();
            if (last) return last.get();
        }
        return nullptr;
    }

private:
    std::vector<Ref<Item>> idle_;
};

// Hands out copies of one thing. The callers show, hide and place them.
template <class Item>
class MonoPool : public MonoSingleton<MonoPool<Item>> {
public:
    int initCount = 3;    // number of copies made in advance, hidden
    int m_maxObject = 0;  // number of copies made in all
    Ref<Object> parent;   // parent of the copies made in advance; the pool's own object unless set

    virtual Item* Make(Object* parent) = 0;

    Item* Spawn() {
        if (Item* idle = m_Pool.Pop()) return idle;
        ++m_maxObject;
        return Make(nullptr);
    }
    void Despawn(Item* item) { m_Pool.Push(item); }

    void OnCreate() override {
        for (m_maxObject = 0; m_maxObject < initCount; ++m_maxObject) {
            Item* copy = Make(parent ? parent.get() : this->object);
            copy->object->SetActive(false);
            m_Pool.Push(copy);
        }
    }

private:
    IdleStack<Item> m_Pool;
};
