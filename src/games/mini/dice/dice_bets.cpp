/*
 * Sends the player's bets to the server and books its answers. Bet() takes the stake from the pad,
 * fixes the side in MyBetPos and notes the amount as sent on that BetSide. BetInfo and BetChange
 * then bring in the server's figures, and RefuseUnanswered takes back what got no answer.
 */
#include "games/mini/dice/game_main_taixiu.h"

// The player's bets on the dice, and the list of all bets.

Vec2 GameMain_TaiXiu::PlaceOf(BetPosition side) const { return SideOf(side).object->LocalPosition() + Vec3{0, 8}; }

// Within a round a player can bet on one side only.
void GameMain_TaiXiu::Bet(BetPosition side) {
    if (!bBet) return;
    if (!pad->IsOpen()) return OnOpenBtn();
    // The stake is cut to what is available: with 50,000 on the pad and 30,000 available, 30,000
    // is sent.
    const int64_t bet = std::min(pad->NowBet, Available());
    if (bet <= 0) return pad->PointOut();
    if (MyBetPos != BetPosition::NONE && MyBetPos != side) return;
    MyBetPos = side;
    BetSide& mine = SideOf(side);
    ThrowCoins(mine.object->LocalPosition() + Vec3{0, -54});
    SessionRequests::req_TaiXiuBet(Nick, static_cast<int>(side), bet, mine.MyBetBookMoney, std::to_string(gameNum));
    mine.Send(bet);
    mine.Flash();
    pad->ClearBet();
    // Betting stays open, but MyBetPos is set now, so this locks the other side and stops the
    // blinking.
    EnableBet(true);
    Sound("Chips");
}

void GameMain_TaiXiu::CheckGoldOK() {
    checkPopup_->EnablePopup(false);
    if (MyBetPos != BetPosition::NONE) Bet(MyBetPos);
}

void GameMain_TaiXiu::CheckGoldCancel() {
    checkPopup_->EnablePopup(false);
    pad->ClearBet();
    // NONE is tested first because SideOf() returns high_ for everything except TAI.
    if (MyBetPos != BetPosition::NONE && !SideOf(MyBetPos).HasBet()) MyBetPos = BetPosition::NONE;
    EnableBet(bBet);
}

// Gives back unanswered bets, because the server doesn't answer a bet that it refuses.
void GameMain_TaiXiu::RefuseUnanswered() {
    if (Unanswered() == 0) return;
    for (const BetPosition side : kind_.sides) SideOf(side).Refuse();
    if (!SideOf(MyBetPos).HasBet()) MyBetPos = BetPosition::NONE;
    TellRefused();
}

void GameMain_TaiXiu::BetInfo(const R_00_DS_BET& news) {
    const MiniBet bet = From(news.stBET);
    if (!kind_.Has(bet.side)) return;
    MyBetPos = bet.side;
    SideOf(bet.side).Take(bet.money, news.stBET.stBOOKING_BET);
    BetTaken(bet);
}

void GameMain_TaiXiu::BetChange(const R_00_DS_BETCHANGE& news) {
    const auto side = static_cast<BetPosition>(news.stBET.nBETPOS);
    if (news.stBET.szNICK != Nick || !kind_.Has(side)) return;
    MyBetPos = side;
    SideOf(side).Change(news.stBET.stBETMONEY, news.stBET.stBOOKING_BET);
}

void GameMain_TaiXiu::HearBetList(const R_00_DS_BETLIST& news) {
    for (const MiniBet& bet : SetBetList(news.lLIST)) SideOf(bet.side).Know(bet.nick);
}
