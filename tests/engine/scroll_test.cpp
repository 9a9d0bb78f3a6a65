/*
 * Drives scroll views, grids and text lists with simulated pointer input and compares the
 * resulting positions and texts. ScrollTest builds one window with a list of rows and reads the
 * scroll state as the content's height in the window. ListsTest has no setup of its own, so each
 * of its tests makes its widgets. Events from the areas are gathered in "told", which is cleared
 * before the steps whose events matter. Movement after a release takes frames, so these run before
 * a final position is checked.
 */
#include "engine/widgets/grid.h"
#include "engine/widgets/label.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/text_list.h"
#include "tests/engine/input_fixture.h"

namespace {

using testing::ElementsAre;

struct ScrollTest : InputTest {
    ScrollView* view = nullptr;
    Object* content = nullptr;
    // Builds ten rows, each 60 high, in a window 300 high, whose upper edge is at 150.
    void SetUp() override {
        InputTest::SetUp();
        Panel* window = Layer(1);
        window->SetClip({}, {200, 300});
        auto* area = window->object->Add<Collider>();
        area->SetDepth(-1);
        area->SetSize(200, 300);
        view = window->object->Add<ScrollView>();
        content = Object::Make("content", window->object);
        view->SetContent(content);
        // Rows are centred at 0, -60 and so on to -540, so the content reaches from 30 down to
        // -570 and is 600 high. It touches the window's upper edge at 150 - 30 = 120 and its lower
        // edge at -150 + 570 = 420, which are the two ends the tests expect.
        for (int i = 0; i < 10; ++i) Area("row", {0, -60.f * i}, {200, 60}, content);
        Frame();
        told.clear();
    }
    // Grows as the list is scrolled towards its later rows.
    float Place() const { return content->LocalPosition().y; }
};

TEST_F(ScrollTest, ListStartsAtTheTopAndClicksDoNotScroll) {
    EXPECT_FLOAT_EQ(Place(), 120);
    Click(0, 120);
    EXPECT_THAT(told, ElementsAre("row press", "row release", "row click"));
    EXPECT_FLOAT_EQ(Place(), 120);
    // With the list at 120 the sixth row covers -150 to -210, so a row does lie at this point, but
    // the window cuts it off.
    EXPECT_EQ(Hit({0, -160}), "") << "rows beyond the window are out of reach";
}

TEST_F(ScrollTest, DraggedListRunsOnAndReturnsFromItsEnds) {
    told.clear();
    Press(0, 0);
    for (int y = 20; y <= 100; y += 20) Point(0, static_cast<float>(y));
    // The content follows the pointer exactly: 120 + 100.
    EXPECT_FLOAT_EQ(Place(), 220);
    Release();
    // A press that became a drag ends without a click.
    EXPECT_THAT(told, ElementsAre("row press", "row release"));
    Frame(5);
    // Nothing touches the list any more, so going past 240 shows that it keeps its speed after the
    // release.
    EXPECT_GT(Place(), 240);
    Frame(200);
    EXPECT_LE(Place(), 420);

    view->ResetPosition();
    Press(0, 100);
    // The pointer moves down by 200, which would bring the content to -80 if it followed freely.
    for (int y = 80; y >= -100; y -= 20) Point(0, static_cast<float>(y));
    EXPECT_LT(Place(), 110);
    EXPECT_GT(Place(), 0) << "the content resists a drag beyond its end";
    Frame(60);
    Release();
    Frame(60);
    EXPECT_FLOAT_EQ(Place(), 120);
}

TEST_F(ScrollTest, LengthIncludesAllActiveWidgetsEvenInvisibleOnes) {
    view->SetAmount(1);
    EXPECT_FLOAT_EQ(Place(), 420);
    // The window shows 300 of 600.
    EXPECT_FLOAT_EQ(view->BarSize(), 0.5f);
    // The widget's lower edge is at -1140 - 30 = -1170, so the end of the list moves to -150 +
    // 1170 = 1020.
    auto* end = Object::Make("end", content, {0, -60 * 19})->Add<Sprite>();
    end->SetSize(200, 60);
    end->SetAlpha(0);
    view->SetAmount(1);
    EXPECT_FLOAT_EQ(Place(), 1020);
    end->object->SetActive(false);
    view->Refresh();
    Frame(90);
    EXPECT_FLOAT_EQ(Place(), 420) << "the view moves back when its content shrinks";
    // A value that isn't a number must not get into the position; it counts as the start.
    view->SetAmount(std::nanf(""));
    EXPECT_FLOAT_EQ(view->Amount(), 0);
    // The wheel acts on what is under the pointer, so this comes first.
    Point(0, 0);
    Input::TurnWheel(-2);
    Frame();
    // Two steps of the wheel move the list by 180, from 120 to 300.
    EXPECT_FLOAT_EQ(Place(), 300);
    view->SetEnabled(false);
    Input::TurnWheel(-2);
    Frame();
    EXPECT_FLOAT_EQ(Place(), 300);
}

TEST_F(ScrollTest, ScrollBarShowsThePositionAndCanBeDragged) {
    auto* back = Object::Make("back", view->object, {120, 0})->Add<Sprite>();
    back->SetSize(10, 300);
    Collider* handle = Area("handle", {120, 0}, {10, 10}, view->object);
    // The area is made as high as the bar will be, half of the 300 behind it, so the handle can be
    // grabbed over its full length.
    handle->SetSize(10, 150);
    auto* bar = handle->object->Get<Sprite>();
    // The bar is at 120, outside a window 200 wide, so the clip is widened to reach 130 on each
    // side.
    view->object->Get<Panel>()->SetClip({}, {260, 300});
    view->SetBar(back, bar);
    EXPECT_EQ(bar->Height(), 150);
    EXPECT_NEAR(handle->object->LocalPosition().y, 75, 0.01f);
    driver.Drag("handle", 120, 0);
    EXPECT_NEAR(handle->object->LocalPosition().y, 0, 1);
    // A bar 150 high can travel 150 in a space of 300, and going from 75 to 0 is half of that.
    EXPECT_NEAR(view->Amount(), 0.5f, 0.01f);
    // Relies on Destroy taking the child out of the list at once, since each pass picks the last
    // one. Four rows of 60 remain, 240 in a window of 300.
    for (size_t i = 0; i < 6; ++i) content->Children().back()->Destroy();
    Frame();
    EXPECT_FALSE(bar->Enabled()) << "content that fits needs no bar";
}

struct ListsTest : InputTest {};

TEST_F(ListsTest, AGridLaysOutItsActiveChildrenAndTurnsOnePageAtATime) {
    Panel* window = Layer(1);
    window->SetClip({}, {300, 300});
    auto* view = window->object->Add<ScrollView>();
    view->horizontal = true;
    Object* content = Object::Make("content", window->object);
    view->SetContent(content);
    for (const char* name : {"3", "1", "10", "2"}) Area(name, {}, {300, 300}, content);
    auto* grid = content->Add<Grid>();
    grid->cell = {300, 300};
    grid->byName = true;
    grid->pages = true;
    grid->onCenter = [&](Object* page) { told.push_back(page->name); };
    content->Find("2")->SetActive(false);
    Frame(60);
    EXPECT_FLOAT_EQ(content->Find("10")->LocalPosition().x, 300) << "names are sorted as texts, not as numbers";
    EXPECT_FLOAT_EQ(content->Find("3")->LocalPosition().x, 600);
    grid->columns = 2;
    grid->Reposition();
    // With two columns "1" and "10" fill the first row and "3" starts the second, one cell lower.
    // Zero columns puts all pages back into one row.
    EXPECT_EQ(content->Find("3")->LocalPosition(), Vec3(0, -300));
    grid->columns = 0;
    grid->Reposition();

    told.clear();
    Press(100, 0);
    // The pointer goes from 100 to -130, less than one page, and the grid settles on the nearest
    // page at -300. The page is reported before the release reaches the area.
    for (int x = 50; x >= -140; x -= 60) Point(static_cast<float>(x), 0);
    Release();
    Frame(90);
    EXPECT_THAT(told, ElementsAre("1 press", "10", "1 release"));
    EXPECT_FLOAT_EQ(content->LocalPosition().x, -300);
    grid->CenterOn(content->Find("3"));
    // The new page is known at once, while the content takes frames to get there.
    EXPECT_EQ(grid->Centered()->name, "3");
    Frame(90);
    EXPECT_FLOAT_EQ(content->LocalPosition().x, -600);
}

TEST_F(ListsTest, ATextListShowsTheNewestLinesUnlessSomebodyReadsOlderOnes) {
    auto* label = Object::Make("log", root)->Add<Label>();
    label->SetSize(400, 100);
    auto* list = label->object->Add<TextList>();
    label->SetText("1\n2\n3");
    // The three lines set above serve only to measure the height. The cast cuts off the fraction,
    // and the added 1 makes sure that three lines still fit.
    list->SetLabel(label, static_cast<int>(label->PrintedSize().y) + 1);
    list->capacity = 6;
    for (const char* line : {"1", "2", "3", "4", "5"}) list->Add(line);
    EXPECT_EQ(label->PlainText(), "3\n4\n5");
    list->Scroll(1);
    EXPECT_EQ(label->PlainText(), "2\n3\n4");
    list->Add("6");
    // While older lines are shown, a new one is stored without moving the view.
    EXPECT_EQ(label->PlainText(), "2\n3\n4");
    list->Scroll(100);
    EXPECT_EQ(label->PlainText(), "1\n2\n3");
    list->Add("7");
    // The seventh line exceeds the capacity of 6, so the oldest is dropped.
    EXPECT_THAT(list->Lines(), ElementsAre("2", "3", "4", "5", "6", "7"));
    list->Scroll(-100);
    list->Scroll(0.5f);
    list->Add("8");
    EXPECT_EQ(label->PlainText(), "6\n7\n8") << "less than a line is not scrolled back";
    list->Clear();
    EXPECT_EQ(label->PlainText(), "");
}

TEST_F(ListsTest, ALineHigherThanItsListIsCut) {
    struct Case {
        Pivot pivot;
        // The middle of the 400 by 100 list as seen from the label's pivot: the pivot itself, or
        // half the size from the lower left corner.
        Vec2 middle;
    };
    for (const auto& [pivot, middle] : {Case{Pivot::kCenter, {}}, {Pivot::kBottomLeft, {200, 50}}}) {
        auto* label = Object::Make("log", root)->Add<Label>();
        label->SetSize(400, 30);
        label->SetPivot(pivot);
        label->object->Add<TextList>()->SetLabel(label, 100);
        const auto shown = [&](float y) {
            return label->OwnPanel()->Shows(Vec2(label->object->LocalToWorld(middle + Vec2{0, y})));
        };
        for (const float side : {-1.f, 1.f}) {
            // The list is 100 high, so its edges are 50 from the middle; 49 is inside and 51
            // outside on both sides.
            EXPECT_TRUE(shown(49 * side));
            EXPECT_FALSE(shown(51 * side));
        }
    }
}

}  // namespace
