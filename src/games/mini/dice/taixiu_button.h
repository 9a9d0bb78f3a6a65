#pragma once
#include "engine/motion/clip_player.h"
#include "games/mini/dice/dice_result.h"
#include "games/mini/dice/main_count.h"
#include "games/mini/entry_button.h"

// The button that opens the dice game. It shows the countdown, the three dice and their total.
class TaiXiuButton : public EntryButton {
public:
    TaiXiuButton() : EntryButton(kDiceKind, "DICE") {}

    void SetTime(int num) override;
    // Shows the result with a delay, so that the dice in the window can fall first.
    void SetResult(const std::array<int, 3>& dice, int score);
    // Shows at once a result from before the player came.
    void SetResultNow(const std::array<int, 3>& dice, int score);
    void ClearButton(bool bZero) override;
    void Build() override;

private:
    bool ShowsResult() const override { return !showing_.Done(); }
    Routine ShowResult(std::array<int, 3> dice, int score);
    void ShowDice(const std::array<int, 3>& dice, int score);

    Ref<MainCount> count_;
    Ref<DiceResult> Result;
    Ref<Panel> dice_;
    Ref<ClipPlayer> shaking_;
    std::array<Ref<Sprite>, 3> Dice;
    Running showing_;
};
