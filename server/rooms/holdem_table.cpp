/*
 * Runs a hold'em table for one player among computer opponents. Course loops over the hands:
 * BeginHand builds hand_ from the money in people_, and Play leads it through its stages, with
 * Turn fetching each action and the Send methods telling the client. Receive works beside this
 * loop. It notes wishes such as asked_, booked_, peeked_ and standing_ and wakes the loop, or
 * changes seats at once if the player isn't in a hand. During a hand the stacks in hand_ are the
 * current money, while people_ keeps the amounts from its start until EndHand copies the stacks
 * back.
 */
#include "server/rooms/holdem_table.h"

#include <algorithm>
#include <asio/use_awaitable.hpp>
#include <set>

#include "protocol/room/jackpot.h"
#include "server/web/service_pages.h"

namespace {

using enum GAME_STEP_03;
using enum BTN_IDX_03;

// Milliseconds for effects of the client, and roughly for an opponent's decision.
constexpr int kChips = 400, kCardMove = 300, kCardGap = 160, kOpenCards = 900, kThink = 600;
// Result codes for the client, used alike for hands, pots and the state after a reconnect.
constexpr int kWon = 2, kLost = 3;
constexpr int kLeastBuyIn = 20, kMostBuyIn = 220;  // antes

// The amounts to choose from for auto play, in antes. The last choice for the gold to keep is to stay seated.
constexpr int kAutoBuyIns[] = {50, 100, 150, 200}, kAutoKeeps[] = {20, 40, 60, 0};
// The least sum of two ranks that a careful, a balanced and a bold player go on with. Pairs and two high cards are
// always good enough, and no other cards reach 25.
constexpr int kLeastSums[] = {25, 20, 17};

// Returns the value that belongs to a button of a group. An unknown button counts as the group's first one.
template <size_t Count>
int ValueOf(const int (&values)[Count], int button, BTN_IDX_03 first) {
    // The subtraction becomes unsigned, so a button below the group's first one turns into a huge
    // number and fails the same test as one that is too high. With four values, choices 0 to 3 are
    // accepted.
    const size_t choice = button - static_cast<int>(first);
    return values[choice < Count ? choice : 0];
}

List<stCARD> OnWire(const std::vector<int>& cards) {
    List<stCARD> all;
    for (const int card : cards) all.push_back(CardOf(card));
    return all;
}
// Placeholders for cards that only their owner may see.
List<stCARD> FaceDown() { return {{53, 1}, {53, 1}}; }

// Describes a button with the amount it stands for. In spite of the name it also makes disabled
// buttons, if `on` is false.
stBUTTONSET Enabled(BTN_IDX_03 button, int64_t money = 0, bool on = true) {
    return {.nINDEX = button, .nSTATE = on ? BTN_STATE::BTN_ENABLE : BTN_STATE::BTN_DISABLE, .stMONEY = money};
}

}  // namespace

// Fills the chairs with opponents but keeps one free. In a tournament the player gets this chair
// and everybody starts with the same buy-in; otherwise the player begins as a watcher and has to
// buy in. The opponents' money grows with the chair number: 40 antes at chair 0, 65 at chair 1, 90
// at chair 2.
HoldemRoom::HoldemRoom(PracticeServer& server, Player& player, const S_CONNECT_INFO<38>& info)
    : TournamentTable(server, player, info, kChairs + 1, 2) {
    // Copied first, because the loop below overwrites the front place with an opponent.
    const Person own = people_.front();
    constexpr int kFree = 3;
    for (int chair = 0, place = 0; chair < kChairs; ++chair)
        people_[chair] = chair == kFree ? Person{} : Other(place++, (40 + 25 * chair) * ante_);
    ownSeat_ = IsTournament() ? kFree : kWatcher;
    people_[ownSeat_] = own;
    if (IsTournament())
        for (int chair = 0; chair < kChairs; ++chair) people_[chair].money = BuyIn();
}

// True only while the player can still win the hand: seated, dealt in and not folded. A player who
// sat down during a running hand, or has folded, may therefore stand up or change tables at once.
bool HoldemRoom::InHand() const {
    return hand_ && IsSeated() && hand_->chairs[ownSeat_].plays && !hand_->chairs[ownSeat_].folded;
}

void HoldemRoom::EnterRoom() {
    Send(R_INTOROOMOK<38>{.nROOMIDX = 1,
                          .nNO = room_,
                          .nMAXUSER = kChairs,
                          .nCURCNT = kChairs,
                          .nSERIAL = Serial(ownSeat_),
                          .nRULE1 = rule_,
                          .stMIN_BETMONEY = ante_});
}

// Describes a seat as the client should see it now. The messages about seat changes call it once
// before and once after the change, so its result has to depend on the current state alone.
CHAIR<38> HoldemRoom::ChairOf(int seat) const {
    const Person& person = people_[seat];
    CHAIR<38> chair;
    if (person.id.empty()) {
        chair.stUSER.nSERIAL = kNoSeat;
        return chair;
    }
    chair.stUSER = User(seat);
    chair.stPHOTO = {.nCONN = 1, .szPHOTO = seat == ownSeat_ ? player_.photo : PhotoOf(person.id)};
    chair.nSEX = person.sex;
    // During a hand the money in people_ is out of date, so the stack counts for everybody who was
    // dealt in. The watcher's place has no entry in the hand, hence the range check.
    chair.stMONEY = hand_ && seat < kChairs && hand_->chairs[seat].plays ? hand_->chairs[seat].stack : person.money;
    chair.nSTATE = hand_ && seat < kChairs && hand_->chairs[seat].plays ? USERSTATE::US_PLAY : USERSTATE::US_SIT;
    chair.nEXIT = seat == ownSeat_ && leaving_;
    chair.nSTANDUP = seat == ownSeat_ && standing_;
    chair.nHIDDEN = IsGathering();
    return chair;
}

void HoldemRoom::SendChairs() {
    R_CHAIRSTATE<38> chairs;
    for (int chair = 0; chair < kChairs; ++chair) chairs.lCHAIRS.push_back(ChairOf(chair));
    auto& dealer = chairs.lCHAIRS.emplace_back();
    dealer.stUSER = {kNoSeat, "NPC_DEALER"};
    dealer.nSTATE = 99;
    Send(chairs);
}

