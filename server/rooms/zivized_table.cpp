/*
 * Leads a table through hand after hand: draw for the lead, deal, turns, result. The steps change
 * `hand_`, send the client what happened, and pause while its effects run. Receive stores a play
 * or pass in `asked_` and wakes AskPlayer, which judges it. `hand_`, `lead_`, `row_` and `won_`
 * hold the progress, and the steps look at them first, so that Course can start again in the
 * middle of a hand without dealing anew or booking the result twice.
 */
#include "server/rooms/zivized_table.h"

#include <asio/use_awaitable.hpp>

#include "core/store/launch_settings.h"
#include "protocol/room/jackpot.h"

namespace {

using enum GAME_STEP_ZIVIZED;

// Times of the client's effects, in milliseconds.
constexpr int kFadeIn = 500, kFadeDelay = 300, kFlip = 400;
// These times go to the client and also make up the pauses in Deal and FlightOf, so a change here
// keeps both in step.
constexpr int kDeck = 300, kDealMove = 200, kDealGap = 30;
constexpr int kFly = 250, kSettle = 150, kCardGap = 50;
constexpr int kHeart = 800, kRankWait = 500, kRoll = 1000, kMoney = 1000;

// Numbers the times by position: {500, 300} becomes {0, 500} and {1, 300}. The order of the
// arguments therefore matters.
List<stTIME> Times(std::initializer_list<int> all) {
    List<stTIME> times;
    for (const int ms : all) times.push_back({static_cast<int>(times.size()), ms});
    return times;
}

List<stCARD> OnWire(const CardList& cards) {
    List<stCARD> all;
    for (const CardFace& card : cards) all.push_back({card.No, card.Type});
    return all;
}

// Placeholders for cards that lie face down.
List<stCARD> FaceDown(size_t count) { return List<stCARD>(count); }

CardList FromWire(const List<stCARD>& cards) {
    CardList all;
    for (const stCARD& card : cards) all.push_back({card.nNO, card.nTYPE});
    return all;
}

int FlightOf(size_t cards) { return kFly + kSettle + kCardGap * static_cast<int>(cards) + 150; }

IMAGE_IDX_01 EffectOf(const CardList& cards) {
    using enum IMAGE_IDX_01;
    // `cards` must not be empty, since front() is read below. Five or more cards get the same
    // effect whether they contain a two or not; four cards fall through to the last line.
    if (cards.size() >= 5) return REG_SP_STCARD_1;
    const bool twos = cards.front().No == 2;
    if (cards.size() == 1) return twos ? REG_SP_1CARD_1 : REG_ONECARD;
    if (cards.size() == 2) return twos ? REG_SP_2CARD_1 : REG_NORM_1;
    return twos ? REG_SP_3CARD_1 : REG_NORM_2;
}

}  // namespace

// The seat count and `kind_` come from the same two conditions and must stay in step: a duel has
// two seats whatever the launch setting says, and four seats mean kFour.
template <int Server>
ZivizedTable<Server>::ZivizedTable(PracticeServer& server, Player& player, const S_CONNECT_INFO<Server>& info)
    : Base(server, player, info, kDuel || LaunchSettings::tienlenSolo ? 2 : 4),
      kind_(kDuel                         ? ZivizedKind::kDuel
            : LaunchSettings::tienlenSolo ? ZivizedKind::kSolo
                                          : ZivizedKind::kFour),
      language_(info.nLANG) {}

template <int Server>
void ZivizedTable<Server>::Receive(int id, ByteBuffer& body) {
    switch (id) {
        case zivized::S_CHOICE_CARD<Server>::id:
            return this->AskForPlace(Parse<zivized::S_CHOICE_CARD<Server>>(body).nCHOICE);
        case zivized::S_CARDREG<Server>::id:
            // `asked_` has three states: unset is no answer yet, empty is a pass, and cards are a
            // play. An answer outside AskPlayer's wait is not kept, so it cannot count for a later
            // turn.
            if (!asking_) return Send(zivized::R_CARDREGERROR<Server>{});  // no play is expected now
            asked_ = FromWire(Parse<zivized::S_CARDREG<Server>>(body).stREG.lCARDS);
            return Wake();
        case zivized::S_GAMEPASS<Server>::id:
            if (asking_) asked_ = CardList();
            return Wake();
        case zivized::S_VIEW_CARDCNT<Server>::id:
            if (!hand_) return;
            return Send(zivized::R_VIEW_CARDCNT<Server>{.stUSER = User(ownSeat_),
                                                        .nCARDCNT = static_cast<int>(hand_->hands[ownSeat_].size()),
                                                        .lANITIME = Times({2000})});
        default:
            return Base::Receive(id, body);
    }
}

