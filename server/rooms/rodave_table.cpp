/*
 * Runs a practice table for one connected player against opponents that the server plays. Course
 * starts the hands and Play takes each through its stages, while Receive mostly stores what the
 * client wants in fields such as asked_, booked_ and cut_, and wakes the waiting coroutine.
 * RodaveHand keeps the rules and the money during a hand; people_ gets the new amounts at its end,
 * or when the player stands up. The index Chairs() in people_ is the place of somebody who only
 * watches, so it has no chair in the hand.
 */
#include "server/rooms/rodave_table.h"

#include <algorithm>
#include <asio/use_awaitable.hpp>

#include "protocol/room/jackpot.h"
#include "server/web/service_pages.h"

namespace {

using enum GAME_STEP_RODAVE99;
using enum BTN_IDX_RODAVE99;

// Milliseconds for effects of the client, and for some decisions.
constexpr int kBets = 1200, kBone = 200, kCut = 5000, kShuffling = 2500, kShuffleTurn = 5000, kPairing = 6000,
              kPaid = 1800, kThink = 900;
// Stands for a covered bone: real halves end at 6.
const stBONE kUnseen{7, 0};

List<stBONE> OnWire(const Bones& bones) {
    List<stBONE> all;
    for (const int bone : bones) all.push_back(BoneOf(bone));
    return all;
}

stBUTTONSET Button(BTN_IDX_RODAVE99 button, bool shown, bool usable = true, int64_t money = 0) {
    using enum BTN_STATE;
    return {.nINDEX = button, .nSTATE = !shown ? BTN_HIDE : usable ? BTN_ENABLE : BTN_DISABLE, .stMONEY = money};
}

}  // namespace

RodaveTable::RodaveTable(PracticeServer& server, Player& player, const S_CONNECT_INFO<97>& info)
    : PracticeTableOf(server, player, info, info.stINFO.nMAXUSER == 7 ? 8 : 6) {
    // Copied first, because the loop overwrites entry 0.
    const Person own = people_.front();
    constexpr int kOwn = 2, kFree = 4;
    // Chairs 2 and 4 stay empty, one for the player and one as a spare. The others get more money
    // the higher their number: chair 0 has 150 antes, chair 1 has 275 and chair 3 has 525.
    for (int chair = 0, place = 0; chair < Chairs(); ++chair)
        people_[chair] = chair == kOwn || chair == kFree ? Person{} : Other(place++, (150 + 125 * chair) * ante_);
    people_[Chairs()] = {};
    ownSeat_ = server.Granted("watcher") ? Chairs() : kOwn;
    people_[ownSeat_] = own;
}

bool RodaveTable::InHand() const {
    // The seat is tested before the lookup, as a watcher's index lies past the hand's chairs.
    return hand_ && IsSeated() && hand_->chairs[ownSeat_].plays && !hand_->chairs[ownSeat_].folded;
}

// Call it only while the player is in the hand. It relies on the stages being declared in the
// order of play. Before the last round, or without an action in it, the player's next turn becomes
// a fold; after acting, only a raise brings another turn. An empty stack gets no more turns at
// all.
const char* RodaveTable::HowHeStandsUp() const {
    const auto& own = hand_->chairs[ownSeat_];
    if (own.stack == 0 || stage_ > Stage::kLastBets) return "You'll stand up after this hand.";
    if (stage_ < Stage::kLastBets || !own.acted) return "You fold, and stand up.";
    return "You'll stand up after this hand, or fold to a raise.";
}

void RodaveTable::EnterRoom() {
    Send(R_INTOROOMOK<97>{.nROOMIDX = 1,
                          .nNO = room_,
                          .nMAXUSER = Chairs(),
                          .nCURCNT = Chairs(),
                          .nSERIAL = Serial(ownSeat_),
                          .nRULE1 = rule_,
                          .stANTE = ante_});
    SendChairs();
    Send(R_BUTTONSET<97>{
        .lBTNS = {{.nINDEX = BTN_HELP, .nSTATE = BTN_STATE::BTN_ENABLE, .szMSG = server_.WebAddress("/news.html")},
                  {.nINDEX = BTN_EMO_CHAT, .nSTATE = BTN_STATE::BTN_ENABLE}}});
    SendJackpot();
    SendState();
    Start();
}

