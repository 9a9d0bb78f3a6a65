#pragma once
#include "games/holdem/cards/card.h"
#include "games/holdem/cards/hand_show.h"
#include "games/holdem/seats/money_pad.h"
#include "games/table/seat/chosen_seat.h"
#include "protocol/room/seats.h"

// A seat at the hold'em table, or the dealer's place, which shows the pot. Amounts change at once; the pads that show
// them may follow later, when the chips land.
class Player_03 : public ChosenSeat {
public:
    static inline std::vector<Ref<Player_03>> players;  // by seat number, the dealer last
    // Returns null for an unknown number. Never returns the dealer's place.
    static Player_03* FindBySerial(int serial);
    static Player_03* Me();
    static Player_03& Dealer() { return *players.back(); }
    static Player_03* At(int chair);

    explicit Player_03(int index);

    const int index;
    const bool bNpc;
    USERSTATE_03 sitState = USERSTATE_03::US_NONE;
    bool bPlaying = false, bFold = false, bCardOpen = false;
    int64_t l_frontMoney = 0;         // bet in this round
    std::optional<int64_t> paid = 0;  // bet in this hand; empty if the client joined during the hand
    int64_t tempResSumMoney = 0;      // winnings and returned bets that still lie on the table
    int nMyJokbo = -1, nMyJokboLevel = 0;
    std::vector<Ref<Card_03>> cards;

    bool IsMe() const override;
    bool Plays() const override { return bPlaying; }

    void TakeSeat(const SeatedPlayer& player) override;
    void PlayerStateSetting(int state) override;
    void PlayerStandUp();
    void PlayerOut() override { PlayerStandUp(); }
    // Show or hide the sign that this player is about to leave, or to stand up. Each of them also hides the other sign.
    void BookingOnOff(bool onoff) override;
    void StandUpBooking(bool onoff);
    bool StandsUp() const { return sprStandUp->object->ActiveSelf(); }
    void GameEndInit();
    // Shows an arrow that bounces over the seat that the player has just taken.
    void MyPosEff();
    void MyPosEffEnd() { marker_->SetActive(false); }

    void Settle() override;

    // Returns where a card of the hand belongs.
    Card_03::Pose CardPose(size_t order) const;
    void TakeCard(Card_03* card);
    std::vector<int> CardValues() const;
    // Lets the second card bob until ReSetCard() puts it back.
    void LiftCard();
    void ReSetCard();
    // After `WaitTime` seconds, deals both cards again from a short distance. The second one ends up `tempVector`
    // beside its place, and glows.
    Routine ResetPos(float WaitTime, Vec2 tempVector);
    void ResultCardOpen();
    void MyCardHideOnoff(bool hide);
    void MyCardSprOpen();
    void SetCardShade(Card_03::Shade shade);

    // Sets the server's text about the two hole cards. SetJokboLabel() shows it if `bHand` is set; otherwise it clears
    // the text and shows the name of the hand.
    void SetHandText(const std::string& text);
    void SetJokboLabel(bool bHand);
    void ShowJokboLabel() { SetJokboLabel(!handText_.empty()); }
    int TopOfHand() const;  // the highest of the cards that the server marked as the hand
    void HideJokboLabel() { sprJokboLabelBack->SetActive(false); }

    void SetTimerOnOff(bool onoff, float time = 0);
    // Hides this player's money before a tournament, or shows it again. SetDeathMatchRebuyInCheck() marks a player who
    // has bought in again.
    void SetDeathMatch(bool bEnable);
    void SetDeathMatchRebuyInCheck(bool bCheck) { m_sprDMRebuyInCheck->object->SetActive(bCheck); }

    struct Bet {
        BTN_IDX_03 button;
        int64_t amount, total, money;  // this bet, the player's total in this round, and the money left
    };
    void Betting(const Bet& bet, float seconds, float delay = 0);
    void BetFold();
    void FoldEff();
    void ShowBet(BTN_IDX_03 button);
    void ShowSign(BTN_IDX_03 button);
    void AllInEff(bool on) { sprAllIn->SetActive(on); }
    void HideBetSign() { sprBetEff->SetActive(false); }
    // Move money: the bet into the pot, a share of the pot to the seat, and the result of the hand from there to the
    // money of the seat's player.
    void GiveBet(float seconds);
    void TakePot(int64_t money, float seconds);
    void ResultMoneySumSecond(int64_t won, int64_t last, float seconds);
    // Adds a jackpot to the winnings that lie on the table.
    void AddJackpotResult(int64_t addMoney, float time) override;
    void ShowResult();
    // The next four are for tournaments: they fly money from place to place, pay out a result, show a result after a
    // delay, and turn a result back into a bet.
    void GiveUpMoneyTakeAction(int64_t actionMoney, float time, Vec2 startPos, Vec2 endPos);
    void DMResultMoneySum(int64_t resSumMoney, int64_t lastMoney, float time);
    Routine DMWinActionEnd(float nTime, int64_t nMoney);
    void ResultMoneySum(int64_t resSumMoney, float time);
    void TipAction(int64_t tip, float seconds);
    void ReByIn(int64_t money);
    void WinEff();
    void LoseEff();

protected:
    void Build() override;
    Vec2 PosOf(int place) const override;
    void ShowTable(bool on) override;
    void AskForSeat() override;

private:
    void BuildPads();
    void BuildSigns03();
    void BuildLabel();
    void BuildDealer(Collider& touch);
    void OfferTip();
    void Empty();
    void ShowPlayer(bool on, float seconds);
    Routine BetLater(Bet bet, float seconds, float delay);
    Routine BlinkMoney();
    Routine RollResult(int64_t from, int64_t to, float time);
    void Warn();
    void WinLabelEffShow();
    void TipBtnClick();
    void TipBtnClose() { tip_->object->SetActive(false); }
    int64_t Pot() const;

    FIELD(Button, btnSit);
    FIELD(Object, sprBetEff);
    FIELD(Sprite, m_sprDMEnter);
    Ref<Sprite> sign_;
    Ref<Label> signWords_;
    FIELD(Object, sprAllIn);
    Ref<MoneyPad_03> bet_, result_;
    FIELD(Sprite, sprStandUp);
    FIELD(Object, m_sprDMCover);
    FIELD(Sprite, m_sprDMRebuyInCheck);
    FIELD(Object, sprJokboLabelBack);
    std::array<Ref<Sprite>, 2> jokboPlate_;
    FIELD(Label, lbJokboLabel);
    FIELD(Bar, sprJokboLevel);
    Ref<HandSparks_03> c_WinParticle;
    FIELD(Particles, m_PSWinEff);
    Ref<Object> marker_;
    FIELD(Label, lb_Mypos);
    Ref<Button> tip_;
    std::string handText_;
    int nBeforeMyJokbo = -1;  // rank of the best hand in this deal that had a voice and sparks; -1 for none
    bool lifted_ = false;     // whether ReSetCard() has to put the second card back
    Running fading_, waiting_, betting_, blinking_, marking_, rolling_;
};
