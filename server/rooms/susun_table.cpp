/*
 * Runs a table of Susun from the deal to the payout, with the other seats played by the server.
 * `Course` is a loop over the phases of a hand, and `step_` records how far the hand has come.
 * Together with `hand_` and `showdown_`, it lets the course start again in the middle of a hand
 * after a lost connection, so each phase must cope with being entered twice. Messages from the
 * client change the arrangement or the flags and then wake the waiting phase. The comparisons of
 * the steps rely on the order of the values in `GAME_STEP_05`.
 */
#include "server/rooms/susun_table.h"

#include <algorithm>
#include <asio/use_awaitable.hpp>
#include <numeric>

#include "protocol/room/jackpot.h"

namespace {

using enum GAME_STEP_05;
using Cards = SusunHand::Cards;

// Milliseconds that the table waits for effects of the client.
constexpr int kDeal = 3400, kReveal = 700, kSpecial = 7800;

// Returns the cards as `Arrange` does, but with the middle line and the back line swapped.
Cards Fouled(Cards cards) {
    // `Arrange` leaves the back line no weaker than the middle one, so the swap puts the stronger
    // five cards in the wrong place.
    cards = Arrange(cards);
    std::swap_ranges(cards.begin(), cards.begin() + 5, cards.begin() + 5);
    return cards;
}

// Hands that can be wished for. Diamonds have the numbers from 1 on, clubs from 14, hearts from 27, spades from 40.
const Cards kStrong{40, 52, 51, 50, 49, 48, 47, 46, 45, 44, 1, 14, 27};
// Each rank once: `(card - 1) % 13` gives 0 to 12 in order, for example 2 for card 29.
const Cards kDragon{1, 15, 29, 43, 5, 19, 33, 47, 9, 23, 37, 51, 13};
// Cards that are 13 apart have the same rank, such as 2 and 15. Card 29 is the odd one.
const Cards kSixPairs{2, 15, 5, 18, 7, 20, 9, 22, 11, 24, 13, 26, 29};
// Five, five and three cards in sequence, each line with mixed suits.
const Cards kThreeStraights{5, 19, 33, 47, 9, 2, 16, 30, 44, 6, 24, 38, 52};
const Cards kThreeFlushes{2, 4, 6, 8, 10, 16, 18, 20, 22, 24, 28, 30, 32};

}  // namespace

// The table has two to four seats: a wish for 3 gives 3, one for 9 gives 4, and anything below 2
// also gives 4.
SusunTable36::SusunTable36(PracticeServer& server, Player& player, const S_CONNECT_INFO<36>& info)
    : TournamentTable(server, player, info, info.stINFO.nMAXUSER >= 2 ? std::min<int>(info.stINFO.nMAXUSER, 4) : 4, 1),
      chairs_(Seats()) {
    // Every seat starts with the chair of the same number. `CloseUp` removes entries here and in
    // `people_` together, so the players who remain keep their chairs when their seats move up.
    std::iota(chairs_.begin(), chairs_.end(), 0);
    if (IsTournament())
        for (Person& person : people_) person.money = BuyIn();
}

