/*
 * Checks how pointer and key input reaches areas, buttons, toggles and text fields, and how the
 * driver operates them by name. Input enters by three routes: the fixture's pointer helpers and
 * direct Input calls, SDL events pushed to the queue, and the driver. The widgets' handlers report
 * to told in the order they run, so comparing the whole list also proves that no other call was
 * made. Queued input takes effect when a frame runs, so a check has to come after one.
 */
#include <SDL_events.h>

#include "engine/widgets/button.h"
#include "engine/widgets/input_field.h"
#include "engine/widgets/label.h"
#include "engine/widgets/toggle.h"
#include "tests/engine/input_fixture.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

TEST_F(InputTest, ATapReachesTheTopmostAreaThatIsDrawn) {
    Panel* low = Layer(1);
    Panel* high = Layer(2);
    Collider* below = Area("below", {}, {100, 100}, low->object);
    Collider* above = Area("above", {}, {100, 100}, high->object);
    auto* picture = above->object->Get<Sprite>();
    const Vec2 aside{200, 0}, size{100, 100};
    below->SetDepth(50);  // a widget's depth counts within its panel only

    // The first function of a pair puts the upper area out of reach and the second undoes it, so
    // the cases don't depend on each other. The values also mark limits: a sprite with alpha 0.01
    // can still be touched, while a panel with alpha 0.0005 hides its area.
    const std::pair<std::function<void()>, std::function<void()>> covers[] = {
        {[&] { above->SetEnabled(false); }, [&] { above->SetEnabled(true); }},
        {[&] { picture->SetEnabled(false); }, [&] { picture->SetEnabled(true); }},
        {[&] { picture->SetAlpha(0); }, [&] { picture->SetAlpha(0.01f); }},
        {[&] { above->object->SetActive(false); }, [&] { above->object->SetActive(true); }},
        {[&] { high->SetAlpha(0.0005f); }, [&] { high->SetAlpha(1); }},
        {[&] { high->SetDepth(-100); }, [&] { high->SetDepth(2); }},
        {[&] { high->SetSortingOrder(-1); }, [&] { high->SetSortingOrder(0); }},
        {[&] { high->SetClip(aside, size); }, [&] { high->SetClip(Vec2(), size); }},
        {[&] { above->object->SetLocalScale(Vec3(0, 1, 1)); }, [&] { above->object->SetLocalScale(Vec3(1, 1, 1)); }},
        {[&] { low->SetDepth(3); }, [&] { low->SetDepth(1); }},
    };
    for (size_t i = 0; i < std::size(covers); ++i) {
        // Checked before each case too, so that a case whose undoing failed is told apart from one
        // whose cover failed.
        EXPECT_EQ(Hit(), "above") << "before case " << i;
        covers[i].first();
        EXPECT_EQ(Hit(), "below") << "in case " << i;
        covers[i].second();
    }
    EXPECT_EQ(Hit(), "above");
    // The area is 100 wide and centred, so it ends at 50 and a point at 60 misses both.
    EXPECT_EQ(Hit({60, 0}), "");
}

TEST_F(InputTest, MinimizingPausesTheAppOnlyOnAPhone) {
    struct Sleeper : Component {
        int pauses = 0;
        void OnPause(bool) override { ++pauses; }
    };
    auto* sleeper = Object::Make("sleeper", root)->Add<Sleeper>();
    // OnPause runs once for minimizing and once for restoring, hence 2 on Android. The counter is
    // never reset, which works because the desktop comes first and must leave it at 0.
    for (const auto& [platform, pauses] : {std::pair{PlatformKind::kDesktop, 0}, {PlatformKind::kAndroid, 2}}) {
        Device::platform = platform;
        for (const int news : {SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED}) {
            SDL_Event event{.type = SDL_WINDOWEVENT};
            event.window.event = static_cast<Uint8>(news);
            SDL_PushEvent(&event);
        }
        Frame();
        EXPECT_EQ(sleeper->pauses, pauses);
    }
}

