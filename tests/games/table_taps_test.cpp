// Buttons at the tables that only pass on what the player wants.
#include "games/holdem/ui/auto_panel.h"
#include "games/rodave99/ui/history.h"
#include "games/table/hud/guide_panel.h"
#include "games/table/hud/table_hud.h"
#include "protocol/room/holdem.h"
#include "protocol/room/social.h"
#include "tests/games/any_table.h"

namespace {

struct TableTaps : AnyTable {
    void Choose(const char* item) {
        driver.Tap("menuBtn");
        driver.Run(0.5);
        driver.Tap(item);
        driver.Run(0.5);
    }
};

TEST_F(TableTaps, TheMenuKeepsWhatIsHeardAndSeen) {
    SitDown("39");
    for (const auto& [item, setting] :
         {std::pair("btnMute", CONFIGIDX::SOUND_EFF), {"btnMuteVoice", CONFIGIDX::SOUND_VOICE},
          {"vibrateBtn", CONFIGIDX::VIBRATE}, {"m_BtnScreen", CONFIGIDX::FULL_SCREEN}})
        for (int i = 0; i < 2; ++i) {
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
    Choose("OnHistory");
    EXPECT_TRUE(PANEL_HISTORY::GetInstance()->IsShown());
}

TEST_F(TableTaps, WhoStandsUpTellsTheRoom) {
    SitDown("39");
    Choose("StandUpBtnClick");
    room.Await<S_REQ_STANDUP<97>>();
}

TEST_F(TableTaps, WhoWouldLoseHisBetIsAskedFirst) {
    SitDown("38");
    for (const char* answer : {"FoldStandUpReqNo", "FoldStandUpRegYes"}) {
        Choose("btnStandUp");
        driver.Tap(answer);
    }
    room.Await<S_REQ_STANDUP<38>>();
    Choose("OutBtnClick");
    driver.Tap("FoldLeaveYes");
    room.Await<S_OUTTOSESSIONROOM<38>>();
}

TEST_F(TableTaps, TheComputerPlaysAsHoldemsPlayerChose) {
    SitDown("38");
    driver.Tap("btnAuto");
    room.Await<S_38_REQ_AUTOINFO>();
    for (const char* end : {"AutoStartBtn", "OnClose"}) {
        AutoPanel_03::GetInstance()->AutoPanelOpen();
        driver.Run(0.5);
        driver.Tap("ChooseTab#2");
        driver.Tap(end);
        const auto wish = room.Await<S_38_REQ_AUTOSET>();
        EXPECT_EQ(wish.nAUTOSTATE, end == std::string("AutoStartBtn"));
    }
}

}  // namespace
