/*
 * Keeps one link for each of the two servers and routes requests to them by message id. Received
 * packets are polled with GetPacket, which also notices a lost connection and ends it. A request
 * to the main server that finds the connection down is put on a waiting list while the address is
 * fetched again; SendDelayPacket later sends it under a new number. The state is static and has no
 * lock.
 */
#include "net/link/sockets.h"

#include <stdexcept>
#include <utility>

#include "net/link/crypt_aes.h"
#include "net/link/server_link.h"
#include "net/link/socket_hooks.h"
#include "protocol/main/pk.h"
#include "protocol/wire/wire.h"

// The static variable must be created after the threads that links run on, so that it is destroyed before them.
template <class Self>
std::shared_ptr<ServerLink>& ServerSocket<Self>::Link() {
    static std::shared_ptr<ServerLink> link;
    return link;
}

template <class Self>
bool ServerSocket<Self>::Connect(const std::string& serverIP, int iPort) {
    if (!CryptAES::bInitialized) throw std::logic_error("connecting needs the packet cipher's key");
    // Goes through Self, so that the derived class's own clean-up runs as well.
    if (isActive) Self::End();
    IDX = FIRST_IDX;
    m_iData = {};
    m_bytebuffer = {};
    m_bdisMessage = false;
    // Open creates the threads, and Link() is first called after it, which gives the order of
    // destruction that Link() needs.
    const auto link = ServerLink::Open(serverIP, iPort, connectLimit, readByteBufferPool);
    if (link) Link() = link;
    isActive = link != nullptr;
    m_bfaileMsg = !isActive;
    return isActive;
}

template <class Self>
void ServerSocket<Self>::End() {
    if (!isActive) return;
    isActive = false;
    IDX = FIRST_IDX;
    // Gives up this reference at once. The link's pending handlers keep it alive until its last
    // frames are sent.
    std::exchange(Link(), nullptr)->Close();
}

template <class Self>
bool ServerSocket<Self>::GetPacket(std::array<int, 2>& iData, ByteBuffer& bytebuffer) {
    if (!isActive) return false;
    // This becomes true only after the last received packet was taken, so nothing that came before
    // the loss is skipped.
    if (GetDisconnect()) {
        Self::End();
        m_bdisMessage = true;
        return false;
    }
    if (!Link()->HasPacket()) return false;
    if (Self::IsHeldBack()) return true;
    Packet packet = Link()->TakePacket();
    // The id counts as 4 bytes: a body of 10 gives a length of 14.
    iData = {packet.id, packet.body.GetDataSize() + 4};
    cameLast = packet.came;
    // The caller's old buffer goes back to the pool in exchange, so its memory can be used again.
    std::swap(bytebuffer, packet.body);
    readByteBufferPool.ReleaseObj(std::move(packet));
    Self::Record(iData[0], bytebuffer);
    return true;
}

template <class Self>
void ServerSocket<Self>::WritePacket(int iProtocol, std::span<const uint8_t> pPacket) {
    if (isActive) Link()->Send(iProtocol, pPacket);
}

template <class Self>
bool ServerSocket<Self>::GetDisconnect() {
    return !isActive || Link()->IsSpent();
}

template <class Self>
void ServerSocket<Self>::ClearResource() {
    if (isActive) Link()->Close();
}

// The templates are defined in this file, so both versions must be instantiated here for other
// files to link.
template class ServerSocket<GameSocket>;
template class ServerSocket<SubGameSocket>;

void GameSocket::End() {
    ClearDelayPacket();
    SocketHooks::onMainEnd();
    ServerSocket::End();
}

void GameSocket::WritePacket(int iProtocol, std::span<const uint8_t> pPacket) {
    if (GetDisconnect()) {
        // Must come before AddDelayPacket, because End clears the waiting list and would drop this
        // request, too.
        if (isActive) End();
        AddDelayPacket(iProtocol, pPacket);
        // A second answer could end the connection that the first has made.
        if (!SocketHooks::isFetchingAddress()) SocketHooks::fetchAddress();
        return;
    }
    ServerSocket::WritePacket(iProtocol, pPacket);
}

void GameSocket::AddDelayPacket(int nProtocol, std::span<const uint8_t> byteBuffer) {
    _listDelayPacket.push_back({nProtocol, {byteBuffer.begin(), byteBuffer.end()}});
}

void GameSocket::ClearDelayPacket(int nProtocol) {
    std::erase_if(_listDelayPacket, [&](const DELAYPACKET& held) { return held.m_nProtocol == nProtocol; });
}

void GameSocket::SendDelayPacket() {
    if (_listDelayPacket.empty()) return;
    auto [protocol, body] = std::move(_listDelayPacket.front());
    _listDelayPacket.pop_front();
    ByteBuffer number;
    number.putInt(IDX++);
    // The number takes the place of the body's first 4 bytes. A shorter body is sent unchanged,
    // though the number is used up.
    if (body.size() >= 4) number.CopyBytes(0, body, 0, 4);
    // If the connection is down again, this puts the request back at the end of the list.
    WritePacket(protocol, body);
}

// A replay needs the main server's messages about the player and the room.
void GameSocket::Record(int id, const ByteBuffer& body) {
    const PK message{id};
    if (message == PK::R_00_REF_MAINMYINFO01 || message == PK::R_00_RECON_GAMECHANNEL01)
        SocketHooks::recordMainPacket(id, body);
}

void SubGameSocket::End() {
    // Ends the recording once per connection, even if End is called again.
    if (!isActive) return;
    ServerSocket::End();
    SocketHooks::endRecording();
}

void SubGameSocket::ConnectFromTracker() {
    m_iData = {};
    m_bytebuffer = {};
    m_bfaileMsg = false;
}

bool SubGameSocket::IsHeldBack() { return SocketHooks::isReplaying(); }

void SubGameSocket::Record(int id, const ByteBuffer& body) { SocketHooks::recordRoomPacket(id, body); }

namespace {

// 9999 still goes to the main server, 10000 to the room's.
bool IsForMain(int id) { return id < 10000; }

int32_t NextNumber(int id) { return IsForMain(id) ? GameSocket::IDX++ : SubGameSocket::IDX++; }

void Write(int id, const ByteBuffer& body) {
    const std::span bytes(body._ArrayByte.data(), body._nAddPos);
    IsForMain(id) ? GameSocket::WritePacket(id, bytes) : SubGameSocket::WritePacket(id, bytes);
}

// Runs during static initialisation and connects the wire layer to these sockets, so no explicit
// call is needed.
[[maybe_unused]] const bool carries = [] {
    wire::Carrier::nextNumber = NextNumber;
    wire::Carrier::write = Write;
    return true;
}();

}  // namespace
