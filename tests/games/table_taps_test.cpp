// Tests the tables' buttons and menus.
#include "app/social/chat/game_chat_balloon.h"
#include "games/holdem/bets/bet_manager.h"
#include "games/holdem/bets/buyin_pad.h"
#include "games/holdem/cards/holdem_state.h"
#include "games/holdem/seats/player.h"
#include "games/holdem/ui/auto_panel.h"
#include "games/rodave99/ui/history.h"
#include "games/table/hud/guide_panel.h"
#include "games/table/hud/table_hud.h"
#include "games/table/jackpot/jackpot_plate.h"
#include "protocol/room/betting.h"
#include "protocol/room/holdem.h"
#include "protocol/room/social.h"
#include "tests/games/any_table.h"

namespace {

struct TableTaps : AnyTable {
    // The item is given by its object's name. Half a second of frames follows each tap, so the
    // menu has time to open before the item is tapped, and a test can check the result as soon as
    // this returns.
    void Choose(const char* item) {
        driver.Tap("menuBtn");
        driver.Run(0.5);
        driver.Tap(item);
        driver.Run(0.5);
    }
};

TEST_F(TableTaps, MenuButtonsStoreSoundAndScreenSettings) {
    SitDown("39");
    // Only the first entry spells out std::pair, because the list takes its element type from it
    // and the other braces convert to that type.
    for (const auto& [item, setting] : {std::pair("btnMute", CONFIGIDX::SOUND_EFF),
                                        {"btnMuteVoice", CONFIGIDX::SOUND_VOICE},
                                        {"vibrateBtn", CONFIGIDX::VIBRATE},
                                        {"m_BtnScreen", CONFIGIDX::FULL_SCREEN}})
        for (int i = 0; i < 2; ++i) {
            // Read afresh in both passes, so the setting has to change from its first value and
            // then again from the new one. A setting with just two values thus ends as it began.
            const int before = Config::getInt(setting);
            Choose(item);
            EXPECT_NE(Config::getInt(setting), before) << item;
        }
}

TEST_F(TableTaps, GuidesAndTheHistoryOpenFromTheMenu) {
    for (const char* game : {"38", "39"}) {
        SitDown(game);
        Choose("OnGuide");
        EXPECT_TRUE(GuidePanel::Instance->IsOpen()) << game;
        GuidePanel::Instance->OnClose();
    }
    // The table of the last pass, "39", is still open here, so the order of the games in the loop
    // decides which table's history is tested.
    Choose("OnHistory");
    EXPECT_TRUE(PANEL_HISTORY::GetInstance()->IsShown());
}

TEST_F(TableTaps, StandingUpIsSentToTheRoom) {
    SitDown("39");
    Choose("StandUpBtnClick");
    // The table opened as "39" sends its requests with the message number 97, so awaiting the type
    // for 39 would not match.
    room.Await<S_REQ_STANDUP<97>>();
}

TEST_F(TableTaps, StandingUpAndLeavingAskBeforeLosingABet) {
    SitDown("38");
    // "No" has to come first: it leaves the player seated with the bet, so the second pass gets
    // the same question and can answer it with "Yes".
    for (const char* answer : {"FoldStandUpReqNo", "FoldStandUpRegYes"}) {
        Choose("btnStandUp");
        driver.Tap(answer);
    }
    room.Await<S_REQ_STANDUP<38>>();
    // Tell runs the table's handler before it returns, so the booking is known by the next tap.
    // From then on the menu button sends its request without a question to answer.
    Tell(R_STANDUPBOOKING<38>{{0, "Ana"}, 1});
    Choose("btnStandUp");  // cancels the request
    room.Await<S_REQ_STANDUP<38>>();
    Choose("ExitBtnClick");
    driver.Tap("FoldLeaveYes");
    room.Await<S_OUTTOSESSIONROOM<38>>();
}

// Each tap takes two frames, but a new one comes in every frame, so that more and more taps are waiting.
TEST_F(TableTaps, RepeatedCallTapsWorkDuringLongFrames) {
    SitDown("38");
    // The amount is set directly instead of by a server message, and the same 500 must come back
    // in the bet at the end.
    Holdem().l_callMoney = 500;
    BetManager_03::Instance->SetBetBtnText(true);
    BetManager_03::Instance->BtnSet(BTN_IDX_03::BTN_CALL, static_cast<int>(BTN_STATE_03::BTN_ENABLE));
    driver.Frames(1);
    // The pointer is placed once, in window pixels, and stays there, so the loop below only has to
    // press and release.
    Input::MovePointer(Window::ToPixels(*World::Find("spr_BetBox1")->Get<Collider>()->TapPoint()));
    // The commas make all three calls the loop's body. Twenty taps at two frames each need 40
    // frames but get 20, so about half are still waiting when the loop ends.
    for (int tap = 0; tap < 20; ++tap) Input::PressPointer(), Input::ReleasePointer(), Window::Frame(0.09);
    EXPECT_EQ(room.Await<S_BETTING<38>>().stBETMONEY, 500);
}

TEST_F(TableTaps, HoldemAutoPlayUsesTheChosenSettings) {
    SitDown("38");
    driver.Tap("btnAuto");
    room.Await<S_38_REQ_AUTOINFO>();
    for (const char* end : {"AutoStartBtn", "OnClose"}) {
        // Opened anew in each pass, since both ways of ending are tested from an open panel.
        AutoPanel_03::GetInstance()->AutoPanelOpen();
        driver.Run(0.5);
        driver.Tap("ChooseTab#2");
        driver.Tap(end);
        const auto wish = room.Await<S_38_REQ_AUTOSET>();
        // Closing the panel sends the settings too, but with state 0 instead of 1. The std::string
        // makes this compare the text, where two plain pointers would compare addresses.
        EXPECT_EQ(wish.nAUTOSTATE, end == std::string("AutoStartBtn"));
        EXPECT_EQ(wish.nBUYIN_IDX, static_cast<int>(BTN_IDX_03::BTN_AUTO_BUYIN_3));
    }
}

TEST_F(TableTaps, WhileTheComputerPlaysHoldemThePlayerMayTakeOver) {
    SitDown("38");
    Tell(R_AUTOSET<38>{.nISAUTO = 1});
    // "No" leaves auto play running, so the button asks again in the second pass, and "Yes" then
    // sends state 0.
    for (const char* answer : {"AutoCloseMsgNo", "AutoCloseMsgYes"}) {
        driver.Tap("btnAuto");
        driver.Run(0.5);
        driver.Tap(answer);
    }
    EXPECT_EQ(room.Await<S_38_REQ_AUTOSET>().nAUTOSTATE, 0);
}

// The server has one button that starts auto play and one that ends it; the table has one for both.
TEST_F(TableTaps, AutoPlayCanBeStoppedWhicheverButtonTheServerLeaves) {
    using enum BTN_IDX_03;
    using enum BTN_STATE_03;
    SitDown("38");
    // Sends both button states in one message, lets the table run for a moment and tells whether
    // its single button can be tapped.
    const auto canTap = [this](bool plays, BTN_STATE_03 set, BTN_STATE_03 cancel) {
        Tell(R_AUTOSET<38>{
            .nISAUTO = plays,
            .lBTNS = {{.nINDEX = BTN_AUTO_CANCEL, .nSTATE = cancel}, {.nINDEX = BTN_AUTO_SET, .nSTATE = set}}});
        driver.Run(0.1);
        return driver.CanTap("btnAuto");
    };
    for (const BTN_STATE_03 gone : {BTN_DISABLE, BTN_HIDE}) {
        EXPECT_TRUE(canTap(true, gone, BTN_ENABLE));
        EXPECT_TRUE(canTap(true, BTN_ENABLE, gone));
        // While the computer plays, one enabled server button is enough, whichever it is; with
        // both gone, nothing is left to tap.
        EXPECT_FALSE(canTap(true, gone, gone));
        // While the player plays, the cancel button does not count: enabled alone, it leaves the
        // table's button dead.
        EXPECT_FALSE(canTap(false, gone, BTN_ENABLE));
    }
}

TEST_F(TableTaps, ServerCanHideTheMenu) {
    for (const char* game : {"38", "41"}) {
        SitDown(game);
        // Checked first, so that the failing taps below can be put down to the hidden button.
        EXPECT_TRUE(driver.CanTap("menuBtn"));
        TableHud::Instance->BtnSet(0, static_cast<int>(BTN_STATE::BTN_HIDE));
        for (const char* button : {"menuBtn", "m_BtnScreen"})  // the second one stands for all items of the menu
            EXPECT_FALSE(driver.CanTap(button)) << game;
    }
}

TEST_F(TableTaps, ReturningPlayerChoosesWhetherAutoPlayContinues) {
    SitDown("41");
    for (const bool computer : {true, false}) {
        TableHud::Instance->SetAfkPopUp(true);
        driver.Run(0.5);
        driver.Tap(computer ? "ClickAfk" : "ClickCloseAfk");
        // Both answers send the same message, and only the flag tells them apart: true for
        // "ClickAfk", false for "ClickCloseAfk".
        EXPECT_EQ(room.Await<S_REQ_AFKOFF<41>>().nONAUTO, computer);
    }
    TableHud::Instance->GoShopRegMsgOnoff(true);
    driver.Run(0.5);
    driver.Tap("GoShopReqNo");
    driver.Run(0.5);
    EXPECT_FALSE(driver.CanTap("GoShopReqNo"));
}

TEST_F(TableTaps, HoldemBuyInCanBeChosenAndTheDealerTipped) {
    SitDown("38");
    ByInPad_03& pad = *ByInPad_03::Instance;
    // The player owns far more than the highest buy-in, so the top choice is bounded by 22'000 and
    // not by the 90'000.
    Tell(R_BUYININFO<38>{.nSIT_NO = 4, .stMONEY = 90'000, .stMIN_BUYIN = 2'000, .stMAX_BUYIN = 22'000});
    driver.Run(0.3);
    driver.Tap("MaxByInBtnClick");
    EXPECT_EQ(pad.ByInMoney(), 22'000);
    driver.Tap("MinByInBtnClick");
    EXPECT_EQ(pad.ByInMoney(), 2'000);
    pad.CloseBtnClick();
    EXPECT_FALSE(pad.IsOpen());

    // Calls the click handler of the last player in the list directly, without the pointer; the
    // tip button is tapped after that.
    Player_03::players.back()->object->FirstBelow<Collider>()->onClick();
    driver.Run(0.3);
    driver.Tap("TipBtnClick");
    room.Await<S_REQ_SENDTO_TIP<38>>();
    Tell(R_SENDTO_TIP<38>{.stUSER = {0, ""}, .nTIME = 300, .stMONEY = 4'000, .stTIP = 500});
    // stMONEY is what remains after the tip and is taken over as it is: 4'000, not 4'000 less 500.
    EXPECT_EQ(Player_03::Me()->l_Money, 4'000);
}

TEST_F(TableTaps, DominosBonesChangeTheirColour) {
    SitDown("37");
    for (int i = 0; i < 2; ++i) {
        const int before = Config::getInt(CONFIGIDX::BONE_COLOR);
        Choose("OnColorClick");
        EXPECT_NE(Config::getInt(CONFIGIDX::BONE_COLOR), before);
    }
}

TEST_F(TableTaps, HoldingTheJackpotShowsItsLastWinner) {
    SitDown("41");
    JackpotPlate& plate = *JackpotPlate::Instance;
    plate.SetJackpotPreview("Budi won 500G");
    const auto* speech = plate.object->FirstBelow<ItemGameChatBalloon>();
    auto* touch = World::Find("sprSmailJac")->Get<Collider>();
    touch->onPress();
    EXPECT_TRUE(speech->IsSpeaking());
    touch->onRelease();
    // The balloon need not vanish at the moment of release, so it gets 2.5 seconds to go.
    driver.Run(2.5);
    EXPECT_FALSE(speech->IsSpeaking());
}

}  // namespace