// Tien Len for two has a picture with its rules.
template <int Server>
std::string ZivizedTable<Server>::Guide() const {
    if (!IsSolo()) return Base::Guide();
    return server_.WebAddress(language_ ? "/rules/GUIDE_SOLO_KOR.png" : "/rules/GUIDE_SOLO_VN.png");
}

template <int Server>
void ZivizedTable<Server>::SendStep(GAME_STEP_ZIVIZED step, int ms) {
    Send(R_GAMESTEP<Server>{.nSTEP = step, .nSTEPTIME = ms});
}

template <int Server>
void ZivizedTable<Server>::SendState() {
    if (!hand_ && server_.Granted("join in mid-hand")) JoinInMidHand();
    zivized::R_GAMESTATE<Server> state{.nSTEP = IS_READY, .stMISSIONPOS = User(-1)};
    if (hand_) {
        state.nSTEP = hand_->IsOver() ? IS_GAMEEND_WAIT : IS_REG_WAIT;
        state.stSUN = User(hand_->lead);
        state.nMISSION_TYPE = hand_->mission;
        state.stMISSIONPOS = User(hand_->heart);
        state.nNO2DOWN = hand_->checker.rank.twoDown;
        if constexpr (kDuel) {
            state.nMISSION_MULTI = hand_->MissionTimes();
            state.nTABLECARDSCORE = hand_->pointsOnTable;
        }
        for (const stPATTERN& play : hand_->checker.GetPatternList())
            state.lREG.push_back({play.nPattern, OnWire(play.lCard)});
    }
    for (int seat = 0; seat < Seats(); ++seat) {
        auto& user = state.lUSERSTATE.emplace_back();
        user.stUSER = User(seat);
        user.nISPLAYER = this->StateOf(seat);
        user.stHAVEMONEY = people_[seat].money;
        if (!hand_) continue;
        const CardList& cards = hand_->hands[seat];
        // Other hands go out as blank cards, which tell the client their size but not their faces.
        user.lCARDS = seat == ownSeat_ ? OnWire(cards) : FaceDown(cards.size());
        if constexpr (kDuel) user.nTOT_REGSCORE = hand_->points[seat];
    }
    Send(state);
    if (hand_) Send(R_CURRENTSUN<Server>{.stUSER = User(hand_->lead)});
    this->SendAuto();
}

// Begins a hand with a few plays already on the table.
template <int Server>
void ZivizedTable<Server>::JoinInMidHand() {
    lead_ = 0;
    hand_ = std::make_unique<ZivizedHand>(DealZivized(Seats(), random_), lead_, kind_);
    // Counts the plays of the current trick. If passes end it, the list is cleared and the count
    // starts again, so the player joins a trick with three plays. Course then finds `hand_` set
    // and goes straight to the turns.
    while (hand_->checker.GetPatternList().size() < 3) {
        const CardList play = hand_->Pick();
        if (play.empty())
            hand_->Pass();
        else
            hand_->Play(play);
    }
}

template <int Server>
asio::awaitable<void> ZivizedTable<Server>::Course() {
    // `hand_` stays set until End drops it. A Course that starts while it is set skips guests,
    // draw and deal, and goes on with the turns.
    while (true) {
        // Stops between hands, not during one, and not while a draw is still due. The lead of -1
        // makes the next Course draw again.
        if (!hand_ && lead_ >= 0 && this->PauseBetweenHands()) {
            lead_ = -1;
            co_return;
        }
        if (!hand_) co_await this->ChangeGuests();
        if (!hand_ && lead_ < 0) co_await DrawForLead();
        if (!hand_) co_await Deal();
        while (!hand_->IsOver()) co_await Turn();
        co_await End();
    }
}

