/*
 * Uploads a layer's vertices when needed and paints those of its batches that touch the requested
 * box.
 */
#include "engine/widgets/canvas.h"

#include "engine/draw/extent.h"

void Canvas::Write() {
    quads.Write(vertices);
    for (Batch& batch : batches) {
        Extent all;
        for (int quad = batch.first; quad < batch.first + batch.quads; ++quad) {
            // Each quad has four vertices, so quad 3 begins at vertex 12. Corners 0 and 2 lie
            // opposite each other.
            const SDL_Vertex* corners = &vertices[static_cast<size_t>(quad) * 4];
            const SDL_FPoint &one = corners[0].position, &across = corners[2].position;
            if (one.x != across.x || one.y != across.y) all.Add(corners, 4);  // otherwise the quad is empty
        }
        batch.reach = all.Pixels();
    }
}

void Canvas::Paint(const SDL_Rect& part) {
    // Whoever changes the vertices must clear `written`, or the old ones are painted again.
    if (!std::exchange(written, true)) Write();
    SDL_Rect shown;
    if (!SDL_IntersectRect(&part, &clip, &shown)) return;
    Graphics::Clip(shown);
    for (const Batch& batch : batches) {
        const unsigned picture = batch.plain ? Graphics::White() : batch.texture ? batch.texture->Handle() : 0;
        if (picture && SDL_HasIntersection(&shown, &batch.reach)) quads.Paint(picture, batch.first, batch.quads);
    }
}
