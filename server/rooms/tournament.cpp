/*
 * Runs the course of a tournament around the hands of a game. Control hangs on phase_:
 * BetweenHands works through the phases until it reaches kHands, and HandOver counts finished
 * hands and moves on to the buy-ins or, after the last round, to the prize. Stakes are kept in
 * people_, apart from player_.money: the constructor takes the first buy-in from the player, and
 * SendWinner pays out the prize. The decisions of one break travel from AskForBuyIns to the
 * settlement in out_ and answered_, which kPutOut clears.
 */
#include "server/rooms/tournament.h"

#include <asio/use_awaitable.hpp>

#include "core/text/global_functions.h"
#include "protocol/room/steps.h"
#include "protocol/room/tournament.h"
#include "server/web/service_pages.h"

namespace {

// Times in milliseconds.
constexpr int kGatherTime = 2500, kCountTime = 10'000, kCountDelay = 1000, kDealerTime = 1200, kBannerTime = 2600,
              kDecideTime = 10'000, kBotTime = 1500, kChipTime = 1600, kPrizeDelay = 1000, kWinnerTime = 8000;
constexpr int kNeeded = 6;           // antes of the next round; players with less money are asked to buy in again
constexpr int64_t kPember = 10'000;  // money for one Pember in the shop's smallest offer

// Each game numbers its steps in its own way.
template <int Server>
using Step =
    std::conditional_t<Server == 36, GAME_STEP_05, std::conditional_t<Server == 37, GAME_STEP_37, GAME_STEP_03>>;

}  // namespace

template <int Server>
TournamentTable<Server>::TournamentTable(PracticeServer& server, Player& player, const S_CONNECT_INFO<Server>& info,
                                         int seats, int hands)
    : Base(server, player, info, seats), hands_(hands), tournament_(std::exchange(player.tournament, nullptr)) {
    // With neither a joined tournament nor a granted wish, phase_ stays kNone and the player's
    // money isn't touched.
    if (!tournament_ && !server.Granted("tournament")) return;
    phase_ = Phase::kGather;
    // Somebody with less than the buy-in comes in with what they have: with 3000 gold and a buy-in
    // of 5000, paid_ is 3000. Leave needs the exact amount for a refund.
    paid_ = std::min(player.money, tournament_ ? tournament_->buyIn : BuyIn());
    player.money -= paid_;
}

// The answer is just stored here, and the waiting AskForBuyIns is woken to act on it. That method
// clears answer_ before it makes its offer, so an answer sent earlier has no effect.
template <int Server>
void TournamentTable<Server>::Receive(int id, ByteBuffer& body) {
    if (id != static_cast<int>(S_REQ_DMREBUYIN<Server>::id)) return Base::Receive(id, body);
    answer_ = Parse<S_REQ_DMREBUYIN<Server>>(body).nREQCODE;
    this->Wake();
}

// Money in a tournament stays there, unless the player has won it all or the tournament hasn't begun.
template <int Server>
void TournamentTable<Server>::Leave() {
    // A winner who leaves before the end is still paid. The others' money must be collected first,
    // because SendWinner pays out what lies at the winning seat.
    if (HasWon()) {
        SettleAll();
        SendWinner();
    }
    // No round has begun yet, so the first buy-in goes back. This can't coincide with the prize
    // above, which needs a phase that follows a round.
    if (IsGathering()) this->player_.money += paid_;
    // The seat held tournament money until now. Both values become the player's own balance, so
    // that the stakes leave no difference between them when the base class takes over.
    if (IsTournament()) this->people_[this->ownSeat_].money = this->settled_ = this->player_.money;
    Base::Leave();
}

// The result is also null in a tournament that was wished for, as tournament_ is null then. A
// player who gives up stops counting at once, even while still sitting at the table.
template <int Server>
const Tournament* TournamentTable<Server>::CurrentTournament() const {
    const bool plays =
        !this->gone_ && phase_ != Phase::kOver && this->ownSeat_ < Places() && !out_.contains(this->ownSeat_);
    return plays ? tournament_ : nullptr;
}