// The hand's stack replaces the saved money while the seat plays, and the gap moves with it. Saved
// money of 1000 with a gap of 200 and a stack of 700 gives 700 and -100.
stUSERMONEY RodaveTable::MoneyOf(int seat) const {
    const bool bets = hand_ && seat < Chairs() && hand_->chairs[seat].plays;
    const int64_t money = bets ? hand_->chairs[seat].stack : people_[seat].money;
    return {money, people_[seat].gap + money - people_[seat].money};
}

CHAIR<97> RodaveTable::ChairOf(int seat) const {
    const Person& person = people_[seat];
    CHAIR<97> chair;
    chair.stUSER = User(seat);
    if (person.id.empty()) return chair;
    chair.stPHOTO.nCONN = 1;
    chair.stPHOTO.szPHOTO = seat == ownSeat_ ? player_.photo : PhotoOf(person.id);
    chair.nSEX = person.sex;
    chair.stHAVEMONEY = MoneyOf(seat);
    chair.nSTATE = seat == Chairs()                     ? USERSTATE::US_OBSERVER
                   : hand_ && hand_->chairs[seat].plays ? USERSTATE::US_PLAY
                                                        : USERSTATE::US_SIT;
    chair.nEXIT = seat == ownSeat_ && leaving_;
    chair.nSTANDUP = seat == ownSeat_ && standing_;
    return chair;
}

void RodaveTable::SendChairs() {
    R_CHAIRSTATE<97> chairs;
    for (int chair = 0; chair < Chairs(); ++chair) chairs.lCHAIRS.push_back(ChairOf(chair));
    Send(chairs);
}

// step_ is remembered because Receive, Arrange and SendState decide by it what is allowed or
// shown. The serial isn't always a seat: the steps for the winners pass a rank there.
void RodaveTable::SendStep(GAME_STEP_RODAVE99 step, bool end, int serial, int ms) {
    step_ = step;
    const std::string id = serial >= 0 && serial < Chairs() ? people_[serial].id : "";
    Send(R_GAMESTEP<97>{.nSTEP = step, .nSTEPTIME = ms, .nSTART_END = end, .stUSER = {serial, id}});
}

void RodaveTable::Receive(int id, ByteBuffer& body) {
    switch (id) {
        case S_GAMESYNC<97>::id:
            return;
        case S_39_REQ_DOSHUFFLE::id:
            // A wish to shuffle counts only during its own step, and watchers can't shuffle.
            if (step_ == IS_BASIC_SHUFFLE && IsSeated()) shuffles_ = true;
            return Wake();
        case S_39_REQ_SHUFFLEDONE::id:
            if (shuffles_) cut_ = Parse<S_39_REQ_SHUFFLEDONE>(body);
            return Wake();
        case S_39_REQ_BONEMOD::id:
            return Arrange(Parse<S_39_REQ_BONEMOD>(body).lBONES);
        case S_BETTING<39>::id:
            if (InHand() && hand_->turn == ownSeat_)
                asked_ = static_cast<BTN_IDX_RODAVE99>(Parse<S_BETTING<39>>(body).nBTNIDX.value);
            return Wake();
        case S_BET_BOOKING<39>::id: {
            const auto wanted = static_cast<BTN_IDX_RODAVE99>(Parse<S_BET_BOOKING<39>>(body).nBTNIDX.value);
            if (!InHand() || hand_->turn < 0 || hand_->turn == ownSeat_) return;
            // Booking the same button again cancels it; another button replaces it.
            const bool on = booked_ != wanted;
            booked_ = on ? std::optional(wanted) : std::nullopt;
            bookedAt_ = hand_->CallOf(ownSeat_);
            return Send(R_BET_BOOKING<39>{static_cast<int>(wanted), on});
        }
        case S_REQ_SITDOWN<97>::id:
            return SitDown(Parse<S_REQ_SITDOWN<97>>(body).nSERIAL);
        case S_REQ_STANDUP<97>::id:
            if (!IsSeated()) return;
            if (!InHand()) return StandUp();
            // A player still in the hand only gets a mark here. Turn folds when their turn comes,
            // and StandUp follows there or in Course.
            standing_ = true;
            Say(HowHeStandsUp());
            return Wake();
        case S_REQ_AUTOSET<97>::id:
            auto_ = Parse<S_REQ_AUTOSET<97>>(body).nAUTOSTATE == 1;
            Send(R_AUTOSET<97>{.nISAUTO = auto_});
            return Wake();
        case S_REQ_AFKOFF<97>::id:
            auto_ = Parse<S_REQ_AFKOFF<97>>(body).nONAUTO == 1;
            Send(R_AFK<97>{0});
            return Send(R_AUTOSET<97>{.nISAUTO = auto_});
        default:
            return PracticeTableOf::Receive(id, body);
    }
}

