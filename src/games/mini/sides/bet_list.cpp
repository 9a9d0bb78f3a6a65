/*
 * Lists the bets of a round and marks those that are in play. AddItem just stores a bet;
 * GridReposition has to follow, which works out the marks and then refreshes the rows, whose
 * writer reads bets_ by index. It also decides whether the list scrolls to its end.
 */
#include "games/mini/sides/bet_list.h"

#include "core/text/global_functions.h"
#include "core/text/tables/app.h"

namespace {

constexpr int kHeight = 346, kRow = 40, kRows = 7;
constexpr Style::Type kNick = Style::Left({18, Style::kIvory}), kTime = Style::Left({14, Color::Hex(0xA9C4B4)}),
                      kMoney = Style::Right({18, Style::kGold, "bold"});

std::string AmountOf(const MiniBet& bet) {
    const int64_t gold = bet.money / 100;
    const bool dice = bet.side == BetPosition::TAI || bet.side == BetPosition::XIU;
    // On the dice, 2,500,000 gold becomes 2,500K G, and what is below a thousand is cut off.
    return dice && gold > 1'000'000 ? cGlobalFunctions::GetSeptString(gold / 1'000) + "K G"
                                    : cGlobalFunctions::GetSeptString(gold) + "G";
}

}  // namespace

void BetListPanel::Build() {
    BuildPlate(kHeight, "BETS");
    rows_ = Group({0, -18})->Add<Rows>(Vec2{kWidth - 16, kRow * kRows}, kRow, LTEXTUIIDX::MINIGAME_EMPTY_BETLIST);
    rows_->Fill(0, [this](Row& row, int i) { Write(row, bets_[i]); });
}

void BetListPanel::ClearList() {
    bets_.clear();
    GridReposition();
}

void BetListPanel::TestAdd() {
    AddItem({BetPosition::TAI, "ncik", "testTime", 100, false});
    GridReposition();
}

void BetListPanel::GridReposition() {
    ScrollView& list = *rows_->List();
    // Has to be computed before the refresh changes the list. With 14 rows and a BarSize of 0.5, 7
    // rows are out of view; at an Amount of 0.9 about 0.7 of a row lies below, so the list
    // follows.
    const float rowsBelow = (1 - list.Amount()) * (1 / list.BarSize() - 1) * kRows;
    CheckInBetting();
    rows_->Refresh(bets_.size());
    if (rowsBelow < 1) list.SetAmount(bets_.size() > kRows ? 1 : 0);
}

// Marks which bets are in play. For the dice, a bet is in play if the other side still has money against it. For the
// snails every bet is, because the bank pays.
void BetListPanel::CheckInBetting() {
    if (kind_.sides.size() != 2) return;
    std::map<BetPosition, int64_t> left;
    for (const MiniBet& bet : bets_) left[bet.side] = WithBet(left[bet.side], bet.money);
    for (MiniBet& bet : bets_) {
        // Earlier bets are served first. With 100 on XIU, a first TAI bet of 100 uses it up, and a
        // second one is not in play. A bet that is covered just in part counts as in play.
        int64_t& against = left[bet.side == BetPosition::TAI ? BetPosition::XIU : BetPosition::TAI];
        bet.inPlay = against > 0;
        if (bet.inPlay) against = WithBet(against, -bet.money);
    }
}

void BetListPanel::Write(Row& row, const MiniBet& bet) const {
    if (bet.nick == Nick) row.Image({}, "PLATE_ROW_ON", {kWidth - 18, kRow - 2})->SetAlpha(0.2f);
    row.Image({-128, 0}, std::string("mini_chip_") + SideName(bet.side), {26, 26}, "Mini");
    row.Text({-108, 8}, 124, bet.nick, kNick);
    row.Text({-108, -10}, 124, bet.time, kTime);
    row.Text({116, 0}, 96, AmountOf(bet), kMoney);
    row.Image({132, 0}, bet.inPlay ? "GLYPH_CHECK" : "GLYPH_CLOCK", {18, 18})->SetAlpha(bet.inPlay ? 1 : 0.6f);
}
