/*
 * Plays the end of a hand from the server's messages: the winner, the opened bones, the money and
 * the jackpot. The handlers for opened bones, results and the final jackpot put their shows in
 * PacketQueue, so that these follow one another, while the others act as soon as their message
 * comes in. Result starts one routine for each seat it finds and waits for them all; the losers'
 * routines may first raise the points through MultiplyScore. The shows share the step and the
 * times in Domino(), so the times of a message are stored before SecondsOf is asked for a
 * duration.
 */
#include "games/domino/flow/hand_end.h"

#include "games/domino/hand/card_manager.h"
#include "games/domino/sounds.h"
#include "games/domino/timers.h"
#include "games/domino/ui/jackpot.h"
#include "games/table/room/hear.h"
#include "games/table/room/packet_queue.h"
#include "games/table/seat/coin_flight.h"
#include "ui/anim/cc.h"
#include "ui/anim/over.h"

using enum EM_TIME_37;

namespace {
// Returns all hands and their points, which stay bright while the win is shown.
std::vector<Ref<Object>> AllHands() {
    std::vector<Ref<Object>> hands;
    for (const auto& player : Player_37::players) {
        hands.push_back(CardManager_37::Instance->HandOf(player->Seat()));
        hands.push_back(player->score->object);
    }
    return hands;
}

}  // namespace

HandEnd_37::HandEnd_37(PacketHandlers& handlers) {
    Hear(handlers, this, &HandEnd_37::_rec_ShowWinner);
    Hear(handlers, this, &HandEnd_37::_rec_OpenBone);
    Hear(handlers, this, &HandEnd_37::_rec_Result);
    Hear(handlers, this, &HandEnd_37::_rec_JackpotPreview);
    Hear(handlers, this, &HandEnd_37::_rec_JackpotPos);
    Hear(handlers, this, &HandEnd_37::_rec_JackpotOpen);
    Hear(handlers, this, &HandEnd_37::_rec_ResultJackpot);
}

// The heart goes out for each named player but the winner, and for all of them if the winner's
// serial is unknown. After that nISALLREG decides: 1 plays the win animation, a value above 1
// shows nothing more, and any other value shows a blocked hand.
void HandEnd_37::_rec_ShowWinner(const R_37_SHOWWINNER& shown) {
    Domino().DicAnitime.Store(shown.lANITIME);
    Player_37* winner = Player_37::FindBySerial(shown.stWINNER.nSERIAL);
    for (const auto& player : Player_37::players)
        if (player != winner && !player->szID().empty()) player->HideHeart(1);
    if (!winner || shown.nISALLREG > 1) return;
    winner->RoundWinUser(SecondsOf(SHOW_WINNER));
    winner->Win(0, 0, SecondsOf(SHOW_WINNER), AllHands());
    shown.nISALLREG == 1 ? winner->WinAniStart() : winner->ShowBlocked();
}

// The routine takes its message by value. It is still suspended long after this handler has
// returned, and a reference to the parsed message would dangle by then.
void HandEnd_37::_rec_OpenBone(const R_37_BONEOPEN& open) { PacketQueue::Instance()->Enqueue(cr_OpenBone(open)); }

// Turns the bones over one after the other and counts their points.
Routine HandEnd_37::cr_OpenBone(R_37_BONEOPEN open) {
    Domino().DicAnitime.Store(open.lANITIME);
    BoneCenterArray_37::Instance->HideMissions();
    const GroupTimers timer(Timers_37::kBoneOpenList);
    const float gap = SecondsOf(OPEN_BONE_TIME);
    for (const auto& shown : open.lBONEDATA) {
        Player_37* player = Player_37::FindBySerial(shown.stUSER.nSERIAL);
        if (!player) continue;
        // This is a copy, because the loop suspends after each bone. The size and the indices stay
        // valid even if the manager's hand changes in the meantime.
        const CardManager_37::Hand hand = CardManager_37::Instance->hands[player->Seat()];
        // The loop below reads lBONES with the hand's indices, so both must have the same length.
        // A mismatch ends the whole show, whereas an unknown player is only skipped.
        if (hand.size() != shown.lBONES.size()) co_return;
        CardManager_37::Instance->EnlargeOpened(player->Seat());
        int points = 0;
        for (size_t i = 0; i < hand.size(); ++i) {
            // The hand is opened from its last bone to its first, while lBONES is read from the
            // front. In a hand of three, hand[2] takes lBONES[0] and hand[0] takes lBONES[2].
            const auto& bone = hand[hand.size() - 1 - i];
            // The bones of other seats get their pips from the message, and this must come before
            // the pips are added up. The own seat keeps the values that it already has. Opening
            // 3-4 and then 6-1 shows 7 and then 14.
            if (!Domino().IsOwn(player->Seat())) bone->Take(shown.lBONES[i]);
            points += bone->bone.nFIRST + bone->bone.nSECOND;
            Announce(SOUNDIDX_37::E_RollingShot_Money);
            // The count is started and not awaited. It gets half of the gap, so that it is over
            // before the next bone opens.
            player->Start(player->score->NumberSetImage(points, true, timer(gap / 2)));
            bone->CardSpriteOpen();
            co_await Delay(timer(gap));
        }
    }
}

