/*
 * Drives a dominoes table as one coroutine: the draw for the lead, the deal, the turns, the
 * result, then the next hand. DominoHand decides what the rules allow; the code here turns each
 * step into messages and then waits for as long as the client's effects take. A play from the
 * player does not change the hand directly: Receive stores it and wakes the waiting turn, which
 * checks it. Progress is kept in hand_, won_, lead_ and row_, so Course can start again in the
 * middle of a hand and SendState can describe the table.
 */
#include "server/rooms/domino_table.h"

#include <asio/use_awaitable.hpp>

#include "protocol/room/jackpot.h"

namespace {

using enum GAME_STEP_37;
using enum EM_TIME_37;

// Milliseconds for the client's effects.
constexpr int kShow = 300, kMove = 400, kOpen = 200, kSun = 900;
constexpr int kBox = 250, kBoxOpens = 500, kDealMove = 250, kDealGap = 40;
constexpr int kRaise = 350, kLay = 350, kDraw = 300, kDrawGap = 200, kPass = 250;
constexpr int kThrow = 900, kDie = 600, kDieBack = 450, kHeart = 700;
constexpr int kFade = 400, kMissionShow = 900, kPenalty = 1200, kCoins = 900, kWinner = 2400, kOpenBone = 220,
              kCompare = 2000;
constexpr int kJackpot = 5000, kGoldBar = 1000, kRoll = 1000;

// The same constants also add up to the server's pauses, so changing one moves the client's effect
// and the wait for it together. The list is built on the first call and then shared.
const List<stTIME>& Pace() {
    static const List<stTIME> pace{{CHOICE_SUN_SHOW_BONE_TIME, kShow},
                                   {CHOICE_SUN_BONE_MOVE, kMove},
                                   {CHOICE_SUN_OPEN_BONE, kOpen},
                                   {CHOICE_SUN_SHOW_SUN, kSun},
                                   {SHOW_BONE_BOX, kBox},
                                   {BONE_BOX_OPEN, kBoxOpens},
                                   {DIVIDE_BONE_MOVE, kDealMove},
                                   {DIVIDE_BONE_MOVE_DELAY, kDealGap},
                                   {MISSION_THROW_DICE, kThrow},
                                   {MISSION_SHOW_DICE, kDie},
                                   {MISSION_RETURN_DICE, kDieBack},
                                   {REG_BONE_RAISE_TIME, kRaise},
                                   {REG_BONE_MOVE_TIME, kLay},
                                   {RECV_BONE_MOVE, kDraw},
                                   {RECV_BONE_MOVE_DELAY, kDrawGap},
                                   {PASS_DELAY, kPass},
                                   {MISSION_MOVE_HEART, kHeart},
                                   {PANALTYFADETIME, kFade},
                                   {PANALTYMOVETIME, kCoins},
                                   {PANALTYSHOWTIME, kPenalty},
                                   {SHOW_WINNER, kWinner},
                                   {OPEN_BONE_TIME, kOpenBone},
                                   {RESULT_MISSION_ANITIME, kFade},
                                   {RESULT_MISSION_FADETIME, kFade},
                                   {RESULT_MISSION_SHOWTIME, kMissionShow},
                                   {RESULT_MONEY_MOVE, kCoins},
                                   {JACKPOT_ANI, kJackpot},
                                   {JACKPOT_GOLDBAR_ANI, kGoldBar},
                                   {JACKPOT_ROLLTIME, kRoll}};
    return pace;
}

// Placeholders for bones that the player may not see.
List<st37_BONE> FaceDown(size_t count) { return List<st37_BONE>(count, {-1, -1, -1}); }

// A count outside 2 to 4 falls back to a full table: 0 or 5 gives 4 seats.
int SeatsOf(int wanted) { return wanted >= 2 && wanted <= 4 ? wanted : 4; }

}  // namespace

DominoTable::DominoTable(PracticeServer& server, Player& player, const S_CONNECT_INFO<37>& info)
    : TurnTable(server, player, info, SeatsOf(info.stINFO.nMAXUSER), 1) {
    // At a table for two, the players sit opposite each other.
    for (int seat = 0; seat < Seats(); ++seat) chairs_.push_back(Seats() == 2 ? seat * 2 : seat);
    if (IsTournament())
        for (Person& person : people_) person.money = BuyIn();
}

