/*
 * Turns the server's messages into bones on the table: it lends them to seats, deals them,
 * arranges rows and opens hands. HandOut() gives a seat its bones at once and Deal() only animates
 * them, so FinishDeal() can cut a deal short without losing any. The handlers for deals, bets,
 * orders and results therefore call it before they touch a hand. Two things may wait for their
 * moment: order_ until the player's new bone flies, and result_ in case the state of the table
 * arrives after it.
 */
#include "games/rodave99/flow/hand_flow.h"

#include <algorithm>

#include "games/rodave99/bets/bet_manager.h"
#include "games/rodave99/bets/pot.h"
#include "games/rodave99/bones/card_manager_ui.h"
#include "games/rodave99/bones/position_manager.h"
#include "games/rodave99/seats/mix_button.h"
#include "games/rodave99/sound.h"
#include "games/rodave99/table/table_events.h"
#include "games/rodave99/table/table_state.h"
#include "games/table/winner_show.h"

// The bones of a hand: how they are dealt, paired and opened.

namespace {

using enum GAME_STEP_RODAVE99;

constexpr float kFlight = 0.2f;  // seconds that a bone flies, and until the next one follows
// Seven seats with four bones each use exactly the 28 bones of CardManagerUI.
constexpr size_t kMostBones = 4;

const stBONE kCovered{7, 0};

bool IsKnown(const stBONE& bone) { return BoneNumber(bone) < 28; }
// Returns how many bones a hand has: the longest list counts, because the server may keep the others' bones secret.
size_t CountOf(const List<st39_DIVIDEDATA>& shares) {
    // If one list has two bones and the others are empty, everybody gets two, and BoneAt() fills
    // the gaps with covered ones.
    size_t count = 0;
    for (const st39_DIVIDEDATA& share : shares) count = std::max(count, share.lBONES.size());
    return std::min(count, kMostBones);
}
const stBONE& BoneAt(const st39_DIVIDEDATA& share, size_t place) {
    return place < share.lBONES.size() ? share.lBONES[place] : kCovered;
}

}  // namespace

HandFlow_39::HandFlow_39(PacketHandlers& handlers) {
    Hear(handlers, this, &HandFlow_39::_rec_BlindBet);
    Hear(handlers, this, &HandFlow_39::_rec_Divide);
    Hear(handlers, this, &HandFlow_39::_rec_CardADD);
    Hear(handlers, this, &HandFlow_39::_rec_Betting);
    Hear(handlers, this, &HandFlow_39::_rec_BetBooking);
    Hear(handlers, this, &HandFlow_39::_rec_BonereMod);
    Hear(handlers, this, &HandFlow_39::_rec_GameState);
    Hear(handlers, this, &HandFlow_39::_rec_GameResult);
    handlers[static_cast<int>(R_GIVEUP<39>::id)] = [](ByteBuffer&) {};  // the bet already says who folds
}

void HandFlow_39::Build() { On<MixWanted>(&HandFlow_39::OnMixWanted); }

void HandFlow_39::Clear() {
    // The deal has to stop first, because Deal() works on the hands of the seats that are cleared
    // below.
    dealing_.Stop();
    result_.reset();
    order_.clear();
    _setCount = 0;
    sideBefore_ = 0;
    Rodave99()._potMoney = Rodave99()._sideMoney = 0;
    PadFlights::Instance->Clear();
    GoldFlights::Instance->Clear();
    Pot_39::instance->Hide();
    for (const auto& seat : PlayerUI::players) seat->Clear();
}

void HandFlow_39::GameStart() {
    Clear();
    // Takes back every bone, whichever seat held it, so the next deal can draw on the whole set.
    CardManagerUI::instance->ClearCard();
}

bool HandFlow_39::HandOut(PlayerUI& seat, const stBONE& bone, std::vector<Dealt>& dealt) const {
    // The size is checked before a bone is borrowed; otherwise a full hand would leave one marked
    // as used with no seat holding it.
    CardUI* card = seat.lHand.size() < kMostBones ? CardManagerUI::instance->GetDisableCard() : nullptr;
    if (!card) return false;
    // Recorded before TakeBone(), while the size of the hand is still the index that the new bone
    // will get: 2 for the third bone.
    dealt.push_back({&seat, static_cast<int>(seat.lHand.size())});
    seat.TakeBone(card, bone);
    return true;
}

