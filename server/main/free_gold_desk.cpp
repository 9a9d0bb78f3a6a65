/*
 * Registers the handlers for free gold: a limited number of timed spins, and once they are used
 * up, links to other offers. The form handler chooses between the two by `spins`, and the spin
 * handler checks the count and the wait again before it pays. Both read the state in the player's
 * Holdings.
 */
#include <algorithm>

#include "server/main/desks.h"
#include "server/main/words.h"

namespace {

// The bounds are silver, 10 and 200 gold; the wait is in seconds.
constexpr int kLeast = 10'00, kMost = 200'00, kNextSpin = 60;
constexpr int kCoin = 1, kQuests = 2;  // numbers of the other offers of free gold

int Wait(const Holdings& own) {
    using namespace std::chrono;
    // Rounding up means that 0 comes out only when the time is really over: 0.2 seconds left still
    // count as 1. Before the first spin `nextSpin` is the clock's epoch, so the negative
    // difference becomes 0.
    return std::max<int>(ceil<seconds>(own.nextSpin - steady_clock::now()).count(), 0);
}

}  // namespace

void AddFreeGold(Answers& answers) {
    answers.On<S_00_REQ_FREECHARGEFORM01>([](Session& s, const auto&) {
        const auto& own = s.player->holdings;
        // The form is also shown during the wait, and carries the seconds left.
        if (own.spins > 0)
            return s.connection.Send(R_00_SHOW_FREECHARGEFORM01{own.spins, kLeast, kMost, 150, 1, Wait(own)});
        const List<st00_FREEMONEYLINK01> links{{1, kCoin, "The hidden coin", "Somebody left a coin under the table."},
                                               {1, kQuests, "Quests", "Finish a quest to get its reward."}};
        using Link = st00_FREEMONEYLINK01;
        s.connection.Send(R_00_SHOW_FREEMONEYLINK01{Translated(*s.player, "More free gold"),
                                                    Translated(*s.player, links, &Link::szTITLE, &Link::szGUIDEMSG)});
    });
    answers.On<S_00_REQ_FREECHARGE01>([](Session& s, const auto& request) {
        auto& own = s.player->holdings;
        if (own.spins == 0 || Wait(own) > 0) return s.connection.Send(R_00_FAIL_FREECHARGE01{});
        --own.spins;
        own.nextSpin = std::chrono::steady_clock::now() + std::chrono::seconds(kNextSpin);
        const st00_INT64 before = s.player->money;
        // The amount comes from the request, so it is limited here: 500 silver becomes 1'000, and
        // 25'000 becomes 20'000.
        Pay(s, std::clamp<int>(request.nSHOT_MONEY_L, kLeast, kMost));
        const st00_INT64 after = s.player->money;
        s.connection.Send(R_00_SUCC_FREECHARGE01{before.nHI, before.nLO, after.nHI, after.nLO, own.spins, kNextSpin});
    });
    answers.On<S_00_REQ_FREEMONEYLINK01>([](Session& s, const auto& request) {
        if (request.nLINKIDX == kQuests) return ShowQuests(s);
        // `before` is initialized before `+=` runs, so it holds the old balance. Pay isn't used
        // here; the reply itself carries both balances.
        const st00_INT64 before = s.player->money, after = s.player->money += 25'00;
        s.connection.Send(R_00_SHOW_MONEYREWARD01{Translated(*s.player, "Found!"),
                                                  Translated(*s.player, "A coin under the table is worth 25 gold."), 0,
                                                  before.nHI, before.nLO, after.nHI, after.nLO});
    });
}
