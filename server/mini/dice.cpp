/*
 * Runs a dice game in endless rounds, in which guests and invented players bet on a low or a high
 * total. Course is the clock of the game: it opens the betting, throws the dice once the time is
 * up, shows the result and then pays. Between its pauses, Answer takes the guests' bets, and both
 * sources of bets go through Count, which keeps the totals and the list for the current round. The
 * history outlives the rounds.
 */
#include "server/mini/mini_round.h"

namespace {

using enum TAIXIUSTEP;

constexpr int kLow = 1, kHigh = 2, kSeconds = 20;

// A total of 3 to 10 is low and 11 to 18 is high. Each side has 108 of the 216 possible throws.
int SideOf(int score) { return score > 10 ? kHigh : kLow; }

// The dice game: players bet on a low or a high total of three dice.
class Dice : public MiniRound {
public:
    // Throws a hundred rounds in advance, so the first guest already sees a history. If the first
    // real round is 500, they get the numbers 400 to 499. Start comes last and belongs here: while
    // the constructor of MiniRound runs, the overrides of this class can't be reached yet.
    explicit Dice(PracticeServer& server) : MiniRound(server, "51") {
        for (int i = 100; i > 0; --i) Throw(round_ - i);
        Start();
    }

private:
    struct Side {
        int64_t total = 0;
        std::set<std::string> bettors;
    };

    // Returns a reference into `history_`, which is good only until the next throw. Beyond a
    // hundred results, the oldest one is dropped.
    const st00_DS_HISTORY& Throw(int64_t round) {
        const int a = Random(1, 6), b = Random(1, 6), c = Random(1, 6);
        history_.push_back({round, a, b, c, a + b + c, SideOf(a + b + c)});
        if (history_.size() > 100) history_.erase(history_.begin());
        return history_.back();
    }

    asio::awaitable<void> Course() override {
        for (;; ++round_) {
            // The bets of the last round stay until here, so guests can still look at them after
            // the result.
            sides_.clear();
            bets_.clear();
            for (auto& [player, guest] : guests_) guest.bets.clear();
            seconds_ = kSeconds;
            Tell(R_00_DS_GAMESTART{round_, seconds_});
            Step(IS_BET);
            // The seconds are a member, not a local variable, so that guests who come in during
            // the betting are told the time that is left.
            for (; seconds_ > 0; --seconds_) {
                co_await Pause(1000);
                BetOthers();
            }
            Tell(R_00_DS_SEC{0});
            Step(IS_BET_END);
            co_await Pause(700);
            Step(IS_DISPLAY_END);
            // The dice are thrown only after the betting time. The result is copied because it is
            // used again after long pauses.
            const st00_DS_HISTORY result = Throw(round_);
            Tell(R_00_DS_RESULT_DICE{round_, result.nDICE1, result.nDICE2, result.nDICE3, result.nSCORE,
                                     result.nWINTYPE, 1});
            // Changes the step and nothing else. Open passes it on to a guest who enters while the
            // dice are being shown.
            step_ = IS_DICE_RESULT;
            co_await Pause(7000);
            Step(IS_PERSONAL_RESULT);
            // Pays only after the dice have been shown, so a new balance doesn't give the result
            // away.
            for (auto& [player, guest] : guests_) Pay(guest, result.nWINTYPE);
            co_await Pause(4000);
            Step(IS_CLEAR);
            co_await Pause(800);
        }
    }

    void BetOthers() {
        R_00_DS_OTHERBET news;
        for (const OtherBet& bet : BetsOfOthers(kLow, 2)) {
            news.lBET.push_back({0, bet.side, bet.nick, Now(), bet.money, 0});
            Count(bet.side, bet.nick, bet.money);
        }
        if (news.lBET.empty()) return;
        Tell(news);
        // Bets by others release what guests had booked. Taking the amount and setting it to 0 in
        // one go means that each guest hears of it once. If nobody else has bet, the early return
        // above leaves the bookings alone.
        for (auto& [player, guest] : guests_)
            for (const auto& [side, money] : guest.bets)
                if (std::exchange(guest.booked, 0) > 0)
                    guest.Send(R_00_DS_BETCHANGE{guest.player->nick, {0, side, guest.player->nick, Now(), money, 0}});
    }

