/*
 * Creates a button for each usable amount the server offers and reports a pressed chip's money
 * through onChip_. The smallest and largest amounts are gathered along the way.
 */
#include "games/mini/chips.h"

#include "core/text/global_functions.h"
#include "engine/motion/tween.h"

namespace {

constexpr int kFirstSlot = 7, kLastSlot = 14, kMost = 8, kInRow = 4;
constexpr Vec2 kFirst{-229, 33}, kApart{152.5f, -66.5f}, kChip{144, 62};
constexpr Style::Type kValue{20, Style::kIvory, "bold"};

}  // namespace

void Chips::InitButton(const List<st00_BUTTONSET>& lBTNS) {
    if (bInit) return;
    int chip = 0;
    for (const st00_BUTTONSET& one : lBTNS) {
        const int64_t money = one.stMONEY;
        // Skips other slots and amounts of zero or less; after eight chips the rest is ignored.
        if (one.nINDEX < kFirstSlot || one.nINDEX > kLastSlot || money <= 0 || chip == kMost) continue;
        // Fills the rows from the left. Chip 5 is in column 1 of row 1, at x = -229 + 152.5 =
        // -76.5 and y = 33 - 66.5 = -33.5.
        const Vec2 at{kFirst.x + kApart.x * static_cast<float>(chip % kInRow),
                      kFirst.y + kApart.y * static_cast<float>(chip / kInRow)};
        Button* button = IconAt(at, "MINI_CHIP", {}, kChip, "Mini");
        button->object->name = "Chip";
        const auto in = In(button->object);
        const Ref flash = Image({}, "MINI_CHIP_OVER", kChip, "Mini");
        flash->SetAlpha(0);
        Image({-50, 1}, "COIN", {30, 30});
        Text({14, 1}, 92, cGlobalFunctions::GetSeptString(money / 100) + "G", kValue);
        button->onClick = CALL(Press, money, flash);
        smallest_ = std::min(smallest_, money);
        largest_ = std::max(largest_, money);
        ++chip;
    }
    // A list without a usable chip leaves this false, so a later list can still fill the pad.
    bInit = chip > 0;
}

void Chips::Press(int64_t money, Ref<Sprite> flash) {
    flash->SetAlpha(0.6f);
    flash->object->SetLocalScale({1, 1, 1});
    Tween::Scale(flash->object, {1.15f, 1.3f, 1}, 0.6f);
    Tween::Fade(flash.get(), 0, 0.6f);
    onChip_(money);
}