void SusunTable36::Receive(int id, ByteBuffer& body) {
    // Takes over an arrangement if it consists of the player's own cards.
    const auto take = [this](const List<st36_BCARD>& sent) {
        // The cards must be the dealt ones in some order. Anything else leaves the hand as it was.
        const Cards cards = CardsOf(sent);
        if (!hand_ || !std::ranges::is_permutation(cards, hand_->hands[ownSeat_])) return false;
        hand_->hands[ownSeat_] = cards;
        return true;
    };
    switch (id) {
        case S_36_SETJOKBO::id:
            // An arrangement can be confirmed until the final cards are asked for. `Wake` lets
            // `Make` see at once that one player fewer is missing.
            if (step_ < IS_CARDINFO && take(Parse<S_36_SETJOKBO>(body).lCARDS)) Confirm(ownSeat_), Wake();
            return;
        case S_36_CARDINFO::id:
            // Only the first report counts. Even if its cards are refused, it ends the wait in
            // `AwaitCards`, and the last known order stays.
            if (step_ != IS_CARDINFO || reported_) return;
            take(Parse<S_36_CARDINFO>(body).lCARD);
            reported_ = true;
            return Wake();
        case S_REQ_AUTOSET<36>::id:
            // The client may send this because its table has opened, not to answer whether to keep auto play.
            if (!asks_) SetAuto(Parse<S_REQ_AUTOSET<36>>(body).nAUTOSTATE == 1);
            return;
        case S_REQ_AFKOFF<36>::id:
            Send(R_AFK<36>{0});
            return SetAuto(Parse<S_REQ_AFKOFF<36>>(body).nONAUTO == 1);
        default:
            return TournamentTable::Receive(id, body);
    }
}

void SusunTable36::SetAuto(bool on) {
    const bool before = std::exchange(auto_, on);
    asks_ = false;
    missed_ = 0;
    Send(R_AUTOSET<36>{.nISAUTO = on});
    // Sends the arrangement only when auto play has just been turned on and the player still has
    // to confirm. `Make` then takes notice of `auto_` because of the `Wake` below.
    if (on && !before && hand_ && step_ == IS_MAKE_WAIT && !hand_->set[ownSeat_]) SendArrangement();
    Wake();
}

void SusunTable36::SendAway() {
    SetAuto(true);
    // Must come after `SetAuto`, which clears this flag.
    asks_ = true;
    Send(R_AFK<36>{1});
}

void SusunTable36::SendArrangement() {
    // This is only sent. The hand itself changes when the client returns an arrangement, or when
    // `Make` or `AwaitCards` arranges it for auto play.
    const R_36_AUTOJOKBO arranged{.stUSER = User(ownSeat_), .lLINE1 = BoardCards(Arrange(hand_->hands[ownSeat_]))};
    Send(arranged);
    if (server_.Granted("auto twice")) Send(arranged);
}

void SusunTable36::SendStep(GAME_STEP_05 step) { Send(R_GAMESTEP<36>{.nSTEP = step}); }

void SusunTable36::Confirm(int seat) {
    hand_->set[seat] = true;
    Send(R_36_SETJOKBO{.stUSER = User(seat)});
}

// The other players' cards stay face down until the showdown opens them.
void SusunTable36::SendState() {
    SendTournament();
    R_36_GAMESTATE state{
        .nSTEP = step_, .stSUN = User(-1), .nTO_POS = User(jackpotAt_).nSERIAL, .stJACKPOTMONEY = Jackpot()};
    const auto left = std::chrono::duration_cast<std::chrono::milliseconds>(makeUntil_ - Clock::now()).count();
    // Once the time is up, or before it has been set, the difference is negative and the client
    // gets 0.
    state.nTIME = static_cast<int>(std::max<int64_t>(left, 0));
    // The number of cards that are open from the front of each hand. Slots 0 to 4 are the back
    // line, 5 to 9 the middle line and 10 to 12 the front line, and each line's step opens one
    // more.
    const int shown = step_ < IS_RESULT_1 ? 0 : step_ < IS_RESULT_2 ? 5 : step_ < IS_RESULT_3 ? 10 : 13;
    for (int seat = 0; hand_ && seat < Seats(); ++seat) {
        auto& user = state.lUSERSTATE.emplace_back();
        user.stUSER = User(seat);
        user.nISPLAYER = USERSTATE::US_PLAY;
        user.nSET = hand_->set[seat] ? 1 : 0;
        user.nMAUBINH = step_ >= IS_MAUBINH && hand_->SpecialOf(seat);
        user.lCARDS = BoardCards(hand_->hands[seat]);
        // The player's own hand is open throughout, and a special hand from its step on. For them
        // the loop starts at the end and hides nothing.
        for (int slot = seat == ownSeat_ || user.nMAUBINH ? kSlots : shown; slot < kSlots; ++slot)
            user.lCARDS[slot].stINFO = {kFaceDown, kFaceDown};
    }
    Send(state);
    if (auto_) Send(R_AUTOSET<36>{.nISAUTO = 1});
    if (asks_) Send(R_AFK<36>{1});
    if (auto_ && hand_ && step_ == IS_MAKE_WAIT && !hand_->set[ownSeat_]) SendArrangement();
}

