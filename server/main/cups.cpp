/*
 * Runs the tournaments in rotation: time since the start decides which cup is open, and the others
 * wait their turn.
 */
#include "server/main/cups.h"

#include <algorithm>

#include "server/web/service_pages.h"

Cups::Cups() {
    constexpr int64_t kBuyIns[] = {0, 5'000, 100'000, 2'000'000};
    constexpr const char* kWinners[][3] = {
        {"Ayu", "Budi", "Citra"}, {"Dewa", "Eka", "Fajar"}, {"Gita", "Hendra", "Ayu"}, {"Eka", "Citra", "Budi"}};
    for (size_t cup = 0; cup < all.size(); ++cup) {
        all[cup].buyIn = kBuyIns[cup];
        // The first prize is 16 buy-ins but at least 400 gold, and each next one is half: 80'000,
        // 40'000 and 20'000 silver for a buy-in of 5'000.
        int64_t prize = std::max<int64_t>(16 * kBuyIns[cup], 400'00);
        for (const char* nick : kWinners[cup]) {
            all[cup].winners.push_back({nick, PhotoOf(nick), prize});
            prize /= 2;
        }
    }
}

int Cups::Passed() const {
    return static_cast<int>((std::chrono::steady_clock::now() - since_) / std::chrono::seconds(1));
}

int Cups::Wait(size_t cup) const {
    // Adding the size first keeps the unsigned difference from wrapping. With four cups and cup 3
    // open, cup 1 is (1 + 4 - 3) % 4 = 2 turns away and waits Left() + kOpen.
    const size_t open = Passed() / kOpen % all.size(), turns = (cup + all.size() - open) % all.size();
    return turns ? Left() + kOpen * (static_cast<int>(turns) - 1) : 0;
}

Cup* Cups::Open(int64_t buyIn) {
    for (size_t cup = 0; cup < all.size(); ++cup)
        if (all[cup].buyIn == buyIn && !Wait(cup)) return &all[cup];
    return nullptr;
}
