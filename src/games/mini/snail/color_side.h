#pragma once
#include "engine/motion/tween.h"
#include "games/mini/kind.h"
#include "ui/view.h"

// The button of one snail. It shows the bets on this snail, their share of all bets, and the player's own bet.
class ColorSide : public View {
public:
    ColorSide(BetPosition color, Call onSelect) : color_(color), onSelect_(std::move(onSelect)) {}

    int64_t total = 0;
    int betsSent = 0;  // counts the player's bets on this snail; a new round doesn't reset it

    // Sets the total and the player's own bet, as the server has them.
    void SetBets(int64_t all, int64_t own);
    void AddBet(int64_t money);
    // Sets the player's own bet. `taken` is false while the server has not answered.
    void SetOwn(int64_t money, bool taken);
    bool HasOwn() const { return own_ > 0; }
    int64_t Sent() const { return taken_ ? 0 : own_; }
    int64_t Taken() const { return taken_ ? own_ : 0; }
    void SetShare(double percent);
    void Clear();

    void SetUsable(bool usable) { button_->SetUsable(usable); }
    void Choose(bool on) { chosen_->SetAlpha(on ? 1 : 0); }
    // Switches the glow of the button, which shows that its snail leads or has won.
    void Glow(bool on);

    void Build() override;

private:
    const BetPosition color_;
    const Call onSelect_;
    int64_t own_ = 0;
    bool taken_ = true;
    Ref<Button> button_;
    Ref<Sprite> Background_Over, chosen_;
    FIELD(Label, Total);
    FIELD(Label, Share);
    FIELD(Label, MyBet);
    Tween glowing_;
};
