/*
 * Shows an amount of money as a heap of coins and lets such heaps fly across the table. CoinStacks
 * splits the amount into sprite names, each a coin followed by its count, and SetBettingGold gives
 * each name a sprite and a spot. GoldFlights makes a heap for each flight and destroys it at the
 * end. Amounts are in silver, with 100 silver to one gold.
 */
#include "games/rodave99/bets/chips.h"

#include <algorithm>

#include "games/table/layers.h"
#include "ui/anim/ruvo.h"

namespace {

constexpr int kSilver = 100, kPlaces = 9;
constexpr int64_t kHighest = 1'000'000'000;  // gold of a full stack of the largest coins
constexpr const char* kCoins[kPlaces] = {"COIN_G_1_",   "COIN_G_10_", "COIN_G_100_", "COIN_K_1_",  "COIN_K_10_",
                                         "COIN_K_100_", "COIN_M_1_",  "COIN_M_10_",  "COIN_M_100_"};

struct Stacks : std::vector<std::string> {
    void Add(const char* coin, int64_t count) {
        // A digit of 0 adds no stack.
        if (count > 0) push_back(coin + std::to_string(count));
    }
    // Adds coins, up to two of them as full stacks of the next smaller ones, so that the heap looks richer.
    void AddLeading(const char* coin, int digit, const char* smaller, int nextDigit) {
        // At least one of the larger coins is left, and the value stays the same: 5 tens become 3
        // tens and two stacks of 10 ones. A 1 isn't changed, and a 2 or a following 9 allows one
        // full stack.
        const int changed = digit == 1 ? 0 : digit == 2 || nextDigit == 9 ? 1 : 2;
        for (int i = 0; i < changed; ++i) Add(smaller, 10);
        Add(coin, digit - changed);
    }
};

void AddSilver(Stacks& stacks, int silver) {
    const int ones = silver % 10, tens = silver / 10;
    stacks.Add("COIN_S_1_", ones);
    if (ones == 0)
        stacks.Add("COIN_S_10_", tens);
    else if (tens > 0)
        stacks.AddLeading("COIN_S_10_", tens, "COIN_S_1_", ones);
}

// Needs gold above 0, since `first` would wrap around without digits. For 532 it adds 2 ones, 3
// tens, two stacks of 10 tens, and 3 hundreds.
void AddGold(Stacks& stacks, int64_t gold) {
    std::vector<int> digits;
    for (; gold > 0; gold /= 10) digits.push_back(static_cast<int>(gold % 10));
    for (size_t place = 0; place + 1 < digits.size(); ++place) stacks.Add(kCoins[place], digits[place]);
    const size_t first = digits.size() - 1;
    if (digits.size() == 1) stacks.Add(kCoins[0], digits[0]);
    if (digits.size() > 1) stacks.AddLeading(kCoins[first], digits[first], kCoins[first - 1], digits[first - 1]);
}

void AddRiches(Stacks& stacks, int64_t gold) {
    // Full stacks take their share of kStacks first, and the digits below get what is left, so the
    // heap never needs more sprites than there are. 3,200,000,000 gold gives three full stacks and
    // one of 2 coins.
    const int64_t full = std::min<int64_t>(gold / kHighest, PF_BETTING_GOLD::kStacks);
    const int64_t seen = std::min<int64_t>(PF_BETTING_GOLD::kStacks - full, kPlaces);
    int64_t rest = gold % kHighest;
    // If space is short, the smallest coins are dropped first.
    for (int place = 0; place < kPlaces; ++place, rest /= 10)
        if (place >= kPlaces - seen) stacks.Add(kCoins[place], rest % 10);
    for (int64_t i = 0; i < full; ++i) stacks.Add(kCoins[kPlaces - 1], 10);
}

struct Spot {
    Vec2 at;
    int depth;
};
// Row n - 1 holds the spots for a heap of n stacks.
constexpr Spot kFew[][5] = {
    {{{-30, 0}, 2}},
    {{{-5, 0}, 2}, {{-55, 0}, 2}},
    {{{-5, 0}, 3}, {{-30, 35}, 2}, {{-55, 0}, 3}},
    {{{10, 0}, 3}, {{-15, 35}, 2}, {{-40, 0}, 3}, {{-65, 35}, 2}},
    {{{20, 0}, 3}, {{-5, 35}, 2}, {{-30, 0}, 3}, {{-55, 35}, 2}, {{-80, 0}, 3}},
};
// clang-format off
constexpr Spot kMany[PF_BETTING_GOLD::kStacks] = {
    {{45, 20}, 3}, {{20, 55}, 2}, {{-5, 20}, 3}, {{-30, 55}, 2}, {{-55, 20}, 3}, {{-80, 55}, 2}, {{-105, 20}, 3},
    {{20, -15}, 4}, {{-30, -15}, 4}, {{-80, -15}, 4}, {{45, -50}, 5}, {{-5, -50}, 5}, {{-55, -50}, 5}, {{-105, -50}, 5}};
// clang-format on

}  // namespace

