#include "games/rodave99/bets/pot.h"

#include "games/rodave99/bones/position_manager.h"
#include "games/table/layers.h"

namespace {

constexpr const char* kPad = "PAD_BET";
constexpr float kApart = 118;

}  // namespace

void Pot_39::Build() {
    instance = this;
    const auto in = In(Layer(PositionManager::kPot, TableLayer::kSeats)->object);
    sprPotPad = Group({})->Add<MoneyPad>("Rodave99");
    sprSidePad = Group({kApart, 0})->Add<MoneyPad>("Rodave99");
    Hide();
}

void Pot_39::SetPotmoney(float delay, int64_t pot, int64_t side) {
    pot_ = pot;
    side_ = side;
    showing_.Stop();
    if (delay > 0)
        showing_ = Start(ShowLater(delay));
    else
        Show();
}

Routine Pot_39::ShowLater(float delay) {
    co_await Seconds(delay);
    Show();
}

void Pot_39::Show() {
    pot_ > 0 ? sprPotPad->Show(kPad, pot_) : sprPotPad->Hide();
    side_ > 0 ? sprSidePad->Show(kPad, side_) : sprSidePad->Hide();
    sprPotPad->object->SetLocalPosition(Vec2{side_ > 0 ? -kApart : 0, 0});
}