void HoldemRoom::SendStep(GAME_STEP_03 step, int ms) {
    step_ = step;
    Send(R_GAMESTEP<38>{.nSTEP = step, .nSTEPTIME = ms});
}

void HoldemRoom::Receive(int id, ByteBuffer& body) {
    switch (id) {
        case S_GAMESYNC<38>::id:
            // This step is the client's word that the player has looked at the cards. It ends the
            // wait in Peek and is no request for the state of the table.
            if (Parse<S_GAMESYNC<38>>(body).nSTEP == IS_2CARD_CHECK_WAIT) {
                peeked_ = true;
                return Wake();
            }
            SendChairs();
            // The chairs are sent for every sync, but the state of the hand and the start of the
            // course only once per connection. Dropped clears the flag, so a returning client gets
            // everything again.
            if (entered_) return;
            entered_ = true;
            SendState();
            Send(R_BUTTONSET<38>{
                .lBTNS = {
                    {.nINDEX = BTN_HELP, .nSTATE = BTN_STATE::BTN_ENABLE, .szMSG = server_.WebAddress("/news.html")}}});
            return Start();
        case S_REQ_BUYIN_INFO<38>::id:
            return SendBuyIn(Parse<S_REQ_BUYIN_INFO<38>>(body).nSIT_NO);
        case S_38_REQ_BUYINSET::id:
            return SitDown(Parse<S_38_REQ_BUYINSET>(body));
        case S_REQ_STANDUP<38>::id:
            if (!IsSeated()) return;
            if (IsTournament())
                return Send(R_STANDUPERR<38>{Translated(player_, "You can't stand up in a tournament.")});
            leaving_ = false;  // the latest request counts
            // Outside a hand there is nothing to wait for. In a hand the request is only booked, a
            // second one cancels it, and Turn carries it out by folding first.
            if (!InHand()) return StandUp();
            standing_ = !standing_;
            Send(R_STANDUPBOOKING<38>{User(ownSeat_), standing_});
            return Wake();
        case S_BETTING<38>::id: {
            const auto bet = Parse<S_BETTING<38>>(body);
            // A bet that arrives outside the player's own turn is ignored. Turn picks up the
            // stored one after Wake.
            if (InHand() && hand_->turn == ownSeat_)
                asked_ = {static_cast<BTN_IDX_03>(bet.nBTNIDX.value), bet.stBETMONEY};
            return Wake();
        }
        case S_BET_BOOKING<38>::id: {
            const auto wanted = static_cast<BTN_IDX_03>(Parse<S_BET_BOOKING<38>>(body).nBTNIDX.value);
            if (!InHand() || hand_->turn < 0 || hand_->turn == ownSeat_) return;
            // Choosing the booked button again takes the booking back, and choosing another one
            // replaces it. The price of a call is kept with it, so that ReviewBooking can notice a
            // raise.
            const bool on = booked_ != wanted;
            booked_ = on ? wanted : BTN_MAX;
            bookedAt_ = hand_->CallOf(ownSeat_);
            return Send(R_BET_BOOKING<38>{static_cast<int>(wanted), on});
        }
        case S_REQ_SENDTO_TIP<38>::id:
            // At least one ante must remain after the tip, both in the seat's money and in the
            // stack of a running hand.
            if (!IsSeated() || people_[ownSeat_].money < 2 * ante_ ||
                (hand_ && hand_->chairs[ownSeat_].stack < 2 * ante_))
                return;
            // The tip is taken from both amounts. CountOwnHand compares them, so a tip taken from
            // the stack alone would count as a loss in the hand.
            people_[ownSeat_].money -= ante_;
            if (hand_) hand_->chairs[ownSeat_].stack -= ante_;
            return Send(R_SENDTO_TIP<38>{.stUSER = User(ownSeat_),
                                         .nTIME = 800,
                                         .stMONEY = ChairOf(ownSeat_).stMONEY,
                                         .stTIP = ante_,
                                         .szTIP_MSG = Translated(player_, "Thank you!")});
        case S_38_REQ_AUTOINFO::id: {
            R_38_AUTOINFO info;
            for (int i = 0; i < 3; ++i) {
                info.lBTNS.push_back(
                    Enabled(BTN_IDX_03(static_cast<int>(BTN_AUTO_BUYIN_1) + i), kAutoBuyIns[i] * ante_));
                info.lBTNS.push_back(Enabled(BTN_IDX_03(static_cast<int>(BTN_AUTO_KEEP_1) + i), kAutoKeeps[i] * ante_));
            }
            return Send(info);
        }
        case S_REQ_AUTOSET<38>::id:
            auto_ = Parse<S_REQ_AUTOSET<38>>(body);
            Send(R_AUTOSET<38>{.nISAUTO = IsAuto()});
            // If Turn is waiting for the player, it wakes up, sees that auto play is on, and lets
            // Decide choose at once.
            return Wake();
        case S_38_REQ_MOVEROOM::id:
            return Move();
        case S_OUTTOSESSIONROOM<38>::id:
            // The latest wish counts: leaving replaces a booked standing up, just as a request to
            // stand up clears leaving_.
            standing_ = false;
            if (!IsSeated()) return Leave();  // a watcher leaves at once, even if leaving is already booked
            return TournamentTable::Receive(id, body);
        default:
            return TournamentTable::Receive(id, body);
    }
}

// The hand itself is kept, so that Course can go on with it when the client is back. Only the
// greeting has to be repeated.
void HoldemRoom::Dropped() {
    entered_ = false;
    TournamentTable::Dropped();
}

// The order matters. PayOut first moves decided winnings to the stack, StandUp then returns the
// stack to the player's gold, and only after that the base class ends the visit.
void HoldemRoom::Leave() {
    if (InHand()) PayOut();
    if (IsSeated() && !IsTournament()) StandUp();
    TournamentTable::Leave();
}

bool HoldemRoom::MaySitDown(int chair) const {
    return !IsSeated() && !IsTournament() && chair >= 0 && chair < kChairs && IsFree(chair);
}

