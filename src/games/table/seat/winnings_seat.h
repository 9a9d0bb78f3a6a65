#pragma once
#include "games/table/seat/table_seat.h"

// What somebody won or lost: "+1,200G", "-2G 50S". Silver is left out of large amounts.
std::string SignedMoney(int64_t money);

// A seat that also knows what its player won or lost since he came: a tap on his name shows it there, and the next one
// his name again.
class WinningsSeat : public TableSeat {
public:
    using TableSeat::TableSeat;

    int64_t l_HistoryMoney = 0;

    void TakeSeat(const SeatedPlayer& player) override;
    void SetGapMoney(int64_t gap);
    // The signed amount, gold and silver in their colours.
    static std::string GetMoneyString(int64_t gap);
    // In a tournament nobody sees the name and money of who waits for its next round.
    void ShowWho(bool on);
    void OnClickGapMoneyNick() { ShowGap(false); }
    void OnClickGapMoneyHistory() { ShowGap(true); }

protected:
    void BuildPlayer();
    void BuildSigns();

private:
    void ShowGap(bool on);
    void OnName() { lbHistoryMoney->object->ActiveSelf() ? OnClickGapMoneyNick() : OnClickGapMoneyHistory(); }

    bool known_ = true;
    FIELD(Label, lbHistoryMoney);
    Ref<Label> waits_;  // says so in place of his name
};
