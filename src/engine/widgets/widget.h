#pragma once
#include "engine/draw/mesh.h"
#include "engine/scene/object.h"
#include "engine/widgets/draw_order.h"

// The point of a widget that lies at its object's place.
enum class Pivot { kTopLeft, kTop, kTopRight, kLeft, kCenter, kRight, kBottomLeft, kBottom, kBottomRight };

// Holds one side of a widget at a share (0..1) of another widget's width or height, plus an offset in layout units.
struct Anchor {
    Ref<Object> target;  // null: the visible screen
    float share = 0;
    int offset = 0;
};

struct Anchors;
constexpr float kInvisible = 0.001f;

// A component with a size in whole layout units. It can draw something or take touches.
class Widget : public Component {
public:
    int Depth() const { return depth_; }
    int Width() const { return width_; }
    int Height() const { return height_; }
    float Alpha() const { return color_.a; }
    const Color& Tint() const { return color_; }
    Pivot GetPivot() const { return pivot_; }

    void SetDepth(int depth);
    void SetSize(int width, int height);
    void SetWidth(int width) { SetSize(width, height_); }
    void SetHeight(int height) { SetSize(width_, height); }
    void SetAlpha(float alpha);
    // Sets red, green and blue; the alpha stays.
    void SetTint(Color color);
    void SetColor(Color color);
    // Changes which point of the widget lies at its object's place. The widget stays where it is on the screen.
    void SetPivot(Pivot pivot);
    // Takes effect at the next layout pass.
    void SetAnchors(std::optional<Anchor> left, std::optional<Anchor> bottom, std::optional<Anchor> right,
                    std::optional<Anchor> top);
    // Changes only the offsets; sides that are not anchored stay free.
    void SetAnchorOffsets(int left, int bottom, int right, int top);
    // Moves the anchored sides to their places now, even on a hidden widget.
    void UpdateAnchors();

    // Call this when something has changed how the widget looks.
    void Redraw();
    // Returns the widget's rectangle in its own plane: left, bottom, right, top.
    Box Bounds() const;
    // Returns the widget's alpha on the screen: its own, multiplied by those of its parents and of the other widgets on
    // its object. Below kInvisible the widget is not drawn.
    float FinalAlpha() const;
    Panel* OwnPanel() const;

    // A derived class that overrides one of these functions has to call Widget's version, too.
    void OnMoved() override { Redraw(); }
    void OnParentChanged() override;
    void OnShow() override { Enter(); }
    void OnHide() override { Leave(); }
    void OnEnabled(bool on) override { on ? Enter() : Leave(); }
    void OnDestroy() override { Leave(); }
    Widget();
    ~Widget() override;

protected:
    // Adds the widget's quads to the mesh, in the widget's own plane.
    virtual void Draw(Mesh& /*mesh*/) {}

private:
    friend class DrawOrder;
    friend class Painter;
    friend class Panel;
    friend class Layout;
    friend class Spotlight;
    void Enter();
    void Leave();
    void Join(const LayerRef& layer);
    // Multiplies the alphas of all widgets from this object up to its panel.
    static float AlphaFrom(const Object* object, const Widget* except = nullptr);
    static void ForgetAlpha(const Object& below);

    int depth_ = 0, width_ = 100, height_ = 100;
    Color color_;
    Pivot pivot_ = Pivot::kCenter;
    std::unique_ptr<Anchors> anchors_;

    LayerRef layer_;            // the layer that lists this widget
    mutable float above_ = -1;  // alpha of everything above and beside it in its panel; below 0 until computed
    bool changed_ = false;      // whether the layer lists it as changed
    int slot_ = -1;             // its slot in the layer's canvas; below 0 if it has none
};

// Shows its object and everything below it as one layer. Top-level panels are drawn by depth, then sorting order;
// panels inside a panel by sorting order, then depth. A panel with one of them below 0 is neither drawn nor picked, but
// stays active.
class Panel : public Component {
public:
    Panel();
    int Depth() const { return depth_; }
    int SortingOrder() const { return order_; }
    float Alpha() const { return alpha_; }
    void SetDepth(int depth);
    void SetSortingOrder(int order);
    void SetAlpha(float alpha);
    // Clips the panel to a rectangle of its own plane (centre, size).
    void SetClip(Vec2 center, Vec2 size);
    const std::optional<Box>& Clip() const { return clip_; }
    // Whether the panel and all panels above it are active and enabled, with no depth or sorting order below 0.
    bool Shown() const;
    float FinalAlpha() const;
    // Whether its clip, and those of the panels above, leave this point of the world visible.
    bool Shows(Vec2 world) const;

    void OnParentChanged() override;
    void OnShow() override { Enter(); }
    void OnHide() override { Leave(); }
    void OnEnabled(bool) override { DrawOrder::MarkUnsorted(); }
    void OnDestroy() override { Leave(); }

private:
    friend class DrawOrder;
    friend class Painter;
    Panel* Outer() const;
    void Enter();
    void Leave();
    void Join(const LayerRef& outer);

    int depth_ = 0, order_ = 0;
    float alpha_ = 1;
    std::optional<Box> clip_;
    const LayerRef layer_;  // everything in this panel
    LayerRef outer_;        // the layer that this panel lies in
    mutable float above_ = -1;
    friend class Widget;
};
