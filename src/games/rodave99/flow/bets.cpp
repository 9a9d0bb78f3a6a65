/*
 * Books the money of a hand and has the seats and the pot show it. Antes and bets both pass
 * through Betting(), which adds to the player's sums, stores the new pot and calls ShowPot() to
 * split off the side money. CollectPlayerBetMoney() saves that side money before it clears the
 * bets in front of the seats. PayRank() then takes the wins out of the pot rank by rank, and
 * PayOut() sets the final balances.
 */
#include <algorithm>

#include "games/rodave99/bets/bet_manager.h"
#include "games/rodave99/bets/pot.h"
#include "games/rodave99/flow/hand_flow.h"
#include "games/rodave99/sound.h"
#include "games/rodave99/table/table_events.h"
#include "games/rodave99/table/table_state.h"
#include "games/table/seat/turn_light.h"

// The money of a hand: antes, bets, and who is paid from the pot.

namespace {

using enum BTN_IDX_RODAVE99;

constexpr float kFlight = 0.5f, kResult = 1.5f;

}  // namespace

// Takes the ante from all players who have not paid it yet.
void HandFlow_39::BlindBets() {
    const auto pays = [](const PlayerUI& seat) { return !seat.szID().empty() && !seat.user.IsBlindBet; };
    const auto ante = [](const PlayerUI& seat) {
        // A player who can't afford the ante pays what is left: with an ante of 100 and 60 in
        // hand, 60. A negative balance pays 0.
        return std::clamp<int64_t>(Rodave99().stAnte, 0, std::max<int64_t>(seat.user.HaveMoney, 0));
    };
    // Betting() replaces the pot instead of adding to it, so the full sum is needed before the
    // first call. With three antes of 100 and an empty pot, each call passes 300.
    int64_t pot = Rodave99()._potMoney;
    for (const auto& seat : PlayerUI::players)
        if (pays(*seat)) pot += ante(*seat);
    for (const auto& seat : PlayerUI::players) {
        if (!pays(*seat)) continue;
        const int64_t money = ante(*seat);
        seat->user.IsBlindBet = true;
        Betting(*seat, {BTN_RAISE, seat->user.HaveMoney - money, seat->user.Gapmoney - money, money, pot, true});
    }
}

// For players whose ante is already paid, this message only updates their money.
void HandFlow_39::_rec_BlindBet(const R_39_BLINDBET& antes) {
    for (const st39_BET_DATA& one : antes.lBLINDBET) {
        PlayerUI* seat = PlayerUI::BySerial(one.stUSER.nSERIAL);
        if (!seat) continue;
        const int64_t money = one.stHAVEMONEY.stHAVEMONEY, gap = one.stHAVEMONEY.stGAPMONEY, ante = one.stTOTALBETMONEY;
        // The exchange tests and sets the flag in one go, so an ante that BlindBets() or an
        // earlier message has booked isn't added to the pot again.
        if (std::exchange(seat->user.IsBlindBet, true))
            seat->UpdateUserMoney(money, gap);
        else
            Betting(*seat, {BTN_RAISE, money, gap, ante, Rodave99()._potMoney + ante, true});
    }
}

void HandFlow_39::_rec_Betting(const R_BETTING<39>& bet) {
    PlayerUI* seat = PlayerUI::BySerial(bet.stUSER.nSERIAL);
    if (!seat) return;
    // A bet may arrive while bones still fly. The rows are completed first, so that the seat acts
    // on a whole hand.
    FinishDeal();
    if (seat->IsMe()) {
        BetManager& bar = *BetManager::instance;
        if (bar.IsRaiseActive()) bar.BtnSet(BTN_RAISE, static_cast<int>(BTN_STATE::BTN_DISABLE), 0);
        bar.SetBookingBookOnoff(-1, false);
    }
    // The fold flag outranks the button number that comes with it.
    const auto button = bet.nISDIE == 1 ? BTN_FOLD : static_cast<BTN_IDX_RODAVE99>(bet.nBTNIDX.value);
    Betting(*seat, {button, bet.stMONEY, bet.stGAP_MONEY, bet.stBETMONEY, bet.stPOTMONEY, false});
}

void HandFlow_39::Betting(PlayerUI& seat, const Bet& bet) {
    // FrontBetMoeny holds the bets since the last collection, Paid those of the whole hand. The
    // former must grow before seat.Betting() and ShowPot(), which both read it.
    seat.user.FrontBetMoeny += bet.amount;
    seat.user.Paid += bet.amount;
    seat.UpdateUserMoney(bet.money, bet.gap);
    seat.Betting(bet.button, bet.amount, seat.user.FrontBetMoeny, kFlight, bet.isBlind);
    Rodave99()._potMoney = bet.pot;
    ShowPot(kFlight);
    OffAllTimer();
}

