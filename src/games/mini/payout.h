#pragma once
#include "engine/motion/tween.h"
#include "ui/view.h"
#include "ui/widgets/image_number.h"

// What a round brought, in gold: it rises from where it stands, stays, and goes on to the balance or fades.
class Payout : public View {
public:
    // What a win says of itself.
    explicit Payout(Words winsNote = {}) : winsNote_(std::move(winsNote)) {}
    // `landed` is called at the end, also where there is nothing to show or something else takes its place.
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
