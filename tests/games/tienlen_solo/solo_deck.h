#pragma once
#include <fmt/format.h>

#include <sstream>

#include "games/climbing/rules/card_face.h"

// Cards are written like "10H 2D": a number or A J Q K, then the suit's first letter. The suits go from the lowest,
// spades, to the highest, hearts.
constexpr std::string_view kSoloSuits = "SCDH";

inline CardList SoloDeal(const std::string& text) {
    CardList cards;
    std::istringstream in(text);
    for (std::string word; in >> word;) {
        const size_t face = std::string_view("A JQK").find(word[0]);
        constexpr int kFaces[] = {1, 0, 11, 12, 13};
        cards.push_back({face == std::string_view::npos ? std::stoi(word) : kFaces[face],
                         static_cast<int>(kSoloSuits.find(word.back())) + 1});
    }
    return cards;
}

inline std::string Written(const CardList& cards) {
    constexpr std::string_view kFaces[] = {"?", "A", "2", "3", "4", "5", "6", "7", "8", "9", "10", "J", "Q", "K"};
    std::string text;
    for (const CardFace& card : cards)
        text += fmt::format("{}{}{}", text.empty() ? "" : " ", kFaces[card.No], kSoloSuits[card.Type - 1]);
    return text;
}
