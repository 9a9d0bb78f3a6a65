#pragma once
#include "games/table/seat/table_seat.h"

// Formats what a player won or lost: "+1,200G", "-2G 50S". Large amounts have no silver.
std::string SignedMoney(int64_t money);

// A seat that also knows what its player won or lost since coming to the table. A tap on the name shows it.
class WinningsSeat : public TableSeat {
public:
    using TableSeat::TableSeat;

    int64_t l_HistoryMoney = 0;

    void TakeSeat(const SeatedPlayer& player) override;
    void SetGapMoney(int64_t gap);
    // Returns the signed amount with colour marks: a golden G, a silver S, and the rest orange.
    static std::string GetMoneyString(int64_t gap);
    // Shows or hides the player's name and money.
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
    Ref<Label> waits_;  // shown while ShowWho hides the name
};
