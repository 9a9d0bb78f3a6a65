/*
 * Checks a list that shows thousands of items with a few cells, which it fills again while it
 * scrolls. Build makes a screen with such a list and must run before the other helpers, because it
 * sets the list and filler they use. Tests then scroll with MoveLines, run a frame so that the
 * list can follow, and compare Seen with the items that belong in the window.
 */
#include <gmock/gmock.h>

#include <numeric>

#include "tests/core/core_fixture.h"
#include "ui/list/scroll_view_manager.h"
#include "ui/view.h"

namespace {

// Writes each item into its cell, and counts how often that happens.
struct Filler : cCustumItem<int, int> {
    void SubstituteItem(stViewItem<int>& cell, const cItemInfo<int>& item) override {
        cell.InfoSet = item.customI;
        ++fills;
    }
    int fills = 0;
};

constexpr float kWindow = 400;

struct ListTest : FreshDevice {
    struct Screen : View {
        ScrollView* view = nullptr;
        bool horizontal = false;
        void OnCreate() override { view = ListAt({}, {kWindow, kWindow}, horizontal); }
    };
    using List = cScrollViewManager<int, int>;
    List* list = nullptr;
    Filler* filler = nullptr;

    // Builds a list that shows `lines` lines with `inLine` items each.
    void Build(int items, int lines, int inLine = 1, bool vertical = true, bool stops = true) {
        auto* screen = Object::Make("screen")->Add<Screen>();
        // OnCreate reads this flag, and the frame below runs it, so the flag must be set first.
        // The list further down needs the view that OnCreate makes.
        screen->horizontal = !vertical;
        Frame();
        filler = screen->object->Add<Filler>();
        list = screen->object->Add<List>();
        list->dragSV = screen->view;
        list->custom = filler;
        list->pfItem = [](Object* cell) { cell->Add<Widget>(); };
        list->m_bVertical = vertical;
        list->m_bRoopLock = stops;
        (vertical ? list->_nVerticalViewCnt : list->_nHorizonViewCnt) = lines;
        (vertical ? list->_nHorizonViewCnt : list->_nVerticalViewCnt) = inLine;
        (vertical ? list->m_ItemHeight : list->m_ItemWidth) = kWindow / static_cast<float>(lines);
        std::vector<cItemInfo<int>> all;
        for (int i = 0; i < items; ++i) all.push_back({i, i});
        list->SetListUpdate(std::move(all));
        Frame();
    }
    static void Frame() {
        World::Frame(1.0 / 60);
        World::EndFrame();
    }
    // Returns the visible items, from the beginning of the window to its end.
    std::vector<int> Seen() const {
        std::map<float, int> seen;
        for (const auto& cell : list->arrCreateItem) {
            const Vec2 at = list->dragSV->object->WorldToLocal(cell.objGO->Position());
            // Measures from the middle of the window, along the scrolling direction and across it.
            // Down is forward in a vertical list, hence the minus.
            const float along = list->m_bVertical ? -at.y : at.x, across = list->m_bVertical ? at.x : -at.y;
            // Counts a cell that is partly inside. With lines of 100 the limit is 249: at rest the
            // centres lie from -150 to 150, and the next one, at 250, only touches the edge.
            if (cell.objGO->Active() && std::abs(along) < (kWindow + Line()) / 2 - 1)
                seen[along * 10 + across / 1000] = cell.InfoSet;
        }
        std::vector<int> items;
        for (const auto& [place, item] : seen) items.push_back(item);
        return items;
    }
    float Line() const { return list->m_bVertical ? list->m_ItemHeight : list->m_ItemWidth; }
    void MoveLines(float lines) {
        list->dragSV->Drag(list->m_bVertical ? Vec2{0, lines * Line()} : Vec2{-lines * Line(), 0}, false);
    }
};

std::vector<int> Items(int first, int count) {
    std::vector<int> items(count);
    std::iota(items.begin(), items.end(), first);
    return items;
}

TEST_F(ListTest, HoweverFastItScrollsTheRightItemsAreThere) {
    for (const bool vertical : {true, false})
        for (const int inLine : {1, 3}) {
            Build(10'001, 4, inLine, vertical);
            // Rounds up: 10,001 items in threes make 3,334 lines, the last with two items.
            const int lines = (10'001 + inLine - 1) / inLine;
            EXPECT_EQ(Seen(), Items(0, 4 * inLine));
            float at = 0;
            for (const float move :
                 {1.f, 1.25f, 0.5f, 0.25f, 2.f, -2.f, 12.f, 700.25f, -9.f, -695.25f, 1'500.f, -1'511.f}) {
                MoveLines(move);
                Frame();
                at += move;
                const int first = static_cast<int>(at), seen = at > static_cast<float>(first) ? 5 : 4;
                EXPECT_EQ(Seen(), Items(first * inLine, seen * inLine)) << "after " << move;
            }
            list->dragSV->SetAmount(1);
            Frame();
            const int last = (lines - 4) * inLine;
            EXPECT_EQ(Seen(), Items(last, 10'001 - last)) << "the end shows the last line, even if it isn't full";
            World::Clear();
        }
}

TEST_F(ListTest, ALongListCostsNoMoreThanAShortOne) {
    EXPECT_EQ(getNum("Room 12a3"), "123");
    std::vector<std::pair<size_t, int>> costs;
    for (const int items : {50, 10'000}) {
        Build(items, 4);
        filler->fills = 0;
        for (int i = 0; i < 20; ++i) Frame();
        EXPECT_EQ(filler->fills, 0) << "a list that stands still fills no cells";
        for (int i = 0; i < 20; ++i) {
            MoveLines(1);
            Frame();
        }
        costs.emplace_back(list->dragSV->Content()->Children().size(), filler->fills);
        World::Clear();
    }
    // Compares the children of the content and the number of fills, so neither may grow with the
    // list.
    EXPECT_EQ(costs[0], costs[1]);
    EXPECT_EQ(costs[1].second, 20) << "each line of scrolling fills one cell";
}

TEST_F(ListTest, ADeveloperSeesWhereTheFirstLineLies) {
    Build(20, 4);
    list->bTest = true;
    MoveLines(2);
    Frame();
    std::vector<float> marks;
    for (const auto& child : list->dragSV->Content()->Children())
        if (child->name == "mark") marks.push_back(-child->LocalPosition().y / Line());
    EXPECT_THAT(marks, testing::ElementsAre(2, 3));
    stViewItem<int> cell;
    // The mark is not set yet, and the call must do without it.
    cell.SelectItem(true);
    cell.sprSelectMark = Object::Make("selected")->Add<Sprite>();
    cell.SelectItem(false);
    EXPECT_FALSE(cell.sprSelectMark->Enabled());
}

TEST_F(ListTest, CircularListHasNoEnds) {
    Build(3, 2, 1, true, false);
    std::vector<int> held;
    for (const auto& cell : list->arrCreateItem) held.push_back(cell.InfoSet);
    // One line more than the window is held on each side. The one before item 0 is line -1, and it
    // shows the last item, 2.
    EXPECT_EQ(list->_nNowHeadItme, -1);
    EXPECT_THAT(held, testing::UnorderedElementsAre(2, 0, 1, 2));
    EXPECT_EQ(Seen(), Items(0, 2));
    int at = 0;
    for (int i = 0; i < 60; ++i) {
        MoveLines(i < 25 ? 2 : -3);
        at += i < 25 ? 2 : -3;
        Frame();
        // A remainder keeps its sign in C++, so 3 is added before the second one: line -55 gives
        // -1 and then 2.
        const int first = (at % 3 + 3) % 3;
        ASSERT_EQ(Seen(), (std::vector{first, (first + 1) % 3})) << "line " << at;
    }
}

TEST_F(ListTest, ShortListDoesNotScrollUntilExtended) {
    Build(0, 4);
    EXPECT_TRUE(list->arrCreateItem.empty());
    Build(4, 4);
    MoveLines(2);
    filler->AddList({{4, 4}});
    filler->DelList({{0, 0}});
    Frame();
    EXPECT_EQ(list->_nNowHeadItme, 0);
    EXPECT_EQ(Seen(), Items(0, 4)) << "the filler's AddList and DelList must not change the list";
    Build(7, 4);
    // The new item takes place 7, and removing 6 moves nothing up. The list keeps its eight
    // places, so its end shows places 4 to 7.
    list->AddListUpdate({0, 7});
    list->DelListUpdate(6);
    list->dragSV->SetAmount(1);
    Frame();
    EXPECT_EQ(Seen(), (std::vector{4, 5, 7})) << "the removed item leaves its place empty";
}

}  // namespace
