#pragma once
#include <deque>
#include <set>

#include "games/mini/sides/bet_list.h"

// Flies the bets of other players to their sides, each with a name and an amount.
class FlyingBets : public View {
public:
    std::function<Vec2(BetPosition)> placeOf;
    Vec2 start;  // about where a bet starts, relative to its side. A positive `x` is towards the middle of the window.
    Answer<const MiniBet&> onCount;
    bool toEachSide = false;    // one bet for each side sets out at a time, instead of one in all
    bool countsAtOnce = false;  // a bet counts as it sets out, and not when it lands

    // If too many bets for a side are waiting, a new one counts at once.
    void Add(MiniBet bet);
    // Ends all flights, and counts every bet that isn't counted yet.
    void Land();
    // Drops all flying and waiting bets without counting them.
    void Clear();

    void OnFrame() override;

private:
    void Fly(const MiniBet& bet);
    void Arrive(int flight);

    std::deque<MiniBet> waiting_;
    std::map<int, std::pair<MiniBet, Ref<Object>>> flying_;
    float loopTime = 0;
    std::map<BetPosition, int> columns_;  // the column that the last bet to each side took
    int flights_ = 0;
};
