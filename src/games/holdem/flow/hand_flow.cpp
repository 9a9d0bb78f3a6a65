/*
 * Plays a hand on screen from the server's messages. Handlers for one user find the seat by the
 * user's serial, skip users without a seat, and leave the visible work to seats, card pack, bet
 * bar and raise pad. The step, the pot and the call amount live in Holdem(), which the room code
 * shares. Cards are put into the hands at once and fly there afterwards in a routine, so a turn
 * that comes early can cut the flight short. At the end cards are opened, winners marked, the pot
 * moved and the gain shown. Clear resets the hand, while _rec_GameStat rebuilds a running one.
 */
#include "games/holdem/flow/hand_flow.h"

#include <algorithm>

#include "games/holdem/bets/bet_manager.h"
#include "games/holdem/bets/raise_pad.h"
#include "games/holdem/cards/card_manager.h"
#include "games/holdem/cards/holdem_state.h"
#include "games/holdem/cards/position_manager.h"
#include "games/holdem/table_sounds.h"
#include "games/holdem/ui/card_check.h"
#include "games/holdem/ui/hud.h"
#include "games/table/layers.h"
#include "games/table/seat/turn_light.h"
#include "games/table/winner_show.h"

namespace {

using enum BTN_IDX_03;

// These apply to nWIN, nWINLOSE and nRESULT_STATE alike. A seat with another value gets no mark as
// winner or loser, though PayOut still pays it when stRESULTMONEY is above zero.
constexpr int kWon = 2, kLost = 3;

CardManager_03& Pack() { return *CardManager_03::Instance; }
float Sec(int ms) { return static_cast<float>(ms) * 0.001f; }
// Whether the bets are collected in this step, or the last round of betting is over.
bool IsGathered(GAME_STEP_03 step) {
    using enum GAME_STEP_03;
    // The first test relies on the numeric order of the enum: a step placed after IS_BET_4TH_END
    // counts as gathered without being named, but an earlier one has to be listed here.
    return step >= IS_BET_4TH_END || step == IS_BLIND_END || step == IS_BLIND_END_WAIT || step == IS_BET_1ST_END ||
           step == IS_BET_1ST_END_WAIT || step == IS_BET_2ND_END || step == IS_BET_2ND_END_WAIT ||
           step == IS_BET_3RD_END || step == IS_BET_3RD_END_WAIT;
}
// Returns the winner's own cards and the community cards that belong to a winning hand.
std::vector<Ref<Object>> WinningCards(const Player_03& winner) {
    std::vector<Ref<Object>> cards;
    for (const auto& card : winner.cards) cards.emplace_back(card->object);
    for (const auto& card : Pack().CenterCardInfo)
        if (card->bWinCard || card->bJokboCard) cards.emplace_back(card->object);
    return cards;
}
// An empty record means nobody, not the player on seat 0.
bool IsNamed(const stUSER_BASE& user) { return user.nSERIAL > 0 || !user.szID.empty(); }
// _rec_ResultInfo and _rec_GameStat read gStep back, so they call this before anything else.
void SetStep(int step) { Holdem().gStep = static_cast<GAME_STEP_03>(step); }

}  // namespace

HandFlow_03::HandFlow_03(PacketHandlers& handlers) {
    Hear(handlers, this, &HandFlow_03::_rec_CurrentSun);
    Hear(handlers, this, &HandFlow_03::_rec_BlindBet);
    Hear(handlers, this, &HandFlow_03::_rec_SetPlayer);
    Hear(handlers, this, &HandFlow_03::_rec_DivideCard);
    Hear(handlers, this, &HandFlow_03::_rec_CardAdd);
    Hear(handlers, this, &HandFlow_03::_rec_CheckOK);
    Hear(handlers, this, &HandFlow_03::_rec_CurrentTurn);
    Hear(handlers, this, &HandFlow_03::_rec_BetBtn);
    Hear(handlers, this, &HandFlow_03::_rec_BetBooking);
    Hear(handlers, this, &HandFlow_03::_rec_Betting);
    Hear(handlers, this, &HandFlow_03::_rec_GiveUp);
    Hear(handlers, this, &HandFlow_03::_rec_ComCardOpen);
    Hear(handlers, this, &HandFlow_03::_rec_JokboNotice);
    Hear(handlers, this, &HandFlow_03::_rec_CardOpen);
    Hear(handlers, this, &HandFlow_03::_rec_ResultAni);
    Hear(handlers, this, &HandFlow_03::_rec_ResultInfo);
}