// A player who leaves while the result is still shown keeps the winnings.
void RodaveTable::Leave() {
    // In kEnd the winnings are already in the stack, so adding them again would pay twice.
    if (CountsHand() && stage_ != Stage::kEnd) hand_->chairs[ownSeat_].stack += hand_->chairs[ownSeat_].won;
    PracticeTableOf::Leave();
}

void RodaveTable::SitDown(int chair) {
    if (IsSeated() || chair < 0 || chair >= Chairs() || !IsFree(chair) || server_.Granted("refuse seat"))
        return Send(R_SITERR<97>{Translated(player_, "Somebody has just taken this seat."), 3});
    Move(chair, USERSTATE::US_SIT);
}

// The order matters: MoneyOf reads the stack only while the chair plays, so the money is saved
// before `plays` is cleared. Fold passes the turn on if it was the player's. What the chair has
// paid stays there, and Settle still counts it for the pot.
void RodaveTable::StandUp() {
    CountOwnHand();
    standing_ = false;
    if (hand_) {
        people_[ownSeat_].money = MoneyOf(ownSeat_).stHAVEMONEY;
        hand_->Fold(ownSeat_);
        hand_->chairs[ownSeat_].plays = false;
    }
    ForgetWinner(ownSeat_);
    Move(Chairs(), USERSTATE::US_OBSERVER);
    TellIfAway();
}

// `to` must be free, since its entry is overwritten. ChairOf(from) runs before the person is moved
// and ChairOf(to) after, so that the client gets both ends of the move.
void RodaveTable::Move(int to, USERSTATE state) {
    const int from = std::exchange(ownSeat_, to);
    R_CHAIRMOD<97> change{.nNEXTSTATE = state, .stFROM = ChairOf(from)};
    people_[to] = std::exchange(people_[from], {});
    change.stUSER = User(to);
    change.stTO = ChairOf(to);
    Send(change);
    Wake();
}

// Puts the player's bones in the order of the request, if that is valid and not too late.
void RodaveTable::Arrange(const List<stBONE>& wanted) {
    Bones bones;
    for (const stBONE& bone : wanted) bones.push_back(BoneNumber(bone));
    // The wish must hold exactly the player's own bones in some order: for 4, 9 and 20, the wish
    // 20, 4, 9 passes and 4, 4, 20 doesn't. The order counts, because JudgeBones pairs the first
    // two and the last two.
    if (!InHand() || step_ > IS_CARD_SET || !std::ranges::is_permutation(bones, hand_->chairs[ownSeat_].bones)) return;
    hand_->chairs[ownSeat_].bones = bones;
    const auto hand = HandOf(ownSeat_, true);
    Send(R_39_BONEREMOD{hand.stUSER, hand.nJOKBO, hand.lBONES});
}

