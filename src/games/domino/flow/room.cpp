// The table in its room: its setup, its seats, the server's steps, and the return to a running hand.
#include <algorithm>

#include "core/state/global_infos.h"
#include "games/domino/flow/game_main.h"
#include "games/domino/ui/choice.h"
#include "games/domino/ui/hud.h"
#include "games/table/layers.h"
#include "games/table/room/hear.h"
#include "games/table/room/packet_queue.h"
#include "games/table/room/room_link.h"
#include "games/table/seat/coin_flight.h"
#include "games/table/seat/thrown.h"
#include "games/table/winner_show.h"

using enum GAME_STEP_37;

GameMain_37::GameMain_37() : RoomController({EGAMELIST::GAME37_DOMINO}, {1, 0.05f}) {}

void GameMain_37::Build() {
    Instance = this;
    play_ = object->Add<PlayFlow_37>(m_evtFuncDic);
    end_ = object->Add<HandEnd_37>(m_evtFuncDic);
    Group({}, "DeathMatch")->Add<DeathMatch_37>(m_evtFuncDic);
    HearTheRoom();
    Hear(m_evtFuncDic, this, &GameMain_37::_rec_GameStep);
    Hear(m_evtFuncDic, this, &GameMain_37::_rec_GameStat);
    const auto in = In(Layer({}, TableLayer::kCloth)->object);
    BG = Photo({}, {1600, 1200}, "Textures/TABLE_37");
}

void GameMain_37::OnStart() {
    RoomController::OnStart();
    // Comes before the requests below, because the answers are matched to seats through nMySerial,
    // which is set here.
    IntoRoomInfoSet();
    UIManager_37::Instance->ShowRoom();
    SendToRoom<S_REQ_AUTOSET>();
    SendToRoom<S_GAMESYNC>();
}

void GameMain_37::IntoRoomInfoSet() {
    DominoState& table = Domino();
    // Cleared before the early return, so nothing from an earlier room survives even when there is
    // no room info.
    table = {};
    const auto& room = cGlobalInfos::_g_pacIntoRoomOK_37;
    if (!room) return;
    table.nMySerial = room->nSERIAL;
    table.nRULE1 = emRULE_37{room->nRULE1};
    table.stAnte = room->stANTE;
    // Sets the state in both directions: a room for two hides the side seats, and a larger room
    // shows them again.
    for (const int side : {1, 3}) Player_37::players[side]->object->SetActive(room->nMAXUSER != 2);
}

// A watcher without a seat number sees the table from the first seat.
TableSeat* GameMain_37::SeatOf(int serial) {
    constexpr int kSeats = SeatPlaces::kSeats;
    const auto isSeat = [](int number) { return number >= 0 && number < kSeats; };
    if (!isSeat(serial)) return nullptr;
    const int own = isSeat(Domino().nMySerial) ? Domino().nMySerial : 0;
    // Turns the table so that the player's own serial lands on index 0. Adding kSeats keeps the
    // left side of % from going negative: with four seats, own 3 and serial 1 give (1 + 4 - 3) % 4
    // = 2.
    return Player_37::players[(serial + kSeats - own) % kSeats].get();
}

void GameMain_37::ShowDisconnected() {
    CardManager_37::Instance->BoneReSet();
    RoomController::ShowDisconnected();
}

void GameMain_37::ShowBox(const std::string& title, const std::string& msg, int okAction, const std::string& scene) {
    CardManager_37::Instance->BoneReSet();
    RoomController::ShowBox(title, msg, okAction, scene);
}

void GameMain_37::MoveChair(int nextState, const SeatedPlayer& from, const SeatedPlayer& to) {
    const bool sits = nextState > static_cast<int>(USERSTATE::US_OBSERVER);
    // Tested before either branch acts, so a disconnect neither seats the player again nor empties
    // the chair.
    if (nextState == static_cast<int>(USERSTATE::US_DIS)) return;  // a disconnected player may come back
    if (sits) return SeatPlayer(to);
    TableSeat* seat = SeatOf(from.serial);
    if (!seat) return;
    seat->PlayerOut();
    // For other players it is enough to empty the seat. Only when the player's own chair is
    // vacated do the emotes at the seats go away and the player stand up.
    if (from.serial != Domino().nMySerial) return;
    Seats::Each(EffEmoAllHide);
    StandUp();
}

void GameMain_37::TakeNextRoom(ByteBuffer& body) {
    cGlobalInfos::SetIntoRoomInfo(Parse<R_37_INTOROOMOK>(body));
    OpenNextRoom();
}

void GameMain_37::_rec_GameStep(const R_37_GAMESTEP& step) {
    // Queued rather than run at once, so a step waits its turn behind messages that are still
    // being shown. The lambda copies the message because the reference may be gone by then. The
    // step time arrives in milliseconds: 5000 becomes 5 seconds.
    PacketQueue::Instance()->Enqueue(
        [this, step] { StepProcess(GAME_STEP_37{step.nSTEP}, static_cast<float>(step.nSTEPTIME) * 0.001f); });
}

void GameMain_37::StepProcess(GAME_STEP_37 newStep, float steptime) {
    // Stored before the switch, so the code called from there already sees the new step. Steps
    // without a case of their own are still recorded here.
    Domino().gStep = newStep;
    switch (newStep) {
        case IS_STOP:
            return GAMERESET();
        case IS_START_WAIT:
            Announce(HandBegins{});
            return UIManager_37::Instance->LogoStart(steptime);
        case IS_CHOICE_CARD:
            // A time of 0 switches the clock off, as in ClearTimerTc. Someone who joined in the
            // middle of a hand has no part in this choice and gets no countdown.
            return Player_37::players[0]->SunTimer(Domino().bMiddleJoin ? 0 : steptime);
        case IS_GAMEEND:
            return EndOfHand();
        default:
            return;
    }
}