// Lets every player pick a card from a row. The player with the highest card leads; a two is the lowest card here.
template <int Server>
asio::awaitable<void> ZivizedTable<Server>::DrawForLead() {
    // A row left from an interrupted draw is kept together with its picks, so that cards already
    // shown stay true. Five places are enough, as there are at most four seats.
    if (row_.empty()) {
        row_ = DealZivized(1, random_).front();
        row_.resize(5);
        picks_.assign(Seats(), -1);
    }
    // Tien Len for two gets the row before the step, the other games after it.
    if (!IsSolo()) SendStep(IS_CHOICE_CARD, kChoose);
    zivized::R_CHOICE_SUN<Server> choice{.nSTEP = IS_CHOICE_CARD,
                                         .nSTEPTIME = kChoose,
                                         .lANITIME = Times({kFadeIn, kFadeDelay}),
                                         .lCARDS = FaceDown(row_.size())};
    Send(choice);
    if (IsSolo()) SendStep(IS_CHOICE_CARD, kChoose);
    co_await this->TakePlaces(static_cast<int>(row_.size()), kFadeIn + kFadeDelay);
    co_await Pause(kFlip + 1200);
    const auto lower = [this](int a, int b) { return RankOrder{true}.Less(row_[a], row_[b]); };
    // Compares the cards behind the picks, so each seat must have a place by now; -1 would index
    // outside the row. Picks {3, 0, 4, 1} with the highest card at place 4 give seat 2 the lead.
    lead_ = static_cast<int>(std::ranges::max_element(picks_, lower) - picks_.begin());
    row_.clear();
    if (IsSolo()) SendStep(IS_CHOICE_CARD_WAIT);
}

template <int Server>
void ZivizedTable<Server>::ShowPick(int seat, int place) {
    zivized::R_CHOICE_CARD<Server> pick{.stUSER = User(seat), .nCHOICE = place};
    pick.stCARD = OnWire({row_[place]}).front();
    Send(pick);
}

template <int Server>
void ZivizedTable<Server>::RefusePick() {
    Send(zivized::R_CHOICE_ERROR<Server>{User(ownSeat_), Translated(this->player_, "This card is taken.")});
}

template <int Server>
asio::awaitable<void> ZivizedTable<Server>::Deal() {
    using enum PT_ZIVIZED;
    co_await this->ShowJackpot();
    auto dealt = DealZivized(Seats(), random_);
    if (server_.Granted("straight 13")) dealt = DealZivizedRuns(Seats(), 1, PT_STRAIGHT13, random_);
    if (server_.Granted("straight 13 flush")) dealt = DealZivizedRuns(Seats(), 1, PT_STRAIGHT13_FLUSH, random_);
    if (server_.Granted("two special hands")) dealt = DealZivizedRuns(Seats(), 2, PT_STRAIGHT13, random_);
    // Turn lets the other seats pick in haste while this is set. They then pass whenever they can
    // and usually lead their lowest card, which tends to leave twos in their hands. The loop below
    // deals until the seat after the player's has one.
    keepsTwos_ = server_.Granted("held two");
    const auto isTwo = [](const CardFace& card) { return card.No == 2; };
    while (keepsTwos_ && std::ranges::none_of(dealt[(ownSeat_ + 1) % Seats()], isTwo))
        dealt = DealZivized(Seats(), random_);
    hand_ = std::make_unique<ZivizedHand>(std::move(dealt), lead_, kind_);
    // Tien Len for two draws only the first five missions, because its client knows no multiplier for the others.
    if (this->rule_ == 2) hand_->mission = MISSION_TYPE_ZIVIZED(1 + random_() % (IsSolo() ? 5 : 9));
    for (int type = 1; type <= 9; ++type)
        if (server_.Granted("mission " + std::to_string(type))) hand_->mission = MISSION_TYPE_ZIVIZED(type);

    SendDeal();
    // For four players this is 300 + 52 * 30 + 200 + 400 + 300 = 2760 ms, so the next message
    // waits for the last card to be dealt and turned.
    co_await Pause(kDeck + 13 * Seats() * kDealGap + kDealMove + kFlip + (kDuel ? 800 : 300));
    if (hand_->mission != MISSION_TYPE_ZIVIZED::M_T_IDLE) {
        SendMission();
        co_await Pause(1200);
    }
    SendStep(IS_FIRST_REG);
}

