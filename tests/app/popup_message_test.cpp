/*
 * Tests the two windows that other code shares: the message box, which asks a question and reports
 * the answer, and the loading overlay, which blocks input while something is awaited. The box
 * tests collect answers in a list and compare it at the end. The overlay tests let time run in
 * steps just below and just above a limit, so the order and length of the `Run` calls matter.
 */
#include <gmock/gmock.h>

#include "app/popup/loading.h"
#include "app/popup/message_box.h"
#include "core/state/global_infos.h"
#include "core/text/tables/app.h"
#include "net/session/session_events.h"
#include "tests/app/popup_fixture.h"

namespace {

using testing::ElementsAre;
using enum MESSAGE_WINDOW_TYPE;

struct MessageBoxTest : PopupStage {
    std::vector<QA_ACK> answers;
    PANEL_MessageBox* box = nullptr;

    void SetUp() override {
        PopupStage::SetUp();
        box = PANEL_MessageBox::g_Instance.get();
    }
    // Adds the reported answer to `answers`. The half second lets the box finish opening before a
    // test taps it.
    void Ask(MESSAGE_WINDOW_TYPE type, bool nullClose = false, Words yes = {}) {
        box->Show(
            true, type, "Title", "Text", [this](QA_ACK ack) { answers.push_back(ack); }, nullClose, yes);
        driver.Run(0.5);
    }
    // Gives one digit per button in the order OK, Yes, No, Close, so 0110 means that only Yes and
    // No can be tapped.
    std::string Buttons() const {
        std::string shown;
        for (const char* name : {"m_btnOk", "m_btnYes", "m_btnNo", "m_btnClose"})
            shown += driver.CanTap(name) ? '1' : '0';
        return shown;
    }
};

TEST_F(MessageBoxTest, ShowsTheButtonsOfItsType) {
    // The position in this list is the numeric value of the type.
    const std::string buttons[] = {"0000", "1000", "0001", "1001", "0110", "0111"};
    for (int type = 0; type < 6; ++type) {
        Ask(static_cast<MESSAGE_WINDOW_TYPE>(type));
        EXPECT_EQ(Buttons(), buttons[type]) << type;
        // Without this, the next box would keep the buttons of the one before.
        box->OnClose();
    }
}

TEST_F(MessageBoxTest, ReportsTheAnswerOnce) {
    Ask(YES_NO, false, "Sure");
    driver.Expect("m_btnYes", "Sure");
    driver.Tap("m_btnYes");
    Ask(CLOSE_YES_NO);
    // The caption Sure was meant for one box only, so the usual one is back.
    driver.Expect("m_btnYes", "Yes");
    driver.Tap("m_btnClose");
    Ask(OK, true);
    // With `nullClose`, a tap beside the box counts as NONE. The next box is opened without it and
    // stays open, and it adds no fourth answer.
    driver.Tap("m_sprBack");
    Ask(OK);
    driver.Tap("m_sprBack");
    EXPECT_TRUE(box->object->Active());
    EXPECT_TRUE(PopupsTakeBackKey());
    EXPECT_THAT(answers, ElementsAre(QA_ACK::YES, QA_ACK::NONE, QA_ACK::NONE));
}

TEST_F(MessageBoxTest, FollowsALanguageChangeAtOnce) {
    Ask(YES_NO, false, "Sure");
    LTEXTUI::Reset(1);
    driver.Expect("m_btnNo", "Tidak");
    // A caption given by the caller isn't in the text table and survives the change.
    driver.Expect("m_btnYes", "Sure");
}

TEST_F(MessageBoxTest, ASecondShowKeepsTheButtonsOfTheFirst) {
    Ask(OK);
    box->Show(true, YES_NO, "", "Second", [](QA_ACK) {});
    driver.Run(0.5);
    driver.Expect("m_lbMsg", "Second");
    EXPECT_EQ(Buttons(), "1000");
    driver.Tap("m_btnOk");
    // The second call replaced the function of the first, so OK no longer reports to `answers`.
    EXPECT_TRUE(answers.empty());
}

// The box is still open while it reports the answer, and closes right afterwards.
TEST_F(MessageBoxTest, BoxRequestedByAnAnswerIsNotShown) {
    // The inner request comes while the first box is still open. The closing that follows takes it
    // away too, so its function must never run.
    box->Show(true, OK, "", "First", [this](QA_ACK) { box->Show(true, OK, "", "Second", [](QA_ACK) { FAIL(); }); });
    driver.Run(0.5);
    driver.Tap("m_btnOk");
    EXPECT_FALSE(box->object->Active());
    box->Show(false, OK, "", "");
}

struct LoadingTest : PopupStage {
    PANEL_Loading* overlay = nullptr;
    void SetUp() override {
        PopupStage::SetUp();
        // Sets the timeout to 10 seconds for these tests.
        cGlobalInfos::SetLoadingTime(10);
        overlay = PANEL_Loading::g_Instance.get();
    }
    bool Circle() const { return overlay->m_sprCircle->Enabled(); }
};

TEST_F(LoadingTest, ShowingAgainDoesNotRestartTheTimeout) {
    int late = 0;
    overlay->EnableShowWithReturnFunc(LOADING_TYPE::ONLY_CIRCLE, [&] { ++late; });
    driver.Run(6);
    overlay->EnableShow(LOADING_TYPE::CONNECTING, true);
    // 6 and 3.5 seconds make 9.5, still within the 10. One more second passes the limit, although
    // the second call came only 6 seconds after the first.
    driver.Run(3.5);
    EXPECT_TRUE(overlay->IsLoadingActive());
    driver.Run(1);
    EXPECT_FALSE(overlay->IsLoadingActive());
    EXPECT_EQ(late, 1);
    // If the circle is hidden in time, the function isn't called.
    overlay->EnableShowWithReturnFunc(LOADING_TYPE::LOADING, [&] { ++late; });
    driver.Run(6);
    overlay->StopLoading();
    overlay->EnableShow(LOADING_TYPE::LOADING, true);
    // 15 seconds after the earlier wait began but only 9 into this one. At 11 it ends, without
    // calling the function of the wait that was stopped.
    driver.Run(9);
    EXPECT_TRUE(overlay->IsLoadingActive()) << "each wait has its own timeout";
    driver.Run(2);
    EXPECT_EQ(late, 1);
    // A time of 0 turns the timeout off.
    cGlobalInfos::SetLoadingTime(0);
    overlay->EnableShow(LOADING_TYPE::LOADING, true);
    driver.Run(30);
    EXPECT_TRUE(overlay->IsLoadingActive());
}

TEST_F(LoadingTest, BlocksAnOpenWindowWithoutClosingIt) {
    auto* box = PANEL_MessageBox::g_Instance.get();
    box->Show(true, OK, "", "Text");
    driver.Run(0.5);
    ASSERT_TRUE(driver.CanTap("m_btnOk"));
    overlay->EnableShow(LOADING_TYPE::ONLY_CIRCLE, true);
    driver.Frames(1);
    EXPECT_FALSE(driver.CanTap("m_btnOk"));
    // The overlay uses up the key, so the box below stays open.
    EXPECT_TRUE(PopupsTakeBackKey());
    EXPECT_TRUE(box->object->Active());
    overlay->StopLoading();
    driver.Frames(1);
    EXPECT_TRUE(driver.CanTap("m_btnOk"));
}

TEST_F(LoadingTest, MessageNeitherShowsNorHidesTheCircle) {
    // Blocks input without a circle. MESSAGE_CIRCLE then changes the words and leaves the circle
    // as it was, first hidden and later visible.
    overlay->EnableShow(LOADING_TYPE::BLOCK_INPUT, true);
    overlay->EnableShow(LOADING_TYPE::MESSAGE_CIRCLE, true, "One");
    EXPECT_FALSE(Circle());
    overlay->EnableShow(LOADING_TYPE::ONLY_CIRCLE, true);
    overlay->EnableShow(LOADING_TYPE::MESSAGE_CIRCLE, true, "Two");
    EXPECT_TRUE(Circle());
    EXPECT_EQ(overlay->m_lbMsg->Text(), "Two");
}

TEST_F(LoadingTest, NewMessageOrShowCancelsAutoHide) {
    overlay->AutoHide(1);
    overlay->SetMessage("Words");
    driver.Run(2);
    EXPECT_TRUE(overlay->IsLoadingActive());
    overlay->AutoHide(3);
    driver.Run(1);
    // Comes 1 second into a delay of 3. At 4 seconds the overlay is still there, so the delay was
    // dropped and not just prolonged.
    overlay->EnableShow(LOADING_TYPE::ONLY_CIRCLE, true);
    driver.Run(3);
    EXPECT_TRUE(overlay->IsLoadingActive());
    overlay->AutoHide(1);
    driver.Run(1.1);
    EXPECT_FALSE(overlay->IsLoadingActive());
}

TEST_F(LoadingTest, FinalMessageStaysWhenOtherRequestsEnd) {
    overlay->SetMessage("Thank you");
    overlay->AutoHide(3);
    // A request that ends meanwhile must not take the message away before its 3 seconds are over.
    // Once a new wait has begun, the end of that wait hides the overlay as usual.
    Announce(LoadingShown{false});
    driver.Run(2.5);
    EXPECT_TRUE(overlay->IsLoadingActive());
    Announce(LoadingShown{true});
    Announce(LoadingShown{false});
    EXPECT_FALSE(overlay->IsLoadingActive());
}

TEST_F(LoadingTest, MainScreenAndLobbyStartWithTheLoadingCircle) {
    for (const auto& [scene, covered] : {std::pair("Main", true), {"Game41", false}, {"Lobby", true}}) {
        Load(scene);
        EXPECT_EQ(PANEL_Loading::g_Instance->IsLoadingActive(), covered) << scene;
    }
}

}  // namespace
