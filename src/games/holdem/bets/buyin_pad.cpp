/*
 * Lets the player choose how much money to bring to a seat. SetByInPad takes the limits and the
 * player's money from the server's message, sets the slider and opens the pad. The slider works in
 * kSteps steps between the limits, and ByInMoney turns a step into an amount for both the label
 * and the request. OK sends that amount, or leads to the shop if it is too much.
 */
#include "games/holdem/bets/buyin_pad.h"

#include <algorithm>

#include "core/text/global_functions.h"
#include "core/text/tables/app.h"
#include "core/text/tables/holdem.h"
#include "games/table/hud/table_hud.h"
#include "games/table/layers.h"
#include "games/table/table_events.h"
#include "net/session/socket_process.h"
#include "protocol/room/holdem.h"

void ByInPad_03::Build() {
    using enum LTEXTHOLDEMIDX;
    constexpr Vec2 kPad{680, 470};
    constexpr float kWay = 376;
    Instance = this;
    pad_ = Layer({}, TableLayer::kProfile);
    const auto in = In(pad_->object);
    Wall();
    Plate(kPad, T_BYIN_TITLE);
    CrossAt(kPad, CALL(CloseBtnClick));

    Image({0, 96}, "PAD_MONEY", {620, 120}, "Rewards");
    Text({-280, 122}, 260, T_BYIN_MYGOLD_TITLE, Style::Left(Style::kLight));
    lb_MyMoney = Text({280, 122}, 280, {}, Style::Right({28, {}, "bold"}));
    Text({-280, 70}, 260, T_BYIN_BTYINGOLD_TITLE, Style::Left(Style::kLight));
    lb_ByInMoney = Text({280, 70}, 280, {}, Style::Right({34, {}, "bold"}));

    ButtonAt({-268, -16}, T_BYIN_MINGAGE, CALL(MinByInBtnClick), {104, 76}, Style::kIvoryButton);
    ButtonAt({268, -16}, T_BYIN_MAXGAGE, CALL(MaxByInBtnClick), {104, 76}, Style::kIvoryButton);
    spr_MyMoneyGage = BarAt({0, -46}, {kWay + 20, 10});  // how much of the range the player can pay
    slider_ = Group({0, -16})->Add<StepSlider>(Vec2{-kWay / 2, 0}, Vec2{kWay / 2, 0});
    slider_->onStep = [this](int) { SetByInLabel(); };

    spr_AutoBuyInMark = ToggleAt(
        {-150, -92}, T_BYYIN_AUTO_BTN, [](bool) { Announce(TableCue::kClick); }, 0, 330);
    ok_ = CaptionOf(ButtonAt({0, -172}, TEXT_OK, CALL(OKBtnClick), {260, 84}));
    ByInPadOnoff(false);
}

// Rounds the size of a step just as ByInMoney() does, so that an amount equal to the player's money counts as
// affordable.
int ByInPad_03::Affordable(int64_t money, int64_t least, int64_t most) {
    // Tested first, so that equal limits count as fully affordable when the money suffices.
    if (money >= most) return kSteps;
    const int64_t step = (most - least) / kSteps;
    // A range smaller than kSteps gives a step of 0, which must not reach the division below.
    if (money <= least || step < 1) return 0;
    // Division drops the remainder, so money just below the maximum could reach the last step. If
    // kSteps were 10, limits of 100 and 1105 would give a step of 100, and 1104 would come to 10;
    // the cap makes it 9.
    return static_cast<int>(std::min<int64_t>((money - least) / step, kSteps - 1));
}

void ByInPad_03::SetByInPad(const R_BUYININFO<38>& info) {
    nSitNum = info.nSIT_NO;
    l_MinMoney = info.stMIN_BUYIN;
    l_MaxMoney = info.stMAX_BUYIN;
    myMoneyPer = Affordable(info.stMONEY, l_MinMoney, l_MaxMoney);
    spr_MyMoneyGage->SetValue(static_cast<float>(myMoneyPer) / kSteps);
    lb_MyMoney->SetText(cGlobalFunctions::GetMoneyString(info.stMONEY));
    spr_AutoBuyInMark->SetValue(info.nAUTOBUYIN == 1, false);
    // The limits must be stored by now, because the label's amount is worked out from them.
    Choose(info.nBUYIN_PER);
    ByInPadOnoff(true);
}

void ByInPad_03::Choose(int step) {
    slider_->Set(step, kSteps);
    // The amount depends on the limits as well, so the text is renewed even if the step is the
    // same as before.
    SetByInLabel();
}

int64_t ByInPad_03::ByInMoney() const {
    const int step = slider_->Step();
    // The last step takes the maximum itself, because adding up rounded steps could fall short:
    // 1100 instead of 1105 in a range from 100 with 10 steps.
    return step == kSteps ? l_MaxMoney : l_MinMoney + (l_MaxMoney - l_MinMoney) / kSteps * step;
}

void ByInPad_03::SetByInLabel() {
    lb_ByInMoney->SetText(cGlobalFunctions::GetMoneyString(ByInMoney()));
    ok_->SetText(TooMuch() ? TextOf(LTEXTUIIDX::T_SHOP) : TextOf(LTEXTHOLDEMIDX::TEXT_OK));
}

void ByInPad_03::OKBtnClick() {
    Announce(TableCue::kClick);
    if (TooMuch()) {
        // Notes the wish for the shop before asking to leave. The pad stays open and no buy-in is
        // sent.
        cSocketProcess::_bBookReqShop = true;
        return TableHud::AskToLeave();
    }
    S_38_REQ_BUYINSET{.nSIT_NO = nSitNum,
                      .stBUYINMONEY = ByInMoney(),
                      .nBUYIN_PER = slider_->Step(),
                      .nAUTOBUYIN = spr_AutoBuyInMark->Value()}
        .send();
    ByInPadOnoff(false);
}

void ByInPad_03::CloseBtnClick() {
    Announce(TableCue::kClick);
    ByInPadOnoff(false);
}
