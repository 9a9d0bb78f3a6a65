/*
 * Tests how packets are turned into encrypted frames and read back from a byte stream. WriteFrame
 * makes the frames, and a FrameReader takes the stream in chunks of any size and appends the
 * finished packets to a list, which Taken empties and compares. A frame with bad contents is
 * skipped by its length, while an impossible length ends the stream, because the start of the next
 * frame is then unknown.
 */
#include <gtest/gtest.h>

#include "net/link/frame.h"
#include "tests/loopback.h"

namespace {

using Sent = std::pair<int, std::string>;
using Packets = std::vector<Sent>;

struct FrameTest : testing::Test {
    // Declared before the reader, which is built from it; members are constructed in the order of
    // their declaration.
    PacketPool pool{2};
    FrameReader reader{pool};
    std::vector<Packet> packets;

    // The key has to be set before a frame is written or read, and the known bytes below hold for
    // this key only.
    void SetUp() override { UseTestKey(); }
    bool Feed(std::span<const uint8_t> chunk) { return reader.receive(chunk, packets); }
    Packets Taken() {
        Packets taken;
        for (Packet& packet : packets) {
            // A packet must be handed over with its buffer at the start, or whoever parses it
            // would miss the first fields. EXPECT is used because ASSERT cannot stand in a
            // function that returns a value.
            EXPECT_EQ(packet.body._nPos, 0);
            const Bytes bytes = packet.body.array();
            taken.push_back({packet.id, {bytes.begin(), bytes.end()}});
            // The bytes were copied above, so the buffer can go back to the pool for later
            // packets.
            pool.ReleaseObj(std::move(packet));
        }
        packets.clear();
        return taken;
    }
    static Bytes Frame(const Sent& packet) {
        return WriteFrame(packet.first, {reinterpret_cast<const uint8_t*>(packet.second.data()), packet.second.size()});
    }
    static Bytes Join(std::initializer_list<Bytes> parts) {
        Bytes all;
        for (const Bytes& part : parts) all.insert(all.end(), part.begin(), part.end());
        return all;
    }
};

TEST_F(FrameTest, FrameMatchesTheKnownBytes) {
    const Bytes frame = Frame({2, "twelve bytes"});
    const Bytes cipher = {0xF1, 0x33, 0xF3, 0x0B, 0x67, 0x50, 0x9B, 0x43, 0x63, 0x48, 0x3F,
                          0x6A, 0xDC, 0xCC, 0x41, 0x61, 0x43, 0x29, 0xC2, 0x63, 0xD3, 0xC5,
                          0xD4, 0x7C, 0xE8, 0x46, 0x32, 0x21, 0xA2, 0x35, 0xD0, 0xB9};
    ASSERT_EQ(frame.size(), 8 + cipher.size());
    // The first header byte is only checked against a limit, and the other seven exactly. The
    // second four-byte number is the cipher's length, 32, without the 8 bytes of the header.
    EXPECT_LT(frame[0], 250);
    EXPECT_EQ(Bytes(frame.begin() + 1, frame.begin() + 8), (Bytes{0, 0, 0, 32, 0, 0, 0}));
    EXPECT_EQ(Bytes(frame.begin() + 8, frame.end()), cipher);
}

TEST_F(FrameTest, PacketsSurviveAnySplitOfTheStream) {
    const Packets sent = {{1, ""}, {410102, "into the room"}};
    const Bytes stream = Join({Frame(sent[0]), Frame(sent[1])});
    // Cuts the stream into three chunks at every pair of places, including inside a header and
    // with empty chunks. The same reader is used throughout, so anything left over from one round
    // would spoil the next.
    for (size_t first = 0; first <= stream.size(); ++first)
        for (size_t second = first; second <= stream.size(); ++second) {
            const std::span all(stream);
            ASSERT_TRUE(Feed(all.first(first)) && Feed(all.subspan(first, second - first)) &&
                        Feed(all.subspan(second)));
            ASSERT_EQ(Taken(), sent) << first << " " << second;
        }
}

TEST_F(FrameTest, AFrameLongerThanAReadArrivesWhole) {
    const Sent sent{12, std::string(40000, 'x')};
    const Bytes stream = Frame(sent);
    // The body alone is longer than 32768 bytes, so the first piece cannot complete the frame and
    // the reader has to keep it until the rest comes.
    for (size_t at = 0; at < stream.size(); at += 32768)
        ASSERT_TRUE(Feed(std::span(stream).subspan(at, std::min<size_t>(32768, stream.size() - at))));
    EXPECT_EQ(Taken(), Packets{sent});
}

TEST_F(FrameTest, ABadFrameIsPassedOverAndTheNextIsRead) {
    Bytes damaged = Frame({2, "damaged"});
    // Changes one bit of the cipher and leaves the header alone, so the length still leads to the
    // next frame.
    damaged.back() ^= 1;
    // Its header is valid and gives a length of 16, but the contents make no packet. The reader
    // must drop it, still return true and go on with packet 4.
    const Bytes threeBytes = {7,    0,    0,    0,    16,   0,    0,    0,    0x24, 0xAB, 0x33, 0xA8,
                              0xBD, 0x63, 0x6C, 0xDD, 0x0B, 0x5A, 0x87, 0xCD, 0x90, 0xEE, 0x7A, 0xA5};
    const Bytes stream = Join({Frame({1, "a"}), damaged, Frame({3, "b"}), threeBytes, Frame({4, "c"})});
    for (size_t cut = 0; cut <= stream.size(); ++cut) {
        ASSERT_TRUE(Feed(std::span(stream).first(cut)) && Feed(std::span(stream).subspan(cut)));
        ASSERT_EQ(Taken(), (Packets{{1, "a"}, {3, "b"}, {4, "c"}})) << cut;
    }
}

TEST_F(FrameTest, AnImpossibleLengthEndsTheStreamBehindTheGoodPackets) {
    // 0, -16 and INT32_MIN divide by 16 but are not positive, and 17 does not divide by 16. The
    // other two, 4194320 and 2147483632, pass both tests and are refused for their size.
    for (int length : {0, -16, 17, (4 << 20) + 16, INT32_MAX - 15, INT32_MIN}) {
        ByteBuffer header;
        header.putInt(1);
        header.putInt(length);
        // A new reader for each length, so that one refused stream has no effect on the next case.
        FrameReader fresh(pool);
        EXPECT_FALSE(fresh.receive(Join({Frame({1, "a"}), header.array()}), packets)) << length;
        EXPECT_EQ(Taken(), (Packets{{1, "a"}})) << length;
    }
}

}  // namespace
