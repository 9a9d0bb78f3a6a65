/*
 * Runs the three buttons of the betting bar in two modes: acting on the player's own turn and
 * booking an action ahead. SetBetBtnText chooses the mode and BtnSet fills a slot with an action,
 * its state and its price. BetBtnClick then sends a booking or a bet, depending on the mode.
 * Changes to what a button means are reported to fresh_, which decides through TakesTaps whether a
 * tap counts.
 */
#include "games/holdem/bets/bet_manager.h"

#include "core/text/global_functions.h"
#include "core/text/tables/holdem.h"
#include "games/holdem/bets/raise_pad.h"
#include "games/holdem/cards/holdem_state.h"
#include "games/holdem/table_sounds.h"
#include "games/table/layers.h"
#include "games/table/table_events.h"
#include "protocol/room/betting.h"

namespace {

using enum BTN_IDX_03;

constexpr Vec2 kBar{390, -310}, kBox{144, 76};
constexpr const char* kSprites[] = {"BTN_CHECK", "BTN_CALL", "BTN_RAISE"};

std::string WordsOf(BTN_IDX_03 idx) {
    using enum LTEXTHOLDEMIDX;
    switch (idx) {
        case BTN_RAISE:
            return TextOf(T_BET_BTN_RAISE);
        case BTN_RAISE_OK:
            return TextOf(T_BET_BTN_RAISE_OK);
        case BTN_CHECK:
            return TextOf(T_BET_BTN_CHECK);
        case BTN_CALL:
            return TextOf(T_BET_BTN_CALL);
        case BTN_FOLD:
            return TextOf(T_BET_BTN_FOLD);
        case BTN_ANYCALL:
            return TextOf(T_BET_BTN_ANYCALL);
        case BTN_CHECKFOLD:
            return TextOf(T_BET_BTN_CHECKFOLD);
        default:
            return "";
    }
}

}  // namespace

void BetManager_03::Build() {
    Instance = this;
    const auto in = In(Layer({}, TableLayer::kHud)->object);
    const auto atEdge = In(Held({1, -1}));
    for (int slot = 0; slot < kSlots; ++slot) {
        Button03& button = slots_[slot];
        // The slots' numbers give the order from the left: 0, 1 and 2 stand at x 240, 390 and 540.
        button.box = IconAt(kBar + Vec2{150.f * static_cast<float>(slot - 1), 0}, kSprites[slot],
                            CALL(BetBtnClick, slot), kBox, "Holdem");
        button.box->SetSprite(Button::State::kDisabled, "BTN_OFF1");
        button.box->object->name = "spr_BetBox" + std::to_string(slot);
        const auto inBox = In(button.box->object);
        const Color ink = slot == kCall ? Style::kIvory : Style::kInk;
        button.label = Text({0, 2}, 114, {}, {24, ink, "bold"});
        button.amount = Text({0, -13}, 124, {}, {20, slot == kCall ? Color{} : Style::kInk, "bold"});
        button.light = Image({-52, 24}, "CHECK2", {24, 24}, "Table");
        button.over = Image({-52, 24}, "CHECK", {30, 30}, "Table");
    }
    timeBoard_ = Group(kBar + Vec2{0, 62})->Add<TimeBoard_03>();
    BetPanelOff();
    InEveryLanguage([this] {
        for (const Button03& button : slots_) button.label->SetText(WordsOf(button.idx));
    });
    // Reaches ShowLights, which touches the boxes and marks of all slots, so it has to follow the
    // loop.
    BetOverOff();
    Hide();
}

BetManager_03::Slot BetManager_03::SlotOf(BTN_IDX_03 idx) {
    if (idx == BTN_RAISE || idx == BTN_RAISE_OK || idx == BTN_ANYCALL) return kRaise;
    // Whatever is neither a raise nor a check or call lands in the fold slot, including
    // BTN_CHECKFOLD.
    return idx == BTN_CHECK || idx == BTN_CALL ? kCall : kFold;
}

void BetManager_03::Name(Slot slot, BTN_IDX_03 idx) {
    // Compared before the new action is stored, so that naming a button the same again doesn't
    // count as a change.
    if (slots_[slot].idx != idx) fresh_.Changed();
    slots_[slot].idx = idx;
    slots_[slot].label->SetText(WordsOf(idx));
}

void BetManager_03::SetBetBtnText(bool betTurn) {
    // bBoxOver is the opposite of betTurn, so equal values mean that the mode is about to flip. A
    // player who was booking (true) and now gets the turn (true) is such a case.
    if (bBoxOver == betTurn) fresh_.Changed();
    bBoxOver = !betTurn;
    if (betTurn) BetOverOff();
    ShowLights();
}

void BetManager_03::ShowLights() {
    for (int slot = 0; slot < kSlots; ++slot) {
        // An nbooking of kSlots equals no slot, so no button is marked as booked.
        slots_[slot].over->object->SetActive(slot == nbooking);
        slots_[slot].light->object->SetActive(bBoxOver && slot != nbooking && slots_[slot].box->Usable());
    }
}

