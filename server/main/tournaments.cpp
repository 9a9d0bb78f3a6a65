/*
 * Sets up the tournaments and works out from the time since the start which one is open. No timer
 * runs and no turn is stored: each question is answered from the clock, and the turns repeat after
 * the last tournament.
 */
#include "server/main/tournaments.h"

#include <algorithm>

#include "server/web/service_pages.h"

Tournaments::Tournaments() {
    constexpr int64_t kBuyIns[] = {0, 5'000, 100'000, 2'000'000};
    constexpr const char* kWinners[][3] = {
        {"Ayu", "Budi", "Citra"}, {"Dewa", "Eka", "Fajar"}, {"Gita", "Hendra", "Ayu"}, {"Eka", "Citra", "Budi"}};
    for (size_t tournament = 0; tournament < all.size(); ++tournament) {
        all[tournament].buyIn = kBuyIns[tournament];
        // The minimum gives the free tournament a prize too. Each place gets half of the one
        // above: a buy-in of 5'000 pays 80'000, 40'000 and 20'000.
        int64_t prize = std::max<int64_t>(16 * kBuyIns[tournament], 400'00);
        for (const char* nick : kWinners[tournament]) {
            all[tournament].winners.push_back({nick, PhotoOf(nick), prize});
            prize /= 2;
        }
    }
}

int Tournaments::Passed() const {
    return static_cast<int>((std::chrono::steady_clock::now() - since_) / std::chrono::seconds(1));
}

int Tournaments::Wait(size_t tournament) const {
    // Adding the size before subtracting keeps the unsigned number from wrapping below zero. After
    // 700 seconds, tournament 2 is open; tournament 0 is two turns away and waits for the 200
    // seconds left plus 300, so 500.
    const size_t open = Passed() / kOpen % all.size(), turns = (tournament + all.size() - open) % all.size();
    return turns ? Left() + kOpen * (static_cast<int>(turns) - 1) : 0;
}

// Returns a pointer into `all`, which stays valid as long as this object does. A known buy-in
// whose turn it isn't gives null too.
Tournament* Tournaments::Open(int64_t buyIn) {
    for (size_t tournament = 0; tournament < all.size(); ++tournament)
        if (all[tournament].buyIn == buyIn && !Wait(tournament)) return &all[tournament];
    return nullptr;
}
