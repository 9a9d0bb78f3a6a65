/*
 * Connects the climbing game with its room: it takes over the room's settings, finds the seat for
 * a serial, moves the table's clock on and carries out the game steps. Steps, seat changes and a
 * restored table go through the packet queue, so that they follow the shows before them.
 * _game_clear is the common way back to an empty table, for a stop, a new hand or a state that
 * arrives while cards are still there. A restored table is built in a fixed order: players, step,
 * hands, plays.
 */
#include "games/climbing/flow/table_main.h"

#include <algorithm>

#include "games/climbing/flow/play_flow.h"
#include "games/climbing/seats/choice_sun.h"
#include "games/climbing/seats/mission.h"
#include "games/climbing/shows/play_show.h"
#include "games/climbing/shows/special_hand.h"
#include "games/climbing/ui/card_hud.h"
#include "games/table/room/packet_queue.h"
#include "games/table/seat/coin_flight.h"
#include "ui/anim/cc.h"

namespace {

using enum GAME_STEP_ZIVIZED;

// kAtOnce is short enough that a show which needs a duration is practically over when it starts.
constexpr float kTickEvery = 0.1f, kFade = 0.3f, kAtOnce = 0.001f;

CardManager& Manager() { return *CardManager::Instance; }
ChoiceSun& Choice() { return *ChoiceSun::Instance; }

}  // namespace

void ClimbingMain::HearTheHand() {
    Hear(m_evtFuncDic, this, &ClimbingMain::_rec_GameStep);
    Hear(m_evtFuncDic, this, &ClimbingMain::_rec_gameData);
    // PlayFlow announces this before it fills the hands for a deal.
    On<NewHand>(&ClimbingMain::_game_clear);
}

void ClimbingMain::BuildAntiEff(Vec2 stake) {
    const auto in = In(Group(stake));
    AntiEff = Group({})->Add<Particles>();
    AntiEff->SetDepth(NextDepth());
    AntiEff->SetSprite("Common", "STAR");
    AntiEff->loop = true;
}

void ClimbingMain::AntiEffOn() {
    const Vec3 kAside{50, 0};
    AntiEff->Play();
    CC::MoveLocal(AntiEff, kAside, Vec3{} - kAside, 1);
    // The move also takes one second, so the effect goes off as it ends.
    Later(1, CALL(AntiEffOff));
}

void ClimbingMain::OnStart() {
    RoomController::OnStart();
    // A duel uses only seats 0 and 2, as in Deck::DealOrder.
    for (const int side : {1, 3}) CardPlayer::At(side)->object->SetActive(!Table().CheckDuel);
    // The room's size and the player's serial must be known before the sync is requested, because
    // SeatOf needs both to place anyone.
    SpeaksWith41() ? TakeRoom(cGlobalInfos::_g_pacIntoRoomOK_41) : TakeRoom(cGlobalInfos::_g_pacIntoRoomOK_40);
    SendToRoom<S_GAMESYNC>();
}

template <int Server>
void ClimbingMain::TakeRoom(const std::optional<R_INTOROOMOK<Server>>& room) {
    if (!room) return;
    ClimbingState& table = Table();
    table.nMaxPeople = room->nMAXUSER;
    table.nMySerial = room->nSERIAL;
    table.nRuleCardOption = room->nRULE1;
    table.stAnte = room->stANTE;
    OnRoom();
}

TableSeat* ClimbingMain::SeatOf(int serial) {
    const ClimbingState& table = Table();
    if (serial < 0 || serial == kNoSeat) return nullptr;
    const int seats = std::min(table.nMaxPeople, ClimbingPositions::kSeats);
    // In a duel the other player sits at seat 2, whichever serial they have. Serials outside the
    // seats lead to -1.
    if (table.CheckDuel) return Seats::At(serial == table.nMySerial ? 0 : serial < seats ? 2 : -1);
    // An own serial beyond the seats could make the sum below negative, so no seat is found then.
    if (serial >= seats || table.nMySerial >= seats) return nullptr;
    // Turns the table so that the player sits at seat 0. With four seats and own serial 3, serial
    // 1 gets (1 + 4 - 3) % 4 = 2.
    return Seats::At((serial + seats - table.nMySerial) % seats);
}

// Waits until everything that came before has been shown.
void ClimbingMain::MoveChair(int nextState, const SeatedPlayer& from, const SeatedPlayer& to) {
    // The capture copies both players, because the references may no longer be valid when the
    // queue gets here.
    PacketQueue::Instance()->Enqueue([=, this] { RoomController::MoveChair(nextState, from, to); });
}

