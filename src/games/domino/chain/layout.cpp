#include "games/domino/chain/layout.h"

#include <algorithm>

namespace {

constexpr float kHalfWidth = ChainLayout::kWidth / 2, kHalfLength = ChainLayout::kLength / 2;
constexpr float kStep = 8;  // gap between the end of an upright corner bone and the far edge of its row

// Returns the angle at which the touching half faces the bone before. A double lies across the chain.
int AngleOf(const LaidBone& bone, int touching, Vec2 way) {
    if (bone.IsDouble()) return way.y == 0 ? 0 : 90;
    const bool first = bone.bone.nFIRST == touching;
    if (way.y == 0) return (way.x > 0) == first ? 90 : -90;
    return (way.y > 0) == first ? 180 : 0;
}

int PipsOf(const st37_BONE& bone, emBONESEQ_37 half) {
    return half == emBONESEQ_37::BS_FIRST ? bone.nFIRST : bone.nSECOND;
}

}  // namespace

float LaidBone::Reach(Vec2 direction) const { return (direction.y == 0) == IsLying() ? kHalfLength : kHalfWidth; }

bool LaidBone::Covers(Vec2 point) const {
    const Vec2 away = point - at;
    return std::abs(away.x) <= Reach({1, 0}) && std::abs(away.y) <= Reach({0, 1});
}

const LaidBone* ChainLayout::Find(int nIDX) const {
    const auto found = std::ranges::find_if(bones_, [=](const LaidBone& one) { return one.bone.nIDX == nIDX; });
    return found == bones_.end() ? nullptr : &*found;
}

Vec2 ChainLayout::ToMiddle() const {
    if (bones_.empty()) return {};
    const auto [left, right] = std::ranges::minmax(bones_, {}, [](const LaidBone& one) { return one.at.x; });
    const auto [low, high] = std::ranges::minmax(bones_, {}, [](const LaidBone& one) { return one.at.y; });
    return {-(left.at.x + right.at.x) / 2, -(low.at.y + high.at.y) / 2};
}

// Every bone but the first already belongs to a side. At the first bone the half decides: the first half leads to the
// left.
auto ChainLayout::SideOf(size_t onto, emBONESEQ_37 half) -> Side& {
    for (Side& side : sides_)
        if (std::ranges::count(side.bones, onto)) return side;
    return sides_[half == emBONESEQ_37::BS_FIRST];
}

bool ChainLayout::Lay(const BoneJoin& join) {
    if (Find(join.stBONE.nIDX)) return false;
    LaidBone next{join.stBONE};
    if (bones_.empty()) {
        next.angle = next.IsDouble() ? 0 : 90;
        bones_.push_back(next);
        return true;
    }
    const LaidBone* onto = Find(join.nONTO);
    if (!onto) return false;
    const auto at = static_cast<size_t>(onto - bones_.data());
    Side& side = SideOf(at, join.nHALF);
    if ((side.bones.empty() ? 0 : side.bones.back()) != at) return false;  // a side grows only at its end
    LaidBone& last = bones_[at];
    const int touching = PipsOf(last.bone, join.nHALF);
    if (next.bone.nFIRST != touching && next.bone.nSECOND != touching) return false;
    if (side.turn == Turn::kNone && side.corners < 2 && NearsEdge(side, last))
        TurnCorner(side, last, next);
    else
        GoOn(side, last, next);
    next.angle = AngleOf(next, touching, next.way);
    side.bones.push_back(bones_.size());
    bones_.push_back(next);
    return true;
}

bool ChainLayout::NearsEdge(const Side& side, const LaidBone& last) const {
    return kEdge - side.along * (last.at.x + ToMiddle().x) < kLength / kScale;
}

// Returns the bone before the side's last one. In a short side that can be the first bone, or a bone of the other side.
const LaidBone& ChainLayout::TwoInward(const Side& side) const {
    if (side.bones.size() >= 2) return bones_[side.bones[side.bones.size() - 2]];
    const Side& other = sides_[&side == &sides_[0]];
    return side.bones.empty() && !other.bones.empty() ? bones_[other.bones[0]] : bones_[0];
}

