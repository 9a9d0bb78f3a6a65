/*
 * Moves a seat's money between the player's stack, the bet in front of the seat, the pot at the
 * dealer's place and the winnings. Betting raises l_frontMoney, GiveBet empties it into
 * l_gamePotMoney, TakePot moves pot money into tempResSumMoney, and ResultMoneySumSecond clears
 * that sum as it goes to the stack. These amounts change at once, while the pads that fly between
 * the places take time. Callbacks such as ShowBet and ShowResult therefore read the fields as they
 * stand at landing, not as they were at take-off.
 */
#include "core/text/global_functions.h"
#include "games/holdem/cards/card_manager.h"
#include "games/holdem/cards/holdem_state.h"
#include "games/holdem/cards/position_manager.h"
#include "games/holdem/seats/player.h"
#include "games/holdem/table_sounds.h"
#include "games/table/layers.h"
#include "ui/anim/ruvo.h"
#include "ui/money_roll.h"

// The money that a seat bets, wins and gives away.

namespace {

constexpr const char *kPlain = "PAD_BETMONEY", *kLost = "PAD_LOSEMONEY", *kOfTournament = "PAD_GOLD_DEATH";
constexpr Color kFolded = Color::Hex(0x727A76);

Vec2 BetPlace(const Player_03& seat) { return PositionManager_03::GetBetMoneyPos(seat.nPosNum); }
// Returns where the seat shows its player's money.
Vec2 MoneyPlace(const Player_03& seat) { return PositionManager_03::GetPhotoPos(seat.nPosNum) - Vec2{0, 66}; }

}  // namespace

void Player_03::BuildPads() {
    const auto in = In(Layer({}, TableLayer::kMarks)->object);
    bet_ = Group({}, "sprBetMoneyBack")->Add<MoneyPad_03>();
    result_ = Group({}, "sprResultMoneyBack")->Add<MoneyPad_03>();
    bet_->Hide();
    result_->Hide();
    const auto out = In(object);
    const auto behind = In(Layer({}, TableLayer::kSeats, 1)->object);  // behind the photo, so that the face stays free
    m_PSWinEff = Group({})->Add<Particles>();
    m_PSWinEff->SetDepth(NextDepth());
    m_PSWinEff->SetSprite("Common", "STAR");
    // The stars loop without end, so WinEff has to stop them itself.
    m_PSWinEff->loop = true;
    m_PSWinEff->count = 16;
    m_PSWinEff->spread = 150;
}

void Player_03::Betting(const Bet& bet, float seconds, float delay) {
    l_Money = bet.money;
    // bet.total is the whole stake in front of the seat, so what counts as newly paid is its
    // growth: with 300 in front and a total of 500, 200 is added. This must happen before
    // l_frontMoney is overwritten.
    if (paid) *paid += bet.total - l_frontMoney;
    l_frontMoney = bet.total;
    moneyChangeRoutine.Stop();
    // A show still waiting for its delay would bring up an older bet, so it is stopped before the
    // new one starts.
    betting_.Stop();
    betting_ = Start(BetLater(bet, seconds, delay));
}

Routine Player_03::BetLater(Bet bet, float seconds, float delay) {
    if (delay > 0) co_await Seconds(delay);
    ShowMoney();
    // Nothing left in the stack after the bet means that the player is all in.
    AllInEff(bet.money == 0);
    const BetLook look = LookOf(bet.button, bet.total);
    ShowSign(bet.button);
    // The pad in flight carries bet.amount, but ShowBet gets just the button and takes the sum to
    // show from l_frontMoney when the pad lands.
    PadFlights_03::Instance->Fly(look.pad, bet.amount, MoneyPlace(*this), BetPlace(*this), seconds,
                                 CALL(ShowBet, bet.button), look.told);
}

// Shows the bet, unless it has gone to the pot meanwhile.
void Player_03::ShowBet(BTN_IDX_03 button) {
    const BetLook look = LookOf(button, l_frontMoney);
    // A check has no money to show, yet it still gets its pad, unless the pot is being collected
    // at that moment.
    const bool checked = button == BTN_IDX_03::BTN_CHECK && !Holdem().bPotCollect;
    if (l_frontMoney > 0 || checked)
        bet_->Show(look.pad, l_frontMoney, look.told && l_frontMoney > 0);
    else
        bet_->Hide();
}

void Player_03::ShowSign(BTN_IDX_03 button) {
    const BetLook look = LookOf(button, l_frontMoney);
    // An empty sprite name begins with a zero character, so a button without a sign switches the
    // sign off here.
    sprBetEff->SetActive(*look.sign);
    sign_->SetSprite(look.sign);
    signWords_->SetText(TextOf(look.words));
}

void Player_03::BetFold() {
    // The player's own hand is cleared even when the seat is not playing. The look of a folded
    // seat needs bPlaying as well.
    if (IsMe()) CardManager_03::Instance->ClearHand();
    if (bPlaying) FoldEff();
}

void Player_03::FoldEff() {
    bFold = true;
    SetCardShade(Card_03::kGrey);
    sprUserPad->SetAlpha(0.5f);
    texProfile->SetTint(kFolded);  // tinted, because the table would shine through a faded photo
    HideJokboLabel();
    ShowSign(BTN_IDX_03::BTN_FOLD);
}

