#include <algorithm>

#include "games/table/room/packet_queue.h"
#include "games/table/seat/coin_flight.h"
#include "games/zivized/flow/game_main.h"
#include "games/zivized/names.h"
#include "games/zivized/seats/mission.h"
#include "games/zivized/ui/card_score.h"
#include "games/zivized/ui/hud.h"

// The server's steps, the next hand's clean table, and the way back into a hand after a lost connection.

namespace {

using enum GAME_STEP_ZIVIZED;

constexpr float kFade = 0.3f, kAtOnce = 0.001f;

// What shows the result of a duel, one after the other. The server says when each has to be over.
struct Sequence {
    GAME_STEP_ZIVIZED begin, end;
    const char* timers;
    Routine (HandEnd_01::*show)();
};
constexpr Sequence kSequences[] = {
    {IS_OPEN_REGCARDSCORE, IS_OPEN_REGCARDSCORE_END, "StartCardScore", &HandEnd_01::StartCardScore},
    {IS_OPEN, IS_OPEN_END, "StartHandOpen", &HandEnd_01::StartHandOpen},
    {IS_OPEN_PENALTY_11OVERCARD, IS_OPEN_PENALTY_11OVERCARD_END, "Start13Card", &HandEnd_01::Start13Card},
    {IS_OPEN_PENALTY_JOKBO, IS_OPEN_PENALTY_JOKBO_END, "StartJokbo", &HandEnd_01::StartJokbo},
    {IS_OPEN_PENALTY_2CARD, IS_OPEN_PENALTY_2CARD_END, "Start2Card", &HandEnd_01::Start2Card},
    {IS_OPEN_PENALTY_MISSION, IS_OPEN_PENALTY_MISSION_END, "StartMission", &HandEnd_01::StartMission},
};

CardManager_01& Manager() { return *CardManager_01::Instance; }
UIManager_01& Board() { return *UIManager_01::Instance; }
ChoiceSun_01& Choice() { return *ChoiceSun_01::Instance; }

void FadeCardCounts(bool in) {
    for (const auto& player : Player_01::players)
        if (player->Hand().bPlaying) player->SetCardNumAlpha(in, kFade);
}

}  // namespace

void GameMain_01::_rec_GameStep(const R_GAMESTEP<40>& step) {
    // Missions are told at once, so they go at once: the next one may come before the table is cleared.
    if (step.nSTEP == IS_STOP) Mission_01::Instance->clear();
    PacketQueue::Instance()->Enqueue(
        StepProcess(GAME_STEP_ZIVIZED{step.nSTEP}, static_cast<float>(step.nSTEPTIME) * 0.001f));
}

Routine GameMain_01::StepProcess(GAME_STEP_ZIVIZED newStep, float steptime) {
    Table().gStep = newStep;
    if (const auto* next = std::ranges::find(kSequences, newStep, &Sequence::begin); next != std::end(kSequences)) {
        co_await penaltyCo;
        penaltyCo = Start(((*end_).*next->show)());
    } else if (const auto* over = std::ranges::find(kSequences, newStep, &Sequence::end);
               over != std::end(kSequences)) {
        TimeContainer::Clear(over->timers);
    } else {
        EnterStep(newStep, steptime);
    }
    if (Table().IsBetween(IS_DIVIDE_WAIT, IS_REJECT_WAIT)) FadeCardCounts(true);
    co_await NextFrame();
}

void GameMain_01::EnterStep(GAME_STEP_ZIVIZED step, float steptime) {
    switch (step) {
        case IS_STOP:
            Player_01::players[0]->enableReadyMark(false);
            _game_clear();
            FadeCardCounts(false);
            return Board().EnableBtn();
        case IS_READY:
            for (int serial = 0; serial < PositionManager_01::kSeats; ++serial)
                if (Player_01* player = Player_01::FindBySerial(serial)) player->set_inGame();
            return;
        case IS_CHOICE_CARD:
            for (const auto& player : Player_01::players)
                if (!player->szID().empty()) player->set_Stage(PSTEP_01::SUN_CHOICE, steptime * 1000);
            return Choice().EnalbeInfo(true, kFade);
        case IS_CHOICE_CARD_WAIT:
            Choice().clear();
            Choice().SetTime(0, 0);
            for (int i = 0; i < 5; ++i) Choice().Add({}, false);
            return Choice().choice_Start();
        case IS_DIVIDE:
        case IS_DIVIDE_WAIT:
            return Choice().clear();
        case IS_FIRST_REG:
            FindPlays();
            return Board().EnableBtn();
        case IS_PATTERN_CLEAR:
            Manager()._check_zivized.clear();
            Manager().ClearStack();
            for (const auto& player : Player_01::players)
                if (player->is_PassMark()) player->set_PassMark(false);
            return ClearDummyCards();
        case IS_GAMEEND:
            return end_->StartGameEnd();
        case IS_OPEN_WAIT:
        case IS_STOP_WAIT:
            for (const auto& player : Player_01::players) player->set_Stage(PSTEP_01::STOP);
            return;
        default:
            return;
    }
}

