#pragma once
#include "games/mini/sides/side_panel.h"
#include "ui/rows.h"

struct MiniBet {
    BetPosition side = BetPosition::NONE;
    std::string nick, time;
    int64_t money = 0;
    bool inPlay = true;
};

// Converts a bet from any of the server's messages.
template <class Bet>
MiniBet From(const Bet& bet) {
    const auto side = static_cast<BetPosition>(bet.nBETPOS);
    if constexpr (requires { bet.szTIME; })
        return {side, bet.szNICK, bet.szTIME, bet.stBETMONEY};
    else
        return {side, bet.szNICK, bet.szBETTIME, bet.stBETMONEY};
}

// The list of the round's bets. It scrolls to new bets, unless the player is reading older ones.
class BetListPanel : public SidePanel {
public:
    using SidePanel::SidePanel;

    void ClearList();
    // Adds a bet. It is shown by the next call of GridReposition.
    void AddItem(MiniBet bet) { bets_.push_back(std::move(bet)); }
    void GridReposition();
    const std::vector<MiniBet>& Bets() const { return bets_; }
    // Adds a made-up bet, to look at the list without a game.
    void TestAdd();
    void TestClear() { ClearList(); }

    void Build() override;

private:
    void CheckInBetting();
    void Write(Row& row, const MiniBet& bet) const;

    std::vector<MiniBet> bets_;
    Ref<Rows> rows_;
};
