#pragma once
#include "ui/view.h"

// What a hand brings to one player: the one amount that stands at his place. A gain shines, a loss is quiet, and
// nothing is nothing to tell. What a part or a multiplier adds carries a word until it is summed up: a call without one
// takes the word away.
//
//     seat->ShowOutcome(300, "Scoop");      // +300G  Scoop
//     seat->ShowOutcome(900, {}, 0.5f);     // counts on to +900G
class OutcomePlate : public View {
public:
    bool withSilver = false;  // of amounts that are not large
    float grows = 0;          // beside a seat: away from it, 1 to the right

    // Counts from what it showed to the amount, where there is time.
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