// Seats in out_ are included until Settle has taken their money. SettleAll relies on this to
// collect from them too.
template <int Server>
std::vector<int> TournamentTable<Server>::Playing() const {
    std::vector<int> seats;
    for (int seat = 0; seat < Places(); ++seat)
        if (!this->people_[seat].id.empty() && this->people_[seat].money > 0) seats.push_back(seat);
    return seats;
}

// Pairs compare their first part first, so a player who goes on beats one who gives up, whatever
// they hold. With a buy-in of 5000, somebody who had 200 left and now has 5200 ranks with 200,
// behind a seat with 4000. The lowest seat wins a tie. At least one seat must have money, or there
// is no element to dereference.
template <int Server>
int TournamentTable<Server>::Richest() const {
    const auto playing = Playing();
    const auto rank = [this](int seat) {
        const bool goesOn = !out_.contains(seat), paidAgain = goesOn && answered_.contains(seat);
        return std::pair(goesOn, this->people_[seat].money - (paidAgain ? BuyIn() : 0));
    };
    return *std::ranges::max_element(playing, {}, rank);
}

// Before kPrize, the player has won only if all opponents are in out_; an opponent without money
// who hasn't answered yet still counts, because it may buy in. From kPrize on, the ranking alone
// decides. In kOver the prize has been paid, so the result is false.
template <int Server>
bool TournamentTable<Server>::HasWon() const {
    if (phase_ < Phase::kBuyIns || phase_ == Phase::kOver) return false;
    int others = 0;
    for (int seat = 0; seat < Places(); ++seat)
        others += seat != this->ownSeat_ && !this->people_[seat].id.empty() && !out_.contains(seat);
    return (others == 0 || phase_ >= Phase::kPrize) && Richest() == this->ownSeat_;
}

// Most phases set the next one before they wait, so that the tournament continues there after a lost connection. The
// countdown and the wait for buy-ins begin again instead, so that the player gets the full time.
template <int Server>
asio::awaitable<bool> TournamentTable<Server>::BetweenHands() {
    while (IsTournament() && phase_ != Phase::kHands) {
        // A leaving player who has won stays in the loop, so that the remaining phases settle the
        // money and pay the prize. After that HasWon() is false, and this branch lets the player
        // go.
        if (this->leaving_ && !HasWon()) {
            Leave();
            co_return true;
        }
        switch (phase_) {
            using enum TournamentPhase;
            case kGather: {
                phase_ = kCountdown;
                SendTournament();
                const int players = static_cast<int>(Playing().size());
                this->Send(
                    R_DMREADY<Server>{.szMSG = Translated(this->player_, "The last players are taking their seats."),
                                      .nCURUSERCNT = players - 1,
                                      .nSTARTUSERCNT = players});
                co_await this->Pause(kGatherTime);
                break;
            }
            case kCountdown:
                this->Send(R_DMREADY<Server>{.nISSHOW = 1, .nREMAINSEC = kCountTime, .nSTARTDELAY = kCountDelay});
                // The wait covers the delay, the count and a margin of 300 ms, 11,300 ms in all.
                co_await this->Pause(kCountTime + kCountDelay + 300);
                phase_ = kDraw;
                break;
            case kDraw:
                phase_ = kRound;
                DrawFirst();
                co_await this->Pause(kDealerTime);
                break;
            case kRound:
                phase_ = kHands;
                played_ = 0;
                // The first increment ends the gathering, so from here Leave no longer refunds
                // paid_. It has to come before the messages below, because Ante() depends on
                // round_.
                ++round_;
                SendTournament();
                this->Send(R_DMROUND<Server>{Step<Server>::IS_DM_ROUND_ANI, round_, kBannerTime, Ante()});
                co_await this->Pause(kBannerTime);
                break;
            case kBuyIns:
                co_await AskForBuyIns();
                // Set after the wait, so an interrupted break asks again. Seats already in
                // answered_ are skipped then, and nobody pays twice.
                phase_ = kGiveUp;
                break;
            case kGiveUp:
                phase_ = kSettle;
                if (out_.empty()) break;
                SendGiveUps();
                co_await this->Pause(kChipTime);
                break;
            case kSettle:
                phase_ = kPutOut;
                if (out_.empty()) break;
                // out_ stays filled during the settlement, because Richest needs it to prefer the
                // players who go on.
                Settle({out_.begin(), out_.end()});
                co_await this->Pause(kChipTime + 400);
                break;
            case kPutOut:
                // Those who gave up have no money since kSettle, unless everybody did and one of
                // them took it all. That one keeps the seat.
                for (int seat = 0; seat < Places(); ++seat)
                    if (!this->people_[seat].id.empty() && this->people_[seat].money <= 0) PutOut(seat);
                out_.clear();
                answered_.clear();
                // With one player left there is nobody to play against, so the remaining rounds
                // are skipped.
                phase_ = Playing().size() < 2 ? kWinner : kRound;
                break;
            case kPrize:
                phase_ = kWinner;
                SettleAll();
                co_await this->Pause(kChipTime + 400);
                break;
            case kWinner:
                // Set before the payment, so that a table resumed during the wait doesn't pay the
                // prize again.
                phase_ = kOver;
                SendWinner();
                co_await this->Pause(kWinnerTime);
                break;
            default:
                Leave();
                co_return true;
        }
    }
    co_return false;
}

