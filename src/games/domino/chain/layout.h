#pragma once
#include <array>

#include "engine/base/vec.h"
#include "protocol/room/domino.h"

// A bone on the board. Its first half is on top at angle 0, on the left at 90, at the bottom at 180, on the right at
// -90.
struct LaidBone {
    st37_BONE bone;
    Vec2 at;
    int angle = 0;
    Vec2 way;    // the direction in which the chain runs here, away from its first bone
    Vec2 joint;  // where this bone touches the one that it was laid at

    bool IsDouble() const { return bone.nFIRST == bone.nSECOND; }
    bool IsLying() const { return angle == 90 || angle == -90; }
    // Returns the distance from the bone's middle to its edge in that direction.
    float Reach(Vec2 direction) const;
    bool Covers(Vec2 point) const;
};

// Computes where the bones of a chain lie. From the first bone the chain grows to both sides. Where a side comes near
// the edge of the board it turns, the right one up and the left one down, and runs back; each side turns twice at most.
class ChainLayout {
public:
    static constexpr float kScale = 0.45f, kWidth = 100 * kScale, kLength = 200 * kScale, kEdge = 500;

    // Adds a bone to the chain. The bone that it touches may be turned upright to form a corner. Returns false if the
    // new bone can't lie there.
    bool Lay(const BoneJoin& join);
    void Clear() { *this = {}; }

    // Returns the bones in the order in which they were laid.
    const std::vector<LaidBone>& Bones() const { return bones_; }
    const LaidBone* Find(int nIDX) const;
    // Returns the offset that centres the chain on the board.
    Vec2 ToMiddle() const;

    // HalfAt returns the middle of the half that an open place offers (for a double, the bone's middle). Beyond returns
    // the point `beyond` units past the bone's edge there.
    std::optional<Vec2> HalfAt(const st37_REGPLACE& place) const;
    std::optional<Vec2> Beyond(const st37_REGPLACE& place, float beyond) const;

private:
    enum class Turn { kNone, kAtDouble, kUpright, kOnDouble };
    struct Side {
        float along = 1, up = 1;  // horizontal direction of the row, and vertical direction of the turns: 1 or -1
        int corners = 0;
        Turn turn = Turn::kNone;  // how the side's last bone stands in a corner
        std::vector<size_t> bones;
    };
    Side& SideOf(size_t onto, emBONESEQ_37 half);
    bool NearsEdge(const Side& side, const LaidBone& last) const;
    const LaidBone& TwoInward(const Side& side) const;
    void TurnCorner(Side& side, LaidBone& last, LaidBone& next);
    void GoOn(Side& side, const LaidBone& last, LaidBone& next);
    Vec2 WayOf(const LaidBone& bone, const st37_REGPLACE& place) const;

    std::vector<LaidBone> bones_;
    std::array<Side, 2> sides_{Side{.along = 1, .up = 1}, Side{.along = -1, .up = -1}};  // right, left
};
