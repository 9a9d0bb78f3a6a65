/*
 * Adds to a seat the player's winnings, which share the place of the name. SetGapMoney fills the
 * label, and ShowGap switches between it and the name, as long as known_ says that the player is
 * shown. BuildPlayer and BuildSigns hide the base methods of the same name, which aren't virtual.
 */
#include "games/table/seat/winnings_seat.h"

#include "core/text/global_functions.h"
#include "core/text/tables/holdem.h"

std::string SignedMoney(int64_t money) {
    constexpr int64_t kLarge = 1'000'000;
    // 100 silver make 1 gold: -250 gives "-2G 50S", and 1,234,567 gives "+12,345G", as silver is
    // dropped from 1,000,000 on.
    const int64_t amount = std::abs(money), gold = amount / 100, silver = amount < kLarge ? amount % 100 : 0;
    if (money == 0) return "0";
    std::string text = money > 0 ? "+" : "-";
    if (gold) text += cGlobalFunctions::GetSeptString(gold) + "G";
    if (silver) text += fmt::format("{}{}S", gold ? " " : "", silver);
    return text;
}

void WinningsSeat::BuildPlayer() {
    constexpr Vec2 kName{0, -57};
    TableSeat::BuildPlayer();
    const auto in = In(movePanel.get());
    lbHistoryMoney = Text(kName, 134, {}, {19, Style::kIvory, "bold"});
    lbHistoryMoney->object->SetActive(false);
    waits_ = Text(kName, 134, LTEXTHOLDEMIDX::USER_WAIT, {19, Style::kIvory, "bold"});
    waits_->object->SetActive(false);
    AddNameTouch(CALL(OnName));
}

void WinningsSeat::BuildSigns() {
    TableSeat::BuildSigns();
    // The base method has to come first, as it adds the plate.
    object->FirstBelow<OutcomePlate>()->withSilver = true;
}

void WinningsSeat::TakeSeat(const SeatedPlayer& player) {
    TableSeat::TakeSeat(player);
    SetGapMoney(player.gap);
}

void WinningsSeat::ShowWho(bool on) {
    constexpr Color kShade = Color::Hex(0x4A5750);
    // ShowGap reads known_, so it is set first. Hiding switches both labels off, so showing again
    // brings back the name, not the winnings.
    known_ = on;
    texProfile->SetTint(on ? Color{} : kShade);
    waits_->object->SetActive(!on);
    lbMoney->object->SetActive(on);
    profileTouch_->SetEnabled(on);
    ShowGap(lbHistoryMoney->object->ActiveSelf());
}

void WinningsSeat::ShowGap(bool on) {
    lbHistoryMoney->object->SetActive(known_ && on);
    lbChatName->object->SetActive(known_ && !on);
}

void WinningsSeat::SetGapMoney(int64_t gap) {
    l_HistoryMoney = gap;
    lbHistoryMoney->SetText(GetMoneyString(gap));
}

// For -250 the result is "[FF7000]-2[FFCE00]G [FF7000]50[E7E7E7]S".
std::string WinningsSeat::GetMoneyString(int64_t gap) {
    std::string text = "[FF7000]";
    for (const char letter : SignedMoney(gap)) {
        if (letter == 'G') text += "[FFCE00]";
        if (letter == 'S') text += "[E7E7E7]";
        text += letter == ' ' ? " [FF7000]" : std::string(1, letter);
    }
    return text;
}
