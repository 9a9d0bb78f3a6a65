/*
 * Plays the game-independent side of a table for one player against practice opponents. The
 * constructor seats everybody, `LetIn` attaches a connection, and the client's sync request makes
 * `Receive` send the current state and `Start` the `Course` coroutine. `Course` waits through
 * `Pause` and `Await`, and `Stop` ends it by making those waits throw, so the game's state has to
 * live in members to survive a restart. Money flows from `Purse` through `SettleUp` into the
 * player's balance, with `settled_` marking what was already transferred. The jackpot depends on
 * two calls per hand: `ShowJackpot` before the deal, then `HandWon`.
 */
#include "server/rooms/practice_table.h"

#include <asio/co_spawn.hpp>
#include <asio/redirect_error.hpp>
#include <asio/use_awaitable.hpp>

#include "engine/base/log.h"
#include "protocol/room/buttons.h"
#include "protocol/room/domino.h"
#include "protocol/room/jackpot.h"
#include "protocol/room/susun.h"
#include "server/main/lobby_content.h"
#include "server/web/service_pages.h"

namespace {

// Thrown by `Await` to unwind a stopped `Course` through all its nested coroutines. The handler in
// `Start` swallows it, so a normal stop isn't logged as a failure.
struct Stopped {};

constexpr int64_t kHighestAnte = 100'000'000'000;  // keeps an impossible ante from overflowing the sums

constexpr const char* kTalk[] = {
    "Nice one!", "Hmm, let me see.", "I had that coming.", "Good luck everybody!", "One more hand?", "Haha!"};

constexpr int kJackpotOpens = 1000, kJackpotMoves = 500;

// Numbers under which the jackpot's two times are listed in messages.
template <int Server>
constexpr int kOpenTime = Server == 36   ? static_cast<int>(EM_TIME::JACKPOTOPEN_TIME)
                          : Server == 37 ? static_cast<int>(EM_TIME_37::JACKPOTOPEN_TIME)
                                         : 0;
template <int Server>
constexpr int kMoveTime = kOpenTime<Server> + 1;

}  // namespace

// A seed of 0 in the options means a random one. The ante is at least 1, so amounts derived from
// it don't collapse to zero.
template <int Server>
PracticeTableOf<Server>::PracticeTableOf(PracticeServer& server, Player& player, const S_CONNECT_INFO<Server>& info,
                                         int seats)
    : server_(server),
      player_(player),
      ante_(std::clamp<int64_t>(info.stINFO.stMIN_BETMONEY, 1, kHighestAnte)),
      rule_(info.stINFO.nRULE1),
      random_(server.options.seed ? server.options.seed : std::random_device()()),
      places_(seats),
      room_(info.stINFO.nROOMNO > 0 ? static_cast<int>(info.stINFO.nROOMNO) : kNewRoom) {
    people_ = {{player.nick.empty() ? player.id : player.nick, player.sex, player.holdings.Level(), player.money},
               Other(0, 500 * ante_),
               Other(1, 700 * ante_),
               Other(2, 300 * ante_)};
    // A table with fewer than four seats drops the last opponents. A larger one gets persons with
    // an empty `id`, which stands for a free seat everywhere in this class.
    people_.resize(seats);
    // The whole balance counts as already settled, so sitting down is neither a win nor a loss.
    settled_ = player.money;
}

template <int Server>
auto PracticeTableOf<Server>::Other(int place, int64_t money) const -> Person {
    constexpr int kLikes = 3;
    const Guest& guest = GuestAt(room_, place);
    return {guest.nick, guest.sex, guest.level, money, kLikes};
}

// Free seats are skipped, because their money of 0 would otherwise look like somebody who can't
// pay the ante.
template <int Server>
void PracticeTableOf<Server>::HelpOut() {
    for (Person& person : people_) {
        if (person.id.empty() || person.money >= ante_) continue;
        person.money = NeededFor(ante_);
        &person == &people_[ownSeat_] ? Say("More play gold for you, on the house!")
                                      : Say("More play gold for @, on the house!", person.id);
        SendChairs();
    }
    SettleUp();  // so that the gift doesn't count as won
}

