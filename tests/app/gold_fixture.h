/*
 * Sets up the main screen for tests that deal with gold. SetUp signs the player in, stores her
 * data, and only then loads the scene. Tell and TellBalance play the server's part, while Balance
 * and Shown read the amount as a number and as text.
 */
#pragma once
#include "app/main_screen/main_interface.h"
#include "app/main_screen/main_scene.h"
#include "app/popup/common/ticker.h"
#include "core/sound/sound_manager.h"
#include "core/text/tables/app.h"
#include "tests/app/signed_in_fixture.h"

// The main screen of Ana, who has 123 gold.
struct GoldStage : SignedIn {
    // Amounts are kept in silver, and 100 silver make one gold.
    static constexpr int kMoney = 12'300;

    void SetUp() override {
        SignedIn::SetUp();
        driver = Driver({.frame = 0.05});
        cGlobalInfos::SetMainMyInfo(R_00_REF_MAINMYINFO01{.szNICK = "Ana", .nMYMONEY_L = kMoney});
        Object::Make("sound")->Add<cSoundManager>();
        World::AddScene("Main", [] { BuildMainScene(); });
        Load();
    }
    void Load() {
        World::Load("Main");
        driver.Frames(2);
        Answered();
    }
    // Lets game time pass after the message has been handled, so that animations can finish. Pass
    // 0 to see the state right after the message.
    template <class Message>
    void Tell(const Message& message, double seconds = 0.5) {
        server.Send(message);
        Answered();
        driver.Run(seconds);
    }
    void TellBalance(int money) { Tell(R_00_REF_MAINMYASSET01{.szNICK = "Ana", .nMYMONEY_L = money}, 0); }
    static void BackKey() { PopupsTakeBackKey(); }
    static int64_t Balance() { return cMainInterface::GetInstance()->l_money; }
    static std::string Shown() { return cMainInterface::GetInstance()->m_lbMoney->PlainText(); }
    static bool Ticker(LTEXTUIIDX text) { return PANEL_ScrollMessage::g_Instance->IsSameMessage(TextOf(text)); }
};
