/*
 * Drives a screen with three tabs, their pages and a scrolling list through a Driver, which finds
 * buttons by name and taps them as a player would. Screen builds the widgets, Fill gives the list
 * numbered rows, and Seen reads back the numbers that can be tapped. The row callbacks record into
 * the fixture itself, so tapped and written tell which row answered and how many rows were really
 * made.
 */
#include <gmock/gmock.h>

#include "engine/device/window.h"
#include "engine/input/driver.h"
#include "engine/input/input.h"
#include "tests/core/core_fixture.h"
#include "ui/rows.h"
#include "ui/tabs.h"

namespace {

using testing::ElementsAre;

struct TabsRowsTest : FreshDevice {
    struct Screen : View {
        Ref<Tabs> tabs;
        Ref<Rows> rows;
        std::array<Ref<Object>, 3> pages;
        void Build() override {
            object->Add<Panel>();
            tabs = Group({0, 250})->Add<Tabs>(Vec2{200, 72}, std::vector<Words>{"one", "two", "three"});
            for (auto& page : pages) page = Group({});
            tabs->SetPages({pages[0], pages[1], pages[2]});
            // Rows 100 high in a list 400 high: four fit at a time, on which the expected row
            // numbers rest.
            rows = Group({0, -50})->Add<Rows>(Vec2{600, 400}, 100.f, "nothing here");
        }
    };
    Screen* screen = nullptr;
    Driver driver{{.rest = 0}};

    // The window is opened once for the whole suite; SetUp makes a new screen in it for each test.
    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
    void SetUp() override {
        FreshDevice::SetUp();
        Object* root = Object::Make("UI Root");
        root->Add<UIRoot>();
        screen = Object::Make("screen", root)->Add<Screen>();
        // The screen needs these frames to build itself; until then tabs and rows are empty.
        driver.Frames(2);
    }
    void TearDown() override {
        FreshDevice::TearDown();
        Input::Clear();
    }
    void Fill(int count) {
        // The list calls this for each row it writes, not once for each of the count rows, which
        // is what written measures.
        screen->rows->Fill(count, [this](Row& row, int i) {
            row.ButtonAt({}, std::to_string(i), [this, i] { tapped.push_back(i); });
            ++written;
        });
        driver.Frames(2);
    }
    // Returns the captions of the rows' buttons that can be tapped, in ascending order.
    std::vector<std::string> Seen() const {
        std::vector<std::string> seen;
        for (const auto& one : driver.Names())
            if (one.name.starts_with("button")) seen.push_back(one.text);
        // Sorted as numbers, since as text "1000" would come before "996". Captions that are no
        // numbers would make stoi throw.
        std::ranges::sort(seen, {}, [](const auto& text) { return std::stoi(text); });
        return seen;
    }
    std::vector<int> tapped;
    int written = 0;
};

TEST_F(TabsRowsTest, TappedTabTurnsAtOnceOrAsksFirst) {
    Tabs& tabs = *screen->tabs;
    std::vector<int> told;
    tabs.onTurn = [&](int tab) { told.push_back(tab); };
    driver.Tap("OnTab#1");
    driver.Tap("OnTab#1");  // this tab is already chosen
    EXPECT_THAT(told, ElementsAre(1));
    EXPECT_FALSE(screen->pages[0]->ActiveSelf());
    EXPECT_TRUE(screen->pages[1]->ActiveSelf());

    // With onAsk set, a tap just asks, here with 12 for tab 2, and the tab turns when Choose is
    // called. Choose itself reports nothing, so told gets no further entry.
    tabs.onAsk = [&](int tab) { told.push_back(10 + tab); };
    driver.Tap("OnTab#2");
    EXPECT_EQ(tabs.Chosen(), 1);
    tabs.Choose(2);
    EXPECT_TRUE(screen->pages[2]->ActiveSelf());
    EXPECT_THAT(told, ElementsAre(1, 12));
}

TEST_F(TabsRowsTest, ATabThatIsNotOfferedLeavesNoGap) {
    screen->tabs->Offer(0, false);
    driver.Frames(1);
    // Tabs are 200 wide and centred as a group: three stand at -200, 0 and 200, the two that
    // remain at -100 and 100.
    EXPECT_FLOAT_EQ(screen->tabs->Tab(1)->object->LocalPosition().x, -100);
    EXPECT_FLOAT_EQ(screen->tabs->Tab(2)->object->LocalPosition().x, 100);
    driver.Tap("OnTab");
    EXPECT_EQ(screen->tabs->Chosen(), 1);
}

TEST_F(TabsRowsTest, OnlyVisibleRowsExistAndScrollPositionIsKept) {
    Fill(1000);
    EXPECT_THAT(Seen(), ElementsAre("0", "1", "2", "3"));
    // Four visible rows and at most one spare, out of a thousand.
    EXPECT_LE(written, 5);
    screen->rows->List()->SetAmount(1);
    driver.Frames(2);
    EXPECT_THAT(Seen(), ElementsAre("996", "997", "998", "999"));

    // The list is now two rows shorter than the place it was scrolled to, so it has to move back
    // to its new end, 998 - 4 = 994. That takes time, hence the longer run.
    screen->rows->Refresh(998);
    driver.Run(1);
    EXPECT_THAT(Seen(), ElementsAre("994", "995", "996", "997"));
    // This taps the first button found, which is not the top row: row objects are reused, so their
    // order differs from that of the rows.
    driver.Tap("button");
    EXPECT_THAT(tapped, ElementsAre(996));

    Fill(2);  // another list begins at its top
    EXPECT_THAT(Seen(), ElementsAre("0", "1"));
}

TEST_F(TabsRowsTest, EmptyListSaysSoOnceItHasArrived) {
    const auto words = [this] {
        for (const auto* label : screen->object->AllBelow<Label>(false))
            if (label->Text() == "nothing here") return true;
        return false;
    };
    EXPECT_FALSE(words());
    screen->rows->Refresh(1);  // a row that arrives before the list
    EXPECT_TRUE(Seen().empty());
    Fill(0);
    EXPECT_TRUE(words());
    Fill(1);
    EXPECT_FALSE(words());
    // Clear is not the same as Fill(0): it goes back to a list that has not arrived, without rows
    // and without the words.
    screen->rows->Clear();
    driver.Frames(1);
    EXPECT_FALSE(words());
    EXPECT_TRUE(Seen().empty());
}

}  // namespace
