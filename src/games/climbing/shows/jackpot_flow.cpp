/*
 * Turns the server's mission and jackpot packets into changes of the table's state and shows on
 * the JackpotPlate. The constructor registers the handlers; mission, preview and open packets act
 * as they arrive, while a new jackpot position, a result and a system jackpot put their show into
 * PacketQueue to take its turn. Table().jackpotAces is shared by three handlers: a preview marks
 * aces, an opening marks the whole array and a result clears it.
 */
#include "games/climbing/shows/jackpot_flow.h"

#include "games/climbing/seats/mission.h"
#include "games/climbing/seats/player.h"
#include "games/table/jackpot/aces.h"
#include "games/table/jackpot/jackpot_plate.h"
#include "games/table/room/packet_queue.h"

namespace {

void SetAllJackpotPreview(bool enable) { Table().jackpotAces.fill(enable); }

}  // namespace

JackpotFlow::JackpotFlow(PacketHandlers& handlers, const Ways& ways) : ways_(ways) {
    Hear(handlers, this, &JackpotFlow::_rec_SetMission);
    Hear(handlers, this, &JackpotFlow::_rec_MissionState);
    Hear(handlers, this, &JackpotFlow::_rec_JackpotPreview);
    Hear(handlers, this, &JackpotFlow::_rec_JackpotPos);
    Hear(handlers, this, &JackpotFlow::_rec_JackpotOpen);
    Hear(handlers, this, &JackpotFlow::_rec_ResultJackpot);
    Hear(handlers, this, &JackpotFlow::_rec_SystemJackpot);
}

void JackpotFlow::_rec_SetMission(const zivized::R_SETMISSION<40>& mission) {
    Mission::Instance->Init(static_cast<MISSION_TYPE_ZIVIZED>(mission.nMISSION_TYPE.value), 1, -1);
}

void JackpotFlow::_rec_MissionState(const zivized::R_MISSIONSTATE<40>& state) {
    Mission& mission = *Mission::Instance;
    mission.heartPanels[0]->SetHeartMulti(mission.Multi());
    mission.set_MissionSuccess(CardPlayer::FindIdxBySerial(state.stFROM.nSERIAL),
                               CardPlayer::FindIdxBySerial(state.stTO.nSERIAL), SecondsAt(state.lANITIME, 0));
}

void JackpotFlow::_rec_JackpotPreview(const R_JACKPOTPREVIEW<40>& preview) {
    // A percentage below ways_.from leaves the marks as they are instead of clearing them: with
    // from = 50, a preview of 40 changes nothing here, but the check below still runs.
    if (preview.nPER >= ways_.from) SetJackpotAces(Table().jackpotAces, preview.nPER, ways_.suits);
    // Reading the flag also resets it, so one preview after a restore goes over the cards and
    // later ones only change the marks.
    if (std::exchange(ReconnectCardSet, false)) CheckAces();
}

void JackpotFlow::CheckAces() {
    for (const auto* cards : {&CardManager::Instance->lCard, &CardManager::Instance->lDummy})
        for (const auto& card : *cards) card->CheckJackpotCard();
}

void JackpotFlow::_rec_JackpotPos(const R_JACKPOTPOS<40>& pos) { PacketQueue::Instance()->Enqueue(JackpotRotine(pos)); }

// Takes the packet by value, because a queued coroutine can outlive the handler's reference to it.
Routine JackpotFlow::JackpotRotine(R_JACKPOTPOS<40> pos) {
    const Running moving =
        JackpotPlate::Instance->StartJackpotPos(SecondsAt(pos.lANITIME, 0), pos.nTO_POS, pos.stMONEY);
    // Without `waits` the routine ends here, not at the end of the plate's move.
    if (ways_.waits) co_await moving;
}

void JackpotFlow::_rec_JackpotOpen(const R_JACKPOTOPEN<40>& open) {
    SetAllJackpotPreview(true);
    // Both times are needed for a timed opening. With fewer than two, or while bEnterPlay is set,
    // both become 0.
    const bool timed = open.lANITIME.size() >= 2 && !bEnterPlay;
    JackpotPlate::Instance->SetJackpotOpen(timed ? SecondsAt(open.lANITIME, 0) : 0, open.stMONEY, open.szMSG,
                                           timed ? SecondsAt(open.lANITIME, 1) : 0, open.nTO_POS);
}

// Queues the show, so that the jackpot follows the hand's result.
void JackpotFlow::_rec_ResultJackpot(const R_RESULTJACKPOT<40>& result) {
    // The packet is captured by copy, since the handler has returned by the time a queued show
    // runs.
    PacketQueue::Instance()->Enqueue([result] {
        const float show = SecondsAt(result.lANITIME, 0), move = SecondsAt(result.lANITIME, 1),
                    roll = SecondsAt(result.lANITIME, 2);
        JackpotPlate::Instance->SetResultJackpot(show, result.stJACKPOTMONEY, move, roll, result.nTO_POS, false,
                                                 result.stHAVEMONEY.stHAVEMONEY);
        if (CardPlayer* winner = CardPlayer::BySerial(result.nTO_POS))
            winner->SetGapMoney(result.stHAVEMONEY.stGAPMONEY, roll, show + move);
    });
    // Happens on arrival and does not wait for the show queued above.
    SetAllJackpotPreview(false);
}

// Queues the show, so that the hand's result is shown first: the jackpot's amount is added to it.
void JackpotFlow::_rec_SystemJackpot(const R_SYSTEMJACKPOT<40>& jackpot) {
    PacketQueue::Instance()->Enqueue([=, this] { PaySystemJackpot(jackpot); });
}

void JackpotFlow::PaySystemJackpot(const R_SYSTEMJACKPOT<40>& jackpot) {
    const int serial = jackpot.stUSER.nSERIAL;
    const float time = SecondsAt(jackpot.lANITIME, 0);
    if (CardPlayer* player = CardPlayer::BySerial(serial)) {
        player->resultNum->ResultNumAdd(time, 0, jackpot.stJACKPOTMONEY, player->IsMe());
        player->MoneyEff(player->l_Money, jackpot.stHAVEMONEY.stHAVEMONEY, time);
        player->SetGapMoney(jackpot.stHAVEMONEY.stGAPMONEY, time, 0);
    }
    // The winner's own seat has already been handled above, so this choice affects just the plate.
    if (ways_.showsSystem)
        JackpotPlate::Instance->SetResultJackpot(time, jackpot.stJACKPOTMONEY, SecondsAt(jackpot.lANITIME, 1),
                                                 SecondsAt(jackpot.lANITIME, 2), serial, true);
}