void HandFlow_03::Build() {
    // The dealer's button lies below the cards, so that an open hand covers it.
    const auto in = In(Layer({}, TableLayer::kFlyingCards - 1)->object);
    sprDealerMark = Image({}, "DEALER", {34, 34}, "Holdem");
    ShowDealerMark(false);
}

void HandFlow_03::_rec_CurrentSun(const R_CURRENTSUN<38>& sun) {
    const Player_03* seat = Player_03::FindBySerial(sun.stUSER.nSERIAL);
    // A dealer who has no seat gives -1. That hides the mark, makes HandOut look for the first
    // playing seat, and lets _rec_GameStat fill in the dealer later.
    Holdem().nSunPlayer = seat ? seat->index : -1;
    PlaceDealerMark();
}

// Has to run again when the seats are turned, since the mark follows the seat's place on screen
// and not its index.
void HandFlow_03::PlaceDealerMark() {
    const Player_03* seat = Player_03::At(Holdem().nSunPlayer);
    ShowDealerMark(seat && !Holdem().WaitsForPlayers());
    if (seat) sprDealerMark->object->SetLocalPosition(PositionManager_03::GetPlayerPos(seat->nPosNum) + Vec2{-46, 50});
}

void HandFlow_03::_rec_SetPlayer(const R_38_STARTPLAYER& players) {
    for (const stUSER_BASE& user : players.lUSER)
        if (Player_03* seat = Player_03::FindBySerial(user.nSERIAL))
            seat->PlayerStateSetting(static_cast<int>(USERSTATE_03::US_PLAY));
    UIManager_03::Instance->Refresh();
}

// The big blind comes a moment after the small one.
void HandFlow_03::_rec_BlindBet(const R_38_BLINDBET& blinds) {
    Holdem().bPotCollect = false;
    for (size_t i = 0; i < blinds.lBLINDBET.size(); ++i) {
        const st38_BET_DATA& bet = blinds.lBLINDBET[i];
        Player_03* seat = Player_03::FindBySerial(bet.stUSER.nSERIAL);
        if (!seat) continue;
        // The list position decides, so an entry without a seat still counts: with nBBDELAY 500,
        // entry 1 waits 0.5 seconds and the others start at once.
        const float delay = i == 1 ? Sec(blinds.nBBDELAY) : 0;
        const int64_t total = bet.stTOTALBETMONEY;
        // The amount is copied because the sound may play later, when the message is gone.
        Later(delay, [total] { BetManager_03::BetSound(Holdem().stAnte, total); });
        seat->Betting({BTN_MAX, total, total, bet.stMONEY}, Sec(blinds.nMOVETIME), delay);
    }
}

// Deals twice around the table. Cards that the server keeps secret get the value kHiddenCard. If the server lists only
// one player, all others in the hand get such cards, too.
auto HandFlow_03::HandOut(const List<st38_DIVIDEDATA>& shares) const -> std::vector<Dealt> {
    constexpr size_t kRounds = 2;
    const int chairs = Holdem().Chairs();
    int first = Holdem().nSunPlayer;
    // Without a known dealer the deal starts at the lowest playing chair. If nobody plays, `first`
    // stays negative and no card is dealt.
    for (int chair = 0; first < 0 && chair < chairs; ++chair)
        if (Player_03::At(chair)->bPlaying) first = chair;
    std::vector<Dealt> dealt;
    for (size_t round = 0; first >= 0 && round < kRounds; ++round) {
        for (int i = 0; i < chairs; ++i) {
            // Goes down the chair numbers and wraps: with 9 chairs and `first` 2 the order is 2,
            // 1, 0, 8, 7 and so on. Adding `chairs` keeps the remainder from going negative.
            Player_03* seat = Player_03::At((first + chairs - i) % chairs);
            const auto share = std::ranges::find_if(
                shares, [&](const auto& one) { return Player_03::FindBySerial(one.stUSER.nSERIAL) == seat; });
            const bool listed = share != shares.end();
            // With several shares an unlisted seat gets nothing; with one share it gets hidden
            // cards if it plays. A listed seat is served even when bPlaying is off.
            if (!listed && (shares.size() > 1 || !seat->bPlaying)) continue;
            const bool told = listed && round < share->lCARDS.size();
            Card_03* card = Pack().Take(told ? HoldemCardValue(share->lCARDS[round]) : kHiddenCard);
            if (!card) return dealt;
            seat->TakeCard(card);
            dealt.push_back({seat, round});
        }
    }
    return dealt;
}

