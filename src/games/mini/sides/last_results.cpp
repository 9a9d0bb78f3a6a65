/*
 * Keeps a list of rounds and draws one row for each, with pictures chosen from the round's three
 * parts. Every change ends in SetDiceInfo, which stores the list before it refreshes the rows,
 * because Write reads the results by index. Build has to run first, since it creates the rows.
 */
#include "games/mini/sides/last_results.h"

#include "core/text/tables/app.h"

namespace {
constexpr int kHeight = 600, kRow = 53;
constexpr Style::Type kTotal{22, Style::kIvory, "bold"};
}  // namespace

void LastResults::Build() {
    BuildPlate(kHeight, "HISTORY");
    rows_ = Group({0, -26})->Add<Rows>(Vec2{kWidth - 16, kHeight - 70}, kRow, LTEXTUIIDX::MINIGAME_EMPTY_BETHISTORY);
    // The highest index counts as the latest round, so of five results the one at index 4 is
    // marked.
    rows_->Fill(0, [this](Row& row, int i) { Write(row, results_[i], i + 1 == std::ssize(results_)); });
}

void LastResults::AddDiceInfo() {
    results_.push_back({0, kind_.sides.front(), 3, {1, 1, 1}});
    SetDiceInfo(std::move(results_));
}

void LastResults::SetDiceInfo(std::vector<MiniResult> results) {
    results_ = std::move(results);
    rows_->Refresh(results_.size());
}

void LastResults::Write(Row& row, const MiniResult& result, bool latest) const {
    if (latest) row.Image({}, "PLATE_ROW_ON", {kWidth - 18, kRow - 4})->SetAlpha(0.4f);
    const bool dice = kind_.Has(BetPosition::TAI);
    for (int i = 0; i < 3; ++i) {
        const int part = result.parts[i];
        // A part is the number of a die's face in a dice game, so 4 gives "dice_4", and the number
        // of a side in a race.
        const std::string picture =
            dice ? "dice_" + std::to_string(part) : std::string("100_chip_") + SideName(static_cast<BetPosition>(part));
        row.Image({-112 + 52 * static_cast<float>(i), 0}, picture, {42, 42}, "Mini");
    }
    if (!dice) return;
    row.Image({104, 0}, std::string("mini_chip_") + SideName(result.winner), {42, 42}, "Mini");
    row.Text({104, 0}, 40, std::to_string(result.total), kTotal);
}
