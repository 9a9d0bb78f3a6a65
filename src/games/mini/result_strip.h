#pragma once
#include <deque>

#include "games/mini/kind.h"
#include "ui/view.h"

// The latest results in a row, the newest one larger on the right.
class ResultStrip : public View {
public:
    static constexpr size_t kItems = 16;

    // Shows these, the oldest first, whatever is still moving.
    void Fill(const std::vector<MiniResult>& results);
    // It comes in on the right while the others move on.
    void Add(const MiniResult& result);
    // The same while the others stand still: they are in their new places at once.
    void LastestHistory(const MiniResult& result);
    const std::deque<MiniResult>& Results() const { return results_; }

    void Build() override { Rebuild(); }

private:
    Object* MakeItem(const MiniResult& result, Vec2 at, float size);
    void Rebuild();
    void Keep(const MiniResult& result);
    void SetDown(Object* newest);
    Routine Shift();

    std::deque<MiniResult> results_;
    std::deque<Ref<Object>> items_;
    Running shifting_;
};