void Player_03::GiveBet(float seconds) {
    // The bet is set to zero as it is read, so a second call finds nothing and adds nothing to the
    // pot. A bet pad that lands later also finds zero in ShowBet.
    const int64_t bet = std::exchange(l_frontMoney, 0);
    bet_->Hide();
    if (bet <= 0) return;
    Holdem().l_gamePotMoney += bet;
    // The pot has already grown by now, but the dealer's pad is redrawn on landing, so the new sum
    // appears together with the money.
    PadFlights_03::Instance->Fly(kPlain, bet, BetPlace(*this), BetPlace(Dealer()), seconds,
                                 [] { Dealer().ShowResult(); });
}

// The dealer's place is a Player_03 too, marked by bNpc, which lets ShowResult serve both the pot
// and the winnings of a seat.
int64_t Player_03::Pot() const { return bNpc ? Holdem().l_gamePotMoney : tempResSumMoney; }

// Shows the winnings that lie at this seat, or the pot if this is the dealer's place.
void Player_03::ShowResult() {
    const int64_t money = Pot();
    if (money > 0)
        result_->Show(kPlain, money);
    else if (money < 0 && !bNpc)
        result_->Show(kLost, money);
    else
        result_->Hide();
}

void Player_03::TakePot(int64_t money, float seconds) {
    bet_->Hide();
    Holdem().l_gamePotMoney -= money;
    tempResSumMoney += money;
    // The pot is lowered before the pad takes off, so the dealer shows what remains right away.
    // From a pot of 1000, taking 600 leaves 400 on show, and the seat shows its new sum on
    // landing.
    Dealer().ShowResult();
    PadFlights_03::Instance->Fly(kPlain, money, BetPlace(Dealer()), BetPlace(*this), seconds, CALL(ShowResult));
}

void Player_03::AddJackpotResult(int64_t addMoney, float time) {
    // The new sum is worked out from the old value before the exchange: with 500 won so far and
    // 200 added, before is 500 and tempResSumMoney becomes 700.
    const int64_t before = std::exchange(tempResSumMoney, tempResSumMoney + addMoney);
    rolling_.Stop();
    rolling_ = Start(RollResult(before, tempResSumMoney, time));
}

Routine Player_03::RollResult(int64_t from, int64_t to, float time) {
    co_await RollMoney([this](int64_t money) { result_->Show(kPlain, money); }, from, to, time);
    // The roll uses the plain pad throughout. This last call picks the final look from the stored
    // sum, which may be a loss, or zero and thus hidden.
    ShowResult();
}

void Player_03::ResultMoneySumSecond(int64_t won, int64_t last, float seconds) {
    rolling_.Stop();
    tempResSumMoney = 0;
    bet_->Hide();
    result_->Hide();
    PadFlights_03::Instance->Fly(won < 0 ? kLost : kPlain, won, BetPlace(*this), MoneyPlace(*this), seconds, {});
    // last is the stack after the round, so the start is found by taking the result back out: 1500
    // after winning 500 starts at 1000, and 700 after losing 300 also starts at 1000.
    MoneyEff(last - won, last, seconds);
}

void Player_03::GiveUpMoneyTakeAction(int64_t actionMoney, float time, Vec2 startPos, Vec2 endPos) {
    bet_->Hide();
    PadFlights_03::Instance->Fly(kOfTournament, actionMoney, startPos, endPos, time, {});
}

void Player_03::DMResultMoneySum(int64_t resSumMoney, int64_t lastMoney, float time) {
    result_->Hide();
    PadFlights_03::Instance->Fly(kOfTournament, resSumMoney, BetPlace(*this), MoneyPlace(*this), time, {});
    MoneyEff(lastMoney - resSumMoney, lastMoney, time);
}

Routine Player_03::DMWinActionEnd(float nTime, int64_t nMoney) {
    co_await Seconds(nTime);
    result_->Show(kPlain, nMoney);
}

void Player_03::ResultMoneySum(int64_t resSumMoney, float time) {
    Announce(SOUNDIDX_03::GS_GOLDMOVE);
    result_->Hide();
    // Start and end are the same place, so the pad stays at the bet's place for the whole time,
    // and the bet pad takes over when it ends. l_frontMoney is not touched.
    PadFlights_03::Instance->Fly(
        kPlain, resSumMoney, BetPlace(*this), BetPlace(*this), time,
        Call(this, "SumEndGetMoney", [this, resSumMoney] { bet_->Show(kPlain, resSumMoney); }));
}

void Player_03::TipAction(int64_t tip, float seconds) {
    PadFlights_03::Instance->Fly(kPlain, tip, MoneyPlace(*this), PositionManager_03::GetDealerPos(), seconds, {});
}

void Player_03::ReByIn(int64_t money) {
    const int64_t before = l_Money;
    AllInEff(false);
    MoneyEff(before, money, 1);
    blinking_.Stop();
    blinking_ = Start(BlinkMoney());
}

Routine Player_03::BlinkMoney() {
    constexpr float kHalf = 0.15f;
    co_await RuvoCoroutines::ColorRGBChangeLoop(lbMoney, 219, 219, 120, 255, 20, 255, false, true, true, kHalf, kHalf,
                                                false, 7);
    lbMoney->SetColor({});
    ShowMoney();
}

void Player_03::WinEff() {
    constexpr double kShown = 4;
    Announce(SOUNDIDX_03::GS_WIN);
    m_PSWinEff->Play();
    // The callback holds a Ref and tests it, because the seat may be gone by the time the four
    // seconds are over.
    Later(kShown, [particles = Ref(m_PSWinEff.get())] {
        if (particles) particles->Stop();
    });
}

void Player_03::LoseEff() { SetCardShade(Card_03::kGrey); }