template <int Server>
void ZivizedTable<Server>::SendDeal() {
    Send(R_CURRENTSUN<Server>{.stUSER = User(lead_)});
    zivized::R_DIVIDE<Server> deal{.nSTEP = IS_DIVIDE};
    for (int seat = 0; seat < Seats(); ++seat) {
        auto& share = deal.lUSERS.emplace_back();
        share.stUSER = User(seat);
        share.nMOVE_TIME = kDealMove;
        share.nDELAY_TIME = kDealGap;
        share.nCOLLECTTIME = kDeck;
        const CardList& cards = hand_->hands[seat];
        share.lCARDS = seat == ownSeat_ ? OnWire(cards) : FaceDown(cards.size());
    }
    Send(deal);
}

template <int Server>
void ZivizedTable<Server>::SendMission() {
    zivized::R_SETMISSION<Server> mission{.nSTEP = IS_MISSION_START, .nMISSION_TYPE = hand_->mission};
    if constexpr (kDuel) mission.nMISSION_MULTI = hand_->MissionTimes();
    Send(mission);
}

template <int Server>
asio::awaitable<void> ZivizedTable<Server>::Turn() {
    // Taken once per turn and handed to AskPlayer, so a refused play does not win more time.
    const auto until = Clock::now() + std::chrono::milliseconds(server_.options.turnTime);
    const bool first = std::ranges::count(hand_->played, true) == 0;
    Send(zivized::R_CURRENTTURN<Server>{first ? IS_FIRST_REG_WAIT : IS_NEXT_WAIT, User(hand_->turn),
                                        server_.options.turnTime});
    if (IsSolo()) Send(R_BUTTONSET<Server>{});  // even an empty list makes Tien Len for two refresh its buttons
    // Stays unset when the server is to choose: for the other seats, and for the player under auto
    // play. An empty list is a pass, not a missing choice.
    std::optional<CardList> play;
    if (hand_->turn == ownSeat_ && !auto_) play = co_await AskPlayer(until);
    if (!play) {
        play = keepsTwos_ && hand_->turn != ownSeat_ ? hand_->PickInHaste() : hand_->Pick();
        const int hesitation = static_cast<int>(random_() % 600);
        co_await Pause(play->empty() ? 400 + hesitation : 700 + hesitation);
    }
    // The move is made and sent before the pause, which lasts as long as the function that made it
    // asks for.
    co_await Pause(play->empty() ? PlayPass() : Register(*play));
}

// Returns the player's play, or one picked in haste if the time runs out; no cards are a pass. Returns none if auto
// play is to choose it.
template <int Server>
asio::awaitable<std::optional<CardList>> ZivizedTable<Server>::AskPlayer(Clock::time_point until) {
    if (server_.Granted("away")) SendAway();
    while (!auto_) {
        asking_ = true;
        // Cleared before the wait, so that an answer already refused does not count again.
        asked_.reset();
        co_await Await(until);
        asking_ = false;
        if (!asked_) {
            // Woken without an answer before the time is up: look at auto play again and wait on,
            // until the same deadline.
            if (Clock::now() < until) continue;
            // Equality makes this happen once, at the miss that reaches the limit; an answer sets
            // the count back to 0. The current turn still ends with a hasty pick, and auto play
            // takes over afterwards.
            if (++missed_ == kMostMissed) SendAway();
            co_return hand_->PickInHaste();
        }
        missed_ = 0;
        const bool stands = asked_->empty() ? hand_->MayPass() : hand_->MayPlay(*asked_);
        if (stands && !server_.Granted("refuse play")) co_return std::move(asked_);
        Send(zivized::R_CARDREGERROR<Server>{});
    }
    co_return std::nullopt;
}

