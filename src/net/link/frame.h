#pragma once
#include <chrono>
#include <cstdint>
#include <span>
#include <vector>

#include "net/link/object_pool.h"
#include "protocol/wire/byte_buffer.h"

// Makes a frame for the wire: a random number, the length of the cipher text, and the cipher text of a message id and
// its body.
Bytes WriteFrame(int iProtocol, std::span<const uint8_t> pPacket);

struct Packet {
    int id = 0;
    ByteBuffer body;
    std::chrono::steady_clock::time_point came;  // when it reached the client
};
using PacketPool = ObjectPool<Packet>;

// Finds the frames in a stream of bytes, which may arrive in pieces of any length.
class FrameReader {
public:
    explicit FrameReader(PacketPool& pool) : pool_(pool) {}

    // Adds the packets that this chunk completes, and skips frames that can't be deciphered. Returns false if a frame's
    // length is impossible; the rest of the stream can't be read then.
    bool receive(std::span<const uint8_t> chunk, std::vector<Packet>& packets);

private:
    void Decipher(std::span<const uint8_t> cipher, std::vector<Packet>& packets);

    PacketPool& pool_;
    Bytes m_TempBuffer;  // the beginning of a frame that is still incomplete
};
