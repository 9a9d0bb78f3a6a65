#pragma once
#include "games/mini/sides/side_panel.h"
#include "ui/rows.h"

// The last rounds in full, a row for each: three dice with their total, or the snails as they came in. The latest one
// is lit.
class LastResults : public SidePanel {
public:
    using SidePanel::SidePanel;

    void ClearDiceHistory() { SetDiceInfo({}); }
    void AddDiceInfo();  // a place for the next one
    void SetDiceInfo(std::vector<MiniResult> results);

    void Build() override;

private:
    void Write(Row& row, const MiniResult& result, bool latest) const;

    std::vector<MiniResult> results_;
    Ref<Rows> rows_;
};
