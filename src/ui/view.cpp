/*
 * Builds the widgets of a screen in code, from plain images and labels up to buttons, plates and
 * lists. Most builders start with Group, which makes an object below Into(), then add a widget and
 * let Place number its depth, so what is made later lies higher and the order of calls decides
 * what covers what. The larger builders are put together from the smaller ones. Texts that can be
 * translated are kept as functions in translated_, and ScreenFit adapts held objects and grounds
 * to the size of the screen.
 */
#include "ui/view.h"

#include <algorithm>
#include <cmath>

#include "ui/screen_fit.h"

namespace {

constexpr int kSmallestTouch = 78;
constexpr Vec2 kDesign{1280, 720};

std::string Named(const Call& call, std::string_view otherwise) {
    return call.Name().empty() ? std::string(otherwise) : call.Name();
}

// Returns how much the objects between this one and the UIRoot enlarge it.
float GrownAround(const Object& object) {
    float grown = 1;
    // Starts at the parent, so the object's own scale does not count. Only x is read, which
    // presumes that the parents are scaled evenly.
    for (const Object* up = object.Parent(); up && !up->Get<UIRoot>(); up = up->Parent()) grown *= up->LocalScale().x;
    return grown;
}

}  // namespace

Label* CaptionOf(const Component* widget) { return widget->object->FirstBelow<Label>(); }

View::~View() = default;

Widget* View::Place(Widget* widget, Vec2 size) {
    // Each widget gets the next depth and so lies above those placed before it.
    widget->SetDepth(next_++);
    widget->SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
    return widget;
}

Object* View::Group(Vec2 at, std::string name) { return Object::Make(std::move(name), Into(), at); }

Panel* View::Layer(Vec2 at, int depth, int sortingOrder) {
    auto* panel = Group(at, "layer")->Add<Panel>();
    panel->SetDepth(depth);
    panel->SetSortingOrder(sortingOrder);
    return panel;
}

Object* View::Held(Vec2 edge, std::string name) {
    Object* holder = Group({}, std::move(name));
    holder->Add<ScreenFit>([=](Vec2 visible) {
        // The position is in the parent's units, so the visible size is first divided by the
        // growth around the holder. If 1600 x 720 is visible and nothing is enlarged, free is
        // {160, 0}, and an edge of {1, 0} moves the holder 160 to the right.
        const Vec2 free = (visible * (1 / GrownAround(*holder)) - kDesign) * 0.5f;
        holder->SetLocalPosition({edge.x * free.x, edge.y * free.y});
        // Only a holder in the middle is also scaled. The smaller ratio keeps the whole design in
        // view: 1600 x 720 gives 1, not 1.25.
        if (edge != Vec2{}) return;
        const float grown = std::min(visible.x / kDesign.x, visible.y / kDesign.y);
        holder->SetLocalScale({grown, grown, 1});
    });
    return holder;
}

Picture* View::Ground(std::string_view texture) {
    Picture* ground = Photo({}, kDesign, texture);
    // Replaces the depth from Place, to put the ground behind the widgets that are numbered from
    // next_.
    ground->SetDepth(-1);
    ground->object->Add<ScreenFit>([=](Vec2 visible) {
        // The larger ratio covers the screen, even if some of the picture is cut off: for 1600 x
        // 720 it grows by 1.25 to 1600 x 900. Rounding up avoids a gap at the border.
        const float grown = std::max(visible.x / kDesign.x, visible.y / kDesign.y);
        ground->SetSize(static_cast<int>(std::ceil(kDesign.x * grown)), static_cast<int>(std::ceil(kDesign.y * grown)));
    });
    return ground;
}

Sprite* View::Image(Vec2 at, std::string_view sprite, Vec2 size, std::string_view atlas) {
    auto* image = Group(at, std::string(sprite))->Add<Sprite>();
    image->SetAtlas(atlas);
    image->SetSprite(sprite);
    Place(image, size);
    // Without a size the sprite's own is used, so the atlas and the sprite must be set before
    // this.
    if (size == Vec2{}) image->MakePixelPerfect();
    return image;
}

Figure* View::FigureAt(Vec2 at, Vec2 size, std::string_view figure) {
    auto* character = Group(at, std::string(figure))->Add<Figure>();
    Place(character, size);
    character->SetData(figure);
    return character;
}

Picture* View::Photo(Vec2 at, Vec2 size, std::string_view texture) {
    auto* photo = Group(at, "photo")->Add<Picture>();
    Place(photo, size);
    if (!texture.empty()) photo->SetTexture(texture);
    return photo;
}

