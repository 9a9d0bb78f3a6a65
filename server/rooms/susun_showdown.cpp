/*
 * Works out who pays whom at the end of a hand of Susun and builds the messages that show it. Each
 * paying step asks the hand how many antes every seat wins from every other, moves the money in
 * `players`, and then describes the new balances. Its message is stored, so asking again doesn't
 * pay again. The steps draw on the same purses, so they have to be called in the order of the
 * game: special hands, lines one to three, scoops, and then the total.
 */
#include "server/rooms/susun_showdown.h"

#include <algorithm>
#include <numeric>

#include "protocol/room/steps.h"

namespace {

using enum GAME_STEP_05;

constexpr int kView = 2000, kMove = 1000, kOpen = 500;  // milliseconds that the client takes to show each effect
// Indexed by part: the special hands first, then the three lines.
constexpr GAME_STEP_05 kSteps[] = {IS_MAUBINH, IS_RESULT_1, IS_RESULT_2, IS_RESULT_3};

// Expects a code that `SpecialOf` returns for a special hand. Whatever is not 1, 3 or 4 counts as
// six pairs.
GRADE_POINT_05 GradeOfSpecial(int code) {
    using enum GRADE_POINT_05;
    return code == 1 ? SPECIAL_ST13 : code == 3 ? SPECIAL_FLUSH3 : code == 4 ? SPECIAL_ST3 : SPECIAL_PAIR6;
}

int64_t Sum(const std::vector<int64_t>& won) { return std::accumulate(won.begin(), won.end(), int64_t{0}); }

}  // namespace

SusunShowdown::SusunShowdown(const SusunHand& hand, std::vector<Player> all, int64_t ante)
    : players(std::move(all)), hand_(hand), ante_(ante) {}

auto SusunShowdown::Pay(const std::function<int(int seat, int other)>& antes) -> Won {
    const int seats = hand_.Seats();
    Won won(seats, std::vector<int64_t>(seats));
    std::vector<int64_t> left;
    // What each player can still pay in this step. It is fixed before any money moves, so winnings
    // from this step can't be used to pay in it. A negative purse counts as empty.
    for (const Player& player : players) left.push_back(std::max<int64_t>(player.money, 0));
    for (int seat = 0; seat < seats; ++seat)
        for (int other = 0; other < seats; ++other) {
            // Lower seats collect first. With an ante of 100 and 500 left, a player who owes 4
            // antes to seat 0 and 3 to seat 1 pays 400 and then 100. Negative numbers of antes are
            // ignored, because the same debt comes up as a positive number when the two seats are
            // swapped.
            const int64_t money = std::min(std::max(antes(seat, other), 0) * ante_, left[other]);
            left[other] -= money;
            won[seat][other] += money;
            won[other][seat] -= money;
        }
    for (int seat = 0; seat < seats; ++seat)
        for (int64_t* purse : {&players[seat].money, &players[seat].gap, &players[seat].total})
            *purse += Sum(won[seat]);
    return won;
}

int SusunShowdown::SpecialTimes(int seat) const {
    const int code = hand_.SpecialOf(seat);
    return code ? SusunHand::SpecialTimes(code) : 0;
}

const R_36_RESULTPART& SusunShowdown::Specials() {
    if (parts_[0]) return *parts_[0];
    // Without the check for the same seat, a special hand would use up its owner's own `left` and
    // pay the others less. Two special hands pay each other: a dragon gets 13 antes from six pairs
    // and gives 3 back.
    const Won won = Pay([this](int seat, int other) { return seat == other ? 0 : SpecialTimes(seat); });
    return parts_[0].emplace(Tell(0, won));
}

const R_36_RESULTPART& SusunShowdown::Line(int part) {
    if (parts_[part]) return *parts_[part];
    const Won won = Pay([=, this](int seat, int other) { return hand_.LineWon(seat, other, part - 1); });
    return parts_[part].emplace(Tell(part, won));
}

