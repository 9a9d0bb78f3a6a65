#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/widget.h"

enum class Key { kBack, kEnter, kTab, kLeft, kRight, kUp, kDown, kBackspace, kDelete, kHome, kEnd, k1, k2, k3, k4, kR, kC };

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
    static void PressKey(Key key);
    static void ReleaseKey(Key key);
    static void TypeText(std::string text);

    // Hands this frame's events to the colliders. Part of the frame, before everything else.
    static void Dispatch();
    static void Clear();
};

// The area of an object that takes touches, apart from what is drawn. A touch goes to the topmost one that is drawn.
// Press and release on the same one make a click; moving far between them makes a drag and no click.
class Collider : public Widget {
public:
    std::function<void()> onPress, onRelease, onClick, onOver, onOut;
    std::function<void(Vec2 movedInWorld)> onDrag;
    std::function<void()> onDragStart, onDragEnd;
    // A drag that this area does not use goes to the nearest scroll view above it.

    // What a tap at this point would reach, by drawing order.
    static Collider* Topmost(Vec2 world);
    // What a ray along the view axis meets first: the lowest z, whatever is drawn above it.
    static Collider* Nearest(Vec2 world);
    // Whether a tap at its middle would reach it now.
    bool CanBeTapped() const;
};

// Four looks and one operation. The sprite and the collider are on the same object.
class Button : public Component {
public:
    enum class State { kNormal, kOver, kPressed, kDisabled };

    Call onClick;
    void SetSprites(std::string normal, std::string over, std::string pressed, std::string disabled);
    void SetNormalSprite(std::string normal);
    // Greyed and deaf, or usable.
    void SetUsable(bool usable);
    bool Usable() const { return usable_; }
    State GetState() const { return state_; }
    void SetState(State state);
    void SetClickSound(std::string sound) { sound_ = std::move(sound); }
    // The volume of all widgets' own sounds, 0 or 1.
    static inline float soundVolume = 1;

    void OnCreate() override;
    void OnHide() override;

private:
    std::array<std::string, 4> sprites_;
    std::string sound_ = "CLICK";
    State state_ = State::kNormal;
    bool usable_ = true;
};

// Shows one of two looks and tells when its value changes.
class Toggle : public Component {
public:
    std::function<void(bool)> onChange;
    int group = 0;  // others of the same number below the same parent go off when this one goes on
    bool Value() const { return value_; }
    void SetValue(bool on, bool tell = true);
    void SetSprites(std::string off, std::string on);
    void OnCreate() override;

private:
    bool value_ = false;
    std::string off_, on_;
};

// One line that a person types. The label shows it, or the hint while it is empty.
class InputField : public Component {
public:
    enum class Kind { kText, kPassword, kEmail, kNumber };
    std::function<void()> onChange, onSubmit;
    Kind kind = Kind::kText;
    int limit = 0;  // characters; 0 for none

    void SetLabel(Label* label, std::string hint);
    const std::string& Value() const { return value_; }
    void SetValue(std::string value);
    void SetFocus(bool on);
    bool HasFocus() const;
    static InputField* Focused();

    void OnCreate() override;
    void OnHide() override;
    void OnFrame() override;

private:
    void Show();
    std::string value_, hint_;
    Ref<Label> label_;
};

// A window onto more than fits: its panel clips, the content moves with the finger and springs back at the ends.
class ScrollView : public Component {
public:
    bool horizontal = false;
    std::function<void()> onScroll;
    void SetContent(Object* content);
    Object* Content() const { return content_.get(); }
    void SetBar(Sprite* back, Sprite* bar);
    // Back to the start.
    void ResetPosition();
    // How far it is scrolled, 0..1.
    float Amount() const;
    void SetAmount(float amount);
    void Drag(Vec2 movedInWorld, bool released);
    void OnFrame() override;

private:
    std::array<float, 4> ContentBounds() const;
    Ref<Object> content_;
    Ref<Sprite> back_, bar_;
    Vec3 start_;
    float speed_ = 0;
    bool held_ = false;
};

// Lays its object's active children out in rows.
class Grid : public Component {
public:
    Vec2 cell{100, 100};
    int columns = 0;  // 0: all in one row
    bool byName = false;
    void Reposition();
    // Scrolls so that the child stands in the middle, and tells which one that is.
    void CenterOn(Object* child);
    Object* Centered() const { return centered_.get(); }
    std::function<void(Object*)> onCenter;

private:
    Ref<Object> centered_;
};

// Lines of text that scroll: a chat log.
class TextList : public Component {
public:
    int capacity = 100;
    void SetLabel(Label* label, int visibleHeight);
    void Add(std::string line);
    void Clear();
    const std::vector<std::string>& Lines() const { return lines_; }
    void Scroll(float lines);

private:
    void Show();
    std::vector<std::string> lines_;
    Ref<Label> label_;
    int height_ = 0;
    float back_ = 0;
};