Label* View::Text(Vec2 at, int width, Words words, Style::Type type) {
    auto* label = Group(at, "text")->Add<Label>();
    Place(label, {static_cast<float>(width), type.size * 1.4f});
    label->SetPivot(type.pivot);
    // Set again after the pivot, so that `at` is where the pivot lies, even if changing it moved
    // the object.
    label->object->SetLocalPosition(at);
    label->SetFont(type.font);
    label->SetFontSize(type.size);
    label->SetColor(type.color);
    label->SetFlow(Label::Flow::kShrink);
    Say(label, std::move(words));
    return label;
}

// Writes the text at once. If the words can be made again, it also registers a function that does
// so after a change of language.
void View::Say(Label* label, Words words) {
    label->SetText(words.text);
    if (!words.again) return;
    InEveryLanguage([label = Ref(label), words = std::move(words)]() mutable {
        // A label that was given another text in the meantime keeps it. For this comparison,
        // words.text has to hold what was written last.
        if (!label || label->Text() != words.text) return;
        words.text = words.again();
        label->SetText(words.text);
    });
}

void View::InEveryLanguage(std::function<void()> write) {
    // Subscribes with the first entry only, otherwise Translate would run several times for one
    // change.
    if (translated_.empty()) On<LanguageChanged>(&View::Translate);
    translated_.push_back(std::move(write));
    // Runs at once too, so callers need no separate first call.
    translated_.back()();
}

void View::Translate() {
    for (const auto& write : translated_) write();
}

Label* View::Paragraph(Vec2 at, Vec2 size, Words words, Style::Type type) {
    // Made without words, because they are to be written only after the height and the flow have
    // been changed from those of a single line.
    Label* label = Text(at, static_cast<int>(size.x), {}, type);
    label->SetHeight(static_cast<int>(size.y));
    label->SetFlow(Label::Flow::kFit);
    Say(label, std::move(words));
    return label;
}

// The holder must already have its sprite in its final size and depth, because the touch area is
// copied from it.
Button* View::MakeButton(Object* holder, std::string_view sprite, Call onClick, std::string_view atlas) {
    const auto* look = holder->Get<Sprite>();
    auto* area = holder->Add<Collider>();
    area->SetDepth(look->Depth());
    // Small buttons get a larger touch area: one of 54 x 57 can be tapped on 78 x 78.
    area->SetSize(std::max(look->Width(), kSmallestTouch), std::max(look->Height(), kSmallestTouch));
    auto* button = holder->Add<Button>();
    // A state without a picture of its own in the atlas shows the normal one.
    const auto state = [&, name = std::string(sprite)](const char* ending) {
        return Resources::FindAtlas(atlas)->Has(name + ending) ? name + ending : name;
    };
    button->SetSprites(std::string(sprite), state("_OVER"), state("_DOWN"), state("_OFF"));
    button->onClick = std::move(onClick);
    return button;
}

Button* View::ButtonAt(Vec2 at, Words caption, Call onClick, Vec2 size, Style::Press press) {
    Object* holder = Image(at, press.sprite, size)->object;
    // The name has to be read before onClick is moved away in the next step.
    holder->name = Named(onClick, "button");
    Button* button = MakeButton(holder, press.sprite, std::move(onClick), "Common");
    // Compared as a string_view, so the characters count and not the pointers.
    button->main = std::string_view(press.sprite) == Style::kGoldButton.sprite;
    const auto in = In(holder);
    button->caption = Text({0, 2}, static_cast<int>(size.x) - 32, std::move(caption), press.caption);
    return button;
}

Button* View::IconAt(Vec2 at, std::string_view sprite, Call onClick, Vec2 size, std::string_view atlas) {
    Object* holder = Image(at, sprite, size, atlas)->object;
    holder->name = Named(onClick, sprite);
    return MakeButton(holder, sprite, std::move(onClick), atlas);
}

Label* View::Plate(Vec2 size, Words title) {
    constexpr Vec2 kShadow{96, 96};
    // The shadow reaches 48 beyond the plate on each side. It is made first, so that it lies below
    // the plate and the title.
    Image({}, "SHADOW", size + kShadow);
    Sprite* plate = Image({}, "PLATE", size);
    auto* area = plate->object->Add<Collider>();  // keeps taps from what lies below
    area->SetDepth(plate->Depth());
    area->SetSize(plate->Width(), plate->Height());
    const Vec2 top{0, (size.y - kTitleHeight) / 2};
    Image(top, "PLATE_TITLE", {size.x, kTitleHeight});
    // Leaves 100 free on either side, which keeps the title clear of the button from CrossAt.
    return Text(top, static_cast<int>(size.x) - 200, std::move(title), Style::kTitle);
}

