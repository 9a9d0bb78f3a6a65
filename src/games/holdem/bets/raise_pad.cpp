/*
 * Builds a raise slider and a row of bet buttons, and turns taps on the buttons into bets for the
 * server. BtnSet has to store each button's state and amount before RaisePadSet takes the limits
 * of the turn, resets the slider and rules out buttons below the smallest raise. Moving the slider
 * only updates l_RaiseMoney and passes it to BetManager_03, while a tap on a button sends
 * S_BETTING at once.
 */
#include "games/holdem/bets/raise_pad.h"

#include "core/text/global_functions.h"
#include "core/text/tables/holdem.h"
#include "games/holdem/bets/bet_manager.h"
#include "games/table/hud/server_buttons.h"
#include "games/table/layers.h"
#include "games/table/table_events.h"

namespace {
constexpr float kWay = 440;
}  // namespace

// RaisePadOnoff comes last because it touches pad_ and the buttons, which must exist by then.
void RaisePadManager_03::Build() {
    Instance = this;
    pad_ = Layer({}, TableLayer::kActionEmoticons);
    const auto in = In(pad_->object);
    const auto atEdge = In(Held({1, -1}));
    BuildSlider({602, 8});
    BuildButtons({346, -240});
    RaisePadOnoff(false);
}

// Draws a plate that also catches taps, so that they don't reach what lies below.
void RaisePadManager_03::Ground(Vec2 at, Vec2 size) {
    auto* ground = Image(at, "PLATE_DARK", size);
    auto* area = ground->object->Add<Collider>();
    area->SetDepth(ground->Depth());
    area->SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
}

void RaisePadManager_03::BuildSlider(Vec2 at) {
    const auto in = In(Group(at));
    // The extra 56 is the height of the slider's knob, so the plate reaches just as far as the
    // knob at both ends: 220 + 28 = 248, half of 496.
    Ground({}, {52, kWay + 56});
    slider_ = Into()->Add<StepSlider>(Vec2{0, -kWay / 2}, Vec2{0, kWay / 2});
    slider_->onStep = [this](int step) { SetRaiseLabel(step); };
}

void RaisePadManager_03::BuildButtons(Vec2 at) {
    constexpr Vec2 kButton{87, 62};
    constexpr float kStep = 90;
    Ground(at, {kStep * kButtons + 7, kButton.y + 8});
    for (int button = 0; button < kButtons; ++button) {
        // Centres the row on `at`: the five offsets run from -180 to 180 in steps of 90.
        const Vec2 place = at + Vec2{kStep * (static_cast<float>(button) - (kButtons - 1) / 2.f), 0};
        spr_btn[button] =
            ButtonAt(place, button ? Words() : LTEXTHOLDEMIDX::T_BET_BTN_ALLIN, CALL(BetClick, button), kButton,
                     {button ? "BTN_IVORY" : "BTN_RED", {18, button ? Style::kInk : Style::kIvory, "bold"}});
        spr_btn[button]->object->name = "spr_btn" + std::to_string(button);
        lb_btn[button] = CaptionOf(spr_btn[button].get());
        lb_btn[button]->SetWidth(75);
    }
}

void RaisePadManager_03::RaisePadSet(const st38_RAISE_BTN& raise, int64_t callMoney, int64_t myMoney) {
    l_MinMoney = raise.stRAISE_MONEY;
    l_MaxMoney = raise.stBUYIN_MONEY;
    l_GradeMoney = raise.stGAGE_CELL_MONEY;
    callMoney_ = callMoney;
    myMoney_ = myMoney;
    slider_->Set(0, raise.nGAGE_CELL_COUNT);
    // Only the raise button uses the slider's amount.
    slider_->object->SetActive(BetManager_03::Instance->Offers(BTN_IDX_03::BTN_RAISE));
    SetRaiseLabel(0);
    // Needs SetRaiseLabel(0) first, which leaves the smallest raise in l_RaiseMoney. If that is
    // 400, a button worth 300 becomes unusable. allowed_ keeps what BtnSet decided, so a button
    // that was off stays off.
    for (int button = 1; button < kButtons; ++button)
        spr_btn[button]->SetUsable(allowed_[button] && l_RaiseMoney <= money_[button]);
}

void RaisePadManager_03::SetRaiseLabel(int step) {
    // The last step gives l_MaxMoney itself, whatever the cells add up to. With a minimum of 200,
    // cells of 100 and 650 in hand, step 3 of 8 gives 500 and step 5 is capped at 650.
    l_RaiseMoney = step == slider_->Steps() ? l_MaxMoney : std::min(l_MinMoney + l_GradeMoney * step, myMoney_);
    BetManager_03::Instance->ShowRaise(l_RaiseMoney);
}

bool RaisePadManager_03::HasBets() const {
    return std::ranges::any_of(spr_btn, [](const auto& bet) { return bet->object->ActiveSelf() && bet->Usable(); });
}

void RaisePadManager_03::RaisePadOnoff(bool onoff) {
    pad_->object->SetActive(onoff);
    if (onoff) return;
    // Starts at 1, so the all-in button keeps its own state and can still count in HasBets while
    // the pad is closed.
    for (int button = 1; button < kButtons; ++button) spr_btn[button]->object->SetActive(false);
}

void RaisePadManager_03::BtnSet(BTN_IDX_03 idx, int state, int64_t money) {
    const int button = static_cast<int>(idx) - static_cast<int>(BTN_IDX_03::BTN_RAISE_ALLIN);
    // Ids outside the five that start at BTN_RAISE_ALLIN are ignored, so callers may pass other
    // buttons too.
    if (button < 0 || button >= kButtons) return;
    UIBtnEnable(spr_btn[button], state);
    allowed_[button] = spr_btn[button]->Usable();
    money_[button] = money;
    if (button > 0) lb_btn[button]->SetText(cGlobalFunctions::GetMoneyString(money));
}

void RaisePadManager_03::BetClick(int button) {
    if (!BetManager_03::Instance->TakesTaps()) return;
    Announce(TableCue::kClick);
    const int idx = static_cast<int>(BTN_IDX_03::BTN_RAISE_ALLIN) + button;
    // All in bets the maximum from RaisePadSet, not the amount that BtnSet stored for button 0.
    S_BETTING<38>{.nBTNIDX = idx, .stBETMONEY = button ? money_[button] : l_MaxMoney}.send();
    BetManager_03::Instance->Disable();
}