void DominoTable::Receive(int id, ByteBuffer& body) {
    switch (id) {
        case S_37_CHOICE_BONE::id:
            return AskForPlace(Parse<S_37_CHOICE_BONE>(body).nCHOICE);
        case S_37_BONEREG::id: {
            const auto play = Parse<S_37_BONEREG>(body);
            if (!asking_) return Send(R_37_BONEREGERROR{});  // no play is expected now
            // Of the client's bone, just the index is kept. MayPlay later judges it together with
            // the place.
            asked_ = {play.stREG.stREG_BONE.nIDX, play.nREPLACE_NO};
            return Wake();
        }
        default:
            return TurnTable::Receive(id, body);
    }
}

void DominoTable::SendStep(GAME_STEP_37 step, int ms) { Send(R_37_GAMESTEP{.nSTEP = step, .nSTEPTIME = ms}); }

// Between hands hand_ is null, so the seats get their money but no bones. Other players' hands go
// out as placeholders, which tell the client their size and not their content.
void DominoTable::SendState() {
    SendTournament();
    R_37_GAMESTATE state{.nSTEP = IS_STOP, .stSUN = User(lead_)};
    for (int seat = 0; seat < Seats(); ++seat) {
        auto& user = state.lUSERSTATE.emplace_back();
        user.stUSER = User(seat);
        user.nISPLAYER = StateOf(seat);
        user.stHAVEMONEY = people_[seat].money;
        if (!hand_) continue;
        const auto& bones = hand_->hands[seat];
        user.lBONES = seat == ownSeat_ ? bones : FaceDown(bones.size());
        user.nMISSION_MULTI = hand_->multi[seat];
    }
    if (hand_) {
        state.nSTEP = hand_->IsOver() ? IS_GAMEEND_WAIT : IS_NEXT_WAIT;
        state.stREG_BONE_INFO = hand_->chain;
        state.nMISSION_NUMBER = hand_->mission;
        // Under a rule without a boneyard the client gets 0, even if bones are left in `deck`.
        state.nDECKCOUNT = HasDeck(hand_->rule) ? static_cast<int>(hand_->deck.size()) : 0;
    }
    Send(state);
    SendAuto();
}

// A hand_ that exists at the start means that the course was started again during a hand. Dealing
// is then skipped and play goes on with the turn it had reached. If that hand was already over,
// the inner loop is skipped too and End runs again.
asio::awaitable<void> DominoTable::Course() {
    while (true) {
        if (!hand_) {
            const bool over = co_await BetweenHands();
            if (over) co_return;
            co_await ChangeGuests(!IsTournament());
            CloseUp();
            // If the connection broke right after the last hand, this has not been done yet.
            if (!IsTournament() && LeaveOrHelpOut()) co_return;
            SendStep(IS_START_WAIT, 1000);
            if (lead_ < 0) co_await DrawForLead();
            co_await Deal();
        }
        while (!hand_->IsOver()) co_await Turn();
        co_await End();
        if (!IsTournament() && PauseBetweenHands()) {
            // Forgets the lead that End gave to the winner, so the next course draws for it again.
            lead_ = -1;
            co_return;
        }
    }
}

// Removes the seats of players who are out of the tournament.
void DominoTable::CloseUp() {
    // Goes from the last seat down, since erasing a seat moves the higher ones and leaves those
    // still to be checked in place. If seat 1 of 4 goes, own seat 3 becomes 2, while a lead of 1
    // stays and now means the former seat 2.
    for (int seat = Seats() - 1; seat >= 0; --seat) {
        if (!people_[seat].id.empty()) continue;
        people_.erase(people_.begin() + seat);
        // Erased together with the person, so the remaining players keep the numbers by which the
        // client knows them.
        chairs_.erase(chairs_.begin() + seat);
        jackpotAt_ = lastWinner_ = -1;
        if (ownSeat_ > seat) --ownSeat_;
        if (lead_ > seat) --lead_;
    }
    lead_ = std::min(lead_, Seats() - 1);  // the seat that was to lead may be gone
}