// The piggy bank grows by one ante per recorded hand until it is full. `std::exchange` stores the
// new level at the seat and hands back the old one, so the announcement goes out only if the two
// differ.
template <int Server>
void PracticeTableOf<Server>::Played(int64_t won) {
    auto& own = player_.holdings;
    own.piggy = std::min(own.piggy + ante_, Holdings::kFullPiggy);
    own.Played(Game(), won);
    if (std::exchange(people_[ownSeat_].level, own.Level()) == own.Level()) return;
    Send(
        R_LEVELUP<Server>{.lUSERS = {{.stUSER = User(ownSeat_), .stLV = {.nLEVEL = own.Level(), .stMAX_POINT = 100}}}});
    Say("You've reached level @.", std::to_string(own.Level()));
}

template <int Server>
void PracticeTableOf<Server>::CountOwnHand() {
    if (!CountsHand()) return;
    // Has to run before `SettleUp`, which wipes out the difference. With 50,000 settled and 53,000
    // in the purse, the hand is recorded as 3,000 won, and then `settled_` becomes 53,000.
    Played(Purse(ownSeat_) - settled_);
    SettleUp();
}

template <int Server>
void PracticeTableOf<Server>::LetIn(Connection& client) {
    client_ = &client;
    EnterRoom();
}

template <int Server>
void PracticeTableOf<Server>::EnterRoom() {
    R_INTOROOMOK<Server> room{.nROOMIDX = 1,
                              .nNO = room_,
                              .nMAXUSER = places_,
                              .nCURCNT = Seats(),
                              .nSERIAL = Serial(ownSeat_),
                              .nRULE1 = rule_};
    if constexpr (Server != 38) room.stANTE = ante_;
    Send(room);
}

// Seats, money and jackpot stay as they are, so that the next sync request can continue from them.
template <int Server>
void PracticeTableOf<Server>::Dropped() {
    Stop();
    client_ = nullptr;
}

template <int Server>
void PracticeTableOf<Server>::Receive(int id, ByteBuffer& body) {
    switch (id) {
        case S_GAMESYNC<Server>::id:
            // A sync request can arrive while a course is running. Without this, two courses would
            // play the same table at once.
            Stop();
            SendChairs();
            SendJackpot();
            SendState();
            Send(R_BUTTONSET<Server>{
                .lBTNS = {{.nINDEX = BTN_IDX_01::BTN_HELP, .nSTATE = BTN_STATE::BTN_ENABLE, .szMSG = Guide()}}});
            return Start();
        case S_OUTTOSESSIONROOM<Server>::id:
            // If the player can't go yet, the request toggles the booking, so a second request
            // cancels the first. `Wake` lets a waiting course notice the change early.
            if (MayGo() && !leaving_) return Leave();
            leaving_ = !leaving_;
            Send(R_EXITBOOKING<Server>{User(ownSeat_), leaving_});
            return Wake();
        case S_REQ_CHAT<Server>::id:
            return Answer(Parse<S_REQ_CHAT<Server>>(body));
        case S_EMOSEND<Server>::id:
            return Send(
                R_EMOSEND<Server>{.szID = people_[ownSeat_].id, .nEINDEX = Parse<S_EMOSEND<Server>>(body).nEINDEX});
        case S_EMO_TOSEND<Server>::id: {
            const auto thrown = Parse<S_EMO_TOSEND<Server>>(body);
            Send(R_EMO_TOSEND<Server>{
                .szFROMID = people_[ownSeat_].id, .szTOID = thrown.szTOID, .nEMOINDEX = thrown.nEMOINDEX});
            // The target throws the same thing back after 2.5 seconds. Whether they are still here
            // and not blocked is checked only then, because both can change in the meantime.
            return Later(2500, [this, thrown] {
                if (!Find(thrown.szTOID) || player_.circle.Blocks(thrown.szTOID)) return;
                Send(R_EMO_TOSEND<Server>{
                    .szFROMID = thrown.szTOID, .szTOID = people_[ownSeat_].id, .nEMOINDEX = thrown.nEMOINDEX});
            });
        }
        case S_REQ_USERINFO<Server>::id:
            return ShowProfile(Parse<S_REQ_USERINFO<Server>>(body).szID);
        case S_REQ_SENDLIKE<Server>::id: {
            const std::string liked = Parse<S_REQ_SENDLIKE<Server>>(body).szREQID;
            if (Person* person = Find(liked)) ++person->likes;
            return Send(R_REQ_SENDLIKE<Server>{.nISSUCCESS = 1, .szSUCCESSID = liked});
        }
        case S_REQ_ADDFRIEND<Server>::id: {
            const std::string id = Parse<S_REQ_ADDFRIEND<Server>>(body).szREQID;
            player_.circle.Befriend(id);
            return Say("You and @ are friends now.", id);
        }
        case S_REQ_USERBLOCK<Server>::id: {
            const std::string id = Parse<S_REQ_USERBLOCK<Server>>(body).szREQID;
            player_.circle.Block(id);
            return Say("@ won't bother you anymore.", id);
        }
    }
}

