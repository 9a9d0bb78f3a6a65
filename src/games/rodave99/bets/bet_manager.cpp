/*
 * Shows the bet buttons and sends the player's choice to the server. State changes go through
 * BtnSet, which decides whether a button is seen, usable and priced. Enabling BTN_RAISE opens a
 * group of three pot raises in its place. Click sends either a bet or a booking, and fresh_ links
 * the two: BtnSet tells it of changes, and Click asks it whether a tap counts.
 */
#include "games/rodave99/bets/bet_manager.h"

#include <algorithm>

#include "core/text/global_functions.h"
#include "games/rodave99/table/table_state.h"
#include "games/table/layers.h"
#include "games/table/table_events.h"
#include "protocol/room/betting.h"

namespace {

using enum BTN_IDX_RODAVE99;

constexpr Vec2 kBox{106, 76};
constexpr float kStep = 112, kLeft = 236, kRow = -310, kRaises = -230;
constexpr Style::Type kLetters{21, {}, "bold"}, kAmount{18, {}, "bold"};

// Relies on the booking values following one another in the enum, with no other button between
// them.
bool IsBooking(BTN_IDX_RODAVE99 idx) { return idx >= BTN_BOOKINGFOLD && idx <= BTN_BOOKINGANYCALL; }

// A raise that costs a multiple of the pot.
struct PotRaise {
    const char* words;
    int times;
};
// The order must match the enum values from BTN_RAISE_POT on, because Build gets each raise's
// value by adding its index.
constexpr PotRaise kPotRaises[] = {{"Pot", 1}, {"Pot × 3", 3}, {"Pot × 5", 5}};

// Stops at INT64_MAX instead of overflowing. Such an amount is at least as large as any player's
// money, so it counts as all-in. `times` must be above 0.
int64_t Times(int64_t pot, int times) { return pot > INT64_MAX / times ? INT64_MAX : pot * times; }

}  // namespace

void BetManager::Build() {
    using enum LTEXTHOLDEMIDX;
    instance = this;
    const auto in = In(Layer({}, TableLayer::kHud)->object);
    const auto atEdge = In(Held({1, -1}));
    const auto at = [](int slot, float row) { return Vec2{kLeft + kStep * static_cast<float>(slot), row}; };
    Add(BTN_FOLD, at(0, kRow), "BTN_FOLD", T_BET_BTN_FOLD);
    Add(BTN_CHECK, at(1, kRow), "BTN_CHECK", T_BET_BTN_CHECK);
    Add(BTN_CALL, at(2, kRow), "BTN_CALL", T_BET_BTN_CALL);
    Add(BTN_RAISE, at(3, kRow), "BTN_RAISE", T_BET_BTN_RAISE);
    // The buttons that book an action share their places with the buttons for the player's turn.
    Add(BTN_BOOKINGFOLD, at(0, kRow), "BTN_BOOK", T_BET_BTN_FOLD);
    Add(BTN_BOOKINGCHECK, at(1, kRow), "BTN_BOOK", T_BET_BTN_CHECK);
    Add(BTN_BOOKINGCALL, at(2, kRow), "BTN_BOOK", T_BET_BTN_CALL);
    Add(BTN_BOOKINGANYCALL, at(3, kRow), "BTN_BOOK", T_BET_BTN_ANYCALL);
    raise_ = Group({});
    const auto inRaise = In(raise_.get());
    for (int i = 0; i < std::ssize(raises_); ++i) {
        const auto idx = static_cast<BTN_IDX_RODAVE99>(static_cast<int>(BTN_RAISE_POT) + i);
        raises_[i] = Box(at(i + 1, kRaises), "BTN_RAISE", CALL(Click, idx));
        raises_[i]->object->name = "PotBtnClick" + std::to_string(i);
        const auto inButton = In(raises_[i]->object);
        raiseWords_[i] = Letters({0, 14}, {}, kLetters);
        lbRaisePot[i] = Letters({0, -12}, {}, kAmount);
    }
    // Has to come last: hiding BTN_RAISE also closes raise_, which must exist by then.
    Hide();
}

void BetManager::Add(BTN_IDX_RODAVE99 idx, Vec2 at, const char* sprite, LTEXTHOLDEMIDX words) {
    auto* box = Box(at, sprite, CALL(Click, idx));
    box->object->name = "BetBtn" + std::to_string(static_cast<int>(idx));
    const auto inBox = In(box->object);
    auto* label = Letters({0, 2}, words, kLetters);
    auto* gold = Letters({0, -13}, {}, kAmount);
    auto* mark = Image({-40, 26}, "CHECK", {30, 30}, "Table");
    mark->object->SetActive(false);
    // The list grows only while Build runs, so the pointers that Find returns stay valid
    // afterwards.
    buttons_.push_back({idx, box, label, gold, mark});
}

Button* BetManager::Box(Vec2 at, const char* sprite, Call onClick) {
    auto* box = IconAt(at, sprite, std::move(onClick), kBox, "Rodave99");
    box->SetSprite(Button::State::kDisabled, "BTN_BOOK");
    return box;
}

// Adds text with a dark outline, which can be read on a button of any colour.
Label* BetManager::Letters(Vec2 at, Words words, const Style::Type& type) {
    auto* letters = Text(at, 96, std::move(words), type);
    letters->SetEffect(Style::kInk, 1);
    return letters;
}

// Booking buttons are left out, while the three raises are included even when their group is
// closed.
std::vector<Ref<Object>> BetManager::Boxes() const {
    std::vector<Ref<Object>> boxes;
    for (const BetButton& button : buttons_)
        if (!IsBooking(button.idx)) boxes.emplace_back(button.box->object);
    for (const auto& raise : raises_) boxes.emplace_back(raise->object);
    return boxes;
}