void ChainLayout::TurnCorner(Side& side, LaidBone& last, LaidBone& next) {
    const Vec2 along{side.along, 0}, up{0, side.up};
    ++side.corners;
    if (next.IsDouble() && TwoInward(side).IsDouble()) {  // the double ends the row, and the bone after it is upright
        next.at = last.at + along * (last.Reach(along) + kHalfWidth);
        next.joint = last.at + along * last.Reach(along);
        next.way = along;
        side.turn = Turn::kAtDouble;
        return;
    }
    if (next.IsDouble()) {  // the last bone is turned upright, and the double lies across its end
        const int before = last.angle;
        last.at = last.at + Vec2{-side.along * kHalfWidth, side.up * (kHalfWidth + kStep)};
        last.angle = (before == 90) == (side.along * side.up > 0) ? 180 : 0;
        last.way = up;
        next.at = last.at + up * (kHalfLength + kHalfWidth);
        next.joint = last.at + up * kHalfLength;
        next.way = up;
        side.along = -side.along;
        return;
    }
    if (last.IsDouble()) {
        next.at = last.at + up * kLength;
        next.joint = last.at + up * kHalfLength;
        side.turn = Turn::kOnDouble;
    } else {
        next.at = last.at + along * (kHalfLength + kHalfWidth) + up * (kHalfWidth + kStep);
        next.joint = last.at + along * kHalfLength;
        side.turn = Turn::kUpright;
    }
    next.way = up;
}

void ChainLayout::GoOn(Side& side, const LaidBone& last, LaidBone& next) {
    const Vec2 up{0, side.up};
    const Turn turn = std::exchange(side.turn, Turn::kNone);
    if (turn == Turn::kAtDouble) {
        next.at = last.at + up * kLength;
        next.joint = last.at + up * kHalfLength;
        next.way = up;
        side.turn = Turn::kOnDouble;
        return;
    }
    if (turn != Turn::kNone) side.along = -side.along;
    const Vec2 along{side.along, 0};
    next.way = along;
    if (turn != Turn::kNone && next.IsDouble()) {  // the double lies across the end of the upright bone
        next.way = up;
        next.at = last.at + up * (kHalfLength + kHalfWidth);
        next.joint = last.at + up * kHalfLength;
    } else if (turn == Turn::kUpright) {  // the bone lies on the end of the upright bone
        next.at = last.at + up * (kHalfLength + kHalfWidth) + along * kHalfWidth;
        next.joint = last.at + up * kHalfLength;
    } else if (turn == Turn::kOnDouble) {  // the bone lies beside the outer half of the upright bone
        next.at = last.at + up * kHalfWidth + along * (kHalfWidth + kHalfLength);
        next.joint = last.at + up * kHalfWidth + along * kHalfWidth;
    } else {
        const float reach = last.Reach(along);
        next.at = last.at + along * (reach + (next.IsDouble() ? kHalfWidth : kHalfLength));
        next.joint = last.at + along * reach;
    }
}

// Returns the direction in which an open place faces. This is not always the bone's own direction: a double across an
// upright bone faces along the new row.
Vec2 ChainLayout::WayOf(const LaidBone& bone, const st37_REGPLACE& place) const {
    if (&bone == &bones_[0]) {
        const bool left = place.nBONESEQ == emBONESEQ_37::BS_FIRST;
        const Side& side = sides_[left];
        if (side.bones.empty()) return {left ? -1.f : 1.f, 0};
    }
    for (const Side& side : sides_) {
        if (side.bones.empty() || &bones_[side.bones.back()] != &bone) continue;
        if (side.turn == Turn::kAtDouble || side.turn == Turn::kUpright || side.turn == Turn::kOnDouble)
            return {0, side.up};
        return {side.along, 0};
    }
    return bone.way;
}

std::optional<Vec2> ChainLayout::HalfAt(const st37_REGPLACE& place) const {
    const LaidBone* bone = Find(place.nBONEIDX);
    if (!bone) return {};
    if (bone->IsDouble()) return bone->at;
    const Vec2 first =
        bone->IsLying() ? Vec2{bone->angle == 90 ? -1.f : 1.f, 0} : Vec2{0, bone->angle == 0 ? 1.f : -1.f};
    return bone->at + first * (place.nBONESEQ == emBONESEQ_37::BS_FIRST ? kHalfWidth : -kHalfWidth);
}

std::optional<Vec2> ChainLayout::Beyond(const st37_REGPLACE& place, float beyond) const {
    const LaidBone* bone = Find(place.nBONEIDX);
    if (!bone) return {};
    const Vec2 way = WayOf(*bone, place);
    return bone->at + way * (bone->Reach(way) + beyond);
}