void HandFlow_03::_rec_DivideCard(const R_38_DIVIDE& deal) {
    SetStep(deal.nSTEP);
    if (deal.lUSERS.empty()) return;
    Announce(HandBegins{});
    for (const st38_DIVIDEDATA& share : deal.lUSERS) {
        Player_03* seat = Player_03::FindBySerial(share.stUSER.nSERIAL);
        if (!seat) continue;
        if (!seat->cards.empty()) return;  // the hand has been dealt already
        seat->nMyJokbo = share.nJOKBO1;
    }
    const st38_DIVIDEDATA& first = deal.lUSERS.front();
    // HandOut fills the hands before the routine starts, so the cards are there even if the flight
    // is stopped. The first share's times hold for the whole deal; an nDELAY_TIME of 200 gives a
    // gap of 0.1 seconds.
    dealing_ = Start(Deal(HandOut(deal.lUSERS), Sec(first.nMOVE_TIME), Sec(first.nDELAY_TIME) / 2));
}

// `dealt` is taken by value, because it has to outlive the caller while the routine waits between
// cards.
Routine HandFlow_03::Deal(std::vector<Dealt> dealt, float move, float gap) {
    constexpr float kToPeek = 0.5f;
    for (const Dealt& one : dealt) {
        if (one.order < one.seat->cards.size())
            one.seat->cards[one.order]->Deal(PositionManager_03::GetDealerPos(), one.seat->CardPose(one.order), move);
        Announce(SOUNDIDX_03::GS_CARDMOVE);
        // Only the second card, of order 1, leads to Arrive: after half a second for the player's
        // own seat, after the flight time for others.
        if (one.order > 0) Later(one.seat->IsMe() ? kToPeek : move, CALL(Arrive, one.seat, one.order));
        if (gap > 0) co_await Seconds(gap);
    }
}

// Called soon after a seat's second card was dealt.
void HandFlow_03::Arrive(Ref<Player_03> seat, size_t order) {
    constexpr float kToLook = 5;
    // Things may have changed since the call was planned: the seat can be gone, emptied, folded or
    // already open.
    if (!seat || order >= seat->cards.size() || seat->bFold || seat->bCardOpen) return;
    if (seat->IsMe())
        CardCheckPanel_03::Instance->TwoOrderPanelOn(kToLook);
    else
        seat->LiftCard();
}

void HandFlow_03::FinishDeal() {
    // Does nothing once the flight is over and no Arrive is pending, so later turns do not turn up
    // the player's cards by themselves.
    if (!dealing_ && !IsWaiting(CALLED(Arrive))) return;
    dealing_.Stop();
    CancelLater(CALLED(Arrive));
    for (const auto& seat : Player_03::players) seat->Settle();
    Player_03* me = Player_03::Me();
    if (!me) return;
    me->MyCardSprOpen();
    me->ShowJokboLabel();
}

void HandFlow_03::_rec_CardAdd(const R_38_CARDADD& add) {
    SetStep(add.nSTEP);
    for (const st38_DIVIDEDATA& share : add.lUSER) {
        Player_03* seat = Player_03::FindBySerial(share.stUSER.nSERIAL);
        if (!seat) continue;
        seat->nMyJokbo = share.nJOKBO1;
        for (size_t i = 0; i < std::min(share.lCARDS.size(), seat->cards.size()); ++i)
            seat->cards[i]->nCardValue = HoldemCardValue(share.lCARDS[i]);
    }
}