// Nearest goes by z and not by panel depth. With z -20 the card beats the popup at 0 although its
// panel has depth 1 against 100, and with z 3 it loses.
TEST_F(InputTest, NearestColliderHasTheLowestZInAnyLayer) {
    Collider* card = Area("card", {}, {100, 100}, Layer(1)->object);
    Area("popup", {}, {100, 100}, Layer(100)->object);
    card->object->SetLocalPosition({0, 0, -20});
    EXPECT_EQ(Collider::Nearest({0, 0})->object->name, "card");
    card->object->SetLocalPosition({0, 0, 3});
    EXPECT_EQ(Collider::Nearest({0, 0})->object->name, "popup");
    // Nearest takes world units, so 1 is 360 layout units from the centre, far outside both areas.
    EXPECT_EQ(Collider::Nearest({1, 0}), nullptr);
}

// A press that is spoiled before the release still gets its release call, even if the area was
// switched off meanwhile, but no click. Code that pairs press with release can rely on that.
TEST_F(InputTest, OnlyAPressAndReleaseOnOneAreaThatStayedOnIsAClick) {
    Collider* button = Area("a");
    Area("b", {200, 0});
    Click(0, 0);
    EXPECT_THAT(told, ElementsAre("a press", "a release", "a click"));

    // The point at 30 is still inside the area, so moving too far spoils a click even without
    // leaving it. The cover must stay the last case, because it isn't removed and would take the
    // presses of later ones.
    const std::pair<const char*, std::function<void()>> spoilers[] = {
        {"released elsewhere", [&] { Point(200, 0); }},
        {"dragged and brought back", [&] { Point(30, 0), Point(0, 0); }},
        {"switched off", [&] { button->SetEnabled(false); }},
        {"switched off and on again", [&] { button->SetEnabled(false), button->SetEnabled(true); }},
        {"hidden for a while", [&] { button->object->SetActive(false), button->object->SetActive(true); }},
        {"covered", [&] { Area("cover"); }},
    };
    for (const auto& [what, spoil] : spoilers) {
        // Undoes the case that leaves the button switched off, which would otherwise get no press
        // in the next round.
        button->SetEnabled(true);
        told.clear();
        Press(0, 0);
        spoil();
        Release();
        EXPECT_THAT(told, ElementsAre("a press", "a release")) << what;
    }
}

// The handlers remove what they run from: one destroys its own object, the other clears the very
// function being called. The press handler replaces the recording one, so an empty list shows that
// neither release nor click came after the object was gone, and that the second click found
// nothing.
TEST_F(InputTest, AreaCanBeDestroyedByItsOwnTouch) {
    Collider* button = Area("a");
    button->onPress = [&] { button->object->Destroy(); };
    button->onOver = [&] { button->onOver = nullptr; };
    Click(0, 0);
    Click(0, 0);
    EXPECT_THAT(told, IsEmpty());
}

TEST_F(InputTest, APressReachesEventsAndPollsInTheSameFrame) {
    struct Poll : Component {
        std::vector<std::string>* told;
        void OnFrame() override {
            if (Input::Down()) told->push_back("down");
            if (Input::Held()) told->push_back("held");
            if (Input::Up()) told->push_back("up");
            if (Input::Pressed(Key::kEnter)) told->push_back("enter");
            if (Input::Released(Key::kBack)) told->push_back("back");
            // The bar closes a frame, so the list shows which calls and polls fell into the same
            // one.
            told->push_back("|");
        }
    };
    Area("a");
    Object::Make("poll")->Add<Poll>()->told = &told;
    // Lets the new objects go through a frame before recording, and the clear drops the bar it
    // wrote.
    Frame();
    told.clear();
    // However fast the finger is, each press and each release has a frame of its own.
    Input::MovePointer(Window::ToPixels({0, 0}));
    // Four changes are queued before a frame runs. They are spread over four frames, one each, and
    // the fifth frame finds nothing left and writes a lone bar.
    for (int i = 0; i < 2; ++i) {
        Input::PressPointer();
        Input::ReleasePointer();
    }
    Frame(5);
    // The area's handlers run before the components poll in the same frame. Held is true in the
    // frame of the press and already false in the frame of the release.
    EXPECT_THAT(told, ElementsAre("a press", "down", "held", "|", "a release", "a click", "up", "|", "a press", "down",
                                  "held", "|", "a release", "a click", "up", "|", "|"));
    told.clear();
    Input::PressKey(Key::kEnter);
    Input::PressKey(Key::kBack);
    Frame();
    Input::ReleaseKey(Key::kEnter);
    Input::ReleaseKey(Key::kBack);
    Frame(2);
    // Poll asks for the press of one key and the release of the other, so the two keys show up one
    // frame apart though they were handled together.
    EXPECT_THAT(told, ElementsAre("enter", "|", "back", "|", "|"));
}

