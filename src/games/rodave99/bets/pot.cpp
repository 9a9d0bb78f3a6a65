/*
 * Shows up to two amounts side by side, each as a pad with gold and a glowing edge. SetPotmoney()
 * stores the amounts before anything is drawn, and ShowLater() reads them only when it wakes, so a
 * delayed call that has been overtaken still shows the newest amounts. Both ways end in Show(),
 * where each heap compares the amount with the one it last showed and animates only a change.
 */
#include "games/rodave99/bets/pot.h"

#include "engine/motion/tween.h"
#include "games/rodave99/bones/position_manager.h"
#include "games/table/layers.h"

namespace {

constexpr const char* kPad = "PAD_BET";
constexpr float kApart = 118;

}  // namespace

void Pot_39::Build() {
    instance = this;
    const auto in = In(Layer({}, TableLayer::kSeats)->object);
    main_ = MakeHeap("objPot");
    apart_ = MakeHeap("objSide");
    Hide();
}

Pot_39::Heap Pot_39::MakeHeap(const char* name) {
    Heap heap{.place = Group({}, name)};
    const auto in = In(heap.place.get());
    heap.gold = Group(PositionManager::kPotGold)->Add<PF_BETTING_GOLD>();
    heap.sprPotPadOver = Image(PositionManager::kPot, "TURN_GLOW", {}, "Table");
    heap.sprPotPadOver->SetAlpha(0);
    heap.pad = Group(PositionManager::kPot)->Add<MoneyPad>("Rodave99");
    return heap;
}

void Pot_39::SetPotmoney(float delay, int64_t pot, int64_t side) {
    pot_ = pot;
    side_ = side;
    if (delay > 0)
        Start(ShowLater(delay));
    else
        Show();
}

Routine Pot_39::ShowLater(float delay) {
    co_await Seconds(delay);
    Show();
}

void Pot_39::Show() {
    // The main heap gives way only to a side amount: with a side of 300 the heaps stand at -118
    // and 118, with 0 the main one stays in the middle.
    Show(main_, pot_, side_ > 0 ? -kApart : 0);
    Show(apart_, side_, kApart);
}

// Lights up the edge of a pot that has grown.
void Pot_39::Flash(const Heap& heap) {
    constexpr float kSeconds = 0.2f, kAround = 68, kHeight = 104;
    heap.sprPotPadOver->SetSize(static_cast<int>(heap.pad->Width() + kAround), static_cast<int>(kHeight));
    Tween::Fade(heap.sprPotPadOver.get(), 1, kSeconds);
    Tween::Fade(heap.sprPotPadOver.get(), 0, kSeconds).Delay(kSeconds);
}

void Pot_39::Show(Heap& heap, int64_t money, float x) {
    constexpr float kFaint = 0.6f, kSeconds = 1.2f;
    heap.place->SetActive(money > 0);
    heap.place->SetLocalPosition(Vec2{x, 0});
    // A 0 is stored too, so the same amount counts as grown when it returns after Hide(), and
    // flashes again.
    const int64_t before = std::exchange(heap.shown, money);
    if (before == money || money <= 0) return;
    heap.pad->Show(kPad, money);
    if (money > before) Flash(heap);
    heap.gold->SetBettingGold(money);
    Tween::Number(heap.gold.get(), kFaint, 1, kSeconds,
                  [gold = heap.gold](double alpha) { gold->SetAlpha(static_cast<float>(alpha)); });
}