// Runs both when the table stops and at the start of GameState. It leaves the own serial, the
// rule, the ante and gStep alone, since these outlive a hand.
void GameMain_37::GAMERESET() {
    Announce(HandBegins{});
    DominoState& table = Domino();
    table.m_bRaycastStep = table.m_bMyTurn = table.bMiddleJoin = false;
    table.BoneRegPlaces.clear();
    // -1 stands for no mission, because 0 can be a real mission that asks for blank halves.
    table.DiceNumber = -1;
    CardManager_37::Instance->GAMERESET();
    BoneCenterArray_37::Instance->Clear();
    Panel_SunChoice_37::Instance->ChoiceCardReset();
    CoinFlight::Instance->ClearCoin();
    for (const auto& player : Player_37::players) player->Clear(true);
    UIManager_37::Instance->ShowDice(-1);
    UIManager_37::Instance->ShowWaitImage(false);
    Announce(DeckCounted{0});
}

// Ends input, marks and clocks but, unlike GAMERESET, leaves the bones in the hands and on the
// board.
void GameMain_37::EndOfHand() {
    Domino().m_bRaycastStep = Domino().m_bMyTurn = false;
    CardManager_37::Instance->RegisterBoneFind(false);
    CardManager_37::Instance->MyBoneAllReset();
    BoneCenterArray_37::Instance->HideMissions();
    UIManager_37::Instance->SidePopupOff();
    ClearTimerTc();
    for (const auto& player : Player_37::players) {
        player->TurnPassOff();
        player->ShowBoneNotice(false);
    }
}

void GameMain_37::ClearTimerTc() {
    for (const auto& player : Player_37::players) player->SunTimer(0);
}

void GameMain_37::_rec_GameStat(const R_37_GAMESTATE& state) {
    PacketQueue::Instance()->Enqueue([this, state] { GameState(state); });
}

// Restores the table from the state that the server has sent.
void GameMain_37::GameState(const R_37_GAMESTATE& state) {
    // Puts every bone back into the box first. BringBack and BoardSetup draw from that box, so a
    // second state message replaces the table instead of adding to it.
    GAMERESET();
    DominoState& table = Domino();
    table.gStep = GAME_STEP_37{state.nSTEP};
    table.m_bRaycastStep = table.IsPlaying();
    table.nSunPlayer = Player_37::FindIdxBySerial(state.stSUN.nSERIAL);
    const auto isOwn = [&](const auto& user) { return user.stUSER.nSERIAL == table.nMySerial; };
    const auto own = std::ranges::find_if(state.lUSERSTATE, isOwn);
    // A hand is running but the list has no entry for the player, so they must wait for the next
    // one. GAMERESET clears the flag again.
    table.bMiddleJoin = table.HandRuns() && own == state.lUSERSTATE.end();
    UIManager_37::Instance->ShowWaitImage(table.bMiddleJoin);
    using enum emRULE_37;
    // In rooms where a pass costs money, the number 0 means no mission. In rooms with missions, 0 asks for blank
    // halves.
    const bool mission = table.Has(DRAW_MISSION) || (table.Has(BLOCK_PANALTY) && state.nMISSION_NUMBER > 0);
    // The comparison relies on the order of the steps in GAME_STEP_37. With number 0, a
    // DRAW_MISSION room shows 0 here, while a room with only BLOCK_PANALTY shows nothing.
    if (mission && table.gStep > IS_MISSION_START) {
        table.DiceNumber = state.nMISSION_NUMBER;
        UIManager_37::Instance->ShowDice(table.DiceNumber);
    }
    // Some servers send only the player's own bones. During play, the other players are then shown with the same number
    // of bones.
    const auto isUntold = [&](const auto& user) { return isOwn(user) || user.lBONES.empty(); };
    // The test for an own entry also protects the loop below, which reads own->lBONES when untold
    // is true. If the player holds 5 bones and the other lists are empty, each listed player gets
    // 5.
    const bool untold =
        table.IsPlaying() && own != state.lUSERSTATE.end() && std::ranges::all_of(state.lUSERSTATE, isUntold);
    for (const auto& user : state.lUSERSTATE) {
        Player_37* player = Player_37::FindBySerial(user.stUSER.nSERIAL);
        if (!player) continue;
        if (user.nEXITBOOKING == 1) player->BookingOnOff(true);
        player->SetHeart(user.nMISSION_MULTI);
        // For other seats only the length of the list matters: BringBack turns up the bones of the
        // own hand alone, so borrowed values never show.
        CardManager_37::Instance->BringBack(player->Seat(), untold ? own->lBONES : user.lBONES);
    }
    BoardSetup(state);
}

void GameMain_37::BoardSetup(const R_37_GAMESTATE& state) {
    BoneCenterArray_37& board = *BoneCenterArray_37::Instance;
    // The hands have already taken their bones from the same box. If it runs out, the chain is
    // left shorter.
    for (const BoneJoin& join : RebuildChain(state.stREG_BONE_INFO)) {
        Card_37* bone = CardManager_37::Instance->FromBox();
        if (!bone) break;
        bone->Take(join.stBONE);
        board.BoneAnimation(*bone, join, BoneCenterArray_37::Way::kAtOnce);
    }
    Domino().BoneRegPlaces = state.stREG_BONE_INFO.lREG_PLACE_INFOS;
    board.BoneMissionHeart();
    // Must come last: whatever is still in the box after the hands and the chain have been served
    // forms the boneyard.
    CardManager_37::Instance->BringBackDeck(state.nDECKCOUNT);
}
