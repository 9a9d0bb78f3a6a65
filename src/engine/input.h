#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/widget.h"

enum class Key {
    kBack,
    kEnter,
    kTab,
    kLeft,
    kRight,
    kUp,
    kDown,
    kBackspace,
    kDelete,
    kHome,
    kEnd,
    k1,
    k2,
    k3,
    k4,
    kR,
    kC
};

// The finger or the mouse, and the keys, as they stand in this frame.
class Input {
public:
    // Pixels from the lower left; keeps its last value after the finger lifts.
    static Vec2 Pointer();
    static Vec2 PointerInWorld();
    static bool Down(int button = 0);  // went down in this frame
    static bool Held(int button = 0);
    static bool Up(int button = 0);
    static bool Pressed(Key key);
    static bool Released(Key key);

    // What an event source (window, test, script) tells. They take effect in the next frame.
    static void MovePointer(Vec2 pixels);
    static void PressPointer(int button = 0);
    static void ReleasePointer(int button = 0);
    static void TurnWheel(float steps);  // above 0: away from the user
    static void PressKey(Key key);       // again while it is held: the key repeats
    static void ReleaseKey(Key key);
    static void TypeText(std::string text);

    // Hands this frame's events to the colliders. Part of the frame, before everything else.
    static void Dispatch();
    static void Clear();
};

// What happens to a collider.
enum class Touch { kOver, kOut, kPress, kRelease, kClick, kDragStart, kDragEnd };

// What answers the touches of the collider on its object, before the collider's own calls.
class Touchable : public Component {
public:
    virtual void OnTouch(Touch touch) = 0;
    // It takes touches away from what lies below, but nobody hears of them.
    virtual bool Deaf() const { return false; }
};

// What a finger's drag or the mouse wheel moves, unless the touched area uses the drag itself: the nearest one above.
class Scroller : public Component {
public:
    virtual void Drag(Vec2 movedInWorld, bool released) = 0;
    virtual void Turn(float steps) = 0;
};

// The area of an object that takes touches, apart from what is drawn. A touch goes to the topmost one that is drawn.
// Press and release on the same one make a click; moving far between them makes a drag and no click. Whoever hears a
// press hears its release, and the start of a drag its end, also when it was switched off meanwhile. An area beside a
// widget that is switched off or faded out takes no touches.
class Collider : public Widget {
public:
    std::function<void()> onPress, onRelease, onClick, onOver, onOut;
    std::function<void(Vec2 movedInWorld)> onDrag;
    std::function<void()> onDragStart, onDragEnd;

    // What a tap at this point would reach, by drawing order.
    static Collider* Topmost(Vec2 world);
    // What a ray along the view axis meets first: the lowest z, whatever is drawn above it.
    static Collider* Nearest(Vec2 world);
    // Where a tap would reach it now: at its middle, or at a part that nothing covers.
    std::optional<Vec2> TapPoint() const;
    bool CanBeTapped() const { return TapPoint().has_value(); }

    // Tells the components on its object, then makes its own call.
    void Tell(Touch touch);
    void TellDrag(Vec2 movedInWorld);
    bool UsesDrags() const { return onDrag || onDragStart || onDragEnd; }
    // Takes touches away from what lies below, but nobody hears of them: a greyed button.
    bool Deaf() const;
    // Neither hidden nor switched off nor deaf since it was pressed.
    bool StillPressed() const { return pressed_ && !Deaf(); }

    void OnHide() override;
    void OnEnabled(bool on) override;

private:
    bool Contains(Vec2 world) const;
    bool Seen() const;
    bool pressed_ = false;
};

// Four looks and one operation. The sprite and the collider are on the same object.
class Button : public Touchable {
public:
    enum class State { kNormal, kOver, kPressed, kDisabled };

