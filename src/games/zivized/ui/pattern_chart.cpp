/*
 * Draws the six play patterns in a clipped window, with a light behind each row that effectOver
 * can flash. Rolling up slides the inner panel out of the window, while the window itself only
 * fades when a lead is drawn. The choice is kept in the config and read back in OnStart.
 */
#include "games/zivized/ui/pattern_chart.h"

#include <array>

#include "core/store/config.h"
#include "core/text/tables/holdem.h"
#include "games/table/layers.h"
#include "ui/anim/cc.h"

namespace {

constexpr Vec2 kPlace{-280, 76}, kSize{216, 208};
constexpr float kRow = 27, kTab = 36;
// When the chart is rolled up, only its tab remains visible.
constexpr Vec2 kAway{0, kSize.y - kTab};
// The position here is also the number of the picture, of the light in `effects` and of the `type`
// given to effectOver, so the three must change together.
constexpr std::array kPatterns{LTEXTHOLDEMIDX::T_JOKBO_TRIPLE, LTEXTHOLDEMIDX::T_JOKBO_STRAIGHT,
                               LTEXTHOLDEMIDX::T_JOKBO_FLUSH,  LTEXTHOLDEMIDX::T_JOKBO_FULLHOUSE,
                               LTEXTHOLDEMIDX::T_JOKBO_POKER,  LTEXTHOLDEMIDX::T_JOKBO_SF};

}  // namespace

void JokboInfoObj::Build() {
    window_ = Layer(kPlace, TableLayer::kSeats);
    window_->SetClip({}, kSize);
    const auto inWindow = In(window_->object);
    panel_ = Layer({});
    const auto in = In(panel_->object);
    Image({}, "PLATE_DARK", kSize);
    // The first row lies at 82.5 and each next one 27 lower, so the sixth is at -52.5, above the
    // tab at -86.
    float y = kSize.y / 2 - 8 - kRow / 2;
    for (size_t i = 0; i < kPatterns.size(); ++i, y -= kRow) {
        Sprite* light = Image({0, y}, "WALL", {kSize.x - 10, kRow - 2});
        light->SetColor(Color::Hex(0xB4432F, 0));
        effects.push_back(light);
        Image({-61, y}, "PATTERN_" + std::to_string(i), {}, "Zivized");
        Text({-14, y}, 118, kPatterns[i], Style::Left({16, Style::kIvory}));
    }
    btnLock = IconAt({0, (kTab - kSize.y) / 2}, "BTN_CHART_0", CALL(LockBtnClick), {}, "Zivized");
    On<LeadDrawn>(&JokboInfoObj::OnLeadDrawn);
}

void JokboInfoObj::OnLeadDrawn(const LeadDrawn& draw) {
    fading_.Stop();
    // The chart fades out while the draw is on and comes back when it is off. The earlier fade is
    // stopped first, so the two don't pull at the same alpha.
    fading_ = CC::AlphaTween(window_, !draw.on, 0.3f);
}

void JokboInfoObj::OnStart() {
    isLocked = Config::getInt(CONFIGIDX::JOKBO_INFO_OBJ) == 1;
    SetLockBtn();
    panel_->object->SetLocalPosition(isLocked ? kAway : Vec2{});
}

void JokboInfoObj::LockBtnClick() {
    isLocked = !isLocked;
    SetLockBtn();
    JokboPanelMove(isLocked, 0.5f);
}

void JokboInfoObj::JokboPanelMove(bool enable, float time) {
    CC::MoveLocal(panel_, enable ? kAway : Vec2{}, time);
    Config::setInt(CONFIGIDX::JOKBO_INFO_OBJ, isLocked);
}

void JokboInfoObj::SetLockBtn() {
    const std::string name = isLocked ? "BTN_CHART_1" : "BTN_CHART_0";
    btnLock->SetSprites(name, name + "_OVER", name + "_OVER", name);
}

Routine JokboInfoObj::effectOver(int type, TimeContainer t3, TimeContainer t4) {
    // A type without a row ends at once, so callers needn't check it.
    if (type < 0 || type >= static_cast<int>(effects.size())) co_return;
    const Ref<Sprite> light = effects[type];
    co_await CC::AlphaTween(light, 1, t3);
    co_await CC::AlphaTween(light, 0, t4);
}
