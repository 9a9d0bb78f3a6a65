/*
 * Checks how encrypted frames are written and how a stream of bytes is cut back into packets.
 * Frame and FrameOf build the bytes, Feed gives them to the FrameReader in pieces, and Taken
 * unpacks the packets that have come out. The reader keeps an unfinished frame between calls, so
 * pieces must be fed in their order.
 */
#include <gtest/gtest.h>

#include "net/frame.h"
#include "tests/loopback.h"

namespace {

using Packet = std::pair<int, std::string>;
using Packets = std::vector<Packet>;

struct FrameTest : testing::Test {
    PacketPool pool{2};
    // Built from pool, and members are initialised in the order of their declaration, so pool has
    // to stay above it.
    FrameReader reader{pool};
    std::vector<ByteBuffer> packets;

    void SetUp() override { UseTestKey(); }
    bool Feed(std::span<const uint8_t> chunk) { return reader.receive(chunk, packets); }
    // Empties the list as well, so the next round starts from nothing. The second number of the
    // head counts the body plus four bytes, so an empty body gives 4.
    Packets Taken() {
        Packets taken;
        for (ByteBuffer& packet : packets) {
            std::array<int, 2> head;
            ByteBuffer body;
            UnpackPacket(packet, head, body);
            const Bytes bytes = body.array();
            EXPECT_EQ(head[1], static_cast<int>(bytes.size()) + 4);
            taken.push_back({head[0], {bytes.begin(), bytes.end()}});
        }
        packets.clear();
        return taken;
    }
    static Bytes Frame(const Packet& packet) {
        return WriteFrame(packet.first, {reinterpret_cast<const uint8_t*>(packet.second.data()), packet.second.size()});
    }
    // A frame around any plain text, also one that no writer would send.
    static Bytes FrameOf(const std::string& plain) {
        ByteBuffer frame;
        frame.putInt(7);
        // The length is fixed at 16, one AES block, so this only suits a plain text short enough
        // to be encrypted into a single block.
        frame.putInt(16);
        CryptAES::encrypt({reinterpret_cast<const uint8_t*>(plain.data()), plain.size()}, frame);
        return frame.array();
    }
    static Bytes Join(std::initializer_list<Bytes> parts) {
        Bytes all;
        for (const Bytes& part : parts) all.insert(all.end(), part.begin(), part.end());
        return all;
    }
};

TEST_F(FrameTest, BytesOnTheWire) {
    const Bytes frame = Frame({2, "twelve bytes"});
    const Bytes cipher = {0xF1, 0x33, 0xF3, 0x0B, 0x67, 0x50, 0x9B, 0x43, 0x63, 0x48, 0x3F, 0x6A, 0xDC, 0xCC, 0x41, 0x61,
                          0x43, 0x29, 0xC2, 0x63, 0xD3, 0xC5, 0xD4, 0x7C, 0xE8, 0x46, 0x32, 0x21, 0xA2, 0x35, 0xD0, 0xB9};
    ASSERT_EQ(frame.size(), 8 + cipher.size());
    // The first byte is only checked to be below 250, not compared with a fixed value. The rest of
    // the header must match: three zeros, then the cipher length 32 with its low byte first.
    EXPECT_LT(frame[0], 250);
    EXPECT_EQ(Bytes(frame.begin() + 1, frame.begin() + 8), (Bytes{0, 0, 0, 32, 0, 0, 0}));
    EXPECT_EQ(Bytes(frame.begin() + 8, frame.end()), cipher);
}

TEST_F(FrameTest, AnyCutGivesTheSamePackets) {
    const Packets sent = {{1, ""}, {410102, "into the room"}};
    const Bytes stream = Join({Frame(sent[0]), Frame(sent[1])});
    // Tries each pair of cuts, including empty pieces and cuts inside a header. The same reader
    // serves all rounds, so a leftover from one would show in the next.
    for (size_t first = 0; first <= stream.size(); ++first)
        for (size_t second = first; second <= stream.size(); ++second) {
            const std::span all(stream);
            ASSERT_TRUE(Feed(all.first(first)) && Feed(all.subspan(first, second - first)) && Feed(all.subspan(second)));
            ASSERT_EQ(Taken(), sent) << first << " " << second;
        }
}

TEST_F(FrameTest, AFrameLongerThanAReadArrivesWhole) {
    // The frame is longer than 32768 bytes, so it takes two reads. The min keeps the second one
    // within the stream.
    const Packet sent{12, std::string(40000, 'x')};
    const Bytes stream = Frame(sent);
    for (size_t at = 0; at < stream.size(); at += 32768)
        ASSERT_TRUE(Feed(std::span(stream).subspan(at, std::min<size_t>(32768, stream.size() - at))));
    EXPECT_EQ(Taken(), Packets{sent});
}

TEST_F(FrameTest, ABadFrameIsPassedOverAndTheNextIsRead) {
    Bytes damaged = Frame({2, "damaged"});
    // The change is in the cipher text, so the length in the header still holds and the reader
    // knows where the next frame begins.
    damaged.back() ^= 1;
    // "no!" decrypts properly, but its three bytes are fewer than the four that stand before a
    // packet's body.
    const Bytes stream = Join({Frame({1, "a"}), damaged, Frame({3, "b"}), FrameOf("no!"), Frame({4, "c"})});
    for (size_t cut = 0; cut <= stream.size(); ++cut) {
        ASSERT_TRUE(Feed(std::span(stream).first(cut)) && Feed(std::span(stream).subspan(cut)));
        ASSERT_EQ(Taken(), (Packets{{1, "a"}, {3, "b"}, {4, "c"}})) << cut;
    }
}

TEST_F(FrameTest, AnImpossibleLengthEndsTheStreamBehindTheGoodPackets) {
    // Zero and -16 are not positive, 17 is no multiple of 16, and the fourth is one block above 4
    // MiB. INT32_MAX - 15 is a multiple of 16, so only the upper limit can refuse it.
    for (int length : {0, -16, 17, (4 << 20) + 16, INT32_MAX - 15, INT32_MIN}) {
        ByteBuffer header;
        header.putInt(1);
        header.putInt(length);
        // A refused length ends a stream for good, so each case gets its own reader. The good
        // packet before it must still be delivered, although receive returns false.
        FrameReader fresh(pool);
        EXPECT_FALSE(fresh.receive(Join({Frame({1, "a"}), header.array()}), packets)) << length;
        EXPECT_EQ(Taken(), (Packets{{1, "a"}})) << length;
    }
}

}  // namespace