// Deals one bone to everybody, then the second one to everybody, and so on.
void HandFlow_39::_rec_Divide(const R_39_DIVIDE& deal) {
    FinishDeal();
    Announce(HandBegins{});
    std::vector<Dealt> dealt;
    const size_t count = CountOf(deal.lUSERS);
    for (size_t place = 0; place < count; ++place)
        for (const st39_DIVIDEDATA& share : deal.lUSERS) {
            PlayerUI* seat = PlayerUI::BySerial(share.stUSER.nSERIAL);
            if (!seat) continue;
            seat->user.Jokbo = static_cast<JOKBO>(share.nJOKBO.value);
            seat->SetWaitingMsg(false);
            HandOut(*seat, BoneAt(share, place), dealt);
        }
    StartDeal(std::move(dealt));
}

// The server sends whole hands, so only bones that are new in them are dealt.
void HandFlow_39::_rec_CardADD(const R_39_CARDADD& add) {
    FinishDeal();
    std::vector<Dealt> dealt;
    for (const st39_DIVIDEDATA& share : add.lUSER) {
        PlayerUI* seat = PlayerUI::BySerial(share.stUSER.nSERIAL);
        if (!seat) continue;
        seat->user.Jokbo = static_cast<JOKBO>(share.nJOKBO.value);
        // A copy, so that bones handed out in the loop below don't count as held before.
        const List<stBONE> before = seat->user.Handcard;
        // A folded player may get no more bones, so only that player's own list counts. If the
        // others have three and this list has two, no third bone is made up.
        const size_t count = seat->user.IsFold ? share.lBONES.size() : CountOf(add.lUSER);
        for (size_t place = 0; place < count; ++place) {
            const stBONE& bone = BoneAt(share, place);
            const bool held = std::ranges::find(before, BoneNumber(bone), BoneNumber) != before.end();
            // The player's own bones are compared by number, since the server may send them in a
            // new order: with A and B in hand, the list C, A, B deals only C. Covered bones can't
            // be told apart, so there the position decides: after two bones, place 2 is new.
            if (seat->IsMe() && IsKnown(bone) ? !held : place >= before.size()) HandOut(*seat, bone, dealt);
        }
        // The new order waits here, because the row can't be arranged before its new bone is on
        // the way.
        if (seat->IsMe()) order_ = share.lBONES;
    }
    StartDeal(std::move(dealt));
}

void HandFlow_39::StartDeal(std::vector<Dealt> dealt) {
    int left = static_cast<int>(dealt.size());
    // Stacks the bones so that the first to be dealt lies on top: of ten bones, the first gets
    // slot 9 and depth 10, the last slot 0 and depth 1.
    for (const Dealt& one : dealt) {
        CardUI& card = *one.seat->lHand[one.order];
        card.Put({PositionManager::GetDeckCardPos(--left)});
        card.SetDepth(left + 1);
    }
    dealing_ = Start(Deal(std::move(dealt)));
}

// Deals the bones one after another, and makes room for them in their rows.
Routine HandFlow_39::Deal(std::vector<Dealt> dealt) {
    for (const auto& [seat, order] : dealt) {
        // The routine sleeps between bones, so the entry is checked again before it is used as an
        // index.
        if (!seat || order >= static_cast<int>(seat->lHand.size())) continue;
        // The bone itself is kept, because TakeOrder() may rearrange the row, and `order` would
        // then point to another one.
        const Ref<CardUI> card = seat->lHand[order];
        const Vec2 from = card->object->LocalPosition();
        // The row already holds bones that still lie on the pack. Only those up to this one count,
        // so the row grows bone by bone.
        const int count = order + 1;
        for (int i = 0; i < order; ++i)
            seat->lHand[i]->Move(PositionManager::GetCardPos(seat->Pos, i, count, seat->user.IsFold), kFlight);
        if (seat->IsMe()) TakeOrder();
        // Looked up after TakeOrder(), so that the bone flies straight to its place in the
        // arranged row.
        const int place = static_cast<int>(std::ranges::find(seat->lHand, card) - seat->lHand.begin());
        card->SetDepth(place + 1);
        card->Deal(from, PositionManager::GetCardPos(seat->Pos, place, count), kFlight, seat->IsMe());
        co_await Seconds(kFlight);
        Announce(SOUNDIDX::CARD_SPREAD);
    }
    // Catches an order that is still waiting because no bone of this deal went to the player.
    TakeOrder();
}

