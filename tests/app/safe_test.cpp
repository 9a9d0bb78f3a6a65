/*
 * Drives the windows of the safe with taps, typed text and server messages, and checks what the
 * app sends and shows. Passwords go to a local web server, whose verdict a test sets in `reply`
 * before it taps; amounts and history travel over the game connection. Only after the web page has
 * accepted a password does the app send its request for the safe.
 */
#include <gmock/gmock.h>

#include "app/social/shop/safe_box.h"
#include "app/social/shop/safe_passwords.h"
#include "core/text/tables/app.h"
#include "core/web/www_manager.h"
#include "tests/app/gold_fixture.h"
#include "tests/happens.h"
#include "tests/web_server.h"

namespace {

using testing::ElementsAre;

struct SafeTest : GoldStage {
    // The handler below puts the current value into its answer, so a test can change the outcome
    // between two taps. Atomic, as the server may read it on another thread.
    std::atomic<const char*> reply = "0|";
    WebServer web{
        [this](const std::string&) { return WebServer::Ok(R"({"jsonrtn0":")" + std::string(reply) + R"("})"); }};
    PANEL_SafeBox* safe = nullptr;

    void SetUp() override {
        GoldStage::SetUp();
        // Fills all 40 entries, so a request reaches this server whichever page it asks for.
        cWWWManager::_listURLList.assign(40, web.Address("/page"));
        safe = PANEL_SafeBox::GetInstance();
    }
    void TearDown() override {
        cWWWManager::ClearInfos();
        GoldStage::TearDown();
    }
    void Fill(const char* field, const char* text) {
        driver.Tap(field);
        // Backspace deletes to the left, so the cursor has to be at the end first. The loop reads
        // the focused field, so the tap above must have given this one the focus.
        driver.Key("end");
        while (!InputField::Focused()->Value().empty()) driver.Key("backspace");
        driver.Type(text);
    }
    void Open(int own, int kept) {
        Tell(R_00_SHOW_SAFE01{.szSAFESESSIONID = "s",
                              .nSAFEMONEY_L = kept,
                              .nMYMONEY_L = own,
                              .nREMAINCOUNT = 3,
                              .lMONEYITEMLIST = {{0, 1'000'000}, {0, 5'000'000}, {900, 0}}});
    }
    // Joins session, kind of move and amount, so one comparison checks them all. The amount is put
    // together from its high and low parts.
    std::string Moved() {
        const auto move = server.Await<S_00_REQ_SAFEINOUT01>();
        Answered();
        return fmt::format("{} {} {}", move.szSAFESESSIONID, move.nMOVETYPE.value,
                           cGlobalFunctions::Get_INT64(move.nMOVEMONEY_H, move.nMOVEMONEY_L));
    }
    std::vector<std::string> History() const {
        std::vector<std::string> shown;
        for (auto* row : safe->m_gridList->object->AllBelow<Row>()) {
            std::string line;
            for (auto* label : row->object->AllBelow<Label>()) line += label->PlainText() + "|";
            shown.push_back(line);
        }
        return shown;
    }
};

TEST_F(SafeTest, ANewPasswordIsTypedTwice) {
    Tell(R_00_SHOW_SETSAFEPASS01{"Choose well."});
    Fill("m_inputPassword", "se&ret");
    Fill("m_inputConfirmPassword", "se&re");
    // One character short keeps the button off. The next try has the right length but another
    // letter: it can be tapped, yet is refused before a web request is made.
    EXPECT_FALSE(driver.CanTap("m_btnOKButton"));
    Fill("m_inputConfirmPassword", "se&rot");
    driver.Tap("m_btnOKButton");
    EXPECT_TRUE(Ticker(LTEXTUIIDX::M_REGIST_ERROR_CONFIRM));
    EXPECT_TRUE(web.Requests().empty());

    for (const char* field : {"m_inputPassword", "m_inputConfirmPassword"}) Fill(field, "my&gold2026");
    reply = "2|no";
    driver.Tap("m_btnOKButton");
    EXPECT_TRUE(Happens([] { return Ticker(LTEXTUIIDX::M_PW_CHANGE_FAILED); }));
    EXPECT_TRUE(driver.CanTap("m_btnOKButton"));  // the typed passwords are still there
    reply = "0|";
    driver.Tap("m_btnOKButton");
    server.Await<S_00_REQ_SAFEOPENCHECK01>();
    // Unescaped, the & would end the upwd parameter and cut the password to `my`.
    EXPECT_THAT(web.Requests().back(), testing::HasSubstr("upwd=my%26gold2026"));
    EXPECT_TRUE(PANEL_SafeSetPassword::GetInstance()->m_inputPassword->Value().empty());
}

TEST_F(SafeTest, SafeOpensOnlyWithTheRightPassword) {
    Tell(R_00_SHOW_INPUTSAFEPASS01{});
    driver.Tap("OnFindPassword");
    driver.Run(0.5);
    EXPECT_TRUE(driver.CanTap("m_inputEmail"));
    EXPECT_TRUE(PopupsTakeBackKey());
    Tell(R_00_SHOW_INPUTSAFEPASS01{});
    EXPECT_FALSE(driver.CanTap("m_btnOK"));
    Fill("m_inputPassword", "wrong");
    reply = "1|";
    driver.Tap("m_btnOK");
    EXPECT_TRUE(Happens([] { return Ticker(LTEXTUIIDX::M_SAFEPWERROR); }));
    reply = "0|";
    driver.Tap("m_btnOK");
    server.Await<S_00_REQ_SAFEOPEN01>();
}

TEST_F(SafeTest, PasswordIsNotSentOverAnUnencryptedConnection) {
    // The host only begins like the loopback address, so a check of the first characters would
    // take it for this machine.
    cWWWManager::_listURLList.assign(40, "http://127.0.0.1.example.com/page");
    Tell(R_00_SHOW_SETSAFEPASS01{"Choose well."});
    for (const char* field : {"m_inputPassword", "m_inputConfirmPassword"}) Fill(field, "secret");
    driver.Tap("m_btnOKButton");
    EXPECT_TRUE(Ticker(LTEXTUIIDX::M_SAFE_NOT_PRIVATE));
    driver.Frames(1);
    EXPECT_TRUE(driver.CanTap("m_btnOKButton")) << "nothing was sent, so the button works again";

    Load();
    Tell(R_00_SHOW_INPUTSAFEPASS01{});
    Fill("m_inputPassword", "secret");
    EXPECT_FALSE(Ticker(LTEXTUIIDX::M_SAFE_NOT_PRIVATE));
    driver.Tap("m_btnOK");
    EXPECT_TRUE(Ticker(LTEXTUIIDX::M_SAFE_NOT_PRIVATE));
}

TEST_F(SafeTest, TappedAmountsAddUpForDepositOrWithdrawal) {
    Open(7'000'000, 500);
    EXPECT_FALSE(safe->m_arrMoney[3]->object->Active());
    driver.Tap("m_btnDeposit");  // no amount is chosen yet
    driver.Tap("OnItem#2");
    driver.Tap("OnClear");
    // 2 x 1,000,000 + 5,000,000 = 7,000,000, shown in hundreds as 70,000G. The amount tapped
    // before OnClear no longer counts. Withdrawing stays off, as only 500 lie in the safe.
    for (const char* amount : {"OnItem#0", "OnItem#0", "OnItem#1"}) driver.Tap(amount);
    EXPECT_EQ(safe->m_lbNowMoney->PlainText(), "70,000G");
    EXPECT_FALSE(driver.CanTap("m_btnWithdraw"));
    driver.Tap("m_btnDeposit");
    EXPECT_EQ(Moved(), "s 0 7000000");
    // 500 + 7,000,000 are now in the safe and nothing is left outside, so there is nothing to
    // deposit.
    Tell(R_00_SUCC_SAFEINOUT01{0, 7'000'500, 0, 0, 2});
    EXPECT_THAT(safe->m_lbRemainCount->Text(), testing::EndsWith(" : 2"));
    EXPECT_FALSE(driver.CanTap("m_btnAllDeposit"));
    driver.Tap("m_btnAllWithdraw");
    EXPECT_EQ(Moved(), "s 3 7000500");
    Tell(R_00_REF_SAFESAFE01{.nMYMONEY_L = 800, .lMONEYITEMLIST = {{0, 1}, {0, 2}, {900, 0}}});
    driver.Tap("m_btnAllDeposit");
    EXPECT_EQ(Moved(), "s 1 800");
    // The total passes what the label can show, which stops at 999,999,999.
    for (int i = 0; i < 3; ++i) driver.Tap("OnItem#2");
    EXPECT_EQ(safe->m_lbNowMoney->PlainText(), "999,999,999G");
    driver.Tap("OnClose");
    driver.Run(0.3);
    Tell(R_00_SUCC_SAFEINOUT01{0, 1, 0, 1, 1});  // too late: the window is closed
    EXPECT_FALSE(safe->object->ActiveSelf());
}

TEST_F(SafeTest, SafeHistoryGrowsPageByPage) {
    Open(100, 100);
    driver.Tap("OnHistoryTab");
    EXPECT_TRUE(safe->m_btnDeposit->object->Active());  // the first tab stays until the answer has come
    server.Await<S_00_REQ_SAFEHISTORY01>();
    R_00_REF_SAFEHISTORY01 first{0, 2, {}};
    // The entries differ in type alone, so it is the type that decides which column gets the 300,
    // shown as 3G, and which a dash.
    for (int type : {0, 1, 2, 3}) first.lSAFEHISTORYLIST.push_back({"05-01-2020", type, 0, 300, 0, 500});
    Tell(first);
    EXPECT_THAT(History(),
                ElementsAre("05-01-2020|3G|-|5G|", "05-01-2020|-|-|5G|", "05-01-2020|-|3G|5G|", "05-01-2020|-|-|5G|"));
    driver.Tap("m_btnMore");
    // The first answer was page 0 of 2, so the next one is page 1. Its row is added below the four
    // that are there.
    EXPECT_EQ(server.Await<S_00_REQ_SAFEHISTORYMORE01>().nREQPAGE, 1);
    Tell(R_00_ADD_SAFEHISTORY01{1, 2, {{"some day", 1, 0, 700, 0, 900}}});
    EXPECT_EQ(History().size(), 5u);
    EXPECT_EQ(History().back(), "some day|-|7G|9G|");
    Tell(R_00_REF_SAFEHISTORY01{});
    EXPECT_TRUE(History().empty());
    EXPECT_FALSE(driver.CanTap("m_btnMore"));
}

}  // namespace