void HandEnd_37::_rec_Result(const R_37_RESULT& result) { PacketQueue::Instance()->Enqueue(Result(result)); }

// Shows the results of all seats at the same time.
Routine HandEnd_37::Result(R_37_RESULT result) {
    // Step and times are set here and not in the handler, because shows that are ahead in the
    // queue still work with the earlier ones.
    Domino().gStep = GAME_STEP_37{result.nSTEP};
    Domino().DicAnitime.Store(result.lANITIME);
    // These are the timers of cr_OpenBone, whose step is over once the results are shown.
    TimeContainer::Clear(Timers_37::kBoneOpenList);
    Ref<Player_37> winner;
    // The winner is needed before any seat's show starts, since the losers' coins fly to him. If
    // no entry has a positive amount, this stays null and each seat gets the loser's show. With
    // several positive amounts the last one counts.
    for (const auto& entry : result.lUSER)
        if (entry.stRESULTMONEY > 0) winner = Player_37::FindBySerial(entry.stUSER.nSERIAL);
    std::vector<Running> shows;
    for (const auto& entry : result.lUSER) {
        Player_37* player = Player_37::FindBySerial(entry.stUSER.nSERIAL);
        if (!player) continue;
        const bool wins = player == winner;
        if (player->IsMe()) {
            Announce(BoneVoice{wins ? SOUNDIDX_37::M_Win : SOUNDIDX_37::M_Lose, player->nSex});
            Announce(wins ? SOUNDIDX_37::E_Win : SOUNDIDX_37::E_Lose);
        }
        shows.push_back(Start(wins ? WinnerResult(player, entry, result.nMISSION_MULTI > 1)
                                   : LoserResult(player, winner, entry, result.nMISSION_MULTI)));
    }
    // Waiting begins only after all shows have started; a wait in the loop above would play the
    // seats one by one. The routine ends with the slowest show.
    for (const Running& show : shows)
        if (show) co_await show;
}

Routine HandEnd_37::WinnerResult(Ref<Player_37> winner, st37_RESULT entry, bool multiplied) {
    const GroupTimers timer(Timers_37::kResultList);
    const float mission = SecondsOf(RESULT_MISSION_ANITIME), fade = SecondsOf(RESULT_MISSION_FADETIME),
                show = SecondsOf(RESULT_MISSION_SHOWTIME);
    CC::AlphaTween(winner->score->Face(), 0, timer(mission));
    winner->ShowOutcome(entry.stRESULTMONEY);
    // The losers first go through MultiplyScore when there is a multiplier, so the winner's new
    // balance has to wait longer. With mission 1, fade 0.5 and show 2 the wait is 6.5 seconds
    // instead of 2.5.
    const float wait = multiplied ? mission + 3 * fade + 2 * show : fade + show;
    co_await Delay(timer(wait));
    // Both amounts are the totals from the message, not sums made here, so a wrong balance on the
    // table is put right.
    winner->SetGapMoney(entry.stHAVEMONEY.stGAPMONEY);
    winner->UserMoneySet(entry.stHAVEMONEY.stHAVEMONEY);
}