TEST_F(InputTest, ADragGoesOnUntilTheReleaseThoughTheAreaIsSwitchedOff) {
    Collider* card = Area("card");
    Vec2 moved;
    card->onDragStart = [&] {
        told.push_back("start");
        // Switching the area off inside the start handler must not cut the drag short: the later
        // moves and the end still have to reach it.
        card->SetEnabled(false);
    };
    card->onDrag = [&](Vec2 by) { moved = moved + by; };
    card->onDragEnd = [&] { told.push_back("end"); };
    Press(0, 0);
    // Five units are too little to start a drag, so nothing but the press has been told so far.
    Point(5, 0);
    EXPECT_THAT(told, ElementsAre("card press"));
    Point(90, 36);
    Point(180, 72);
    Release();
    EXPECT_THAT(told, ElementsAre("card press", "start", "end", "card release"));
    // The moves add up to the whole way from the press in world units: 180 / 360 = 0.5 and 72 /
    // 360 = 0.2. The 5 units before the start are included, as losing them would be off by about
    // 0.014.
    EXPECT_NEAR(moved.x, 0.5f, 1e-4f);
    EXPECT_NEAR(moved.y, 0.2f, 1e-4f);
}

TEST_F(InputTest, AButtonShowsItsStateByTheNameOfItsSprite) {
    // Lies under the button, so a tap that passed through the disabled button would be recorded
    // here.
    Area("below");
    Collider* area = Area("button");
    auto* sprite = area->object->Get<Sprite>();
    auto* button = area->object->Add<Button>();
    button->SetSprites("BTN", "BTN_OVER", "BTN_DOWN", "BTN");
    button->onClick = [&] { told.push_back("clicked"); };
    const auto looks = [&](const char* name, Button::State state) {
        EXPECT_EQ(sprite->SpriteName(), name);
        EXPECT_EQ(button->GetState(), state);
    };
    looks("BTN", Button::State::kNormal);
    Point(0, 0);
    looks("BTN_OVER", Button::State::kOver);
    Press(0, 0);
    looks("BTN_DOWN", Button::State::kPressed);
    Release();
    looks("BTN_OVER", Button::State::kOver);
    // The button's own click handler runs between the area's release and the area's click.
    EXPECT_THAT(told, ElementsAre("button press", "button release", "clicked", "button click"));

    told.clear();
    button->SetUsable(false);
    looks("BTN", Button::State::kDisabled);
    // The normal and the disabled look share one sprite name here, so the tint is what tells them
    // apart.
    EXPECT_NE(sprite->Tint(), Color{});
    Click(0, 0);
    EXPECT_THAT(told, IsEmpty()) << "a disabled button ignores taps and blocks them";
    button->SetUsable(true);
    EXPECT_EQ(sprite->Tint(), Color{});
    Point(300, 0);
    looks("BTN", Button::State::kNormal);
    button->SetState(Button::State::kOver);
    looks("BTN_OVER", Button::State::kOver);

    // A finger can't hover, so on a phone the button stays normal under the pointer and returns to
    // normal after a click, where the desktop shows the over look.
    Device::platform = PlatformKind::kAndroid;
    button->SetState(Button::State::kNormal);
    Point(0, 0);
    looks("BTN", Button::State::kNormal);
    Click(0, 0);
    looks("BTN", Button::State::kNormal);
}

TEST_F(InputTest, AToggleTellsOnlyWhenItsValueChanges) {
    const auto toggle = [&](const std::string& name, float x, int group) {
        auto* made = Area(name, {x, 0})->object->Add<Toggle>();
        made->SetSprites("OFF", "ON");
        made->group = group;
        made->onChange = [this, name](bool on) { told.push_back(name + (on ? " on" : " off")); };
        return made;
    };
    Toggle* sound = toggle("sound", -200, 0);
    Toggle* low = toggle("low", 0, 1);
    Toggle* high = toggle("high", 200, 1);
    // A toggle starts off, so this changes nothing and tells nothing. The next call does change
    // the value, but its second argument keeps it silent.
    sound->SetValue(false);
    sound->SetValue(true, false);
    low->SetValue(true);
    high->SetValue(true);
    // Switching high on switches low off first, so a listener hears the old choice go before the
    // new one comes.
    EXPECT_THAT(told, ElementsAre("low on", "low off", "high on"));
    EXPECT_TRUE(sound->Value());
    EXPECT_EQ(low->object->Get<Sprite>()->SpriteName(), "OFF");
    EXPECT_EQ(high->object->Get<Sprite>()->SpriteName(), "ON");
    Click(-200, 0);
    // A click on the toggle that is on leaves it on, because it belongs to group 1. The sound
    // toggle in group 0 went off by the same kind of click.
    Click(200, 0);
    EXPECT_FALSE(sound->Value());
    EXPECT_TRUE(high->Value()) << "one toggle of a group is always on";
}