// A round ends after hands_ hands, or earlier when fewer than two players have money. Even then
// the buy-ins follow, so that players without money can return; after the last round the prize
// comes directly. The hand's money must be in people_ before this call, as Playing() reads it.
template <int Server>
void TournamentTable<Server>::HandOver() {
    if (!IsTournament() || (++played_ < hands_ && Playing().size() > 1)) return;
    phase_ = round_ == kLastRound ? Phase::kPrize : Phase::kBuyIns;
}

template <int Server>
void TournamentTable<Server>::SendTournament() {
    if (!IsTournament()) return;
    this->Send(
        R_DMROOMINFO<Server>{.nROUNDNUM = round_, .stANTE = Ante(), .stSTARTBUYIN = BuyIn(), .stCURBUYIN = BuyIn()});
    SendCounts();
}

template <int Server>
void TournamentTable<Server>::SendCounts() {
    if constexpr (Server == 38) {
        R_38_DMREBUYINCNT counts;
        for (const auto& [seat, count] : bought_) counts.lUSERS.push_back({this->User(seat), count});
        this->Send(counts);
    }
}

// Needs at least one seat with money, or the remainder below would divide by zero. The game learns
// of the draw through BeginWith before the client sees it; a game without a leading seat, like
// SusunTable36, ignores it.
template <int Server>
void TournamentTable<Server>::DrawFirst() {
    const auto playing = Playing();
    const int first = playing[this->random_() % playing.size()];
    BeginWith(first);
    this->Send(R_DMSUNSELECTION<Server>{
        .nSTEP = Step<Server>::IS_DM_DEALER_ANI, .stUSER = this->User(first), .nANITIME = kDealerTime});
}