void HoldemRoom::SendBuyIn(int chair) {
    if (!MaySitDown(chair) || server_.Granted("refuse seat"))
        return Send(R_SITERR<38>{Translated(player_, "Somebody has just taken this seat."), 3});
    Send(R_BUYININFO<38>{.nSIT_NO = chair,
                         .stMONEY = player_.money,
                         .stMIN_BUYIN = kLeastBuyIn * ante_,
                         .stMAX_BUYIN = kMostBuyIn * ante_,
                         .nBUYIN_PER = buyInPer_,
                         .nAUTOBUYIN = autoBuyIn_ > 0});
}

// Moves the player from the watcher's place to a chair and the buy-in from the player's gold to
// the seat. The money goes into people_, which BeginHand reads, so a player who sits down during a
// hand joins in the next one.
void HoldemRoom::SitDown(const S_38_REQ_BUYINSET& wanted) {
    const int chair = wanted.nSIT_NO;
    const int64_t money = wanted.stBUYINMONEY;
    // Everything is checked again, because the client's answer may come late or differ from the
    // offer. With an ante of 10 the buy-in must be between 200 and 2200, and no more than the
    // player owns.
    if (!MaySitDown(chair) || money < kLeastBuyIn * ante_ || money > std::min(player_.money, kMostBuyIn * ante_))
        return Send(R_SITERR<38>{Translated(player_, "You can't sit down here."), 3});
    buyInPer_ = wanted.nBUYIN_PER;
    // The amount doubles as the switch: 0 means no automatic refill, any other value is the level
    // that Refill fills up to.
    autoBuyIn_ = wanted.nAUTOBUYIN == 1 ? money : 0;
    player_.money -= money;
    // The old state has to be taken before the person moves, and the new one after ownSeat_ is
    // set, since ChairOf reads both.
    R_CHAIRMOD<38> change{.nNEXTSTATE = USERSTATE::US_SIT, .stFROM = ChairOf(kWatcher)};
    people_[chair] = std::exchange(people_[kWatcher], {});
    people_[chair].money = money;
    ownSeat_ = chair;
    change.stTO = ChairOf(chair);
    Send(change);
    Send(R_38_BUYIN{User(chair), money});
    Wake();
}

// The result of a hand is the stack minus the money at its start. It must be called before either
// is overwritten, as both EndHand and StandUp do.
void HoldemRoom::CountOwnHand() {
    if (CountsHand()) Played(hand_->chairs[ownSeat_].stack - people_[ownSeat_].money);
}

// Turns the player into a watcher again, even in the middle of a hand. The cards are folded and
// the stack goes back to the player's gold, but what is already bet stays in the hand. Winnings
// still waiting in `won` aren't included, which is why Leave calls PayOut before.
void HoldemRoom::StandUp() {
    standing_ = false;
    if (IsAuto()) {
        auto_.nAUTOSTATE = 0;
        // Sent before the seat is empty, otherwise the client would go on turning over the player's cards by itself.
        Send(R_AUTOSET<38>{});
    }
    if (hand_) hand_->Fold(ownSeat_);
    CountOwnHand();
    if (!IsTournament()) player_.money += ChairOf(ownSeat_).stMONEY;  // the buy-in of a tournament stays in the game
    R_CHAIRMOD<38> change{.nNEXTSTATE = USERSTATE::US_OBSERVER, .stFROM = ChairOf(ownSeat_)};
    // Cleared only after the stack has been credited and the old chair described. Without this,
    // EndHand would write the stack to the empty chair, and the later messages of this hand would
    // still list the player.
    if (hand_) {
        hand_->chairs[ownSeat_].stack = 0;
        hand_->chairs[ownSeat_].plays = false;
    }
    ForgetWinner(ownSeat_);
    people_[kWatcher] = std::exchange(people_[ownSeat_], {});
    people_[kWatcher].money = settled_ = player_.money;
    ownSeat_ = kWatcher;
    change.stTO = ChairOf(kWatcher);
    Send(change);
    TellIfAway();
}

// Empties a chair. An opponent's money simply vanishes, but the player's own seat goes through
// StandUp, so that the gold comes back.
void HoldemRoom::PutOut(int seat) {
    if (seat == ownSeat_) return StandUp();
    R_CHAIRMOD<38> change{.nNEXTSTATE = USERSTATE::US_NONE, .stFROM = ChairOf(seat)};
    people_[seat] = {};
    change.stTO = ChairOf(seat);
    Send(change);
}

// Sends the player to the next table, on a new connection. A refusal also removes the client's loading circle.
void HoldemRoom::Move() {
    const auto refuse = [this](const char* why) {
        Send(R_MESSAGE<38>{.szMSG = Translated(player_, why), .nTYPE = 1, .nCLOSESEC = 3});
    };
    if (IsTournament()) return refuse("You can't change tables in a tournament.");
    if (InHand()) return refuse("You can change tables after this hand.");
    // Returns the stack to the player's gold before this table stops.
    if (IsSeated()) StandUp();
    gone_ = true;
    Stop();
    Send(R_38_MOVEOK{.nRECONNECT = 1,
                     .szIP = "127.0.0.1",
                     .nPORT = server_.RoomPort("38"),
                     .nROOMNO = room_ + 1,
                     .stUSER_ANTE = ante_});
}

// Plays hand after hand until the player leaves. If a hand already exists, the course was broken
// off by a lost connection, and Play continues that hand instead of preparing a new one.
asio::awaitable<void> HoldemRoom::Course() {
    while (true) {
        if (!hand_) {
            const bool left = co_await BetweenHands();
            if (left) co_return;
            co_await Pause(500);
            if (leaving_) co_return Leave();
            co_await ChangeGuests(IsSeated() && !IsTournament());
            co_await ShowJackpot();
            BeginHand();
        }
        co_await Play();
    }
}