Routine HandEnd_37::LoserResult(Ref<Player_37> loser, Ref<Player_37> winner, st37_RESULT entry, int multi) {
    constexpr float kUp = 50, kSmall = 0.6f;
    const GroupTimers timer(Timers_37::kResultList);
    const float fade = SecondsOf(RESULT_MISSION_FADETIME);
    // The multiplier flies from the winner's heart, so this part is left out without a winner. It
    // has to be finished before the score shrinks and moves away.
    if (multi > 1 && winner) co_await MultiplyScore(loser, winner, multi);
    Object* score = loser->score->object;
    // The scaling isn't awaited, so it runs together with the move below, which takes the same
    // time.
    CC::Scale(loser->score, {kSmall, kSmall, 1}, timer(fade));
    co_await CC::MoveLocal(loser->score, score->LocalPosition() + Vec3{0, kUp}, timer(fade));
    loser->ShowOutcome(entry.stRESULTMONEY);
    co_await Delay(timer(fade));
    // Coins need a winner to fly to and a real loss. With an amount of 0 the balance is set right
    // after the fade.
    if (winner && entry.stRESULTMONEY < 0)
        co_await CoinFlight::Instance->CoinEff(loser->lbMoney->object->Position(), winner->lbMoney->object->Position(),
                                               10, SecondsOf(RESULT_MONEY_MOVE), 0, {});
    loser->SetGapMoney(entry.stHAVEMONEY.stGAPMONEY);
    loser->UserMoneySet(entry.stHAVEMONEY.stHAVEMONEY);
}

// Shows how the multiplier of the winner's heart raises the loser's points.
Routine HandEnd_37::MultiplyScore(Ref<Player_37> loser, Ref<Player_37> winner, int multi) {
    const GroupTimers timer(Timers_37::kResultList);
    const float mission = SecondsOf(RESULT_MISSION_ANITIME), fade = SecondsOf(RESULT_MISSION_FADETIME);
    // The points are read before the first wait, so that the product is built from the score as it
    // stood at the start. 12 points with a multiplier of 3 become 36.
    const int64_t points = loser->score->LastMoney;
    // A face that is already transparent would only cost the time of the fade.
    if (loser->score->Face().Alpha() > 0) co_await CC::AlphaTween(loser->score->Face(), 0, timer(mission));
    co_await loser->Start(loser->cr_MissionMove(winner->HeartPos(), multi, mission));
    co_await loser->Start(loser->MissionEffON(multi, timer(1.2f)));
    co_await loser->Start(loser->score->NumberSetImage(points * multi, false, timer(fade)));
}

void HandEnd_37::_rec_JackpotPreview(const R_37_JACKPOTPREVIEW& preview) {
    Domino().DicAnitime.Store(preview.lANITIME);
}

void HandEnd_37::_rec_JackpotPos(const R_37_JACKPOTPOS& pos) {
    Domino().DicAnitime.Store(pos.lANITIME);
    Jackpot_37::Instance->StartJackpotPos(SecondsOf(JACKPOTMOVE_TIME), pos.nTO_POS, pos.stMONEY);
}

void HandEnd_37::_rec_JackpotOpen(const R_37_JACKPOTOPEN& open) {
    Domino().DicAnitime.Store(open.lANITIME);
    // A message without times sets both durations to 0, and SecondsOf isn't asked.
    const bool timed = !open.lANITIME.empty();
    Jackpot_37::Instance->SetJackpotOpen(timed ? SecondsOf(JACKPOTOPEN_TIME) : 0, open.stMONEY,
                                         timed ? SecondsOf(JACKPOTMOVE_TIME) : 0, open.nTO_POS);
}

// Queues the show, so that the jackpot follows the hand's result.
void HandEnd_37::_rec_ResultJackpot(const R_37_RESULTJACKPOT& result) {
    Domino().gStep = GAME_STEP_37{result.nSTEP};
    Domino().DicAnitime.Store(result.lANITIME);
    // The lambda holds a copy of the message, because it can run long after the handler's
    // reference has ended.
    PacketQueue::Instance()->Enqueue([result] {
        constexpr float kFade = 0.3f;
        Jackpot_37::Instance->SetResultJackpot({.seat = result.nTO_POS,
                                                .jackpot = result.stJACKPOTMONEY,
                                                .result = result.stRESULTTOTAL,
                                                .money = result.stHAVEMONEY.stHAVEMONEY,
                                                .gap = result.stHAVEMONEY.stGAPMONEY,
                                                .start = SecondsOf(JACKPOT_START_ANI),
                                                .bar = SecondsOf(JACKPOT_GOLDBAR_ANI),
                                                .roll = SecondsOf(JACKPOT_ROLLTIME),
                                                .dance = SecondsOf(JACKPOT_ANI),
                                                .hide = SecondsOf(JACKPOT_HIDE_ANI, kFade)});
    });
}
