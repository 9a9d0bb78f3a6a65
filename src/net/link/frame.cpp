#include "net/link/frame.h"

#include <algorithm>
#include <random>

#include "net/link/crypt_aes.h"

namespace {

constexpr size_t kHeader = 8;
constexpr int kBlock = 16;
constexpr int kLongestCipher = 4 << 20;  // far longer than any message

// Returns the size of the frame that begins here. While the header is incomplete that is the header's size; 0 means
// that the frame's length is impossible.
size_t FrameSize(std::span<const uint8_t> begun) {
    if (begun.size() < kHeader) return kHeader;
    const auto length = static_cast<int32_t>(begun[4] | begun[5] << 8 | begun[6] << 16 | uint32_t{begun[7]} << 24);
    const bool possible = length > 0 && length <= kLongestCipher && length % kBlock == 0;
    return possible ? kHeader + length : 0;
}

}  // namespace

Bytes WriteFrame(int iProtocol, std::span<const uint8_t> pPacket) {
    thread_local std::minstd_rand random(std::random_device{}());
    thread_local ByteBuffer frame;
    frame.clear();
    frame.putInt(static_cast<int>(random() % 250));
    frame.putInt(CryptAES::CipherLength(pPacket.size()));
    CryptAES::encrypt(iProtocol, pPacket, frame);
    return frame.array();
}

bool FrameReader::receive(std::span<const uint8_t> chunk, std::vector<Packet>& packets) {
    while (true) {
        // A frame that is complete in the chunk is read in place; only one that arrives in pieces is put together
        // first.
        const bool cut = !m_TempBuffer.empty();
        const std::span<const uint8_t> begun = cut ? m_TempBuffer : chunk;
        const size_t size = FrameSize(begun);
        if (size == 0) return false;
        if (begun.size() >= size) {
            Decipher(begun.subspan(kHeader, size - kHeader), packets);
            if (cut)
                m_TempBuffer.clear();
            else
                chunk = chunk.subspan(size);
        } else if (chunk.empty()) {
            return true;
        } else {
            const auto piece = chunk.first(std::min(size - m_TempBuffer.size(), chunk.size()));
            m_TempBuffer.insert(m_TempBuffer.end(), piece.begin(), piece.end());
            chunk = chunk.subspan(piece.size());
        }
    }
}

void FrameReader::Decipher(std::span<const uint8_t> cipher, std::vector<Packet>& packets) {
    Packet packet = pool_.GetObj();
    if (CryptAES::decrypt(cipher, packet.id, packet.body))
        packets.push_back(std::move(packet));
    else
        pool_.ReleaseObj(std::move(packet));
}
