#pragma once
#include "core/text/tables/app.h"
#include "server/practice_server.h"
#include "tests/app/login_fixture.h"
#include "tests/loopback.h"

// Runs the whole client with the practice server.
struct PracticeStage : LoginStage {
    // `rest` is that of Driver::Pace, in real seconds.
    explicit PracticeStage(double hurry = 1, double rest = 0.002)
        : server({.data = Resources::Shipped(), .hurry = hurry}) {
        driver = Driver{{.frame = 0.05, .rest = rest, .hear = [this] { OnThreadOf(server.context, [] {}); }}};
    }
    PracticeServer server;
    std::string ConfigurationPage() const override { return server.WebAddress("/baseinfo.html?debug="); }

    // Opens an account as a new player does.
    void SignUp() {
        OpenLogin();
        driver.Tap("OnSignUp");
        driver.Run(0.5);
        Fill("m_inputID", "player1");
        Fill("m_inputPW#1", "secret");
        Fill("m_inputPWConfirm", "secret");
        EXPECT_FALSE(driver.CanTap("m_btnOK"));
        Fill("m_inputEmail", "player@example.com");
        driver.Tap("m_btnOK");
        SolveCaptcha();
        ExpectBox(TextOf(LTEXTUIIDX::M_REGIST_ACCOUNT_RESULT_0) + " [player@example.com].");
    }
    // Taps the first game's tile, downloads its pictures and waits for the lobby.
    void EnterLobby() {
        driver.Wait("m_OtherGame", kPatience);
        driver.Tap("m_OtherGame");
        driver.Wait("OnOK", kPatience);
        driver.Run(0.5);
        driver.Tap("OnOK");
        ExpectBox(LTEXTUIIDX::M_ASSETBULDLE_DOWNLOAD_COMPLETE, "m_btnYes");
        WaitFor([] { return World::CurrentScene() == "Lobby"; });
        driver.Run(3);
        EXPECT_TRUE(driver.CanTap("OnRoomList")) << "the lobby must be ready within three seconds";
    }
};
