#include "engine/widgets/canvas.h"

#include "engine/draw/reach.h"

void Canvas::Write() {
    quads.Write(vertices);
    Reach all;
    for (size_t i = 0; i < vertices.size(); i += 4) {
        const SDL_FPoint &corner = vertices[i].position, &across = vertices[i + 2].position;
        if (corner.x != across.x || corner.y != across.y) all.Add(&vertices[i], 4);  // otherwise it is empty
    }
    reach = all.Pixels();
}

void Canvas::Paint(const SDL_Rect& part) {
    if (!std::exchange(written, true)) Write();
    SDL_Rect shown, touched;
    if (!SDL_IntersectRect(&part, &clip, &shown) || !SDL_IntersectRect(&shown, &reach, &touched)) return;
    Graphics::Clip(shown);
    for (const Batch& batch : batches) {
        const unsigned picture = batch.plain ? Graphics::White() : batch.texture ? batch.texture->Handle() : 0;
        if (picture) quads.Paint(picture, batch.first, batch.quads);
    }
}
