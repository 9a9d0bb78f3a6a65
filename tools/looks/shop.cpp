/*
 * Brings up the shop, the purchase windows, the piggy bank and the safe. Every script starts with
 * Tapping, which signs in, waits for the main screen and presses buttons. The safe scripts build
 * on each other: SetPassword fills in the form, OpenSafe sends it and enters the password, and
 * UseSafe moves money, so a change to one is felt in the later ones.
 */
#include "app/social/shop/shop.h"

#include "app/main_screen/main_interface.h"
#include "app/social/shop/purchase_questions.h"
#include "app/social/shop/safe_box.h"
#include "app/social/shop/safe_passwords.h"
#include "app/social/shop/save_money.h"
#include "app/social/shop/store_windows.h"
#include "engine/scene/world.h"
#include "tools/looks/looks.h"

namespace {

// Returns a function that opens the main screen and taps these buttons one after the other.
std::function<void(Driver&)> Tapping(std::vector<std::string> names) {
    return [names](Driver& driver) {
        SignIn(driver, "Login");
        driver.Wait("OnGift", 20);
        driver.Run(6);  // until the greeting has gone
        for (const auto& name : names) {
            driver.Tap(name);
            // The next button isn't waited for, so its window must have opened by the end of this
            // pause.
            driver.Run(1.5);
        }
    };
}

void SetPassword(Driver& driver) {
    Tapping({"OnSafe"})(driver);
    // Both fields get the same word, since the second one confirms the first. The form is left
    // unsent, which lets safe_password show it filled in. The confirming field is there only if
    // OnSafe leads to choosing a password, so the account must not have one yet.
    for (const char* field : {"m_inputPassword", "m_inputConfirmPassword"}) {
        driver.Tap(field);
        driver.Type("secret");
    }
}

void OpenSafe(Driver& driver) {
    SetPassword(driver);
    driver.Tap("m_btnOKButton");
    driver.Run(1.5);
    // The safe now asks for the password that was just set, so this must be the same word as in
    // SetPassword. The field has the same name in both windows, but the buttons differ:
    // m_btnOKButton sends the first form and m_btnOK this one.
    driver.Tap("m_inputPassword");
    driver.Type("secret");
    driver.Tap("m_btnOK");
    driver.Run(1.5);
}

void UseSafe(Driver& driver) {
    OpenSafe(driver);
    // The deposit comes before the withdrawal so that there is something to take out. By the time
    // the history tab opens, both have been made.
    for (const char* tap : {"OnItem#2", "m_btnDeposit", "OnItem#1", "m_btnWithdraw", "OnHistoryTab"}) {
        driver.Tap(tap);
        driver.Run(1);
    }
}

const Looks shop{
    {"shop", Tapping({"OnShop"})},
    {"shop_store", Tapping({"OnShop", "OnTabBtn02"})},
    {"shop_store_pending",
     [](Driver& driver) {
         Tapping({"OnShop", "OnTabBtn02"})(driver);
         cMainInterface::GetInstance()->ShowPendingMessage();
     }},
    {"shop_pember", Tapping({"OnShop", "OnItemSilverGoldClick#1"})},
    {"shop_pember_lacks", Tapping({"OnShop", "OnItemSilverGoldClick#5"})},
    {"shop_in_app",
     [](Driver& driver) {
         // With no names to tap, this only opens the main screen.
         Tapping({})(driver);
         PANEL_InApp::GetInstance()->Show();
         List<st00_GOODSDATA01> goods;
         // Gold grows with the square of the level but the price only in step with it. Level 1
         // gives 100,000 for 199 and level 8 gives 6,400,000 for 1,592, so the list covers short
         // and long figures.
         for (int level = 1; level <= 8; ++level)
             goods.push_back({.szSPRITENAME = "MENU_CASH_" + std::to_string(level),
                              .nPAYTYPE = PAYTYPE::CREDIT,
                              .nRECVALUE_L = 100'000 * level * level,
                              .nPAYVALUE_L = 199 * level});
         PANEL_InApp::GetInstance()->SetList(GOODSTYPE::LOCAL, goods);
     }},
    {"shop_bought",
     [](Driver& driver) {
         Tapping({})(driver);
         PANEL_SuccessPurchase::GetInstance()->Show(550'000);
     }},
    {"shop_question",
     [](Driver& driver) {
         Tapping({"OnShop"})(driver);
         PANEL_QuestionPurchase::GetInstance()->Show({.szSPRITENAME = "MENU_CASH_5",
                                                      .nPAYTYPE = PAYTYPE::CREDIT,
                                                      .nRECVALUE_L = 12'345'600,
                                                      .nPAYVALUE_L = 1'999});
     }},
    {"shop_piggy", Tapping({"OnSaveMoney"})},
    {"safe_password", SetPassword},
    {"safe", OpenSafe},
    {"safe_history", UseSafe},
    {"safe_change",
     [](Driver& driver) {
         // The button for a new password is pressed only after the safe has been opened with the
         // old one.
         OpenSafe(driver);
         driver.Tap("OnPasswordChange");
     }},
};

}  // namespace
