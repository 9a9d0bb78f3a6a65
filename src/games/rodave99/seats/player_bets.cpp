/*
 * Keeps the amount in front of a seat in total_ and sends chips between the seat, its bet place
 * and the pot. Betting() and TakePot() change total_ at once, but leave it to ShowBet() to redraw
 * the pad when the chips have landed. CollectBet() and TakeResult() set total_ to 0 and hide the
 * pad before their chips leave. A landing that comes after that finds 0 and keeps the pad hidden
 * instead of showing an old amount.
 */
#include "core/text/global_functions.h"
#include "core/text/tables/holdem.h"
#include "games/rodave99/bets/chips.h"
#include "games/rodave99/bones/position_manager.h"
#include "games/rodave99/seats/player_ui.h"
#include "games/rodave99/sound.h"

// The money that a player bets and wins.

namespace {

using enum BTN_IDX_RODAVE99;

constexpr const char* kPad = "PAD_BET";

struct Sign {
    const char* sprite;
    LTEXTHOLDEMIDX words;
};
// Every button other than fold, check and call gets the raise sign.
Sign SignOf(BTN_IDX_RODAVE99 button) {
    using enum LTEXTHOLDEMIDX;
    if (button == BTN_FOLD) return {"FOLD", T_BET_BTN_FOLD};
    if (button == BTN_CHECK) return {"CHECK", T_BET_BTN_CHECK};
    if (button == BTN_CALL) return {"CALL", T_BET_BTN_CALL};
    return {"RAISE", T_BET_BTN_RAISE};
}

}  // namespace

void PlayerUI::UpdateUserMoney(int64_t money, int64_t gap) {
    constexpr float kCount = 0.5f;
    user.HaveMoney = money;
    user.Gapmoney = gap;
    if (money != l_Money) MoneyEff(l_Money, money, kCount);
    ShowGapMoney();
}

void PlayerUI::BookJackpot(int64_t money, int64_t gap) {
    user.HaveMoney = money;
    user.Gapmoney = gap;
}

// The outcome is the winnings less the stakes plus the jackpot: 500 won, 200 paid and a jackpot of
// 1000 show 1300. ShowGapMoney() draws user.Gapmoney, which BookJackpot() stores without drawing
// it.
void PlayerUI::AddJackpotResult(int64_t addMoney, float time) {
    ShowGapMoney();
    ShowOutcome(user.WinMoney - user.Paid + addMoney, "", time);
}

void PlayerUI::ShowGapMoney() {
    constexpr Color kLost{1, 0.42f, 0.42f}, kWon{0.39f, 0.96f, 0.98f};
    // INT64_MIN has no positive counterpart, and std::abs() of it would overflow, so the amount
    // stops at -INT64_MAX. The sign and the colour still come from the gap itself: -250 shows a
    // minus and 250 in kLost.
    const int64_t gap = user.Gapmoney, amount = std::max(gap, -INT64_MAX);
    lbGapMoney->SetText((gap < 0 ? "-" : "") + cGlobalFunctions::GetMoneyImageString(std::abs(amount), false));
    lbGapMoney->SetColor(gap < 0 ? kLost : gap > 0 ? kWon : Color{});
}

// A blind bet gets no sign and no voice, but its chips fly like those of other bets.
void PlayerUI::Betting(BTN_IDX_RODAVE99 button, int64_t amount, int64_t total, float seconds, bool isBlind) {
    sprBetBG->SetActive(!isBlind);
    if (!isBlind) {
        ShowSign(button);
        Announce(BetVoice{button, nSex});
    }
    // Returns before total_ changes, so what a folding player has already bet stays in front of
    // the seat until CollectBet().
    if (button == BTN_FOLD) return FoldEff();
    total_ = total;
    // The total is already stored here. A check, with an amount of 0, therefore moves no chips and
    // makes no sound.
    if (amount <= 0) return;
    Announce(SOUNDIDX::GAME_BET);
    const Vec2 own = PositionManager::GetMoneyPos(Pos);
    // The flight carries the new chips, while ShowBet() shows the whole total: a bet of 100 that
    // raises the total to 300 flies as 100 and lands as 300.
    PadFlights::Instance->Fly(kPad, amount, own, PositionManager::GetBetMoneyPos(Pos), seconds, CALL(ShowBet));
    GoldFlights::Instance->Fly(amount, own, PositionManager::kPotGold, seconds);
}

void PlayerUI::ShowSign(BTN_IDX_RODAVE99 button) {
    const Sign sign = SignOf(button);
    sprBetBG->SetActive(true);
    sign_->SetSprite(sign.sprite);
    signWords_->SetText(TextOf(sign.words));
}

// Shows the bet or the winnings in front of the seat, unless they have moved on meanwhile.
void PlayerUI::ShowBet() { total_ > 0 ? sprBetMoneyBack->Show(kPad, total_) : sprBetMoneyBack->Hide(); }

void PlayerUI::BringBack(int64_t total) {
    total_ = total;
    user.FrontBetMoeny = total;
    ShowBet();
}

void PlayerUI::FoldEff() {
    constexpr float kSeconds = 0.1f;
    // While this is set, HideBetSign() leaves the fold sign on, and Settle() and SetBoneMod() ask
    // for the places of a folded hand.
    user.IsFold = true;
    ShowSign(BTN_FOLD);
    const int count = static_cast<int>(lHand.size());
    for (int i = 0; i < count; ++i) {
        lHand[i]->SetSprShade(true);
        lHand[i]->Move(PositionManager::GetCardPos(Pos, i, count, true), kSeconds);
    }
    score_->SetAlpha(0.5f);
}

void PlayerUI::CollectBet(float seconds) {
    HideBetSign();
    sprBetMoneyBack->Hide();
    // Takes the amount and clears it in one step, so a second call finds 0 and sends no chips.
    const int64_t bet = std::exchange(total_, 0);
    if (bet > 0)
        PadFlights::Instance->Fly(kPad, bet, PositionManager::GetBetMoneyPos(Pos), PositionManager::kPot, seconds, {});
}

void PlayerUI::TakePot(int64_t money, float seconds) {
    // Adds to the total, so that a player who is paid more than once sees the sum: 300 and then
    // 200 show 500.
    total_ += money;
    PadFlights::Instance->Fly(kPad, money, PositionManager::kPot, PositionManager::GetBetMoneyPos(Pos), seconds,
                              CALL(ShowBet));
    GoldFlights::Instance->Fly(money, PositionManager::kPotGold, PositionManager::GetBetMoneyPos(Pos), seconds);
}

void PlayerUI::TakeResult(int64_t money, float seconds) {
    total_ = 0;
    sprBetMoneyBack->Hide();
    PadFlights::Instance->Fly(kPad, money, PositionManager::GetBetMoneyPos(Pos), PositionManager::GetMoneyPos(Pos),
                              seconds, {});
}
