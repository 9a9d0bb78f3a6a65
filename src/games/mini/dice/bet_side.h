#pragma once
#include <set>

#include "engine/motion/tween.h"
#include "games/mini/kind.h"
#include "protocol/main/dice.h"
#include "ui/view.h"

// Low or high: a button as large as what it tells. A bet that nobody holds against yet is booked: it waits.
class BetSide : public View {
public:
    BetSide(BetPosition side, Call onBet) : side_(side), onBet_(std::move(onBet)) {}

    // Seconds until a side that wins has its name, and until what that brings is celebrated.
    static constexpr float kNamed = 0.3f, kWon = 0.8f;

    int64_t MyBetMoney = 0, MyBetBookMoney = 0;  // in play, and waiting for it

    // As the server counts it.
    void Set(const st00_DS_TOTALBETINFO& info);
    void AddBet(const std::string& nick, int64_t money);
    // Whoever is in the list is counted already.
    void Know(const std::string& nick) { bettors_.insert(nick); }
    bool HasBet() const { return MyBetMoney >= 100 || MyBetBookMoney >= 100 || sent_ > 0; }
    // The player's own bets: on the way to the server, taken by it, and what became of them later.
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
    // Everything as it is now; amounts count to it.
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
