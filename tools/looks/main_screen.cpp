/*
 * Registers pictures of the main screen, with its guides, speech, downloads and popups, and of the
 * main scenes built for a single game. Main signs a new player in and waits until the screen has
 * settled; With and Single both go through it before they show anything of their own. Texts that
 * depend on the language read it from the config, which is set before a picture begins, so the
 * same closure serves both languages.
 */
#include "app/main_screen/main_interface.h"
#include "app/main_screen/main_scene.h"
#include "app/main_screen/mascot.h"
#include "app/main_screen/other_games_manager.h"
#include "app/main_screen/question_popups.h"
#include "app/main_screen/sibling_apps.h"
#include "app/main_screen/single_game.h"
#include "app/popup/common/ticker.h"
#include "core/store/config.h"
#include "core/text/tables/app.h"
#include "engine/scene/world.h"
#include "server/main/lobby_content.h"
#include "tools/looks/looks.h"

namespace {

void Main(Driver& driver) {
    SignIn(driver, "Login");
    driver.Wait("OnGift", 20);
    driver.Run(6);  // until the greeting has gone
}

// Calls show right after Main without running further frames, so the picture's own seconds are all
// the time that a window or an animation gets. The speech has 0.2 seconds, the full piggy 1.4.
std::function<void(Driver&)> With(std::function<void()> show) {
    return [show](Driver& driver) {
        Main(driver);
        show();
    };
}

// The scene must be registered before Load can find it by name. Signing in comes in between, so
// the single game's scene replaces a main screen that already has a player.
void Single(Driver& driver, PalunBranch::eIndependentNames build) {
    World::AddScene("Single", [build] { BuildMainScene(build); });
    Main(driver);
    World::Load("Single");
    driver.Run(6);
}

// One choice of each kind that a quick start offers, side by side.
struct QuickStart : View {
    void Build() override {
        object->Add<Panel>();
        // Takes the last entry of each list. All three lists must have one, since back() on an
        // empty list is undefined.
        const auto offered = PlaySettings(Player{.language = Config::getInt(CONFIGIDX::LANGUAGE)});
        Choice(-220)->SetAntiInfo(offered.lANTELIST.back());
        Choice(0)->SetPlayerInfo(offered.lPLAYERLIST.back());
        Choice(220)->SetOptionInfo(offered.lOPTIONLIST.back());
    }
    // The plate and the button share one position. Plates are 200 wide and their centres 220
    // apart, which leaves gaps of 20.
    ItemStartButtonInfos* Choice(float x) {
        Image({x, -190}, "PLATE", {200, 60});
        return Layer({x, -190}, 1)->object->Add<ItemStartButtonInfos>();
    }
};

// The two differ only in which flag is set: the very first login, or the first one of the day.
const R_00_DATA_MAIUIDEINFO01 kFirstTime{.nISFIRSTLOGIN = 1, .nSAFEUSELEVEL = 10},
    kToday{.nISDAYFIRSTLOGIN = 1, .nSAFEUSELEVEL = 10};

const Looks mainScreen{
    {"main", Main, 1, true},
    {"main_speech",
     With([] { cDoruManager::GetInstance()->Speak(SPEAKTYPE::TEXT, 0, "Good to see you! Shall we play?"); }), 0.2},
    {"main_ticker", With([] { PANEL_ScrollMessage::g_Instance->ShowMessage(TextOf(LTEXTUIIDX::GAME_CLOSE), 3); })},
    {"main_downloading", With([] {
         const auto& game = cOtherGamesManager::GetInstance()->m_OtherGame[1];
         game->_sprProgressBar->object->SetActive(true);
         game->ShowProgress(0.4f);
     })},
    {"main_piggy_full", With([] {
         cMainInterface::GetInstance()->piggy->Show(R_00_REF_MYFEEINFO01{12, 34'567'800, 12, 0, 1});
     }),
     1.4},
    {"main_guide", With([] {
         // The data goes in through SetMainGuide first, because OnMainGuide is given none itself.
         auto& screen = *cMainInterface::GetInstance();
         screen.SetMainGuide(kFirstTime);
         screen.OnMainGuide();
     })},
    {"main_guide_today", With([] {
         auto& screen = *cMainInterface::GetInstance();
         screen.SetMainGuide(kToday);
         screen.OnMainGuide();
     })},
    {"main_guide_quest", With([] { cMainInterface::GetInstance()->balloons->SetEnterMain(3); })},
    {"main_download", With([] { PANEL_QuestionAssetDownload::GetInstance()->Show(true); })},
    {"main_photos", With([] { PANEL_QuestionPictureDownload::GetInstance()->Show(true); })},
    {"main_tutorial", With([] {
         PANEL_QuestionTutorial::GetInstance()->Show(true, "Zivized", "Shall we show you how a hand is played?");
     })},
    {"main_other_apps", With([] {
         PANEL_OtherGames::GetInstance()->Show(true,
                                               OtherApps(Player{.language = Config::getInt(CONFIGIDX::LANGUAGE)}));
     })},
    {"main_zivized",
     [](Driver& driver) {
         // Has to come before QuickStart is added, because loading the scene replaces the one
         // before it, and the root must be looked up in the new one.
         Single(driver, PalunBranch::eIndependentNames::Zivized);
         ADD(QuickStart, World::Find("UI Root"));
     }},
    {"main_domino", [](Driver& driver) { Single(driver, PalunBranch::eIndependentNames::Domino); }},
};

}  // namespace
