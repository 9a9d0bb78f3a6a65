/*
 * Plays through what a new player meets on the main screen: choosing a nickname, entering a coupon
 * code and answering the review question. The tests act as the server with `Tell`, tap and type
 * through `driver`, and take the resulting requests with `server.Await`. `Tell` comes before the
 * taps, because the server's message opens the window. After a request, the loading circle has to
 * be removed before the window can be used again.
 */
#include "app/main_screen/main_interface.h"
#include "app/popup/common/ticker.h"
#include "app/social/people/nickname.h"
#include "app/social/people/welcome_bonus.h"
#include "app/social/questions/question_review.h"
#include "core/text/tables/app.h"
#include "platform/device/notice_pages.h"
#include "tests/app/people_fixture.h"

namespace {

using enum LTEXTUIIDX;

using NewcomerTest = OnMainScreen;

TEST_F(NewcomerTest, NewPlayerMustChooseANicknameFirst) {
    auto& window = *PANEL_SetNickName::GetInstance();
    Tell(R_00_SHOW_NICKNAMESET01{"Who are you?"});
    EXPECT_EQ(Text(window.m_lbGuide.get()), TextOf(SETNICKNAMEGUIDE));
    EXPECT_FALSE(driver.CanTap("m_btnOK"));
    EXPECT_TRUE(PopupsTakeBackKey());
    EXPECT_TRUE(window.IsShown());

    Fill("m_inputNick", "GameMaster7");
    driver.Tap("m_btnOK");
    EXPECT_TRUE(PANEL_ScrollMessage::g_Instance->IsSameMessage(TextOf(SETNICK_ERR)));

    // Starts from 0 so that a later change can be seen. Tapping the language changes LANGUAGE and
    // the title at once, while SOUND_AREA stays 0 until the nickname is confirmed.
    Config::setInt(CONFIGIDX::SOUND_AREA, 0);
    window.m_ToggleEnglish->SetValue(true);
    driver.Tap("m_ToggleIndonesia");
    EXPECT_EQ(Config::getInt(CONFIGIDX::LANGUAGE), 1);
    EXPECT_EQ(Config::getInt(CONFIGIDX::SOUND_AREA), 0);
    EXPECT_EQ(Text(window.m_lbTitle.get()), TextOf(M_SET_NICKNAME));
    window.m_inputNick->SetValue("Bintang");
    window.m_ToggleWoman->SetValue(true);
    driver.Tap("m_btnOK");
    EXPECT_EQ(server.Await<S_00_REQ_CHANGELANG>().nLANGCODE, 1);
    const auto chosen = server.Await<S_00_REQ_SETNICKNAME01>();
    EXPECT_EQ(chosen.szNICK, "Bintang");
    EXPECT_EQ(chosen.nSEX, 1);
    EXPECT_EQ(Config::getInt(CONFIGIDX::SOUND_AREA), 1);

    Tell(R_00_SHOW_NICKNAMESET01{"Taken."});
    EXPECT_EQ(Text(window.m_lbGuide.get()), "Taken.");

    // The fixture's 12,300 is displayed as 123G, so 100 units make 1G. Resetting the label to 0
    // shows when the amount really arrives.
    cMainInterface::GetInstance()->m_lbMoney->SetText("0");
    Tell(R_00_SUCC_SETNICKNAME01{1, "Bintang"});
    EXPECT_FALSE(window.IsShown());
    const std::string welcome = Text(PANEL_WelcomeBonus::GetInstance()->phrase.get());
    EXPECT_NE(welcome.find("Bintang"), welcome.npos);
    EXPECT_NE(welcome.find("123G"), welcome.npos);
    auto& notices = *WebViewTest::GetInstance();
    notices.ShowPages({"news"});
    driver.Run(1);
    EXPECT_FALSE(notices.IsShown()) << "the notices wait until the welcome window is closed";
    PANEL_WelcomeBonus::GetInstance()->OnClose();
    // Stops shortly before the gold arrives. The next second, 2.9 in all, covers both the gold and
    // the notices.
    driver.Run(1.9);
    EXPECT_FALSE(notices.IsShown()) << "the notices wait until the gold has arrived";
    driver.Run(1);
    EXPECT_EQ(Text(cMainInterface::GetInstance()->m_lbMoney.get()), "123G");
    EXPECT_TRUE(notices.IsShown());
}

TEST_F(NewcomerTest, CouponWindowStaysOpenUntilACodeIsAccepted) {
    // The 4 limits the length of the code: of the six letters typed below, only ABCD is sent.
    Tell(R_00_SHOW_COUPONFORM01{"Your code?", 4});
    driver.Expect("PANEL_CouponInput", "Your code?");
    Fill("m_inputCoupon", "ABCDEF");
    driver.Tap("OnOK");
    EXPECT_EQ(server.Await<S_00_REQ_COUPONREWARD01>().szCOUPONCODE, "ABCD");
    Answered();
    EXPECT_TRUE(driver.CanTap("m_inputCoupon"));
    Tell(R_00_SUCC_COUPONREWARD01{});
    EXPECT_FALSE(driver.CanTap("m_inputCoupon"));
    Tell(R_00_SHOW_COUPONFORM01{"Another one?", 4});
    EXPECT_FALSE(driver.CanTap("OnOK"));
}

TEST_F(NewcomerTest, ReviewQuestionSendsExactlyOneAnswer) {
    const auto ask = [this] { Tell(R_00_SHOW_APPREVIEW01{"Do you like it?"}); };
    ask();
    Ask<S_00_REQ_APPREVIEWREWARD01>("OnReview");
    ask();
    Ask<S_00_REQ_APPREVIEWSKIP01>("OnNext");
    ask();
    EXPECT_TRUE(PopupsTakeBackKey());
    server.Await<S_00_REQ_APPREVIEWSKIP01>();
    // The back key has already sent the skip request. Closing the window once more must not send a
    // second one, so the loop looks through the requests that are left.
    PANEL_QuestionReview::GetInstance()->OnClose();
    driver.Run(0.3);
    for (const auto& [id, body] : server.Await(0)) EXPECT_NE(id, static_cast<int>(S_00_REQ_APPREVIEWSKIP01::id));
}

}  // namespace
