/*
 * Shows two pages: a board with the winners of the last rounds, and the list of the player's own
 * results. Both results_ and own_ run from the oldest to the newest, and the trimming, the
 * comparison of rounds and the order of the rows rely on that. Lists from the server come in
 * through SetInfo and AddResultHistoryList, and single results are added in between. Each change
 * of the board restarts a routine that redraws it in steps.
 */
#include "games/mini/sides/history.h"

#include "core/text/global_functions.h"
#include "core/text/tables/app.h"

namespace {

constexpr int kHeight = 600, kRow = 46;
constexpr const char* kTabs[] = {"history_chip_bt", "history_list_bt"};
constexpr Style::Type kCount = Style::Left({22, Style::kIvory, "bold"}), kRound = Style::Left({17, Style::kIvory}),
                      kDate = Style::Left({14, Color::Hex(0xA9C4B4)}),
                      kMoney = Style::Right({18, Style::kIvory, "bold"});

std::string Signed(int64_t money) {
    if (money == 0) return "0";
    const std::string color = money > 0 ? "[00ffa6]" : "[ff4a45]";
    return color + (money > 0 ? "+" : "-") + cGlobalFunctions::GetMoneyString(std::abs(money), nullptr, color);
}

}  // namespace

void HistoryPanel::Build() {
    BuildPlate(kHeight, "HISTORY");
    for (int i = 0; i < 2; ++i) {
        const float x = i ? 64 : -64;
        tabs_[i] = IconAt({x, 210}, kTabs[i], i ? CALL(OnDice) : CALL(OnTotal), {62, 66}, "Mini");
        Sprite* words = Image({x, 164}, "", {}, "Mini");
        InEveryLanguage([=] { words->SetSprite((i ? "MINE" : "ROUNDS") + GetMinigameLanguage()); });
        words->SetSize(154, 21);
        pages_[i] = Group({0, -66}, i ? "own" : "board");
    }
    NewHistoryMark = Image({88, 230}, "BADGE", {26, 29});
    EnableNewMark(false);
    BuildBoard();
    const auto in = In(pages_[1].get());
    rows_ = Group({})->Add<Rows>(Vec2{kWidth - 16, 440}, kRow, LTEXTUIIDX::MINIGAME_EMPTY_BETHISTORY);
    // The newest result is at the end of own_, so counting back from there puts it in the top row.
    rows_->Fill(0, [this](Row& row, int i) { Write(row, own_[own_.size() - 1 - i]); });
}

void HistoryPanel::BuildBoard() {
    const auto in = In(pages_[0].get());
    // With two sides each gets 138 of the width, and their columns begin at -138 and 0.
    const float apart = 276.f / static_cast<float>(kind_.sides.size());
    float x = -138;
    for (const BetPosition side : kind_.sides) {
        Image({x + 18, 192}, std::string("100_chip_") + SideName(side), {36, 36}, "Mini");
        counts_.push_back(Text({x + 42, 192}, static_cast<int>(apart) - 44, "0", kCount));
        x += apart;
    }
    for (int i = 0; i < kCells; ++i) {
        // Cell 0 lies at the lower left, and the cells go to the right and then up, so later
        // results stand higher.
        const Vec2 at{28.5f * static_cast<float>(i % kSide) - 128, 32 * static_cast<float>(i / kSide) - 148};
        AllHistory[i] = Image(at, "", {28, 28}, "Mini");
    }
}

void HistoryPanel::EnableWindow(bool bIsEnable) {
    SidePanel::EnableWindow(bIsEnable);
    if (bIsEnable) Turn(Config::getInt(kind_.historyPage) != 0);
}

void HistoryPanel::Turn(int page) {
    for (int i = 0; i < 2; ++i) {
        pages_[i]->SetActive(i == page);
        const std::string look = kTabs[i] + std::string(i == page ? "_on" : "");
        tabs_[i]->SetSprites(look, look, look, look);
    }
    Config::setInt(kind_.historyPage, page);
    // Turning to the rounds leaves the mark and lastBetSeen alone, since the player's own results
    // are on the other page.
    if (page == 0) return;
    Config::setInt(kind_.lastBetSeen, 1);
    EnableNewMark(false);
}

// If a round has ended while the server's answer was on its way, its result is kept.
void HistoryPanel::SetInfo(std::vector<MiniResult> results, const std::vector<int>& counts) {
    SetCount(counts);
    if (results.empty()) return;
    // If the server's list ends with round 118 and the board already has 119, then 119 is added
    // behind it.
    if (!results_.empty() && results_.back().round > results.back().round) results.push_back(results_.back());
    if (results.size() > kCells) results.erase(results.begin(), results.end() - kCells);
    results_ = std::move(results);
    Refresh();
}