// Takes the stacks from people_ and resets whatever belongs to a single hand. An empty chair
// counts as a stack of 0, so that the positions in `stacks` stay equal to the chair numbers.
void HoldemRoom::BeginHand() {
    std::vector<int64_t> stacks;
    for (int chair = 0; chair < kChairs; ++chair) {
        Person& person = people_[chair];
        // Opponents at an ordinary table never run dry: with less than 10 antes they buy in again
        // for 100. In a tournament they have to go on with what they have.
        if (chair != ownSeat_ && !person.id.empty() && !IsTournament() && person.money < 10 * ante_) {
            person.money = 100 * ante_;
            Send(R_38_BUYIN{User(chair), person.money});
        }
        stacks.push_back(person.id.empty() ? 0 : person.money);
    }
    // The button moves to the next lower chair, and from chair 0 to the highest one. Adding
    // kChairs keeps the remainder from getting negative. The hand may choose another chair, so the
    // result is read back below.
    button_ = (button_ + kChairs - 1) % kChairs;
    hand_ = std::make_unique<HoldemHand>(stacks, button_, Ante(), random_);
    button_ = hand_->button;
    // Forces the same action on everybody for this hand, for Decide to apply. The first granted
    // wish wins, and BTN_MAX means that each player decides freely.
    allDo_ = server_.Granted("everybody folds") ? BTN_FOLD
             : server_.Granted("all in")        ? BTN_RAISE_ALLIN
             : server_.Granted("split pot")     ? BTN_CALL
                                                : BTN_MAX;
    if (allDo_ == BTN_CALL) hand_->SetBoard({1, 13, 12, 11, 10});
    stage_ = Stage::kBlinds;
    round_ = 0;
    booked_ = BTN_MAX;
    peeked_ = false;
}

// Most stages set the next one before they wait, so that the hand continues there after a lost connection.
asio::awaitable<void> HoldemRoom::Play() {
    // One step for the end of each betting round, indexed by round_: before the board, then after
    // three, four and five open cards.
    constexpr GAME_STEP_03 kGathered[] = {IS_BET_1ST_END, IS_BET_2ND_END, IS_BET_3RD_END, IS_BET_4TH_END};
    while (hand_) {
        switch (stage_) {
            using enum Stage;
            case kBlinds: {
                stage_ = kGatherBlinds;
                hand_->Blinds();
                SendStep(IS_START_WAIT);
                R_38_STARTPLAYER players;
                for (int chair = 0; chair < kChairs; ++chair)
                    if (hand_->chairs[chair].plays) players.lUSER.push_back(User(chair));
                Send(players);
                Send(R_CURRENTSUN<38>{.stUSER = User(hand_->button)});
                SendBlinds();
                co_await Pause(2 * kChips + 600);
                break;
            }
            case kGatherBlinds:
                stage_ = kDeal;
                hand_->Gather();
                SendStep(IS_BLIND_END, kChips);
                co_await Pause(kChips + 200);
                break;
            case kDeal:
                stage_ = kPeek;
                SendDeal();
                // The pause grows with the number of players. For five it is 300 + 5 * 160 + 300 =
                // 1400 ms.
                co_await Pause(kCardMove + kCardGap * static_cast<int>(hand_->Left()) + 300);
                break;
            case kPeek:
                stage_ = kBet;
                SendStep(IS_2CARD_CHECK);
                co_await Peek();
                break;
            case kBet:
                // This stage repeats, one action at a time, until nobody has to act. If the turn
                // is already negative after cards were opened, the loop goes straight on to
                // gathering and the next cards. After a lost connection the same player is simply
                // asked again.
                if (hand_->turn < 0) {
                    stage_ = kGather;
                    break;
                }
                co_await Turn();
                break;
            case kGather: {
                hand_->Gather();
                EndBooking();
                // With one player left the hand is won without a showdown. Otherwise the fifth
                // open card decides between showing the hands and opening more cards.
                const bool over = hand_->Left() < 2, last = hand_->shown == 5;
                stage_ = over ? kWin : last ? kShow : kOpen;
                SendStep(kGathered[round_++], kChips);
                co_await Pause(kChips + 300);
                break;
            }
            case kOpen:
                stage_ = kBet;
                hand_->Open();
                SendBoard(true);
                co_await Pause(kOpenCards + 700);
                // Sent after the pause, so that the name of the player's hand doesn't give away
                // the new cards while they are still being turned over.
                SendOwnHand();
                break;
            case kShow:
                stage_ = kWin;
                SendShowdown();
                co_await Pause(1800);
                break;
            case kWin:
                stage_ = kPay;
                // The four stages from here need this order: SendPot marks the winners of the main
                // pot, and SendWinners for the side pots relies on these marks. Without side pots
                // both return 0 and send nothing.
                co_await Pause(SendWinners(false));
                break;
            case kPay:
                stage_ = kWinSide;
                co_await Pause(SendPot(false));
                break;
            case kWinSide:
                stage_ = kPaySide;
                co_await Pause(SendWinners(true));
                break;
            case kPaySide:
                stage_ = kJackpot;
                co_await Pause(SendPot(true));
                break;
            case kJackpot:
                stage_ = kLast;
                co_await Pause(HandWon(Winners()));
                break;
            case kLast:
                stage_ = kEnd;
                SendLast();
                co_await Pause(2500);
                break;
            case kEnd:
                // Destroys the hand, which ends the loop. No next stage is needed, because Course
                // begins a new hand if the connection is lost from here on.
                EndHand();
                co_await Pause(1000);
                SendStep(IS_STOP_WAIT);
                break;
        }
    }
}

// Settles the stacks, then decides whether the player stays: refill the seat, stand up, or offer a
// new buy-in. The result is counted before the money in people_ is replaced, and everything that
// needs the hand comes before its reset.
void HoldemRoom::EndHand() {
    const bool played = CountsHand();
    CountOwnHand();
    for (int chair = 0; chair < kChairs; ++chair)
        if (hand_->chairs[chair].plays) people_[chair].money = hand_->chairs[chair].stack;
    hand_.reset();
    SendStep(IS_GAME_END);
    HandOver();
    if (!IsSeated() || IsTournament()) return;
    // Set before the refill is considered, so that a player who reached the limit leaves the seat
    // instead of buying more.
    if (played && IsDownToKeep()) standing_ = true;
    const int64_t refill = Refill();
    // Refills only below the least buy-in of 20 antes. Even the largest choice for auto play, 200
    // antes, then stays under the limit of 220. If the player's gold doesn't cover the refill in
    // full, nothing is added.
    if (refill > 0 && !IsLeavingSeat() && people_[ownSeat_].money < kLeastBuyIn * ante_ && player_.money >= refill) {
        player_.money -= refill;
        people_[ownSeat_].money += refill;
        return Send(R_38_BUYIN{User(ownSeat_), people_[ownSeat_].money});
    }
    // StandUp changes ownSeat_, but the offer below is for the chair the player had.
    const int chair = ownSeat_;
    const bool broke = people_[chair].money < ante_, wanted = standing_ || server_.Granted("stand up");
    if (broke || wanted) StandUp();
    // The offer is only for players who lost everything without wanting to go. Somebody with a
    // small rest of at least one ante just keeps the seat.
    if (!broke || wanted || leaving_) return;
    if (player_.money < kLeastBuyIn * ante_) return Send(R_GAMEMESSAGE<38>{.nREQ_GOSHAP = 1});
    Say("You've lost your buy-in. Buy in again to keep playing.");
    SendBuyIn(chair);
}