// If the seat is unknown, the exit waits in the queue, because news about the seat may wait there, too. If the player
// only watches, the player's own exit doesn't wait.
void ClimbingMain::OnExit(int serial) {
    const bool watcherLeaves = serial == Table().nMySerial && !Table().bPlayMode;
    if (watcherLeaves || Seats::BySerial(serial)) return RoomController::OnExit(serial);
    PacketQueue::Instance()->Enqueue([=, this] { RoomController::OnExit(serial); });
}

void ClimbingMain::TakeNextRoom(ByteBuffer& body) {
    if (SpeaksWith41())
        cGlobalInfos::SetIntoRoomInfo(Parse<R_INTOROOMOK<41>>(body));
    else
        cGlobalInfos::SetIntoRoomInfo(Parse<R_INTOROOMOK<40>>(body));
    OpenNextRoom();
}

// Moves the table's clock on before the packets are taken, because their countdowns use it.
void ClimbingMain::OnFrame() {
    // While the flag is set the clock stands still, and Tick with it.
    if (!bBlockSocketFromOutside) Table().fSysTime += Clock::Passed();
    RoomTable::OnFrame();
}

void ClimbingMain::Tick() {
    ClimbingState& table = Table();
    // Limits Process to once in 0.1 s of table time, however many frames are drawn.
    if (_fProcessDelay >= table.fSysTime) return;
    _fProcessDelay = table.fSysTime + kTickEvery;
    CardPlayer::Each([](CardPlayer& player) { player.Process(); });
}

void ClimbingMain::_rec_GameStep(const R_GAMESTEP<40>& step) {
    // Doesn't wait in the queue, because the next mission may come before this step is shown.
    if (step.nSTEP == IS_STOP) Mission::Instance->clear();
    PacketQueue::Instance()->Enqueue(
        StepProcess(GAME_STEP_ZIVIZED{step.nSTEP}, static_cast<float>(step.nSTEPTIME) * 0.001f));
}

Routine ClimbingMain::StepProcess(GAME_STEP_ZIVIZED newStep, float steptime) {
    Table().gStep = newStep;
    EnterStep(newStep, steptime);
    // Keeps the queue at this step for one more frame before the next entry has its turn.
    co_await NextFrame();
}

void ClimbingMain::EnterStep(GAME_STEP_ZIVIZED step, float steptime) {
    switch (step) {
        case IS_STOP:
            CardPlayer::At(0)->enableReadyMark(false);
            return _game_clear();
        case IS_READY:
            for (int serial = 0; serial < ClimbingPositions::kSeats; ++serial)
                if (CardPlayer* player = CardPlayer::BySerial(serial)) player->set_inGame();
            return;
        case IS_CHOICE_CARD:
            CardPlayer::Each([=](CardPlayer& player) {
                // The stage takes milliseconds, while the step's time has already been turned into
                // seconds.
                if (!player.szID().empty()) player.set_Stage(PSTEP::SUN_CHOICE, steptime * 1000);
            });
            return Choice().EnalbeInfo(true, kFade);
        case IS_CHOICE_CARD_WAIT:
            Choice().clear();
            return Choice().SetTime(0, 0);
        case IS_DIVIDE:
        case IS_DIVIDE_WAIT:
            return Choice().clear();
        case IS_FIRST_REG:
            Manager().hands[0].EnableHandCard(!Table()._bAuto);
            Manager().FindPlays();
            return TableHud::Instance->Refresh();
        case IS_PATTERN_CLEAR:
            // The play to beat, the cards on the table and the pass marks go together, because the
            // next trick starts without any of them.
            Manager().rules.clear();
            Manager().ClearStack();
            CardPlayer::Each([](CardPlayer& player) {
                if (player.is_PassMark()) player.set_PassMark(false);
            });
            return ClearDummyCards();
        case IS_OPEN_WAIT:
        case IS_STOP_WAIT:
            return CardPlayer::Each([](CardPlayer& player) { player.set_Stage(PSTEP::STOP); });
        default:
            return;
    }
}

void ClimbingMain::ClearDummyCards() {
    // Resets the flag while reading it, so that a second call does nothing until BringBackPlays
    // lays out dummies again.
    if (std::exchange(bUseDummy, false)) Manager().ClearDummyCard();
}

