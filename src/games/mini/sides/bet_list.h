#pragma once
#include "games/mini/sides/side_panel.h"
#include "ui/rows.h"

struct MiniBet {
    BetPosition side = BetPosition::NONE;
    std::string nick, time;
    int64_t money = 0;
    bool inPlay = true;
};

// However the server has sent it.
template <class Bet>
MiniBet From(const Bet& bet) {
    const auto side = static_cast<BetPosition>(bet.nBETPOS);
    if constexpr (requires { bet.szTIME; })
        return {side, bet.szNICK, bet.szTIME, bet.stBETMONEY};
    else
        return {side, bet.szNICK, bet.szBETTIME, bet.stBETMONEY};
}

// All bets of the round, the latest at the end. Whoever reads older ones is left alone; otherwise it follows the end.
class BetListPanel : public SidePanel {
public:
    using SidePanel::SidePanel;

    void ClearList();
    // Several come before one GridReposition, which shows them.
    void AddItem(MiniBet bet) { bets_.push_back(std::move(bet)); }
    void GridReposition();
    const std::vector<MiniBet>& Bets() const { return bets_; }
    // A row to look at, without a game.
    void TestAdd();
    void TestClear() { ClearList(); }

    void Build() override;

private:
    void CheckInBetting();
    void Write(Row& row, const MiniBet& bet) const;

    std::vector<MiniBet> bets_;
    Ref<Rows> rows_;
};
