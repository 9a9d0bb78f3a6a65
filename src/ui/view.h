#pragma once
#include <string>
#include <string_view>

#include "core/text/text_table.h"
#include "engine/motion/figure.h"
#include "engine/widgets/button.h"
#include "engine/widgets/grid.h"
#include "engine/widgets/input_field.h"
#include "engine/widgets/label.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/toggle.h"

// A reference to an object or a component. When it is assigned, the object gets the field's name, by which tests and
// scripts find it.
template <class T>
class Field : public Ref<T> {
public:
    explicit Field(const char* name) : name_(name) {}
    Field& operator=(T* made) {
        Ref<T>::operator=(made);
        if constexpr (std::same_as<T, Object>) {
            if (made) made->name = name_;
        } else if (made) {
            made->object->name = name_;
        }
        return *this;
    }

private:
    const char* name_;
};
#define FIELD(Type, name) \
    Field<Type> name { #name }

// A text for the player: a line of a text table in the current language, or a fixed text.
struct Words {
    std::string text;
    std::function<std::string()> again;  // reads the line again in the current language; empty for a fixed text
    Words() = default;
    Words(const char* ready) : text(ready) {}
    Words(std::string ready) : text(std::move(ready)) {}
    template <class Index>
    requires std::is_enum_v<Index> Words(Index index) : text(TextOf(index)), again([index] { return TextOf(index); }) {}
};

// The colours, fonts and buttons that all screens share.
namespace Style {
constexpr Color kInk = Color::Hex(0x2B2A26), kIvory = Color::Hex(0xFBF5E6), kGold = Color::Hex(0xFFC937),
                kFaint = Color::Hex(0x746E5E), kWarning = Color::Hex(0xC8402F);
struct Type {
    int size = 26;
    Color color = kInk;
    const char* font = "regular";
    Pivot pivot = Pivot::kCenter;
};
constexpr Type kBody{}, kTitle{34, kIvory, "title"}, kCaption{28, kInk, "bold"}, kMoney{30, kGold, "title"},
    kSmall{22, kFaint}, kLight{26, kIvory}, kMessage{28};
constexpr Type Left(Type type) { return type.pivot = Pivot::kLeft, type; }
constexpr Type BottomLeft(Type type) { return type.pivot = Pivot::kBottomLeft, type; }
constexpr Type Right(Type type) { return type.pivot = Pivot::kRight, type; }
struct Press {
    const char* sprite;  // the other states add _OVER, _DOWN or _OFF, if there is such a sprite
    Type caption;
};
constexpr Press kGoldButton{"BTN_GOLD", {28, kInk, "bold"}}, kIvoryButton{"BTN_IVORY", {28, kInk, "bold"}},
    kGreenButton{"BTN_GREEN", {28, kIvory, "bold"}}, kRedButton{"BTN_RED", {28, kIvory, "bold"}},
    kTab{"TAB", {26, kIvory, "bold"}};
}  // namespace Style

// The base of screens and panels, which build their widgets with the functions below. Places are in layout units,
// relative to the object below which the widgets are built. Within a panel, new widgets lie above the view's earlier
// ones, and its Ground lies below them all.
class View : public Component {
public:
    ~View() override;

protected:
    // In(parent) returns one of these. While it lives, everything is built below that parent.
    class [[nodiscard]] Inside {
    public:
        Inside(View& view, Object* parent) : view_(view), before_(std::exchange(view.into_, parent)) {}
        ~Inside() { view_.into_ = before_; }
        Inside(const Inside&) = delete;

    private:
        View& view_;
        Object* before_;
    };
    Inside In(Object* parent) { return {*this, parent}; }
    Object* Into() { return into_ ? into_ : object; }

    Object* Group(Vec2 at, std::string name = "group");
    Panel* Layer(Vec2 at, int depth = 0, int sortingOrder = 0);

    // Makes an object whose content is as far from an edge or corner of the screen as at 1280 × 720. {-1, 1} is the
    // upper left corner, {0, -1} the lower edge. With {0, 0}, the middle, the content is scaled to fit the screen
    // instead.
    Object* Held(Vec2 edge, std::string name = "held");
    // Makes a background picture that fills the whole screen, whatever its shape.
    Picture* Ground(std::string_view texture);

    // Returns a depth above all widgets that this view has built, for widgets that aren't made by these functions.
    int NextDepth() { return next_++; }

    // A `size` of {0, 0} means the picture's own size.
    Sprite* Image(Vec2 at, std::string_view sprite, Vec2 size = {}, std::string_view atlas = "Common");
    // Makes an animated figure, which appears with its first animation.
    Figure* FigureAt(Vec2 at, Vec2 size, std::string_view figure);
    Picture* Photo(Vec2 at, Vec2 size, std::string_view texture = "");
    Label* Text(Vec2 at, int width, Words words = {}, Style::Type type = Style::kBody);
    Label* Paragraph(Vec2 at, Vec2 size, Words words = {}, Style::Type type = Style::kBody);
    Button* ButtonAt(Vec2 at, Words caption, Call onClick, Vec2 size = {220, 80},
                     Style::Press press = Style::kGoldButton);
    // Makes a button from a picture and its variants _OVER, _DOWN and _OFF, as far as the atlas has them. The area that
    // takes touches is at least 78 units wide and high.
    Button* IconAt(Vec2 at, std::string_view sprite, Call onClick, Vec2 size = {}, std::string_view atlas = "Common");
    // Makes a button for a setting with several choices. It shows the setting's name and, below it, the current choice.
    // Returns the label for the choice.
    Label* SelectorAt(Vec2 at, Words name, Call onClick, Vec2 size = {236, 76});
    Toggle* ToggleAt(Vec2 at, Words caption, std::function<void(bool)> onChange, int group = 0, int captionWidth = 200);
    InputField* InputAt(Vec2 at, int width, Words hint, InputField::Kind kind = InputField::Kind::kText);
    Bar* BarAt(Vec2 at, Vec2 size, std::string_view fill = "BAR_FILL");
    // Makes a clipped area whose content scrolls. Build its rows In(list->Content()).
    ScrollView* ListAt(Vec2 at, Vec2 size, bool horizontal = false);
    // Plate makes the background of a window, with the title in a band at the top. CrossAt makes the button that closes
    // the window; `plate` is the size of the background.
    Label* Plate(Vec2 size, Words title = {});
    Button* CrossAt(Vec2 plate, Call onClose);
    static constexpr float kTitleHeight = 72;  // height of the band with the title

    // Calls `write` now and whenever a text table is set to a language. A label built with a line of a text table needs
    // this only if its text was replaced.
    void InEveryLanguage(std::function<void()> write);

    // Darkens everything below and keeps touches from it.
    Sprite* Wall(float alpha = 0.6f);

private:
    Widget* Place(Widget* widget, Vec2 size);
    Button* MakeButton(Object* holder, std::string_view sprite, Call onClick, std::string_view atlas);
    void Say(Label* label, Words words);
    void Translate();
    Object* into_ = nullptr;
    int next_ = 1;
    std::vector<std::function<void()>> translated_;
};

// Makes an object below `parent` with this component, and names the object after it. Returns the component.
#define ADD(Type, parent) Object::Make(#Type, parent)->Add<Type>()

// Returns the label of a button, toggle or other widget that was built with a caption.
Label* CaptionOf(const Component* widget);