template <int Server>
void PracticeTableOf<Server>::Answer(const S_REQ_CHAT<Server>& chat) {
    Send(R_CHAT<Server>{.szMSGID = people_[ownSeat_].id, .szMSG = chat.szMSG});
    if (random_() % 2) return;
    // Adding 1 to `size - 1` steps past the own seat can't come back to it. With four seats and
    // the player at 2, the remainders 0, 1 and 2 give the seats 3, 0 and 1.
    const int other = (ownSeat_ + 1 + static_cast<int>(random_() % (people_.size() - 1))) % Seats();
    if (people_[other].id.empty()) return;
    // Keeps the id, not the seat, because somebody else may sit there when the answer is due.
    Later(1500, [this, id = people_[other].id, line = kTalk[random_() % std::size(kTalk)]] {
        if (Find(id) && !player_.circle.Blocks(id))
            Send(R_CHAT<Server>{.szMSGID = id, .szMSG = Translated(player_, line)});
    });
}

template <int Server>
PHOTO_INFO<Server> PracticeTableOf<Server>::PhotoInfo(const Person& person) const {
    // Compares addresses, so `person` has to be an element of `people_`. A copy of the player's
    // entry would be taken for an opponent.
    const bool own = &person == &people_[ownSeat_];
    return {.nCONN = 1, .szPHOTO = own ? player_.photo : PhotoOf(person.id), .nBIG_PHOTO = 1};
}

template <int Server>
void PracticeTableOf<Server>::ShowProfile(const std::string& id) {
    const Person* person = Find(id);
    if (!person) return;
    R_USERINFO<Server> info{.nSEX = person->sex,
                            .stMONEY = Purse(static_cast<int>(person - people_.data())),
                            .szSTATUSMSG = Translated(player_, "Practice makes perfect."),
                            .nLIKECNT = person->likes};
    info.stUSER.szID = id;
    const bool own = person == &people_[ownSeat_];
    info.stLV = {.nLEVEL = person->level, .stPOINT = own ? player_.holdings.LevelPercent() : 40, .stMAX_POINT = 100};
    info.stPHOTO = PhotoInfo(*person);
    const auto state = own ? BTN_STATE::BTN_DISABLE : BTN_STATE::BTN_ENABLE;
    // The buttons for social ties begin at a different number in each game's enum. Their count
    // below is taken from `BTN_IDX_01` for all of them, so the other enums need an equally long
    // run of buttons from `BTN_LIKE` on.
    constexpr int kTies = Server == 38                   ? static_cast<int>(BTN_IDX_03::BTN_LIKE)
                          : Server == 97                 ? static_cast<int>(BTN_IDX_RODAVE99::BTN_LIKE)
                          : Server == 36 || Server == 37 ? static_cast<int>(BTN_IDX_05::BTN_LIKE)
                                                         : static_cast<int>(BTN_IDX_01::BTN_LIKE);
    constexpr int kButtons = static_cast<int>(BTN_IDX_01::BTN_MAX) - static_cast<int>(BTN_IDX_01::BTN_LIKE);
    for (int button = kTies; button < kTies + kButtons; ++button)
        info.lBTN.push_back({.nINDEX = button, .nSTATE = state});
    Send(info);
}

