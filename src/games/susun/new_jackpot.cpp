/*
 * Plays the jackpot plate's two scenes as coroutines that first wait for an earlier one, if it is
 * passed in. Opening resets the plate and brings it in; a win sends it out, hides the pad and lets
 * the dragon celebrate before the money replaces the icon.
 */
#include "games/susun/new_jackpot.h"

#include "ui/anim/cc.h"

void NewJackpot::ShowIcon(bool won) {
    sprSmailJac->object->SetActive(!won);
    sprSmailJacMoney->object->SetActive(won);
}

Routine NewJackpot::Open(Running before, float aniTime, float moveTime) {
    constexpr float kAppear = 0.3f;
    if (before) co_await before;
    SetJackpotToDefault();
    ShowIcon(false);
    ShowPad(false);
    if (aniTime > 0) co_await dragon_->Appear();
    ShowPad(true);
    NumberSet(0, aniTime > 0 ? 1 : 0);
    if (aniTime > 0) co_await Travel({}, {0, 0.5f}, StartSmallPos->Position(), moveTime, kAppear, true);
    BringTo(holder_, moveTime);
}

// The amount on the plate counts up only if it has changed.
Routine NewJackpot::Win(Running before, Won won) {
    constexpr float kFade = 0.25f;
    if (before) co_await before;
    if (std::exchange(StMoney, won.money) != won.money) NumberSet(0, 2 * won.moveTime);
    // The count takes two of these three move times, so a new amount stands still for one before
    // the plate leaves.
    co_await Seconds(3 * won.moveTime);
    co_await Travel(StartSmallPos->Position(), {1, 0.5f}, {}, won.moveTime, won.moveTime, false);
    ShowPad(false);
    Announce(TableCue::kJackpotWon);
    const TableSeat* winner = Seats::ByID(won.id);
    dragon_->Honour(winner);
    co_await dragon_->Celebrate(won.money, won.aniTime, winner && winner->IsMe());
    ShowIcon(true);
    co_await CC::AlphaTween(sprSmailJacMoney, 0, 1, kFade);
}
