#pragma once
#include <random>

#include "games/tienlen_solo/rules/checker.h"
#include "games/zivized/cards/checker.h"

// Zivized for four players; the duel for two, with points for the cards on the table; Tien Len for two.
enum class ZivizedKind { kFour, kDuel, kSolo };

// The rules of one hand of Zivized, without messages or timing. Seats count from 0 in playing order.
class ZivizedHand {
public:
    using Penalties = List<zivized::PENALTY_INFO>;

    // `dealt` holds a hand for each seat.
    ZivizedHand(std::vector<CardList> dealt, int lead, ZivizedKind kind);
    ZivizedHand(const ZivizedHand&) = delete;

    // Finds plays and, except at Tien Len for two, checks them. Its pattern list holds the plays of this trick.
    CHECK_ZIVIZED_01 checker;
    std::vector<CardList> hands;
    std::vector<bool> played;  // whether each seat has played any card
    const int lead;
    const ZivizedKind kind;
    int turn;                  // the seat whose turn it is; at the end, the winner
    std::vector<int> special;  // seats that were dealt a straight of thirteen, which ends the hand before it begins

    MISSION_TYPE_ZIVIZED mission = MISSION_TYPE_ZIVIZED::M_T_IDLE;
    int heart = -1;  // the seat that last fulfilled the mission and holds its heart; -1: nobody

    // Points in the duel. Those on the table go to the player who takes the trick.
    int pointsOnTable = 0;
    std::vector<int> points;

    bool IsDuel() const { return kind == ZivizedKind::kDuel; }
    bool IsSolo() const { return kind == ZivizedKind::kSolo; }
    bool IsOver() const { return !special.empty() || hands[turn].empty(); }
    bool MayPass() const { return checker.GetPattern() != 0; }
    bool MayPlay(const CardList& cards) const;
    // Returns the points that the play brings to the table.
    int Play(const CardList& cards);
    // Returns the seat that takes the trick if this pass ends it, otherwise -1.
    int Pass();

    // Chooses a play for the seat whose turn it is. No cards mean a pass.
    CardList Pick();
    CardList PickInHaste() const;

    int MissionTimes() const;
    bool HasMissionPaid(int winner) const;
    Penalties PenaltiesOf(int seat);
    // The places of all seats; 1 is the best. `tie` makes the last two of four players share the last place.
    std::vector<int> Ranks(bool tie) const;
    // Returns each seat's win or loss. Nobody pays more than they have.
    std::vector<int64_t> Settle(const std::vector<int>& ranks, int64_t ante, const std::vector<int64_t>& money);

private:
    void Next() { turn = (turn + 1) % static_cast<int>(hands.size()); }
    int TimesFor(int loser, int winner);

    int passes_ = 0;         // since the latest play of this trick
    CHECK_ZIVIZED_02 solo_;  // judges the plays of Tien Len for two
};

std::vector<CardList> DealZivized(int seats, std::mt19937& random);
// Deals as `DealZivized` does, but gives each of the first `runs` seats one card of every number: from two suits for a
// `PT_STRAIGHT13`, otherwise from all four.
std::vector<CardList> DealZivizedRuns(int seats, int runs, PT_ZIVIZED pattern, std::mt19937& random);