void HandFlow_03::_rec_CheckOK(const R_CHECKOK<38>& check) {
    Player_03* seat = Player_03::FindBySerial(check.stUSER.nSERIAL);
    if (!seat) return;
    seat->SetTimerOnOff(false);
    if (Holdem().nRuleCardOption != 1) seat->ReSetCard();
}

void HandFlow_03::ApplyButtons(const List<stBUTTONSET>& buttons) {
    // The call amount is stored in a pass of its own, so it is in place before the first button is
    // applied, whatever their order. If both buttons are listed, the later one counts.
    for (const stBUTTONSET& button : buttons)
        if (button.nINDEX == BTN_CALL || button.nINDEX == BTN_CHECK) Holdem().l_callMoney = button.stMONEY;
    for (const stBUTTONSET& button : buttons) UIManager_03::Instance->BtnSet(button);
}

void HandFlow_03::_rec_CurrentTurn(const R_38_CURRENTTURN& turn) {
    Player_03* seat = Player_03::FindBySerial(turn.stUSER.nSERIAL);
    if (!seat) return;
    // A turn can come while cards still fly, so they are put in place before the hands are reset
    // and lit.
    FinishDeal();
    CardCheckPanel_03::Instance->CheckGagePadOff();
    TurnLight::Instance->Off();
    for (const auto& player : Player_03::players) {
        player->SetTimerOnOff(false);
        player->MyPosEffEnd();
        player->ReSetCard();
    }
    seat->SetTimerOnOff(true, Sec(turn.nTIME));
    Holdem().l_callMoney = turn.stCALL_MONEY;
    // The rest is for the player's own turn. Two cards are needed, because the light below takes
    // the first two.
    if (!seat->IsMe() || !Holdem().bPlayMode || seat->cards.size() < 2) return;

    Announce(SOUNDIDX_03::GS_MYTURN);
    BetManager_03& bar = *BetManager_03::Instance;
    // Read before the buttons change, because a booking made before the turn keeps the pad from
    // opening by itself.
    const bool booked = bar.IsBooked();
    bar.SetBetBtnText(true);
    for (const stBUTTONSET& button : turn.lBTNS) UIManager_03::Instance->BtnSet(button);
    for (const stBUTTONSET& button : turn.stRAISE.lBTN) UIManager_03::Instance->BtnSet(button);
    RaisePadManager_03& pad = *RaisePadManager_03::Instance;
    pad.RaisePadSet(turn.stRAISE, Holdem().l_callMoney, seat->l_Money);
    const bool raises = bar.Offers(BTN_RAISE);
    const bool bets = !turn.stRAISE.lBTN.empty() && pad.HasBets();  // without new buttons the pad still has old ones
    if (!booked && pad.isPadOpenByCallMoney() && (raises || bets)) {
        pad.RaisePadOnoff(true);
        if (raises) bar.SetOK();
    }
    TurnLight::Instance->Light({seat->cards[0]->object, seat->cards[1]->object}, bar.Boxes());
}

void HandFlow_03::_rec_BetBtn(const R_38_BETBUTTON& buttons) {
    const Player_03* me = Player_03::Me();
    if (me && !me->bPlaying) return;
    RaisePadManager_03::Instance->RaisePadOnoff(false);
    BetManager_03::Instance->SetBetBtnText(false);
    ApplyButtons(buttons.lBTNS);
}

void HandFlow_03::_rec_BetBooking(const R_BET_BOOKING<38>& booking) {
    BetManager_03::Instance->SetBetOverOnoff(static_cast<BTN_IDX_03>(booking.nBTNIDX.value), booking.nISBOOKING != 0);
}