asio::awaitable<void> SusunTable36::Course() {
    while (true) {
        // If a hand is already there, the course has been started again, and the checks of `step_`
        // below lead back to the phase that was interrupted.
        if (!hand_) {
            const bool over = co_await BetweenHands();
            if (over) co_return;
            co_await ChangeGuests(!IsTournament());
            CloseUp();
            // After a lost connection, this may not have been done yet.
            if (!IsTournament() && LeaveOrHelpOut()) co_return;
            co_await Deal();
        }
        if (step_ < IS_CARDINFO) co_await Make();
        if (step_ < IS_MAUBINH) co_await Reveal();
        co_await Compare();
        co_await End();
        if (!IsTournament() && PauseBetweenHands()) co_return;
    }
}

// Removes the seats of players who are out of the tournament.
void SusunTable36::CloseUp() {
    // Goes backwards, so that removing a seat doesn't move those still to be checked. The own seat
    // moves up with the rest: if it is 2 and seat 0 goes, it becomes 1. The other two stored seat
    // numbers could now mean somebody else and are reset.
    for (int seat = Seats() - 1; seat >= 0; --seat) {
        if (!people_[seat].id.empty()) continue;
        people_.erase(people_.begin() + seat);
        chairs_.erase(chairs_.begin() + seat);
        jackpotAt_ = lastWinner_ = -1;
        if (ownSeat_ > seat) --ownSeat_;
    }
}

std::vector<Cards> SusunTable36::DealAsWished() {
    const int other = (ownSeat_ + 1) % Seats();
    const std::tuple<const char*, int, const Cards*> wishes[]{{"dragon", ownSeat_, &kDragon},
                                                              {"six pairs", other, &kSixPairs},
                                                              {"three straights", other, &kThreeStraights},
                                                              {"three flushes", other, &kThreeFlushes},
                                                              {"scoop", ownSeat_, &kStrong},
                                                              {"scooped", other, &kStrong}};
    // The first wish granted in the order of the list decides the deal, and the later ones aren't
    // asked about.
    for (const auto& [name, seat, cards] : wishes)
        if (server_.Granted(name)) return DealSusunWith(Seats(), seat, *cards, random_);
    return DealSusun(Seats(), random_);
}

asio::awaitable<void> SusunTable36::Deal() {
    SendStep(IS_READY);
    co_await ShowJackpot();
    hand_ = std::make_unique<SusunHand>(DealAsWished());
    // `foul_` spoils one opponent's arrangement, `allFoul_` also the player's own.
    foul_ = server_.Granted("foul");
    allFoul_ = server_.Granted("all foul");
    step_ = IS_DIVIDE;
    R_36_DIVIDE deal{.nSTEP = IS_DIVIDE, .nDIVIDETIME = kDeal};
    for (int seat = 0; seat < Seats(); ++seat) {
        auto& share = deal.lUSERS.emplace_back();
        share.stUSER = User(seat);
        // For the other players, the client gets 13 blank cards.
        share.lCARDS = seat == ownSeat_ ? BoardCards(hand_->hands[seat]) : List<st36_BCARD>(kSlots);
    }
    Send(deal);
    co_await Pause(kDeal);
}

