#pragma once
#include <array>
#include <chrono>
#include <string>
#include <vector>

// A tournament that is played again and again.
struct Tournament {
    struct Winner {
        std::string nick, photo;
        int64_t prize;
    };
    int64_t buyIn;
    std::vector<Winner> winners;  // the best first
};

// The practice server's tournaments, which are open in turn.
class Tournaments {
public:
    static constexpr int kOpen = 300;  // seconds

    Tournaments();

    std::array<Tournament, 4> all;

    // The open tournament with this buy-in, or null.
    Tournament* Open(int64_t buyIn);
    // Seconds until the tournament opens; 0 if it is open.
    int Wait(size_t tournament) const;
    // Seconds until the next tournament opens.
    int Left() const { return kOpen - Passed() % kOpen; }

private:
    int Passed() const;

    const std::chrono::steady_clock::time_point since_ = std::chrono::steady_clock::now();
};