void GameMain_01::FindPlays() {
    Manager()._check_zivized.SetJokboList(FacesOf(Manager().hands[0].lHand));
    Board().GetQuickBtns();
}

void GameMain_01::ClearDummyCards() {
    if (std::exchange(bUseDummy, false)) Manager().ClearDummyCard();
}

void GameMain_01::_game_clear() {
    penaltyCo.Stop();
    for (const auto& player : Player_01::players) {
        player->clear();
        player->winner = false;
    }
    end_->Clear();
    ResultPenalty_01::Instance->Clear();
    CardScore_01::Instance->Clear();
    CardWinEff_01::Instance->Clear();
    SPJokbo_01::Instance->Clear();
    CoinFlight::Instance->ClearCoin();
    Choice().clear();
    Manager()._check_zivized.clear();
    Manager()._check_zivized.SetJokboList({});
    Manager().ClearStack();
    Manager().ClearAllCard();
    ClearDummyCards();
    Table().spReg = false;
    Board().showCardCnt = 3;
    Board().ShowNo2Down(false);
    Board().Refresh();
}

// The whole table as it stands, in answer to the request to take part.
void GameMain_01::_rec_gameData(const zivized::R_GAMESTATE<40>& state) {
    jackpot_->ReconnectCardSet = true;
    Manager()._check_zivized.rank.twoDown = state.nNO2DOWN == 1;
    Board().SetNo2Down(state.nNO2DOWN == 1);
    for (const auto& seat : state.lUSERSTATE)
        if (Player_01* player = Player_01::FindBySerial(seat.stUSER.nSERIAL))
            player->PlayerStateSetting(seat.nISPLAYER);
    Start(StepProcess(GAME_STEP_ZIVIZED{state.nSTEP}, static_cast<float>(state.nTIME)));
    BringBackHands(state);
    BringBackPlays(state);
    FindPlays();
    BringBackMission(state);
    if (Table().CheckDuel) BringBackScores(state);
    Board().Refresh();
}

void GameMain_01::BringBackHands(const zivized::R_GAMESTATE<40>& state) {
    bool own = false;
    for (const auto& seat : state.lUSERSTATE) {
        Player_01* player = Player_01::FindBySerial(seat.stUSER.nSERIAL);
        if (!player) continue;
        own = own || player->IsMe();
        if (seat.nEXITBOOKING == 1) player->BookingOnOff(true);
        for (const stCARD& card : seat.lCARDS)
            player->Hand().add_card({card.nNO, card.nTYPE}, true, static_cast<int>(seat.lCARDS.size()));
    }
    Manager().hands[0].EnableHandCard(!Table()._bAuto);
    if (!own) Player_01::players[0]->enableReadyMark();
}

// Nobody knows any more whose cards they were: spare ones show them.
void GameMain_01::BringBackPlays(const zivized::R_GAMESTATE<40>& state) {
    size_t laid = 0;
    for (size_t j = 0; j < state.lREG.size() && laid < CardManager_01::kDeck; ++j) {
        CardRefs play;
        for (const stCARD& card : state.lREG[j].lCARDS) {
            if (play.size() == Hand_01::kMost || laid == CardManager_01::kDeck) break;
            Card_01* dummy = Manager().Dummy(laid++);
            dummy->set_Info({card.nNO, card.nTYPE}, false);
            play.push_back(dummy);
        }
        bUseDummy = true;
        PlayShow_01::Instance->reg_Card(play, state.lREG[j].nPATTERN, -1, {}, false);
    }
}

void GameMain_01::BringBackMission(const zivized::R_GAMESTATE<40>& state) {
    const int holder = Player_01::FindIdxBySerial(state.stMISSIONPOS.nSERIAL);
    Mission_01::Instance->Init(MISSION_TYPE_ZIVIZED{state.nMISSION_TYPE}, kAtOnce, holder);
    if (holder >= 0) Mission_01::Instance->set_MissionSuccess(-1, holder, kAtOnce);
}

void GameMain_01::BringBackScores(const zivized::R_GAMESTATE<40>& state) {
    CardScore_01::Instance->Init();
    Manager().GatherStart(0.01f);
    for (const auto& seat : state.lUSERSTATE)
        if (const int side = Player_01::FindIdxBySerial(seat.stUSER.nSERIAL); side >= 0)
            CardScore_01::Instance->SetScore(side, seat.nTOT_REGSCORE);
}
