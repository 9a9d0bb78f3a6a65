#pragma once
#include <sstream>
#include <string>
#include <vector>

// Turns cards that are written like "AD 10C KS" into their numbers in the deck.
inline std::vector<int> Deck(const std::string& cards) {
    std::vector<int> all;
    std::istringstream words(cards);
    for (std::string card; words >> card;) {
        const std::string number = card.substr(0, card.size() - 1);
        const std::string letters = "A234567891JQK";  // the 1 stands for 10
        const auto no = static_cast<int>(letters.find(number[0]));
        all.push_back(static_cast<int>(std::string("DCHS").find(card.back())) * 13 + no + 1);
    }
    return all;
}
