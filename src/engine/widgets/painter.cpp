/*
 * Turns widgets into vertices and paints the parts of the window that changed. Update() brings
 * each layer's canvas up to date, either by drawing single widgets again in their slots or by
 * rebuilding the canvas, and then collects the patches to paint. Paint() draws the canvases into
 * those patches and clears the list, so it has to follow Update(). A change of size or density
 * goes through Refresh(), whose counter makes every canvas draw all its widgets again.
 */
#include "engine/widgets/painter.h"

#include <algorithm>
#include <cmath>

#include "engine/base/log.h"
#include "engine/device/window.h"
#include "engine/draw/font.h"

namespace {

// Covers any window, including the margins beside a picture that keeps its shape.
constexpr SDL_Rect kWholeWindow{-(1 << 14), -(1 << 14), 1 << 15, 1 << 15};

// Takes the box around all four corners, so a rotated panel gets a clip that encloses it. World y
// points up and pixel y down: in a picture of 1600 by 900, the world point (0, 1) lands at (800,
// 0).
SDL_Rect PixelsAround(const Object& object, const Box& box) {
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (float x : {box[0], box[2]})
        for (float y : {box[1], box[3]}) {
            const Vec2 world = object.ToWorld()({x, y}), size = Painter::Size();
            const Vec2 at{(size.x + world.x * size.y) / 2, (1 - world.y) * size.y / 2};
            low = {std::min(low.x, at.x), std::min(low.y, at.y)};
            high = {std::max(high.x, at.x), std::max(high.y, at.y)};
        }
    // The clamp keeps the number within the range of an int.
    const auto whole = [](float v) { return static_cast<int>(std::lround(std::clamp(v, -1e6f, 1e6f))); };
    return {whole(low.x), whole(low.y), whole(high.x) - whole(low.x), whole(high.y) - whole(low.y)};
}

void AddToBatch(std::vector<Batch>& batches, const Canvas::Slot& slot) {
    // Only neighbours are joined, because joining slots further apart would change what is drawn
    // over what.
    if (!batches.empty() && batches.back().plain == slot.plain && batches.back().texture == slot.texture)
        batches.back().quads += slot.room;
    else
        batches.push_back({slot.texture, slot.plain, slot.first, slot.room});
}

}  // namespace

void Painter::Resize(Vec2 window) {
    const float wide = shape_.y > 0 ? shape_.x / shape_.y : window.x / window.y;
    // Limits the dimension that is too long for the shape: a shape of 16 to 9 in a window of 1600
    // by 1000 gives 1600 by 900. Without a shape the picture fills the window.
    const Vec2 size{std::min(window.x, std::round(window.y * wide)), std::min(window.y, std::round(window.x / wide))};
    // The new window is stored even if the picture's size stays the same, because Margin() depends
    // on both.
    if (std::exchange(window_, window) == window && size_ == size) return;
    size_ = size;
    Refresh();
}

void Painter::KeepShape(Vec2 shape) {
    shape_ = shape;
    Resize(window_);
}

Vec2 Painter::Margin() { return {std::floor((window_.x - size_.x) / 2), std::floor((window_.y - size_.y) / 2)}; }

void Painter::SetDensity(float pixelsPerUnit) {
    if (density_ == pixelsPerUnit) return;
    density_ = pixelsPerUnit;
    Font::ForgetSizes();
    Refresh();
}

// Returns how many pixels per unit the widget's letters are drawn with. The number grows in steps, so that growing text
// needs letters of fewer sizes.
float Painter::DensityOf(const Widget& widget) {
    constexpr float kSteps = 8;
    const Affine& world = widget.object->ToWorld();
    // The length of the widget's x axis in pixels, relative to the common density. A value of 1.3
    // is rounded to 1.25, and shrunk widgets still use the common density.
    const float grown = std::hypot(world.a, world.b) * size_.y / 2 / density_;
    return density_ * std::max(1.f, std::round(grown * kSteps) / kSteps);
}

