/*
 * Plays the course of a hand from the server's messages: the choice of the first player, the deal,
 * the mission, and then turns in which bones are laid or drawn. The handlers registered with Hear
 * put their shows in PacketQueue, so that a turn doesn't begin while the bone before is still
 * moving. The shows share the step, the times and the turn flags in Domino(). Laying a bone
 * updates the chain first, then takes the bone from the hand, and animates it on the board last.
 */
#include "games/domino/flow/play_flow.h"

#include "games/domino/seats/player.h"
#include "games/domino/sounds.h"
#include "games/domino/timers.h"
#include "games/domino/ui/choice.h"
#include "games/domino/ui/hud.h"
#include "games/table/room/hear.h"
#include "games/table/room/packet_queue.h"
#include "games/table/winner_show.h"
#include "ui/anim/over.h"

using enum EM_TIME_37;

namespace {

constexpr float kBoneRegisterTime = 10;  // seconds on the clock of a player who draws

CardManager_37& Manager() { return *CardManager_37::Instance; }
BoneCenterArray_37& Board() { return *BoneCenterArray_37::Instance; }

// Reads one time straight from a message's own list. The shared DicAnitime stays as it is, so a
// show that still uses it isn't disturbed.
float TimeOf(const List<stTIME>& times, EM_TIME_37 key) {
    StoredTimes<EM_TIME_37> own;
    own.Store(times);
    return own.Get(key);
}

}  // namespace

PlayFlow_37::PlayFlow_37(PacketHandlers& handlers) {
    HearInTurn(handlers, this, &PlayFlow_37::_rec_CurrentSun);
    HearInTurn(handlers, this, &PlayFlow_37::_rec_ChoiceSun);
    HearInTurn(handlers, this, &PlayFlow_37::_rec_ChoiceBone);
    handlers[static_cast<int>(R_37_CHOICE_ERROR::id)] = [](ByteBuffer&) {};  // the player may pick another bone
    HearInTurn(handlers, this, &PlayFlow_37::_rec_ChoiceResult);
    Hear(handlers, this, &PlayFlow_37::_rec_DivideCard);
    Hear(handlers, this, &PlayFlow_37::_rec_SetMission);
    Hear(handlers, this, &PlayFlow_37::_rec_CurrentTurn);
    Hear(handlers, this, &PlayFlow_37::_rec_BoneReg);
    Hear(handlers, this, &PlayFlow_37::_rec_BoneRegError);
    Hear(handlers, this, &PlayFlow_37::_rec_GetBoneFromDeck);
    Hear(handlers, this, &PlayFlow_37::_rec_BonePass);
    Hear(handlers, this, &PlayFlow_37::_rec_PassPanalty);
    Hear(handlers, this, &PlayFlow_37::_rec_MissionState);
}

void PlayFlow_37::_rec_CurrentSun(const R_37_CURRENTSUN& sun) {
    // An unknown serial gives a negative seat, and the player found before is kept.
    if (const int seat = Player_37::FindIdxBySerial(sun.stUSER.nSERIAL); seat >= 0) Domino().nSunPlayer = seat;
}

void PlayFlow_37::_rec_ChoiceSun(const R_37_CHOICE_SUN& choice) {
    Announce(HandBegins{});
    Domino().gStep = GAME_STEP_37{choice.nSTEP};
    Panel_SunChoice_37::Instance->Open(choice.lBONES.size(), TimeOf(choice.lANITIME, CHOICE_SUN_SHOW_BONE_TIME));
}

void PlayFlow_37::_rec_ChoiceBone(const R_37_CHOICE_BONE& pick) {
    const int seat = Player_37::FindIdxBySerial(pick.stUSER.nSERIAL);
    // Only a pick from seat 0 stops that seat's clock. The picks of others leave it running,
    // because seat 0 may still have to choose.
    if (seat == 0) Player_37::players[0]->SunTimer(0);
    Panel_SunChoice_37::Instance->ChoiceBoneSelect(seat, pick);
}

void PlayFlow_37::_rec_ChoiceResult(const R_37_CHOICERESULT& result) {
    Domino().gStep = GAME_STEP_37{result.nSTEP};
    // The clock is stopped here as well, because the result can come without a pick from seat 0.
    Player_37::players[0]->SunTimer(0);
    const auto time = [&](EM_TIME_37 key) { return TimeOf(result.lANITIME, key); };
    Panel_SunChoice_37::Instance->ShowResult(Player_37::FindIdxBySerial(result.stSUN.nSERIAL),
                                             {time(CHOICE_SUN_SHOW_BONE_TIME), time(CHOICE_SUN_BONE_MOVE),
                                              time(CHOICE_SUN_OPEN_BONE), time(CHOICE_SUN_SHOW_SUN)});
}

