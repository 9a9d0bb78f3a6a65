#pragma once
#include <array>

// The fuller the jackpot, the more aces take part in it: one from 80 percent on, and another one every five. `suits` in
// the order in which the game lets them in; by suit they show their jackpot faces.
template <class Suit, size_t kSuits>
void SetJackpotAces(std::array<bool, kSuits>& faces, int percent, std::array<Suit, 4> suits) {
    int from = 80;
    for (const Suit suit : suits) {
        faces[static_cast<size_t>(suit)] = percent >= from;
        from += 5;
    }
}
