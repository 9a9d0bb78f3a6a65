/*
 * Plays the popup layer's ticker and its flying gold in a simulated scene whose clock moves as the
 * driver runs frames. The fixtures let PopupStage set up first and then borrow the instances it
 * provides. A test hands in lines or amounts, runs the driver for a chosen time and compares the
 * label's text with what that moment should show, so the run times are part of the checks. Small
 * listener components record the events that no label shows.
 */
#include <gmock/gmock.h>

#include "app/popup/common/ticker.h"
#include "app/popup/common/top_depth_eff.h"
#include "app/popup/message_box.h"
#include "core/text/global_functions.h"
#include "net/session/session_events.h"
#include "tests/app/popup_fixture.h"
#include "tests/happens.h"
#include "tests/net/scripted_server.h"
#include "ui/photo.h"

namespace {

using testing::ElementsAre;

// Seconds for one slide, in or out. A line without a pause takes 2 * 0.4 = 0.8 s, one with a pause
// of 1 s takes 1.8 s.
constexpr double kSlide = 0.4;

struct TickerTest : PopupStage {
    PANEL_ScrollMessage* ticker = nullptr;
    void SetUp() override {
        PopupStage::SetUp();
        ticker = PANEL_ScrollMessage::g_Instance.get();
    }
    // Asks IsEmpty() first, so an idle ticker gives an empty string whatever its label still
    // holds.
    std::string Now() const { return ticker->IsEmpty() ? "" : ticker->m_lbMessage->Text(); }
};

TEST_F(TickerTest, ImmediateLineIsShownBeforeWaitingOnes) {
    ticker->ShowMessage("A", 1);
    ticker->ShowMessage("B", 0);
    // A is still showing, so this repeat isn't queued and A appears once in the list below.
    ticker->ShowMessage("A", 9);
    ticker->ShowMessage("C", 1, 0, 0, true);
    std::vector<std::string> seen{Now()};
    for (int i = 0; i < 400; ++i) {
        driver.Frames(1);
        if (Now() != seen.back()) seen.push_back(Now());
    }
    EXPECT_THAT(seen, ElementsAre("A", "C", "B", ""));
    ticker->ShowMessage("A", 1);
    EXPECT_EQ(Now(), "A");
    // With its old pause the line would be over after 0.4 + 1 + 0.4 = 1.8 s, before the check at 3
    // s.
    ticker->SetInfo({._fPauseTime = 30});
    driver.Run(3);
    EXPECT_EQ(Now(), "A") << "the line stays for its new time";
}

TEST_F(TickerTest, NewAnswerReplacesThePreviousOne) {
    ticker->ShowAnswer("Wrong", 2);
    ticker->ShowMessage("News", 1);
    driver.Run(1);
    ticker->ShowAnswer("Right", 3);
    EXPECT_EQ(Now(), "Right");
    // The slides come on top of the pause: 0.4 + 3 + 0.4 = 3.8 s. So the answer is still up at 3
    // s, and at 3.9 s News has taken over.
    driver.Run(3);
    EXPECT_EQ(Now(), "Right") << "the new answer stays for its own time";
    driver.Run(2 * kSlide + 0.1);
    EXPECT_EQ(Now(), "News");
    // News lasts 1.8 s here. If both answers were waiting, Wrong would be up at 1.9 s, so Right
    // must have taken its place in the queue.
    ticker->ShowAnswer("Wrong", 1);
    ticker->ShowAnswer("Right", 1);
    driver.Run(1 + 2 * kSlide + 0.1);
    EXPECT_EQ(Now(), "Right");
}

TEST_F(TickerTest, ConnectionEndsAfterItsGoodbyeLine) {
    struct Ear : Component {
        int ended = 0;
        void Hear() { ++ended; }
        void OnCreate() override { On<SessionEnded>(&Ear::Hear); }
    };
    ScriptedServer room;
    ASSERT_TRUE(SubGameSocket::Connect("127.0.0.1", room.Port()));
    auto* ear = Add<Ear>("ear");
    ticker->ShowMessage("A", 0);
    ticker->ShowMessage("Room only", 0, 1, 2);
    ticker->ShowMessage("Goodbye", 1, 1, 0);
    EXPECT_TRUE(Happens([this] { return Now() == "Goodbye"; }, [this] { driver.Frames(1); }));
    EXPECT_FALSE(SubGameSocket::isActive);
    driver.Run(1);
    // The socket is inactive as soon as the line appears, but the event waits until the line has
    // gone: not yet sent at 1 s, sent by 2.2 s, with 1.8 s as the line's full time.
    EXPECT_EQ(ear->ended, 0);
    driver.Run(1.2);
    EXPECT_EQ(ear->ended, 1);
}

TEST_F(TickerTest, TapDismissesALineOnlyAfterItHasSlidIn) {
    ticker->ShowMessage("A", 60);
    // Half a slide is 0.2 s, so the first tap comes too early and has no effect. The pause of 60 s
    // makes sure that only the second tap can end the line.
    driver.Run(kSlide / 2);
    driver.Tap("m_aniShow");
    driver.Run(1);
    ASSERT_EQ(Now(), "A");
    driver.Tap("m_aniShow");
    driver.Run(kSlide);
    EXPECT_TRUE(ticker->IsEmpty());
    EXPECT_FALSE(driver.CanTap("m_aniShow"));
}

TEST_F(TickerTest, TickerMovesUpWhileAWindowIsOpen) {
    Load("Main");
    // Loading a scene can replace the instance, so the pointer from SetUp() is fetched again.
    ticker = PANEL_ScrollMessage::g_Instance.get();
    ticker->ShowMessage("A", 60);
    driver.Run(kSlide);
    const auto height = [&] { return ticker->m_sprBg->object->Position().y; };
    const float before = height();
    auto* window = PANEL_MessageBox::GetInstance();
    window->Show(true, MESSAGE_WINDOW_TYPE::OK, "Title", "Question");
    driver.Frames(2);
    EXPECT_GT(height(), before);
    window->OnClose();
    driver.Frames(2);
    EXPECT_EQ(height(), before);
}

TEST_F(TickerTest, WinnerLineHasItsOwnPlateAndPhoto) {
    struct Photos : Component {
        std::vector<std::string> wanted;
        void Want(const PhotoWanted& photo) { wanted.push_back(photo.name); }
        void OnCreate() override { On<PhotoWanted>(&Photos::Want); }
    };
    auto* photos = Add<Photos>("photos");
    // Either a photo or form 2 is enough for the jackpot plate; only the line with neither keeps
    // the plain one.
    for (const auto& [photo, form, jackpot] : {std::tuple("", 0, false), {"x.png", 0, true}, {"", 2, true}}) {
        ticker->ShowMessage("Somebody won", 0, 0, 0, false, photo, form);
        EXPECT_EQ(ticker->m_sprBg->SpriteName(), jackpot ? "SCROLL_POPUP_JACKPOT" : "SCROLL_POPUP");
        driver.Run(2 * kSlide);
    }
    auto* table = Add<PANEL_GameScrollMessage>("table");
    table->ShowMessage("First", 0, 0, 0, false, "", 0);
    table->ShowMessage("Second", 0, 0, 0, false, "y.png", 2);
    // First is gone after 0.8 s, so at 1.2 s Second is on show and its strip has replaced the
    // plain one.
    driver.Run(1.2);
    EXPECT_TRUE(table->m_objJackpotScroll->ActiveSelf() && !table->m_objBaseScroll->ActiveSelf());
    // The two plain lines ask for no photo. The winner line without a photo still asks, with an
    // empty name.
    EXPECT_THAT(photos->wanted, ElementsAre("x.png", "", "y.png"));
}

TEST_F(TickerTest, QuestMarksStandBesideTheText) {
    auto* table = Add<PANEL_GameScrollMessage>("table");
    driver.Frames(1);
    // Takes the position as the widget's centre: x = 10 with width 20 gives 0 and 20. Edges can be
    // compared only between widgets with the same local space.
    const auto edges = [](const Widget& widget) {
        const float x = widget.object->LocalPosition().x, half = widget.Width() * 0.5f;
        return std::pair(x - half, x + half);
    };
    // Kind 1 shows the day mark, 10 the special mark and 11 both. From left to right they stand as
    // special, day, text, each 3 units from the next.
    for (const int kind : {1, 10, 11}) {
        table->ShowMessage("A quest", 0, 0, 0, false, "", kind);
        const auto &day = *table->m_sprQuestDayMark, &special = *table->m_sprQuestSpecialMark;
        EXPECT_EQ(day.Enabled(), kind != 10);
        EXPECT_EQ(special.Enabled(), kind != 1);
        EXPECT_EQ(edges(kind == 10 ? special : day).second + 3, edges(*table->m_lbQuestMessage).first);
        EXPECT_TRUE(kind != 11 || edges(special).second + 3 == edges(day).first);
        driver.Run(2 * kSlide);
    }
    // A line of an unknown kind is not shown. Instead, the last strip slides past again, here that of a quest.
    table->ShowMessage("Odd", 0, 0, 0, false, "", 7);
    EXPECT_TRUE(table->m_objQuestScroll->ActiveSelf());
    driver.Run(2 * kSlide);
    EXPECT_TRUE(table->IsEmpty());
}

struct GoldTest : PopupStage {
    struct Purse : MoneyScreen {
        void Build() override { m_lbMoney = Text({-400, 300}, 300); }
    };
    Purse* purse = nullptr;
    PANEL_TopDepthEff* gold = nullptr;

