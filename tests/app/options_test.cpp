/*
 * Checks how the option window treats its settings: some are collected and sent to the server when
 * the window closes, others take effect on the device with the tap itself. The tests open the
 * window with `Open`, tap its switches, and then compare the request, the stored `Config` values
 * or the state of the device. In control names, a suffix such as #1 picks the second control of
 * that name, as counting starts at 0.
 */
#include "app/main_screen/main_interface.h"
#include "app/social/options/option_panel.h"
#include "core/store/launch_settings.h"
#include "core/text/tables/app.h"
#include "tests/app/people_fixture.h"

namespace {

using enum LTEXTUIIDX;

struct OptionsTest : OnMainScreen {
    const R_00_SHOW_OPTION01 answer{.nNEWNOTICE = 1, .nRECEIVEMESSAGE = 1, .nRECEIVEPUSH = 0};
    // The tap only sends a request. The window gets its values from the reply, so the request is
    // awaited before `answer` is sent.
    void Open() {
        driver.Tap("OnOption");
        server.Await<S_00_REQ_OPTIONINFO01>();
        Tell(answer);
    }
};

TEST_F(OptionsTest, ServerSettingsAreSentWhenTheWindowCloses) {
    Tell(R_00_REF_OPTION01{.nRECEIVEMESSAGE = 1});  // ignored, because the window isn't open yet
    Open();
    EXPECT_TRUE(PANEL_Option::GetInstance()->m_objNewNotice->Enabled());
    // This message leaves out the new notice, and its mark goes out although `answer` had turned
    // it on.
    Tell(R_00_REF_OPTION01{.nRECEIVEMESSAGE = 1, .nRECEIVEINVITE = 0});
    EXPECT_FALSE(PANEL_Option::GetInstance()->m_objNewNotice->Enabled());
    driver.Tap("OnToggleMessage#1");
    driver.Tap("OnToggleInviteFriend");
    // Closing with the back key sends both changes in one request: messages went from 1 to 0 and
    // invitations from 0 to 1, while push keeps the 0 from `answer`.
    EXPECT_TRUE(PopupsTakeBackKey());
    const auto change = server.Await<S_00_REQ_OPTIONCHANGE01>();
    EXPECT_EQ(change.nRECEIVEMESSAGE, 0);
    EXPECT_EQ(change.nRECEIVEINVITE, 1);
    EXPECT_EQ(change.nRECEIVEPUSH, 0);
}

TEST_F(OptionsTest, LanguageSoundAndScreenChangeAtOnce) {
    Open();
    driver.Tap("OnTabOption#1");
    driver.Tap("OnToggleLanguage#1");
    EXPECT_EQ(server.Await<S_00_REQ_CHANGELANG>().nLANGCODE, 1);
    Answered();
    EXPECT_EQ(Config::getInt(CONFIGIDX::SOUND_AREA), 1);
    EXPECT_EQ(Text(PANEL_Option::GetInstance()->m_lbTitle.get()), "Opsi");
    // The captions of the main screen are pictures, so the language change has to swap the sprite.
    EXPECT_EQ(cMainInterface::GetInstance()->captions[0]->SpriteName(), "BTN_STORE_TEXT_ID");

    driver.Tap("OnToggleSound#1");
    EXPECT_EQ(Config::getInt(CONFIGIDX::SOUND_EFF), 0);
    EXPECT_EQ(Button::soundVolume, 0);
    driver.Tap("OnToggleSound");
    EXPECT_EQ(Button::soundVolume, 1);

    driver.Tap("OnToggleFullScreen#1");
    EXPECT_EQ(Config::getInt(CONFIGIDX::FULL_SCREEN), 1);
    cScreenMgr::SetFullScreen(true);  // as the lobby's button does
    // Choosing full screen when it is already on must keep 1 and not switch back to 0.
    driver.Tap("OnToggleFullScreen#1");
    EXPECT_EQ(Config::getInt(CONFIGIDX::FULL_SCREEN), 1);
}

TEST_F(OptionsTest, HelpOpensInTheBrowserWithoutTheSessionKey) {
    LaunchSettings::all = *JsonText::Read(R"({"customerPage":"https://care.example/form","communityPage":"file:///x",)"
                                          R"("brandSite":"https://brand.example"})");
    Open();
    driver.Tap("OnTabOption#2");
    driver.Tap("OnCustomPage");
    EXPECT_EQ(Device::lastAddress, "https://care.example/form");
    driver.Tap("OnCustomMail");
    // The address is still the one from the tap before, which shows that this tap opened nothing.
    EXPECT_EQ(Device::lastAddress, "https://care.example/form");
    driver.Tap("OnPrivacy");
    EXPECT_EQ(Device::lastAddress, "https://brand.example/id_member/member_eula.asp");
}

TEST_F(OptionsTest, SigningOutDeletesTheStoredLogin) {
    Config::setString(CONFIGIDX::LOGIN_ID, "ana");
    Config::setString(CONFIGIDX::LOGIN_PASS, "secret");
    Config::setInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE, 1);
    cGlobalInfos::SetLoginID("ana");
    Open();
    driver.Tap("OnTabOption#2");
    driver.Tap("OnLogout");
    driver.Run(0.5);
    // Answering No must leave the stored login as it is. The same steps with Yes then delete it.
    driver.Tap("m_btnNo");
    EXPECT_EQ(Config::getString(CONFIGIDX::LOGIN_ID), "ana");
    EXPECT_EQ(Config::getInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE), 1);
    driver.Tap("OnLogout");
    driver.Run(0.5);
    driver.Tap("m_btnYes");
    driver.Run(1);
    EXPECT_EQ(World::CurrentScene(), "Login");
    // The joined text is empty only if both the name and the password are gone.
    EXPECT_EQ(Config::getString(CONFIGIDX::LOGIN_ID) + Config::getString(CONFIGIDX::LOGIN_PASS), "");
    EXPECT_EQ(Config::getInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE), 0);
    EXPECT_EQ(cGlobalInfos::GetLoginID(), "");
    EXPECT_FALSE(GameSocket::isActive);
}

}  // namespace
