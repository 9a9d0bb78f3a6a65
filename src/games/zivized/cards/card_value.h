#pragma once
#include <vector>

enum class CARD_TYPE_ZIVIZED { _TY_NULL, _TY_DIA, _TY_CLOVER, _TY_HEART, _TY_SPADE };

// A card as the rules see it, apart from anything drawn. Each of the 52 exists once.
struct CardValue {
    int No = 0;    // 1 ace … 13 king; 0 face down
    int Type = 0;  // CARD_TYPE_ZIVIZED: a higher number is the higher suit
    int Index() const { return (Type - 1) * 13 + No; }
    bool operator==(const CardValue&) const = default;
};
using CardList = std::vector<CardValue>;

// Ace 14 and two 15 above the king. In a run a two is always 2; in two-down mode it is 2 everywhere.
struct RankOrder {
    bool twoDown = false;
    int operator()(const CardValue& card, bool straight = false) const {
        if (card.No == 1) return 14;
        if (card.No == 2) return straight || twoDown ? 2 : 15;
        return card.No;
    }
    // By rank, on equal rank by suit.
    bool Less(const CardValue& a, const CardValue& b) const {
        return (*this)(a) != (*this)(b) ? (*this)(a) < (*this)(b) : a.Type < b.Type;
    }
};
