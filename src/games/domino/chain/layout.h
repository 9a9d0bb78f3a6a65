#pragma once
#include <array>

#include "engine/base/vec.h"
#include "protocol/room/domino.h"

// A bone on the board. Its angle shows the first half on top at 0, on the left at 90, below at 180, on the right at
// -90.
struct LaidBone {
    st37_BONE bone;
    Vec2 at;
    int angle = 0;
    Vec2 way;    // of the chain here: away from its first bone
    Vec2 joint;  // where it touches the bone that it was laid at

    bool IsDouble() const { return bone.nFIRST == bone.nSECOND; }
    bool IsLying() const { return angle == 90 || angle == -90; }
    // How far it reaches from its middle that way.
    float Reach(Vec2 direction) const;
    bool Covers(Vec2 point) const;
};

// Where the bones of a chain lie, on plain numbers: the same bones in the same order lie the same, whether they were
// played or brought back. From the first bone the chain grows to both sides. Where a side comes near the edge of the
// board it turns, the right one up and the left one down, and runs back; each side turns twice at most.
class ChainLayout {
public:
    static constexpr float kScale = 0.45f, kWidth = 100 * kScale, kLength = 200 * kScale, kEdge = 500;

    // Lays a bone at one that lies there. It may turn that one upright into a corner. False where there is none.
    bool Lay(const BoneJoin& join);
    void Clear() { *this = {}; }

    // In the order of laying.
    const std::vector<LaidBone>& Bones() const { return bones_; }
    const LaidBone* Find(int nIDX) const;
    // What brings the chain to the middle of the board.
    Vec2 ToMiddle() const;

    // The middle of the free half that an open place offers, and the point `beyond` its end.
    std::optional<Vec2> HalfAt(const st37_REGPLACE& place) const;
    std::optional<Vec2> Beyond(const st37_REGPLACE& place, float beyond) const;

private:
    enum class Turn { kNone, kAtDouble, kUpright, kOnDouble };
    struct Side {
        float along = 1, up = 1;  // where it runs, and turns to
        int corners = 0;
        Turn turn = Turn::kNone;  // what its last bone is in a corner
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
