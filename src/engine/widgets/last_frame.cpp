#include "engine/widgets/last_frame.h"

#include <algorithm>
#include <cstring>

#include "engine/draw/extent.h"

namespace {

// Returns a number for the batch's texture. Its address would not do, because a later texture can get the same one.
int NumberOf(const Batch& batch) {
    constexpr int kPlain = 0, kNothing = -1;
    return batch.plain ? kPlain : batch.texture ? batch.texture->number : kNothing;
}

bool Alike(const Appearance& a, size_t quad, const Appearance& b, size_t other) {
    return a.pictures[quad] == b.pictures[other] &&
           std::memcmp(&a.vertices[quad * 4], &b.vertices[other * 4], 4 * sizeof(SDL_Vertex)) == 0;
}

// Returns the visible part of the quad's box.
SDL_Rect PlaceOf(const Appearance& look, size_t quad) {
    Extent extent;
    extent.Add(&look.vertices[quad * 4], 4);
    const SDL_Rect box = extent.Pixels();
    SDL_Rect seen;
    SDL_IntersectRect(&box, &look.clip, &seen);
    return seen;
}

// Compares the quads one by one, because there are as many as before.
void CompareEach(const Appearance& now, Appearance& last, Patches& changed) {
    for (size_t quad = 0; quad < now.pictures.size(); ++quad) {
        if (Alike(last, quad, now, quad)) continue;
        changed.Add(PlaceOf(last, quad));
        changed.Add(PlaceOf(now, quad));
        last.pictures[quad] = now.pictures[quad];
        std::copy_n(&now.vertices[quad * 4], 4, &last.vertices[quad * 4]);
    }
}

// Compares a layer in which quads came or went. Quads at the beginning and at the end that are still the same need no
// painting.
void CompareEnds(const Appearance& now, Appearance& last, Patches& changed) {
    const size_t had = last.pictures.size(), has = now.pictures.size(), both = std::min(had, has);
    size_t front = 0, back = 0;
    while (front < both && Alike(last, front, now, front)) ++front;
    while (back < both - front && Alike(last, had - 1 - back, now, has - 1 - back)) ++back;
    for (size_t quad = front; quad < had - back; ++quad) changed.Add(PlaceOf(last, quad));
    for (size_t quad = front; quad < has - back; ++quad) changed.Add(PlaceOf(now, quad));
    last = now;
}

void TakeOut(Canvas& layer, Patches& changed) {
    for (size_t quad = 0; quad < layer.last.pictures.size(); ++quad) changed.Add(PlaceOf(layer.last, quad));
    layer.last = {};
}

void CompareLayer(Canvas& layer, Patches& changed) {
    layer.pictures.clear();
    for (const Batch& batch : layer.batches) layer.pictures.insert(layer.pictures.end(), batch.quads, NumberOf(batch));
    if (!SDL_RectEquals(&layer.clip, &layer.last.clip)) TakeOut(layer, changed);
    layer.pictures.size() == layer.last.pictures.size() ? CompareEach(layer, layer.last, changed)
                                                        : CompareEnds(layer, layer.last, changed);
}

}  // namespace

void LastFrame::Compare(const std::vector<CanvasRef>& layers, Patches& changed) {
    // Only layers that are still in the same order are compared. The others are painted again, where they were and
    // where they are now.
    auto above = layers.begin();
    for (const CanvasRef& layer : layers_) {
        const auto found = std::find(above, layers.end(), layer);
        if (found == layers.end())
            TakeOut(*layer, changed);
        else
            above = found + 1;
    }
    for (const CanvasRef& layer : layers) CompareLayer(*layer, changed);
    layers_ = layers;
}