    void BuildScene() override { purse = Add<Purse>("purse"); }
    void SetUp() override {
        PopupStage::SetUp();
        gold = PANEL_TopDepthEff::instance.get();
    }
    std::string Shown() const { return purse->m_lbMoney->Text(); }
};

TEST_F(GoldTest, ARollEndsOnTheExactAmount) {
    // 500 makes the label count down from 1000. The third amount is 2^53 + 1, which a double can't
    // hold, so a count that ended on a floating-point value would be one off.
    for (const int64_t amount : {123'457'789LL, 500LL, 9'007'199'254'740'993LL, 214'748'364'799'999'999LL}) {
        gold->MoneyEff(1000, amount, 0.3f, purse->m_lbMoney);
        // The screen's own amount jumps to the target at once; only the label takes 0.3 s to
        // follow.
        EXPECT_EQ(purse->l_money, amount);
        driver.Run(0.2);
        EXPECT_NE(Shown(), cGlobalFunctions::GetMoneyString(amount));
        driver.Run(0.3);
        EXPECT_EQ(Shown(), cGlobalFunctions::GetMoneyString(amount));
    }
    gold->MoneyEff(1, 2, 0, purse->m_lbMoney);
    driver.Run(0.3);
    EXPECT_EQ(Shown(), cGlobalFunctions::GetMoneyString(2)) << "a count of zero seconds ends at once";
}

TEST_F(GoldTest, NewBalanceStopsTheRunningCount) {
    gold->MoneyEff(1'000, 90'000, 1, purse->m_lbMoney);
    driver.Run(0.2);
    PANEL_TopDepthEff::ShowBalance(90'000);
    driver.Run(0.2);
    EXPECT_NE(Shown(), cGlobalFunctions::GetMoneyString(90'000))
        << "a balance equal to the target must not end the count";
    // A different balance ends the count. The check comes 1.4 s after the start, when a count
    // still running would have written 90'000 over it.
    PANEL_TopDepthEff::ShowBalance(50'000);
    driver.Run(1);
    EXPECT_EQ(Shown(), cGlobalFunctions::GetMoneyString(50'000));
}

TEST_F(GoldTest, TheLabelWaitsUntilTheGoldHasLanded) {
    // No count writes this text, so the label shows whether anything has touched it.
    purse->m_lbMoney->SetText("old");
    gold->bReqMoneyEff = true;
    gold->l_ReqMoneyEff = 90'000;
    gold->AttendRewardAnimation(0);
    gold->AttendRewardAnimationEnd(1);
    driver.Run(0.9);
    EXPECT_EQ(Shown(), "old");
    EXPECT_TRUE(gold->bReqMoneyEff);
    driver.Run(1.3);
    EXPECT_EQ(Shown(), cGlobalFunctions::GetMoneyString(90'000));
    EXPECT_FALSE(gold->bReqMoneyEff);
    EXPECT_TRUE(gold->object->Children().empty());
    // If no new balance is waiting, the gold only flies.
    purse->m_lbMoney->SetText("old");
    gold->AttendRewardAnimationEnd(5);
    driver.Run(2.5);
    EXPECT_EQ(Shown(), "old");
}

TEST_F(GoldTest, DestroyedTargetLeavesNoFlyingCoins) {
    gold->RewardAnimation(0, purse->m_lbMoney);
    // Leaves the coins in the air when their target is destroyed. They must still remove
    // themselves.
    driver.Run(0.5);
    purse->object->Destroy();
    driver.Run(2);
    EXPECT_TRUE(gold->object->Children().empty());
}

}  // namespace