// Lets every player pick a bone from a row. The player with the heaviest bone leads.
asio::awaitable<void> DominoTable::DrawForLead() {
    // A row that is still filled belongs to a draw that was interrupted. It is kept along with the
    // picks, so the places already taken stay taken.
    if (row_.empty()) {
        row_ = DominoSet();
        std::ranges::shuffle(row_, random_);
        row_.resize(7);
        picks_.assign(Seats(), -1);
    }
    Send(R_37_CHOICE_SUN{.nSTEP = IS_CHOICE_CARD_SEND, .lANITIME = Pace(), .lBONES = FaceDown(row_.size())});
    SendStep(IS_CHOICE_CARD, kChoose);
    co_await TakePlaces(static_cast<int>(row_.size()), kShow);
    // The sum of both halves decides, and the higher index breaks a tie, as between 6-1 and 5-2.
    // Each entry of picks_ must be a place in row_ by now, because the initial -1 would read
    // outside it.
    const auto weight = [this](int place) {
        const st37_BONE& bone = row_[place];
        return std::pair(bone.nFIRST + bone.nSECOND, +bone.nIDX);
    };
    // The position of the best pick within picks_ is the seat number.
    lead_ = static_cast<int>(std::ranges::max_element(picks_, {}, weight) - picks_.begin());
    // An empty row marks the draw as finished; the next draw shuffles a new one.
    row_.clear();
    Send(R_37_CHOICERESULT{.nSTEP = IS_CHOICE_RESULT, .lANITIME = Pace(), .stSUN = User(lead_)});
    // For four seats: 400 + 4 * 200 + 900 + 300 + 200 = 2600 ms.
    co_await Pause(kMove + Seats() * kOpen + kSun + kShow + 200);
}

void DominoTable::ShowPick(int seat, int place) { Send(R_37_CHOICE_BONE{User(seat), place, row_[place]}); }

void DominoTable::RefusePick() { Send(R_37_CHOICE_ERROR{User(ownSeat_), Translated(player_, "This tile is taken.")}); }

asio::awaitable<void> DominoTable::Deal() {
    co_await ShowJackpot();
    const emRULE_37 rule{rule_};
    // From here on InHand is true, and a restarted course goes straight to the turns. A rule that
    // IsRule rejects is played as DRAW.
    hand_ = std::make_unique<DominoHand>(Seats(), IsRule(rule) ? rule : emRULE_37::DRAW, lead_, random_);
    // A granted wish replaces the number that the hand came with. If several are granted, the
    // highest stays.
    for (int number = 1; number <= 6; ++number)
        if (server_.Granted("mission " + std::to_string(number))) hand_->mission = number;
    co_await Pause(SendDeal());
    if (hand_->mission > 0) {
        Send(R_37_SETMISSION{.nSTEP = IS_MISSION_START_WAIT, .lANITIME = Pace(), .nMISSION_NUMBER = hand_->mission});
        co_await Pause(kThrow + kDie + kDieBack + 100);
    }
    SendStep(IS_MISSION_START);
}

int DominoTable::SendDeal() {
    Send(R_37_CURRENTSUN{.stUSER = User(lead_)});
    R_37_DIVIDE deal{.nSTEP = IS_DIVIDE, .lANITIME = Pace(), .nDECKCOUNT = static_cast<int>(hand_->deck.size())};
    for (int seat = 0; seat < Seats(); ++seat) {
        const auto& bones = hand_->hands[seat];
        deal.lUSERS.push_back({User(seat), seat == ownSeat_ ? bones : FaceDown(bones.size())});
    }
    Send(deal);
    // The fixed parts come to 1800 ms, and each bone in BONECOUNT adds 40.
    return 2 * kBox + kBoxOpens + BONECOUNT * kDealGap + 2 * kDealMove + 300;
}

// Takes one step for the seat whose turn it is: a draw, a pass or a play. After a draw it returns
// without laying a bone, and the next call checks again what fits.
asio::awaitable<void> DominoTable::Turn() {
    const int turnTime = server_.options.turnTime;
    // The deadline is fixed once for the whole turn, so refused plays in AskPlayer do not extend
    // it.
    const auto until = Clock::now() + std::chrono::milliseconds(turnTime);
    const int hesitation = static_cast<int>(random_() % 600);
    Send(R_37_CURRENTTURN{.nSTEP = IS_NEXT_WAIT, .nTIME = turnTime, .lANITIME = Pace(), .stUSER = User(hand_->turn)});
    if (server_.Granted("blocked game")) {
        // As many passes as seats make IsBlocked true, which ends the loop in Course.
        hand_->passes = Seats();
        co_return;
    }
    if (!hand_->Pick() || server_.Granted("pass")) {
        co_await Pause(700);
        co_return co_await Pause(DrawOrPass());
    }
    std::optional<Play> play;
    if (hand_->turn == ownSeat_ && !auto_) play = co_await AskPlayer(until);
    // There is no play yet if a computer's seat has the turn, if auto_ is set or if the time ran
    // out. Pick found a fitting bone above and nothing was laid since, so it has a value here. The
    // pause lasts 700 to 1299 ms.
    if (!play) {
        co_await Pause(700 + hesitation);
        play = hand_->Pick();
    }
    co_await Pause(Register(*play));
}

