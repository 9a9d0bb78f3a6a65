/*
 * Builds the positions of all settings from one list of names, which can be expanded again for
 * their storage keys, so that both keep the same order. Callers pass a CONFIGIDX value to Config,
 * whose number and text methods each accept only their own side of INTTYPE_MAX.
 */
#pragma once
#include <string>

// Each name is also the key under which the setting is stored.
#define CONFIG_NAMES(X) /* clang-format off */                                                                     \
    X(OPTION_MESSAGE) X(OPTION_INVITE) X(SOUND_EFF) X(SOUND_VOICE) X(SOUND_BGM) X(SOUND_MINI_DICE)                 \
    X(SOUND_MINI_SNAIL) X(LANGUAGE) X(VIBRATE) X(BONE_COLOR) X(FACEBOOKLOGIN_BEFORE) X(OPTION_PUSH)                \
    X(FRIST_CHECK_3GPHOTODOWN) X(OPTION_3GPHOTODOWN_CONFIRM) X(FULL_SCREEN) X(TUTORIAL_SHOW_GAME_01)               \
    X(TUTORIAL_SHOW_GAME_02) X(TUTORIAL_SHOW_GAME_03) X(FIXED_SCREEN) X(GUIDE_CHECK) X(GAME_AUTO) X(DM_GUIDE)      \
    X(SOUND_AREA) X(OPTION_KEYBOARDCHANGE) X(LOGINFAILED) X(DICE_BETLIST) X(DICE_CHAT) X(DICE_RANKING)             \
    X(DICE_HISTORY) X(DICE_HISTORY_INFO) X(DICE_LASTBET_CHECK) X(SNAIL_BETLIST) X(SNAIL_CHAT) X(SNAIL_RANKING)     \
    X(SNAIL_HISTORY) X(SNAIL_HISTORY_INFO) X(SNAIL_LASTBET_CHECK) X(USER_EMOTICON_TAB) X(JOKBO_INFO_OBJ)           \
    X(INTTYPE_MAX) X(LOGIN_ID) X(LOGIN_PASS) X(LAST_TRANSACTIONID) X(REC_SHOP_RECOMMEND) X(MACROCHAT_01)           \
    X(MACROCHAT_02) X(MACROCHAT_03) X(MACROCHAT_04) X(MACROCHAT_05) X(MACROCHAT_06) X(MACROCHAT_07)                \
    X(MACROCHAT_08) X(MACROCHAT_09) X(MACROCHAT_10) X(MACROCHAT_ENG_01) X(MACROCHAT_ENG_02) X(MACROCHAT_ENG_03)    \
    X(MACROCHAT_ENG_04) X(MACROCHAT_ENG_05) X(MACROCHAT_ENG_06) X(MACROCHAT_ENG_07) X(MACROCHAT_ENG_08)            \
    X(MACROCHAT_ENG_09) X(MACROCHAT_ENG_10) X(GUIDE_URL) X(VERSION) X(DICE_LASTBET_GAME) X(SNAIL_LASTBET_GAME)     \
    X(QUICKLOBBY) X(C_MAX)  // clang-format on

struct CONFIGIDX {
    // Values follow the list from 0: OPTION_MESSAGE is 0, INTTYPE_MAX 39 and LOGIN_ID 40. The
    // place of a new name therefore decides whether it is a number or a text.
    enum Value : int {
#define X(name) name,
        CONFIG_NAMES(X)
#undef X
    };
};

// The player's settings on this device: numbers before INTTYPE_MAX, texts after it.
class Config {
public:
    // Returns 0 for a position that is not a number.
    static int getInt(int Idx);
    static void setInt(int Idx, int nValue);
    // Returns an empty text for a position that is not a text.
    static std::string getString(int Idx);
    static void setString(int Idx, const std::string& szValue);
};
