#include "games/zivized/ui/pattern_chart.h"

#include <array>

#include "core/store/config.h"
#include "core/text/tables/holdem.h"
#include "games/table/layers.h"
#include "ui/anim/cc.h"

namespace {

constexpr Vec2 kSize{204, 208};
constexpr float kRow = 27, kTab = 40;
// Pushed away it hangs from the upper edge by its tab.
constexpr Vec2 kShown{-294, 76}, kAway{-294, 360 + kSize.y / 2 - kTab};
constexpr std::array kPatterns{LTEXTHOLDEMIDX::T_JOKBO_TRIPLE, LTEXTHOLDEMIDX::T_JOKBO_STRAIGHT,
                               LTEXTHOLDEMIDX::T_JOKBO_FLUSH,  LTEXTHOLDEMIDX::T_JOKBO_FULLHOUSE,
                               LTEXTHOLDEMIDX::T_JOKBO_POKER,  LTEXTHOLDEMIDX::T_JOKBO_SF};

}  // namespace

void JokboInfoObj::Build() {
    panel_ = Layer(kShown, TableLayer::kSeats)->object;
    const auto in = In(panel_.get());
    Image({}, "PLATE_DARK", kSize);
    float y = kSize.y / 2 - 8 - kRow / 2;
    for (size_t i = 0; i < kPatterns.size(); ++i, y -= kRow) {
        Sprite* light = Image({0, y}, "WALL", {kSize.x - 10, kRow - 2});
        light->SetColor(Color::Hex(0xB4432F, 0));
        effects.push_back(light);
        Image({-64, y}, "PATTERN_" + std::to_string(i), {}, "Zivized");
        Text({-22, y}, 116, kPatterns[i], Style::Left({16, Style::kIvory}));
    }
    btnLock = IconAt({0, (kTab - kSize.y) / 2}, "BTN_CHART_0", CALL(LockBtnClick), {}, "Zivized");
    On<LeadDrawn>(&JokboInfoObj::OnLeadDrawn);
}

void JokboInfoObj::OnLeadDrawn(const LeadDrawn& draw) {
    fading_.Stop();
    fading_ = CC::AlphaTween(panel_->Get<Panel>(), !draw.on, 0.3f);
}

void JokboInfoObj::OnStart() {
    isLocked = Config::getInt(CONFIGIDX::JOKBO_INFO_OBJ) == 1;
    SetLockBtn();
    panel_->SetLocalPosition(isLocked ? kAway : kShown);
}

void JokboInfoObj::LockBtnClick() {
    isLocked = !isLocked;
    SetLockBtn();
    JokboPanelMove(isLocked, 0.5f);
}

void JokboInfoObj::JokboPanelMove(bool enable, float time) {
    CC::MoveLocal(panel_->Get<Panel>(), enable ? kAway : kShown, time);
    Config::setInt(CONFIGIDX::JOKBO_INFO_OBJ, isLocked);
}

void JokboInfoObj::SetLockBtn() {
    const std::string name = isLocked ? "BTN_CHART_1" : "BTN_CHART_0";
    btnLock->SetSprites(name, name + "_OVER", name + "_OVER", name);
}

Routine JokboInfoObj::effectOver(int type, TimeContainer t3, TimeContainer t4) {
    if (type < 0 || type >= static_cast<int>(effects.size())) co_return;
    const Ref<Sprite> light = effects[type];
    co_await CC::AlphaTween(light, 1, t3);
    co_await CC::AlphaTween(light, 0, t4);
}
