/*
 * Places a player's seat on the screen and keeps its money and state. Server serials become places
 * relative to the own seat, which is place 0, and each seat enters itself under its place in the
 * lists that lookups use. A change of money is stored before the wait and shown after it.
 */
#include "games/susun/seats/player.h"

#include "games/susun/table_sounds.h"
#include "games/table/layers.h"
#include "games/table/seat/seats.h"
#include "games/table/table_events.h"

namespace {

TableSeat::Shape ShapeOf(int pos) {
    TableSeat::Shape shape{.at = Places_05::kSeat[pos], .slide = 0.5f, .emptyAlpha = 0.6f};
    if (pos == 0) return shape;  // players don't slide into the seat at the bottom
    shape.beyondEdge = {-300, 0};
    shape.outcome = Places_05::kMoney[pos] - Places_05::kSeat[pos];
    return shape;
}

}  // namespace

Player_05::Player_05(int pos) : WinningsSeat(ShapeOf(pos)), _nPos(pos) {}

int Player_05::FindIdxBySerial(int serial) {
    const int seats = Susun().nMaxPeople, own = Susun().nMySerial;
    if (serial < 0 || serial >= seats || own < 0 || own >= seats) return -1;
    // With four seats and own serial 2, serial 1 gives (1 + 4 - 2) % 4 = 3. Adding the seats keeps
    // the sum from going negative.
    return (serial + seats - own) % seats;
}

Player_05* Player_05::FindBySerial(int serial) {
    const int pos = FindIdxBySerial(serial);
    return pos < 0 ? nullptr : players[pos].get();
}

void Player_05::Build() {
    players[_nPos] = this;
    Seats::Set(_nPos, this);
    BuildPlayer();
    BuildMarks();
    BuildSigns();
}

void Player_05::TakeSeat(const SeatedPlayer& player) {
    WinningsSeat::TakeSeat(player);
    // A roll that still waits belongs to the player before and must not write on the new one's
    // plate.
    balance_.Stop();
    ShowWho(!player.hidden);
    if (player.hidden) Announce(ChatAllowed{false});
}

void Player_05::PlayerStateSetting(int state) {
    if (state == static_cast<int>(USERSTATE::US_NONE) || state == static_cast<int>(USERSTATE::US_OBSERVER)) PlayerOut();
}

void Player_05::PlayerOut() {
    TableSeat::PlayerOut();
    if (!szID().empty()) MoveUserPanel(false);
    IsPlay = false;
    CardManager_05::Instance->FakeMoves(_nPos, false);
}

void Player_05::UserMoneySet(const stUSERMONEY& money, TimeContainer wait, float RollingTime) {
    SetGapMoney(money.stGAPMONEY);
    balance_.Stop();
    balance_ = Start(Roll(money, std::move(wait), RollingTime));
}

Routine Player_05::Roll(stUSERMONEY money, TimeContainer wait, float time) {
    // Since l_Money already holds the new amount during the wait, a roll that replaces this one
    // starts from it.
    const int64_t before = std::exchange(l_Money, int64_t{money.stHAVEMONEY});
    co_await Delay(wait);
    if (Susun().gStep > GAME_STEP_05::IS_RESULT_3_WAIT && before != l_Money)
        Announce(SOUNDIDX_05::GS_READY_MONEY_ROLLING);
    MoneyEff(before, l_Money, time);
}
