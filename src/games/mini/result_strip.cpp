/*
 * Keeps the last results and shows them as a row of chips. The data is in results_ and the chips
 * on the screen are in items_; while Shift runs, the two may differ by the newest result. Fill and
 * LastestHistory rebuild the row at once, whereas Add lets it slide, and another Add during the
 * slide first completes the row by rebuilding it.
 */
#include "games/mini/result_strip.h"

#include "engine/motion/tween.h"

namespace {

constexpr float kApart = 31, kFirst = -245, kNewest = 233, kSmall = 0.55f, kLarge = 0.7f, kEntering = 1.4f;
constexpr float kMove = 0.3f;
constexpr Style::Type kTotal{30, Style::kIvory, "bold"};

}  // namespace

Object* ResultStrip::MakeItem(const MiniResult& result, Vec2 at, float size) {
    Object* item = Group(at, "History");
    item->SetLocalScale({size, size, 1});
    const auto in = In(item);
    Image({}, std::string("mini_chip_") + SideName(result.winner), {56, 56}, "Mini");
    if (result.total > 0) Text({}, 50, std::to_string(result.total), kTotal);
    return item;
}

void ResultStrip::Fill(const std::vector<MiniResult>& results) {
    results_.assign(results.end() - static_cast<long>(std::min(results.size(), kItems)), results.end());
    Rebuild();
}

void ResultStrip::Keep(const MiniResult& result) {
    results_.push_back(result);
    if (results_.size() > kItems) results_.pop_front();
}

void ResultStrip::Add(const MiniResult& result) {
    if (shifting_) Rebuild();
    Keep(result);
    shifting_ = Start(Shift());
}

void ResultStrip::LastestHistory(const MiniResult& result) {
    Keep(result);
    Rebuild();
    SetDown(items_.back().get());
}

// The newest result begins large and invisible, and then shrinks into its place.
void ResultStrip::SetDown(Object* newest) {
    newest->SetLocalScale({kEntering, kEntering, 1});
    for (Widget* part : newest->AllBelow<Widget>()) {
        part->SetAlpha(0);
        Tween::Fade(part, 1, kMove).Delay(0.5f);
    }
    // The fade lasts from 0.5 to 0.8 seconds and the shrinking from 0.7 to 1.0, which is the
    // second that Shift waits for at its end.
    Tween::Scale(newest, {kLarge, kLarge, 1}, kMove).Delay(0.7f);
}

void ResultStrip::Rebuild() {
    shifting_.Stop();
    for (const auto& item : std::exchange(items_, {})) item->Destroy();
    const size_t known = results_.size();
    for (size_t i = 0; i < known; ++i) {
        const bool newest = i == known - 1;
        // The row is filled from the right: with 3 results the older two stand in places 13 and
        // 14, at 158 and 189, and the newest at 233.
        const float x = newest ? kNewest : kFirst + kApart * static_cast<float>(i + kItems - known);
        items_.push_back(MakeItem(results_[i], {x, 0}, newest ? kLarge : kSmall));
    }
}

// Moves the results to the left, and then sets the new one down in the free place.
Routine ResultStrip::Shift() {
    // Add has put the new result into results_ but there is no chip for it yet, so a full row has
    // to lose its oldest chip first.
    if (items_.size() == kItems) {
        Object* oldest = items_.front().get();
        items_.pop_front();
        Tween::MoveBy(oldest, {0, -50}, kMove);
        for (Widget* part : oldest->AllBelow<Widget>()) Tween::Fade(part, 0, kMove);
        oldest->DestroyAfter(kMove);
    }
    co_await Seconds(0.1);
    for (size_t i = 0; i < items_.size(); ++i) {
        Object* item = items_[i].get();
        const bool last = i == items_.size() - 1;
        // The chip that was the newest goes from 233 to place 14 at 189, which is farther than the
        // 31 of the others.
        Tween::Move(item, {last ? kFirst + kApart * (kItems - 2) : item->LocalPosition().x - kApart, 0}, kMove);
        if (last) Tween::Scale(item, {kSmall, kSmall, 1}, kMove);
        if (i + 2 < items_.size()) co_await Seconds(0.05);
    }
    co_await Seconds(kMove);
    items_.push_back(MakeItem(results_.back(), {kNewest, 0}, kEntering));
    SetDown(items_.back().get());
    co_await Seconds(1);
}
