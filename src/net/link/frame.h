#pragma once
#include <chrono>
#include <cstdint>
#include <span>
#include <vector>

#include "net/link/object_pool.h"
#include "protocol/wire/byte_buffer.h"

// A frame on the wire: a random word, the length of the cipher text, and the cipher text of a message id and its body.
Bytes WriteFrame(int iProtocol, std::span<const uint8_t> pPacket);

struct Packet {
    int id = 0;
    ByteBuffer body;
    std::chrono::steady_clock::time_point came;  // to the client
};
using PacketPool = ObjectPool<Packet>;

// Cuts a stream of bytes into frames, wherever the network cut it.
class FrameReader {
public:
    explicit FrameReader(PacketPool& pool) : pool_(pool) {}

    // Adds the packets that this chunk completes. A frame that does not decipher is passed over. False when the next
    // frame has no possible length: where the one after it begins can no longer be known.
    bool receive(std::span<const uint8_t> chunk, std::vector<Packet>& packets);

private:
    void Decipher(std::span<const uint8_t> cipher, std::vector<Packet>& packets);

    PacketPool& pool_;
    Bytes m_TempBuffer;  // a frame that has begun and not ended
};
