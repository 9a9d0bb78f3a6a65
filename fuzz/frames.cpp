// Feeds the frame reader any bytes that a server could send, and checks what must hold for all of them.
#include <algorithm>
#include <cstdlib>

#include "net/link/crypt_aes.h"
#include "net/link/frame.h"

namespace {

void Require(bool holds) {
    if (!holds) std::abort();
}

struct Read {
    std::vector<std::pair<int, Bytes>> packets;
    bool sound = true;
    bool operator==(const Read&) const = default;
};

Read ReadStream(std::span<const uint8_t> stream, size_t piece) {
    static PacketPool pool(0);
    FrameReader reader(pool);
    std::vector<Packet> packets;
    Read read;
    for (size_t at = 0; at < stream.size() && read.sound; at += piece)
        read.sound = reader.receive(stream.subspan(at, std::min(piece, stream.size() - at)), packets);
    for (Packet& packet : packets) {
        read.packets.push_back({packet.id, packet.body.array()});
        pool.ReleaseObj(std::move(packet));
    }
    return read;
}

// Returns a frame whose ciphertext is these bytes, cut to whole blocks, and behind it a good frame with them as its
// body. The first frame is left out if there is no whole block.
Bytes BadAndGood(std::span<const uint8_t> data) {
    const Bytes good = WriteFrame(1, data);
    const auto cipher = data.first(data.size() / 16 * 16);
    ByteBuffer stream;
    stream.allocate(static_cast<int>(8 + cipher.size() + good.size()));
    if (!cipher.empty()) {
        stream.putInt(0);
        stream.putInt(static_cast<int>(cipher.size()));
        stream.put(cipher);
    }
    stream.put(good);
    return stream.array();
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* bytes, size_t size) {
    CryptAES::initialize(std::string(32, '\x55'), std::string(16, '\xAA'));
    if (size == 0) return 0;
    const size_t piece = 1 + bytes[0];
    const std::span data(bytes + 1, size - 1);

    // The network may cut the stream anywhere.
    Require(ReadStream(data, piece) == ReadStream(data, size));
    // A bad frame must not cost the good one behind it.
    const Read read = ReadStream(BadAndGood(data), piece);
    Require(read.sound && !read.packets.empty() &&
            read.packets.back() == std::pair(1, Bytes(data.begin(), data.end())));
    return 0;
}
