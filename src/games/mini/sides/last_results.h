#pragma once
#include "games/mini/sides/side_panel.h"
#include "ui/rows.h"

// The last rounds, one in each row: three dice with their total, or the snails in the order in which they finished. The
// app doesn't use it today.
class LastResults : public SidePanel {
public:
    using SidePanel::SidePanel;

    void ClearDiceHistory() { SetDiceInfo({}); }
    void AddDiceInfo();  // adds a made-up round of three ones
    void SetDiceInfo(std::vector<MiniResult> results);

    void Build() override;

private:
    void Write(Row& row, const MiniResult& result, bool latest) const;

    std::vector<MiniResult> results_;
    Ref<Rows> rows_;
};