BetManager::BetButton* BetManager::Find(BTN_IDX_RODAVE99 idx) {
    const auto found = std::ranges::find(buttons_, idx, &BetButton::idx);
    return found == buttons_.end() ? nullptr : &*found;
}

// BTN_RAISE is never offered: enabling it replaces its box with the raise group, and otherwise it
// is disabled or hidden.
bool BetManager::Offers(BTN_IDX_RODAVE99 idx) const {
    return std::ranges::any_of(buttons_, [=](const BetButton& button) {
        return button.idx == idx && button.box->object->Active() && button.box->Usable();
    });
}

void BetManager::BtnSet(BTN_IDX_RODAVE99 idx, int state, int64_t money) {
    BetButton* button = Find(idx);
    if (!button) return;
    const bool usable = state == static_cast<int>(BTN_STATE::BTN_ENABLE);
    // Outside play mode nothing is shown, whatever the state says. A state other than enabled or
    // disabled hides the button.
    const bool shown = (usable || state == static_cast<int>(BTN_STATE::BTN_DISABLE)) && Rodave99().bPlayMode;
    const bool costs = usable && money > 0;
    const std::string price = costs ? cGlobalFunctions::GetMoneyString(money) : "";
    // Compares with what is on the screen, so it must run before the lines below overwrite that.
    if (button->box->object->ActiveSelf() != shown || button->gold->Text() != price) fresh_.Changed();
    button->box->object->SetActive(shown);
    button->box->SetUsable(usable);
    button->label->SetAlpha(usable ? 1 : 0.3f);
    // Otherwise an old booking mark would be back when the button is next enabled.
    if (!shown || !usable) button->mark->object->SetActive(false);
    button->gold->SetText(price);
    // Moves the word up to make room for the price below it.
    button->label->object->SetLocalPosition(Vec2{0, costs ? 13.f : 2.f});
    if (idx == BTN_RAISE) SetActiveRaisePopUp(shown && usable);
}

// Of the raises that take all of the player's money, only the first one can be chosen.
void BetManager::SetActiveRaisePopUp(bool open) {
    raise_->SetActive(open);
    if (!open) return;
    // The three raises stand in for this button. BtnSet has just shown it, so it is hidden again
    // here.
    Find(BTN_RAISE)->box->object->SetActive(false);
    const int64_t own = Rodave99()._ownMoney;
    bool payable = true;
    for (size_t i = 0; i < raises_.size(); ++i) {
        const int64_t amount = Times(Rodave99()._potMoney, kPotRaises[i].times);
        // With 5,000 of own money and a pot of 2,000, the first raise costs 2,000. The second
        // would cost 6,000, so it becomes all-in and shows 5,000. The third is disabled and shows
        // its 10,000.
        const bool allIn = payable && amount >= own;
        raises_[i]->SetUsable(payable);
        raiseWords_[i]->SetText(allIn ? TextOf(LTEXTHOLDEMIDX::T_BET_BTN_ALLIN) : kPotRaises[i].words);
        lbRaisePot[i]->SetText(cGlobalFunctions::GetMoneyString(allIn ? own : amount, nullptr, "[FFFFFF]"));
        for (const auto& letters : {raiseWords_[i], lbRaisePot[i]}) {
            letters->SetTint(payable ? Style::kInk : Color{});
            letters->SetEffect(Style::kInk, payable ? 0 : 1);
            letters->SetAlpha(payable ? 1 : 0.3f);
        }
        payable = payable && !allIn;
    }
}

void BetManager::SetBookingBookOnoff(int idx, bool on) {
    // Goes through all buttons, so an earlier mark disappears when another action is booked.
    for (BetButton& button : buttons_)
        button.mark->object->SetActive(on && IsBooking(button.idx) && static_cast<int>(button.idx) == idx);
}

void BetManager::EndBetting(bool holdsBones) {
    Hide();
    if (!holdsBones) return;
    // The disabled raise keeps its single button, since the raise group opens only for a usable
    // one. Call stays hidden.
    for (const auto idx : {BTN_FOLD, BTN_CHECK, BTN_RAISE}) BtnSet(idx, static_cast<int>(BTN_STATE::BTN_DISABLE), 0);
}

void BetManager::SetBetBtnText(Label* amount, int64_t callMoney) {
    // 123,456 is long but 123,400 isn't, as it is a multiple of 100. From 1,000,000 to 10,000,000
    // the larger font is used.
    const bool isLong =
        callMoney > 10'000'000 || (callMoney >= 100'000 && callMoney < 1'000'000 && callMoney % 100 != 0);
    amount->SetFontSize(isLong ? 18 : 25);
    amount->object->SetActive(callMoney > 0);
}

void BetManager::Hide() {
    // Going through BtnSet also clears marks and prices and closes the raise group.
    for (BetButton& button : buttons_) BtnSet(button.idx, static_cast<int>(BTN_STATE::BTN_HIDE), 0);
}

void BetManager::Click(BTN_IDX_RODAVE99 idx) {
    // A refused tap sends nothing.
    if (!fresh_.TakeTaps()) return;
    Announce(SidePopupOpened{});
    if (IsBooking(idx))
        S_BET_BOOKING<39>{.nBTNIDX = idx}.send();
    else
        S_BETTING<39>{.nBTNIDX = idx == BTN_RAISE ? BTN_RAISE_POT : idx}.send();
}
