/*
 * Shows profile cards to the client as the server would and checks what the card displays and
 * sends back. OnMainScreen supplies the connection: Tell() delivers messages, while Ask() taps a
 * button and returns the request it causes. Most tests start from the card of Budi, change a field
 * and send it again. Gold travels as whole numbers, with 100 units to 1G.
 */
#include "app/popup/common/common_popups.h"
#include "app/social/people/message_popups.h"
#include "app/social/people/user_info.h"
#include "core/text/tables/app.h"
#include "tests/app/people_fixture.h"

namespace {

using enum LTEXTUIIDX;

struct ProfileTest : OnMainScreen {
    PANEL_UserInfo* window = nullptr;
    // The card of another player, since nISME is left at 0. Each test gets a fresh copy, so it may
    // change the fields freely.
    R_00_SHOW_USERINFO_FRAME01 budi{.szNICK = "Budi", .nLIKECOUNT = 4, .nBTN_GIFT = 1};

    void SetUp() override {
        OnMainScreen::SetUp();
        window = PANEL_UserInfo::GetInstance();
    }
    // Of the values passed in, mine is the player's balance and most the allowance; the smaller
    // one limits what can be sent.
    void OfferPresents(int mine, int most, int fee, std::initializer_list<int> amounts) {
        R_00_REF_SENDGIFTFORM01 form{0, mine, 0, most, 1, 5, fee};
        for (const int amount : amounts) form.lITEMLIST.push_back({0, amount});
        Tell(form);
    }
    std::string ToSend() const { return Text(window->presents->m_lbPresentSendMoney.get()); }
};

TEST_F(ProfileTest, OnlyThePlayersStatusIsEditableAndIsSentOnClosing) {
    EXPECT_EQ(Ask<S_00_REQ_USERINFO01>("OnMyInfo").szNICK, "Ana");
    Tell(R_00_SHOW_USERINFO_FRAME01{.nISME = 1, .szNICK = "Ana", .szSTATUSMSG = "Hello"});
    EXPECT_FALSE(driver.CanTap("m_btnLike"));
    // Fill() adds to the text already there, so the status becomes "Hello!". Closing with the back
    // key is what sends it.
    Fill("m_inputStateMessage", "!");
    EXPECT_TRUE(PopupsTakeBackKey());
    EXPECT_EQ(server.Await<S_00_REQ_SETSTATUSMSG01>().szSTATUSMSG, "Hello!");

    // Masked words don't count as a change, so this status isn't sent back.
    Tell(R_00_SHOW_USERINFO_FRAME01{.nISME = 1, .szNICK = "Ana", .szSTATUSMSG = "What a bastard!"});
    EXPECT_EQ(window->m_inputStateMessage->Value().find("bastard"), std::string::npos);
    EXPECT_TRUE(PopupsTakeBackKey());
    // Starts from an empty status, so the question mark alone is the whole text.
    Tell(R_00_SHOW_USERINFO_FRAME01{.nISME = 1, .szNICK = "Ana"});
    Fill("m_inputStateMessage", "?");
    EXPECT_TRUE(PopupsTakeBackKey());
    EXPECT_EQ(server.Await<S_00_REQ_SETSTATUSMSG01>().szSTATUSMSG, "?");

    Tell(budi);
    EXPECT_FALSE(driver.CanTap("m_inputStateMessage"));
    EXPECT_EQ(Text(window->m_lbStateMessage.get()), TextOf(M_NO_STATUS_MESSAGE));
}

TEST_F(ProfileTest, GoldUsesTheSameFormatAsTheTables) {
    // 150 units are 1G and 50S. For 306'614 the remaining 14 units are left out and the thousands
    // get a comma.
    for (const auto& [money, written] : {std::pair{0, "0"}, {150, "1G 50S"}, {306'614, "3,066G"}}) {
        budi.nGAMEMONEY_L = money;
        R_00_REF_USERINFO_GAME02 records;
        records.lRECORDSETLIST.push_back({.szGAMECODE = "41", .nWINCNT = 7, .nLOSECNT = 7, .nBESTWINMONEY_L = money});
        Tell(budi, records);
        EXPECT_EQ(window->m_lbGold->Text(), written);
        // The best win is the last label in the row of the one game sent above.
        const auto* best = window->object->FirstBelow<Row>()->object->AllBelow<Label>().back();
        EXPECT_EQ(best->Text(), written);
    }
}

TEST_F(ProfileTest, AnswersAboutOtherPlayersDoNotChangeTheCard) {
    // Each answer names its player. Citra isn't the one on the card, so the 99 likes and the block
    // must leave Budi's card alone.
    Tell(budi, R_00_SUCC_USERLIKE01{"Citra", 99}, R_00_SUCC_USERBLOCK01{"Citra"});
    EXPECT_EQ(Text(window->m_lbLikeCount.get()), "4");
    EXPECT_TRUE(window->m_btnBlock->Usable());
    EXPECT_EQ(Ask<S_00_REQ_USERLIKE01>("m_btnLike").szNICK, "Budi");
    Tell(R_00_SUCC_USERLIKE01{"Budi", 5});
    EXPECT_EQ(Text(window->m_lbLikeCount.get()), "5");
    Tell(R_00_SUCC_USERBLOCK01{"Budi"});
    EXPECT_FALSE(driver.CanTap("m_btnLike"));
}

TEST_F(ProfileTest, ABlockedPlayerIsUnblockedFirst) {
    // Budi is both blocked and a friend. While the block lasts it outweighs the friendship: the
    // friend button works and the block button doesn't. Unblocking swaps the two.
    budi.nISBLOCKEDUSER = budi.nISFRIEND = 1;
    Tell(budi);
    EXPECT_FALSE(window->m_btnBlock->Usable());
    EXPECT_TRUE(window->m_btnFriend->Usable());
    driver.Tap("OnMessage");
    driver.Run(0.5);
    driver.Expect("m_lbMsg", "You've blocked Budi. Unblock to message them?");
    driver.Tap("m_btnNo");
    EXPECT_FALSE(PANEL_SendMessage::GetInstance()->IsShown());
    // Refusing changed nothing, so the same question comes up again. Agreeing sends the unblock
    // request and then opens the message window.
    driver.Tap("OnMessage");
    driver.Run(0.5);
    driver.Tap("m_btnYes");
    EXPECT_EQ(server.Await<S_00_REQ_UNBLOCKFRIEND01>().szNICK, "Budi");
    Answered();
    EXPECT_TRUE(PANEL_SendMessage::GetInstance()->IsShown());
    EXPECT_TRUE(window->m_btnBlock->Usable());
    EXPECT_FALSE(window->m_btnFriend->Usable());

    // The window for a message to Budi lies above the card, so the back key closes it first.
    EXPECT_TRUE(PopupsTakeBackKey());
    EXPECT_FALSE(PANEL_SendMessage::GetInstance()->IsShown());
    EXPECT_TRUE(window->IsShown());
    PANEL_ShowMessage::GetInstance()->Show(MSGTYPE__NORMAL, "Budi", "Hi!");
    PANEL_ShowMessage::GetInstance()->RetrySendMessage(QA_ACK::NO);
    EXPECT_FALSE(PANEL_SendMessage::GetInstance()->IsShown());
    PANEL_ShowMessage::GetInstance()->RetrySendMessage(QA_ACK::YES);
    EXPECT_TRUE(PANEL_SendMessage::GetInstance()->IsShown());
}

TEST_F(ProfileTest, PresentIsLimitedByBalanceAndAllowance) {
    Tell(R_00_SUCC_SENDGIFT01{});  // ignored by the card, because it isn't open
    // The second card replaces the first, so the present must go to Budi and not to Citra.
    Tell(R_00_SHOW_USERINFO_FRAME01{.szNICK = "Citra"}, budi);
    Ask<S_00_REQ_SENDGIFTFORM01>("OnTabProfile#2");
    OfferPresents(1'000, 5'000, 5'500, {300, 500, 1, 2, 3, 4, 5});
    EXPECT_FALSE(driver.CanTap("m_btnPresentSend"));
    for (const char* shown : {"3G", "8G", "10G", "10G"}) {
        // The first tap picks 300, the later ones 500. The sum runs 300, 800, then 1'300 cut to
        // the balance of 1'000, where it stays.
        driver.Tap(ToSend() == "0" ? "OnPresentItem" : "OnPresentItem#1");
        EXPECT_EQ(ToSend(), shown);
    }
    EXPECT_EQ(Text(window->presents->m_lbCommissionGold.get()), "50S");
    const auto sent = Ask<S_00_REQ_SENDGIFT01>("m_btnPresentSend");
    EXPECT_EQ(sent.szNICK, "Budi");
    EXPECT_EQ(sent.nGAMEMONEY_L, 1'000);
    EXPECT_FALSE(driver.CanTap("m_btnPresentSend")) << "the button waits for the server's answer";
    // Success clears the chosen sum, and with nothing to send the button remains off.
    Tell(R_00_SUCC_SENDGIFT01{0, 500, 2, 5});
    EXPECT_EQ(ToSend(), "0");
    EXPECT_FALSE(driver.CanTap("m_btnPresentSend"));

    // Now the allowance is the limit: one item of 5'000 is cut to 2'000, shown as 20G, though the
    // balance is 9'000.
    OfferPresents(9'000, 2'000, 0, {5'000});
    driver.Tap("OnPresentItem");
    EXPECT_EQ(ToSend(), "20G");
    EXPECT_FALSE(driver.CanTap("OnPresentItem#1"));
    window->presents->Start(window->presents->SetPresentSendButton(1));
    EXPECT_FALSE(driver.CanTap("m_btnPresentSend"));
}

TEST_F(ProfileTest, ACardWithoutPresentsOffersNone) {
    budi.nBTN_GIFT = 0;
    Tell(budi);
    EXPECT_FALSE(driver.CanTap("OnTabProfile#2"));
    EXPECT_FALSE(driver.CanTap("m_btnPester"));
    // With 2 the window still refuses presents, and the pester button can't be used either. The
    // tests above use 1, which opens the tab.
    budi.nBTN_GIFT = 2;
    Tell(budi);
    EXPECT_FALSE(window->m_btnPester->Usable());
    EXPECT_FALSE(driver.CanTap("OnTabProfile#2"));
}

}  // namespace