template <int Server>
auto PracticeTableOf<Server>::Find(const std::string& id) -> Person* {
    const auto found = std::ranges::find(people_, id, &Person::id);
    // An empty id would match the first free seat, so it is refused.
    return id.empty() || found == people_.end() ? nullptr : &*found;
}

template <int Server>
CHAIR<Server> PracticeTableOf<Server>::ChairOf(int seat) const {
    const Person& person = people_[seat];
    CHAIR<Server> chair;
    chair.stUSER = User(seat);
    chair.stPHOTO = PhotoInfo(person);
    chair.nSEX = person.sex;
    if constexpr (Server != 38) chair.stHAVEMONEY = {person.money, person.gap};
    chair.nSTATE = StateOf(seat);
    chair.nEXIT = seat == ownSeat_ && leaving_;
    chair.nHIDDEN = IsHidden(seat);
    return chair;
}

template <int Server>
void PracticeTableOf<Server>::SendChairs() {
    R_CHAIRSTATE<Server> chairs;
    for (int seat = 0; seat < Seats(); ++seat) chairs.lCHAIRS.push_back(ChairOf(seat));
    Send(chairs);
}

template <int Server>
USERSTATE PracticeTableOf<Server>::StateOf(int seat) const {
    if (people_[seat].id.empty()) return USERSTATE::US_NONE;
    return InHand() ? USERSTATE::US_PLAY : USERSTATE::US_SIT;
}

// `people_` remembers which seat was freed, so that the newcomer also comes if the connection breaks in between.
template <int Server>
asio::awaitable<void> PracticeTableOf<Server>::ChangeGuests(bool mayLeave) {
    // If the course is stopped during the first pause, `left` stays set. The next call then sends
    // nobody else away, but waits again and seats the newcomer. `emptied` is used after that
    // pause, so `people_` must not be resized or reordered meanwhile.
    constexpr int kEmpty = 3000, kArrives = 2000;
    const auto isEmptied = [](const Person& person) { return !person.left.empty(); };
    if (mayLeave && !leaving_ && std::ranges::none_of(people_, isEmptied)) LetGuestGo();
    const auto emptied = std::ranges::find_if(people_, isEmptied);
    if (emptied == people_.end()) co_return;
    co_await Pause(kEmpty);
    *emptied = Newcomer();
    const int seat = static_cast<int>(emptied - people_.begin());
    R_CHAIRMOD<Server> change{.stUSER = User(seat), .nNEXTSTATE = USERSTATE::US_SIT, .stTO = ChairOf(seat)};
    // The newcomer comes from no seat, just as a leaving guest in `LetGuestGo` goes to none.
    change.stFROM.stUSER.nSERIAL = kNoSeat;
    Send(change);
    co_await Pause(kArrives);
}

