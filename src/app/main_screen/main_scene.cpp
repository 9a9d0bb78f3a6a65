/*
 * Puts together the object tree of the main scene for one build of the app. BuildMainScene makes
 * the root and the screen, hangs the games under the screen and the windows under the root. The
 * games come in one of two layouts, both based on cOtherGamesManager: AllGames ranks several games
 * into a poster and a list, while OneGame stacks a single game and a wide entry button.
 */
#include "app/main_screen/main_scene.h"

#include <algorithm>

#include "app/lobby/tournament/tournament_windows.h"
#include "app/login/pads/password_popups.h"
#include "app/main_screen/main_interface.h"
#include "app/main_screen/other_games_manager.h"
#include "app/main_screen/question_popups.h"
#include "app/main_screen/sibling_apps.h"
#include "app/main_screen/single_game.h"
#include "app/popup/common/common_popups.h"
#include "app/social/people_windows.h"
#include "app/social/rewards/reward_windows.h"
#include "app/social/shop/safe_box.h"
#include "app/social/shop/shop.h"
#include "engine/device/window.h"
#include "platform/device/notice_pages.h"

namespace {

using PalunBranch::eIndependentNames;

// Shows one game as a large poster and the others in a list beside it.
class AllGames : public cOtherGamesManager {
public:
    void Build() override {
        const auto middle = In(Held({}, "games"));
        Object* games = Group({0, -14});  // leaves room for the ticker
        games->SetLocalScale({0.94f, 0.94f, 1});
        const auto in = In(games);
        // This order matters: Arrange keeps it among games of equal rank. Arrange has to follow,
        // because the games are added without a position.
        for (const char* code : {"41", "40", "38", "36", "37", "39"}) AddGame({}, code);
        Arrange();
    }

protected:
    void Arrange() override {
        // Strips are 80 high and 86.5 apart, so five of them lie at y 171, 84.5, -2, -88.5 and
        // -175. The third is level with the poster's middle.
        constexpr Vec2 kPoster{-190, -2}, kFirst{172, 171};
        constexpr float kStep = -86.5f;
        std::vector<ItemMainOtherGame*> games;
        for (const auto& game : m_OtherGame)
            if (game->object->ActiveSelf()) games.push_back(game.get());
        // Without this, games[0] below would read past the end when no game is active.
        if (games.empty()) return;
        const auto rank = [](const ItemMainOtherGame* game) {
            // Open hot games come first, then other open ones, then closed ones. IsOpen is asked
            // first because _info is empty until the server names the game.
            return !game->IsOpen() ? 2 : game->_info->nhot == 1 ? 0 : 1;
        };
        std::ranges::stable_sort(games, {}, rank);
        // The best-ranked game gets the poster, even if it is closed. If all are open and just 38
        // is hot, 38 is the poster and 41, 40, 36, 37, 39 follow as strips.
        games[0]->Wear(kGamePoster);
        games[0]->object->SetLocalPosition(kPoster);
        for (size_t i = 1; i < games.size(); ++i) {
            games[i]->Wear(kGameStrip);
            games[i]->object->SetLocalPosition({kFirst.x, kFirst.y + kStep * static_cast<float>(i - 1)});
        }
    }
};

// Shows the only game of a build, above a wide button that enters it.
class OneGame : public cOtherGamesManager {
public:
    explicit OneGame(bool domino) : domino_(domino) {}
    void Build() override {
        const auto middle = In(Held({}, "games"));
        const auto in = In(Group({-2, -370}, "places"));
        auto* places = Into()->Add<GameBtnPosSet>();
        places->between = 190;
        Object* game = AddGame({}, domino_ ? "37" : "41")->object;
        places->gameBtns = {game, WideButton()->object};
    }

private:
    Button* WideButton() {
        // Made without a click action, because the action needs the ItemMainBtn that can be added
        // only once the button exists.
        Button* button = IconAt({}, domino_ ? "domino_main_bt" : "zivized_main_bt", {}, {}, "Main");
        auto* entry = button->object->Add<ItemMainBtn>();
        button->onClick = Call(entry, "EnterLobby", [entry] { entry->EnterLobby(); });
        button->object->name = "EnterLobby";
        auto* touch = button->object->Get<Collider>();
        touch->onOver = [entry] { entry->OnItemOver(); };
        touch->onOut = [entry] { entry->OnItemLeave(); };
        if (domino_)
            button->object->Add<DominoMainButtonInitializer>()->spritename = "domino_main_bt";
        else
            button->object->Add<SingleZivizedMainBtn>();
        return button;
    }
    // Fixed in the constructor because Build reads it to choose the game's code and the button's
    // picture.
    const bool domino_;
};

}  // namespace

void BuildMainScene(eIndependentNames build) {
    Object* root = Object::Make("UI Root");
    root->Add<UIRoot>();
    auto* screen = ADD(cMainInterface, root);
    // The games are children of the screen, so it has to exist first. The windows below are given
    // the root instead.
    Object* games = Object::Make("games", screen->object);
    if (build == eIndependentNames::Zivized || build == eIndependentNames::Domino)
        games->Add<OneGame>(build == eIndependentNames::Domino);
    else
        games->Add<AllGames>();
    AddQuestionPopups(root);
    ADD(PANEL_OtherGames, root);
    AddPeopleWindows(root);
    AddOwnWindows(root);
    AddPasswordPopups(root);
    ADD(WebViewTest, root);
    AddShopWindows(root);
    AddSafeWindows(root);
    AddRewardWindows(root);
    AddTournamentWindows(root);
    AddCommonPopups(root);
}
