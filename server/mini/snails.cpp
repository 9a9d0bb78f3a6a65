/*
 * Runs an endless snail race: 20 seconds of betting, a race, the payout and a short break.
 * `Course` drives the steps and plans a race only when betting has closed, so no result exists
 * while bets are taken. Bets of guests and made-up players both go through `Count`, which keeps
 * the totals and the bet list in step. These last until the next round begins, so a game opened
 * during the race or payout still shows them.
 */
#include <algorithm>

#include "server/mini/mini_round.h"

namespace {

using enum TAIXIUSTEP;

// The snails' numbers must stay consecutive, since bets are drawn and clamped as a range.
// `kMultiple` is in thousandths: a winning bet pays 1.95 times its stake.
constexpr int kRed = 3, kBlue = 4, kYellow = 5, kSeconds = 20, kMultiple = 1950, kGold = 100;

// The snail race: each snail's way is a list of stretches, one of which may slow it down.
class Snails : public MiniRound {
public:
    explicit Snails(PracticeServer& server) : MiniRound(server, "52") {
        // Fills the history with the 100 rounds before the first one, for example 1 to 100 if that
        // is 101.
        for (int i = 100; i > 0; --i) Plan(round_ - i);
        Start();
    }

private:
    // Plans a race and records its result. Returns the milliseconds that the slowest snail takes.
    int Plan(int64_t round) {
        // A fresh object also empties the three lists of stretches, which would otherwise grow
        // with each race.
        race_ = {.stGAME_IDX = round};
        std::vector<std::pair<int, int>> times;
        for (const int snail : {kRed, kBlue, kYellow}) {
            auto& plan = snail == kRed ? race_.lSNAIL_RED : snail == kBlue ? race_.lSNAIL_BLUE : race_.lSNAIL_YELLOW;
            int all = 0;
            // The last stretch, number 4, is never chosen.
            const int event = Random(-1, 3);  // the stretch that slows the snail down; -1: none
            for (int part = 0; part < 5; ++part) {
                const int time = Random(1500, 2600);
                // `all` is the time at which the stretch begins: after stretches of 2000 and 1800
                // ms, the third begins at 3800. The event changes the fourth value and the flag
                // but not the time, so the times alone decide the race.
                plan.push_back({part, all, time, part == event ? Random(3, 6) : Random(10, 22), part == event});
                all += time;
            }
            times.push_back({all, snail});
        }
        // If two snails take equally long, the pairs are ordered by snail number, so red comes
        // before blue and blue before yellow.
        std::ranges::sort(times);
        race_.nWINNER = times[0].second;
        history_.push_back({round, times[0].second, times[1].second, times[2].second});
        if (history_.size() > 100) history_.erase(history_.begin());
        return times[2].first;
    }

    asio::awaitable<void> Course() override {
        for (;; ++round_) {
            totals_.clear();
            bets_.clear();
            for (auto& [player, guest] : guests_) guest.bets.clear();
            seconds_ = kSeconds;
            step_ = IS_BET;
            Tell(R_00_SR_BETSTART{round_, seconds_});
            Step(IS_BET, seconds_);
            for (; seconds_ > 0; --seconds_) {
                co_await Pause(1000);
                BetOthers();
            }
            // From this step on `TakeBet` refuses, so the race planned next can't be bet on.
            Step(IS_BET_END);
            const int race = Plan(round_);
            Tell(race_);
            step_ = IS_SNAIL_RESULT;
            // Waits at least 1.5 seconds longer than the slowest snail takes. With 9200 ms the
            // limit is 10700, which makes 11 pauses of a second. `past_` also tells `ShowRound`
            // how far the race has got.
            for (past_ = 0; past_ * 1000 < race + 1500; ++past_) co_await Pause(1000);
            Step(IS_PERSONAL_RESULT, 2000);
            // Guests who are away are paid as well; just the message to them is dropped.
            for (auto& [player, guest] : guests_) Pay(guest);
            co_await Pause(5000);
            Step(IS_CLEAR);
            co_await Pause(3000);
        }
    }

    void BetOthers() {
        R_00_SR_OTHERBET news;
        for (const OtherBet& bet : BetsOfOthers(kRed, 3)) Count(news.lBET, bet.side, bet.nick, bet.money);
        if (!news.lBET.empty()) Tell(news);
    }

    void Count(List<st00_SR_BET>& news, int side, const std::string& nick, int64_t money) {
        totals_[side] += money;
        // The size before the insertion serves as the bet's number, so numbers start at 0 in each
        // round.
        bets_.push_back({static_cast<int>(bets_.size()), side, nick, Now(), money});
        news.push_back(bets_.back());
    }

