#pragma once
#include "app/main_screen/main_scene.h"
#include "core/sound/sound_manager.h"
#include "core/state/screen_manager.h"
#include "core/store/config.h"
#include "tests/app/signed_in_fixture.h"

// Shows the main screen of Ana, who has signed in.
struct OnMainScreen : SignedIn {
    void SetUp() override {
        SignedIn::SetUp();
        Config::setInt(CONFIGIDX::LANGUAGE, 0);
        cGlobalInfos::SetMainMyInfo(R_00_REF_MAINMYINFO01{.szNICK = "Ana", .nMYMONEY_L = 12'300});
        Object::Make("sound")->Add<cSoundManager>();
        Object::Make("screen")->Add<cScreenMgr>();
        World::AddScene("Main", [] { BuildMainScene(); });
        World::Load("Main");
        server.Await<S_00_REQ_ADOP_SERIALKEY>();  // the last request that the screen sends when it opens
        Answered();
    }
    // Sends messages as the server would, and removes the loading circle.
    template <class... Messages>
    void Tell(const Messages&... messages) {
        (server.Send(messages), ...);
        Answered();
    }
    static std::string Text(const Label* label) { return label->PlainText(); }
    void Fill(const char* field, const std::string& text) {
        driver.Tap(field);
        driver.Type(text);
        driver.Frames(1);
    }
};
