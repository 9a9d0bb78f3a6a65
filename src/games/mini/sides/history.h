#pragma once
#include "games/mini/sides/side_panel.h"
#include "ui/rows.h"

// How the last hundred rounds ended, as a board that fills from below, and on another page what the player won or lost.
class HistoryPanel : public SidePanel {
public:
    using SidePanel::SidePanel;

    // All that the server knows. `counts` has a number for each side.
    void SetInfo(std::vector<MiniResult> results, const std::vector<int>& counts);
    void AddResult(const MiniResult& result);
    bool HaveHistoryOfNum(int64_t round) const;
    // No round is missing among the newest ones.
    bool CheckLastHisSequence(int count) const;
    const std::vector<MiniResult>& Historys() const { return results_; }  // the oldest first

    // The latest comes first; the round that still runs is left out.
    void AddResultHistoryList(const List<st00_BET_RESULT_HIS>& lHIS, int64_t running);
    // Says what the player has in that round.
    void AddResultHistory(const st00_BET_RESULT_HIS& result);
    const std::vector<st00_BET_RESULT_HIS>& ResultHistorys() const { return own_; }  // the oldest first

    // A bet has ended that the player did not see the end of.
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