// Whether auto play has reached the amount to stop at. A choice of 0 never stops. With 40 antes
// chosen, a seat with exactly 40 antes is already given up.
bool HoldemRoom::IsDownToKeep() const {
    const int keep = ValueOf(kAutoKeeps, auto_.nKEEP_IDX, BTN_AUTO_KEEP_1);
    return IsAuto() && keep > 0 && people_[ownSeat_].money <= keep * ante_;
}

// The two modes differ. A normal refill restores the first buy-in: after buying in for 100 antes,
// a rest of 15 gives 85. Auto play adds the whole chosen amount, so 50 on top of 15 makes 65.
int64_t HoldemRoom::Refill() const {
    if (!IsAuto()) return autoBuyIn_ > 0 ? autoBuyIn_ - people_[ownSeat_].money : 0;
    return ValueOf(kAutoBuyIns, auto_.nBUYIN_IDX, BTN_AUTO_BUYIN_1) * ante_;
}

void HoldemRoom::SendBlinds() {
    R_38_BLINDBET blinds{.nSTEP = IS_BLIND_BETTING, .nMOVETIME = kChips, .nBBDELAY = kChips};
    for (const int chair : {hand_->small, hand_->big}) {
        const auto& who = hand_->chairs[chair];
        blinds.lBLINDBET.push_back({User(chair), who.stack, 0, who.front, static_cast<int>(BTN_MAX)});
    }
    Send(blinds);
}

// Deals to everybody in the hand, but sends real cards only for the player's own chair. The
// opponents' cards must not reach the client before the showdown.
void HoldemRoom::SendDeal() {
    step_ = IS_DIVIDE;
    R_38_DIVIDE deal{.nSTEP = IS_DIVIDE};
    for (int chair = 0; chair < kChairs; ++chair) {
        const auto& who = hand_->chairs[chair];
        if (!who.plays) continue;
        deal.lUSERS.push_back({.stUSER = User(chair),
                               .nMOVE_TIME = kCardMove,
                               .nDELAY_TIME = kCardGap,
                               .lCARDS = chair == ownSeat_ ? OnWire(who.cards) : FaceDown()});
        if (chair == ownSeat_ && HoldemRank(who.cards[0]) == HoldemRank(who.cards[1])) deal.lUSERS.back().nJOKBO1 = 1;
    }
    Send(deal);
    SendOwnHand();
}

// Gives the player time to look at the cards.
asio::awaitable<void> HoldemRoom::Peek() {
    constexpr int kLongest = 8000;
    // Waits for the client's sign, at the longest until this time. Await also returns on Wake, so
    // the loop checks all its conditions again each time. A player who only watches or is about to
    // leave isn't waited for.
    const auto until = Clock::now() + server_.Hurried(kLongest);
    while (InHand() && !peeked_ && !IsLeavingSeat() && Clock::now() < until) co_await Await(until);
    for (int chair = 0; chair < kChairs; ++chair)
        if (hand_->chairs[chair].plays) Send(R_CHECKOK<38>{IS_2CARD_CHECK_WAIT, User(chair)});
    co_await Pause(InHand() ? 1400 : 500);
}

// Tells the client whose turn it is, along with the price of a call and the range of the raise
// slider.
void HoldemRoom::SendTurn() {
    const int chair = hand_->turn;
    const auto& who = hand_->chairs[chair];
    const int64_t call = hand_->ToCall();
    R_38_CURRENTTURN turn{
        .nSTEP = step_, .stUSER = User(chair), .nTIME = server_.options.turnTime, .stCALL_MONEY = call};
    turn.lBTNS = {Enabled(BTN_FOLD), Enabled(call > 0 ? BTN_CALL : BTN_CHECK, call),
                  Enabled(BTN_RAISE, 0, who.stack > call)};
    constexpr int64_t kMostCells = 60;  // steps of the raise slider; the last one is always all in
    // The slider moves in steps of one ante, or of two if the stack is over 60 antes.
    const int64_t least = hand_->LeastRaise(), cell = who.stack > kMostCells * Ante() ? 2 * Ante() : Ante();
    // Rounded up, so that the last step covers the rest of the stack. With an ante of 10, a stack
    // of 990 and a least raise of 40, the step is 20 and 950 / 20 gives 48 steps. A stack below
    // the least raise still gets one step.
    const int64_t cells = std::clamp<int64_t>((who.stack - least + cell - 1) / cell, 1, kMostCells);
    turn.stRAISE = {.stBUYIN_MONEY = who.stack,
                    .stRAISE_MONEY = least,
                    .nGAGE_CELL_COUNT = static_cast<int>(cells),
                    .stGAGE_CELL_MONEY = cell};
    turn.stRAISE.lBTN = {Enabled(BTN_RAISE_ALLIN)};
    constexpr std::pair<BTN_IDX_03, int> kFactors[] = {
        {BTN_RAISE_POT, 1}, {BTN_RAISE_POTX5, 5}, {BTN_RAISE_POTX10, 10}, {BTN_RAISE_POTX20, 20}};
    for (const auto& [button, factor] : kFactors) {
        // The multiples of the pot raise are always listed, but enabled only from the least raise
        // up to the whole stack.
        const int64_t money = factor * hand_->PotRaise();
        turn.stRAISE.lBTN.push_back(Enabled(button, money, money >= least && money <= who.stack));
    }
    Send(turn);
}

// Cancels a booked check or call if the price of a call has changed.
void HoldemRoom::ReviewBooking() {
    // The other bookings hold at any price. A call booked at 20 is dropped when a raise makes it
    // 60, so the player never pays more than was agreed to.
    const bool priced = booked_ == BTN_CHECK || booked_ == BTN_CALL;
    if (!priced || !InHand() || hand_->CallOf(ownSeat_) == bookedAt_) return;
    Send(R_BET_BOOKING<38>{static_cast<int>(std::exchange(booked_, BTN_MAX)), 0});
}