// Makes all vertices stale, while PaintAll() only has the existing ones painted again.
void Painter::Refresh() {
    ++refreshes_;
    PaintAll();
}

void Painter::PaintAll() {
    patches_.Add(kWholeWindow);
    Wake();
}

void Painter::PaintInPatches(bool on) {
    inPatches_ = on;
    PaintAll();
}

SDL_Rect Painter::Screen() { return {0, 0, static_cast<int>(size_.x), static_cast<int>(size_.y)}; }

bool Painter::Update() {
    ++updates_;
    const int before = refreshes_;
    const auto& layers = DrawOrder::Layers();
    for (const auto& layer : layers)
        if (UpdateLayer(*layer)) Wake();
    // A refresh was asked for during the drawing, because the letters' texture was full and had to be emptied.
    if (refreshes_ != before)
        for (const auto& layer : layers) UpdateLayer(*layer);
    if (curtains_.Hang(refreshes_, Screen())) Wake();
    // Patches are compared only if something asked for it, so an unchanged picture costs no
    // painting.
    if (!std::exchange(awake_, false)) return false;

    frame_.clear();
    for (const auto& layer : layers) frame_.push_back(layer->canvas);
    frame_.push_back(curtains_.Layer());
    if (inPatches_)
        lastFrame_.Compare(frame_, patches_);
    else
        patches_.Add(kWholeWindow);
    return !patches_.Boxes().empty();
}

bool Painter::UpdateLayer(Layer& layer) {
    if (!layer.canvas) layer.canvas = std::make_shared<Canvas>();
    Canvas& canvas = *layer.canvas;
    const Panel* panel = layer.panel;
    const float alpha = panel ? panel->FinalAlpha() : 1;
    // An inner panel is cut by the clip its outer panel's canvas holds, so the outer layer has to
    // be updated first.
    SDL_Rect clip = panel && panel->outer_ ? panel->outer_->canvas->clip : Screen();
    if (panel && panel->clip_) {
        const SDL_Rect own = PixelsAround(*panel->object, *panel->clip_), outer = clip;
        SDL_IntersectRect(&own, &outer, &clip);
    }
    // A new clip alone needs painting but no new vertices.
    bool changed = !SDL_RectEquals(&clip, &canvas.clip);
    canvas.clip = clip;

    // Alpha and pixel size are part of the written vertices, so a change of either concerns every
    // widget of the layer.
    const bool all = canvas.alpha != alpha || canvas.refresh != refreshes_;
    canvas.alpha = alpha;
    canvas.refresh = refreshes_;
    bool rebuild = std::exchange(layer.rearranged, false) || all;
    if (!rebuild) {
        changed |= !layer.changed.empty();
        // After the first widget that does not fit, the others are not drawn here. Redraw() clears
        // changed_ only on success, so Rebuild() still finds them marked.
        for (Widget* widget : layer.changed) rebuild = rebuild || !Redraw(*widget, canvas);
    }
    if (rebuild) Rebuild(layer, all);
    layer.changed.clear();
    return changed || rebuild;
}

// Draws a widget again in its own slot. Returns false if it needs more room or another texture than the slot has.
bool Painter::Redraw(Widget& widget, Canvas& canvas) {
    Draw(widget);
    const Canvas::Slot& slot = canvas.slots[widget.slot_];
    const int quads = static_cast<int>(mesh_.Quads());
    if (quads > slot.room || (quads && (slot.texture != mesh_.texture_ || slot.plain == !!mesh_.texture_)))
        return false;
    SDL_Vertex* own = canvas.vertices.data() + slot.first * 4;
    Write(widget, own);
    // The rest of the slot is filled with quads without area, so the batches and the slots behind
    // it can stay as they are.
    std::fill(own + quads * 4, own + slot.room * 4, SDL_Vertex{});
    canvas.written = false;
    widget.changed_ = false;
    return true;
}

