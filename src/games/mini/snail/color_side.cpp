/*
 * Draws one snail's button and keeps the amounts behind it: the total of all bets and the player's
 * own bet, with a flag for whether the server has taken that bet. SetBets replaces the amounts,
 * while AddBet and SetOwn change one of them, and the labels are rewritten each time. The flag
 * decides whether the own bet counts as Sent or as Taken.
 */
#include "games/mini/snail/color_side.h"

#include <fmt/format.h>

#include "games/mini/gold.h"

namespace {
constexpr Vec2 kSize{200, 112};
constexpr Style::Type kTotal = Style::Right({24, Style::kIvory, "bold"}),
                      kShare = Style::Right({18, Style::kIvory, "bold"}),
                      kMine = Style::Right({22, Style::kGold, "bold"});
}  // namespace

void ColorSide::Build() {
    const std::string name = std::string("snail_bt_") + SideName(color_);
    Background_Over = Image({}, "snail_glow", kSize + Vec2{24, 24}, "Mini");
    chosen_ = Image({}, "snail_glow", kSize + Vec2{24, 24}, "Mini");
    button_ = IconAt({}, name, onSelect_, kSize, "Mini");
    auto* face = FigureAt({-64, 14}, {150, 110},
                          color_ == BetPosition::RED    ? "SNAIL_RED"
                          : color_ == BetPosition::BLUE ? "SNAIL_BLUE"
                                                        : "SNAIL_YELLOW");
    face->object->SetLocalScale({0.42f, 0.42f, 1});
    face->SetSkin("smile");
    face->SetAnimation(0, "idle", true);
    Total = Text({88, 32}, 110, "0", kTotal);
    Share = Text({88, 8}, 110, {}, kShare);
    for (const auto& line : {Ref<Label>(Total), Ref<Label>(Share)}) line->SetEffect(Style::kInk, 2);
    Image({0, -30}, "PLATE_DARK", {184, 36});
    Image({-74, -30}, "COIN", {24, 24});
    MyBet = Text({82, -30}, 140, "0", kMine);
    // Comes last because it writes to the labels, the glow and the button made above.
    Clear();
}

void ColorSide::SetBets(int64_t all, int64_t own) {
    // Starting from zero lets AddBet set the total and its label in one way for both uses.
    total = 0;
    AddBet(all);
    SetOwn(own, true);
}

void ColorSide::AddBet(int64_t money) {
    total = WithBet(total, money);
    ShowGold(Total, total);
}

// The whole amount is replaced, not added to. A bet of 500 with `taken` false shows in ivory and
// counts as Sent; the answer turns it gold and makes it Taken.
void ColorSide::SetOwn(int64_t money, bool taken) {
    own_ = money;
    taken_ = taken;
    ShowGold(MyBet, money);
    MyBet->SetTint(taken ? Style::kGold : Style::kIvory);
}

void ColorSide::SetShare(double percent) { Share->SetText(fmt::format("{:.2f}%", percent)); }

void ColorSide::Clear() {
    // An own bet of zero is marked as taken, so afterwards neither Sent nor Taken reports
    // anything.
    SetBets(0, 0);
    SetShare(0);
    Glow(false);
    Choose(false);
}

// A glowing button is bright even while it is disabled.
void ColorSide::Glow(bool on) {
    const std::string name = std::string("snail_bt_") + SideName(color_);
    // The last picture is the one for the disabled state, so only that one depends on `on`.
    button_->SetSprites(name, name + "_over", name + "_over", name + (on ? "_over" : "_off"));
    // The old tween has to stop first, or it would keep changing the alpha that is reset below.
    glowing_.Kill();
    Background_Over->SetAlpha(0);
    if (on) glowing_ = Tween::Fade(Background_Over.get(), 1, 0.4f).With(Ease::kLinear).Repeat(-1, true);
}
