#include "games/holdem/bets/raise_pad.h"

#include "core/text/global_functions.h"
#include "core/text/tables/holdem.h"
#include "games/holdem/bets/bet_manager.h"
#include "games/table/hud/server_buttons.h"
#include "games/table/layers.h"
#include "games/table/table_events.h"

namespace {
constexpr Vec2 kPad{186, 540};  // no wider: the bets beside it count
constexpr float kWay = 440;
}  // namespace

void RaisePadManager_03::Build() {
    Instance = this;
    pad_ = Layer({543, 10}, TableLayer::kActionEmoticons);
    const auto in = In(pad_->object);
    Image({}, "PLATE_DARK", kPad);
    auto* back = Image({}, "PLATE_DARK", kPad);  // the seats behind it stay out of sight
    auto* area = back->object->Add<Collider>();  // what lies below is not meant
    area->SetDepth(back->Depth());
    area->SetSize(static_cast<int>(kPad.x), static_cast<int>(kPad.y));
    lb_RaiseMoney = Text({0, 244}, 172, {}, {26, {}, "bold"});

    constexpr float kSlider = 59;
    slider_ = Group({kSlider, -18})->Add<StepSlider>(Vec2{0, -kWay / 2 + 20}, Vec2{0, kWay / 2 - 20});
    slider_->onStep = [this](int step) { SetRaiseLabel(step); };

    for (int button = 0; button < kButtons; ++button) {
        const float y = 176 - 97 * static_cast<float>(button);
        spr_btn[button] =
            ButtonAt({-31, y}, button ? Words() : LTEXTHOLDEMIDX::T_BET_BTN_ALLIN, CALL(BetClick, button), {116, 80},
                     {button ? "BTN_IVORY" : "BTN_RED", {20, button ? Style::kInk : Style::kIvory, "bold"}});
        spr_btn[button]->object->name = "spr_btn" + std::to_string(button);
        lb_btn[button] = CaptionOf(spr_btn[button].get());
    }
    RaisePadOnoff(false);
}

// The server's amounts; one step is the least there is.
void RaisePadManager_03::RaisePadSet(const st38_RAISE_BTN& raise, int64_t callMoney, int64_t myMoney) {
    l_MinMoney = raise.stRAISE_MONEY;
    l_MaxMoney = raise.stBUYIN_MONEY;
    l_GradeMoney = raise.stGAGE_CELL_MONEY;
    callMoney_ = callMoney;
    myMoney_ = myMoney;
    slider_->Set(0, raise.nGAGE_CELL_COUNT);
    SetRaiseLabel(0);
    for (int button = 1; button < kButtons; ++button)
        spr_btn[button]->SetUsable(allowed_[button] && l_RaiseMoney <= money_[button]);
}

void RaisePadManager_03::SetRaiseLabel(int step) {
    l_RaiseMoney = step == slider_->Steps() ? l_MaxMoney : l_MinMoney + l_GradeMoney * step;
    lb_RaiseMoney->SetText(cGlobalFunctions::GetMoneyString(l_RaiseMoney));
}

void RaisePadManager_03::RaisePadOnoff(bool onoff) { pad_->object->SetActive(onoff); }

void RaisePadManager_03::BtnSet(BTN_IDX_03 idx, int state, int64_t money) {
    const int button = static_cast<int>(idx) - static_cast<int>(BTN_IDX_03::BTN_RAISE_ALLIN);
    if (button < 0 || button >= kButtons) return;
    UIBtnEnable(spr_btn[button], state);
    allowed_[button] = spr_btn[button]->Usable();
    money_[button] = money;
    if (button > 0) lb_btn[button]->SetText(cGlobalFunctions::GetMoneyString(money));
}

void RaisePadManager_03::BetClick(int button) {
    Announce(TableCue::kClick);
    const int idx = static_cast<int>(BTN_IDX_03::BTN_RAISE_ALLIN) + button;
    S_BETTING<38>{.nBTNIDX = idx, .stBETMONEY = button ? money_[button] : l_MaxMoney}.send();
    BetManager_03::Instance->Disable();
}
