#pragma once
#include "engine/input/collider.h"
#include "engine/widgets/sprite.h"

// Shows which part of something longer is on view.
struct ScrollBar {
    Ref<Sprite> back, bar;
    void Show(float size, float amount, bool horizontal) const;
};

// A window onto more than fits: its panel clips, the content moves with the finger and springs back at the ends.
class ScrollView : public Scroller {
public:
    bool horizontal = false;
    std::function<void()> onScroll;
    std::function<void()> onRelease;  // after a drag or a turn of the wheel
    // A child of this object, whose panel's clip is the window.
    void SetContent(Object* content);
    Object* Content() const { return content_.get(); }
    void SetBar(Sprite* back, Sprite* bar);
    // Back to the start.
    void ResetPosition() { SetAmount(0); }
    // After its content changed: keeps to the ends and brings the bar up to date.
    void Refresh();
    // How far it is scrolled, 0..1.
    float Amount() const;
    void SetAmount(float amount);
    // Which share of the content fits into the window, 0..1.
    float BarSize() const;
    // Moves until that point of the content, in the content's own plane, stands in the middle.
    void GlideTo(Vec2 point);
    // Where the middle will be once it has come to rest.
    Vec2 Middle() const;

    void Drag(Vec2 movedInWorld, bool released) override;
    void Turn(float steps) override;
    void OnStart() override { Refresh(); }
    void OnFrame() override;

private:
    struct Range {
        float start, end;  // places of the content
        float shown;       // share that fits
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