// Asks players with too little money for the next round to buy in again.
template <int Server>
asio::awaitable<void> TournamentTable<Server>::AskForBuyIns() {
    std::vector<int> asked;
    R_DMREBUYINTURN<Server> turn{.nSTEP = Step<Server>::IS_DM_REBUYIN, .nTURNTIME = kDecideTime};
    for (int seat = 0; seat < Places(); ++seat) {
        const auto& person = this->people_[seat];
        // With an ante of 100, the third round is played for 400, so after the second round
        // anybody below 2400 is asked.
        if (person.id.empty() || answered_.contains(seat) || person.money >= kNeeded * AnteOf(round_ + 1)) continue;
        asked.push_back(seat);
        turn.lUSERS.push_back(this->User(seat));
    }
    if (asked.empty()) co_return;
    // From here asked holds opponents only, because the player's answer comes from the client and
    // not from the queue.
    const bool own = std::erase(asked, this->ownSeat_) > 0;
    answer_.reset();
    if (own) Offer();
    this->Send(turn);
    using Clock = Base::Clock;
    const auto until = Clock::now() + this->server_.Hurried(kDecideTime);
    auto next = Clock::now() + this->server_.Hurried(kBotTime);
    // The opponents answer one by one, the player at any time.
    for (bool waits = own; waits || !asked.empty();) {
        co_await this->Await(asked.empty() ? until : next);
        // The player's time runs out only once the opponents are done. Silence then counts as code
        // 0, giving up.
        if (waits && (answer_ || (asked.empty() && Clock::now() >= until))) {
            waits = false;
            Answer(this->ownSeat_, Pays(answer_.value_or(0)));
        }
        // The wait may have ended early because the player answered, so the next opponent's turn
        // must be checked again.
        if (asked.empty() || Clock::now() < next) continue;
        // Opponents take turns at buying and giving up. The counter isn't reset between rounds: if
        // three are asked first, they buy, give up and buy, and the next one asked gives up.
        Answer(asked.front(), answers_++ % 2 == 0);
        asked.erase(asked.begin());
        next = Clock::now() + this->server_.Hurried(kBotTime);
    }
    if (own) co_await this->Pause(kBotTime);
}

template <int Server>
void TournamentTable<Server>::Offer() {
    // Buying in again is enough to play on, even if it brings less than `kNeeded` antes.
    const int64_t paid = this->people_[this->ownSeat_].money + BuyIn();
    this->Say("You need @ gold at this table for the next round.",
              cGlobalFunctions::GetSeptString(std::min(kNeeded * AnteOf(round_ + 1), paid) / 100));
    this->Send(
        R_DMREBUYIN<Server>{.nROUND = round_ + 1,
                            .stMYMONEY = this->player_.money,
                            .nMYCASH = this->player_.cash,
                            .nBUYINBTN = this->player_.money >= BuyIn(),
                            .nCASHBTN = this->player_.cash >= PriceInPember(),
                            .stBUYIN = BuyIn(),
                            .stANTE = AnteOf(round_ + 1),
                            .nPRICE = PriceInPember(),
                            .szMSG = Translated(this->player_, "If you give up, the winner gets what you have left."),
                            .nREMAINSEC = kDecideTime,
                            .stMYCURBUYIN = this->people_[this->ownSeat_].money,
                            .stNEEDBUYIN = BuyIn()});
}

template <int Server>
int TournamentTable<Server>::PriceInPember() const {
    // The division rounds down, and the price is at least 1: a buy-in of 25,000 costs 2 Pember,
    // one of 5000 costs 1.
    return static_cast<int>(std::max<int64_t>(BuyIn() / kPember, 1));
}

// Any code other than 0 and 2 is charged in gold. purse is a reference, so the subtraction changes
// the player's balance; with too little in it, nothing is taken. The money reaches the seat later,
// in Answer.
template <int Server>
bool TournamentTable<Server>::Pays(int code) {
    int64_t& purse = code == 2 ? this->player_.cash : this->player_.money;
    const int64_t price = code == 2 ? PriceInPember() : BuyIn();
    if (code == 0 || purse < price) return false;
    purse -= price;
    return true;
}

// Records the decision for the player and opponents alike. A player's buy-in must have been paid
// through Pays before, since this adds the money to the seat without taking it from anywhere.
template <int Server>
void TournamentTable<Server>::Answer(int seat, bool buys) {
    auto& person = this->people_[seat];
    answered_.insert(seat);
    if (buys) {
        person.money += BuyIn();
        ++bought_[seat];
    } else {
        out_.insert(seat);
        if (seat == this->ownSeat_)
            this->Say(Server == 38 ? "You're out of the tournament. Watch it to the end, or leave."
                                   : "You're out of the tournament.");
    }
    this->Send(R_DMREBUYINDONE<Server>{.stUSER = this->User(seat), .stBUYINMONEY = person.money});
    if (buys) SendCounts();
}