st39_DIVIDEDATA RodaveTable::HandOf(int seat, bool open) const {
    const Bones& bones = hand_->chairs[seat].bones;
    // A covered hand shows how many bones there are, but neither their values nor that it is
    // special.
    if (!open) return {User(seat), 0, List<stBONE>(bones.size(), kUnseen)};
    return {User(seat), bones.size() == 4 ? static_cast<int>(JudgeBones(bones).jokbo) : 0, OnWire(bones)};
}

List<st39_DIVIDEDATA> RodaveTable::Hands() const {
    List<st39_DIVIDEDATA> hands;
    for (int seat = 0; seat < Chairs(); ++seat)
        if (hand_->chairs[seat].plays && !hand_->chairs[seat].folded) hands.push_back(HandOf(seat, seat == ownSeat_));
    return hands;
}

void RodaveTable::SendState() {
    if (!hand_ || step_ == IS_CLEAR) return;
    // If everybody else has folded, the last player wins without showing the bones.
    const bool open = step_ >= IS_BONE_OPEN && hand_->Left() > 1;
    R_39_GAMESTATE state{.nSTEP = step_, .stSUN = User(hand_->dealer), .stPOTMONEY = hand_->pot};
    for (int seat = 0; seat < Chairs(); ++seat) {
        const auto& chair = hand_->chairs[seat];
        if (!chair.plays) continue;
        const auto hand = HandOf(seat, seat == ownSeat_ || (open && !chair.folded));
        state.lUSERSTATE.push_back({.stUSER = hand.stUSER,
                                    .nISPLAYER = 1,
                                    .nDIE = chair.folded,
                                    .nJOKBO = hand.nJOKBO,
                                    .lBONES = hand.lBONES,
                                    .stCURBET = {hand.stUSER, MoneyOf(seat), chair.paid}});
    }
    Send(state);
    if (step_ >= IS_BONE_OPEN) SendResult();
}

asio::awaitable<void> RodaveTable::Course() {
    while (true) {
        if (!hand_) {
            co_await Pause(1500);
            if (leaving_) co_return Leave();
            if (IsSeated() && (standing_ || server_.Granted("stand up"))) StandUp();
            co_await ChangeGuests(IsSeated());
            co_await ShowJackpot();
            BeginHand();
        }
        co_await Play();
    }
}

void RodaveTable::BeginHand() {
    HelpOut();
    std::vector<int64_t> stacks;
    for (int seat = 0; seat < Chairs(); ++seat) stacks.push_back(people_[seat].money);
    if (server_.Granted("short ante")) {
        // With an ante of 100 this leaves 51, so the ante takes all of it and a side pot arises.
        people_[0].money = stacks[0] = ante_ / 2 + 1;
        SendChairs();
    }
    dealer_ = (dealer_ + 1) % Chairs();
    hand_ = std::make_unique<RodaveHand>(stacks, dealer_, ante_, random_);
    // The hand moves the dealer past seats without money, so the result is read back for the next
    // hand.
    dealer_ = hand_->dealer;
    allFold_ = server_.Granted("everybody folds");
    allIn_ = server_.Granted("all in");
    allCall_ = server_.Granted("equal scores");
    if (allCall_) hand_->MakeEqual();
    stage_ = Stage::kAntes;
    booked_.reset();
}