template <int Server>
int ZivizedTable<Server>::Register(const CardList& cards) {
    // Play passes the turn on and may move the heart, so the messages below need the values from
    // before.
    const int seat = hand_->turn, heart = hand_->heart;
    if (server_.Granted("two down")) hand_->checker.rank.twoDown = true;
    const int brought = hand_->Play(cards);
    zivized::R_CARDREG<Server> reg{.nSTEP = IS_REG_WAIT, .lANITIME = Times({kFly, kSettle, kCardGap})};
    reg.stREG = {User(seat), OnWire(cards), hand_->checker.GetPattern()};
    reg.nANI_IDX = EffectOf(cards);
    reg.nNO2DOWN = hand_->checker.rank.twoDown;
    if constexpr (kDuel) {
        reg.nADD_REGSCORE = brought;
        reg.nTOT_REGSCORE = hand_->pointsOnTable;
    }
    Send(reg);
    // A seat that fulfils the mission again keeps the heart, and no message is sent. The first
    // time, the heart comes from User(-1).
    if (hand_->heart != heart) {
        zivized::R_MISSIONSTATE<Server> moved{.nSTEP = IS_REG_WAIT,
                                              .nMISSION = hand_->mission,
                                              .stFROM = User(heart),
                                              .stTO = User(hand_->heart),
                                              .lANITIME = Times({kHeart})};
        if constexpr (kDuel) moved.nMISSION_MULTI = hand_->MissionTimes();
        Send(moved);
    }
    return std::max(FlightOf(cards.size()), kDuel ? 700 : 0);
}

template <int Server>
int ZivizedTable<Server>::PlayPass() {
    // Pass moves the turn on and, at the end of a trick, sets the points on the table to 0, so
    // both are read first.
    const int seat = hand_->turn, onTable = hand_->pointsOnTable;
    const int taker = hand_->Pass();
    zivized::R_GAMEPASS<Server> pass{.nSTEP = IS_NEXT_WAIT, .stUSER = User(seat)};
    // With two seats a single pass ends the trick, so `taker` is a seat here. With four it can be
    // -1, which must not index `points`.
    if constexpr (kDuel) pass.stCARDSCORE = {User(taker), onTable, hand_->points[taker]};
    Send(pass);
    if (taker < 0) return 300;
    SendStep(IS_PATTERN_CLEAR);
    return kDuel ? 1200 : 600;
}

template <int Server>
asio::awaitable<void> ZivizedTable<Server>::End() {
    if (!hand_->special.empty()) co_await Pause(SendSpecialHands());
    const int winner = hand_->turn;
    const auto ranks = hand_->Ranks(server_.Granted("tie"));
    if constexpr (kDuel) {
        R_40_LASTCARDSCORE last;
        // Play has already credited the winner with the points on the table. They are sent here
        // for display and set to 0, while points[winner] is the total that includes them.
        last.stCARDSCORE = {User(winner), std::exchange(hand_->pointsOnTable, 0), hand_->points[winner]};
        Send(last);
        co_await Pause(2000);
    }
    if (!IsSolo()) {
        SendStep(IS_GAMEEND);
        co_await Pause(300);
    }
    co_await Pause(IsSolo() ? SendSoloHands() : SendOpenHands());
    if (kDuel && hand_->special.empty())
        co_await CountPenalties(static_cast<int>(hand_->hands[1 - winner].size()), hand_->points[winner]);
    SendResult(ranks);
    co_await Pause(kRankWait + kRoll + kMoney + 2500);
    // No pause may come between the jackpot and the reset of the hand: a Course restarted in
    // between would run End again and could pay the jackpot a second time. The time that the
    // jackpot takes is therefore waited for afterwards.
    const int jackpot = server_.Granted("system jackpot") ? PaySystemJackpot(winner) : this->HandWon(winner);
    this->CountOwnHand();
    hand_.reset();  // the hand is paid, and must not continue after a lost connection
    won_.clear();
    lead_ = winner;
    co_await Pause(jackpot);
    if (IsSolo()) SendStep(IS_GAMEEND);  // the client keeps the open cards until IS_STOP
    SendStep(IS_STOP_WAIT);
    co_await Pause(500);
    SendStep(IS_STOP);
    co_await Pause(1000);
}