template <int Server>
void PracticeTableOf<Server>::LetGuestGo() {
    const int hands = server_.options.guestChange;
    // On average one call in `hands` sends a guest away, and 0 turns this off. Nobody leaves
    // before a first winner is known.
    if (hands == 0 || lastWinner_ < 0 || random_() % hands > 0) return;
    std::vector<int> guests;
    for (int seat = 0; seat < Seats(); ++seat)
        if (seat != ownSeat_ && seat != jackpotAt_ && seat != lastWinner_ && !people_[seat].id.empty())
            guests.push_back(seat);
    if (guests.empty()) return;
    const int seat = guests[random_() % guests.size()];
    // Taken before the seat is cleared, since `User` reads the id from it.
    const stUSER_BASE left = User(seat);
    R_CHAIRMOD<Server> change{.stUSER = left, .nNEXTSTATE = USERSTATE::US_NONE, .stFROM = ChairOf(seat)};
    change.stTO.stUSER.nSERIAL = kNoSeat;
    // The new entry is built before it replaces the old one, so the id moves to `left` while
    // everything else is reset. The empty `id` makes the seat count as unoccupied.
    people_[seat] = {.left = people_[seat].id};
    Send(change);
    Send(R_OTHERPLAYERLEFT<Server>{.stOUT = left, .stHOST = User(ownSeat_)});
}

// Brings 100 to 199 antes. The search starts at a random place and goes upwards past everybody who
// is at the table, and past the guest who has just left, whose id is still in `left`.
template <int Server>
auto PracticeTableOf<Server>::Newcomer() -> Person {
    const int64_t antes = 100 + static_cast<int>(random_() % 100);
    const auto isHere = [this](const std::string& id) {
        return Find(id) || std::ranges::count(people_, id, &Person::left);
    };
    int place = static_cast<int>(random_() % 100);
    while (isHere(Other(place, 0).id)) ++place;
    return Other(place, antes * ante_);
}

template <int Server>
stUSER_BASE PracticeTableOf<Server>::User(int seat) const {
    // `jackpotAt_` is passed here even when it is -1 for nobody, which must not index `people_`.
    if (seat < 0) return {kNoSeat, ""};
    return {Serial(seat), people_[seat].id};
}

template <int Server>
void PracticeTableOf<Server>::SettleUp() {
    // Adds only the change since the last call. With 50,000 settled, 47,000 in the purse and a
    // balance of 60,000, the balance becomes 57,000, and a second call adds nothing.
    player_.money += Purse(ownSeat_) - std::exchange(settled_, Purse(ownSeat_));
}

template <int Server>
bool PracticeTableOf<Server>::LeaveOrHelpOut() {
    leaving_ ? Leave() : HelpOut();
    return leaving_;
}

template <int Server>
bool PracticeTableOf<Server>::PauseBetweenHands() {
    SettleUp();
    // Brings in what the balance gained or lost elsewhere. If a mini game added 2,000 during the
    // hand, the player has them at the table now, and since `settled_` moves along, they don't
    // count as won in the next hand.
    people_[ownSeat_].money = settled_ = player_.money;
    if (LeaveOrHelpOut()) return true;
    if (!server_.Granted("room change")) return false;
    ++room_;
    // Both are seat numbers, which mean other people after the rotation.
    jackpotAt_ = lastWinner_ = -1;
    // Everybody moves up one seat and the last one comes to seat 0, so `ownSeat_` has to grow by
    // one to keep pointing at the player. A, B, C, D becomes D, A, B, C.
    std::ranges::rotate(people_, people_.end() - 1);
    ownSeat_ = (ownSeat_ + 1) % Seats();
    EnterRoom();
    return true;
}

template <int Server>
int PracticeTableOf<Server>::HandWon(const std::vector<int>& winners) {
    // Even a call without winners uses up the hand. `ShowJackpot` resets the flag before the next
    // deal.
    if (std::exchange(handWon_, true) || winners.empty()) return 0;
    const bool again = HasJackpot() && std::ranges::count(winners, jackpotAt_) > 0;
    // In a split pot, the jackpot's holder takes precedence over the first winner listed.
    lastWinner_ = again ? jackpotAt_ : winners.front();
    if (again || server_.Granted("jackpot win")) {
        // The payment comes before the reset, because `Jackpot()` is computed from `jackpot_`.
        const int time = PayJackpot(lastWinner_);
        jackpot_ = kNewJackpot;
        jackpotAt_ = -1;
        jackpotOpen_ = false;
        return time;
    }
    if (!HasJackpot()) return 0;
    // A new jackpot at 75 passes 100 after 13 hands, with 75 + 26 = 101. Once open, it goes to the
    // latest winner, who then needs just one more win.
    jackpot_ += 2;
    return jackpotOpen_ ? MoveJackpot(lastWinner_) : 0;
}