void HistoryPanel::AddResult(const MiniResult& result) {
    if (results_.size() >= kCells) results_.erase(results_.begin());
    results_.push_back(result);
    Refresh();
    CountWin();
}

bool HistoryPanel::HaveHistoryOfNum(int64_t round) const {
    return std::ranges::any_of(results_, [=](const MiniResult& result) { return result.round == round; });
}

bool HistoryPanel::CheckLastHisSequence(int count) const {
    const int known = static_cast<int>(results_.size());
    // With 10 results and a count of 3, this compares index 9 with 8 and 8 with 7. If fewer
    // results are known than asked for, just those are checked, and with none the answer is false.
    for (int i = known - 1; i > std::max(known - count, 0); --i)
        if (results_[i - 1].round != results_[i].round - 1) return false;
    return known > 0;
}

void HistoryPanel::SetCount(const std::vector<int>& counts) {
    const char* unit = kind_.sides.size() == 2 ? "" : "%";
    // The caller has to give a count for each of the kind's sides, in the same order.
    for (size_t i = 0; i < counts_.size(); ++i) counts_[i]->SetText(std::to_string(counts[i]) + unit);
}

// Counts the wins of each side, for the snails in percent.
void HistoryPanel::CountWin() {
    std::vector<int> counts;
    for (const BetPosition side : kind_.sides) {
        const auto wins = static_cast<int>(std::ranges::count(results_, side, &MiniResult::winner));
        // Rounded down, so 1 win in 3 gives 33. AddResult stores its result before it calls this,
        // so the divisor is not 0.
        counts.push_back(kind_.sides.size() == 2 ? wins : 100 * wins / static_cast<int>(results_.size()));
    }
    SetCount(counts);
}

void HistoryPanel::Refresh() {
    // Two waves at once would draw over each other with different states of the board, so the
    // earlier one is stopped.
    changing_.Stop();
    changing_ = Start(ChangeAllHistory());
}

// Shows the results in a wave from the upper right corner.
Routine HistoryPanel::ChangeAllHistory() {
    const int latest = static_cast<int>(results_.size()) - 1;
    ShowCell(latest, true);
    for (int wave = 1; wave <= 2 * (kSide - 1); ++wave) {
        co_await Seconds(0.05);
        // The distance is counted in steps down and to the left from the upper right corner, and
        // each wave draws the cells at one distance.
        for (int i = 0; i < kCells; ++i)
            if (i != latest && 2 * (kSide - 1) - i / kSide - i % kSide == wave) ShowCell(i);
    }
}

void HistoryPanel::ShowCell(int cell, bool latest) {
    const bool known = cell < static_cast<int>(results_.size());
    const std::string side = known ? SideName(results_[cell].winner) : "";
    AllHistory[cell]->SetSprite(side.empty() ? "" : "100_chip_" + side + (latest ? "_new" : ""));
}

void HistoryPanel::AddResultHistoryList(const List<st00_BET_RESULT_HIS>& lHIS, int64_t running) {
    own_.assign(lHIS.rbegin(), lHIS.rend());
    // After the reversal the server's first entry is the last one here, so the round that is not
    // paid yet is looked for at the end.
    if (!own_.empty() && own_.back().stGAME_IDX == running) own_.pop_back();
    rows_->Refresh(own_.size());
}

void HistoryPanel::AddResultHistory(const st00_BET_RESULT_HIS& result) {
    // The server's list may have brought this round already; its entry is then replaced instead of
    // listed twice.
    const auto known = std::ranges::find(own_, result.stGAME_IDX, &st00_BET_RESULT_HIS::stGAME_IDX);
    if (known == own_.end())
        own_.push_back(result);
    else
        *known = result;
    rows_->Refresh(own_.size());
}

void HistoryPanel::Write(Row& row, const st00_BET_RESULT_HIS& result) const {
    const auto side = static_cast<BetPosition>(result.nWINTYPE);
    row.Image({-126, 0}, std::string("100_chip_") + SideName(side), {32, 32}, "Mini");
    row.Text({-102, 9}, 110, "#" + std::to_string(int64_t{result.stGAME_IDX}), kRound);
    row.Text({-102, -12}, 110, result.szDATE, kDate);
    row.Text({140, 0}, 130, Signed(result.stRESULT_MONEY), kMoney);
}
