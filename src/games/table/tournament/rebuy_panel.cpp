#include "games/table/tournament/rebuy_panel.h"

#include "core/text/global_functions.h"
#include "engine/device/audio.h"
#include "games/table/hud/table_sound.h"
#include "games/table/layers.h"
#include "games/table/room/room_link.h"

void Panel_DMBuyIn::Build() {
    using enum LTEXTHOLDEMIDX;
    Window({640, 540}, DM_ROUND);
    Image({0, 72}, "PLATE_DARK", {560, 196});
    Text({-250, 130}, 240, DM_MYGOLD, Style::Left(Style::kLight));
    m_lbMyGold = Text({250, 130}, 260, {}, Style::Right({28, {}, "bold"}));
    Text({-250, 72}, 240, DM_ANTI, Style::Left(Style::kLight));
    m_lbAnti = Text({250, 72}, 260, {}, Style::Right({28, {}, "bold"}));
    Text({-250, 14}, 240, T_BYIN_TITLE, Style::Left(Style::kLight));
    m_lbBuyInMoney = Text({250, 14}, 260, {}, Style::Right({28, {}, "bold"}));
    m_sprTimer = Image({0, -78}, "NUM_TIMER_9", {80, 64}, "Digits");
    m_btnMoney = ButtonAt({-140, -178}, DM_GOLDBUYIN, CALL(OnMoney), {260, 84});
    ButtonAt({140, -178}, DM_GIVEUP, CALL(OnGiveUp), {260, 84}, Style::kRedButton);
}

void Panel_DMBuyIn::SetInfo(const R_DMREBUYIN<38>& info) {
    SetTitle(TextOf(LTEXTHOLDEMIDX::DM_ROUND) + " " + std::to_string(info.nROUND));
    m_lbMyGold->SetText(cGlobalFunctions::GetMoneyString(info.stMYMONEY));
    m_lbAnti->SetText(cGlobalFunctions::GetMoneyString(info.stANTE));
    m_lbBuyInMoney->SetText(cGlobalFunctions::GetMoneyString(info.stNEEDBUYIN));
    m_btnMoney->SetUsable(info.nBUYINBTN == 1);
    _fTime = static_cast<float>(info.nREMAINSEC / 1000);
    OpenApart(TableLayer::kGuide);
}

void Panel_DMBuyIn::OnFrame() {
    if (_fTime < 0) return;
    _fTime -= Clock::Step();
    if (_fTime < 0) return EnableWindow(false);
    const std::string digit = "NUM_TIMER_" + std::to_string(static_cast<int>(_fTime));
    if (digit == m_sprTimer->SpriteName()) return;
    m_sprTimer->SetSprite(digit);
    TableSound::Instance->EffPlay(AudioClip::Find("DM_BUYIN_BG"), 1);
}

void Panel_DMBuyIn::Answer(int code) {
    _fTime = -1;
    TableSound::Instance->EffPlay(AudioClip::Find(code ? "DM_BUYIN" : "CS_CLICK"), 1);
    const auto answer = [=](auto request) {
        request.nREQCODE = code;
        request.send();
    };
    switch (RoomFamily()) {
        case 36:
            answer(S_REQ_DMREBUYIN<36>());
            break;
        case 37:
            answer(S_REQ_DMREBUYIN<37>());
            break;
        default:
            answer(S_REQ_DMREBUYIN<38>());
    }
    EnableWindow(false);
}
