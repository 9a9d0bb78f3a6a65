#pragma once
#include <deque>

#include "games/mini/kind.h"
#include "ui/view.h"

// The latest results in a row, the newest one larger on the right.
class ResultStrip : public View {
public:
    static constexpr size_t kItems = 16;

    // Shows the last `kItems` of these results, which begin with the oldest.
    void Fill(const std::vector<MiniResult>& results);
    // Moves the other results to the left, and then shows this one on the right.
    void Add(const MiniResult& result);
    // Adds a result on the right; the others are in their new places at once.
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
