/*
 * Carries a hand of hold'em from step to step and shows the jackpot, driven by received messages.
 * A step message goes to StepProcess(), which stores the step in the shared Holdem() state, acts
 * on the hand, the seats, the raise pad and the light, and then refreshes the UI. Jackpot messages
 * reach their handlers only after HearJackpot() has registered them; the handlers pass times and
 * amounts to JackpotPlate and keep the ace flags in Holdem().jackpotAces.
 */
#include "games/holdem/bets/bet_manager.h"
#include "games/holdem/bets/raise_pad.h"
#include "games/holdem/cards/card_manager.h"
#include "games/holdem/flow/game_main.h"
#include "games/holdem/ui/card_check.h"
#include "games/holdem/ui/hud.h"
#include "games/table/jackpot/aces.h"
#include "games/table/jackpot/jackpot_plate.h"
#include "games/table/winner_show.h"
#include "ui/anim/ruvo.h"

// The steps of a hand, and the jackpot.

namespace {

using enum GAME_STEP_03;

// Messages give times in milliseconds, but the animations take seconds: 1500 becomes 1.5.
float Sec(int ms) { return static_cast<float>(ms) * 0.001f; }

}  // namespace

void GameMain_03::_rec_GameStep(const R_GAMESTEP<38>& step) {
    StepProcess(static_cast<GAME_STEP_03>(step.nSTEP.value), Sec(step.nSTEPTIME));
}

// Only the steps that collect the bets use `steptime`, as the seconds that the collecting may
// take.
void GameMain_03::StepProcess(GAME_STEP_03 newStep, float steptime) {
    // Stored before the switch, so that code called from the cases already finds the new step.
    Holdem().gStep = newStep;
    switch (newStep) {
        case IS_START_WAIT:
            Announce(HandBegins{});
            GameLight(true);
            hand_->PlaceDealerMark();
            // Stopped in a tournament too, so that a loop from an earlier hand does not go on
            // there.
            logo_.Stop();
            if (!Holdem().bTournament)  // a tournament has its own title
                logo_ = Start(RuvoCoroutines::AlphaOnOffLoop(m_sprLogoChange, 1, 1, true, false, 1));
            if (Player_03* me = Player_03::Me()) me->MyPosEffEnd();
            break;
        case IS_BLIND_END:
            hand_->FrontMoneyCollect(steptime);
            break;
        case IS_BET_1ST_END:
        case IS_BET_2ND_END:
        case IS_BET_3RD_END:
        case IS_BET_4TH_END:
            for (const auto& seat : Player_03::players) {
                seat->SetTimerOnOff(false);
                // A player who folded keeps the sign for the rest of the hand; GameEndInit() takes
                // it away.
                if (!seat->bFold) seat->HideBetSign();
            }
            RaisePadManager_03::Instance->RaisePadOnoff(false);
            hand_->FrontMoneyCollect(steptime);
            break;
        case IS_WIN_ANI1:
            CardCheckPanel_03::Instance->CheckGagePadOff();
            BetManager_03::Instance->BetOverOff();
            break;
        case IS_GAME_END:
            GameLight(false);
            tournament_->DeathMatchGameEnd();
            hand_->Clear();
            hand_->ShowDealerMark(false);
            BetManager_03::Instance->Hide();
            if (TableSeat* own = Player_03::Me()) own->emoticonAction = true;
            // Watchers, for whom bPlayMode is false, send nothing.
            if (Holdem().bPlayMode) S_GAMESYNC<38>().send();
            break;
        // Steps without a case are still stored in gStep and still refresh the UI below.
        default:
            break;
    }
    UIManager_03::Instance->Refresh();
}

void GameMain_03::GameLight(bool on) {
    constexpr float kSeconds = 1.2f;
    // The old fade has to end first, or two would set the same alpha. The new one starts from the
    // present alpha, so switching the light during a fade causes no jump.
    light_.Stop();
    light_ = Start(RuvoCoroutines::AlphaChange(sprTableLight, sprTableLight->Alpha(), on, true, kSeconds));
}

// While the table waits for players, hides the dealer's button and updates the notice to the player, which depends on
// who is there.
void GameMain_03::Tick() {
    if (!Holdem().WaitsForPlayers()) return;
    hand_->ShowDealerMark(false);
    UIManager_03::Instance->Refresh();
}

// Hear() gets no message name: the parameter type of each handler decides which message it
// receives.
void GameMain_03::HearJackpot() {
    Hear(m_evtFuncDic, this, &GameMain_03::_rec_JackpotPreview);
    Hear(m_evtFuncDic, this, &GameMain_03::_rec_JackpotPos);
    Hear(m_evtFuncDic, this, &GameMain_03::_rec_JackpotOpen);
    Hear(m_evtFuncDic, this, &GameMain_03::_rec_ResultJackpot);
}

// While the jackpot is less than 80 percent full, the aces stay as they are.
void GameMain_03::_rec_JackpotPreview(const R_JACKPOTPREVIEW<38>& preview) {
    if (preview.nPER >= 80) SetJackpotAces(Holdem().jackpotAces, preview.nPER, std::array{1, 2, 3, 4});
    // Reading the flag also clears it, so the cards are opened once for each time it is set. This
    // does not depend on how full the jackpot is.
    if (std::exchange(hand_->ReconnectCardSet, false)) CardManager_03::Instance->AllCardSpriteOpen();
}

void GameMain_03::_rec_JackpotPos(const R_JACKPOTPOS<38>& pos) {
    JackpotPlate::Instance->StartJackpotPos(Sec(pos.nMOVETIME), pos.nTO_POS, pos.stMONEY);
}

void GameMain_03::_rec_JackpotOpen(const R_JACKPOTOPEN<38>& open) {
    // Sets every ace, whatever the previews have set so far. They stay set until
    // _rec_ResultJackpot() clears them.
    Holdem().jackpotAces.fill(true);
    JackpotPlate::Instance->SetJackpotOpen(Sec(open.nANITIME), open.stMONEY, open.szMSG, Sec(open.nMOVETIME),
                                           open.nTO_POS);
}

void GameMain_03::_rec_ResultJackpot(const R_RESULTJACKPOT<38>& result) {
    JackpotPlate::Instance->SetResultJackpot(Sec(result.nANITIME), result.stJACKPOTMONEY, Sec(result.nMOVETIME),
                                             Sec(result.nROLLTIME), result.nTO_POS, false);
    Holdem().jackpotAces.fill(false);
}
