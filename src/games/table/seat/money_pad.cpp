/*
 * Draws amounts of money on pads and flies such pads over the table. PadFlights::Fly makes a pad
 * under the shared `flying_` object and starts Move, which carries it, destroys it and then calls
 * `landed`. Clear stops those routines, so pads it removes never report a landing.
 */
#include "games/table/seat/money_pad.h"

#include <algorithm>

#include "core/text/global_functions.h"
#include "games/table/layers.h"

void MoneyPad::Build() {
    pad_ = Image({}, "", {100, 36}, atlas_);
    mark_ = Image({}, "COIN", {24, 24});
    money_ = Text({12, 1}, 200, {}, {20, {}, "bold"});
    money_->SetFlow(Label::Flow::kFree);
}

void MoneyPad::Show(std::string_view sprite, int64_t money, bool told) {
    object->SetActive(true);
    pad_->SetSprite(sprite);
    money_->object->SetActive(told);
    money_->SetText(told ? cGlobalFunctions::GetMoneyString(money) : "");
    // Measured after the text is set. A text 80 wide gives a pad of 130, and the coin goes to 18 -
    // 65 = -47, which is 18 from the left edge at any width. A tick sits in the middle of a pad of
    // 60.
    const int width = told ? std::max(100, static_cast<int>(money_->PrintedSize().x) + 50) : 60;
    pad_->SetWidth(width);
    mark_->SetSprite(told ? "COIN" : "GLYPH_CHECK");
    mark_->object->SetLocalPosition(Vec2{told ? 18 - static_cast<float>(width) / 2 : 0, 0});
}

void MoneyFlights::Clear() {
    StopAll();
    const auto flying = flying_->Children();
    for (Object* money : flying) money->Destroy();
}

PadFlights::PadFlights(std::string atlas) : MoneyFlights(TableLayer::kEffects), atlas_(std::move(atlas)) {}

void PadFlights::Build() {
    // Makes `flying_`, the parent of each pad that Fly creates.
    MoneyFlights::Build();
    Instance = this;
}

void PadFlights::Fly(std::string_view sprite, int64_t money, Vec2 from, Vec2 to, float seconds, Call landed,
                     bool told) {
    auto* pad = Object::Make("betAction", flying_.get(), from)->Add<MoneyPad>(atlas_);
    pad->Show(sprite, money, told);
    Start(Move(pad, from, to, seconds, std::move(landed)));
}

Routine PadFlights::Move(Ref<MoneyPad> pad, Vec2 from, Vec2 to, float seconds, Call landed) {
    constexpr float kAppear = 0.1f, kFaint = 0.3f;
    float time = 0;
    for (Progress passed{seconds}; !passed.Done(); co_await NextFrame()) {
        pad->object->SetLocalPosition(Mix(from, to, passed.Step()));
        // Fades in from 0.3 to full during the first 0.1 seconds, however long the flight is.
        pad->SetAlpha(Mix(kFaint, 1.f, std::min(1.f, (time += Clock::Step()) / kAppear)));
    }
    pad->object->Destroy();
    landed();
}
