#pragma once
#include "games/mini/sides/side_panel.h"
#include "ui/rows.h"

struct MiniBet {
    BetPosition side = BetPosition::NONE;
    std::string nick, time;
    int64_t money = 0;
    bool inPlay = true;
};

// All bets of the round, the latest at the end. Whoever reads older ones is left alone; otherwise it follows the end.
class BetListPanel : public SidePanel {
public:
    using SidePanel::SidePanel;

    void ClearList();
    // Several come before one GridReposition, which shows them.
    void AddItem(MiniBet bet) { bets_.push_back(std::move(bet)); }
    void GridReposition();
    const std::vector<MiniBet>& Bets() const { return bets_; }

    void Build() override;

private:
    void CheckInBetting();
    void Write(Row& row, const MiniBet& bet) const;

    std::vector<MiniBet> bets_;
    Ref<Rows> rows_;
};