void HandFlow_03::_rec_Betting(const R_BETTING<38>& bet) {
    Holdem().bPotCollect = false;
    Player_03* seat = Player_03::FindBySerial(bet.stUSER.nSERIAL);
    if (!seat) return;
    seat->SetTimerOnOff(false);
    if (seat->IsMe()) EndOwnTurn();
    const int sex = bet.stVOICETYPE.nSEX;
    if (bet.nISDIE == 1) {
        Announce(ActionVoice{static_cast<int>(BTN_FOLD), sex});
        return seat->BetFold();
    }
    // No money left means all in, whatever button was used: a call with the last 500 is spoken as
    // all in, while the seat still gets the button that was sent.
    const bool allIn = bet.stMONEY == 0;
    BetManager_03::BetSound(Holdem().stAnte, bet.stTOTALBETMONEY);
    Announce(ActionVoice{allIn ? static_cast<int>(BTN_RAISE_ALLIN) : bet.nBTNIDX.value, sex});
    seat->Betting({static_cast<BTN_IDX_03>(bet.nBTNIDX.value), bet.stBETMONEY, bet.stTOTALBETMONEY, bet.stMONEY},
                  Sec(bet.nMOVETIME));
}

void HandFlow_03::_rec_GiveUp(const R_GIVEUP<38>& giveUp) {
    Player_03* seat = Player_03::FindBySerial(giveUp.stUSER.nSERIAL);
    if (!seat) return;
    seat->HideJokboLabel();
    // Stops a pending Arrive from touching the hand and makes _rec_JokboNotice ignore later
    // notices for the player's own seat.
    seat->bFold = true;
    if (!seat->IsMe()) return;
    EndOwnTurn();
    CardCheckPanel_03::Instance->GameEndInit();
}

void HandFlow_03::EndOwnTurn() {
    TurnLight::Instance->Off();
    RaisePadManager_03::Instance->RaisePadOnoff(false);
    BetManager_03::Instance->Disable();
}

void HandFlow_03::FrontMoneyCollect(float steptime) {
    const bool any = std::ranges::any_of(Player_03::players, [](const auto& seat) { return seat->l_frontMoney > 0; });
    if (any) Announce(SOUNDIDX_03::GS_GOLDMOVE);
    Holdem().bPotCollect = true;
    for (const auto& seat : Player_03::players)
        if (!seat->bNpc) seat->GiveBet(steptime);
}

void HandFlow_03::_rec_ComCardOpen(const R_38_COMCARDOPEN& open) {
    SetStep(open.nSTEP);
    for (const auto& seat : Player_03::players) seat->HideJokboLabel();
    std::vector<int> values;
    for (const st38_COMCARD& card : open.lCARDS) values.push_back(HoldemCardValue(card.stCARD));
    Pack().CenterCardStart(values, DealSeconds(open));
}

void HandFlow_03::_rec_JokboNotice(const R_38_JOKBONOTICE& notice) {
    Player_03* me = Player_03::Me();
    if (!me || me->bFold) return;
    // nISHAND 1 carries a text for the hand, 0 a rank with the cards that form it; other values
    // are ignored.
    if (notice.nISHAND == 1) {
        me->nMyJokboLevel = notice.nHANDLEVEL;
        me->SetHandText(notice.szHAND);
        // The name would give away cards that the player has not turned up yet, so the label is
        // shown only over an open card.
        if (!me->cards.empty() && me->cards.front()->IsOpen()) me->ShowJokboLabel();
        return;
    }
    if (notice.nISHAND != 0) return;
    me->nMyJokbo = notice.nJOKBO;
    me->nMyJokboLevel = notice.nJOKBOLEVEL;
    Pack().ClearHand();
    for (const stCARD& card : notice.lJOKBOCARD)
        if (Card_03* shown = Pack().Find(HoldemCardValue(card))) shown->JokboOnOff(true);
    me->SetJokboLabel(false);
}

void HandFlow_03::_rec_CardOpen(const R_38_CARDOPEN& open) {
    constexpr float kRead = 1;
    SetStep(open.nSTEP);
    BetManager_03::Instance->BetOverOff();
    for (const st38_OPENDATA& one : open.lUSER) {
        Player_03* seat = Player_03::FindBySerial(one.stUSER.nSERIAL);
        if (!seat) continue;
        for (size_t i = 0; i < std::min(one.lCARDS.size(), seat->cards.size()); ++i)
            seat->cards[i]->nCardValue = HoldemCardValue(one.lCARDS[i]);
        seat->nMyJokbo = one.nJOKBO;
        seat->ResultCardOpen();
        // The loser's effect waits a second so that the opened hand can be read first; Clear
        // cancels it if the hand is cleared before.
        if (one.nWIN == kLost) Later(kRead, CALL(Lose, seat));
    }
}

