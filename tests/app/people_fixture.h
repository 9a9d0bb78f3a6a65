#pragma once
#include "app/main_screen/main_scene.h"
#include "core/sound/sound_manager.h"
#include "core/state/screen_manager.h"
#include "core/store/config.h"
#include "tests/app/signed_in_fixture.h"

// Ana before her main screen, which the server has filled.
struct OnMainScreen : SignedIn {
    void SetUp() override {
        SignedIn::SetUp();
        Config::setInt(CONFIGIDX::LANGUAGE, 0);
        cGlobalInfos::SetMainMyInfo(R_00_REF_MAINMYINFO01{.szNICK = "Ana", .nMYMONEY_L = 12'300});
        Object::Make("sound")->Add<cSoundManager>();
        Object::Make("screen")->Add<cScreenMgr>();
        World::AddScene("Main", [] { BuildMainScene(); });
        World::Load("Main");
        server.Await<S_00_REQ_ADOP_SERIALKEY>();  // the last that the screen asks by itself
        Answered();
    }
    // As the server would, with the end of what was asked.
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