// Returns the message about a step of the showdown, with the results from each player's point of view. Part 0 is the
// special hands, 1 to 3 are the lines.
R_36_RESULTPART SusunShowdown::Tell(int part, const Won& won) const {
    const int seats = hand_.Seats();
    R_36_RESULTPART told{.nSTEP = kSteps[part], .nSTEPTIME = kTime - kBetween, .nMAUBINH = part == 0};
    for (int seat = 0; seat < seats; ++seat) {
        // Part 0 shows the special hands, and the lines show the other ones.
        if ((part == 0) != (hand_.SpecialOf(seat) != 0)) continue;
        const std::span<const int> cards = part ? hand_.Line(seat, part - 1) : std::span<const int>(hand_.hands[seat]);
        told.lCARDS.push_back({.stUSER = players[seat].user, .lCARDS = BoardCards(cards)});
    }
    if (part == 0 && told.lCARDS.empty()) return told;
    for (int viewer = 0; viewer < seats; ++viewer) {
        auto& info = told.lWINLOSE.emplace_back();
        info.stUSER = players[viewer].user;
        info.lANITIME = {{EM_TIME::JOKBO_VIEW, kView}, {EM_TIME::MONEY_MOVE, kMove}, {EM_TIME::CARD_OPEN, kOpen}};
        info.nSETFAILED = hand_.IsFouled(viewer);
        info.nMAUBINH = hand_.SpecialOf(viewer) != 0;
        // The viewer's own entry holds the sum of the step, the others hold what they won from the
        // viewer. If seat 0 wins 300 from seat 1 and loses 100 to seat 2, it sees 200, -300 and
        // 100.
        for (int seat = 0; seat < seats; ++seat)
            info.lWINLOSE.push_back(Entry(seat, part, seat == viewer ? Sum(won[seat]) : won[seat][viewer]));
    }
    // The multiples are the same for each viewer, so looking at the first one's entries is enough.
    const auto isLong = [](const st36_RESULT_PART& entry) { return entry.nMULTI > 1; };
    if (part > 0 && std::ranges::any_of(told.lWINLOSE[0].lWINLOSE, isLong)) told.nSTEPTIME = kLongTime - kBetween;
    return told;
}

st36_RESULT_PART SusunShowdown::Entry(int seat, int part, int64_t won) const {
    const Player& player = players[seat];
    st36_RESULT_PART entry{.stUSER = player.user,
                           .nWINLOSE = won > 0   ? emRESULT_05::R_WIN
                                       : won < 0 ? emRESULT_05::R_LOSE
                                                 : emRESULT_05::R_TIE,
                           .nSETFAILED = hand_.IsFouled(seat),
                           .nMAUBINH = hand_.SpecialOf(seat) != 0,
                           .stRESULTMONEY = won,
                           .stRESULTTOTAL = player.total,
                           .stHAVEMONEY = {player.money, player.gap}};
    // A special hand keeps its own grade and multiple in the messages about the lines, too.
    if (const int code = hand_.SpecialOf(seat)) {
        entry.nJOKBO = GradeOfSpecial(code);
        entry.nMULTI = SusunHand::SpecialTimes(code);
    } else if (part > 0) {
        entry.nJOKBO = SusunHand::GradeOfLine(hand_.Line(seat, part - 1), part - 1);
        entry.nMULTI = SusunHand::TimesOfLine(hand_.Line(seat, part - 1), part - 1);
    }
    return entry;
}

st36_ALLKILL SusunShowdown::Scoop(int seat, int64_t money) const {
    const Player& player = players[seat];
    return {.stUSER = player.user,
            .stKILLMONEY = money,
            .stRESULTTOTAL = player.total,
            .stHAVEMONEY = {player.money, player.gap}};
}

// A player who lost all three lines to another one pays the same once more.
const R_36_RESULTALLKILL& SusunShowdown::Scoops() {
    if (scoops_) return *scoops_;
    // Adds up the three lines again. Four of a kind in the back, a straight in the middle and
    // three of a kind in the front make 3 + 1 + 3 = 7 more antes.
    const Won won = Pay([this](int seat, int other) {
        int antes = 0;
        for (int line = 0; line < kLines && hand_.Scoops(seat, other); ++line)
            antes += hand_.LineWon(seat, other, line);
        return antes;
    });
    R_36_RESULTALLKILL& told = scoops_.emplace(R_36_RESULTALLKILL{.nSTEP = IS_RESULT_ALLKILL, .nSTEPTIME = kTime});
    for (int seat = 0; seat < hand_.Seats(); ++seat) {
        auto& user = told.lUSER.emplace_back();
        user.stUSER = players[seat].user;
        user.lANITIME = {{EM_TIME::JOKBO_VIEW, 1000}, {EM_TIME::MONEY_MOVE, kMove}};
        auto info = Scoop(seat, 0);
        for (int other = 0; other < hand_.Seats(); ++other) {
            // The amounts are from the other player's side: negative for those whom `seat`
            // scooped, positive for those who scooped `seat`. A loser with nothing left to pay
            // gives 0 and appears in neither list.
            if (won[seat][other] > 0) user.lKILL.push_back(Scoop(other, won[other][seat]));
            if (won[seat][other] >= 0) continue;
            user.lKILLED.push_back(Scoop(other, won[other][seat]));
            info.lTOUSER.push_back(Scoop(other, won[other][seat]));
        }
        if (!info.lTOUSER.empty()) told.lKILLINFO.push_back(info);
    }
    return told;
}

// Built anew at each call, so it includes a jackpot that has been added to `players` since.
R_36_RESULT SusunShowdown::Result() const {
    R_36_RESULT result{.nSTEP = IS_RESULT_TOTAL, .nSTEPTIME = kTime};
    for (const Player& player : players)
        result.lUSER.push_back({.stUSER = player.user,
                                .lANITIME = {{EM_TIME::JOKBO_VIEW, 1000}},
                                .stHAVEMONEY = {player.money, player.gap},
                                .stRESULTMONEY = player.total});
    return result;
}
