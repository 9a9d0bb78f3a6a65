#include "net/link/sockets.h"
#include "protocol/wire/wire.h"

namespace {
constexpr int kFirstRoomId = 10000;
}

int32_t wire::NextRequestNumber(int id) { return id < kFirstRoomId ? GameSocket::IDX++ : SubGameSocket::IDX++; }

void wire::WritePacket(int id, const ByteBuffer& body) {
    const std::span bytes(body._ArrayByte.data(), body._nAddPos);
    if (id < kFirstRoomId)
        GameSocket::WritePacket(id, bytes);
    else
        SubGameSocket::WritePacket(id, bytes);
}
