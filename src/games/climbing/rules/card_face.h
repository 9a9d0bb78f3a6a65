#pragma once
#include <vector>

// A card as the rules see it, without its look.
struct CardFace {
    int No = 0;    // 1 ace … 13 king; 0 unknown
    int Type = 0;  // 1 to 4, in the game's order of suits, the lowest first; 0 unknown
    int Index() const { return (Type - 1) * 13 + No; }
    bool InDeck() const { return No >= 1 && No <= 13 && Type >= 1 && Type <= 4; }
    bool operator==(const CardFace&) const = default;
};
using CardList = std::vector<CardFace>;

// Cards that cost a penalty together, by their numbers in the deck.
struct HeldCards {
    int type = 0, multi = 0;
    std::vector<int> idxs;
};

// Ranks the ace as 14 and the two as 15, above the king. With `straight` or `twoDown` the two is 2.
struct RankOrder {
    bool twoDown = false;
    int operator()(const CardFace& card, bool straight = false) const {
        if (card.No == 1) return 14;
        if (card.No == 2) return straight || twoDown ? 2 : 15;
        return card.No;
    }
    // Compares the rank, and if that is equal the suit.
    bool Less(const CardFace& a, const CardFace& b) const {
        return (*this)(a) != (*this)(b) ? (*this)(a) < (*this)(b) : a.Type < b.Type;
    }
};
