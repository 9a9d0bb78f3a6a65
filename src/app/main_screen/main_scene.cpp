#include "app/main_screen/main_scene.h"

#include "app/login/pads/password_popups.h"
#include "app/main_screen/main_interface.h"
#include "app/main_screen/other_games_manager.h"
#include "app/main_screen/question_popups.h"
#include "app/main_screen/sibling_apps.h"
#include "app/main_screen/single_game.h"
#include "app/popup/common_popups.h"
#include "app/social/people_windows.h"
#include "app/social/rewards/reward_windows.h"
#include "app/social/shop/safe_box.h"
#include "app/social/shop/shop.h"
#include "engine/device/window.h"
#include "platform/device/notice_pages.h"

namespace {

using PalunBranch::eIndependentNames;

// All games in two rows.
class AllGames : public cOtherGamesManager {
public:
    void Build() override {
        constexpr Vec2 kFirst{-206, 118}, kStep{204, -232};
        int place = 0;
        for (const char* code : {"41", "40", "38", "36", "37", "39"}) {
            AddGame({kFirst.x + kStep.x * static_cast<float>(place % 3),
                     kFirst.y + kStep.y * static_cast<float>(place / 3)},
                    code);
            ++place;
        }
    }
};

// The one game of its build, above a wide button that enters it.
class OneGame : public cOtherGamesManager {
public:
    explicit OneGame(bool domino) : domino_(domino) {}
    void Build() override {
        const auto in = In(Group({-2, -370}, "places"));
        auto* places = Into()->Add<GameBtnPosSet>();
        places->between = 190;
        Object* game = AddGame({}, domino_ ? "37" : "41")->object;
        places->gameBtns = {game, WideButton()->object};
    }

private:
    Button* WideButton() {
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
    const bool domino_;
};

}  // namespace

void BuildMainScene(eIndependentNames build) {
    Object* root = Object::Make("UI Root");
    root->Add<UIRoot>();
    auto* screen = ADD(cMainInterface, root);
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
    AddCommonPopups(root);
}
