#pragma once
#include "core/store/config.h"
#include "games/climbing/seats/player.h"
#include "games/climbing/shows/play_show.h"
#include "games/climbing/sounds.h"

// What this table shares with the other climbing game, under its own names.
using Card_02 = Card;
using CARD_STATE_02 = CARD_STATE;
using SORT_STATE_02 = SORT_STATE;
using PSTEP_02 = PSTEP;
using SOUNDIDX_02 = CardSound;

// A picture that holds words: this table's languages are Vietnamese and Korean.
inline std::string InLanguage(std::string picture) {
    return std::move(picture) + (Config::getInt(CONFIGIDX::LANGUAGE) ? "_kor" : "_vn");
}
