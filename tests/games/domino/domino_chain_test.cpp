// Tests how the chain is laid out, without drawing a table.
#include <gtest/gtest.h>

#include <cmath>

#include "games/domino/chain/reading.h"
#include "server/rooms/domino_hand.h"

namespace {

struct Rectangle {
    float left, low, right, high;
};
// `Reach` gives half the bone's extent along an axis: a centre at 10 with a reach of 5 gives edges
// at 5 and 15.
Rectangle Of(const LaidBone& bone) {
    const Vec2 reach{bone.Reach({1, 0}), bone.Reach({0, 1})};
    return {bone.at.x - reach.x, bone.at.y - reach.y, bone.at.x + reach.x, bone.at.y + reach.y};
}
bool Overlap(const LaidBone& one, const LaidBone& other) {
    // Bones that share an edge may cross by a rounding error. Only more than 0.01 on both axes
    // counts as overlap.
    constexpr float kTouch = 0.01f;
    const Rectangle p = Of(one), q = Of(other);
    return p.left < q.right - kTouch && q.left < p.right - kTouch && p.low < q.high - kTouch && q.low < p.high - kTouch;
}

// Returns the pips of the half that lies nearest to the point.
int PipsTowards(const LaidBone& bone, Vec2 point) {
    if (bone.IsDouble()) return bone.bone.nFIRST;
    const float angle = static_cast<float>(bone.angle) * 3.14159265f / 180;
    // The direction in which the first half points: up at 0 degrees, right at -90. A positive dot
    // product with the way to the point means that the first half is nearer.
    const Vec2 first{-std::sin(angle), std::cos(angle)}, to = point - bone.at;
    return first.x * to.x + first.y * to.y > 0 ? bone.bone.nFIRST : bone.bone.nSECOND;
}

// Checks that the chain fits the area once shifted to the middle, that no pair overlaps, and that
// each bone touches its neighbour with equal pips. `joins` must be in the order of laying, since
// `joins[i]` is taken to describe `bones[i]`.
void ExpectSound(const ChainLayout& layout, const std::vector<BoneJoin>& joins) {
    const auto& bones = layout.Bones();
    const Vec2 middle = layout.ToMiddle();
    for (size_t i = 0; i < bones.size(); ++i) {
        const Rectangle at = Of(bones[i]);
        ASSERT_GT(at.left + middle.x, -500);
        ASSERT_LT(at.right + middle.x, 500);
        ASSERT_GT(at.low + middle.y, -260);
        ASSERT_LT(at.high + middle.y, 260);
        for (size_t j = 0; j < i; ++j) ASSERT_FALSE(Overlap(bones[i], bones[j])) << i << " lies over " << j;
        // The first bone was laid onto nothing.
        if (i == 0) continue;
        const LaidBone* onto = layout.Find(joins[i].nONTO);
        ASSERT_TRUE(onto);
        ASSERT_EQ(PipsTowards(bones[i], bones[i].joint), PipsTowards(*onto, bones[i].joint)) << i;
        const Rectangle to = Of(*onto);
        // The largest of the four gaps is the distance between the rectangles along an axis; it is
        // negative where they overlap.
        ASSERT_LE(std::max({to.left - at.right, at.left - to.right, to.low - at.high, at.low - to.high}), 0.01f)
            << i << " doesn't touch its neighbour";
    }
}

TEST(DominoChain, NoTwoBonesEverOverlapAndTouchingHalvesAreEqual) {
    // The fixed seed gives the same games in every run, so a failing game number can be looked up
    // again.
    std::mt19937 random(7);
    for (int game = 0; game < 6000; ++game) {
        SCOPED_TRACE(game);
        DominoHand hand(2 + game % 3, emRULE_37::DRAW, 0, random);
        ChainLayout live;
        List<st37_REGPLACE> places;
        std::vector<BoneJoin> joins;
        while (!hand.IsOver()) {
            hand.Draw();
            std::vector<DominoHand::Play> fitting;
            for (const st37_BONE& bone : hand.hands[hand.turn]) {
                // With no chain there are no places to ask about, so each bone in the hand fits.
                if (hand.chain.lREG_BONES.empty()) fitting.push_back({bone.nIDX, 0});
                for (const auto& place : hand.chain.lREG_PLACE_INFOS)
                    if (hand.MayPlay({bone.nIDX, place.nREGPLACE_NO}))
                        fitting.push_back({bone.nIDX, place.nREGPLACE_NO});
            }
            if (fitting.empty()) {
                hand.Pass();
                continue;
            }
            // Odd games take the last fitting play and even games a random one.
            const auto chosen = game % 2 ? fitting.back() : fitting[random() % fitting.size()];
            joins.push_back(UpdateChain(places, hand.Lay(chosen)));
            ASSERT_TRUE(live.Lay(joins.back()));
        }
        ExpectSound(live, joins);
        // A failed assertion leaves only the helper, so the test has to stop itself.
        if (HasFatalFailure()) return;
        // A chain rebuilt from the hand's final state must match the one laid bone by bone
        // exactly, in place and angle.
        ChainLayout rebuilt;
        for (const BoneJoin& join : RebuildChain(hand.chain)) ASSERT_TRUE(rebuilt.Lay(join));
        ASSERT_EQ(rebuilt.Bones().size(), live.Bones().size());
        for (size_t i = 0; i < rebuilt.Bones().size(); ++i) {
            EXPECT_EQ(rebuilt.Bones()[i].at, live.Bones()[i].at);
            EXPECT_EQ(rebuilt.Bones()[i].angle, live.Bones()[i].angle);
        }
    }
}

TEST(DominoChain, ImpossibleBonesAreNotLaid) {
    ChainLayout chain;
    ASSERT_TRUE(chain.Lay({{6, 6, 27}}));
    EXPECT_FALSE(chain.Lay({{6, 6, 27}, 27, emBONESEQ_37::BS_FIRST})) << "the bone is already in the chain";
    EXPECT_FALSE(chain.Lay({{4, 6, 24}, 3, emBONESEQ_37::BS_FIRST})) << "bone 3 isn't in the chain";
    EXPECT_FALSE(chain.Lay({{1, 2, 8}, 27, emBONESEQ_37::BS_FIRST})) << "the bone doesn't fit";
    // Bone 24 joins by its 6. At -90 degrees its first half, the 4, points right, away from bone
    // 27.
    ASSERT_TRUE(chain.Lay({{4, 6, 24}, 27, emBONESEQ_37::BS_SECOND}));
    EXPECT_EQ(chain.Find(24)->at, (Vec2{67.5f, 0}));
    EXPECT_EQ(chain.Find(24)->angle, -90);
    // The 6 would fit, but bone 24 already lies on that side.
    EXPECT_FALSE(chain.Lay({{5, 6, 26}, 27, emBONESEQ_37::BS_SECOND})) << "that end is taken";
}

TEST(DominoChain, PointBesideABoneSelectsOneOfItsHalves) {
    using enum emBONESEQ_37;
    const struct {
        float z;
        int first, second;  // results of `Clicking` for a point to the right, with `BS_FIRST` and with `BS_SECOND`
        // An angle near a right angle counts as that angle, so 90.5 gives the same as 90, while 45
        // gives 0 and no name.
        const char* name;
    } cases[] = {{0, 1, 1, ""},   {90, 2, 1, "DOWN"}, {90.5f, 2, 1, "DOWN"},
                 {180, 1, 1, ""}, {270, 1, 2, "UP"},  {45, 0, 0, ""}};
    for (const auto& [z, first, second, name] : cases) {
        SCOPED_TRACE(z);
        EXPECT_EQ(Clicking(z, 10, BS_FIRST, 20), first);
        EXPECT_EQ(Clicking(z, 10, BS_SECOND, 20), second);
        EXPECT_EQ(Clicking(z, 10, 20), name);
    }
    EXPECT_EQ(RightAngle1({5, 0}, false).y, -RightAngle1({5, 0}, true).y);
}

}  // namespace
