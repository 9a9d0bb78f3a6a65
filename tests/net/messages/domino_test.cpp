/*
 * Compares domino room messages with bytes written by hand, then tests the rules that turn them
 * into a chain of bones. ChoosePlace picks a place for a bone, UpdateChain applies one server
 * update to the list of open places, and RebuildChain works out the whole chain from the bones and
 * their neighbours. In the brace lists below, a bone is its two values and its index, and a place
 * is its own number, a bone's index and a half of that bone.
 */
#include "protocol/room/domino.h"

#include "tests/net/messages/room_checks.h"

CHECK_ROOM_MESSAGES(DominoMessages, DOMINO_IDS)

namespace {

using namespace samples;

// clang-format off
TEST(DominoBodies, MatchTheServerFormat) {
    // Numbers go out low byte first, so the bone index 27 is 1B000000. The nIDX of S_37_BONEREG
    // stands last in its braces but comes first in the bytes.
    checks::ExpectBodies({
        // Players.
        {Body(R_37_USERINFO{.stUSER = {1, "u"}, .nSEX = 1, .stLV = level, .stPHOTO = {2, "p", 3, 4}, .stMONEY = money,
                            .szSTATUSMSG = "hi", .nBLOCK = 1, .nLIKE = 2, .nADDFRIEND = 3, .nLIKECNT = 4,
                            .lBTN = buttons}),
         "01 'u' 01 07 00000000 01000000 00000000 02000000 00000000 03000000 01 02 'p' 03000000 04000000 "
         "03000000 05000000 'hi' 01 02 03 04000000 01000000 0B 01 'b' 03000000 05000000"},
        // Bones. In R_37_BONEOPEN the step's time is a single byte.
        {Body(S_37_BONEREG{.stREG = {{1, "u"}, {5, 6, 27}}, .nREPLACE_NO = 2, .nIDX = 1}),
         "01000000 01 'u' 05000000 06000000 1B000000 02000000"},
        {Body(R_37_BONEREG{24, {{1, "u"}, {5, 6, 27}}, 9, times,
                           {{5, 6, 27}, {27, -1, 0, 3, 1}, {{1, 27, 2}}, {}, {4, 3, 1}}}),
         "18 01 'u' 05000000 06000000 1B000000 09000000 01000000 02 F4010000 05000000 06000000 1B000000 "
         "1B000000 FFFFFFFF 00 03000000 01 01000000 01000000 1B000000 02 00000000 00000000 00 00000000 00 "
         "04000000 03000000 01"},
        {Body(R_37_BONEOPEN{32, 5, times, {{{1, "u"}, {{5, 6, 27}}}}}),
         "20 05 01000000 02 F4010000 01000000 01 'u' 01000000 05000000 06000000 1B000000"},
        // Jackpots.
        {Body(R_37_JACKPOTOPEN{.stMONEY = money, .szMSG = "j", .nTO_POS = 2, .lANITIME = times}),
         "03000000 05000000 'j' 02 01000000 02 F4010000"},
        // Tournaments.
        {Body(R_37_DMRESULTINFO{1, 2, {{{3, "u"}, 4, 5, {{6, 7}}}}}),
         "01 02000000 01000000 03 'u' 00000000 04000000 00000000 05000000 01000000 06 00000000 07000000"},
    });
}
// clang-format on

const List<st37_BONE> kLaid{{3, 5, 7}};
// Both places belong to bone 7, which is {3, 5}: place 1 is its first half and takes a 3, place 2
// is its second half and takes a 5.
const List<st37_REGPLACE> kEnds{{1, 7, 1}, {2, 7, 2}};

TEST(DominoChain, TakesABoneWhereItFits) {
    const auto place = [](st37_BONE bone, int at = 7) { return ChoosePlace(bone, at, true, kEnds, kLaid); };
    EXPECT_EQ(place({5, 6, 20}), 2);
    EXPECT_EQ(place({0, 3, 3}), 1);
    // This bone fits both ends, 3 at place 1 and 5 at place 2, and the flag true gives the first
    // of them.
    EXPECT_EQ(place({3, 5, 8}), 1);
    EXPECT_EQ(place({2, 6, 17}), std::nullopt);
    // The 5 would fit place 2, but the target is bone 8 and neither place belongs to it.
    EXPECT_EQ(place({5, 6, 20}, 8), std::nullopt);
    // On an empty table there is nothing to match, so a bone is accepted at place 0.
    EXPECT_EQ(ChoosePlace({2, 6, 17}, 0, true, {}, {}), 0);
    // A place that names a bone not yet laid, here 9, fits nothing.
    EXPECT_FALSE(Fits({3, 5, 8}, {3, 9, 1}, kLaid));

    // Both halves of a double show the same value, so only the flag decides between the places:
    // true gives 1, false gives 2.
    const List<st37_BONE> loneDouble{{4, 4, 7}};
    EXPECT_EQ(ChoosePlace({4, 6, 21}, 7, true, kEnds, loneDouble), 1);
    EXPECT_EQ(ChoosePlace({4, 6, 21}, 7, false, kEnds, loneDouble), 2);
    EXPECT_EQ(ChoosePlace({5, 6, 21}, 7, false, kEnds, loneDouble), std::nullopt);
}

TEST(DominoChain, FollowsTheServersUpdates) {
    List<st37_REGPLACE> places;
    // With -1 for both neighbours the bone starts the chain: nONTO is -1 even though the target
    // names bone 4.
    const auto first = UpdateChain(places, {.stREG_BONE = {3, 5, 7},
                                            .stREG_CHAIN_INFO = {7, -1, 0, -1, 0},
                                            .lNEW_PLACE_INFOS = kEnds,
                                            .stTARGET_PLACE_INFO = {9, 4, 1}});
    EXPECT_EQ(first.nONTO, -1);
    EXPECT_EQ(places.size(), 2u);

    const auto second = UpdateChain(places, {.stREG_BONE = {5, 6, 20},
                                             .stREG_CHAIN_INFO = {20, 7, 2, -1, 0},
                                             .lNEW_PLACE_INFOS = {{3, 20, 2}},
                                             .stTARGET_PLACE_INFO = {2, 7, 2}});
    EXPECT_EQ(second.nONTO, 7);
    EXPECT_EQ(second.nHALF, emBONESEQ_37::BS_SECOND);
    // Place 2 is used up by bone 20 and must go, or a later bone could be offered a covered half.
    // Place 1 stays and the new place 3 follows it. Body compares the lists as bytes, order
    // included.
    EXPECT_EQ(Body(places), Body(List<st37_REGPLACE>{{1, 7, 1}, {3, 20, 2}}));
}

TEST(DominoChain, IsRebuiltWithoutUnconnectedBones) {
    const auto chain = RebuildChain({
        .lREG_BONES = {{3, 5, 7}, {5, 6, 20}, {0, 1, 1}, {1, 3, 8}, {6, 6, 27}},
        // The third bone's only neighbour was never laid. The fourth names the third as its first neighbour. The last
        // has no entry here.
        .lCHAIN_INFOS = {{7, 8, 2, 20, 1}, {20, 7, 2, 27, 1}, {1, 99, 1, -1, 0}, {8, 1, 2, 7, 1}},
    });
    // ASSERT stops the test here, because the lines below would read past the end of a shorter
    // chain.
    ASSERT_EQ(chain.size(), 3u);
    EXPECT_EQ(chain[0].nONTO, -1);
    EXPECT_EQ(chain[1].nONTO, 7);
    EXPECT_EQ(chain[1].nHALF, emBONESEQ_37::BS_SECOND);
    EXPECT_EQ(chain[2].stBONE.nIDX, 8);
    // Bone 8 names bone 1 first, but that one was dropped, so it joins through its second
    // neighbour: half 1 of bone 7, where 3 meets 3.
    EXPECT_EQ(chain[2].nONTO, 7);
    EXPECT_EQ(chain[2].nHALF, emBONESEQ_37::BS_FIRST);
}

}  // namespace