void PlayFlow_37::_rec_DivideCard(const R_37_DIVIDE& deal) {
    Domino().gStep = GAME_STEP_37{deal.nSTEP};
    Domino().DicAnitime.Store(deal.lANITIME);
    // The clearing is done on arrival and not in the queued routine, which may have to wait behind
    // other shows. It ends what the choice has left running.
    TimeContainer::Clear(Timers_37::kSunChoice);
    Announce(HandBegins{});
    PacketQueue::Instance()->Enqueue(Manager().Divide(deal));
}

void PlayFlow_37::_rec_SetMission(const R_37_SETMISSION& mission) {
    // As with the deal, the old timers are cleared at once, even if the mission's own show has to
    // wait in the queue.
    TimeContainer::Clear(Timers_37::kDivideList);
    PacketQueue::Instance()->Enqueue(SetMission(mission));
}

Routine PlayFlow_37::SetMission(R_37_SETMISSION mission) {
    // The step changes only when this show has its turn, so a deal that is still running keeps its
    // own step and times.
    Domino().gStep = GAME_STEP_37{mission.nSTEP};
    Domino().DicAnitime.Store(mission.lANITIME);
    Domino().DiceNumber = mission.nMISSION_NUMBER;
    co_await UIManager_37::Instance->DiceAnimation(SecondsOf(MISSION_SHOW_HEART), mission.nMISSION_NUMBER);
}

// Runs the clock of one seat and stops all others; kNoSeat stops them all.
void PlayFlow_37::ShowTurn(int serial, float seconds) {
    // A serial that belongs to nobody gives a seat that no player has, so all clocks stop. If the
    // serial sits at seat 2 and has 15 seconds, seat 2 gets 15 and the others get 0.
    const int seat = Player_37::FindIdxBySerial(serial);
    for (const auto& player : Player_37::players) player->SunTimer(player->Seat() == seat ? seconds : 0);
}

void PlayFlow_37::_rec_CurrentTurn(const R_37_CURRENTTURN& turn) {
    // The message is copied into the lambda, since the handler's reference is gone when the queue
    // gets to it.
    PacketQueue::Instance()->Enqueue([this, turn] { CurrentTurn(turn); });
}

void PlayFlow_37::CurrentTurn(const R_37_CURRENTTURN& turn) {
    DominoState& table = Domino();
    table.DicAnitime.Store(turn.lANITIME);
    const bool mine = table.IsOwn(Player_37::FindIdxBySerial(turn.stUSER.nSERIAL));
    // This flag is set in anyone's turn, while m_bMyTurn is set only in the own one. Both have to
    // be kept apart.
    table.m_bRaycastStep = true;
    table.m_bMyTurn = mine;
    for (const auto& player : Player_37::players) player->Clear(false);
    if (mine) Announce(SOUNDIDX_37::E_MyTurn);
    Manager().RegisterBoneFind(mine);
    // The server sends milliseconds: 15000 gives 15 seconds on the clock.
    ShowTurn(turn.stUSER.nSERIAL, static_cast<float>(turn.nTIME) * 0.001f);
}

void PlayFlow_37::_rec_BoneReg(const R_37_BONEREG& reg) { PacketQueue::Instance()->Enqueue(BoneReg(reg)); }