std::vector<std::string> CoinStacks(int64_t money) {
    constexpr int64_t kNoSilver = 1'000'000;
    Stacks stacks;
    if (money <= 0) return stacks;
    // From 10,000 gold on, the silver is left out. Below that, 12,345 splits into 45 silver and
    // 123 gold.
    if (money < kNoSilver) AddSilver(stacks, static_cast<int>(money % kSilver));
    const int64_t gold = money / kSilver;
    if (gold >= kHighest)
        AddRiches(stacks, gold);
    else if (gold > 0)
        AddGold(stacks, gold);
    return stacks;
}

void PF_BETTING_GOLD::Build() {
    object->SetLocalScale({kScale, kScale, 1});
    for (auto& stack : m_sprGold) stack = Image({}, "", {44, 70}, "Rodave99");
    Clear();
}

void PF_BETTING_GOLD::Clear() {
    // A smaller heap uses fewer sprites, so those left from the previous amount must be switched
    // off.
    for (const auto& stack : m_sprGold) stack->SetEnabled(false);
}

void PF_BETTING_GOLD::SetBettingGold(int64_t nMoney) {
    Clear();
    const auto stacks = CoinStacks(nMoney);
    // More than five stacks use kMany. For an empty heap the pointer is null, but then the loop
    // doesn't read it.
    const Spot* places = stacks.size() > std::size(kFew) ? kMany : stacks.empty() ? nullptr : kFew[stacks.size() - 1];
    for (size_t i = 0; i < stacks.size(); ++i) {
        Sprite* stack = m_sprGold[i].get();
        stack->SetSprite(stacks[i]);
        stack->object->SetLocalPosition(places[i].at);
        stack->SetDepth(places[i].depth);
        stack->SetEnabled(true);
    }
}

GoldFlights::GoldFlights() : MoneyFlights(TableLayer::kMarks) {}

void GoldFlights::Build() {
    MoneyFlights::Build();
    Instance = this;
}

void GoldFlights::Fly(int64_t money, Vec2 from, Vec2 to, float seconds) {
    auto* gold = Object::Make("betGold", flying_.get(), from)->Add<PF_BETTING_GOLD>();
    gold->SetBettingGold(money);
    Start(Move(gold, from, to, seconds));
}

// The heap travels for `seconds`, then fades for 0.3 seconds at its goal. It is destroyed while
// still faintly visible, at an alpha of 0.3.
Routine GoldFlights::Move(Ref<PF_BETTING_GOLD> gold, Vec2 from, Vec2 to, float seconds) {
    constexpr float kFade = 0.3f, kFaint = 0.3f;
    for (Progress passed{seconds}; !passed.Done(); co_await NextFrame())
        gold->object->SetLocalPosition(Mix(from, to, passed.Step()));
    for (Progress passed{kFade}; !passed.Done(); co_await NextFrame()) gold->SetAlpha(Mix(1.f, kFaint, passed.Step()));
    gold->object->Destroy();
}