template <int Server>
int ZivizedTable<Server>::SendSpecialHands() {
    zivized::R_SP_REG<Server> special{.nSTEP = IS_SPECIAL_REG};
    // One time of 3000 for each special hand, then the three card times. They go out with 0 as
    // their number, so Times() does not fit here.
    std::vector<int> times(hand_->special.size(), 3000);
    times.insert(times.end(), {kFly, kSettle, kCardGap});
    for (const int ms : times) special.lANITIME.push_back({0, ms});
    for (const int seat : hand_->special) {
        const CardList cards = hand_->checker.SortCards(hand_->hands[seat]);
        auto& laid = special.lREGUSER.emplace_back();
        laid.stUSER = User(seat);
        laid.lCARDS = OnWire(cards);
        laid.nPATTERN = hand_->checker.Check_pattern(cards);
    }
    Send(special);
    return 5000 * static_cast<int>(hand_->special.size());
}

template <int Server>
int ZivizedTable<Server>::SendOpenHands() {
    constexpr int kMove = 200, kGap = 50, kTurn = 300;
    using enum EM_TIME_01;
    zivized::R_CARDOPEN<Server> open{.nSTEP = IS_OPEN};
    for (int seat = 0; seat < Seats(); ++seat) {
        auto& opened = open.lUSER.emplace_back();
        opened.stUSER = User(seat);
        if (seat == 0)
            opened.lANITIME = {
                {CARD_MOVE, kMove}, {CARD_MOVE_DELAY, kGap}, {CARDOPEN_MOVE, kTurn}, {PENALTY_DEALY, 300}};
        // A special hand already lies open after SendSpecialHands, so its cards are left out.
        if (!std::ranges::count(hand_->special, seat)) opened.lCARDS = OnWire(hand_->hands[seat]);
        opened.lPENALTY = hand_->PenaltiesOf(seat);
        if constexpr (kDuel) opened.nCARDSCORE = hand_->points[seat];
    }
    Send(open);
    // A duel waits briefly because CountPenalties gives its own time to the steps that follow.
    // Four players need 200 + 13 * 50 + 300 + 400 + 700 = 2250 ms.
    return kDuel ? 500 : kMove + 13 * kGap + kTurn + kFlip + 700;
}

// Returns how many milliseconds the client takes to open the cards and show the penalties.
template <int Server>
int ZivizedTable<Server>::SendSoloHands() {
    constexpr int kMove = 200, kPenalty = 2000, kCount = 500;
    zivized::R_CARDOPEN<Server> open{.nSTEP = IS_OPEN};
    int cards = 0, shown = 0;
    for (int seat = 0; seat < Seats(); ++seat) {
        auto& opened = open.lUSER.emplace_back();
        opened.stUSER = User(seat);
        opened.lANITIME = Times({kMove, kPenalty, kCount});
        if (!std::ranges::count(hand_->special, seat)) opened.lCARDS = OnWire(hand_->hands[seat]);
        opened.lPENALTY = hand_->PenaltiesOf(seat);
        cards += static_cast<int>(opened.lCARDS.size());
        const bool won = opened.lCARDS.empty();  // for the winner, the client shows only a fulfilled mission
        // Counts what the client shows: MISSION_SUCCESS for the winner, the other entries for the
        // loser. The comparison with `won` picks the right side, so the winner's WINNER entry
        // takes no time.
        if (hand_->special.empty())
            shown += static_cast<int>(std::ranges::count_if(opened.lPENALTY, [=](const auto& penalty) {
                return (PENALTY_TYPE_ZIVIZED(penalty.nTYPE) == PENALTY_TYPE_ZIVIZED::MISSION_SUCCESS) == won;
            }));
    }
    Send(open);
    return (kMove + 100) * cards + kPenalty * shown + kCount + 500;
}