// Waits for a valid play by the player. Returns none if the computer is to play instead.
asio::awaitable<std::optional<DominoHand::Play>> DominoTable::AskPlayer(Clock::time_point until) {
    if (server_.Granted("away")) SendAway();
    while (!auto_) {
        // Receive accepts a play just for the length of this wait. Clearing asked_ keeps an
        // earlier, refused play from being taken again.
        asking_ = true;
        asked_.reset();
        co_await Await(until);
        asking_ = false;
        if (!asked_) {
            // Something other than a play ended the wait, so the loop looks at auto_ again and
            // waits on until the same deadline.
            if (Clock::now() < until) continue;
            if (++missed_ == kMostMissed) SendAway();
            co_return std::nullopt;
        }
        // Any answer in time ends the run of missed turns, even one that is refused below.
        missed_ = 0;
        if (hand_->MayPlay(*asked_) && !server_.Granted("refuse play")) co_return std::move(asked_);
        Send(R_37_BONEREGERROR{});
    }
    co_return std::nullopt;
}

int DominoTable::Register(const Play& play) {
    // Both are read before Lay, which can change them. The messages still need the seat, and the
    // old factor shows whether this play changed it.
    const int seat = hand_->turn, multi = hand_->multi[seat];
    const st37_UPDATE_BONECHAIN update = hand_->Lay(play);
    Send(R_37_BONEREG{.nSTEP = IS_REG_BONE_WAIT,
                      .stREG = {User(seat), update.stREG_BONE},
                      .lANITIME = Pace(),
                      .stUPDATE_INFO = update});
    if (hand_->multi[seat] != multi)
        Send(R_37_MISSIONSTATE{.nSTEP = IS_REG_BONE_WAIT,
                               .nMISSION = hand_->mission,
                               .stTO = User(seat),
                               .nMULTI = hand_->multi[seat],
                               .lANITIME = Pace()});
    // The player's own bone is raised first and takes 350 + 350 + 250 = 950 ms; the others take
    // 600.
    return kLay + (seat == ownSeat_ ? kRaise : 0) + 250;
}

int DominoTable::DrawOrPass() {
    const int seat = hand_->turn;
    const auto drawn = hand_->Draw(server_.Granted("empty deck"));
    if (!drawn.empty()) {
        Send(R_37_GETBONEFROMDECK{.nSTEP = IS_GET_BONE_WAIT,
                                  .lANITIME = Pace(),
                                  .stUSER = User(seat),
                                  .lBONES = seat == ownSeat_ ? drawn : FaceDown(drawn.size()),
                                  .nDECKCOUNT = static_cast<int>(hand_->deck.size())});
        // Three drawn bones take 300 + 3 * 200 + 200 = 1100 ms.
        return kDraw + static_cast<int>(drawn.size()) * kDrawGap + 200;
    }
    // Reached only if Draw returned nothing. It comes before PayForPass, which reads the number of
    // passes.
    hand_->Pass();
    Send(R_37_BONEPASS{.nSTEP = IS_PASS_BONE_WAIT, .lANITIME = Pace(), .stUSER = User(seat)});
    const int pass = kPass + 700;
    return hand_->rule == emRULE_37::BLOCK_PANALTY ? pass + PayForPass(seat) : pass;
}

// Makes the player who passed pay the one who played the latest bone.
int DominoTable::PayForPass(int payer) {
    // Passes in a row raise the price: with an ante of 100, a factor of 2 costs 200, or 150 if the
    // payer has no more than that. Before the first play `getter` is -1 and nobody pays.
    const int getter = hand_->player, multi = std::max(hand_->passes, 1);
    if (getter < 0 || getter == payer) return 0;
    const int64_t amount = std::min(Ante() * multi, people_[payer].money);
    // This money moves at once and not through won_, so Settle later starts from what is left
    // after the penalties.
    people_[payer].money -= amount;
    people_[getter].money += amount;
    Send(R_37_PASSPANALTY{.stGET = User(getter),
                          .stLOST = User(payer),
                          .stGET_PENALTY = amount,
                          .stLOSE_PENALTY = amount,
                          .stGET_HAVEMONEY = {people_[getter].money, amount},
                          .stLOSE_HAVEMONEY = {people_[payer].money, -amount},
                          .nMULTI = multi,
                          .stLAST_BONE = hand_->chain.lREG_BONES.back(),
                          .lANITIME = Pace()});
    // 1200 + 2 * 400 + 900 + 500 = 3400 ms.
    return kPenalty + 2 * kFade + kCoins + 500;
}

