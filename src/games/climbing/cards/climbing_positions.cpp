/*
 * Creates the table's card layers and anchor points, and computes from the anchors where each card
 * of a hand lies. Build has to run first, because getCardPos reads the anchors in tr_Pos.
 */
#include "games/climbing/cards/climbing_positions.h"

#include "games/climbing/cards/card.h"
#include "games/table/layers.h"

void ClimbingPositions::Build() {
    Instance = this;
    P_Player = Layer({}, TableLayer::kCards)->object;
    P_Card = Layer({}, TableLayer::kFlyingCards)->object;
    Position = Group({});
    const auto place = [this](std::array<Ref<Object>, kSeats>& anchors, const char* name,
                              const std::array<Vec2, kSeats>& at) {
        for (int seat = 0; seat < kSeats; ++seat) anchors[seat] = Group(at[seat], name + std::to_string(seat));
    };
    {
        const auto in = In(P_Player.get());
        P_Dummy = Group({});
        place(P_Seat, "P_Seat", {});
        place(tr_Pos, "tr_Pos", {{{80, -250}, {552, 60}, {0, 272}, {-552, 60}}});
        place(tr_TexturePos, "tr_TexturePos", {{{-547, -234}, {552, 60}, {0, 272}, {-552, 60}}});
        place(tr_SPText, "tr_SPText", {{{80, -230}, {330, 60}, {0, 120}, {-330, 60}}});
    }
    const auto in = In(Position.get());
    SummaryPos = Group({0, -74});
    constexpr std::array<Vec2, 5> bends{{{200, 0}, {0, -200}, {-200, 0}, {0, 200}, {0, 0}}};
    for (size_t i = 0; i < bends.size(); ++i) {
        vBezierPoint[i] = Group(bends[i], "bezierPoint" + std::to_string(i));
        vBezierPoint[i]->SetLocalPosition({bends[i].x, bends[i].y, 1});
    }
}

Vec3 ClimbingPositions::getCardPos(int pos, int nowNum, int totalNum) const {
    constexpr int kMostCards = 13;
    // A seat or place beyond the table's limits gives the parked place off the table, while a
    // negative seat gives the origin.
    if (pos >= kSeats || nowNum >= kMostCards) return Card::kParked;
    if (pos < 0) return {};
    const Vec3 anchor = GetPos(pos)->LocalPosition();
    // Counts from the middle of the hand: of 13 cards, place 6 gets 0 and place 0 gets -6, which
    // puts it at x = 80 - 6 * 61.75 = -290.5 for seat 0.
    const float fromMiddle = static_cast<float>(nowNum) - static_cast<float>(totalNum - 1) / 2;
    if (pos == 0) return {anchor.x + fromMiddle * CONST_NUM::CardDistance, anchor.y};
    // The middle of a fan points from its anchor towards the table's middle: seat 1 on the right
    // gets 270, which is to the left, and seat 2 at the top gets 180, which is down.
    const float angle = static_cast<float>(kSeats - pos) * 90 + fromMiddle * CONST_NUM::CardDegree;
    const Vec3 at = Card::OnCircle(anchor, angle);
    return {at.x, at.y, angle};
}