template <int Server>
asio::awaitable<void> PracticeTableOf<Server>::ShowJackpot() {
    handWon_ = false;
    // Both are determined before the wish changes `jackpot_`. At 99 the client gets a preview,
    // while at 101 the jackpot opens.
    const bool fills = HasJackpot() && !jackpotOpen_, full = jackpot_ >= 100;
    const bool wished = server_.Granted("jackpot preview");
    if (wished) jackpot_ = 95;
    if (wished || (fills && !full)) SendJackpotPreview();
    if ((fills && full) || server_.Granted("jackpot open")) {
        // The state is set before the pause, so a course that is stopped during it doesn't open
        // the jackpot again after a restart.
        jackpotOpen_ = true;
        jackpotAt_ = lastWinner_;
        SendOpenJackpot(true);
        co_await Pause(9000);
    }
    if (jackpotOpen_ && server_.Granted("jackpot move")) co_await Pause(MoveJackpot(jackpotAt_ == 0 ? 1 : 0));
}

template <int Server>
void PracticeTableOf<Server>::SendJackpot() {
    if (!HasJackpot()) return;
    jackpotOpen_ ? SendOpenJackpot(false) : SendJackpotPreview();
}

template <int Server>
void PracticeTableOf<Server>::ForgetWinner(int seat) {
    // Clears both, so nobody can complete a pair of wins begun at the freed seat. An open jackpot
    // stays open without a holder until `HandWon` moves it to the next winner.
    if (seat == jackpotAt_ || seat == lastWinner_) jackpotAt_ = lastWinner_ = -1;
}

template <int Server>
void PracticeTableOf<Server>::SendJackpotPreview() {
    // Susun also needs the text for a new jackpot, which is 75 percent full, otherwise its icon keeps the old text.
    constexpr int kLeast = Server == 36 ? 75 : 80;
    // `jackpot_` can be 100 or more before the jackpot is opened, but a preview never claims that
    // it is full.
    const int percent = std::min(jackpot_, 99);
    if (percent < kLeast) return;
    Send(R_JACKPOTPREVIEW<Server>{
        .szMSG = Translated(player_, "The jackpot is @ percent full.", std::to_string(percent)), .nPER = percent});
}

// With `shows`, the client shows how the jackpot opens.
template <int Server>
void PracticeTableOf<Server>::SendOpenJackpot(bool shows) {
    R_JACKPOTOPEN<Server> open{.stMONEY = Jackpot(),
                               .szMSG = Translated(player_, "Win two hands in a row, and the jackpot is yours!"),
                               .nTO_POS = User(jackpotAt_).nSERIAL};
    if constexpr (Server == 97) open.nISPLAYING = !shows;
    if constexpr (Server == 38) {
        open.nANITIME = shows ? kJackpotOpens : 0;
        open.nMOVETIME = shows ? kJackpotMoves : 0;
    }
    if constexpr (ListsItsTimes(Server))
        if (shows) open.lANITIME = {{kOpenTime<Server>, kJackpotOpens}, {kMoveTime<Server>, kJackpotMoves}};
    Send(open);
}

template <int Server>
int PracticeTableOf<Server>::MoveJackpot(int seat) {
    // The message needs the old holder, so `jackpotAt_` changes only after it is sent.
    R_JACKPOTPOS<Server> move{
        .nFROM_POS = User(jackpotAt_).nSERIAL, .nTO_POS = User(seat).nSERIAL, .stMONEY = Jackpot()};
    if constexpr (Server == 38) move.nMOVETIME = kJackpotMoves;
    if constexpr (ListsItsTimes(Server)) move.lANITIME = {{kMoveTime<Server>, kJackpotMoves}};
    Send(move);
    jackpotAt_ = seat;
    return 2000;
}

