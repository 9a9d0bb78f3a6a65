#pragma once
#include <random>

#include "games/tienlen_solo/rules/checker.h"
#include "games/zivized/cards/checker.h"

// For four, for two with points for what lies on the table, and Tien Len for two.
enum class ZivizedKind { kFour, kDuel, kSolo };

// One hand of Zivized by its rules alone: no messages, no time. Seats are counted from 0 in playing order.
class ZivizedHand {
public:
    using Penalties = List<zivized::PENALTY_INFO>;

    // `dealt` holds a hand for each seat.
    ZivizedHand(std::vector<CardList> dealt, int lead, ZivizedKind kind);
    ZivizedHand(const ZivizedHand&) = delete;

    // What lies on the table stands in its list of patterns, which the next trick empties.
    CHECK_ZIVIZED_01 checker;
    std::vector<CardList> hands;
    std::vector<bool> played;  // who got rid of a card at all
    const int lead;
    const ZivizedKind kind;
    int turn;                  // whose it is, and at last who won
    std::vector<int> special;  // who was dealt a run of thirteen, which ends the hand before it begins

    MISSION_TYPE_ZIVIZED mission = MISSION_TYPE_ZIVIZED::M_T_IDLE;
    int heart = -1;  // who holds it

    // The duel counts points: those on the table go to whoever takes the trick.
    int pointsOnTable = 0;
    std::vector<int> points;

    bool IsDuel() const { return kind == ZivizedKind::kDuel; }
    bool IsSolo() const { return kind == ZivizedKind::kSolo; }
    bool IsOver() const { return !special.empty() || hands[turn].empty(); }
    bool MayPass() const { return checker.GetPattern() != 0; }
    bool MayPlay(const CardList& cards) const;
    // Returns the points that the play brings to the table.
    int Play(const CardList& cards);
    // Returns who takes the trick when this ends it, or -1.
    int Pass();

    // What the computer does for whoever's turn it is. No cards mean a pass.
    CardList Pick();
    CardList PickInHaste() const;

    int MissionTimes() const;
    bool HasMissionPaid(int winner) const;
    Penalties PenaltiesOf(int seat);
    // 1 is the best. Who shares a place takes the lower one; `tie` makes the two worst share theirs.
    std::vector<int> Ranks(bool tie) const;
    // What each wins or loses. Nobody pays more than he has.
    std::vector<int64_t> Settle(const std::vector<int>& ranks, int64_t ante, const std::vector<int64_t>& money);

private:
    void Next() { turn = (turn + 1) % static_cast<int>(hands.size()); }
    int TimesFor(int loser, int winner);

    int passes_ = 0;         // since the latest play
    CHECK_ZIVIZED_02 solo_;  // judges plays at that table
};

std::vector<CardList> DealZivized(int seats, std::mt19937& random);
// The same, but the first one or two seats hold a card of each number: of one half of the deck or of both.
std::vector<CardList> DealZivizedRuns(int seats, int runs, PT_ZIVIZED pattern, std::mt19937& random);
