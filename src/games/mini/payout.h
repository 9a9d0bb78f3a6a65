#pragma once
#include "engine/motion/tween.h"
#include "ui/view.h"
#include "ui/widgets/image_number.h"

// Shows what a round brought the player.
class Payout : public View {
public:
    // `winsNote` is a note that is shown below the amount of a win.
    explicit Payout(Words winsNote = {}) : winsNote_(std::move(winsNote)) {}
    // `landed` is called when the payout ends or is cleared.
    void Show(int64_t money, float stay, Call landed = {}, std::optional<Vec2> to = {});
    void Clear();
    bool Flying() const { return flight_.Playing(); }
    void Build() override;

private:
    Ref<Panel> panel_;
    Ref<Sprite> plate_;
    Ref<ImageNumber> number_;
    const Words winsNote_;
    Ref<Label> note_;
    Tween flight_;
};