void HandFlow_03::Lose(Ref<Player_03> seat) {
    if (seat) seat->LoseEff();
}

// Shows which cards have won.
void HandFlow_03::_rec_ResultAni(const R_38_RESULTANI& result) {
    SetStep(result.nSTEP);
    Holdem().bResultAni = true;
    Pack().SetCenterCardPos();
    // Old marks go first, because what stays unmarked below turns grey.
    Pack().AllCardReSet();
    const Player_03* winner = nullptr;
    int rank = 0;
    for (const st38_RESULTANI& one : result.lANIUSER) {
        Player_03* seat = Player_03::FindBySerial(one.stUSER.nSERIAL);
        if (!seat || one.nWINLOSE != kWon) continue;
        for (const stCARD& card : one.lRESULTCARD)
            if (Card_03* shown = Pack().Find(HoldemCardValue(card))) shown->bWinCard = true;
        for (const stCARD& card : one.lJOKBOCARD)
            if (Card_03* shown = Pack().Find(HoldemCardValue(card))) shown->JokboOnOff(true);
        // If several players win, the last one listed gives the banner its rank.
        winner = seat;
        rank = one.nJOKBO;
    }
    if (!winner) return;
    const auto dim = [](const auto& cards) {
        for (const auto& card : cards)
            if (!card->bWinCard && !card->bJokboCard) card->SetSprShade(Card_03::kGrey);
    };
    dim(Pack().CenterCardInfo);
    for (const auto& seat : Player_03::players) dim(seat->cards);
    if (!winner->bCardOpen) return;  // everybody else has folded, so there is no hand to name
    WinBanner_03::Instance->WinJokboEff(rank, winner->TopOfHand(), winner->nSex);
}

void HandFlow_03::_rec_ResultInfo(const R_38_RESULTINFO& result) {
    SetStep(result.nSTEP);
    // The step tells what the list is for: moving the pot, or settling the hand at its end. In
    // other steps the message changes only the step.
    if (Holdem().gStep == GAME_STEP_03::IS_WIN_MONEY1 || Holdem().gStep == GAME_STEP_03::IS_WIN_MONEY2) PayPot(result);
    if (Holdem().gStep == GAME_STEP_03::IS_LAST_ANI) PayOut(result);
}

// Marks winners and losers, and moves money from the pot to the players. Even a loser may get back a bet that nobody
// called.
void HandFlow_03::PayPot(const R_38_RESULTINFO& result) {
    bool any = false;
    for (const st38_RESULTDATA& one : result.lRESULT) {
        Player_03* seat = Player_03::FindBySerial(one.stUSER.nSERIAL);
        if (!seat) continue;
        if (one.nWINLOSE == kLost) seat->LoseEff();
        if (one.nWINLOSE == kWon) seat->WinEff();
        if ((one.nWINLOSE != kWon && one.nWINLOSE != kLost) || one.stRESULTMONEY < 1) continue;
        if (!std::exchange(any, true)) Announce(SOUNDIDX_03::GS_GOLDMOVE);
        seat->TakePot(one.stRESULTMONEY, Sec(one.nMOVETIME));
    }
}

void HandFlow_03::PayOut(const R_38_RESULTINFO& result) {
    constexpr float kMoment = 2.4f;
    CardCheckPanel_03::Instance->CheckGagePadOff();
    Holdem().bResultAni = false;
    WinBanner_03::Instance->Hide();
    bool any = false;
    for (const st38_RESULTDATA& one : result.lRESULT) {
        Player_03* seat = Player_03::FindBySerial(one.stUSER.nSERIAL);
        if (!seat) continue;
        const bool wins = one.nWINLOSE == kWon;
        // The final money, less what the seat still had after its bets, less what it paid into the
        // hand. With l_Money 700, paid 300 and stMONEY 1200 the gain is 200; with stMONEY 900 it
        // is -100, which is not shown as a win. A seat whose `paid` is empty gets 0. This is
        // worked out before ResultMoneySumSecond is given the new amount.
        const int64_t gain = seat->paid ? one.stMONEY - seat->l_Money - *seat->paid : 0;
        if (wins || one.stRESULTMONEY > 0) {
            if (!std::exchange(any, true)) Announce(SOUNDIDX_03::GS_GOLDMOVE);
            seat->ResultMoneySumSecond(one.stRESULTMONEY, one.stMONEY, Sec(one.nMOVETIME));
        }
        // A player who took a small pot and lost more in another has not won.
        if (wins && gain >= 0)
            seat->Win(gain, 0, kMoment, WinningCards(*seat));
        else if (wins || seat->IsMe())
            seat->ShowOutcome(gain);
    }
}

