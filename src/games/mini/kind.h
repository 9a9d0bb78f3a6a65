#pragma once
#include <algorithm>
#include <array>

#include "core/state/small_tools.h"
#include "core/store/config.h"
#include "core/text/language.h"
#include "net/session/session_requests.h"
#include "protocol/main/mini.h"

// Facts about a mini game, for the code that the dice and the snail race share.
struct MiniKind {
    const char* code;  // the server's code for the game
    // Keys of the player's settings: the sound, which side panels are open, the page of the history, whether the result
    // of the last bet was seen, and the round of that bet.
    int sound, betList, chat, ranking, history, historyPage, lastBetSeen, lastBetGame;
    void (*askBetList)();
    void (*askRanking)();
    void (*askHistory)();
    std::vector<BetPosition> sides;  // the sides to bet on, from left to right

    bool Has(BetPosition side) const { return std::ranges::find(sides, side) != sides.end(); }
};

inline const MiniKind kDiceKind{"51",
                                CONFIGIDX::SOUND_MINI_DICE,
                                CONFIGIDX::DICE_BETLIST,
                                CONFIGIDX::DICE_CHAT,
                                CONFIGIDX::DICE_RANKING,
                                CONFIGIDX::DICE_HISTORY,
                                CONFIGIDX::DICE_HISTORY_INFO,
                                CONFIGIDX::DICE_LASTBET_CHECK,
                                CONFIGIDX::DICE_LASTBET_GAME,
                                &SessionRequests::req_TaiXiuBetList,
                                &SessionRequests::req_TaiXiuRank,
                                &SessionRequests::req_TaiXiuHistory,
                                {BetPosition::TAI, BetPosition::XIU}};

inline const MiniKind kSnailKind{"52",
                                 CONFIGIDX::SOUND_MINI_SNAIL,
                                 CONFIGIDX::SNAIL_BETLIST,
                                 CONFIGIDX::SNAIL_CHAT,
                                 CONFIGIDX::SNAIL_RANKING,
                                 CONFIGIDX::SNAIL_HISTORY,
                                 CONFIGIDX::SNAIL_HISTORY_INFO,
                                 CONFIGIDX::SNAIL_LASTBET_CHECK,
                                 CONFIGIDX::SNAIL_LASTBET_GAME,
                                 &SessionRequests::req_SnailBetList,
                                 &SessionRequests::req_SnailRank,
                                 &SessionRequests::req_SnailHistory,
                                 {BetPosition::RED, BetPosition::YELLOW, BetPosition::BLUE}};

// The result of a round.
struct MiniResult {
    int64_t round = 0;
    BetPosition winner = BetPosition::NONE;
    int total = 0;               // total of the dice; 0 for the snails
    std::array<int, 3> parts{};  // the three dice, or the snails in the order in which they finished
};

// Adds a bet to a sum. The result stays between 0 and a limit that is more than anybody owns, whatever amounts the
// server sends.
inline int64_t WithBet(int64_t sum, int64_t money) {
    constexpr int64_t kAllMoney = 100'000'000'000'000'000;
    return std::clamp<int64_t>(sum + money, 0, kAllMoney);
}

// Returns the ending that marks the player's language in the names of pictures of the atlas "Mini".
inline std::string GetMinigameLanguage() { return InLanguage("", Ending::kSmall); }

// Returns the side's name for names of pictures, like "tai" or "red".
inline const char* SideName(BetPosition side) {
    constexpr const char* kNames[] = {"", "tai", "xiu", "red", "blue", "yellow"};
    const auto at = static_cast<size_t>(side);
    return at < std::size(kNames) ? kNames[at] : "";
}