// Most stages set the next one before they wait, so that the hand continues there after a lost connection.
asio::awaitable<void> RodaveTable::Play() {
    while (hand_) {
        switch (stage_) {
            using enum Stage;
            case kAntes:
                // The stage moves on before the antes are paid, so a connection lost during the
                // pauses can't take them twice.
                stage_ = kShuffle;
                SendStep(IS_STOP);
                Send(R_CURRENTSUN<97>{.stUSER = User(hand_->dealer)});
                SendStep(IS_BLIND_BETTING);
                hand_->PayAntes();
                co_await Pause(kBets);
                SendStep(IS_BLIND_BETTING, true);
                co_await Pause(kBets);
                break;
            case kShuffle:
                stage_ = kDeal;
                co_await Shuffle();
                break;
            case kDeal: {
                stage_ = kFirstBets;
                SendStep(IS_DIVIDE);
                hand_->Deal();
                const auto hands = Hands();
                Send(R_39_DIVIDE{hands});
                // Comes before the pause, so that a hand continued in kFirstBets already has its
                // first turn.
                hand_->OpenBets();
                co_await Pause(3 * kBone * static_cast<int>(hands.size()) + 600);
                SendStep(IS_DIVIDE, true);
                break;
            }
            case kFirstBets:
                // Bets sets the next stage itself at its end; until then a continued hand comes
                // back here with the turn where it was.
                co_await Bets(IS_TURN_BET_1ST, kFourth);
                break;
            case kFourth: {
                stage_ = kLastBets;
                SendStep(IS_REC_4CARD);
                hand_->Deal();
                // Opponents get their strongest pairs at once. The player's own bones stay as
                // dealt, since pairing them is the player's task. Folded hands still have three
                // bones and are skipped.
                for (int seat = 0; seat < Chairs(); ++seat)
                    if (auto& bones = hand_->chairs[seat].bones; seat != ownSeat_ && bones.size() == 4)
                        bones = BestPairs(bones);
                const auto hands = Hands();
                Send(R_39_CARDADD{hands});
                hand_->OpenBets();
                co_await Pause(kBone * static_cast<int>(hands.size()) + 800);
                SendStep(IS_REC_4CARD, true);
                break;
            }
            case kLastBets:
                co_await Bets(IS_TURN_BET_2ND, kPairs);
                break;
            case kPairs: {
                stage_ = kOpen;
                const int time = InHand() ? kPairing : kBets;
                SendStep(IS_CARD_SET, false, kNoSeat, time);
                if (server_.Granted("other pairs"))
                    for (const auto& hand : Hands())
                        if (hand.stUSER.nSERIAL != ownSeat_) Send(R_39_BONEREMOD{hand.stUSER, 0, hand.lBONES});
                co_await Pause(time);
                SendStep(IS_CARD_SET, true);
                break;
            }
            case kOpen:
                stage_ = kWin;
                SendStep(IS_GAMEEND);
                // Settle adds to `won`, so it must run once per hand; the stage set above prevents
                // a second run.
                hand_->Settle();
                SendResult();
                SendStep(IS_BONE_OPEN);
                co_await Pause(hand_->Left() > 1 ? 2500 : 600);
                break;
            case kWin:
                stage_ = kOthers;
                // The 1 is the rank of the main pot's winners, not a seat.
                SendStep(IS_WINNER_ANI, false, 1);
                co_await Pause(kPaid);
                break;
            case kOthers:
                stage_ = kLast;
                for (int rank = 2; rank <= Chairs(); ++rank) {
                    if (std::ranges::find(hand_->chairs, rank, &RodaveHand::Chair::rank) == hand_->chairs.end())
                        continue;
                    SendStep(IS_OTHERS_ANI, false, rank);
                    co_await Pause(kPaid);
                }
                break;
            case kLast:
                stage_ = kEnd;
                SendStep(IS_LAST_ANI);
                // From here on `won` is inside the stack; SendResult and Leave tell this by kEnd.
                for (auto& chair : hand_->chairs) chair.stack += chair.won;
                SendHistory();
                co_await Pause(kPaid);
                SendStep(IS_LAST_ANI, true);
                break;
            case kEnd:
                co_await Pause(HandWon(Winners()));
                SendStep(IS_CLEAR);
                CountOwnHand();
                for (int seat = 0; seat < Chairs(); ++seat) {
                    // Both values are taken before either is stored, because MoneyOf derives the
                    // gap from the old saved money. Going from 1000 with a gap of 0 to 1300 gives
                    // a gap of 300.
                    const auto money = MoneyOf(seat);
                    people_[seat].gap = money.stGAPMONEY;
                    people_[seat].money = money.stHAVEMONEY;
                }
                hand_.reset();
                co_await Pause(600);
                SendStep(IS_CLEAR, true);
                break;
        }
    }
}