void HandFlow_03::Clear() {
    dealing_.Stop();
    // A late Arrive or Lose would otherwise strike the next hand in the same seat.
    for (const char* late : {CALLED(Arrive), CALLED(Lose)}) CancelLater(late);
    HoldemState& table = Holdem();
    table.bResultAni = table.bPotCollect = false;
    table.l_gamePotMoney = table.l_callMoney = 0;
    PadFlights_03::Instance->Clear();
    Pack().CardCollectStart();
    WinBanner_03::Instance->Hide();
    CardCheckPanel_03::Instance->GameEndInit();
    TurnLight::Instance->Off();
    RaisePadManager_03::Instance->RaisePadOnoff(false);
    BetManager_03::Instance->BetOverOff();
    for (const auto& seat : Player_03::players) seat->GameEndInit();
}

// Shows a hand that is already running, as it stands.
void HandFlow_03::_rec_GameStat(const R_38_GAMESTATE& state) {
    SetStep(state.nSTEP);
    dealing_.Stop();
    Pack().SetCenterCardPos();
    Holdem().l_gamePotMoney = state.stPOTMONEY;
    // Needs the new step: a player who enters at IS_BET_2ND_END finds the bets already in the pot.
    Holdem().bPotCollect = IsGathered(Holdem().gStep);
    Player_03::Dealer().ShowResult();
    for (const st38_STATE_PLAYER& one : state.lUSERSTATE) BringBack(one);
    ReconnectCardSet = true;
    // A dealer already known from _rec_CurrentSun is kept; the one in the state fills in only if
    // there is none.
    if (Holdem().nSunPlayer < 0 && IsNamed(state.stSUN)) _rec_CurrentSun({.stUSER = state.stSUN});
    PlaceDealerMark();
    UIManager_03::Instance->Refresh();
}

void HandFlow_03::BringBack(const st38_STATE_PLAYER& state) {
    Player_03* seat = Player_03::FindBySerial(state.stUSER.nSERIAL);
    if (!seat) return;
    const auto before = static_cast<BTN_IDX_03>(state.stCURBET.nBEFOREBETTYPE.value);
    seat->l_frontMoney = state.stCURBET.stTOTALBETMONEY;
    // Emptied, as the state gives the current bet and not what the whole hand has cost; while it
    // stays empty, PayOut reckons with a gain of 0.
    seat->paid.reset();
    seat->ShowBet(before);
    if (seat->l_frontMoney > 0) seat->ShowSign(before);  // otherwise the action may be from an earlier round
    seat->AllInEff(seat->bPlaying && seat->l_Money == 0 && state.nGIVEUP != 1);
    seat->nMyJokbo = state.nJOKBO;
    // The hand is tested before a card is taken, so a repeated state adds no third card and takes
    // nothing from the pack.
    for (const stCARD& card : state.lCARDS)
        if (Card_03* taken = seat->cards.size() < 2 ? Pack().Take(HoldemCardValue(card)) : nullptr)
            seat->TakeCard(taken);
    seat->bCardOpen = state.nISOPEN == 1;
    seat->Settle();
    if (seat->IsMe() || seat->bCardOpen) seat->MyCardSprOpen();
    if (state.nGIVEUP == 1 || state.nDIE == 1) seat->FoldEff();
    if (state.nRESULT_STATE == kWon) seat->tempResSumMoney = state.stRESULTMONEY;
    seat->ShowResult();
}