Button* View::CrossAt(Vec2 plate, Call onClose) {
    // Uses the same height as the title in Plate, so `plate` must be the size that was given
    // there.
    return IconAt({plate.x / 2 - 42, (plate.y - kTitleHeight) / 2}, "BTN_CLOSE", std::move(onClose), {54, 57});
}

Label* View::SelectorAt(Vec2 at, Words name, Call onClick, Vec2 size) {
    // The button's own caption stays empty, because two lines take its place: the name above, and
    // below it the returned label, which the caller fills.
    Button* button = ButtonAt(at, {}, std::move(onClick), size, Style::kGreenButton);
    const auto in = In(button->object);
    const int width = static_cast<int>(size.x) - 32;
    Text({0, 19}, width, std::move(name), {20, Style::kIvory});
    return Text({0, -10}, width, {}, {26, Style::kIvory, "bold"});
}

Toggle* View::ToggleAt(Vec2 at, Words caption, std::function<void(bool)> onChange, int group, int captionWidth) {
    // A group of 0 means a toggle on its own; another number makes it look like one choice of
    // several.
    const char* look = group ? "RADIO" : "TOGGLE";
    Sprite* box = Image(at, look);
    auto* area = box->object->Add<Collider>();
    area->SetDepth(box->Depth());
    area->SetSize(std::max(box->Width(), kSmallestTouch), std::max(box->Height(), kSmallestTouch));
    auto* toggle = box->object->Add<Toggle>();
    toggle->SetSprites(look, std::string(look) + "_ON");
    toggle->group = group;
    toggle->onChange = std::move(onChange);
    if (caption.text.empty()) return toggle;
    const auto in = In(box->object);
    // Begins 14 to the right of the box: for a box 40 wide, at 34. The touch area covers the box
    // but is not widened for the caption.
    Text({box->Width() / 2 + 14.f, 0}, captionWidth, std::move(caption), Style::Left(Style::kBody));
    return toggle;
}

InputField* View::InputAt(Vec2 at, int width, Words hint, InputField::Kind kind) {
    Sprite* frame = Image(at, "INPUT", {static_cast<float>(width), 72});
    auto* area = frame->object->Add<Collider>();
    area->SetDepth(frame->Depth());
    area->SetSize(frame->Width(), frame->Height());
    auto* input = frame->object->Add<InputField>();
    input->kind = kind;
    const auto in = In(frame->object);
    // Leaves 22 free on both sides: a field 300 wide gets a label of 256 that starts at -128.
    Label* shown = Text({-width / 2 + 22.f, 0}, width - 44, {}, Style::Left(Style::kBody));
    input->SetLabel(shown, hint.text);
    if (!hint.again) return input;
    // The hint belongs to the field and not to a label's text, so it is registered here instead of
    // through Say.
    InEveryLanguage([again = hint.again, input = Ref(input)] {
        if (input) input->SetHint(again());
    });
    return input;
}

Bar* View::BarAt(Vec2 at, Vec2 size, std::string_view fill) {
    auto* bar = Group(at, "bar")->Add<Bar>();
    Place(bar, size);
    bar->SetSprites("Common", "BAR_BACK", fill);
    return bar;
}

ScrollView* View::ListAt(Vec2 at, Vec2 size, bool horizontal) {
    // The sorting order comes from the same counter as the depths, so each later list gets a
    // higher one.
    Panel* window = Layer(at, 0, next_++);
    window->SetClip({}, size);
    auto* area = window->object->Add<Collider>();
    // Lies below the widgets in the list, so that it takes the touches between them without
    // covering their buttons.
    area->SetDepth(-1);
    area->SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
    auto* list = window->object->Add<ScrollView>();
    list->horizontal = horizontal;
    // The content starts at the left or top edge of the window, and its lines extend from there.
    // Rows::Update relies on this when it works out how far the list was scrolled.
    const Vec2 start = horizontal ? Vec2{-size.x / 2, 0} : Vec2{0, size.y / 2};
    list->SetContent(Object::Make("content", window->object, start));
    return list;
}

Sprite* View::Wall(float alpha) {
    Sprite* wall = Image({}, "WALL", {4000, 4000});
    wall->object->name = "wall";
    wall->SetColor(Color::Hex(0x08140E, alpha));
    // Takes the taps meant for what lies below. Widgets that are to stay usable must be made after
    // the wall, to get a higher depth.
    auto* area = wall->object->Add<Collider>();
    area->SetDepth(wall->Depth());
    area->SetSize(4000, 4000);
    return wall;
}
