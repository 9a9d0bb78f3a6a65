/*
 * Sets up the table for two and ties its parts together: Build adds the flows for play, hand end
 * and jackpot, which share the handlers in m_evtFuncDic, and then draws the cloth. Later the
 * room's messages drive the label, the steps of the hand and the restoring of a running one. A
 * HandDealt from PlayFlow_02 makes the logo flash.
 */
#include "games/tienlen_solo/flow/game_main.h"

#include "core/text/global_functions.h"
#include "core/text/language.h"
#include "core/text/tables/tienlen_solo.h"
#include "games/climbing/seats/mission.h"
#include "games/climbing/shows/result_penalty.h"
#include "games/table/layers.h"
#include "games/tienlen_solo/flow/play_flow.h"
#include "games/tienlen_solo/ui/guide.h"
#include "games/tienlen_solo/ui/sound.h"
#include "ui/anim/cc.h"

using enum GAME_STEP_ZIVIZED;

GameMain_02::GameMain_02() : ClimbingMain({EGAMELIST::GAME41_TIENLEN}) {}

void GameMain_02::Build() {
    Instance = this;
    object->Add<PlayFlow_02>(m_evtFuncDic);
    end_ = object->Add<HandEnd_02>(m_evtFuncDic);
    jackpot_ = object->Add<JackpotFlow>(
        m_evtFuncDic, JackpotFlow::Ways{.suits = {1, 2, 3, 4}, .from = 80, .showsSystem = false, .waits = false});
    HearTheRoom();
    HearTheHand();
    // Wraps a handler that must already be registered, so it can't move ahead of the calls that
    // register it.
    HearTheEdges();
    BuildCloth();
    On<HandDealt>(&GameMain_02::LogoStart);
}

// Lets the guide take the address of the rules from the button settings.
void GameMain_02::HearTheEdges() {
    auto& buttons = m_evtFuncDic.at(static_cast<int>(R_41_BUTTONSET::id));
    // Keeps a copy of the earlier handler; a reference would make the new one call itself.
    buttons = [this, common = buttons](ByteBuffer& body) {
        // Parsing uses up a copy, so the common handler can still read the body from its start.
        ByteBuffer copy = body;
        for (const stBUTTONSET& button : Parse<R_41_BUTTONSET>(copy).lBTNS)
            if (button.nINDEX == HelpButton())
                static_cast<Panel_Guide_02&>(*GuidePanel::Instance).helpUrl = button.szMSG;
        common(body);
    };
}

void GameMain_02::BuildCloth() {
    const auto in = In(Layer({}, TableLayer::kCloth)->object);
    Photo({}, {1600, 1200}, "Textures/TABLE_40");
    {
        const auto atEdge = In(Held({-1, 1}));
        lbRoomInfo = Text({-512, 318}, 230, {}, Style::kLight);
        BuildAntiEff({-512, 318});
    }
    m_sprLogoChange = Image({0, 40}, InLanguage("TITLEGAME_TienlenSolo", Ending::kSolo), {448, 86}, "Solo");
    m_sprLogoChange->SetAlpha(0);
}

void GameMain_02::LogoStart() {
    // Ends a flash that is still running, or two routines would set the same alpha.
    crtLogoAni.Stop();
    crtLogoAni = Start(FlashLogo());
}

Routine GameMain_02::FlashLogo() {
    co_await CC::AlphaTween(m_sprLogoChange, 0.5f, 1, 1.f);
    co_await CC::AlphaTween(m_sprLogoChange, 1, 0.5f, 1.f);
    m_sprLogoChange->SetAlpha(0);
}

void GameMain_02::OnRoom() {
    InEveryLanguage([this] {
        // Rule options count from 1: option 1 gives T_OPTION_1 and option 2 the entry after it.
        constexpr int kBeforeRules = static_cast<int>(LTEXTTIENLENSOLOIDX::T_OPTION_1) - 1;
        lbRoomInfo->SetText(cGlobalFunctions::GetMoneyString(Table().stAnte, nullptr, "[F98D1F]") + "[-]   " +
                            LTEXTTIENLENSOLO::get(kBeforeRules + Table().nRuleCardOption));
    });
    const auto& me = cGlobalInfos::_g_pacMainMyInfo;
    Announce(SoloVoice{SOUNDIDX_VOICE::M_HA_ENTER_01, me ? me->nSEX.value : 0, 1});
}

void GameMain_02::EnterStep(GAME_STEP_ZIVIZED step, float steptime) {
    ClimbingMain::EnterStep(step, steptime);
    // Players take part in the hand until IS_STOP, because a jackpot may still come.
    if (step != IS_GAMEEND && step != IS_STOP) return;
    for (const auto& player : Player_02::players) {
        if (!player->Hand().bPlaying) continue;
        player->set_Stage(PSTEP::STOP);
        if (step == IS_STOP) player->PlayerStateSetting(static_cast<int>(USERSTATE_01::US_SIT));
    }
}

void GameMain_02::ClearShows() {
    // Resets the badge count and the paid mark, which would otherwise carry over into the next
    // hand.
    end_->Clear();
    ResultPenalty::Instance->Clear();
}

void GameMain_02::BringBack(const zivized::R_GAMESTATE<40>& state) {
    const GAME_STEP_ZIVIZED step{state.nSTEP};
    jackpot_->bEnterPlay = jackpot_->bEnterPlay || step > IS_READY;
    // Relies on the order of the steps: from IS_OPEN on, the count is restored from the cards that
    // are left.
    if (step >= IS_OPEN) return end_->BringBack();
    CardPlayer::HideCard(0);
}
