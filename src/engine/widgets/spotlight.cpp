/*
 * Keeps a pool of twins below the spotlight's object and hands them the visible lit widgets anew
 * in each frame. A twin's depth is its index and the sources come from back to front, so the
 * copies overlap as the originals do. The pool only grows; a twin without a source draws nothing.
 */
#include "engine/widgets/spotlight.h"

#include <algorithm>

// One widget, drawn a second time.
class Spotlight::Twin : public Widget {
public:
    void Show(Widget* widget) {
        of_ = widget;
        // This is needed even for the same source, whose look or place may have changed since the
        // last frame.
        Redraw();
    }

protected:
    void Draw(Mesh& mesh) override {
        if (!of_) return;
        mesh.Start(of_->Tint());
        of_->Draw(mesh);
        mesh.Carry(of_->object->ToWorld(), object->ToWorld(), of_->FinalAlpha());
    }

private:
    Ref<Widget> of_;
};

// Returns the visible widgets of the lit objects in the layers below the spotlight's, from back to front.
std::vector<Widget*> Spotlight::Shown() const {
    const auto isLit = [this](const Object* one) {
        for (; one; one = one->Parent())
            if (std::ranges::find(lit, one, &Ref<Object>::get) != lit.end()) return true;
        return false;
    };
    std::vector<Widget*> shown;
    const LayerRef own = DrawOrder::LayerOf(object);
    for (const LayerRef& layer : DrawOrder::Layers()) {
        // Stopping here also keeps the twins, which belong to this layer, from being copied
        // themselves.
        if (layer == own) break;
        for (Widget* widget : layer->widgets)
            if (widget->FinalAlpha() >= kInvisible && isLit(widget->object)) shown.push_back(widget);
    }
    return shown;
}

void Spotlight::OnFrame() {
    const auto shown = Shown();
    while (twins_.size() < shown.size()) {
        auto* twin = Object::Make("lit", object)->Add<Twin>();
        twin->SetDepth(static_cast<int>(twins_.size()));
        twins_.push_back(twin);
    }
    for (size_t i = 0; i < twins_.size(); ++i) twins_[i]->Show(i < shown.size() ? shown[i] : nullptr);
}
