#include "app/lobby/main/game_button.h"
#include "app/lobby/main/main_interface.h"
#include "app/lobby/main/main_scene.h"
#include "app/lobby/main/question_popups.h"
#include "app/lobby/main/sibling_apps.h"
#include "app/popup/loading.h"
#include "engine/world.h"
#include "net/sockets.h"
#include "server/lobby_content.h"
#include "tools/looks/looks.h"

namespace {

// What a server would have sent.
void Tell() {
    const Player player{.id = "ayu", .nick = "Ayu Lestari", .sex = 1, .money = 1'234'567};
    cGlobalInfos::SetMainMyInfo(OwnInfo(player));
    cGlobalInfos::SetGameList(GameButtons());
    cGlobalInfos::SetGiftCount(R_00_REF_GIFTBOXCOUNT01{12, BTNSTATE::ENABLE});
    cGlobalInfos::SetMessageCount(R_00_REF_MESSAGECOUNT01{1, BTNSTATE::ENABLE});
    cGlobalInfos::SetShopTip(R_00_REF_SHOPTOOLTIP01{1, "+50% gold", BTNSTATE::ENABLE});
    cGlobalInfos::SetQuestCount(R_00_REF_QUESTNOTICE01{3});
    cGlobalInfos::SetSaveMoneyInfo(R_00_REF_MYFEEINFO01{0, 123'456, 0, 200'000, 1});
}

void Main(Driver& driver) {
    Tell();
    GameSocket::isActive = true;  // nobody needs to connect
    World::Load("Main");
    driver.Run(0.2);
    PANEL_Loading::g_Instance->StopLoading();
    Announce(R_00_REF_GAMECCUDATA01{{{"41", 70, 840}, {"40", 35, 210}}});
    Announce(R_00_DATA_OTHERGAMES01{OtherApps()});
    Announce(R_00_REF_SHAREAPP01{BTNSTATE::ENABLE, "Share"});
    Announce(R_00_SHOW_DORUSPEAKING01{1, "Good to see you! Shall we play?"});
    GameSocket::isActive = false;
}

std::function<void(Driver&)> With(std::function<void()> show) {
    return [show](Driver& driver) {
        Main(driver);
        show();
    };
}

void Single(Driver& driver, PalunBranch::eIndependentNames build) {
    World::AddScene("Single", [build] { BuildMainScene(build); });
    Tell();
    GameSocket::isActive = true;
    World::Load("Single");
    driver.Run(0.2);
    PANEL_Loading::g_Instance->StopLoading();
    GameSocket::isActive = false;
}

const R_00_DATA_MAIUIDEINFO01 kFirstTime{.nISFIRSTLOGIN = 1, .nSAFEUSELEVEL = 10};

const Looks mainScreen{
    {"main", Main},
    {"main_guide", With([] {
         auto& screen = *cMainInterface::GetInstance();
         screen.SetMainGuide(kFirstTime);
         screen.OnMainGuide();
     })},
    {"main_guide_quest", With([] { cMainInterface::GetInstance()->balloons->SetEnterMain(3); })},
    {"main_download", With([] { PANEL_QuestionAssetDownload::GetInstance()->Show(true); })},
    {"main_photos", With([] { PANEL_QuestionPictureDownload::GetInstance()->Show(true); })},
    {"main_tutorial", With([] {
         PANEL_QuestionTutorial::GetInstance()->Show(true, "Zivized", "Shall we show you how a hand is played?");
     })},
    {"main_other_apps", With([] { PANEL_OtherGames::GetInstance()->Show(true, OtherApps()); })},
    {"main_zivized", [](Driver& driver) { Single(driver, PalunBranch::eIndependentNames::Zivized); }},
    {"main_domino", [](Driver& driver) { Single(driver, PalunBranch::eIndependentNames::Domino); }},
};

}  // namespace
