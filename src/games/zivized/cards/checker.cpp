#include "games/zivized/cards/checker.h"

using enum PT_ZIVIZED;

bool CHECK_ZIVIZED_01::is_Regist(const CardList& cards) const {
    const PT_ZIVIZED mine = Check_pattern(cards), table{_nPattern};
    if (mine == PT_NULL) return false;
    // Apart from a higher single card, only four of a kind or better beats a single two.
    if (table == PT_SINGLE && _nNo == 2) return mine > PT_FULLHOUSE || (mine == PT_SINGLE && NumCheck(cards, mine));
    if (table == PT_NULL || mine == table) return NumCheck(cards, mine);
    return table >= PT_STRAIGHT && mine > table;
}

bool CHECK_ZIVIZED_01::NumCheck(const CardList& cards, PT_ZIVIZED pattern) const {
    const CardFace key = KeyCard(cards, pattern);
    if (pattern == PT_SINGLE && LastCardRule() && key != GetMostCard(ownHand())) return false;
    return BeatsTable(key, pattern == PT_FLUSH);
}