void BetManager_03::BtnSet(BTN_IDX_03 idx, int state) {
    const Slot slot = SlotOf(idx);
    const bool shown =
        state == static_cast<int>(BTN_STATE_03::BTN_ENABLE) || state == static_cast<int>(BTN_STATE_03::BTN_DISABLE);
    const bool usable = state == static_cast<int>(BTN_STATE_03::BTN_ENABLE);
    Button03& button = slots_[slot];
    // Outside play mode the button stays hidden, but its action, state and price are still updated
    // below.
    button.box->object->SetActive(shown && Holdem().bPlayMode);
    // A hidden button keeps its former action and usable state, which is why Offers can still be
    // true for it.
    if (!shown) return;
    Name(slot, idx);
    Use(slot, usable);
    const std::string before = button.amount->Text();
    ShowAmount(slot, usable && idx == BTN_CALL ? Holdem().l_callMoney : 0);
    // A new price to call is a change too, even though the action is the same: a tap would now
    // cost a different amount.
    if (button.amount->Text() != before) fresh_.Changed();
    // A button that can't be used can't stay booked.
    if (!usable && nbooking == slot) nbooking = kSlots;
    ShowLights();
}

void BetManager_03::Use(Slot slot, bool usable) {
    Button03& button = slots_[slot];
    button.box->SetUsable(usable);
    button.label->SetColor(usable && slot == kCall ? Style::kIvory : Style::kInk);
    button.label->SetAlpha(usable ? 1 : 0.4f);
}

void BetManager_03::Disable() {
    for (const Slot slot : {kFold, kCall, kRaise}) Use(slot, false);
    for (const Slot slot : {kCall, kRaise}) ShowAmount(slot, 0);
    BetOverOff();
}

void BetManager_03::ShowAmount(Slot slot, int64_t money) {
    slots_[slot].amount->SetText(money > 0 ? cGlobalFunctions::GetMoneyString(money) : "");
    // Moves the word up to 13 to make room for the amount below it, and back to 2 without one.
    slots_[slot].label->object->SetLocalPosition(Vec2{0, money > 0 ? 13.f : 2.f});
}

void BetManager_03::SetOK() {
    // Must come first, because ShowRaise ignores amounts until the slot holds BTN_RAISE_OK.
    Name(kRaise, BTN_RAISE_OK);
    ShowRaise(RaisePadManager_03::Instance->RaiseMoney());
}

void BetManager_03::ShowRaise(int64_t money) {
    if (slots_[kRaise].idx == BTN_RAISE_OK) ShowAmount(kRaise, money);
}

std::vector<Ref<Object>> BetManager_03::Boxes() const {
    std::vector<Ref<Object>> boxes;
    for (const Button03& button : slots_) boxes.emplace_back(button.box->object);
    return boxes;
}

void BetManager_03::Hide() {
    for (Button03& button : slots_) button.box->object->SetActive(false);
}

void BetManager_03::SetBetOverOnoff(BTN_IDX_03 idx, bool onoff) {
    // At most one slot is marked. Switching off, the player's own turn or an unusable button
    // clears the mark, whichever action it was on.
    nbooking = onoff && bBoxOver && slots_[SlotOf(idx)].box->Usable() ? SlotOf(idx) : kSlots;
    ShowLights();
}

void BetManager_03::BetOverOff() {
    nbooking = kSlots;
    ShowLights();
}

void BetManager_03::BetBtnClick(int slot) {
    if (!TakesTaps()) return;
    Announce(TableCue::kClick);
    Announce(SidePopupOpened{});
    const BTN_IDX_03 idx = slots_[slot].idx;
    // With BTN_ANYCALL in the third slot and the booking mode on, a tap books the action instead
    // of betting. The old mark goes out first, and the new one is set through SetBetOverOnoff.
    if (slots_[kRaise].idx == BTN_ANYCALL && bBoxOver) {
        BetOverOff();
        S_BET_BOOKING<38>{.nBTNIDX = idx}.send();
        return;
    }
    RaisePadManager_03& pad = *RaisePadManager_03::Instance;
    if (idx == BTN_RAISE) {
        if (pad.isPadOpenByCallMoney()) pad.RaisePadOnoff(true);
        // The first tap on raise sends nothing. It turns the button into BTN_RAISE_OK, whether or
        // not the pad opened, and the next tap sends the pad's amount.
        return SetOK();
    }
    // Actions other than a confirmed raise or a call carry 0 as their amount.
    const int64_t money = idx == BTN_RAISE_OK ? pad.RaiseMoney() : idx == BTN_CALL ? Holdem().l_callMoney : 0;
    S_BETTING<38>{.nBTNIDX = idx, .stBETMONEY = money}.send();
}

void BetManager_03::BetTimeBoardOn(float time) {
    timeBoard_->object->SetActive(true);
    // Ends an earlier countdown, which would otherwise keep moving the board and hide it too soon.
    time_.Stop();
    time_ = Start(RunOut(time));
}

Routine BetManager_03::RunOut(float time) {
    for (Progress passed{time}; !passed.Done(); co_await NextFrame()) timeBoard_->SetValue(1 - passed.Step());
    // Running out just hides the board; no action is sent from here.
    TimerEnd();
}

void BetManager_03::BetSound(int64_t minBet, int64_t totalBet) {
    using enum SOUNDIDX_03;
    // Both limits belong to the smaller sound. With a minimum bet of 100, a total of 1000 is
    // small, 2000 is middle and 2001 is large.
    Announce(totalBet <= 10 * minBet ? GS_SMALLBET : totalBet <= 20 * minBet ? GS_MIDDLEBET : GS_LARGEBET);
}