    void Bet(Guest& guest, const st00_SR_BET& wish) {
        // A side out of range becomes the nearest snail: 9 counts as yellow.
        const int side = std::clamp<int>(wish.nBETPOS, kRed, kYellow);
        // One bet per snail and round. This is checked before `TakeBet`, which would already take
        // the money.
        if (guest.bets.contains(side) || !TakeBet(guest, side, wish.stBETMONEY)) return;
        List<st00_SR_BET> one;
        Count(one, side, guest.player->nick, wish.stBETMONEY);
        guest.Send(R_00_SR_BET{code_, guest.player->id, guest.player->nick, one[0]});
    }

    void Pay(Guest& guest) {
        if (guest.bets.empty()) return;
        int64_t spent = 0, won = 0;
        for (const auto& [side, money] : guest.bets) {
            spent += money;
            // Multiplies before dividing to keep the fraction: 1500 gives 2925, which is rounded
            // down to 2900.
            if (race_.nWINNER == side) won += money * kMultiple / 1000 / kGold * kGold;  // rounded down to whole gold
        }
        guest.player->money += won;
        // The stakes were taken when the bets were made, so `won` is added in full above and the
        // gain is just for show. Bets of 1000 on red and on blue bring 1900 if red wins, a gain of
        // -100, and count as a loss.
        const int64_t gain = won - spent;
        const auto end = gain > 0 ? WINTYPE::WL_WIN : gain < 0 ? WINTYPE::WL_LOSE : WINTYPE::WL_TIE;
        guest.Send(R_00_SR_RESULT_MONEY{
            guest.player->id, guest.player->nick, end, Now(), std::abs(gain), guest.player->money, {}});
        Keep(guest, race_.nWINNER, gain);
    }

    void ShowRound(Guest& guest) override {
        if (step_ == IS_BET) return guest.Send(R_00_MINI_STEP{code_, static_cast<int>(step_), seconds_});
        if (step_ != IS_SNAIL_RESULT) return;
        // Lets a guest who arrives during the race join it at the right second. The shared `race_`
        // is set back to 0 afterwards.
        race_.nRACE_PAST_SEC = past_;
        guest.Send(race_);
        race_.nRACE_PAST_SEC = 0;
    }

    void Open(Guest& guest) override {
        int64_t all = 0;
        for (const auto& [side, money] : totals_) all += money;
        R_00_SR_GAMEINFO info{guest.player->id, guest.player->nick, static_cast<int>(step_),
                              seconds_,         kSeconds,           Buttons()};
        for (const int side : {kRed, kBlue, kYellow}) {
            const auto own = guest.bets.find(side);
            // The snail's share of the bets in thousandths, rounded to the nearest: 2000 of 3000
            // gives 667. Without bets it is 0, which avoids dividing by zero.
            info.lBETINFO.push_back({side, totals_[side], own == guest.bets.end() ? 0 : own->second,
                                     all > 0 ? static_cast<int>((totals_[side] * 1000 + all / 2) / all) : 0});
        }
        info.stGAME_IDX = round_;
        info.stHAVEMONEY = guest.player->money;
        info.stMIN_BET = 1'000;
        info.stMAX_BET = 20'000'000;
        info.nWIN_MULT = kMultiple;
        info.nBETEND_SEC = 5;
        guest.Send(info);
    }

    bool Answer(Guest& guest, int id, ByteBuffer& body) override {
        // Not null here, because `Receive` found the guest by this connection.
        Connection& client = *guest.client;
        const std::string &name = guest.player->id, &nick = guest.player->nick;
        if (id == static_cast<int>(S_00_REQ_SR_BET::id)) return Bet(guest, Parse<S_00_REQ_SR_BET>(body).stBET), true;
        if (id == static_cast<int>(S_00_REQ_SR_BETLIST::id))
            return client.Send(R_00_SR_BETLIST{name, nick, 1, 1, bets_}), true;
        if (id == static_cast<int>(S_00_REQ_SR_RANK::id)) return client.Send(R_00_SR_RANK{name, nick, Ranking()}), true;
        if (id != static_cast<int>(S_00_REQ_SR_HISTORY::id)) return false;
        std::map<int, int> wins;
        // A snail without a win in the history gets 0 from the map below.
        for (const auto& one : history_) ++wins[one.nWINNER];
        client.Send(R_00_SR_HISTORY{name, nick, wins[kRed], wins[kBlue], wins[kYellow], history_});
        return true;
    }

    std::map<int, int64_t> totals_;
    List<st00_SR_BET> bets_;
    List<st00_SR_HISTORY> history_;
    R_00_SR_RACE_INFO race_;
    int past_ = 0;
};

}  // namespace

std::unique_ptr<MiniRound> MakeSnails(PracticeServer& server) { return std::make_unique<Snails>(server); }