void HandFlow_39::TakeOrder() {
    PlayerUI* me = PlayerUI::Me();
    if (!me || order_.empty()) return;
    Announce(SOUNDIDX::CARD_SUFFLE);
    // The exchange empties order_, so an order is applied once even though Deal() asks for it at
    // each own bone and again at the end.
    me->SetBoneMod(std::exchange(order_, {}), kFlight);
    ShowOwnScore(false);
}

void HandFlow_39::FinishDeal() {
    // Without a running deal this does nothing, so handlers can call it at any time.
    if (!dealing_) return;
    dealing_.Stop();
    for (const auto& seat : PlayerUI::players) {
        // Own bones normally open when their flight ends. Those that had not left the pack were
        // never told to open, so their faces are set here.
        seat->Settle();
        if (seat->IsMe())
            for (const auto& card : seat->lHand) card->SetSprtie();
    }
    TakeOrder();
}

void HandFlow_39::ShowOwnScore(bool aloud) {
    PlayerUI* me = PlayerUI::Me();
    if (!me || Rodave99().currentStep >= IS_WINNER_ANI) return;
    me->ShowScore();
    if (aloud) Announce(JokboVoice{me->user.Jokbo, me->nSex});
}

bool HandFlow_39::CanMix() const {
    const PlayerUI* me = PlayerUI::Me();
    // Mixing waits for the deal to end, since the row would change under the flying bones. It
    // takes at least three bones, because two form only one pair, and a hand with a Jokbo is left
    // alone.
    return me && !dealing_ && Rodave99().IsBetween(IS_DIVIDE, IS_CARD_SET) && me->user.Handcard.size() >= 3 &&
           !me->user.IsFold && me->user.Jokbo == JOKBO::NONE;
}

void HandFlow_39::OnMixWanted() {
    // Only the wish is sent. The row stays as it is until _rec_BonereMod() receives an order.
    if (CanMix()) ArrangeBones(Mixed(PlayerUI::Me()->user.Handcard, _setCount)).send();
}

void HandFlow_39::_rec_BonereMod(const R_39_BONEREMOD& order) {
    PlayerUI* seat = PlayerUI::BySerial(order.stUSER.nSERIAL);
    if (!seat) return;
    FinishDeal();
    seat->user.Jokbo = static_cast<JOKBO>(order.nJOKBO.value);
    seat->SetBoneMod(order.lBONES, kFlight);
    if (!seat->IsMe()) return;
    Announce(SOUNDIDX::CARD_SUFFLE);
    ShowOwnScore(false);
}

void HandFlow_39::_rec_GameResult(const R_39_GAMERESULT& result) {
    FinishDeal();
    // Kept so that _rec_GameState() can apply it again after rebuilding the table.
    result_ = result;
    for (const st39_RESULTDATA& one : result.lRESULT) {
        PlayerUI* seat = PlayerUI::BySerial(one.stUSER.nSERIAL);
        if (!seat) continue;
        Rodave99User& user = seat->user;
        user.ResultHaveMoney = one.stHAVEMONEY.stHAVEMONEY;
        user.ResultGapMoney = one.stHAVEMONEY.stGAPMONEY;
        user.WinMoney = one.stRESULTMONEY;
        user.WinType = one.nRANK;
        user.Jokbo = static_cast<JOKBO>(one.stOPENDATA.nJOKBO.value);
        const List<stBONE>& open = one.stOPENDATA.lBONES;
        if (seat->IsMe()) {
            seat->SetBoneMod(open, kFlight);
            continue;
        }
        // Must be found out before the loop overwrites the hand. A hand that was covered when the
        // bones were opened was passed over by OpenHand() and has to be opened now; a known one
        // isn't opened twice.
        const bool known = std::ranges::all_of(user.Handcard, IsKnown);
        // The shorter list sets the limit. Handcard and lHand are written at the same index, so
        // they have to keep the same order.
        for (size_t i = 0; i < std::min(open.size(), seat->lHand.size()); ++i)
            seat->lHand[i]->bone = user.Handcard[i] = open[i];
        if (!known && Rodave99().currentStep >= IS_BONE_OPEN) OpenHand(*seat);
    }
    // Makes up for the payments of steps that have already begun.
    if (Rodave99().currentStep >= IS_WINNER_ANI) PayRank(1);
    // These tests don't exclude one another: a result that comes as late as IS_LAST_ANI pays rank
    // 1, then the other ranks, then the final balances.
    if (Rodave99().currentStep >= IS_OTHERS_ANI)
        for (int rank = 2; rank <= std::ssize(PlayerUI::players); ++rank) PayRank(rank);
    if (Rodave99().currentStep >= IS_LAST_ANI) PayOut();
}