// Shows how much money is left at the seats of players who give up.
template <int Server>
void TournamentTable<Server>::SendGiveUps() {
    // This moves no money: chips go from a seat to the same seat, and Settle collects them in the
    // next phase.
    for (const int seat : out_) {
        const int64_t left = this->people_[seat].money;
        const int serial = this->Serial(seat);
        R_DMGIVEUPBUYIN<Server> giveUp{.nSTEP = Step<Server>::IS_DM_GIVEUP_ANI, .stTOTALMONEY = left};
        giveUp.lBUYINS = {{serial, serial, left}};
        this->Send(giveUp);
    }
}

template <int Server>
void TournamentTable<Server>::Settle(const std::vector<int>& losers) {
    // The winner is chosen before any money moves, since emptying the seats would change the
    // ranking.
    const int winner = Richest();
    R_DMRESULTINFO<Server> result{.nSTEP = Step<Server>::IS_DM_RESULT_MONEY_ANI, .nMOVETIME = kChipTime};
    auto& won = result.lRESULT.emplace_back();
    won.stUSER = this->User(winner);
    int64_t sum = 0;
    for (const int seat : losers) {
        // The seat is emptied before the sum is paid out, so this also works if the winner is
        // among the losers. If everybody gives up, with 300 and 500, the second seat drops to 0
        // and then gets 800.
        const int64_t money = std::exchange(this->people_[seat].money, 0);
        sum += money;
        won.lGETS.push_back({this->Serial(seat), money});
    }
    this->people_[winner].money += sum;
    won.stWINMONEY = sum;
    won.stMONEY = this->people_[winner].money;
    this->Send(result);
}

// If the others have no money left, the list is empty and the winner's money stays as it is.
template <int Server>
void TournamentTable<Server>::SettleAll() {
    std::vector<int> losers = Playing();
    std::erase(losers, Richest());
    Settle(losers);
}

template <int Server>
void TournamentTable<Server>::SendWinner() {
    const int seat = Richest();
    const auto& winner = this->people_[seat];
    const bool own = seat == this->ownSeat_;
    const std::string photo = own ? this->player_.photo : PhotoOf(winner.id);
    // This is where the stakes become the player's own money, so it must run once per tournament
    // and after the settlement.
    if (own) this->player_.money += winner.money;
    if (tournament_) {
        // The new entry is sorted in by prize and the lowest one dropped, so the list keeps its
        // length: 900, 700, 500 and a new 800 become 900, 800, 700.
        tournament_->winners.push_back({winner.id, photo, winner.money});
        std::ranges::sort(tournament_->winners, std::greater(), &Tournament::Winner::prize);
        tournament_->winners.pop_back();
    }
    R_DMWINNER<Server> won{
        .nSTEP = Step<Server>::IS_DM_RESULT_WINNER_ANI, .nDELAYTIME = kPrizeDelay, .nANITIME = kWinnerTime};
    won.lWINNERS = {{.stUSER = this->User(seat),
                     .stWINMONEY = winner.money,
                     .stMONEY = winner.money,
                     .szPHOTO = photo,
                     .nSEX = winner.sex,
                     .stTOTALWINMONEY = winner.money}};
    this->Send(won);
}

template <int Server>
void TournamentTable<Server>::PutOut(int seat) {
    // The player's seat isn't cleared here. BetweenHands sees leaving_ on its next pass and calls
    // Leave.
    if (seat == this->ownSeat_) {
        this->leaving_ = true;
        return;
    }
    R_CHAIRMOD<Server> change{.nNEXTSTATE = USERSTATE::US_NONE};
    change.stFROM.stUSER = this->User(seat);
    change.stTO.stUSER.nSERIAL = kNoSeat;
    this->Send(change);
    // Cleared last, because the message above still needs the seat's user. The empty id makes
    // Playing() skip the seat from now on.
    this->people_[seat] = {};
}

// The member templates are defined in this source file, so a table for another server needs its
// own line here to link.
template class TournamentTable<36>;
template class TournamentTable<37>;
template class TournamentTable<38>;
