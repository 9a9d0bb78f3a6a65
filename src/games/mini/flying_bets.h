#pragma once
#include <deque>
#include <set>

#include "games/mini/sides/bet_list.h"

// The bets of the others fly to their sides one after another, with a name and an amount.
class FlyingBets : public View {
public:
    std::function<Vec2(BetPosition)> placeOf;
    Vec2 start;  // from that place, towards the middle: where nothing else is to be read
    Answer<const MiniBet&> onCount;
    bool toEachSide = false;    // one sets out to each side at a time, and not one in all
    bool countsAtOnce = false;  // a bet counts as it sets out, and not when it lands

    // One that finds too many waiting counts at once.
    void Add(MiniBet bet);
    // Nothing flies any more: the rest counts now.
    void Land();
    // They are of no interest any more.
    void Clear();

    void OnFrame() override;

private:
    void Fly(const MiniBet& bet);
    void Arrive(int flight);

    std::deque<MiniBet> waiting_;
    std::map<int, std::pair<MiniBet, Ref<Object>>> flying_;
    float loopTime = 0;
    std::map<BetPosition, int> columns_;  // that the last one to each side took
    int flights_ = 0;
};
