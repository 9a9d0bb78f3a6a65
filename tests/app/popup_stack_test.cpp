/*
 * Tests how popups are stacked: which one lies on top, which one has the wall that catches taps
 * beside it, and which one the back key closes. Four equal windows are opened and closed in
 * different orders, and `Shown` sums up the result as a short text. Opening a window gives it a
 * depth above the others and moves the wall to the top one. Loading a scene empties the stack and
 * builds new windows.
 */
#include <gmock/gmock.h>

#include "app/popup/popup_base.h"
#include "tests/app/popup_fixture.h"

namespace {

using testing::ElementsAre;

// Counts the calls of `OnClose`, to tell them from a closing by the back key, which doesn't make
// that call.
struct TestWindow : PopupBase {
    int closed = 0;
    void Build() override { Window({600, 400}, "Title"); }
    void OnClose() override {
        ++closed;
        PopupBase::OnClose();
    }
    // With a depth of -1 the place is given by the stack; another value, such as 250, is kept.
    void Show(bool wallCloses = false, bool backCloses = true, int depth = -1) { Open(wallCloses, backCloses, depth); }
    bool Shown() const { return object->Active(); }
    bool HasWall() const { return Shown() && m_sprBack->Enabled(); }
    // Gives the depth first and then the sorting order.
    std::pair<int, int> Place() const { return {m_panelMain->Depth(), m_panelMain->SortingOrder()}; }
};

struct PopupStackTest : PopupStage {
    TestWindow* windows[4];
    cPopupManager* stack = nullptr;
    int tapsBelow = 0;

    void BuildScene() override {
        // Refills the array on every load, so that it never holds windows of the scene before.
        for (auto*& window : windows) window = Add<TestWindow>("window");
        // Lies at 600, outside the windows, which are 600 wide and so reach only to 300.
        auto* below = Object::Make("below", root, {600, 0})->Add<Collider>();
        below->onClick = [this] { ++tapsBelow; };
    }
    void SetUp() override {
        PopupStage::SetUp();
        stack = cPopupManager::gInstance.get();
    }
    void TapBeside() { TapAt(600); }
    // 0 is the middle of the screen. Press and release fall in different frames so that both are
    // noticed.
    void TapAt(float x) {
        Input::MovePointer(::Window::ToPixels({x / 360.f, 0}));
        Input::PressPointer();
        driver.Frames(1);
        Input::ReleasePointer();
        driver.Frames(1);
    }
    // Writes one character per window: W with a wall, w without one, and a dot when closed.
    std::string Shown() const {
        std::string shown;
        for (const auto* window : windows) shown += window->HasWall() ? 'W' : window->Shown() ? 'w' : '.';
        return shown;
    }
};

TEST_F(PopupStackTest, EachWindowOpensAboveTheOthersAndOnlyTheTopOneHasAWall) {
    const auto& [a, b, c, d] = windows;
    EXPECT_EQ(Shown(), "....");
    for (auto* window : {a, b, c}) window->Show();
    driver.Run(0.5);
    // Each new window lies 100 deeper in number and 2 higher in sorting order than the last.
    EXPECT_THAT((std::vector{a->Place(), b->Place(), c->Place()}),
                ElementsAre(std::pair(100, 10), std::pair(200, 12), std::pair(300, 14)));
    EXPECT_EQ(Shown(), "wwW.");
    b->OnClose();
    // Closing a closed window must not disturb the stack.
    b->OnClose();
    d->Show();
    driver.Run(0.5);
    // The new window lies above the third one. The back key closes it first, without calling its `OnClose`.
    EXPECT_EQ(d->Place(), std::pair(400, 16));
    EXPECT_EQ(Shown(), "w.wW");
    EXPECT_TRUE(PopupsTakeBackKey());
    EXPECT_EQ(Shown(), "w.W.");
    EXPECT_EQ(d->closed, 0);
    EXPECT_EQ(d->Place(), std::pair(-100, 0));
}

TEST_F(PopupStackTest, OldestWindowDecidesWhetherBackKeyCloses) {
    const auto& [nickname, other, third, unused] = windows;
    EXPECT_FALSE(PopupsTakeBackKey());
    nickname->Show(false, false);
    EXPECT_TRUE(PopupsTakeBackKey());
    other->Show();
    // The key counts as used, yet both windows stay, because the oldest one was opened with
    // `backCloses` false.
    EXPECT_TRUE(PopupsTakeBackKey());
    EXPECT_TRUE(nickname->Shown() && other->Shown());
    stack->Init();
    other->Show();
    nickname->Show(false, false);
    EXPECT_EQ(nickname->Place(), std::pair(200, 12));
    EXPECT_TRUE(PopupsTakeBackKey());
    // Now `other` is the oldest and allows closing, so the key closes `nickname` on top although
    // that one was opened with false.
    EXPECT_TRUE(!nickname->Shown() && other->Shown());
    EXPECT_TRUE(PopupsTakeBackKey());
    EXPECT_FALSE(other->Shown());
    EXPECT_FALSE(PopupsTakeBackKey());
    third->Show();
    // Numbering starts from 100 again once the stack is empty.
    EXPECT_EQ(third->Place(), std::pair(100, 10));
}

TEST_F(PopupStackTest, TheBackKeyTakesTheWindowThatIsDrawnOnTop) {
    windows[0]->Show(false, true, 250);
    windows[1]->Show();
    driver.Run(0.5);
    EXPECT_EQ(windows[0]->Place().first, 250);
    // The first window has the wall although the second was opened later, since 250 puts it on
    // top. The back key goes by the same order.
    EXPECT_EQ(Shown(), "Ww..");
    EXPECT_TRUE(PopupsTakeBackKey());
    EXPECT_EQ(Shown(), ".W..");
}

// A second tap on a button must not go through the window that the first one opened.
TEST_F(PopupStackTest, NothingBelowCanBeTappedFromTheFirstFrameOn) {
    TapBeside();
    // Proves that the tap reaches the target. Without this, a count that stays at 1 would say
    // nothing.
    ASSERT_EQ(tapsBelow, 1);
    windows[0]->Show();
    driver.Frames(1);
    // The wall isn't up yet in the first frame, but the tap must be held back all the same.
    EXPECT_FALSE(windows[0]->HasWall());
    TapBeside();
    driver.Run(0.5);
    TapBeside();
    EXPECT_EQ(tapsBelow, 1);
    EXPECT_EQ(windows[0]->closed, 0);
}

TEST_F(PopupStackTest, WallTapClosesTheWindowOnlyIfAllowed) {
    windows[0]->Show(false);
    windows[1]->Show(true);
    driver.Run(0.5);
    TapAt(0);  // taps an empty part of the window itself
    EXPECT_EQ(windows[1]->closed, 0);
    TapBeside();
    // The second window is gone and the wall has moved to the first, which ignores the next tap.
    EXPECT_EQ(Shown(), "W...");
    EXPECT_EQ(windows[1]->closed, 1);
    TapBeside();
    EXPECT_EQ(Shown(), "W...");
    // Opened again without `wallCloses`, the window ignores taps on its wall.
    windows[1]->Show(false);
    driver.Run(0.5);
    TapBeside();
    EXPECT_EQ(Shown(), "wW..");
}

TEST_F(PopupStackTest, SceneChangeEmptiesThePopupStack) {
    windows[0]->Show();
    windows[1]->Show();
    Load("Main");
    // False means that there was no window left to close, though `stack` is the same manager as
    // before the load.
    EXPECT_FALSE(stack->DeleteHighPopup());
    windows[0]->Show();
    EXPECT_EQ(windows[0]->Place(), std::pair(100, 10));
}

}  // namespace