    Call onClick;
    // An empty name stands for the normal look.
    void SetSprites(std::string normal, std::string over, std::string pressed, std::string disabled);
    void SetSprite(State state, std::string name);
    void SetNormalSprite(std::string normal) { SetSprite(State::kNormal, std::move(normal)); }
    // Greyed and deaf, or usable.
    void SetUsable(bool usable);
    bool Usable() const { return usable_; }
    State GetState() const { return state_; }
    // Changes the look at once, and only the look.
    void SetState(State state);
    void SetClickSound(std::string sound) { sound_ = std::move(sound); }
    // The volume of all widgets' own sounds, 0 or 1.
    static inline float soundVolume = 1;

    void OnTouch(Touch touch) override;
    bool Deaf() const override { return !usable_; }
    void OnCreate() override;
    void OnHide() override;

private:
    void Show();
    std::array<std::string, 4> sprites_;
    std::string sound_ = "CLICK";
    State state_ = State::kNormal;
    bool usable_ = true, over_ = false;
    std::optional<Color> tint_;  // what the sprite had before it was greyed
};

// Shows one of two looks and tells when its value changes.
class Toggle : public Touchable {
public:
    std::function<void(bool)> onChange;
    int group = 0;  // others of the same number below the same parent go off when this one goes on
    bool Value() const { return value_; }
    void SetValue(bool on, bool tell = true);
    void SetSprites(std::string off, std::string on);
    void OnTouch(Touch touch) override;
    void OnCreate() override { Show(); }

private:
    void Show();
    bool value_ = false;
    std::string off_, on_;
};

// One line that a person types. The label shows it, or the hint while it is empty.
class InputField : public Touchable {
public:
    enum class Kind { kText, kPassword, kEmail, kNumber };
    std::function<void()> onChange, onSubmit;  // the first also when code sets the value
    Kind kind = Kind::kText;
    int limit = 0;  // characters; 0 for none

    void SetLabel(Label* label, std::string hint);
    void SetHint(std::string hint);
    const std::string& Value() const { return value_; }
    void SetValue(std::string value);
    void SetFocus(bool on);
    bool HasFocus() const { return Focused() == this; }
    static InputField* Focused();

    // What the person at the keys does, while it has the focus.
    void Type(std::string_view text);
    void Press(Key key);

    void OnTouch(Touch touch) override;
    void OnHide() override { SetFocus(false); }
    void OnEnabled(bool on) override;
    void OnFrame() override;

private:
    void Change(std::string value, size_t caret);
    void Show();
    std::string Shown(size_t from, size_t to) const;
    float WidthOf(size_t from, size_t to) const;
    float TextLeft() const;

    std::string value_, hint_;
    size_t caret_ = 0, first_ = 0;  // in bytes: where the next character goes, and the first one on show
    bool telling_ = false;
    double shownAt_ = 0;
    Ref<Label> label_;
    Ref<Widget> caretMark_;
    Color color_;
};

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

// Lays its object's active children out in rows.
class Grid : public Component {
public:
    Vec2 cell{100, 100};
    int columns = 0;  // 0: all in one row
    bool byName = false;
    bool pages = false;  // after a drag the nearest child comes to the middle of the scroll view above
    void Reposition();
    // Scrolls so that the child stands in the middle, and tells which one that is.
    void CenterOn(Object* child);
    Object* Centered() const { return centered_.get(); }
    std::function<void(Object*)> onCenter;
    void OnStart() override;

private:
    std::vector<Object*> Shown() const;
    void CenterNearest();
    Ref<Object> centered_;
};

// Lines of text that scroll: a chat log.
class TextList : public Scroller {
public:
    int capacity = 100;
    void SetLabel(Label* label, int visibleHeight);
    void SetBar(Sprite* back, Sprite* bar);
    void Add(std::string line);
    void Clear();
    const std::vector<std::string>& Lines() const { return lines_; }
    // Above 0: towards the older ones.
    void Scroll(float lines);

    void Drag(Vec2 movedInWorld, bool released) override;
    void Turn(float steps) override { Scroll(steps * 3); }
    void OnShow() override { Show(); }

private:
    void Show();
    float HeightOf(const std::string& line) const;
    std::vector<std::string> lines_;
    Ref<Label> label_;
    ScrollBar bar_;
    int height_ = 0;
    float back_ = 0;  // lines between the newest and the last one on show
};
