/*
 * Turns the server's step messages into calls on hand_, the seats and the timers, and into events
 * for other views. _rec_GameStep() stores the step as the table's current one before it passes it
 * on, so whatever runs from GameStep() or StepEnds() already finds the new step there. A step
 * without a case changes nothing but that stored value. Tick() stands apart from the steps and
 * sets the mix button from hand_->CanMix().
 */
#include "games/rodave99/bets/bet_manager.h"
#include "games/rodave99/flow/game_main.h"
#include "games/rodave99/seats/mix_button.h"
#include "games/rodave99/sound.h"
#include "games/rodave99/table/table_events.h"
#include "games/table/seat/turn_light.h"
#include "games/table/winner_show.h"

// How the table reacts when a step of a hand begins or ends.

using enum GAME_STEP_RODAVE99;

namespace {
constexpr float kCut = 4.8f;  // seconds for a cut, unless the server sends another time
}

// An nSTART_END of 1 means the step ends, and any other value counts as its beginning. The step
// time arrives in milliseconds, so 4800 becomes 4.8 seconds. An ending step gets neither the time
// nor the seat.
void Rodave99GameMain::_rec_GameStep(const R_GAMESTEP<97>& step) {
    const auto now = static_cast<GAME_STEP_RODAVE99>(step.nSTEP.value);
    Rodave99().currentStep = now;
    if (step.nSTART_END == 1)
        StepEnds(now);
    else
        GameStep(now, static_cast<float>(step.nSTEPTIME) * 0.001f, step.stUSER.nSERIAL);
}

// `serial` is the seat that a step is about, or at the winners' steps the rank that is paid.
void Rodave99GameMain::GameStep(GAME_STEP_RODAVE99 step, float seconds, int serial) {
    switch (step) {
        case IS_STOP:
            Announce(HandBegins{});
            hand_->GameStart();
            HandFlow_39::OffAllTimer();
            hand_->EndBetting();
            // HandBanners clears its banners on this event, so none from the last hand is left
            // over the new one.
            Announce(ShuffleOver{});
            break;
        case IS_BLIND_BETTING:
            hand_->BlindBets();
            break;
        case IS_BASIC_SHUFFLE:
            Announce(DeckShuffles{true});
            break;
        case IS_USER_SHUFFLE:
            Announce(DeckShuffles{false});
            // A step time of 0 or less falls back to kCut: 3000 ms gives a cut of 3 seconds, 0
            // gives 4.8.
            Announce(ShuffleTurn{serial, seconds > 0 ? seconds : kCut});
            break;
        case IS_DIVIDE:
            Announce(DeckShuffles{false});
            Announce(ShuffleOver{});
            break;
        case IS_TURN_BET_1ST:
        case IS_TURN_BET_2ND:
            hand_->FinishDeal();
            // This comes before SetTimer(), so that the clock of the seat whose turn begins is
            // started after the general stop and keeps running.
            HandFlow_39::OffAllTimer();
            // BySerial() gives null for an empty seat or a number outside the table. Then no clock
            // starts and no sign changes.
            if (PlayerUI* seat = PlayerUI::BySerial(serial)) {
                if (seat->IsMe()) BeginOwnTurn();
                seat->SetTimer(seconds);
                seat->HideBetSign();
            }
            break;
        case IS_TURN_BET_1ST_END:
        case IS_TURN_BET_2ND_END:
            HandFlow_39::OffAllTimer();
            hand_->CollectPlayerBetMoney();
            BetManager::instance->SetBookingBookOnoff(-1, false);
            break;
        case IS_REC_4CARD:
            hand_->EndBetting();
            break;
        case IS_CARD_SET:
            hand_->FinishDeal();
            hand_->EndBetting();
            // A seat that has folded keeps its sign, because HideBetSign() goes by user.IsFold.
            for (const auto& seat : PlayerUI::players) seat->HideBetSign();
            // Panel_MixTimer starts its countdown on this event. The matching one with false comes
            // from StepEnds().
            Announce(MixTime{true, seconds});
            break;
        case IS_GAMEEND:
            Announce(ShuffleOver{});
            HandFlow_39::OffAllTimer();
            hand_->EndBetting();
            break;
        case IS_BONE_OPEN:
            HandFlow_39::OffAllTimer();
            hand_->CollectPlayerBetMoney();
            hand_->OpenHands();
            break;
        case IS_WINNER_ANI:
        case IS_OTHERS_ANI:
            hand_->PayRank(serial);
            break;
        case IS_LAST_ANI:
            hand_->PayOut();
            break;
        case IS_RESULT_JACKPOT:
            Announce(JackpotStep{});
            break;
        case IS_CLEAR:
            Announce(SOUNDIDX::CARD_SUFFLE);
            hand_->Clear();
            HandFlow_39::OffAllTimer();
            hand_->EndBetting();
            // No seat has the number -1.
            SetDealer(-1);
            break;
        default:
            break;
    }
}

// Needs Me() to be non-null. GameStep() ensures this: it calls here for an occupied seat whose
// IsMe() is true, and Me() finds that same seat. TurnLight gets its own list of references to the
// bones' objects, together with the bet boxes.
void Rodave99GameMain::BeginOwnTurn() {
    std::vector<Ref<Object>> bones;
    for (const auto& bone : PlayerUI::Me()->lHand) bones.emplace_back(bone->object);
    Announce(SOUNDIDX::GAME_TURN);
    TurnLight::Instance->Light(std::move(bones), BetManager::instance->Boxes());
}

void Rodave99GameMain::StepEnds(GAME_STEP_RODAVE99 step) {
    switch (step) {
        case IS_BLIND_BETTING:
            hand_->CollectPlayerBetMoney();
            break;
        case IS_BASIC_SHUFFLE:
            Announce(DeckShuffles{false});
            break;
        case IS_USER_SHUFFLE_ANI:
            Announce(ShuffleOver{});
            break;
        case IS_DIVIDE:
        case IS_REC_4CARD:
            hand_->FinishDeal();
            // The argument is true after IS_REC_4CARD and false after IS_DIVIDE.
            hand_->ShowOwnScore(step == IS_REC_4CARD);
            break;
        case IS_CARD_SET:
            Announce(MixTime{false, 0});
            break;
        case IS_LAST_ANI:
            // HandBanners removes the seat's banner on this event. Seats without a banner need no
            // check here, because its Hide() returns early for them.
            for (const auto& seat : PlayerUI::players) Announce(WinShown{seat->Idx});
            break;
        default:
            break;
    }
}

void Rodave99GameMain::Tick() { MixButton::instance->Show(hand_->CanMix()); }
