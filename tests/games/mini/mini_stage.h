/*
 * Puts a signed-in player on a main screen with both mini games and lets tests act as their
 * server. SetUp registers and loads the scene, then fetches the two games and offers them, so a
 * derived fixture must call it before it touches dice or snails. Messages arrive through Announce,
 * and time moves only as far as a test runs frames, mostly with Pass.
 */
#pragma once
#include "app/main_screen/main_interface.h"
#include "app/main_screen/main_scene.h"
#include "app/popup/common/ticker.h"
#include "core/store/config.h"
#include "games/mini/dice/game_main_taixiu.h"
#include "games/mini/snail/game_main_snail.h"
#include "games/scenes.h"
#include "tests/app/signed_in_fixture.h"

// The main screen of Ana, who has 4,000 gold, with both mini games on offer.
struct MiniStage : SignedIn {
    // The screen divides amounts by 100, so this appears as 4,000G.
    static constexpr int64_t kMoney = 400'000;
    GameMain_TaiXiu* dice = nullptr;
    GameMain_Snail* snails = nullptr;

    void SetUp() override {
        SignedIn::SetUp();
        driver = Driver({1. / 30, 0});
        cGlobalInfos::SetMainMyInfo(R_00_REF_MAINMYINFO01{.szNICK = "Ana", .nMYMONEY_L = kMoney});
        World::AddScene("Main", [] {
            BuildMainScene();
            AddMiniGames();
        });
        World::Load("Main");
        driver.Frames(3);
        Answered();
        dice = World::First<GameMain_TaiXiu>();
        snails = World::First<GameMain_Snail>();
        Offer();
    }
    // Runs frames without painting them.
    static void Pass(double seconds) {
        // Time moves in whole frames of 1/30 second, so a wait can run slightly longer than asked.
        for (double passed = 0; passed < seconds; passed += 1. / 30) {
            World::Frame(1. / 30);
            World::EndFrame();
        }
    }
    static void Offer(bool repairs = false) {
        Announce(R_00_MINIGAMELIST{{{"51", 1, 0, 0, 0, repairs}, {"52", 1, 0, 0, 0, repairs}}});
    }
    static void Step(const char* game, TAIXIUSTEP step, int time = 0) {
        Announce(R_00_MINI_STEP{game, static_cast<int>(step), time});
    }
    static List<st00_BUTTONSET> Chips(std::initializer_list<int> slots = {7, 8, 9}) {
        List<st00_BUTTONSET> chips;
        int64_t money = 10'000;
        // The value depends on the position and not on the slot: slots 7, 8 and 9 get 10,000,
        // 100,000 and 1,000,000.
        for (const int slot : slots) chips.push_back({slot, 1, "", money}), money *= 10;
        return chips;
    }
    template <class T>
    static T* Find(const char* path, Component* in) {
        // The path starts at the object of the given component and must exist, because the result
        // is used unchecked.
        return in->object->Find(path)->Get<T>();
    }
    std::string Money() const { return cMainInterface::GetInstance()->m_lbMoney->PlainText(); }
    size_t Shown(const std::string& name) const {
        return std::ranges::count_if(driver.Names(), [&](const auto& one) { return one.name.starts_with(name); });
    }
};
