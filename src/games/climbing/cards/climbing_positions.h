#pragma once
#include "ui/view.h"

// The distance between two cards: in layout units if the hand lies in a row, in degrees if it is a fan.
struct CONST_NUM {
    static constexpr float CardDistance = 61.75f, CardDegree = 15;
};

// The table's layers for cards, and the places of things on the table. Seats run from the bottom to the right, the top
// and the left. All layers share one origin.
class ClimbingPositions : public View {
public:
    static constexpr int kSeats = 4;
    static inline Ref<ClimbingPositions> Instance;

    FIELD(Object, P_Player);                 // cards in the hands and on the table
    std::array<Ref<Object>, kSeats> P_Seat;  // inside P_Player: the cards of each seat
    FIELD(Object, P_Dummy);                  // inside P_Player: cards that no seat holds, such as the deck
    FIELD(Object, P_Card);                   // drawn over P_Player: cards that are being thrown
    FIELD(Object, Position);

    std::array<Ref<Object>, kSeats> tr_Pos, tr_TexturePos, tr_SPText;
    FIELD(Object, SummaryPos);
    // Flights bend towards these points: to the right, below, to the left, above, and in the middle.
    std::array<Ref<Object>, 5> vBezierPoint;

    Object* GetPos(int posNum) const { return tr_Pos.at(posNum).get(); }
    // Returns where a card of a hand lies; `z` is the angle by which its top leans clockwise.
    Vec3 getCardPos(int pos, int nowNum, int totalNum) const;
    // Does the same for a full hand of 13 cards.
    Vec3 getCardPos(int pos, int cardnum) const { return getCardPos(pos, cardnum, 13); }
    Vec3 GetSPTextPos(int posNum) const { return tr_SPText.at(posNum)->LocalPosition(); }
    float GetSummaryPosY() const { return SummaryPos->LocalPosition().y; }

protected:
    void Build() override;
};