// Shows what the player may decide before it is the player's turn.
void HoldemRoom::SendBooking() {
    // A player who is all in has nothing left to decide.
    if (!InHand() || hand_->chairs[ownSeat_].stack == 0) return;
    ReviewBooking();
    const int64_t call = hand_->CallOf(ownSeat_);
    Send(
        R_38_BETBUTTON{{Enabled(BTN_CHECKFOLD), Enabled(call > 0 ? BTN_CALL : BTN_CHECK, call), Enabled(BTN_ANYCALL)}});
    if (booked_ != BTN_MAX) Send(R_BET_BOOKING<38>{static_cast<int>(booked_), 1});
}

// Forgets the action that the player has chosen in advance, because it counts only for one betting round.
void HoldemRoom::EndBooking() {
    booked_ = BTN_MAX;
    if (InHand())
        Send(R_38_BETBUTTON{
            {Enabled(BTN_CHECKFOLD, 0, false), Enabled(BTN_CHECK, 0, false), Enabled(BTN_ANYCALL, 0, false)}});
}

// Gets one action, from Decide, from a booking or from the client, and plays it. If the time runs
// out, the default remains: check if that's free, otherwise fold.
asio::awaitable<void> HoldemRoom::Turn() {
    const int chair = hand_->turn;
    const bool own = chair == ownSeat_;
    ReviewBooking();
    SendTurn();
    bool missed = false;
    std::pair<BTN_IDX_03, int64_t> action{BTN_CHECKFOLD, 0};
    if (!own || (IsAuto() && !IsLeavingSeat())) {
        if (!own) SendBooking();
        action = Decide(chair);
        // Between 300 and 899 ms, or a third of that if the player isn't waiting for the outcome.
        const int thinks = kThink / 2 + static_cast<int>(random_() % kThink);
        // The computer decides faster if the player isn't in the hand, or is leaving.
        co_await Pause(InHand() && !IsLeavingSeat() ? thinks : thinks / 3);
    } else if (booked_ != BTN_MAX) {
        // A booking is used up by one action, so the next turn asks again.
        action.first = std::exchange(booked_, BTN_MAX);
        co_await Pause(300);
    } else {
        const auto until = Clock::now() + std::chrono::milliseconds(server_.options.turnTime);
        // Forgets an earlier bet, which would otherwise answer this turn at once.
        asked_.reset();
        while (!asked_ && !IsAuto() && !IsLeavingSeat() && hand_->turn == chair && Clock::now() < until)
            co_await Await(until);
        if (asked_)
            action = *asked_;
        else if (IsAuto() && hand_->turn == chair)
            action = Decide(chair);
        missed = !asked_ && Clock::now() >= until;
    }
    // Act plays for whoever has the turn. If the turn moved on during the wait, for example
    // because the player left the seat, the action would hit somebody else.
    if (hand_->turn != chair) co_return;
    if (own && !IsTournament() && LosesSeat(missed)) standing_ = true;
    const bool goes = own && IsLeavingSeat();
    // Whoever is leaving folds, whatever was chosen or booked. The seat is given up only after the
    // fold has been shown.
    if (goes) action.first = BTN_FOLD;
    SendBet(chair, hand_->Act(action.first, action.second));
    co_await Pause(hand_->chairs[chair].folded ? 250 : kChips + 150);
    if (!goes || ownSeat_ != chair) co_return;  // the player may have stood up meanwhile
    if (leaving_) co_return Leave();
    if (standing_) StandUp();
}

// Rates a player's cards: 0 is weak, 1 middling.
int HoldemRoom::Worth(int chair) const {
    // Once cards are open, the hand itself rates them together with the board. The rules below
    // cover only the two cards in hand, where 2 stands for good cards.
    if (hand_->shown > 0) return hand_->Worth(chair);
    const auto& cards = hand_->chairs[chair].cards;
    const int first = HoldemRank(cards[0]), second = HoldemRank(cards[1]);
    constexpr int kJack = 11;
    if (first == second || std::min(first, second) >= kJack) return 2;
    // Only the player's auto play has a style; all opponents play the balanced one. Ranks 12 and 8
    // add up to 20, which is middling for a balanced or bold player but weak for a careful one.
    const int style = chair == ownSeat_ ? auto_.nSTYLE_IDX.value : static_cast<int>(BTN_AUTO_STYLE_2);
    return first + second >= ValueOf(kLeastSums, style, BTN_AUTO_STYLE_1);
}

// Whether the player whose turn it is folds cards of this worth.
bool HoldemRoom::Folds(int worth) {
    const int64_t call = hand_->ToCall();
    // Nobody folds when checking is free, and good cards never fold.
    if (call == 0 || worth > 1) return false;
    // The fewer players are left, the less often a middling hand folds to a large bet.
    if (hand_->shown == 0) return worth == 0 || (hand_->IsDear(hand_->turn) && random_() % hand_->Left() > 0);
    // If weak hands never called, the smallest bet would win every pot.
    if (worth == 0) return 4 * call > hand_->pot || random_() % 2 > 0;
    // A middling hand accepts up to a third of the pot. With 300 in the pot it always goes on for
    // 100, but folds to 110 three times out of four.
    return 3 * call > hand_->pot && random_() % 4 > 0;
}

