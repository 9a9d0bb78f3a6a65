/*
 * Runs the player's safe: it opens it, moves money between it and the player's balance, and shows
 * the past moves in pages. The handlers in AddSafe pass a move on to Move, which checks it,
 * updates the holdings and answers with the balances that SafeOf reads from the player. The
 * history is kept with the newest move first, and the paging functions rely on that order.
 */
#include <fmt/chrono.h>

#include <algorithm>

#include "server/main/desks.h"
#include "server/main/main_screen.h"
#include "server/main/words.h"

namespace {

constexpr size_t kPage = 8;

// Fills any message that has these balance fields, so the same code serves opening, refreshing and
// moving. It reads the player as it is now, so call it after the balances have changed.
template <class Message>
Message SafeOf(const Player& player) {
    const st00_INT64 safe = player.holdings.safe, money = player.money;
    Message message;
    message.nSAFEMONEY_H = safe.nHI;
    message.nSAFEMONEY_L = safe.nLO;
    message.nMYMONEY_H = money.nHI;
    message.nMYMONEY_L = money.nLO;
    message.nREMAINCOUNT = player.holdings.movesLeft;
    // Only some of the messages have this list. The check happens at compile time, so the others
    // still compile without it. Amounts are in hundredths of a gold: 10'00 is 10 gold.
    if constexpr (requires { message.lMONEYITEMLIST; })
        message.lMONEYITEMLIST = {{0, 10'00}, {0, 100'00}, {0, 500'00}, {0, 1'000'00}, {0, 10'000'00}, {0, 100'000'00}};
    return message;
}

// Pages count from 0. Both ends are limited to the size of the history, so a page past the end is
// empty. With 20 moves, page 2 holds the last four, 16 to 19.
List<st00_SAFEHISTORY01> Page(const Holdings& holdings, size_t page) {
    const size_t from = std::min(page * kPage, holdings.moves.size()),
                 to = std::min(from + kPage, holdings.moves.size());
    return {holdings.moves.begin() + static_cast<long>(from), holdings.moves.begin() + static_cast<long>(to)};
}

// Returns a number higher than `page` if there are more pages, because the client then offers to load more.
int LastPage(const Holdings& holdings, int page) {
    // Rounds up, so a page that is partly filled counts too. With 20 moves there are 3 pages:
    // pages 0 and 1 return 3, and page 2 returns itself.
    const int pages = static_cast<int>((holdings.moves.size() + kPage - 1) / kPage);
    return page + 1 < pages ? pages : page;
}

// Takes `amount` as a positive number in both directions, and ignores it for the two types that
// move everything. A type that isn't a deposit takes money out.
void Move(Session& s, SAFEMOVETYPE type, int64_t amount) {
    using enum SAFEMOVETYPE;
    auto& own = s.player->holdings;
    const bool in = type == DEPOSIT || type == DEPOSITALL;
    if (type == DEPOSITALL) amount = s.player->money;
    if (type == RETRIEVALALL) amount = own.safe;
    // The amounts for moving everything are set above, so they pass the same test. With nothing to
    // move they are 0 and are refused, and a refusal doesn't use up one of the moves left.
    if (amount <= 0 || amount > (in ? s.player->money : own.safe) || own.movesLeft == 0)
        return SayInTicker(s, "You can't do that with your safe today.");
    --own.movesLeft;
    own.safe += in ? amount : -amount;
    const st00_INT64 moved = amount, rest = own.safe;
    own.moves.insert(own.moves.begin(), {fmt::format("{:%d-%m-%Y}", fmt::localtime(std::time(nullptr))),
                                         in ? DEPOSIT : RETRIEVAL, moved.nHI, moved.nLO, rest.nHI, rest.nLO});
    // Takes from the balance what the safe gained, or the reverse, so their sum stays the same. It
    // must come before SafeOf, which reads the new balance.
    Pay(s, in ? -amount : amount);
    s.connection.Send(SafeOf<R_00_SUCC_SAFEINOUT01>(*s.player));
}

}  // namespace

void AddSafe(Answers& answers) {
    answers.On<S_00_REQ_SAFEOPENCHECK01>([](Session& s, const auto&) {
        if (s.player->holdings.safePassword.empty())
            return s.connection.Send(R_00_SHOW_SETSAFEPASS01{Translated(
                *s.player, "Choose a password of 6 to 12 characters for your safe. You'll need it every time.")});
        s.connection.Send(R_00_SHOW_INPUTSAFEPASS01{});
    });
    answers.On<S_00_REQ_SAFEOPEN01>([](Session& s, const auto&) {
        auto safe = SafeOf<R_00_SHOW_SAFE01>(*s.player);
        safe.szSAFESESSIONID = "safe of " + s.player->id;
        s.connection.Send(safe);
    });
    answers.On<S_00_REQ_SAFESAFE01>(
        [](Session& s, const auto&) { s.connection.Send(SafeOf<R_00_REF_SAFESAFE01>(*s.player)); });
    // The session ID that was sent when the safe opened must come back with each move. With
    // another ID, the request gets no answer.
    answers.On<S_00_REQ_SAFEINOUT01>([](Session& s, const auto& request) {
        if (request.szSAFESESSIONID == "safe of " + s.player->id)
            Move(s, SAFEMOVETYPE{request.nMOVETYPE}, request.nMOVEMONEY_H * st00_INT64::kUnit + request.nMOVEMONEY_L);
    });
    answers.On<S_00_REQ_SAFEHISTORY01>([](Session& s, const auto&) {
        const auto& own = s.player->holdings;
        s.connection.Send(R_00_REF_SAFEHISTORY01{0, LastPage(own, 0), Page(own, 0)});
    });
    answers.On<S_00_REQ_SAFEHISTORYMORE01>([](Session& s, const auto& request) {
        const auto& own = s.player->holdings;
        auto page = Page(own, request.nREQPAGE);
        // `page` is a copy, so the changed type goes to the client only, and the stored history
        // keeps RETRIEVAL.
        for (auto& move : page)
            if (move.nMOVETYPE == SAFEMOVETYPE::RETRIEVAL) move.nMOVETYPE = SAFEMOVETYPE::DEPOSITALL;
        s.connection.Send(R_00_ADD_SAFEHISTORY01{request.nREQPAGE, LastPage(own, request.nREQPAGE), page});
    });
}
