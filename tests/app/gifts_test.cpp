/*
 * Tests the gift box, the reward for invited friends, the invitation dialogs and the gift history.
 * Open sends the message that shows the box, with a reward and a list of gifts, and the tests then
 * tap its buttons and answer the requests. Some steps pass zero seconds to Tell, because they look
 * at the window while a row is still on its way out.
 */
#include <gmock/gmock.h>

#include "app/social/rewards/gift.h"
#include "app/social/rewards/gift_history.h"
#include "core/store/config.h"
#include "tests/app/gold_fixture.h"

namespace {

struct GiftsTest : GoldStage {
    PANEL_Gift* box = nullptr;
    void SetUp() override {
        GoldStage::SetUp();
        box = PANEL_Gift::GetInstance();
    }
    // The number fills the low half, while the high half is 1. A sex of 9 marks a gift from the
    // service instead of a player.
    static st00_GIFTDATA01 Gift(int number, int sex = 1) { return {1, number, "Ayu", sex, {}, 0, 5'000, "", 1, 0}; }
    void Open(st00_FBFRIENDREWARD01 reward, List<st00_GIFTDATA01> gifts = {}) {
        Tell(R_00_SHOW_GIFTBOX01{0, reward, gifts});
    }
    size_t Rows() const { return box->m_gridList->object->AllBelow<ItemGift>().size(); }
};

TEST_F(GiftsTest, ReceivedGiftDisappearsFromTheList) {
    Open({}, {Gift(7), Gift(8, 9)});
    driver.Tap("m_objGiftButton#0");
    EXPECT_EQ(server.Await<S_00_REQ_RECEIVEGIFT01>().nGIFTIDX_L, 7);
    Answered();
    EXPECT_FALSE(driver.CanTap("m_objGiftButton#0"));
    // The confirmation names the gift by both halves, 1 and 7. Its row is still counted right
    // afterwards and is gone 1.6 seconds later, leaving the gift with number 8.
    Tell(R_00_SUCC_RECEIVEGIFT01{0, 1, 7}, 0);
    EXPECT_EQ(Rows(), 2u);
    driver.Run(1.6);
    EXPECT_EQ(Rows(), 1u);
    box->m_gridList->object->FirstBelow<ItemGift>()->OnPhoto();  // a gift from the service leads to no profile
    driver.Tap("m_btnReceiveAll");
    EXPECT_EQ(server.Await<S_00_REQ_RECEIVEGIFT01>().nRECEIVEALL, 1);
    Tell(R_00_SUCC_RECEIVEGIFT01{1});
    EXPECT_EQ(Rows(), 0u);
    EXPECT_FALSE(driver.CanTap("m_btnReceiveAll"));
    // After everything was received, a new list has to bring the button back, even with 1,000
    // gifts that share one number.
    Tell(R_00_REF_GIFTBOX01{List<st00_GIFTDATA01>(1'000, Gift(1))});
    EXPECT_TRUE(driver.CanTap("m_btnReceiveAll"));
    // The two halves of a gift's number may have any value, and are sent back unchanged.
    auto odd = Gift(250'000'000);
    odd.nIDX_H = -3;
    Tell(R_00_REF_GIFTBOX01{{odd}});
    driver.Tap("m_objGiftButton");
    const auto asked = server.Await<S_00_REQ_RECEIVEGIFT01>();
    EXPECT_EQ(std::pair(asked.nGIFTIDX_H.value, asked.nGIFTIDX_L.value), std::pair(-3, 250'000'000));
    Answered();
    // The window is closed while the row is still disappearing. The later confirmations reach a
    // closed box and must not bring any row back.
    Tell(R_00_SUCC_RECEIVEGIFT01{0, -3, 250'000'000}, 0);
    BackKey();
    driver.Run(2);
    Tell(R_00_SUCC_RECEIVEGIFT01{0, 1, 1});
    Tell(R_00_SUCC_FBFRIENDREWARD01{});
    EXPECT_EQ(Rows(), 0u);
}

TEST_F(GiftsTest, ServicePhotoIsWideButItsPlaceholderIsSquare) {
    auto gift = Gift(7, 9);
    gift.stPHOTO.szPHOTO = "indo.png";
    Open({}, {gift});
    auto& photo = *box->m_gridList->object->FirstBelow<ItemGift>()->m_texPhoto;
    EXPECT_EQ(photo.Width(), photo.Height());
    photo.SetTexture("Textures/PROFILE_MAN");  // as if the photo had arrived
    // The picture takes its new shape in the next frame, so one has to pass before it is measured.
    driver.Frames(1);
    EXPECT_GT(photo.Width(), 2 * photo.Height());
}

TEST_F(GiftsTest, FriendRewardCanBeClaimedOnceItIsDue) {
    struct Case {
        st00_FBFRIENDREWARD01 reward;
        const char *gold, *time;
        bool claimable;
    };
    // The gold is friends times reward in silver, divided by 100: 3 times 50,000 gives 1,500G. The
    // third case comes to 4,000,000,000 silver, more than a signed 32-bit number holds. 3,700
    // seconds read as 1H : 01M, and with 59 seconds left no full minute remains.
    for (const auto& [reward, gold, time, claimable] : {Case{{50, 3, 50'000, 0}, "1,500G", "", true},
                                                        {{50, 0, 50'000, 0}, "0", "", false},
                                                        {{50, 2'000, 2'000'000, 0}, "40,000,000G", "", true},
                                                        {{50, 2, 500, 3'700}, "", "1H : 01M", false},
                                                        {{50, 2, 500, 59}, "", "0M", false},
                                                        {{50, 2, 500, 1}, "10G", "", true}}) {
        Open(reward);
        // These 1.2 seconds also let the last case run out: its one second of waiting is over, so
        // 10G can be claimed. The 59 seconds of the case before it are not.
        driver.Run(1.2);
        EXPECT_EQ(box->m_lbFacebookRewardGold->PlainText(), gold);
        EXPECT_EQ(box->m_lbFacebookRewardTime->Text(), time);
        EXPECT_EQ(driver.CanTap("m_btnFacebookReward"), claimable) << gold << time;
        if (claimable) {
            driver.Tap("m_btnFacebookReward");
            server.Await<S_00_REQ_FBFRIENDREWARD01>();
            Answered();
        }
        // The box must be closed before the next case opens it with another reward.
        BackKey();
    }
}

TEST_F(GiftsTest, InvitationsReportTheirOutcome) {
    Config::setInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE, 1);
    Open({});
    // An invitation asks two questions in a row. The first is accepted here each time, the answer
    // to the second decides the outcome, and the ticker must report it.
    const auto invite = [&](const char* answer, LTEXTUIIDX outcome) {
        driver.Tap("OnInviteFacebookFriend");
        driver.Run(1);
        driver.Expect("m_lbText", TextOf(LTEXTUIIDX::FB_SELECT_FRIENDS));
        driver.Tap("OnChoice#0");
        driver.Run(1);
        driver.Expect("m_lbText", TextOf(LTEXTUIIDX::FB_INVITE));
        driver.Tap(answer);
        driver.Run(1);
        EXPECT_TRUE(PANEL_ScrollMessage::g_Instance->IsSameMessage(TextOf(outcome)));
    };
    invite("OnChoice#0", LTEXTUIIDX::FB_INVITE_SUCCESS);
    invite("OnChoice#1", LTEXTUIIDX::M_NOT_INVITED);
    driver.Tap("OnInviteFacebookFriend");
    driver.Run(1);
    // Declining the first question ends the invitation, so no second question may follow.
    driver.Tap("OnChoice#1");
    driver.Run(1);
    EXPECT_FALSE(driver.CanTap("OnChoice"));
    FB::Reset();
}

TEST_F(GiftsTest, GiftHistoryGrowsPageByPage) {
    const auto page = [](int number) {
        // The time "whenever" is no date, and its entry still has to get a row.
        return R_00_GIFTHISTORY01{number, 2, {{"Ayu", "whenever", 5'000}, {"Budi", "24-12-2026 10:00:00", 7'000}}};
    };
    auto* history = PANEL_GiftHistory::GetInstance();
    Tell(page(1));
    driver.Tap("m_btnMore");
    EXPECT_EQ(server.Await<S_00_REQ_GIFTHISTORY01>().nREQPAGE, 2);
    Tell(page(2));
    EXPECT_EQ(history->m_gridList->Count(), 4u);
    // The pages say that there are 2 in all, so after the second one there is nothing more to ask
    // for.
    EXPECT_FALSE(driver.CanTap("m_btnMore"));
    BackKey();
    // Page 1 starts the list afresh. If it were added to the old rows, there would be 6 instead of
    // 2.
    Tell(page(1));
    EXPECT_EQ(history->m_gridList->Count(), 2u);
}

}  // namespace
