#pragma once
#include "ui/view.h"

// How the cards of a hand lie: in a row, or in a fan.
struct CONST_NUM {
    static constexpr float CardDistance = 61.75f, CardDegree = 15;
};

// The layers of the table in which cards lie, and where things belong. Seats run from the own one at the bottom to the
// right, the top and the left. All layers share one origin.
class ClimbingPositions : public View {
public:
    static constexpr int kSeats = 4;
    static inline Ref<ClimbingPositions> Instance;

    FIELD(Object, P_Player);                 // all cards that lie
    std::array<Ref<Object>, kSeats> P_Seat;  // in it: those of one seat
    FIELD(Object, P_Dummy);                  // in it: the deck of the deal
    FIELD(Object, P_Card);                   // above it: what flies
    FIELD(Object, Position);

    std::array<Ref<Object>, kSeats> tr_Pos, tr_TexturePos, tr_SPText;
    FIELD(Object, SummaryPos);
    // Flights bend through these: to the right, below, to the left, above, and the middle.
    std::array<Ref<Object>, 5> vBezierPoint;

    Object* GetPos(int posNum) const { return tr_Pos.at(posNum).get(); }
    // Where a card of a hand lies, and as `z` the angle by which its top leans clockwise.
    Vec3 getCardPos(int pos, int nowNum, int totalNum) const;
    // The same while a full hand is dealt.
    Vec3 getCardPos(int pos, int cardnum) const { return getCardPos(pos, cardnum, 13); }
    Vec3 GetSPTextPos(int posNum) const { return tr_SPText.at(posNum)->LocalPosition(); }
    float GetSummaryPosY() const { return SummaryPos->LocalPosition().y; }

protected:
    void Build() override;
};