// If seated, the player may shuffle and cut the bones. Now and then an opponent does it instead. The deal stays the
// same.
asio::awaitable<void> RodaveTable::Shuffle() {
    const R_39_SHUFFLEANI below{5, 9, 2, 4}, above{5, 9, 10, 15}, none{255, 255, 255, 255};
    const auto* other = server_.Granted("cut below")   ? &below
                        : server_.Granted("cut above") ? &above
                        : server_.Granted("no cut")    ? &none
                        : random_() % 6 == 0           ? &above
                                                       : nullptr;
    shuffles_ = false;
    cut_.reset();
    SendStep(IS_BASIC_SHUFFLE);
    if (!other && IsSeated()) {
        Send(R_39_SHUFFLEBTN{1});
        const auto until = Clock::now() + server_.Hurried(kShuffling);
        while (!shuffles_ && Clock::now() < until) co_await Await(until);
        Send(R_39_SHUFFLEBTN{0});
    } else {
        co_await Pause(kShuffling / 2);
    }
    SendStep(IS_BASIC_SHUFFLE, true);
    if (!other && !shuffles_) co_return;

    SendStep(IS_USER_SHUFFLE, false, shuffles_ ? ownSeat_ : 0, kShuffleTurn);
    if (shuffles_) {
        const auto until = Clock::now() + server_.Hurried(kShuffleTurn);
        while (!cut_ && Clock::now() < until) co_await Await(until);
        // Without a cut in time, the client gets the same four values of 255 as for "no cut".
        if (cut_)
            Send(R_39_SHUFFLEANI{cut_->nSTARTPOINT, cut_->nENDPOINT, cut_->nSELECTSTART, cut_->nSELECTEND});
        else
            Send(none);
    } else {
        co_await Pause(kShuffleTurn / 2);
        Send(*other);
    }
    shuffles_ = false;
    SendStep(IS_USER_SHUFFLE_ANI);
    co_await Pause(kCut);
    SendStep(IS_USER_SHUFFLE_ANI, true);
}

asio::awaitable<void> RodaveTable::Bets(GAME_STEP_RODAVE99 step, Stage next) {
    while (hand_->turn >= 0) co_await Turn(step);
    booked_.reset();  // an unused booking ends with its betting round
    // If all but one have folded, the stages up to kOpen are skipped.
    stage_ = hand_->Left() > 1 ? next : Stage::kOpen;
    SendStep(step == IS_TURN_BET_1ST ? IS_TURN_BET_1ST_END : IS_TURN_BET_2ND_END);
    co_await Pause(kBets);
}

// Cancels a booked check or call if the price of a call has changed.
void RodaveTable::ReviewBooking() {
    // The other bookings hold at any price. A call booked at 200 is dropped when a raise makes it
    // 600.
    const bool priced = booked_ == BTN_BOOKINGCHECK || booked_ == BTN_BOOKINGCALL;
    if (!priced || !InHand() || hand_->CallOf(ownSeat_) == bookedAt_) return;
    Send(R_BET_BOOKING<39>{static_cast<int>(*std::exchange(booked_, {})), 0});
}

