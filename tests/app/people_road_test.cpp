// A new player chooses a nickname and gets to know other players. The practice server answers.
#include "app/main_screen/main_interface.h"
#include "app/social/people/friend_panel.h"
#include "app/social/people/user_info.h"
#include "core/text/tables/app.h"
#include "tests/app/practice_fixture.h"

namespace {

using enum LTEXTUIIDX;

// Helpers for a long walk through the windows. Replies come in their own time, so the test waits
// for a visible result before it goes on.
struct PeopleRoadTest : PracticeStage {
    // Waits for the control first, as it may appear only after a reply, and then gives windows
    // half a second to open or close.
    void Do(const char* tap) {
        driver.Wait(tap, kPatience);
        driver.Tap(tap);
        driver.Run(0.5);
    }
    void BackKey() {
        driver.Run(0.5);
        driver.Key("back");
        driver.Run(0.5);
    }
    // Compares the whole text without its markup, so a label that merely contains the words
    // doesn't count.
    bool Reads(const std::string& text) const {
        for (const Label* label : World::Find("UI Root")->AllBelow<Label>(false))
            if (label->PlainText() == text) return true;
        return false;
    }
};

TEST_F(PeopleRoadTest, NewPlayerPicksANameAndMeetsOtherPlayers) {
    // Has to come before `SignUp`, so that the new account is asked for a nickname.
    server.Wish("nameless");
    SignUp();
    driver.Wait("m_inputNick", kPatience);
    Fill("m_inputNick", "Ayu");  // this name is taken
    Do("m_ToggleEnglish");
    Do("m_btnOK");
    WaitFor([this] { return Reads("The name Ayu is taken."); });
    Fill("m_inputNick", "Bintang");
    Do("m_btnOK");
    WaitFor([this] { return Reads("Welcome!"); });
    Do("OnClose");
    EXPECT_EQ(cMainInterface::GetInstance()->m_lbNick->Text(), "Bintang");

    Do("OnOption");
    Do("OnTabOption#1");
    Do("OnToggleLanguage#1");
    EXPECT_TRUE(Reads("Opsi"));
    // Goes back to the first language, because later steps compare English texts.
    Do("OnToggleLanguage");
    BackKey();

    Do("OnFriend");
    Do("OnTabFriends#1");
    Do("OnInviteOK");
    WaitFor([this] { return !driver.CanTap("OnInviteOK"); });
    Do("OnTabFriends");
    WaitFor([] { return PANEL_Friend::GetInstance()->tabs->Chosen() == 0; });
    Do("OnFindFriend");
    Fill("m_inputNickname", "Joko");
    Do("OnSearch");
    WaitFor([] { return PANEL_UserInfo::GetInstance()->IsShown(); });
    Do("m_btnLike");
    WaitFor([this] { return !driver.CanTap("m_btnLike"); });
    Do("OnTabProfile#2");
    Do("OnPresentItem#1");
    Do("m_btnPresentSend");
    WaitFor([this] { return Reads("Sent today: 1 of 5"); });
    // Blocking moves Joko to the third tab, where unblocking him leaves the list empty.
    Do("m_btnBlock");
    BackKey();
    Do("OnTabFriends#2");
    Do("OnUnBlock");
    WaitFor([this] { return Reads(TextOf(M_NO_LIST_BLOCK)); });
    BackKey();
    // The button can be tapped again only when no window covers the main screen.
    EXPECT_TRUE(driver.CanTap("OnFriend"));
    EXPECT_EQ(cMainInterface::GetInstance()->m_lbMoney->PlainText(), "2,450G");  // after a present of 50
}

}  // namespace
