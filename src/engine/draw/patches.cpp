#include "engine/draw/patches.h"

#include <algorithm>
#include <cstdint>

namespace {

constexpr size_t kMost = 8;
// For each box the painter goes through all layers, which takes about as long as painting this many pixels.
constexpr int kWalk = 2000;

int64_t Points(const SDL_Rect& box) { return int64_t{box.w} * box.h; }

SDL_Rect Around(const SDL_Rect& a, const SDL_Rect& b) {
    const int left = std::min(a.x, b.x), top = std::min(a.y, b.y);
    return {left, top, std::max(a.x + a.w, b.x + b.w) - left, std::max(a.y + a.h, b.y + b.h) - top};
}

// Returns how many more pixels one box around both has than the two boxes together.
int64_t Waste(const SDL_Rect& a, const SDL_Rect& b) { return Points(Around(a, b)) - Points(a) - Points(b); }

}  // namespace

void Patches::Add(const SDL_Rect& box) {
    if (SDL_RectEmpty(&box)) return;
    size_t nearest = boxes_.size();
    int64_t least = 0;
    for (size_t i = boxes_.size(); i-- > 0;) {
        const int64_t waste = Waste(box, boxes_[i]);
        if (waste == -Points(box)) return;  // the new box lies inside this one
        if (nearest == boxes_.size() || waste < least) nearest = i, least = waste;
    }
    if (boxes_.empty() || (least > kWalk && boxes_.size() < kMost)) return boxes_.push_back(box);
    const SDL_Rect both = Around(box, boxes_[nearest]);
    boxes_.erase(boxes_.begin() + static_cast<long>(nearest));
    Add(both);  // the larger box may cover others, too
}