asio::awaitable<void> RodaveTable::Turn(GAME_STEP_RODAVE99 step) {
    const int chair = hand_->turn;
    const bool own = chair == ownSeat_ && !auto_;
    ReviewBooking();
    SendStep(step, false, chair, server_.options.turnTime);
    SendButtons(chair == ownSeat_);
    const int64_t call = hand_->CallOf(chair);
    // This is the action if no answer comes: a free check, otherwise a fold. BTN_BOOKINGCHECKFOLD
    // relies on it too.
    BTN_IDX_RODAVE99 action = call > 0 ? BTN_FOLD : BTN_CHECK;
    const auto booked = chair == ownSeat_ ? std::exchange(booked_, {}) : std::nullopt;
    bool missed = false;
    if (own && !booked) {
        if (server_.Granted("away")) Send(R_AFK<97>{1});
        const auto until = Clock::now() + std::chrono::milliseconds(server_.options.turnTime);
        asked_.reset();
        // The wait also ends if auto play is switched on, the player wants to go or the turn has
        // passed on. Only a wait that ran out without an answer counts as missed.
        while (!asked_ && !auto_ && !IsLeavingSeat() && hand_->turn == chair && Clock::now() < until)
            co_await Await(until);
        action = asked_.value_or(action);
        missed = !asked_ && Clock::now() >= until;
    } else {
        // Opponents think for 450 to 1349 ms, and a third of that once the player is out of the
        // hand.
        const int thinks = kThink / 2 + static_cast<int>(random_() % kThink);
        co_await Pause(own ? 400 : InHand() ? thinks : thinks / 3);
        if (!own)
            action = Decide(chair);
        else if (booked == BTN_BOOKINGFOLD)
            action = BTN_FOLD;
        else if (booked != BTN_BOOKINGCHECKFOLD)
            action = BTN_CALL;
    }
    // If the turn has passed on during the wait, Act would play for another seat or look up seat
    // -1.
    if (hand_->turn != chair) co_return;
    if (chair == ownSeat_ && LosesSeat(missed)) standing_ = true;
    if (chair == ownSeat_ && IsLeavingSeat()) action = BTN_FOLD;
    const int64_t money = hand_->Act(action);
    const bool raises = action >= BTN_RAISE_POT && action <= BTN_RAISE_X5;
    // A raise is sent as one only if it puts in more than the call. With a stack of 150 against a
    // debt of 200, CallOf gives 150, so a raise also puts in 150 and is sent as a call. Without
    // any money it is a check.
    SendBet(chair, action == BTN_FOLD || (raises && money > call) ? action : money > 0 ? BTN_CALL : BTN_CHECK, money);
    co_await Pause(800);
    // Once out of the hand, a player needn't wait for its end to stand up or leave.
    if (InHand() || !IsSeated()) co_return;
    if (standing_) StandUp();
    if (leaving_) Leave();
}

BTN_IDX_RODAVE99 RodaveTable::Decide(int seat) {
    const auto& chair = hand_->chairs[seat];
    const int64_t call = hand_->CallOf(seat);
    if (allFold_) return call > 0 || seat != ownSeat_ ? BTN_FOLD : BTN_CHECK;
    if (allIn_) return BTN_RAISE_X5;
    if (allCall_) return BTN_CALL;
    // This can't fold when a check is free, since IsWorthACall is true without a call.
    if (!hand_->IsWorthACall(seat)) return BTN_FOLD;
    // A raise must not always mean a strong hand, otherwise the player could safely fold to each.
    if (call == 0 && seat != ownSeat_ && random_() % 15 == 0) return BTN_RAISE_POT;
    // 98 stands for pairs of 9 and 8. Such hands or better raise about half the time, if the stack
    // holds more than the call.
    const bool strong = chair.bones.size() == 4 && StrengthOf(chair.bones) >= 98;
    return strong && chair.stack > call && random_() % 2 == 0 ? BTN_RAISE_POT : BTN_CALL;
}

