#pragma once
#include <sstream>

#include "games/climbing/rules/card_face.h"

// Returns the cards of a text like "10H 2D": a number or A J Q K, then the first letter of the suit.
inline CardList Deal(const std::string& text) {
    CardList cards;
    std::istringstream in(text);
    for (std::string word; in >> word;) {
        const size_t face = std::string("AJQK").find(word[0]);
        constexpr int kFaces[] = {1, 11, 12, 13};
        cards.push_back({face == std::string::npos ? std::stoi(word) : kFaces[face],
                         static_cast<int>(std::string("DCHS").find(word.back())) + 1});
    }
    return cards;
}
