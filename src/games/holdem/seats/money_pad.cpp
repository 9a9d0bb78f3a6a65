#include "games/holdem/seats/money_pad.h"

#include <algorithm>

#include "core/text/global_functions.h"
#include "games/table/layers.h"

void MoneyPad_03::Build() {
    pad_ = Image({}, "PAD_BETMONEY", {100, 36}, "Holdem");
    mark_ = Image({}, "COIN", {24, 24});
    money_ = Text({12, 1}, 200, {}, {20, {}, "bold"});
    money_->SetFlow(Label::Flow::kFree);
}

void MoneyPad_03::Show(std::string_view sprite, int64_t money, bool told) {
    object->SetActive(true);
    pad_->SetSprite(sprite);
    money_->object->SetActive(told);
    mark_->object->SetActive(told);
    money_->SetText(told ? cGlobalFunctions::GetMoneyString(money) : "");
    const int width = std::max(100, static_cast<int>(money_->PrintedSize().x) + 50);
    pad_->SetWidth(width);
    mark_->object->SetLocalPosition(Vec2{18 - static_cast<float>(width) / 2, 0});
}

BetLook LookOf(BTN_IDX_03 button, int64_t total) {
    using enum BTN_IDX_03;
    using enum LTEXTHOLDEMIDX;
    constexpr BetLook kCheck{"PAD_BETCHECK", "CHECK1", T_BET_BTN_CHECK, false},
        kCall{"PAD_BETCALL", "CALL", T_BET_BTN_CALL};
    if (button >= BTN_RAISE && button <= BTN_RAISE_OK) return {"PAD_BETRAISE", "RAISE", T_BET_BTN_RAISE};
    if (button == BTN_CHECK || button == BTN_CHECKFOLD) return kCheck;
    if (button == BTN_CALL) return kCall;
    if (button == BTN_ANYCALL) return total > 0 ? kCall : kCheck;
    if (button == BTN_FOLD) return {"PAD_BETMONEY", "FOLD", T_BET_BTN_FOLD};
    return {};
}

void PadFlights_03::Build() {
    Instance = this;
    flying_ = Layer({}, TableLayer::kEffects)->object;
}

void PadFlights_03::Fly(std::string_view sprite, int64_t money, Vec2 from, Vec2 to, float seconds, Call landed,
                        bool told) {
    auto* pad = Object::Make("betAction", flying_.get(), from)->Add<MoneyPad_03>();
    pad->Show(sprite, money, told);
    Start(Move(pad, from, to, seconds, std::move(landed)));
}

Routine PadFlights_03::Move(Ref<MoneyPad_03> pad, Vec2 from, Vec2 to, float seconds, Call landed) {
    constexpr float kAppear = 0.1f, kFaint = 0.3f;
    float time = 0;
    for (Progress passed{seconds}; !passed.Done(); co_await NextFrame()) {
        pad->object->SetLocalPosition(Mix(from, to, passed.Step()));
        pad->SetAlpha(Mix(kFaint, 1.f, std::min(1.f, (time += Clock::Step()) / kAppear)));
    }
    pad->object->Destroy();
    landed();
}

void PadFlights_03::Clear() {
    StopAll();
    const auto flying = flying_->Children();
    for (Object* pad : flying) pad->Destroy();
}
