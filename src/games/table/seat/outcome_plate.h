#pragma once
#include "ui/view.h"

// Shows what a hand brings to one player: a single amount at the seat, or nothing if it is zero. A word can say what
// the amount is for. The next call replaces both, and can count on from the old amount:
//
//     seat->ShowOutcome(300, "Scoop");      // +3G  Scoop
//     seat->ShowOutcome(900, {}, 0.5f);     // counts on to +9G
class OutcomePlate : public View {
public:
    bool withSilver = false;  // shows silver in all amounts below 10,000 gold, not only in small ones
    float grows = 0;          // where it grows: 1 to the right, -1 to the left, 0 to both sides

    // Counts from the previous amount to the new one, in `seconds`. An amount of 0 hides the plate.
    void Show(int64_t amount, const std::string& word = {}, float seconds = 0);
    void Hide();
    bool IsShown() const { return plate_->object->ActiveSelf(); }
    int64_t Amount() const { return amount_; }
    Vec2 Size() const { return {static_cast<float>(plate_->Width()), static_cast<float>(plate_->Height())}; }

    void Build() override;

private:
    void Write(int64_t amount);

    FIELD(Sprite, plate_);
    FIELD(Label, lbOutcome);
    FIELD(Label, lbOutcomeWord);
    int64_t amount_ = 0;
    Running counting_;
};
