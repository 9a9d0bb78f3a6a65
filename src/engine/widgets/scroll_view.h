#pragma once
#include "engine/input/collider.h"
#include "engine/widgets/sprite.h"

// A scroll bar: shows which part of the content is visible.
struct ScrollBar {
    Ref<Sprite> back, bar;
    void Show(float size, float amount, bool horizontal) const;
};

// Shows a part of content that doesn't fit. The panel on this object clips the content, which moves with the finger and
// springs back at its ends.
class ScrollView : public Scroller {
public:
    bool horizontal = false;
    std::function<void()> onScroll;
    std::function<void()> onRelease;  // called when the finger lets go of the content, and after a turn of the wheel
    // Sets the content, which must be a child of this object.
    void SetContent(Object* content);
    Object* Content() const { return content_.get(); }
    void SetBar(Sprite* back, Sprite* bar);
    // Scrolls back to the start.
    void ResetPosition() { SetAmount(0); }
    // Call this when the content has changed its size.
    void Refresh();
    // How far it is scrolled, 0..1.
    float Amount() const;
    void SetAmount(float amount);
    // Returns the share of the content that is visible, 0..1.
    float BarSize() const;
    // Scrolls smoothly until this point of the content, in the content's own plane, is in the middle.
    void GlideTo(Vec2 point);
    // Returns the point of the content that will be in the middle once the content has come to rest, unless an end
    // stops it earlier.
    Vec2 Middle() const;

    void Drag(Vec2 movedInWorld, bool released) override;
    void Turn(float steps) override;
    void OnStart() override { Refresh(); }
    void OnFrame() override;

private:
    struct Range {
        float start, end;  // the content's place when scrolled to its start and to its end
        float shown;       // share that is visible
    };
    Box Window() const;
    Box ContentBounds() const;
    Range Limits() const;
    float Along(Vec2 movedInWorld) const;
    float Place() const;
    void MoveTo(float place, const Range& range);
    void Rest();
    void Settle(float seconds);

    Ref<Object> content_;
    ScrollBar bar_;
    std::optional<float> goal_;
    float speed_ = 0, pulled_ = 0;
    size_t children_ = 0;
    bool held_ = false, moving_ = false, atStart_ = true;
};