// Shows step by step what the loser of a duel pays for.
template <int Server>
asio::awaitable<void> ZivizedTable<Server>::CountPenalties(int cards, int points) {
    struct Stage {
        GAME_STEP_ZIVIZED first, last;
        int ms;
    };
    const int loser = 1 - hand_->turn;
    int twos = 0;
    bool holdsPlay = false;
    for (const auto& penalty : hand_->PenaltiesOf(loser)) {
        const PENALTY_TYPE_ZIVIZED type{penalty.nTYPE};
        // Both tests rely on the order of the enum: the twos lie from PENALTY_NO2_S to
        // PENALTY_NO2_H, and the held combinations from PENALTY_TRIPLE on.
        twos += type >= PENALTY_TYPE_ZIVIZED::PENALTY_NO2_S && type <= PENALTY_TYPE_ZIVIZED::PENALTY_NO2_H;
        holdsPlay = holdsPlay || type >= PENALTY_TYPE_ZIVIZED::PENALTY_TRIPLE;
    }
    constexpr int kTag = 1700;
    // All six stages run even if there is nothing to show, then with a short wait. A loser with 12
    // cards and two twos that cost gets 400 + 1700 = 2100 ms for the cards over ten and 100 + 2 *
    // 2500 = 5100 ms for the twos.
    const std::array stages{
        Stage{IS_OPEN_REGCARDSCORE, IS_OPEN_REGCARDSCORE_END, 1500 + 100 * points},
        Stage{IS_OPEN, IS_OPEN_END, 1100 + 220 * cards},
        Stage{IS_OPEN_PENALTY_11OVERCARD, IS_OPEN_PENALTY_11OVERCARD_END, 400 + (cards > 10 ? kTag : 0)},
        Stage{IS_OPEN_PENALTY_JOKBO, IS_OPEN_PENALTY_JOKBO_END, 400 + (holdsPlay ? kTag + 700 : 0)},
        Stage{IS_OPEN_PENALTY_2CARD, IS_OPEN_PENALTY_2CARD_END, 100 + twos * (kTag + 800)},
        Stage{IS_OPEN_PENALTY_MISSION, IS_OPEN_PENALTY_MISSION_END,
              400 + (hand_->HasMissionPaid(hand_->turn) ? kTag : 0)}};
    for (const Stage& stage : stages) {
        SendStep(stage.first);
        co_await Pause(stage.ms);
        SendStep(stage.last);
    }
}

template <int Server>
void ZivizedTable<Server>::SendResult(const std::vector<int>& ranks) {
    // Filled once per hand. If End runs again after an interruption, the same amounts are shown
    // and nothing is booked twice; End must therefore clear `won_` together with `hand_`.
    if (won_.empty()) {
        std::vector<int64_t> money;
        for (const auto& person : people_) money.push_back(person.money);
        won_ = hand_->Settle(ranks, ante_, money);
        for (int seat = 0; seat < Seats(); ++seat) Book(seat, won_[seat]);
    }
    zivized::R_RESULT<Server> result{.nSTEP = IS_RESULT, .lANITIME = Times({kRankWait, kRoll, kMoney})};
    for (int seat = 0; seat < Seats(); ++seat) {
        auto& entry = result.lUSER.emplace_back();
        entry.stUSER = User(seat);
        entry.nRANK = ranks[seat];
        entry.nSCORE = static_cast<int>(hand_->hands[seat].size());
        entry.stHAVEMONEY = {people_[seat].money, people_[seat].gap};
        entry.stRESULTMONEY = won_[seat];
        entry.lPENALTY = hand_->PenaltiesOf(seat);
    }
    Send(result);
}

template <int Server>
int ZivizedTable<Server>::PayJackpot(int winner) {
    return Pay(R_RESULTJACKPOT<Server>{.nSTEP = IS_RESULT_JACKPOT, .nTO_POS = winner}, winner);
}

template <int Server>
int ZivizedTable<Server>::PaySystemJackpot(int winner) {
    return Pay(R_SYSTEMJACKPOT<Server>{.nSTEP = IS_RESULT_SYSTEMJACKPOT, .stUSER = User(winner)}, winner);
}

template <int Server>
template <class Message>
int ZivizedTable<Server>::Pay(Message won, int winner) {
    constexpr int kShow = 5000;
    const int64_t jackpot = this->Jackpot();
    Book(winner, jackpot);
    won.nISJACKPOT = 1;
    won.lANITIME = Times({kShow, kMoney, kRoll});
    won.stJACKPOTMONEY = jackpot;
    won.stRESULTTOTAL = jackpot;
    won.stHAVEMONEY = {people_[winner].money, people_[winner].gap};
    Send(won);
    // Gives 5000 * 8 / 10 + 1000 + 3500 = 8500 ms, so the wait counts four fifths of the show
    // time.
    return kShow * 8 / 10 + kMoney + 3500;
}

// The definitions live in this source file, so a server number used elsewhere needs its line here,
// or linking fails.
template class ZivizedTable<40>;
template class ZivizedTable<41>;