void RodaveTable::SendButtons(bool turn) {
    const bool plays = InHand();
    const int64_t call = plays ? hand_->CallOf(ownSeat_) : 0, stack = plays ? hand_->chairs[ownSeat_].stack : 0;
    // In the player's own turn the action buttons show, otherwise the booking buttons. A player
    // who is all in has nothing left to book.
    const bool now = plays && turn, later = plays && !turn && stack > 0;
    // Check and call are never usable together: check needs a call of 0, and call needs one above
    // 0.
    Send(R_BUTTONSET<97>{{Button(BTN_FOLD, now), Button(BTN_CHECK, now, !call), Button(BTN_CALL, now, call > 0, call),
                          Button(BTN_RAISE, now && stack > call), Button(BTN_BOOKINGFOLD, later),
                          Button(BTN_BOOKINGCHECK, later, !call), Button(BTN_BOOKINGCALL, later, call > 0, call),
                          Button(BTN_BOOKINGANYCALL, later)}});
}

// Call it after Act, since it reads the new bet and pot. stBETMONEY is this action alone,
// stTOTALBETMONEY the whole round.
void RodaveTable::SendBet(int seat, BTN_IDX_RODAVE99 action, int64_t money) {
    const auto have = MoneyOf(seat);
    Send(R_BETTING<39>{.stUSER = User(seat),
                       .nBTNIDX = action,
                       .nISDIE = action == BTN_FOLD,
                       .stMONEY = have.stHAVEMONEY,
                       .stGAP_MONEY = have.stGAPMONEY,
                       .stBETMONEY = money,
                       .stTOTALBETMONEY = hand_->chairs[seat].bet,
                       .stPOTMONEY = hand_->pot});
}

void RodaveTable::SendResult() {
    R_39_GAMERESULT result{.stPOTMONEY = hand_->pot};
    const bool paid = stage_ == Stage::kEnd;
    for (int seat = 0; seat < Chairs(); ++seat) {
        const auto& chair = hand_->chairs[seat];
        if (!chair.plays) continue;
        auto money = MoneyOf(seat);
        // Until kLast adds the winnings to the stack, they are added here. A stack of 500 and
        // winnings of 800 show 1300 both before and after.
        if (!paid) money = {money.stHAVEMONEY + chair.won, money.stGAPMONEY + chair.won};
        const bool open = seat == ownSeat_ || (!chair.folded && hand_->Left() > 1);
        result.lRESULT.push_back({User(seat), money, chair.won, chair.rank, HandOf(seat, open)});
    }
    Send(result);
}

void RodaveTable::SendHistory() {
    R_39_HISTORYMSG history;
    for (int seat = 0; seat < Chairs(); ++seat) {
        const auto& chair = hand_->chairs[seat];
        if (!chair.plays) continue;
        // The division cuts towards zero: a loss of 250 becomes -2G, and a loss of 50 becomes +0G.
        const int64_t gold = (chair.won - chair.paid) / 100;
        history.lMSGLIST.push_back(people_[seat].id + (gold < 0 ? ": " : ": +") + std::to_string(gold) + "G");
    }
    Send(history);
}

// The winners of the main pot.
std::vector<int> RodaveTable::Winners() const {
    std::vector<int> winners;
    for (int seat = 0; seat < Chairs(); ++seat)
        if (hand_->chairs[seat].rank == 1) winners.push_back(seat);
    return winners;
}

// MoneyOf reads the stack and the message sends the new total, so both grow. Must run after kLast
// has added `won` to the stack, or the jackpot would be added twice.
int RodaveTable::PayJackpot(int winner) {
    auto& chair = hand_->chairs[winner];
    chair.stack += Jackpot();
    chair.won += Jackpot();
    Send(R_RESULTJACKPOT<97>{.nISJACKPOT = 1,
                             .nTO_POS = winner,
                             .stJACKPOTMONEY = Jackpot(),
                             .stRESULTTOTAL = chair.won,
                             .stHAVEMONEY = MoneyOf(winner)});
    SendStep(IS_RESULT_JACKPOT);
    return 7000;
}
