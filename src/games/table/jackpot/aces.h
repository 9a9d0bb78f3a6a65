#pragma once
#include <array>

// Sets which aces get their jackpot faces: the first of `suits` when the jackpot is 80 percent full, and another one
// every 5 percent. `faces` is indexed by suit.
template <class Suit, size_t kSuits>
void SetJackpotAces(std::array<bool, kSuits>& faces, int percent, std::array<Suit, 4> suits) {
    int from = 80;
    for (const Suit suit : suits) {
        faces[static_cast<size_t>(suit)] = percent >= from;
        from += 5;
    }
}
