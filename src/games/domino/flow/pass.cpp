// A player who can neither lay nor draw a bone passes, and in some rooms may have to pay for it.
#include "games/domino/flow/play_flow.h"
#include "games/domino/seats/player.h"
#include "games/domino/timers.h"
#include "games/table/room/packet_queue.h"
#include "games/table/seat/coin_flight.h"
#include "ui/anim/cc.h"
#include "ui/anim/over.h"

using enum EM_TIME_37;

void PlayFlow_37::_rec_BonePass(const R_37_BONEPASS& pass) { PacketQueue::Instance()->Enqueue(PassRoutine(pass)); }

Routine PlayFlow_37::PassRoutine(R_37_BONEPASS pass) {
    constexpr float kStillHisTurn = 10;
    Domino().DicAnitime.Store(pass.lANITIME);
    Domino().m_bMyTurn = false;
    // Input for laying a bone is switched off before the wait, so that the player can't act while
    // the pass is shown.
    CardManager_37::Instance->RegisterBoneFind(false);
    ShowTurn(pass.stUSER.nSERIAL, kStillHisTurn);
    const float delay = SecondsOf(PASS_DELAY);
    co_await Delay(GroupTimers("PassList")(delay));
    // The player is looked up only after the wait. A pointer taken earlier could be out of date if
    // the seat changed in between.
    if (Player_37* player = Player_37::FindBySerial(pass.stUSER.nSERIAL)) player->TurnPassOn();
    co_await NextFrame();
}

void PlayFlow_37::_rec_PassPanalty(const R_37_PASSPANALTY& penalty) {
    PacketQueue::Instance()->Enqueue(cr_PassPanalty(penalty));
}

Routine PlayFlow_37::cr_PassPanalty(R_37_PASSPANALTY penalty) {
    ShowTurn(kNoSeat, 0);
    Domino().DicAnitime.Store(penalty.lANITIME);
    const float fade = SecondsOf(PANALTYFADETIME, 0.5f), show = SecondsOf(PANALTYSHOWTIME, 1.5f);
    const GroupTimers timer(Timers_37::kPanaltyList);
    // If the same player gets and loses, there is nothing to pay. The clocks have been stopped by
    // then.
    if (penalty.stGET.nSERIAL == penalty.stLOST.nSERIAL) co_return;
    BoneCenterArray_37::Instance->ShowPenalty(penalty.nMULTI, penalty.stLAST_BONE.nIDX);
    co_await Delay(timer(show));
    BoneCenterArray_37::Instance->StrikePenalty(timer(fade));
    // Without an amount to move, the penalty is only shown and struck.
    if (penalty.stGET_PENALTY < 1) co_return;
    co_await MovePenalty(penalty, fade);
    co_await Delay(timer(fade));
    // MovePenalty has put these amounts on show. The players are looked up again, since either may
    // have left during the waits.
    for (const int serial : {penalty.stGET.nSERIAL.value, penalty.stLOST.nSERIAL.value})
        if (Player_37* player = Player_37::FindBySerial(serial)) player->HideOutcome();
    BoneCenterArray_37::Instance->HidePenalty(timer(fade));  // fades while the next packets are already shown
}

Routine PlayFlow_37::MovePenalty(R_37_PASSPANALTY penalty, float fade) {
    const GroupTimers timer(Timers_37::kPanaltyList);
    const int64_t amount = penalty.stGET_PENALTY;
    Player_37 *gets = Player_37::FindBySerial(penalty.stGET.nSERIAL),
              *pays = Player_37::FindBySerial(penalty.stLOST.nSERIAL);
    if (gets) gets->ShowOutcome(amount);
    // The loss is shown as negative whichever sign the server uses: 300 and -300 both appear as
    // -300.
    if (pays) pays->ShowOutcome(-std::abs(penalty.stLOSE_PENALTY));
    co_await Delay(timer(fade));
    // The coins need both ends of their path. If one player is missing, the other's balance still
    // changes below, without a flight.
    if (gets && pays)
        co_await CoinFlight::Instance->CoinEff(pays->lbMoney->object->Position(), gets->lbMoney->object->Position(), 10,
                                               SecondsOf(PANALTYMOVETIME, 1), 0, {});
    if (gets) {
        // The balance is worked out from the one on the table, so 1000 and a penalty of 200 give
        // 1200. The gap money comes from the message as it is.
        gets->UserMoneySet(gets->l_Money + amount);
        gets->SetGapMoney(penalty.stGET_HAVEMONEY.stGAPMONEY);
    }
    if (pays) {
        pays->UserMoneySet(pays->l_Money - amount);
        pays->SetGapMoney(penalty.stLOSE_HAVEMONEY.stGAPMONEY);
    }
}