void HandFlow_39::ShowPot(float delay) {
    Rodave99State& table = Rodave99();
    const PlayerUI* me = PlayerUI::Me();
    table._sideMoney = 0;
    if (me && me->user.IsBlindBet && !me->user.IsFold) {
        std::vector<Bettor> others;
        for (const auto& seat : PlayerUI::players)
            if (!seat->IsMe()) others.push_back({seat->user.HaveMoney, seat->user.FrontBetMoeny});
        // SideMoney() sees only the bets since the last collection, so the earlier side money is
        // added. With a pot of 1000, 200 from before and 300 now, the side is 500; it can't exceed
        // the pot.
        table._sideMoney =
            std::min(table._potMoney, sideBefore_ + SideMoney({me->user.HaveMoney, me->user.FrontBetMoeny}, others));
    }
    // A side above 0 is only set where `me` exists, so the test on the left also guards the
    // pointer.
    table._isSideMoeny = table._sideMoney > 0 && me->user.HaveMoney <= 0;
    Pot_39::instance->SetPotmoney(delay, table._potMoney - table._sideMoney, table._isSideMoeny ? table._sideMoney : 0);
}

void HandFlow_39::_rec_BetBooking(const R_BET_BOOKING<39>& booking) {
    BetManager::instance->SetBookingBookOnoff(booking.nBTNIDX, booking.nISBOOKING == 1);
}

void HandFlow_39::CollectPlayerBetMoney() {
    // Saved before the bets are cleared, because ShowPot() can't work it out from them afterwards.
    // The value already includes the previous sideBefore_, so it is assigned, not added.
    sideBefore_ = Rodave99()._sideMoney;
    for (const auto& seat : PlayerUI::players) {
        seat->user.FrontBetMoeny = 0;
        seat->CollectBet(kFlight);
    }
}

void HandFlow_39::EndBetting() {
    const PlayerUI* me = PlayerUI::Me();
    BetManager::instance->EndBetting(me && !me->user.Handcard.empty());
}

// Turns off the clocks and the light that show whose turn it is.
void HandFlow_39::OffAllTimer() {
    TurnLight::Instance->Off();
    for (const auto& seat : PlayerUI::players) seat->SetTimer(0);
}

// Pays the players of one rank. A win of exactly the side pot's amount counts as the side pot.
void HandFlow_39::PayRank(int rank) {
    int64_t &pot = Rodave99()._potMoney, &side = Rodave99()._sideMoney;
    for (const auto& seat : PlayerUI::players) {
        Rodave99User& user = seat->user;
        Announce(WinShown{seat->Idx});
        if (user.WinMoney <= 0 || user.WinType != rank) continue;
        // Marks the win as paid. A second call for the same rank, as after a late result, then
        // takes nothing more from the pot.
        user.WinType = 0;
        pot -= user.WinMoney;
        if (side == user.WinMoney) side = 0;
        Announce(SOUNDIDX::GAME_BET);
        Announce(seat->IsMe() ? SOUNDIDX::RESULT_WIN : SOUNDIDX::RESULT_LOSE);
        Announce(PotWon{seat->Idx});
        seat->TakePot(user.WinMoney, kResult);
    }
    // A player without a win is shown the cost of the whole hand: an ante of 100 and bets of 300
    // give -400.
    if (PlayerUI* me = PlayerUI::Me(); me && me->user.WinMoney <= 0) me->ShowOutcome(-me->user.Paid);
    // The side can't be larger than what is left: a pot of 200 with a side of 500 becomes a side
    // of 200 and an empty main pot.
    side = std::clamp<int64_t>(pot, 0, side);
    Pot_39::instance->SetPotmoney(0, pot - side, side);
}

// The balances come from the values that _rec_GameResult() stored, not from adding up the wins
// shown on the way.
void HandFlow_39::PayOut() {
    for (const auto& seat : PlayerUI::players) {
        const Rodave99User& user = seat->user;
        Announce(WinShown{seat->Idx});
        if (user.WinMoney > 0) {
            Announce(SOUNDIDX::GAME_BET);
            seat->TakeResult(user.WinMoney, kResult);
        }
        if (user.ResultHaveMoney > 0) seat->UpdateUserMoney(user.ResultHaveMoney, user.ResultGapMoney);
    }
    Pot_39::instance->Hide();
}
