#include "app/social/people/welcome_bonus.h"

#include "app/popup/common/top_depth_eff.h"
#include "core/state/global_infos.h"
#include "core/text/global_functions.h"
#include "core/text/phrases.h"
#include "core/text/tables/app.h"
#include "engine/scene/world.h"

namespace {

int64_t OwnMoney() {
    const auto& me = cGlobalInfos::GetMainMyInfo();
    return me ? cGlobalFunctions::Get_INT64(me->nMYMONEY_H, me->nMYMONEY_L) : 0;
}

}  // namespace

void PANEL_WelcomeBonus::Build() {
    phrase = GoldWindow(LTEXTUIIDX::T_WELCOME_TITLE, CALL(OnClose));
    InEveryLanguage([this] { Localization(); });
}

void PANEL_WelcomeBonus::OnCreate() {
    Popup::OnCreate();
    On<R_00_SUCC_SETNICKNAME01>(&PANEL_WelcomeBonus::Greet);
}

// The balance on the screen waits, because the gold is to arrive after the greeting.
void PANEL_WelcomeBonus::Greet(const R_00_SUCC_SETNICKNAME01& player) {
    PANEL_TopDepthEff::instance->bReqMoneyEff = true;
    _nick = player.szNICK;
    Localization();
    Open(false);
}

void PANEL_WelcomeBonus::Localization() {
    phrase->SetText(Filled(TextOf(LTEXTUIIDX::T_WELCOME_PHRASE),
                           {{"@nick", _nick}, {"@gold", cGlobalFunctions::GetMoneyString(OwnMoney()) + "[FFFFFF]"}}));
}

// Lets the first gold fly to the balance on the screen when the window closes.
void PANEL_WelcomeBonus::EnableWindow(bool bIsEnable) {
    PopupBase::EnableWindow(bIsEnable);
    auto* screen = World::First<MoneyScreen>();
    if (bIsEnable || _nick.empty() || !screen) return;
    PANEL_TopDepthEff::instance->bReqMoneyEff = false;
    PANEL_TopDepthEff::instance->RewardAnimation(0, screen->m_lbMoney);
}
