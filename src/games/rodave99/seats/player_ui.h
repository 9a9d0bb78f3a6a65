#pragma once
#include "games/rodave99/bones/card_ui.h"
#include "games/rodave99/table/user.h"
#include "games/table/seat/chosen_seat.h"
#include "games/table/seat/money_pad.h"
#include "protocol/room/buttons.h"

// A seat at the Rodave99 table with its player's hand and money.
class PlayerUI : public ChosenSeat {
public:
    static inline std::vector<Ref<PlayerUI>> players;  // by the server's seat number
    // Returns the seat with this number, or null if it is empty or doesn't exist.
    static PlayerUI* BySerial(int serial);
    static PlayerUI* At(int serial);  // the same, but also returns an empty seat
    static PlayerUI* Me();

    explicit PlayerUI(int idx);

    const int Idx;  // the server's number of the seat
    const int& Pos = nPosNum;
    Rodave99User user;
    std::vector<Ref<CardUI>> lHand;  // the bones of user.Handcard, in the same order

    bool IsMe() const override;
    bool Plays() const override { return user.IsBlindBet; }

    void EnterPlayer(const SeatedPlayer& player, bool slides);
    void ExitPlayer(bool slides);
    void PlayerOut() override { ExitPlayer(true); }
    void PlayerStateSetting(int /*state*/) override {}
    void SetDealerMark(bool on) { sprDealerMark->object->SetActive(on); }
    void SetWaitingMsg(bool on) { waiting_->SetActive(on); }
    void SetTimer(float seconds);  // runs the seat's clock; 0 stops it

    void TakeBone(CardUI* card, const stBONE& bone);
    void Settle() override;
    // Puts the bones into a new order. Bones that are not in the hand are ignored.
    void SetBoneMod(const List<stBONE>& bones, float seconds);
    void OpenCards();
    void ShowScore();
    void HideScore();
    // Clears the hand's bones, bets and score from the seat.
    void Clear();

    void UpdateUserMoney(int64_t money, int64_t gap);
    void Betting(BTN_IDX_RODAVE99 button, int64_t amount, int64_t total, float seconds, bool isBlind);
    // Shows a bet that was already on the table when the player joined the running hand.
    void BringBack(int64_t total);
    void FoldEff();
    // Hides the sign of the last action, unless this player has folded.
    void HideBetSign() { sprBetBG->SetActive(user.IsFold); }
    void CollectBet(float seconds);
    void TakePot(int64_t money, float seconds);
    void TakeResult(int64_t money, float seconds);
    // Stores this player's money with a jackpot already added, without showing it yet.
    void BookJackpot(int64_t money, int64_t gap);
    int64_t MoneyWith(int64_t) const override { return user.HaveMoney; }
    void AddJackpotResult(int64_t addMoney, float time) override;

protected:
    void Build() override;
    Vec2 PosOf(int place) const override;
    void ShowTable(bool on) override;
    void AskForSeat() override;

private:
    void BuildSigns39();
    void BuildScore();
    void ShowPlayer(bool on, float seconds);
    void ShowGap(bool on);
    void OnName() { ShowGap(!lbGapMoney->object->ActiveSelf()); }
    void ShowGapMoney();
    void ShowBet();
    void ShowSign(BTN_IDX_RODAVE99 button);
    Routine PlayLabel(std::string name);

    FIELD(Button, sprSit);
    FIELD(Label, lbGapMoney);
    FIELD(Sprite, sprDealerMark);
    FIELD(Object, waiting_);
    FIELD(Object, sprBetBG);
    Ref<Sprite> sign_;
    Ref<Label> signWords_;
    FIELD(MoneyPad, sprBetMoneyBack);
    int64_t total_ = 0;  // the amount that sprBetMoneyBack shows once the chips have landed
    struct Count {
        Ref<Sprite> back, digit;
    };
    Ref<Panel> score_;
    std::array<Count, 2> counts_;
    FIELD(Sprite, m_sprJokboLabel);
    Running fading_, sliding_, playing_;
};
