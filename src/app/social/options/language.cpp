/*
 * Stores a language and resets the texts to it; a choice by the player also sets the sound area
 * and is then reported to the server.
 */
#include "app/social/options/language.h"

#include "core/store/config.h"
#include "core/text/tables/app.h"
#include "engine/scene/object.h"
#include "net/session/session_requests.h"

void ShowLanguage(int language) {
    Config::setInt(CONFIGIDX::LANGUAGE, language);
    LTEXTUI::Reset(language);
}

void ChooseLanguage(int language) {
    Config::setInt(CONFIGIDX::SOUND_AREA, language);
    ShowLanguage(language);
    SessionRequests::req_ChangeLanguage();
}