void HandFlow_39::OpenHands() {
    for (const auto& seat : PlayerUI::players) OpenHand(*seat);
}

// Turns a hand face up, unless its player has folded or the server keeps its bones secret.
void HandFlow_39::OpenHand(PlayerUI& seat) {
    if (!seat.user.InHand() || !std::ranges::all_of(seat.user.Handcard, IsKnown)) return;
    if (!seat.IsMe()) Announce(SOUNDIDX::CARD_TURN);
    seat.OpenCards();
    seat.ShowScore();
    if (seat.user.Jokbo == JOKBO::NONE) return;
    Announce(HandShown{seat.Idx, seat.user.Jokbo});
    Announce(JokboVoice{seat.user.Jokbo, seat.nSex});
}

// Shows a hand that is already running, as it stands.
void HandFlow_39::_rec_GameState(const R_39_GAMESTATE& state) {
    // GameStart() clears result_, so a copy is taken first.
    const auto result = result_;
    GameStart();
    // The step is set before the players are brought back, because BringBack() decides by it who
    // has paid the ante and whether bets are shown.
    Rodave99().currentStep = static_cast<GAME_STEP_RODAVE99>(state.nSTEP.value);
    Rodave99().IsGameState = true;
    for (const st39_STATE_PLAYER& one : state.lUSERSTATE) BringBack(one);
    Rodave99()._potMoney = state.stPOTMONEY;
    ShowPot(0);
    if (Rodave99().currentStep >= IS_BONE_OPEN)
        OpenHands();
    else
        ShowOwnScore(false);
    if (result && Rodave99().currentStep >= IS_SENDRESULT)
        _rec_GameResult(*result);  // the result had arrived before the state
}

void HandFlow_39::BringBack(const st39_STATE_PLAYER& state) {
    PlayerUI* seat = PlayerUI::BySerial(state.stUSER.nSERIAL);
    if (!seat) return;
    Rodave99User& user = seat->user;
    const st39_BET_DATA& bet = state.stCURBET;
    // Derived from the step, so that an ante already paid isn't taken again by a later
    // BlindBets().
    user.IsBlindBet = Rodave99().currentStep >= IS_BLIND_BETTING;
    user.Jokbo = static_cast<JOKBO>(state.nJOKBO.value);
    seat->UpdateUserMoney(bet.stHAVEMONEY.stHAVEMONEY, bet.stHAVEMONEY.stGAPMONEY);
    // The total replaces the sum instead of being added, as it covers the bets made before this
    // state.
    user.Paid = bet.stTOTALBETMONEY;
    // Filled only because HandOut() needs it. Nothing is dealt from it; Settle() puts the bones in
    // place without a flight.
    std::vector<Dealt> dealt;
    for (const stBONE& bone : state.lBONES) HandOut(*seat, bone, dealt);
    if (Rodave99().currentStep == IS_TURN_BET_1ST || Rodave99().currentStep == IS_TURN_BET_2ND)
        seat->BringBack(bet.stTOTALBETMONEY);
    // The fold comes before Settle(), because a folded hand lies in a heap and not in a row.
    if (state.nDIE == 1) seat->FoldEff();
    seat->Settle();
    if (seat->IsMe())
        for (const auto& card : seat->lHand) card->SetSprtie();
}