template <int Server>
void PracticeTableOf<Server>::TellIfAway() {
    // Resets the count as well, so the message appears once for each lost seat.
    if (std::exchange(missed_, 0) < kMostMissed) return;
    const char* why = "You were away, so you left your seat. Take a seat to play on.";
    Send(R_GAMEMESSAGE<Server>{.szMSG = Translated(player_, why)});
}

// The unfinished hand has to be recorded before `SettleUp`, otherwise its result would already be
// settled and count as 0. `SettleUp` still matters for hands that don't count in the record.
template <int Server>
void PracticeTableOf<Server>::Leave() {
    gone_ = true;
    Stop();
    CountOwnHand();
    SettleUp();
    Send(R_EXIT<Server>{.stUSER = User(ownSeat_)});
}

// The handler holds the timer, which would otherwise be destroyed and cancelled at once, and the
// table, which `what` may use. `Stop` doesn't cancel these timers, so `what` has to check for
// itself whether its action still makes sense.
template <int Server>
void PracticeTableOf<Server>::Later(int ms, std::function<void()> what) {
    const auto timer = std::make_shared<asio::steady_timer>(server_.context, server_.Hurried(ms));
    timer->async_wait([timer, what, self = shared_from_this()](asio::error_code error) {
        if (!error) what();
    });
}

template <int Server>
void PracticeTableOf<Server>::Start() {
    // Each start gets its own `Run`, so a stopped course that hasn't unwound yet keeps seeing its
    // own `over` flag and can't be revived by the new one. The handler's `self` keeps the table
    // alive until the coroutine has ended.
    run_ = std::make_shared<Run>(Run{asio::steady_timer(server_.context)});
    asio::co_spawn(server_.context, Course(), [self = shared_from_this()](std::exception_ptr error) {
        try {
            if (error) std::rethrow_exception(error);
        } catch (const Stopped&) {
        } catch (const std::exception& failure) {
            EngineLog::Line("practice table: {}", failure.what());
        }
    });
}

template <int Server>
void PracticeTableOf<Server>::Stop() {
    if (!run_) return;
    // The flag has to accompany the cancelling, because a cancelled timer alone looks like a
    // `Wake`. The course doesn't end in here, but when it next resumes in or calls `Await`.
    run_->over = true;
    run_->timer.cancel();
}

template <int Server>
void PracticeTableOf<Server>::Drop() {
    Stop();
    // `client_` is cleared before closing, so nothing more is sent to this connection. There has
    // to be one, which `Send` makes sure of.
    std::exchange(client_, nullptr)->Close();
}

template <int Server>
asio::awaitable<void> PracticeTableOf<Server>::Pause(int ms) {
    // The deadline is fixed once, so a wake-up after 1 of 3 seconds leads to a wait for the
    // remaining 2.
    const auto until = Clock::now() + server_.Hurried(ms);
    do co_await Await(until);  // a request by the player doesn't shorten the pause
    while (Clock::now() < until);
}

template <int Server>
asio::awaitable<void> PracticeTableOf<Server>::Await(Clock::time_point until) {
    // Keeps the run that this coroutine belongs to, because `run_` may already be a newer one when
    // the wait ends.
    const std::shared_ptr<Run> run = run_;
    // After `Stop`, a new wait would have nobody to cancel it and would last until its deadline.
    if (run->over) throw Stopped();
    run->timer.expires_at(until);
    asio::error_code woken;
    // `Wake` cancels the timer, which arrives as an error code here instead of an exception. The
    // caller isn't told whether it was woken or the time ran out, and has to check the clock or
    // its own state.
    co_await run->timer.async_wait(asio::redirect_error(asio::use_awaitable, woken));
    if (run->over) throw Stopped();
}

// The member functions are defined here and not in the header, so each server's table has to be
// instantiated explicitly. A number that `GAME_SERVERS` doesn't list fails at linking.
#define TABLE(server) template class PracticeTableOf<server>;
GAME_SERVERS(TABLE)
