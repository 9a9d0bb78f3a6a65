#pragma once
#include "games/table/seat/emoticon_seat.h"

class TableSeat;

// The dealer, who has no seat at this table. Emoticons that the dealer throws come from the middle of the table.
class Dealer_39 : public EmoticonSeat {
public:
    bool IsMe() const override { return false; }
    void Throw(const TableSeat& target, int emoIdx);
    void Build() override;
};
