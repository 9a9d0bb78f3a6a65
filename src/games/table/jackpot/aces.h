#pragma once
#include <array>

// Shows more aces with their jackpot faces the fuller the jackpot is: one from 80 percent on, and another one every 5
// percent. `suits` gives their order; `faces` is indexed by suit.
template <class Suit, size_t kSuits>
void SetJackpotAces(std::array<bool, kSuits>& faces, int percent, std::array<Suit, 4> suits) {
    int from = 80;
    for (const Suit suit : suits) {
        faces[static_cast<size_t>(suit)] = percent >= from;
        from += 5;
    }
}
