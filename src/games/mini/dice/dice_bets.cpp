#include "games/mini/dice/game_main_taixiu.h"

// The bets at the dice: the player's own, those of the others, and the list of them all.

namespace {

MiniBet From(const st00_DS_BET& bet) {
    return {static_cast<BetPosition>(bet.nBETPOS), bet.szNICK, bet.szBETTIME, bet.stBETMONEY};
}

bool IsSide(BetPosition side) { return side == BetPosition::TAI || side == BetPosition::XIU; }

}  // namespace

Vec2 GameMain_TaiXiu::PlaceOf(BetPosition side) const { return SideOf(side).object->LocalPosition() + Vec3{0, 44}; }

// Within a round a player bets on one side only. His bet counts once the server has taken it.
void GameMain_TaiXiu::Bet(BetPosition side) {
    if (!bBet) return;
    if (!pad->IsOpen()) return OnOpenBtn();
    const int64_t bet = std::min(pad->NowBet, Available());
    if (bet <= 0 || (MyBetPos != BetPosition::NONE && MyBetPos != side)) return;
    MyBetPos = side;
    BetSide& mine = SideOf(side);
    BetSent(bet, mine.object->LocalPosition() + Vec3{0, -54});
    SessionRequests::req_TaiXiuBet(Nick, static_cast<int>(side), bet, mine.MyBetBookMoney, std::to_string(gameNum));
    mine.Send(bet);
    mine.Flash();
    pad->ClearBet();
    EnableBet(true);
    Sound("Chips");
}

void GameMain_TaiXiu::BetInfo(const R_00_DS_BET& news) {
    MiniBet bet = From(news.stBET);
    if (!IsSide(bet.side)) return;
    MyBetPos = bet.side;
    BetTaken(bet.money);
    BetSide& mine = SideOf(bet.side);
    mine.AddBet(bet.nick, bet.money);
    mine.Take(bet.money, news.stBET.stBOOKING_BET);
    betList->AddItem(std::move(bet));
    betList->GridReposition();
}

void GameMain_TaiXiu::BetChange(const R_00_DS_BETCHANGE& news) {
    const auto side = static_cast<BetPosition>(news.stBET.nBETPOS);
    if (news.stBET.szNICK != Nick || !IsSide(side)) return;
    MyBetPos = side;
    SideOf(side).Change(news.stBET.stBETMONEY, news.stBET.stBOOKING_BET);
}

void GameMain_TaiXiu::OtherBetInfo(const R_00_DS_OTHERBET& news) {
    for (const st00_DS_BET& one : news.lBET) {
        const MiniBet bet = From(one);
        if (bet.nick == Nick || !IsSide(bet.side)) continue;
        betList->AddItem(bet);
        if (bOpen && bTime)
            flying->Add(bet);
        else
            CountBet(bet);
    }
    betList->GridReposition();
}

void GameMain_TaiXiu::SetBetList(const R_00_DS_BETLIST& news) {
    betList->ClearList();
    for (const st00_DS_BETLIST& one : news.lLIST) {
        const auto side = static_cast<BetPosition>(one.nBETPOS);
        if (!IsSide(side)) continue;
        betList->AddItem({side, one.szNICK, one.szTIME, one.stBETMONEY});
        SideOf(side).Know(one.szNICK);
    }
    betList->GridReposition();
}