// Puts a field 220 wide at the centre, with a label that spans x from -100 to 100. The tests rely
// on these edges when they press at the ends of the text. The field's changes are recorded as its
// whole new value.
struct FieldTest : InputTest {
    InputField* field = nullptr;
    Label* label = nullptr;
    void SetUp() override {
        InputTest::SetUp();
        field = Area("field", {}, {220, 60})->object->Add<InputField>();
        label = Object::Make("label", field->object, {-100, 0})->Add<Label>();
        label->SetPivot(Pivot::kLeft);
        label->object->SetLocalPosition({-100, 0});
        label->SetSize(200, 40);
        field->SetLabel(label, "Name");
        field->onChange = [this] { told.push_back(field->Value()); };
        told.clear();
    }
};

TEST_F(FieldTest, MouseKeysAndClipboardWorkInAField) {
    const auto tell = [](SDL_Event event) {
        SDL_PushEvent(&event);
        Frame();
    };
    const auto click = [&](Sint32 x, Sint32 y) {
        // SDL events name the window they belong to, so the pushed ones carry the id of the test's
        // window.
        const Uint32 window = SDL_GetWindowID(SDL_GL_GetCurrentWindow());
        for (const Uint32 kind : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP})
            tell({.button = {.type = kind, .windowID = window, .button = SDL_BUTTON_LEFT, .x = x, .y = y}});
    };
    const auto press = [&](SDL_Keycode key, Uint16 with = KMOD_NONE) {
        for (const Uint32 kind : {SDL_KEYDOWN, SDL_KEYUP})
            tell({.key = {.type = kind, .keysym = {.sym = key, .mod = with}}});
    };
    const auto type = [&](const char* text) {
        SDL_Event event{.type = SDL_TEXTINPUT};
        // The event holds its text in a fixed array, so the copy is bounded and ends with a zero.
        SDL_strlcpy(event.text.text, text, sizeof event.text.text);
        tell(event);
    };
    Area("above", {300, 200});
    // SDL counts pixels from the top left with y downwards. The window's centre is at {640, 360},
    // so the area at {300, 200} is found at {940, 160}.
    click(640 + 300, 360 - 200);
    EXPECT_THAT(told, ElementsAre("above press", "above release", "above click"));
    click(640, 360);
    type("bốn ");
    press(SDLK_a, KMOD_LCTRL);
    press(SDLK_x, KMOD_LCTRL);
    EXPECT_EQ(field->Value(), "");
    // Pasting twice shows that the caret moves behind the pasted text and that the clipboard keeps
    // its content.
    for (int i = 0; i < 2; ++i) press(SDLK_v, KMOD_LCTRL);
    EXPECT_EQ(field->Value(), "bốn bốn ");
    press(SDLK_HOME);
    press(SDLK_DELETE);
    press(SDLK_END);
    type("!");
    EXPECT_EQ(field->Value(), "ốn bốn !");

    press(SDLK_a, KMOD_LCTRL);
    // The key in the place of V yields a Cyrillic letter in this layout. The paste must work by
    // the key's place when its symbol isn't a Latin one.
    SDL_Event cyrillic{.key = {.type = SDL_KEYDOWN, .keysym = {SDL_SCANCODE_V, 0x43C, KMOD_LCTRL}}};
    SDL_PushEvent(&cyrillic);
    // Comes in the same frame as the shortcut, because the key event was pushed without running a
    // frame. The letter must not be typed after the paste.
    type("м");
    EXPECT_EQ(field->Value(), "bốn ");
}

