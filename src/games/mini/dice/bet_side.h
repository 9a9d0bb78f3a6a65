#pragma once
#include <set>

#include "engine/motion/tween.h"
#include "games/mini/kind.h"
#include "protocol/main/dice.h"
#include "ui/view.h"

// One side of the dice game, low or high: a large button that also shows the bets. Money that still waits for bets on
// the other side is called booked.
class BetSide : public View {
public:
    BetSide(BetPosition side, Call onBet) : side_(side), onBet_(std::move(onBet)) {}

    // Seconds until the name of the winning side is in place, and until the win is celebrated.
    static constexpr float kNamed = 0.3f, kWon = 0.8f;

    int64_t MyBetMoney = 0, MyBetBookMoney = 0;  // the player's money in play, and the player's money still waiting

    // Takes over the server's amounts.
    void Set(const st00_DS_TOTALBETINFO& info);
    void AddBet(const std::string& nick, int64_t money);
    // Remembers a player whose bet is counted already, so that the player is not counted twice.
    void Know(const std::string& nick) { bettors_.insert(nick); }
    bool HasBet() const { return MyBetMoney >= 100 || MyBetBookMoney >= 100 || sent_ > 0; }
    // The player's own bets. Send adds a bet that the server has not answered yet, and Refuse removes all of these.
    // Take counts a bet that the server has taken; Change replaces the amounts.
    void Send(int64_t money);
    void Refuse() { Send(-sent_); }
    int64_t Sent() const { return sent_; }
    void Take(int64_t money, int64_t booked);
    void Change(int64_t money, int64_t booked);
    void Clear();

    void SetUsable(bool usable) { button_->SetUsable(usable); }
    void Blink(bool on);
    void Flash();
    void Win(bool mine);

    void Build() override;

private:
    // Updates the labels; numbers count to their new values.
    void Refresh();
    bool AllWaits() const { return MyBetMoney < 100 && MyBetBookMoney + sent_ >= 100; }
    void ShowBetWaitBalloon();

    const BetPosition side_;
    const Call onBet_;
    int64_t total_ = 0, sent_ = 0, count_ = 0;
    std::set<std::string> bettors_;
    bool won_ = false;
    Ref<Button> button_;
    Ref<Sprite> Over, Click, Img;
    FIELD(Label, Total);
    FIELD(Label, Users);
    FIELD(Label, MyBet);
    FIELD(Label, Schedule);
    Ref<Label> waits_;
    Ref<Panel> balloon_;
    Tween blinking_;
};