std::pair<BTN_IDX_03, int64_t> HoldemRoom::Decide(int chair) {
    const auto& who = hand_->chairs[chair];
    const int64_t call = hand_->ToCall();
    // Opponents fold even if they could check, so the player wins the hand. The player's own auto
    // play folds only to a bet, otherwise nobody might be left to win.
    if (allDo_ == BTN_FOLD) return {call > 0 || chair != ownSeat_ ? BTN_FOLD : BTN_CHECK, 0};
    if (allDo_ != BTN_MAX) return {allDo_, who.stack};
    const int worth = Worth(chair);
    if (worth == 0 && chair == ownSeat_) return {BTN_CHECKFOLD, 0};  // auto play doesn't bluff with the player's gold
    if (Folds(worth)) return {BTN_FOLD, 0};
    // Nobody raises twice in a row, and a hand is raised no more often than it is worth. This
    // keeps two computer players from raising each other without end.
    const bool raised = who.last >= BTN_RAISE && who.last <= BTN_RAISE_OK;
    // The chance of a raise. Before the board it is 10, 35 or 60 percent for a worth of 0, 1 or 2;
    // later it is 10 percent up to a worth of 1, and 40 for 2. The lowest one makes opponents
    // bluff now and then.
    const int percent = hand_->shown == 0 ? 10 + 25 * worth : std::max(10, 30 * worth - 20);
    if (!raised && hand_->timesRaised <= worth && who.stack > call && hand_->Able() > 1 &&
        static_cast<int>(random_() % 100) < percent) {
        // Adds up to the size of the pot in whole antes: with 12 antes in the pot, between 0 and
        // 12. The added 1 includes the upper end and avoids a division by zero for a tiny pot.
        const int64_t more = static_cast<int64_t>(random_()) % (hand_->pot / Ante() + 1);
        const int64_t money = hand_->LeastRaise() + more * Ante();
        if (worth > 1 || money < who.stack) return {BTN_RAISE_OK, money};  // only good cards raise all in
    }
    return {call > 0 ? BTN_CALL : BTN_CHECK, 0};
}

// Must follow Act, because it reports the stack, the bet and the last button as they are after the
// action. `money` is what Act returned for it.
void HoldemRoom::SendBet(int chair, int64_t money) {
    const auto& who = hand_->chairs[chair];
    Send(R_BETTING<38>{.stUSER = User(chair),
                       .nBTNIDX = who.last,
                       .nISDIE = who.folded,
                       .stMONEY = who.stack,
                       .nMOVETIME = kChips,
                       .stBETMONEY = money,
                       .stTOTALBETMONEY = who.front,
                       .stVOICETYPE = {people_[chair].sex, 0}});
    if (who.folded) Send(R_GIVEUP<38>{.stUSER = User(chair)});
}

void HoldemRoom::SendBoard(bool opens) {
    constexpr GAME_STEP_03 kOpens[] = {IS_OPEN_COM_CARD, IS_OPEN_TURN_CARD, IS_OPEN_RIVER_CARD};
    if (hand_->shown == 0) return;
    // Three, four or five open cards give index 0, 1 or 2.
    if (opens) step_ = kOpens[hand_->shown - 3];
    // Cards from this position on are marked in the message. That is all three at first, then only
    // the newest: position 3 for the fourth card, 4 for the fifth. Without opening, the whole
    // board is marked.
    const size_t before = !opens || hand_->shown == 3 ? 0 : hand_->shown - 1;
    R_38_COMCARDOPEN open{.nSTEP = step_, .nOPENTIME = kOpenCards};
    for (size_t i = 0; i < hand_->shown; ++i) open.lCARDS.push_back({i >= before, CardOf(hand_->board[i])});
    Send(open);
}

// Tells the player the name and strength of the own hand. Before the board there is only a pair or
// a high card to name; later the hand is judged with the open cards.
void HoldemRoom::SendOwnHand() {
    if (!InHand()) return;
    const auto& cards = hand_->chairs[ownSeat_].cards;
    if (hand_->shown == 0) {
        const bool pair = HoldemRank(cards[0]) == HoldemRank(cards[1]);
        const int high = std::max(HoldemRank(cards[0]), HoldemRank(cards[1]));
        return Send(R_38_JOKBONOTICE{.nISHAND = 1,
                                     .szHAND = Translated(player_, pair ? "Pocket pair" : "High card"),
                                     .nHANDLEVEL = pair ? 7 : high / 3});
    }
    const JudgedHand hand = hand_->Judge(ownSeat_);
    // The level rises by two per rank and stops at 10: rank 0 gives 1, rank 4 gives 9, and
    // everything from rank 5 on gives 10.
    Send(R_38_JOKBONOTICE{
        .nJOKBO = hand.Rank(), .nJOKBOLEVEL = std::min(10, 1 + 2 * hand.Rank()), .lJOKBOCARD = OnWire(hand.made)});
}

void HoldemRoom::SendShowdown() {
    step_ = IS_CARD_OPEN;
    // The best hand has to be known before the first one is sent. An empty strength means that
    // none has been judged yet. Equal hands are all marked as won, while somebody who wins only a
    // side pot with a lesser hand counts as lost here.
    JudgedHand best;
    for (int chair = 0; chair < kChairs; ++chair)
        if (hand_->chairs[chair].plays && !hand_->chairs[chair].folded &&
            (best.strength.empty() || hand_->Judge(chair) > best))
            best = hand_->Judge(chair);
    R_38_CARDOPEN open{.nSTEP = IS_CARD_OPEN};
    for (int chair = 0; chair < kChairs; ++chair) {
        const auto& who = hand_->chairs[chair];
        if (!who.plays || who.folded) continue;
        const JudgedHand hand = hand_->Judge(chair);
        open.lUSER.push_back({.stUSER = User(chair),
                              .nJOKBO = hand.Rank(),
                              .nWIN = hand == best ? kWon : kLost,
                              .lCARDS = OnWire(who.cards)});
    }
    Send(open);
}

// Shows the winners of the main pot or, if `side`, of the other pots. The client lights only the cards in this message,
// so the earlier winners are in it again. They come first, because the client names the hand of the last one.
int HoldemRoom::SendWinners(bool side) {
    const auto pots = hand_->Pots();
    std::set<int> added;
    // Pot 0 is the main pot, so `side` serves as the first index. Money that is merely returned
    // makes no winner, and whoever already won the main pot isn't added twice.
    for (size_t i = side; i < (side ? pots.size() : 1); ++i)
        for (const auto& [chair, money] : pots[i].shares)
            if (!side || (!pots[i].returned && !hand_->chairs[chair].wins)) added.insert(chair);
    if (added.empty()) return 0;
    std::vector<int> winners;
    for (int chair = 0; chair < kChairs; ++chair)
        if (hand_->chairs[chair].wins) winners.push_back(chair);
    winners.insert(winners.end(), added.begin(), added.end());
    SendStep(side ? IS_WIN_ANI2 : IS_WIN_ANI1);
    R_38_RESULTANI result{.nSTEP = step_};
    for (const int chair : winners) {
        auto& winner = result.lANIUSER.emplace_back();
        winner.stUSER = User(chair);
        winner.nWINLOSE = kWon;
        // Without a full board or a second player there was no showdown.
        if (hand_->shown < 5 || hand_->Left() < 2) continue;  // the winner's hand stays secret
        const JudgedHand hand = hand_->Judge(chair);
        winner.nJOKBO = hand.Rank();
        winner.lJOKBOCARD = OnWire(hand.made);
        winner.lRESULTCARD = OnWire(hand.five);
    }
    Send(result);
    return 1600;
}