TEST_F(FieldTest, TypedTextIsCutBetweenWholeCharacters) {
    const std::string composed = "tiếng", apart = "e\u0302\u0301";  // ế as a letter and two marks
    EXPECT_EQ(label->Text(), "Name");
    // Without a focused field there is nowhere to type, and the driver reports that instead of
    // dropping the text.
    EXPECT_THROW(driver.Type("x"), DriverError);
    driver.Tap("field");
    told.clear();
    field->limit = 6;
    driver.Type(composed);
    // Five characters are in and the limit is 6, so one fits. The letter with its two marks counts
    // as one and goes in whole, and the rest is cut.
    driver.Type(apart + "zz");
    EXPECT_EQ(field->Value(), composed + apart);
    driver.Key("backspace");
    EXPECT_EQ(field->Value(), composed);
    // Three steps left from the end pass g, n and ế, so delete removes ế and leaves the caret
    // after "ti".
    for (const char* key : {"left", "left", "left", "delete"}) driver.Key(key);
    EXPECT_EQ(field->Value(), "ting");
    // With 4 characters in place there is room for 2, so "[b" goes in at the caret and the bracket
    // after it is cut.
    driver.Type("[b]\r\n\x01");
    EXPECT_EQ(field->Value(), "ti[bng") << "earlier text stays, and control characters are dropped";
    EXPECT_EQ(label->Text(), field->Value());
    field->SetValue("");
    // The line break of two characters becomes one space, and the breaks at the end leave none.
    field->Type("a\r\nb\n\n");
    EXPECT_EQ(field->Value(), "a b") << "pasted lines become one line";
    field->SetValue("");
    field->Type(std::string(200'000, 'x'));  // pasted: it must not take seconds
    EXPECT_EQ(field->Value(), "xxxxxx");
    told.clear();
    field->SetValue("tiếng việt");
    EXPECT_THAT(told, ElementsAre("tiếng ")) << "a value set by the program is cut and announced, too";
}

TEST_F(FieldTest, NextKeyReplacesTheSelection) {
    driver.Tap("field");
    driver.Type("one two");
    driver.Hold("shift");
    for (int i = 0; i < 3; ++i) driver.Key("left");
    driver.Release("shift");
    EXPECT_EQ(field->Selected(), "two");
    driver.Type("2");
    EXPECT_EQ(field->Value(), "one 2");

    // The press puts the caret at the end, and dragging to the left edge selects back to the
    // start.
    Press(100, 0);  // right of the text's end
    Point(-100, 0);
    EXPECT_EQ(field->Selected(), "one 2");
    Release();
    field->kind = InputField::Kind::kPassword;
    EXPECT_EQ(field->Selected(), "") << "a password can't be copied";
    // The selection itself still stands in a password though Selected hides it, so one backspace
    // removes the whole text.
    driver.Key("backspace");
    EXPECT_EQ(field->Value(), "");

    driver.Type("abc");
    field->SelectAll();
    // With a selection, the left key goes to its start. A single step back from the end would give
    // "abxc" instead.
    driver.Key("left");
    driver.Type("x");
    EXPECT_EQ(field->Value(), "xabc");
}

TEST_F(FieldTest, TouchSetsAndRemovesTheFocus) {
    driver.Tap("field");
    EXPECT_EQ(InputField::Focused(), field);
    std::vector<std::string> submitted;
    field->onSubmit = [&] { submitted.push_back(field->Value()); };
    // The handler changes the value it is told about. That must not call it again, or marks would
    // be added without end; one change by "hi" gives "hi!".
    field->onChange = [&] { field->SetValue(field->Value() + "!"); };
    driver.Type("hi");
    driver.Key("enter");
    EXPECT_THAT(submitted, ElementsAre("hi!"));
    // Enter submits and keeps the focus, while a tap on another area takes it away.
    EXPECT_TRUE(field->HasFocus());
    Area("elsewhere", {300, 0});
    driver.Tap("elsewhere");
    EXPECT_EQ(InputField::Focused(), nullptr);
    field->SetFocus(true);
    field->object->SetActive(false);
    EXPECT_EQ(InputField::Focused(), nullptr);
    // A hidden field refuses the focus, so keys can't go to something the player doesn't see.
    field->SetFocus(true);
    EXPECT_EQ(InputField::Focused(), nullptr);
}

TEST_F(FieldTest, APasswordStaysHiddenAndALongTextShowsItsCaret) {
    field->kind = InputField::Kind::kPassword;
    field->SetValue("bí mật");
    // One dot stands for one character and not for one byte: the text has six characters but more
    // bytes in UTF-8.
    EXPECT_EQ(label->Text(), "••••••");
    field->kind = InputField::Kind::kText;
    field->SetFocus(true);
    const std::string text = "0123456789 abcdefghijklmnopqrstuvwxyz ABCDEFGHIJKLMNOPQRSTUVWXYZ";
    field->SetValue(text);
    EXPECT_LE(label->PrintedSize().x, 200);
    // The text is wider than the label, so only a part that holds the caret is shown. The caret is
    // at the end after SetValue, so that is the tail, and after the home key it is the beginning.
    EXPECT_TRUE(text.ends_with(label->Text()));
    driver.Key("home");
    EXPECT_TRUE(text.starts_with(label->Text()));
    // A click just inside the left edge puts the caret before the first character shown, which is
    // the first of the text here.
    Click(-99, 0);
    driver.Type(">");
    EXPECT_TRUE(field->Value().starts_with(">0"));
}

TEST_F(FieldTest, TypingInAFieldTriggersNoShortcuts) {
    bool seen = false;
    struct Shortcut : Component {
        bool* seen;
        // Gathers over all frames, since a press is seen in a single frame and would be lost by a
        // plain assignment.
        void OnFrame() override { *seen |= Input::Pressed(Key::kR); }
    };
    Object::Make("shortcut")->Add<Shortcut>()->seen = &seen;
    field->SetFocus(true);
    driver.Key("r");
    EXPECT_FALSE(seen);
    field->SetFocus(false);
    driver.Key("r");
    EXPECT_TRUE(seen);
}

TEST_F(InputTest, TheDriverFindsWidgetsByNameAndTapsOnlyWhatAPersonCould) {
    for (int seat = 0; seat < 3; ++seat) {
        Collider* area = Area("m_btnSit", {-200 + 200.f * seat, 0});
        // Replaces the recorded click by the seat's number. Press and release are still recorded,
        // which is why the checks below look for one entry or at the last one.
        area->onClick = [this, seat] { told.push_back(std::to_string(seat)); };
        Object::Make("caption", area->object)->Add<Label>()->SetText("[FFC937]Seat[-] " + std::to_string(seat));
    }
    // Hides seat 0, the first of that name. Hidden objects don't count, so the plain name now
    // means seat 1 and "#2" means seat 2.
    World::Find("m_btnSit")->SetActive(false);
    driver.Tap("m_btnSit");
    driver.Tap("m_btnSit#2");
    EXPECT_THAT(told, testing::Contains("1"));
    EXPECT_EQ(told.back(), "2");
    // Numbers count from 1 and two seats are left, so 0, 3 and -1 are all refused.
    EXPECT_THROW(driver.Tap("m_btnSit#0"), DriverError);
    EXPECT_THROW(driver.Tap("m_btnSit#3"), DriverError);
    EXPECT_THROW(driver.Tap("m_btnSit#-1"), DriverError);
    driver.Expect("m_btnSit#2", "Seat 2");
    // The text must match as a whole, with the colour marks taken out, so a part of it isn't
    // enough.
    EXPECT_THROW(driver.Expect("m_btnSit#2", "Seat"), DriverError);
    ASSERT_EQ(driver.Names().size(), 2u);
    EXPECT_EQ(driver.Names()[1].name, "m_btnSit#2");
    EXPECT_EQ(driver.Names()[1].text, "Seat 2");
    EXPECT_NEAR(driver.Names()[1].at.x, 200, 0.01f);

    // A button partly under its neighbour is tapped where it is visible; one that a wall covers can't be tapped.
    Area("neighbour", {220, 0});
    // The seat spans 150 to 250 and the neighbour 170 to 270, so the seat's centre is covered and
    // a strip of 20 units is left to tap.
    EXPECT_TRUE(driver.CanTap("m_btnSit#2"));
    Collider* wall = Area("wall", {}, {2000, 2000}, Layer(5)->object);
    EXPECT_THROW(driver.Tap("m_btnSit#2"), DriverError);
    EXPECT_THROW(driver.Wait("m_btnSit#2", 0.2), DriverError);
    // The wall goes after 0.5 seconds, within the 1 second that the next wait allows. The wait
    // before it had 0.2 seconds and a wall that stayed, so it had to fail.
    wall->Later(0.5, [=] { wall->SetEnabled(false); });
    driver.Wait("m_btnSit#2", 1);
    EXPECT_TRUE(driver.CanTap("m_btnSit#2"));
}

}  // namespace
