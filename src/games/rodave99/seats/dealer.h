#pragma once
#include "games/table/seat/emoticon_seat.h"

class TableSeat;

// The server's dealer, not the player with the dealer's button. Throws emoticons from the middle of the table.
class Dealer_39 : public EmoticonSeat {
public:
    bool IsMe() const override { return false; }
    void Throw(const TableSeat& target, int emoIdx);
    void Build() override;
};