// Lets everybody arrange their cards.
asio::awaitable<void> SusunTable36::Make() {
    // A player who comes back while the cards are being arranged skips this, so the old deadline
    // still holds.
    if (step_ != IS_MAKE_WAIT) {
        const int time = server_.options.turnTime * 2;
        makeUntil_ = Clock::now() + std::chrono::milliseconds(time);
        step_ = IS_MAKE;
        Send(R_36_MODSTART{.nSTEP = IS_MAKE, .nTIME = time});
        step_ = IS_MAKE_WAIT;
        SendStep(IS_MAKE_WAIT);
        if (auto_) SendArrangement();
        if (server_.Granted("away")) SendAway();
    }
    // The time at which the next opponent confirms. It is chosen again after each one, so they
    // finish one by one.
    auto next = Clock::now() + server_.Hurried(4000);
    while (std::ranges::count(hand_->set, false) && Clock::now() < makeUntil_) {
        int thinking = 0;
        while (thinking < Seats() && (thinking == ownSeat_ || hand_->set[thinking])) ++thinking;
        if (thinking == Seats() && (leaving_ || auto_)) {  // nobody waits for a player who is leaving, or for auto play
            hand_->hands[ownSeat_] = Arrange(hand_->hands[ownSeat_]);
            hand_->set[ownSeat_] = true;
            break;
        }
        // Returns early if a message wakes the table. The loop then starts over and looks again at
        // who is missing and whether auto play is on.
        co_await Await(thinking < Seats() ? std::min(next, makeUntil_) : makeUntil_);
        if (thinking == Seats() || Clock::now() < next) continue;
        // The exchange clears `foul_`, so the wish spoils the hand of the first opponent to
        // confirm and no other.
        hand_->hands[thinking] =
            std::exchange(foul_, false) || allFoul_ ? Fouled(hand_->hands[thinking]) : Arrange(hand_->hands[thinking]);
        Confirm(thinking);
        next = Clock::now() + server_.Hurried(1500 + static_cast<int>(random_() % 3000));
    }
    co_await Pause(500);
}

// Shows the player's final arrangement. After a lost connection, the showdown may already exist.
asio::awaitable<void> SusunTable36::Reveal() {
    step_ = IS_CARDINFO;
    SendStep(IS_CARDINFO);
    // If the showdown exists, the cards are final and money may depend on them, so they are shown
    // again without another wait.
    if (!showdown_) co_await AwaitCards();
    Send(R_36_CARDINFO{.lCARD = BoardCards(hand_->hands[ownSeat_]), .nSETFAILED = hand_->IsFouled(ownSeat_)});
    co_await Pause(kReveal);
}

// Waits up to two seconds for the final order of the player's cards, then makes the showdown.
asio::awaitable<void> SusunTable36::AwaitCards() {
    // Kept to find out below whether the player has moved any card since.
    const Cards dealt = hand_->hands[ownSeat_];
    reported_ = hand_->set[ownSeat_];  // a confirmed arrangement is already final
    for (const auto until = Clock::now() + std::chrono::seconds(2); !reported_ && Clock::now() < until;)
        co_await Await(until);
    reported_ = true;  // from now on, the client's message is too late
    // A hand counts as missed if the player neither confirmed it nor changed its order, with auto
    // play off. Any other hand starts the count again.
    const bool away = !hand_->set[ownSeat_] && !auto_ && hand_->hands[ownSeat_] == dealt;
    missed_ = away ? missed_ + 1 : 0;
    if (missed_ == kMostMissed && !IsTournament()) SendAway();  // in a tournament, auto play doesn't start by itself
    // Opponents who ran out of time get a proper arrangement. The player's own cards are arranged
    // only in auto play and otherwise stay as they were last reported, even if that is a foul.
    for (int seat = 0; seat < Seats(); ++seat)
        if (!hand_->set[seat] && (seat != ownSeat_ || auto_)) hand_->hands[seat] = Arrange(hand_->hands[seat]);
    if (allFoul_) hand_->hands[ownSeat_] = Fouled(hand_->hands[ownSeat_]);
    std::vector<SusunShowdown::Player> players;
    for (int seat = 0; seat < Seats(); ++seat) players.push_back({User(seat), people_[seat].money, people_[seat].gap});
    // The showdown refers to this hand, so all changes to the cards must be done by now.
    showdown_ = std::make_unique<SusunShowdown>(*hand_, std::move(players), Ante());
}