void ClimbingMain::_game_clear() {
    CardPlayer::Each([](CardPlayer& player) {
        player.clear();
        player.winner = false;
    });
    ClearShows();
    CardHud::Instance->showCardCnt = 3;
    CardWinEff::Instance->Clear();
    SPJokbo::Instance->Clear();
    CoinFlight::Instance->ClearCoin();
    Choice().clear();
    Manager().rules.clear();
    Manager().rules.SetJokboList({});
    // Must come before ClearAllCard, which empties the stack without fading its cards.
    Manager().ClearStack();
    // Comes after the players have been cleared, because it keeps the faces of cards that a hand
    // still holds.
    Manager().ClearAllCard();
    ClearDummyCards();
    Table().spReg = false;
    TableHud::Instance->Refresh();
}

// Restores the mission at once. The rest waits until earlier messages have been handled, because this one already
// includes what they changed.
void ClimbingMain::_rec_gameData(const zivized::R_GAMESTATE<40>& state) {
    BringBackMission(state);
    PacketQueue::Instance()->Enqueue([=, this] { BringBackTable(state); });
}

void ClimbingMain::BringBackTable(const zivized::R_GAMESTATE<40>& state) {
    const auto holdsCards = [](const CardHand& hand) { return !hand.lHand.empty(); };
    // Without this, the restored cards would be added to the ones that are already there.
    if (bUseDummy || std::ranges::any_of(Manager().hands, holdsCards)) _game_clear();
    jackpot_->ReconnectCardSet = true;
    Manager().rules.rank.twoDown = state.nNO2DOWN == 1;
    for (const auto& seat : state.lUSERSTATE)
        if (CardPlayer* player = CardPlayer::BySerial(seat.stUSER.nSERIAL)) player->PlayerStateSetting(seat.nISPLAYER);
    // This mission shows a heart at each player's seat, and only now is it known who plays.
    if (Mission::Instance->is_Multi2()) Mission::Instance->set_MissionSuccess(-1, -1, kAtOnce);
    // Started directly, because this already runs from the queue. It must come before the hands
    // and plays are restored: a step such as IS_STOP or IS_PATTERN_CLEAR would otherwise remove
    // them again.
    Start(StepProcess(GAME_STEP_ZIVIZED{state.nSTEP}, static_cast<float>(state.nTIME)));
    BringBackHands(state);
    BringBackPlays(state);
    jackpot_->CheckAces();  // the jackpot may already have been announced
    Manager().FindPlays();
    BringBack(state);
    TableHud::Instance->Refresh();
}

void ClimbingMain::BringBackHands(const zivized::R_GAMESTATE<40>& state) {
    bool own = false;
    for (const auto& seat : state.lUSERSTATE) {
        CardPlayer* player = CardPlayer::BySerial(seat.stUSER.nSERIAL);
        if (!player) continue;
        own = own || player->IsMe();
        if (seat.nEXITBOOKING == 1) player->BookingOnOff(true);
        for (const stCARD& card : seat.lCARDS)
            player->Hand().add_card({card.nNO, card.nTYPE}, true, static_cast<int>(seat.lCARDS.size()));
    }
    Manager().hands[0].EnableHandCard(!Table()._bAuto);
    // A state that doesn't list the player means that the player has no part in this hand.
    if (!own) CardPlayer::At(0)->enableReadyMark();
}

// The server doesn't say whose cards these were, so dummy cards show them.
void ClimbingMain::BringBackPlays(const zivized::R_GAMESTATE<40>& state) {
    size_t laid = 0;
    // The count of dummies runs on across the plays, so no two plays share one. It stops at 52
    // cards in all, and each play stops at the most that a hand can hold.
    for (size_t j = 0; j < state.lREG.size() && laid < CardManager::kDeck; ++j) {
        CardRefs play;
        for (const stCARD& card : state.lREG[j].lCARDS) {
            if (play.size() == CardHand::kMost || laid == CardManager::kDeck) break;
            Card* dummy = Manager().Dummy(laid++);
            dummy->Park();  // it may still be fading
            dummy->set_Info({card.nNO, card.nTYPE}, false);
            play.push_back(dummy);
        }
        // Tells ClearDummyCards that there is something to remove, and BringBackTable that the
        // table isn't empty.
        bUseDummy = true;
        PlayShow::Instance->reg_Card(play, state.lREG[j].nPATTERN, -1, {}, false);
    }
}

void ClimbingMain::BringBackMission(const zivized::R_GAMESTATE<40>& state) {
    const int holder = CardPlayer::FindIdxBySerial(state.stMISSIONPOS.nSERIAL);
    Mission::Instance->Init(MISSION_TYPE_ZIVIZED{state.nMISSION_TYPE}, kAtOnce, holder);
    // Without a known holder the mission is only shown, not marked as fulfilled.
    if (holder >= 0) Mission::Instance->set_MissionSuccess(-1, holder, kAtOnce);
}