Routine PlayFlow_37::BoneReg(R_37_BONEREG reg) {
    using Way = BoneCenterArray_37::Way;
    DominoState& table = Domino();
    table.DicAnitime.Store(reg.lANITIME);
    for (const char* group : {Timers_37::kBoneArrayList, Timers_37::kMissionMove}) TimeContainer::Clear(group);
    for (const auto& player : Player_37::players) player->TurnPassOff();
    // The chain takes in the update before the early return below. It must stay in step with the
    // server even if the player or the bone isn't found and nothing can be animated.
    const BoneJoin join = UpdateChain(table.BoneRegPlaces, reg.stUPDATE_INFO);
    Player_37* player = Player_37::FindBySerial(reg.stREG.stUSER.nSERIAL);
    // Release takes the bone out of the hand, and the count further down relies on that.
    Card_37* bone = player ? Manager().Release(player->Seat(), join.stBONE) : nullptr;
    if (!bone) co_return;
    table.m_bMyTurn = table.m_bRaycastStep = false;
    Manager().RegisterBoneFind(false);
    // The bone rises first only if it is the player's own and was played automatically or with a
    // tap. A dragged bone and the bones of others fly directly.
    const bool rises = player->IsMe() && (table._bAuto || Manager().m_SendDrag == CardManager_37::kTapped);
    // A negative nONTO means that the bone touches no other one, so it opens the chain.
    const bool first = join.nONTO < 0;
    co_await Board().BoneAnimation(*bone, join, rises ? Way::kRises : Way::kFlies);
    Board().BoneMissionHeart();
    // The laid bone is no longer counted here. 1 turns the notice on, and 0 means that the hand is
    // empty and goes on to the last-bone show.
    const size_t left = Manager().hands[player->Seat()].size();
    player->ShowBoneNotice(left == 1);
    if (left > 0) co_return;
    if (!first) Announce(SOUNDIDX_37::E_ResultPenalty);
    UIManager_37::Instance->LastBone();
}

// A refused bone may still lie where the player dropped it.
void PlayFlow_37::_rec_BoneRegError(const R_37_BONEREGERROR&) {
    PacketQueue::Instance()->Enqueue([] { Manager().BoneTransform(0); });
}

void PlayFlow_37::_rec_GetBoneFromDeck(const R_37_GETBONEFROMDECK& drawn) {
    PacketQueue::Instance()->Enqueue(cr_GetBoneFromDeck(drawn));
}

// Draws the bones one after the other.
Routine PlayFlow_37::cr_GetBoneFromDeck(R_37_GETBONEFROMDECK drawn) {
    Domino().DicAnitime.Store(drawn.lANITIME);
    Domino().m_bMyTurn = false;
    Manager().RegisterBoneFind(false);
    ShowTurn(drawn.stUSER.nSERIAL, kBoneRegisterTime);
    Player_37* player = Player_37::FindBySerial(drawn.stUSER.nSERIAL);
    if (!player) co_return;
    if (player->IsMe()) {
        Manager().BoneReSet();
        Domino().m_bRaycastStep = false;
    }
    const GroupTimers timer(Timers_37::kBoneArrayList);
    const float apart = SecondsOf(RECV_BONE_MOVE_DELAY);
    // nDECKCOUNT is the count after the draw, so the drawn bones are added to get the count before
    // it. With 5 left and 3 drawn this starts at 8, and the loop announces 7, 6 and 5.
    int left = std::clamp<int>(drawn.nDECKCOUNT, 0, 28) + static_cast<int>(drawn.lBONES.size());
    Running last;
    for (const st37_BONE& bone : drawn.lBONES) {
        Announce(SOUNDIDX_37::E_BoneMove);
        if (--left >= 0) Announce(DeckCounted{left});
        // The next bone starts after the short delay and doesn't wait for this one to arrive, so
        // several can be on their way at once.
        last = Start(Manager().cr_DrawBone(bone, player->Seat()));
        player->ShowBoneNotice(Manager().hands[player->Seat()].size() == 1);
        co_await Delay(timer(apart));
    }
    // The last bone started last, so the queue is held until it has arrived. If no bones were
    // drawn there is nothing to wait for.
    if (last) co_await last;
}

void PlayFlow_37::_rec_MissionState(const R_37_MISSIONSTATE& state) {
    Domino().gStep = GAME_STEP_37{state.nSTEP};
    Domino().DicAnitime.Store(state.lANITIME);
    PacketQueue::Instance()->Enqueue([this, state] { MissionState(state); });
}

void PlayFlow_37::MissionState(const R_37_MISSIONSTATE& state) {
    constexpr float kShortly = 0.1f;
    Player_37* player = Player_37::FindBySerial(state.stTO.nSERIAL);
    if (!player) return;
    const bool rose = player->IsMe() && Manager().m_SendDrag == CardManager_37::kTapped;
    // The heart waits for the bone's move, and also for its rise if the player tapped it. A move
    // of 0.3 and a rise of 0.2 give 0.5 seconds, against 0.3 for a dragged bone.
    const float wait = SecondsOf(REG_BONE_MOVE_TIME, kShortly) + (rose ? SecondsOf(REG_BONE_RAISE_TIME) : 0);
    const float flight = SecondsOf(MISSION_MOVE_HEART);
    player->GameMissionMove(Board().JointPos(), state.nMULTI, wait, flight);
    UIManager_37::Instance->GlowDie(flight);
}