// Shows the steps of the showdown before the total. A player who comes back is sent the current step again.
asio::awaitable<void> SusunTable36::Compare() {
    // While the step of the special hands is being shown, a return sends it again. The showdown
    // pays for it once.
    if (step_ < IS_RESULT_1 && !showdown_->Specials().lWINLOSE.empty()) {
        Tell(showdown_->Specials());
        co_await Pause(kSpecial);
    }
    for (const auto& [part, step] : {std::pair{1, IS_RESULT_1}, {2, IS_RESULT_2}, {3, IS_RESULT_3}}) {
        // Skips the lines that are already over, but repeats the current one.
        if (step_ > step) continue;
        Tell(showdown_->Line(part));
        co_await Pause(showdown_->Line(part).nSTEPTIME + SusunShowdown::kBetween);
    }
    if (step_ > IS_RESULT_ALLKILL || showdown_->Scoops().lKILLINFO.empty()) co_return;
    Tell(showdown_->Scoops());
    co_await Pause(SusunShowdown::kTime);
}

template <class Message>
void SusunTable36::Tell(const Message& message) {
    step_ = GAME_STEP_05{message.nSTEP};
    // The showdown has moved the money by the time its message exists. Copying it here keeps
    // `people_` equal to what the client is about to see.
    for (int seat = 0; seat < Seats(); ++seat) {
        people_[seat].money = showdown_->players[seat].money;
        people_[seat].gap = showdown_->players[seat].gap;
    }
    Send(message);
}

asio::awaitable<void> SusunTable36::End() {
    Tell(showdown_->Result());
    co_await Pause(4000);
    // `Winners` is worked out before a jackpot can change the totals.
    co_await Pause(HandWon(Winners()));
    step_ = IS_STOP_WAIT;
    SendStep(IS_STOP_WAIT);
    co_await Pause(500);
    CountOwnHand();
    // The showdown refers to the hand and has to go first. With `hand_` empty, `Course` deals a
    // new one.
    showdown_.reset();
    hand_.reset();
    step_ = IS_STOP;
    HandOver();
    SendStep(IS_STOP);
    co_await Pause(1500);
}

std::vector<int> SusunTable36::Winners() const {
    const auto& players = showdown_->players;
    const int64_t most = std::ranges::max(players, {}, &SusunShowdown::Player::total).total;
    std::vector<int> winners;
    // Players with the same highest total all win. If no money has moved, the highest total is 0
    // and nobody does.
    for (int seat = 0; seat < Seats(); ++seat)
        if (most > 0 && players[seat].total == most) winners.push_back(seat);
    return winners;
}

int SusunTable36::PayJackpot(int winner) {
    constexpr int kShow = 5000, kMove = 1000;
    auto& player = showdown_->players[winner];
    // Adds the jackpot in the showdown, too, because a player who comes back is sent the result again.
    people_[winner].money = player.money += Jackpot();
    people_[winner].gap = player.gap += Jackpot();
    player.total += Jackpot();
    Send(R_RESULTJACKPOT<36>{
        .nSTEP = IS_RESULT_JACKPOT,
        .nISJACKPOT = 1,
        .lANITIME = {{EM_TIME::JACKPOT_ANI, kShow}, {EM_TIME::MONEY_MOVE, kMove}, {EM_TIME::JACKPOT_ROLLTIME, 1000}},
        .nTO_POS = Serial(winner),
        .stJACKPOTMONEY = Jackpot(),
        .stRESULTTOTAL = player.total,
        .stHAVEMONEY = {people_[winner].money, people_[winner].gap}});
    // Comes to 4000 + 1000 + 5500 = 10500.
    return kShow * 8 / 10 + kMove + 5500;
}
