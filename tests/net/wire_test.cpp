/*
 * Checks how messages are turned into bytes and back, and what ByteBuffer does at its limits. WIRE
 * names a struct's fields in order; get writes them to a ByteBuffer and Parse reads them back
 * through the same list. The damaged bodies are built byte by byte with Body, since no writer
 * would produce them.
 */
#include "protocol/wire/wire.h"

#include <gtest/gtest.h>

namespace {

// clang-format off
struct stPair { Long nHI, nLO; WIRE(nHI, nLO) };
// Has one field of each kind. lPAIRS counts its entries in four bytes, while lNAMES, with Short as
// its second argument, uses two.
struct R_SAMPLE {
    Byte nKIND; Short nSTEP; Str szNAME; stPair stMONEY; List<stPair> lPAIRS; List<Str, Short> lNAMES;
    WIRE(nKIND, nSTEP, szNAME, stMONEY, lPAIRS, lNAMES)
};
// Contains itself, so the depth of reading is decided by the data and not by the type.
struct stTREE { Byte nVALUE; List<stTREE> lBRANCHES; WIRE(nVALUE, lBRANCHES) };
// clang-format on

ByteBuffer Body(std::initializer_list<int> bytes) {
    ByteBuffer body;
    for (int b : bytes) body.put(static_cast<uint8_t>(b));
    return body;
}

TEST(Wire, WritesFieldsInTheirOrderAndWidth) {
    // Values too wide for their field lose the upper bytes: 300 is 0x12C and leaves 0x2C, or 44,
    // and 70000 is 0x11170 and leaves 0x1170, written low byte first.
    const R_SAMPLE message{.nKIND = 300, .nSTEP = 70000, .szNAME = "abc", .stMONEY = {1, -2}, .lNAMES = {"", "d"}};
    ByteBuffer body;
    message.get(body);
    EXPECT_EQ(body.array(), (Bytes{0x2C, 0x70, 0x11, 3, 0, 'a', 'b', 'c', 1, 0, 0, 0, 0xFE, 0xFF,
                                   0xFF, 0xFF, 0,    0, 0, 0,   2,   0,   0, 0, 1, 0, 'd'}));
    const auto back = Parse<R_SAMPLE>(body);
    EXPECT_EQ(back.nKIND, 44);
    EXPECT_EQ(back.stMONEY.nLO, -2);
    EXPECT_EQ(back.lNAMES, (List<Str, Short>{"", "d"}));

    ByteBuffer bytes;
    PKMAKER::make_ByteArray(bytes, Bytes{1, 0, 2});
    EXPECT_EQ(bytes.array(), (Bytes{3, 0, 1, 0, 2}));
    EXPECT_EQ(PKMAKER::get_ByteArray(bytes), (Bytes{1, 0, 2}));
}

TEST(Wire, ShortBodyGivesZerosAndLaterNarrowFieldsStillRead) {
    // The 7 goes to nKIND. One byte is left, too few for a Short, so nSTEP becomes 0 without using
    // it up, and a later one-byte read still gets the 1.
    auto body = Body({7, 1});
    const auto message = Parse<R_SAMPLE>(body);
    EXPECT_EQ(message.nKIND, 7);
    EXPECT_EQ(message.nSTEP, 0);
    EXPECT_TRUE(message.szNAME.empty() && message.lPAIRS.empty());
    EXPECT_EQ(body.getByte(), 1);
}

TEST(Wire, HugeCountsReadNoMoreThanTheBodyHolds) {
    // The count claims 2147483647 pairs, but the eight bytes behind it hold one.
    auto list = Body({0xFF, 0xFF, 0xFF, 0x7F, 1, 0, 0, 0, 2, 0, 0, 0});
    List<stPair> pairs;
    wire::ReadField(list, pairs, 0);
    EXPECT_EQ(pairs.size(), 1u);

    // The length says 32767 with one byte behind it. The text comes back empty, and only the two
    // length bytes are consumed. A length of -1, as below, throws instead.
    auto text = Body({0xFF, 0x7F, 'a'});
    EXPECT_EQ(PKMAKER::get_String(text), "");
    EXPECT_EQ(text._nPos, 2);

    auto negative = Body({0xFF, 0xFF});
    EXPECT_THROW(PKMAKER::get_String(negative), std::runtime_error);

    ByteBuffer deep;
    // Writes 5000 levels, each with one branch. Reading them must end in an exception before the
    // recursion uses up the stack.
    for (int i = 0; i < 5000; ++i) deep.put(1), deep.putInt(1);
    EXPECT_THROW(Parse<stTREE>(deep), std::runtime_error);
}

TEST(Wire, TextThatDoesNotFitIsCutBetweenCharactersOrLeftOut) {
    // A length fits in a Short up to 32767. The "é" takes two bytes and would be split there, so
    // the cut falls before it, at 32766.
    std::string longText(32766, 'a');
    ByteBuffer body;
    body.allocate(100000);
    PKMAKER::make_String(body, longText + "é!");
    EXPECT_EQ(PKMAKER::get_String(body), longText);

    ByteBuffer nearlyFull;
    for (int i = 0; i < 32765; ++i) nearlyFull.put(0);
    // There is no room for the two letters behind their length, so a length of 0 is written alone
    // and the reader finds an empty text with nothing after it.
    PKMAKER::make_String(nearlyFull, "ab");
    nearlyFull.SetSeekPos(32765);
    EXPECT_EQ(nearlyFull.getShort(), 0);
    EXPECT_EQ(nearlyFull.GetDataSize(), 0);
}

TEST(ByteBuffer, RefusesWhatLiesOutsideItsStorage) {
    ByteBuffer buffer = Body({1, 2, 3});
    Bytes target(4);
    buffer.CopyBytes(-1, target, 0, 2);
    buffer.CopyBytes(2, target, 0, 2);
    buffer.get(target, 3, 2);
    EXPECT_EQ(target, Bytes(4));
    // Adding 2 to this offset would overflow an int, so the range check must not rely on that sum.
    EXPECT_FALSE(buffer.addBytes(target, INT32_MAX, 2));
    EXPECT_FALSE(buffer.addBytes(target, -1, 2));
    EXPECT_EQ(buffer.SetSeekPos(INT32_MAX), 3);
    EXPECT_EQ(buffer.SetSeekPos(-8), 0);
    // Resizing keeps the three bytes. The allocate below empties the buffer but does not shrink
    // it, so the size stays 40000.
    buffer.ResizeBuffer(40000);
    EXPECT_EQ(buffer.GetDataSize(), 3);
    buffer.allocate(100);
    EXPECT_EQ(buffer.MAX_BUFFER_SIZE, 40000);
    EXPECT_EQ(buffer.GetDataSize(), 0);
}

}  // namespace