asio::awaitable<void> DominoTable::End() {
    const int winner = hand_->Winner();
    SendStep(IS_GAMEEND);
    Send(R_37_SHOWWINNER{.nSTEP = IS_SHOW_WINNER_WAIT,
                         .lANITIME = Pace(),
                         .stWINNER = User(winner),
                         .nISALLREG = hand_->hands[winner].empty()});
    co_await Pause(kWinner);
    co_await Pause(SendOpenHands());
    if (!hand_->hands[winner].empty()) {  // the game is blocked, and the player gets time to compare the points
        if (hand_->IsTied()) Say("It's a tie! Whoever played first wins, or the next player in turn.");
        co_await Pause(kCompare);
    }
    // The money is booked before the pause, so it is settled even if the course stops during the
    // wait.
    const int result = SendResult(winner);
    co_await Pause(result);
    co_await Pause(HandWon(winner));
    CountOwnHand();
    // No wait separates these steps. Course takes an empty hand_ as the sign to deal again, so
    // won_ must be cleared with it, or the next hand would count as settled already.
    hand_.reset();
    won_.clear();
    lead_ = winner;
    HandOver();
    SendStep(IS_STOP_WAIT);
    co_await Pause(500);
    SendStep(IS_STOP);
    co_await Pause(700);
}

// An empty hand has nothing to show and is left out. Five remaining bones take 5 * 220 + 500 =
// 1600 ms.
int DominoTable::SendOpenHands() {
    R_37_BONEOPEN open{.nSTEP = IS_OPEN_WAIT, .lANITIME = Pace()};
    int bones = 0;
    for (int seat = 0; seat < Seats(); ++seat) {
        if (hand_->hands[seat].empty()) continue;
        open.lBONEDATA.push_back({User(seat), hand_->hands[seat]});
        bones += static_cast<int>(hand_->hands[seat].size());
    }
    Send(open);
    return bones * kOpenBone + 500;
}

int DominoTable::SendResult(int winner) {
    // A filled won_ means that this hand is settled. If End runs again, the stored result is sent
    // and the money does not move twice.
    if (won_.empty()) {
        std::vector<int64_t> money;
        for (const auto& person : people_) money.push_back(person.money);
        won_ = hand_->Settle(Ante(), money);
        for (int seat = 0; seat < Seats(); ++seat) people_[seat].money += won_[seat];
    }
    R_37_RESULT result{.nSTEP = IS_RESULT_WAIT, .lANITIME = Pace(), .nMISSION_MULTI = hand_->multi[winner]};
    for (int seat = 0; seat < Seats(); ++seat)
        result.lUSER.push_back({User(seat), {people_[seat].money, won_[seat]}, won_[seat]});
    Send(result);
    // 4700 ms, or 7300 if the winner's factor is above 1.
    return 4 * kFade + kCoins + 2200 + (hand_->multi[winner] > 1 ? 2600 : 0);
}

// Needs a settled hand, since won_ has no entry for the winner before SendResult. The jackpot is
// added to the money and to the win, so both figures in the message agree. The wait is 4000 + 1000
// + 3500 = 8500 ms.
int DominoTable::PayJackpot(int winner) {
    people_[winner].money += Jackpot();
    won_[winner] += Jackpot();
    Send(R_37_RESULTJACKPOT{.nSTEP = IS_RESULT_JACKPOT,
                            .nISJACKPOT = 1,
                            .lANITIME = Pace(),
                            .nTO_POS = User(winner).nSERIAL,
                            .stJACKPOTMONEY = Jackpot(),
                            .stRESULTTOTAL = won_[winner],
                            .stHAVEMONEY = {people_[winner].money, won_[winner]}});
    return kJackpot * 8 / 10 + kGoldBar + 3500;
}