    // Bettors are a set of names, so a player who bets twice raises the total twice but counts as
    // one person. The number of a bet is its place in the list, from 0.
    void Count(int side, const std::string& nick, int64_t money) {
        sides_[side].total += money;
        sides_[side].bettors.insert(nick);
        bets_.push_back({static_cast<int>(bets_.size()), side, Now(), nick, money, 1});
    }

    void Bet(Guest& guest, const st00_DS_BET& wish) {
        // Anything but low counts as high. The sides are 1 and 2, so 3 - side is the opposite one.
        const int side = wish.nBETPOS == kLow ? kLow : kHigh;
        const int64_t money = wish.stBETMONEY;
        // A guest may add to a bet but not bet on both sides in one round. Pay relies on this when
        // it looks at the first bet only.
        if (guest.bets.contains(3 - side) || !TakeBet(guest, side, money)) return;
        Count(side, guest.player->nick, money);
        // The whole bet is booked while nobody has bet against it. A first bet of 500 on low, with
        // nothing on high, is booked with 500; if high has any bets, nothing is booked.
        const int64_t booked = sides_[3 - side].total == 0 ? money : 0;
        guest.booked += booked;
        guest.Send(R_00_DS_BET{guest.player->nick, {0, side, guest.player->nick, Now(), money, booked}});
    }

    void Pay(Guest& guest, int winner) {
        if (guest.bets.empty()) return;
        const auto [side, money] = *guest.bets.begin();
        const bool won = side == winner;
        // Twice the bet is the stake and an equal win. With a bet of 500, a winner gets 1'000 and
        // is kept as +500, and a loser as -500.
        if (won) guest.player->money += 2 * money;
        guest.Send(R_00_DS_RESULT_MONEY{guest.player->nick, won ? WINTYPE::WL_WIN : WINTYPE::WL_LOSE, Now(),
                                        won ? 2 * money : money, guest.player->money});
        Keep(guest, winner, won ? money : -money);
    }

    void ShowRound(Guest& guest) override {
        if (step_ != IS_BET) return;
        guest.Send(R_00_DS_SEC{seconds_});
    }

    void Open(Guest& guest) override {
        // Looks up the totals for one side together with the guest's own bet, which is 0 if there
        // is none. A side without bets gets an empty entry in the map.
        const auto side = [&](int one) {
            const auto own = guest.bets.find(one);
            return st00_DS_TOTALBETINFO{sides_[one].total,
                                        {own == guest.bets.end() ? 0 : own->second, 0},
                                        static_cast<int>(sides_[one].bettors.size())};
        };
        guest.Send(R_00_DS_GAMEINFO{guest.player->nick, static_cast<int>(step_), step_ == IS_BET ? seconds_ : 0,
                                    Buttons(), side(kHigh), side(kLow), round_, guest.player->money});
    }

    // Returns true if the request belongs to this game, even if a bet was turned down, and false
    // for an id that it doesn't know.
    bool Answer(Guest& guest, int id, ByteBuffer& body) override {
        Connection& client = *guest.client;
        if (id == static_cast<int>(S_00_REQ_DS_BET::id)) return Bet(guest, Parse<S_00_REQ_DS_BET>(body).stBET), true;
        if (id == static_cast<int>(S_00_REQ_DS_BETLIST::id))
            return client.Send(R_00_DS_BETLIST{guest.player->nick, 1, 1, bets_}), true;
        if (id == static_cast<int>(S_00_REQ_DS_RANK::id))
            return client.Send(R_00_DS_RANK{guest.player->nick, Ranking()}), true;
        if (id != static_cast<int>(S_00_REQ_DS_HISTORY::id)) return false;
        const auto high = std::ranges::count_if(history_, [](const auto& one) { return one.nWINTYPE == kHigh; });
        const int highs = static_cast<int>(high), all = static_cast<int>(history_.size());
        client.Send(R_00_DS_HISTORY{guest.player->nick, highs, all - highs, history_});
        return true;
    }

    std::map<int, Side> sides_;
    List<st00_DS_BETLIST> bets_;
    List<st00_DS_HISTORY> history_;
};

}  // namespace

// The class is local to this file, so other code can reach the game only through MiniRound.
std::unique_ptr<MiniRound> MakeDice(PracticeServer& server) { return std::make_unique<Dice>(server); }