void Painter::Rebuild(Layer& layer, bool all) {
    static std::vector<SDL_Vertex> oldVertices;
    static std::vector<Canvas::Slot> oldSlots;
    Canvas& canvas = *layer.canvas;
    // The old arrays are kept aside so that unchanged widgets can copy their vertices. Being
    // static, they also keep their memory for the next rebuild.
    oldVertices.swap(canvas.vertices);
    oldSlots.swap(canvas.slots);
    canvas.vertices.clear();
    canvas.slots.clear();
    canvas.batches.clear();
    canvas.written = false;
    for (Widget* widget : layer.widgets) {
        // The old slot must be looked up before slot_ is overwritten with the new index.
        const Canvas::Slot* old = widget->slot_ < 0 ? nullptr : &oldSlots[widget->slot_];
        Canvas::Slot slot = old ? *old : Canvas::Slot{};
        slot.first = static_cast<int>(canvas.vertices.size() / 4);
        widget->slot_ = static_cast<int>(canvas.slots.size());
        if (!old || all || widget->changed_) {
            Draw(*widget);
            // With 10 quads, a room of up to 28 is kept, and a room of 29 goes down to 10.
            const int quads = static_cast<int>(mesh_.Quads());
            // A text that grows and shrinks keeps the room it once needed, unless that is far too much.
            if (quads > slot.room || slot.room > 2 * quads + 8) slot.room = quads;
            // An empty drawing keeps the former texture, so the widget can later fill the same
            // slot again.
            if (quads) slot.texture = mesh_.texture_, slot.plain = !mesh_.texture_;
            canvas.vertices.resize((slot.first + slot.room) * 4);
            Write(*widget, canvas.vertices.data() + slot.first * 4);
            widget->changed_ = false;
        } else {
            const auto from = oldVertices.begin() + old->first * 4;
            canvas.vertices.insert(canvas.vertices.end(), from, from + old->room * 4);
        }
        // A slot without room is left out, because its texture could split a batch for nothing.
        if (slot.room) AddToBatch(canvas.batches, slot);
        canvas.slots.push_back(std::move(slot));
    }
}

void Painter::Draw(Widget& widget) {
    // The mesh is started even for an invisible widget, which then has no quads instead of those
    // of the widget before it.
    mesh_.Start(widget.Tint());
    if (widget.FinalAlpha() >= kInvisible) Guarded("draw", [&] { widget.Draw(mesh_); });
}

// Writes the widget's quads, converted from its own plane to pixels and faded by its final alpha.
void Painter::Write(const Widget& widget, SDL_Vertex* to) {
    const Affine& world = widget.object->ToWorld();
    const float scale = size_.y / 2;
    // b and d change sign because pixels count downwards.
    const float a = world.a * scale, b = -world.b * scale, c = world.c * scale, d = -world.d * scale;
    float x = size_.x / 2 + world.x * scale, y = size_.y / 2 - world.y * scale;
    // Letters lie whole pixels from the origin, so rounding the origin puts them on whole pixels.
    // Under rotation this would not help.
    if (mesh_.snaps_ && b == 0 && c == 0) x = std::round(x), y = std::round(y);
    // Full alpha is 256, so that the shift by 8 leaves 255 at 255; an alpha of 0.5 turns it into
    // 127.
    const int alpha = static_cast<int>(std::clamp(widget.FinalAlpha(), 0.f, 1.f) * 256);
    for (const SDL_Vertex& from : mesh_.vertices_) {
        const auto [px, py] = from.position;
        *to = from;
        to->position = {a * px + c * py + x, b * px + d * py + y};
        to->color.a = static_cast<uint8_t>(from.color.a * alpha >> 8);
        ++to;
    }
}

void Painter::Paint() {
    SDL_Rect part = Screen();
    part.x = static_cast<int>(Margin().x), part.y = static_cast<int>(Margin().y);
    Graphics::Start(part);
    // Each patch is cleared and then painted with all canvases from back to front, since anything
    // below may show through.
    for (const SDL_Rect& patch : patches_.Boxes()) {
        Graphics::Clip(patch);
        Graphics::Clear();
        for (const CanvasRef& canvas : frame_) canvas->Paint(patch);
    }
    patches_.Clear();
}