// Shares out the main pot or, if `side`, all others. Returns how many milliseconds to pause afterwards.
int HoldemRoom::SendPot(bool side) {
    // Adds up the shares per chair first, so that somebody with several side pots appears once in
    // the message. It also sets the `wins` marks that SendWinners and the results depend on.
    const auto pots = hand_->Pots();
    std::map<int, int64_t> shares, returned;
    for (size_t i = side; i < (side ? pots.size() : 1); ++i)
        for (const auto& [chair, money] : pots[i].shares) {
            shares[chair] += money;
            if (pots[i].returned)
                returned[chair] += money;
            else
                hand_->chairs[chair].wins = true;
        }
    if (shares.empty()) return 0;
    step_ = side ? IS_WIN_MONEY2 : IS_WIN_MONEY1;
    R_38_RESULTINFO result{.nSTEP = step_, .stPOTMONEY = hand_->pot};
    for (const auto& [chair, money] : shares) {
        hand_->pot -= money;
        // A winner gets back at once what nobody called; other players get it at the end of the hand.
        const int64_t own = hand_->chairs[chair].wins ? returned[chair] : 0;
        // Suppose A bets 300 and B is all in with 100: the main pot is 200, and another 200 goes
        // back to A. If A won the main pot, the returned 200 goes straight to the stack. If B won,
        // it waits in A's `won` until SendLast.
        hand_->chairs[chair].won += money - own;
        hand_->chairs[chair].stack += own;
        result.lRESULT.push_back({.stUSER = User(chair),
                                  .stMONEY = hand_->chairs[chair].stack,
                                  .nWINLOSE = hand_->chairs[chair].wins ? kWon : kLost,
                                  .nMOVETIME = kChips,
                                  .stRESULTMONEY = money});
    }
    Send(result);
    return kChips + 1000;
}

// Pays what is already won, before the player leaves.
void HoldemRoom::PayOut() {
    // Before these stages nothing is decided, and after them SendLast has already paid. The
    // comparisons rely on the order in which the stages follow each other.
    if (stage_ < Stage::kWin || stage_ > Stage::kLast) return;
    // stage_ names the step that comes next, not the one being shown. While it is at most kPay,
    // the main pot is still to be shared out, and the same goes for kPaySide and the side pots.
    if (stage_ <= Stage::kPay) SendPot(false);
    if (stage_ <= Stage::kPaySide) SendPot(true);
    SendLast();
}

// Moves everything won to the stacks and shows it. The amounts are set to 0 on the way, so a
// second call pays nothing more.
void HoldemRoom::SendLast() {
    step_ = IS_LAST_ANI;
    R_38_RESULTINFO result{.nSTEP = IS_LAST_ANI};
    for (int chair = 0; chair < kChairs; ++chair) {
        auto& who = hand_->chairs[chair];
        if (!who.plays) continue;
        who.stack += who.won;
        result.lRESULT.push_back({.stUSER = User(chair),
                                  .stMONEY = who.stack,
                                  .nWINLOSE = who.wins ? kWon : kLost,
                                  .nMOVETIME = 700,
                                  .stRESULTMONEY = std::exchange(who.won, 0)});
    }
    Send(result);
}

// The winners of the main pot.
std::vector<int> HoldemRoom::Winners() const {
    const auto main = hand_->Pots().front();
    std::vector<int> winners;
    for (const auto& [chair, money] : main.shares) winners.push_back(chair);
    return winners;
}

int HoldemRoom::PayJackpot(int winner) {
    constexpr int kShow = 5000;
    auto& who = hand_->chairs[winner];
    // Only added to the winnings here. It reaches the stack in SendLast, which is the next stage.
    who.won += Jackpot();
    step_ = IS_RESULT_JACKPOT;
    Send(R_RESULTJACKPOT<38>{.nSTEP = step_,
                             .nISJACKPOT = 1,
                             .nANITIME = kShow,
                             .nMOVETIME = 700,
                             .nROLLTIME = 1000,
                             .nTO_POS = winner,
                             .stJACKPOTMONEY = Jackpot(),
                             .stRESULTTOTAL = who.won});
    return kShow + 3500;
}

// Describes the whole table to a client that has just entered or come back, so that it can show a
// hand that is already running.
void HoldemRoom::SendState() {
    SendTournament();
    SendJackpot();
    if (!hand_) return;
    Send(R_CURRENTSUN<38>{.stUSER = User(hand_->button)});
    SendBoard(false);
    R_38_GAMESTATE state{
        .nSTEP = step_, .stPOTMONEY = hand_->pot, .stSUN = User(hand_->button), .stTURN = User(hand_->turn)};
    // stage_ is one step ahead of what the client has seen. Past kDeal, the cards have been dealt;
    // past kShow, they are open, unless the others folded and the winner's cards stay hidden.
    const bool dealt = stage_ > Stage::kDeal, open = stage_ > Stage::kShow && hand_->Left() > 1;
    for (int chair = 0; chair < kChairs; ++chair) {
        const auto& who = hand_->chairs[chair];
        if (!who.plays) continue;
        auto& user = state.lUSERSTATE.emplace_back();
        user.stUSER = User(chair);
        user.nISPLAYER = 1;
        user.nGIVEUP = who.folded;
        user.nISOPEN = open && !who.folded;
        // The same rule as when dealing: opponents' cards are sent only if the showdown has opened
        // them.
        if (dealt) user.lCARDS = chair == ownSeat_ || user.nISOPEN == 1 ? OnWire(who.cards) : FaceDown();
        if (hand_->shown == 5 && !who.folded) user.nJOKBO = hand_->Judge(chair).Rank();
        user.nRESULT_STATE = who.won > 0 ? kWon : 0;
        user.stRESULTMONEY = who.won;
        user.stCURBET = {User(chair), who.stack, 0, who.front, static_cast<int>(who.last)};
    }
    Send(state);
    SendOwnHand();
}
