/*
 * Moves the jackpot between seats and runs the shows for opening and winning it. New shows receive
 * the running one from showing_ and wait for it, so they play one after another in the order of
 * the calls. StartJackpotPos skips this queue and acts at once.
 */
#include "games/domino/ui/jackpot.h"

#include "games/domino/seats/player.h"

void Jackpot_37::Build() {
    Instance = this;
    dragon_ = ADD(DragonShow, object);
}

void Jackpot_37::TakeAway() {
    for (const auto& player : Player_37::players) player->DropJackpot();
}

void Jackpot_37::GiveTo(int seat, float moveTime, int64_t money) {
    Player_37* holder = Player_37::FindBySerial(seat);
    // Leaves before TakeAway, so an unknown seat doesn't cost the present holder the jackpot.
    if (!holder) return;
    TakeAway();
    Announce(TableCue::kJackpotMarkMoves);
    holder->HoldJackpot(moveTime, money);
}

void Jackpot_37::StartJackpotPos(float moveTime, int to, int64_t money) { GiveTo(to, moveTime, money); }

void Jackpot_37::SetJackpotOpen(float aniTime, int64_t money, float moveTime, int to) {
    showing_ = Start(Open(showing_, aniTime, money, moveTime, to));
}

Routine Jackpot_37::Open(Running before, float aniTime, int64_t money, float moveTime, int to) {
    if (before) co_await before;
    // The time just decides whether the dragon appears; 0 hands the jackpot over without it.
    if (aniTime > 0) co_await dragon_->Appear();
    GiveTo(to, moveTime, money);
}

void Jackpot_37::SetResultJackpot(const Won& won) { showing_ = Start(Win(showing_, won)); }

Routine Jackpot_37::Win(Running before, Won won) {
    // Makes the dances last a little longer than won.dance.
    constexpr float kPictures = 14;
    if (before) co_await before;
    Announce(TableCue::kJackpotWon);
    const Ref<Player_37> winner = Player_37::FindBySerial(won.seat);
    dragon_->Honour(winner.get());
    co_await Seconds(won.start);
    co_await dragon_->OpenBar(won.jackpot, won.bar);
    // The winner's seat may have no player; the dragon's show then goes on without the seat's
    // figures.
    if (winner) {
        winner->ShowOutcome(won.result, {}, won.roll);
        winner->UserMoneySet(won.money, won.roll);
        if (winner->IsMe()) winner->SetGapMoney(won.gap);
    }
    co_await dragon_->Count(won.jackpot, won.roll, winner && winner->IsMe());
    TakeAway();
    co_await dragon_->Dance(won.dance / kPictures, won.hide);
}
