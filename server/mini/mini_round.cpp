/*
 * Holds what the betting games share: the guests, the current step, the taking of bets and the
 * replies to common requests. A derived game supplies the course of its rounds and calls `Start`
 * once it can run. From then on the coroutine moves `step_` along, while `Receive` handles
 * requests between its pauses and hands on to `Answer` what it doesn't know. Both run on the
 * server's context, so they share the guests without a lock.
 */
#include "server/mini/mini_round.h"

#include <fmt/chrono.h>

#include <asio/co_spawn.hpp>
#include <asio/detached.hpp>
#include <asio/redirect_error.hpp>
#include <asio/use_awaitable.hpp>

#include "server/main/words.h"
#include "server/web/service_pages.h"

namespace {

constexpr const char* kOthers[] = {"Ayu", "Budi", "Citra", "Dewa", "Eka", "Fajar", "Gita", "Hendra", "Intan", "Joko"};
constexpr int64_t kChips[] = {1'000, 10'000, 50'000, 100'000, 500'000, 1'000'000, 5'000'000, 10'000'000};
constexpr int kFirstChip = 7;

}  // namespace

// With a seed, rounds begin at 101 and the random numbers repeat from run to run. Without one, the
// first round is between 100 and 999.
MiniRound::MiniRound(PracticeServer& server, std::string code)
    : server_(server),
      code_(std::move(code)),
      round_(server.options.seed ? 101 : 100 + std::random_device()() % 900),
      random_(server.options.seed ? server.options.seed : std::random_device()()),
      timer_(server.context) {}

// Must be called from the derived constructor, because `Course` is still pure virtual while this
// class is being constructed.
void MiniRound::Start() { asio::co_spawn(server_.context, Course(), asio::detached); }

// Waits as long as `Hurried(ms)` says. If a huge `hurry` makes that 0, waits `ms` milliseconds instead.
asio::awaitable<void> MiniRound::Pause(int ms) {
    const auto wait = server_.Hurried(ms);
    timer_.expires_after(wait.count() > 0 ? wait : std::chrono::microseconds(ms * 1000));
    // The error goes into `stopped` instead of being thrown, so a cancelled wait doesn't end the
    // course of the game.
    asio::error_code stopped;
    co_await timer_.async_wait(asio::redirect_error(asio::use_awaitable, stopped));
}

void MiniRound::Join(Connection& client, Player& player) {
    // The key is the player, not the connection, so a player who returns finds the same bets and
    // results.
    Guest& guest = guests_[&player];
    guest.client = &client;
    guest.player = &player;
    ShowRound(guest);
}

void MiniRound::Leave(Connection& client) {
    for (auto& [player, guest] : guests_)
        if (guest.client == &client) guest.client = nullptr;
}

bool MiniRound::Receive(Connection& client, int id, ByteBuffer& body) {
    const auto found = std::ranges::find(guests_, &client, [](const auto& one) { return one.second.client; });
    if (found == guests_.end()) return false;
    Guest& guest = found->second;
    const int start = body._nPos;
    // Both games share several requests, which name their game.
    const auto mine = [&]<class Request>(Request) {
        if (id != static_cast<int>(Request::id)) return false;
        // Parsing moves the read position. It is set back afterwards too, so that the handler
        // reads the body from its start.
        body._nPos = start;
        const bool same = Parse<Request>(body).szGAMECODE == code_;
        body._nPos = start;
        return same;
    };
    if (mine(S_00_REQ_OPENMINIGAME{})) return Open(guest), true;
    // Closing needs no reply. The guest stays entered and goes on getting news.
    if (mine(S_00_REQ_CLOSEMINIGAME{})) return true;
    if (mine(S_00_REQ_MINI_BET_RESULT_HIS{})) {
        client.Send(R_00_MINI_BET_RESULT_HIS{code_, guest.results});
        return true;
    }
    if (mine(S_00_REQ_MINI_CHAT{})) {
        Tell(R_00_MINI_CHAT{code_, CHATTYPE::NORMAL, guest.player->nick, Parse<S_00_REQ_MINI_CHAT>(body).szMESSAGE});
        const char* other = kOthers[Random(0, 9)];
        for (const auto& [reader, his] : guests_)
            his.Send(R_00_MINI_CHAT{code_, CHATTYPE::NORMAL, other, Translated(*reader, "Good luck!")});
        return true;
    }
    return Answer(guest, id, body);
}

void MiniRound::Step(TAIXIUSTEP step, int time) {
    step_ = step;
    Tell(R_00_MINI_STEP{code_, static_cast<int>(step), time});
}

bool MiniRound::TakeBet(Guest& guest, int side, int64_t money) {
    const bool open = step_ == TAIXIUSTEP::IS_BET || step_ == TAIXIUSTEP::IS_BET_WAIT;
    // Refusing zero and negative amounts matters, as subtracting a negative bet would add money.
    if (!open || money <= 0 || money > guest.player->money) return false;
    guest.player->money -= money;
    guest.bets[side] += money;
    return true;
}

std::vector<MiniRound::OtherBet> MiniRound::BetsOfOthers(int first, int sides) {
    std::vector<OtherBet> bets(Random(0, 3));
    // `Random(0, 6)` leaves out the largest chip, so a bet is at most 4 times 5,000,000.
    for (OtherBet& bet : bets)
        bet = {first + Random(0, sides - 1), kOthers[Random(0, 9)], kChips[Random(0, 6)] * Random(1, 4)};
    return bets;
}

void MiniRound::Keep(Guest& guest, int winner, int64_t money) {
    // The newest result goes first, and beyond 30 the oldest is dropped. Call this before `round_`
    // moves on.
    guest.results.insert(guest.results.begin(), {round_, Now(), winner, money});
    if (guest.results.size() > 30) guest.results.pop_back();
}

List<st00_BUTTONSET> MiniRound::Buttons() {
    List<st00_BUTTONSET> buttons;
    for (size_t i = 0; i < std::size(kChips); ++i)
        buttons.push_back({kFirstChip + static_cast<int>(i), 1, "", kChips[i]});
    return buttons;
}

List<st00_DS_RANK> MiniRound::Ranking() {
    List<st00_DS_RANK> ranks;
    for (int place = 1; place <= 8; ++place) {
        // Steps of 3 through ten names don't repeat within eight places: 3, 6, 9, 2, 5, 8, 1, 4.
        const char* nick = kOthers[(place * 3) % 10];
        ranks.push_back({place, nick, PhotoOf(nick), 900'000'000 / (place * place)});
    }
    return ranks;
}

std::string MiniRound::Now() { return fmt::format("{:%H:%M:%S}", fmt::localtime(std::time(nullptr))); }
