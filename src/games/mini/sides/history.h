#pragma once
#include "games/mini/sides/side_panel.h"
#include "ui/rows.h"

// The history on two pages: a board of how the last hundred rounds ended, and a list of what the player won or lost.
class HistoryPanel : public SidePanel {
public:
    using SidePanel::SidePanel;

    // Takes over the server's results. `counts` has the wins of each side, for the snails in percent.
    void SetInfo(std::vector<MiniResult> results, const std::vector<int>& counts);
    void AddResult(const MiniResult& result);
    bool HaveHistoryOfNum(int64_t round) const;
    // Whether the newest known rounds, at most `count`, follow each other without a gap. False if none is known.
    bool CheckLastHisSequence(int count) const;
    const std::vector<MiniResult>& Historys() const { return results_; }  // the oldest first

    // Takes over the player's own results. `lHIS` begins with the latest; the round `running` is left out.
    void AddResultHistoryList(const List<st00_BET_RESULT_HIS>& lHIS, int64_t running);
    // Adds the player's result of a round, or replaces it.
    void AddResultHistory(const st00_BET_RESULT_HIS& result);
    const std::vector<st00_BET_RESULT_HIS>& ResultHistorys() const { return own_; }  // the oldest first

    // Shows or hides the mark for a bet that ended while the player was not watching.
    void EnableNewMark(bool bEnable) { NewHistoryMark->object->SetActive(bEnable); }

    void EnableWindow(bool bIsEnable) override;
    void OnTotal() { Turn(0); }
    void OnDice() { Turn(1); }
    void Build() override;

private:
    static constexpr int kSide = 10, kCells = kSide * kSide;
    void BuildBoard();
    void Turn(int page);
    void SetCount(const std::vector<int>& counts);
    void CountWin();
    void Refresh();
    Routine ChangeAllHistory();
    void ShowCell(int cell, bool latest = false);
    void Write(Row& row, const st00_BET_RESULT_HIS& result) const;

    std::vector<MiniResult> results_;
    std::vector<st00_BET_RESULT_HIS> own_;
    std::array<Ref<Sprite>, kCells> AllHistory;
    std::vector<Ref<Label>> counts_;
    std::array<Ref<Button>, 2> tabs_;
    std::array<Ref<Object>, 2> pages_;
    Ref<Rows> rows_;
    Ref<Sprite> NewHistoryMark;
    Running changing_;
};
