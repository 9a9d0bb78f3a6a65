#pragma once
#include <array>
#include <chrono>
#include <deque>
#include <memory>
#include <span>
#include <string>

#include "net/link/frame.h"
#include "protocol/wire/byte_buffer.h"

class ServerLink;

// What the two connections to servers have in common. Each is one for the whole app; `Self` says how it differs.
// All of this belongs to the main thread: the threads that receive know only the link.
template <class Self>
class ServerSocket {
public:
    static constexpr int FIRST_IDX = 154321;

    static inline bool isActive = false;
    static inline bool m_bdisMessage = false;  // the last connection was lost
    static inline bool m_bfaileMsg = false;    // the last one never stood
    static inline int IDX = FIRST_IDX;         // number of the next request
    static inline std::array<int, 2> m_iData{};
    static inline ByteBuffer m_bytebuffer;
    static inline std::chrono::milliseconds connectLimit{6000};
    static inline std::chrono::steady_clock::time_point cameLast;  // the packet that was taken last

    // Blocks until the connection stands or the limit has passed.
    static bool Connect(const std::string& serverIP, int iPort);
    static void End();
    // One received packet: message id and plain length, and the body. False when there is none.
    static bool GetPacket(std::array<int, 2>& iData, ByteBuffer& bytebuffer);
    static void WritePacket(int iProtocol, std::span<const uint8_t> pPacket);
    static bool GetDisconnect();
    // For the end of the app: closes the connection and leaves everything else as it is.
    static void ClearResource();

private:
    static std::shared_ptr<ServerLink>& Link();
    static inline PacketPool readByteBufferPool{NETWORK_DEFINE::MAX_QUEUE};
};

struct DELAYPACKET {
    int m_nProtocol;
    Bytes m_pPacket;
};

// The connection to the main server. A request made while it is down waits for the next login.
class GameSocket : public ServerSocket<GameSocket> {
public:
    static void End();
    static void WritePacket(int iProtocol, std::span<const uint8_t> pPacket);
    static void AddDelayPacket(int nProtocol, std::span<const uint8_t> byteBuffer);
    static void ClearDelayPacket() { _listDelayPacket.clear(); }
    static void ClearDelayPacket(int nProtocol);
    // Sends the oldest request that waits, under a fresh number.
    static void SendDelayPacket();

private:
    friend ServerSocket;
    static bool IsHeldBack() { return false; }
    static void Record(int id, const ByteBuffer& body);
    static inline std::deque<DELAYPACKET> _listDelayPacket;
};

// The connection to the server of the room that the player enters or sits in. A request made while it is down is lost.
class SubGameSocket : public ServerSocket<SubGameSocket> {
public:
    static void End();
    // Gives the packet slots to a replay.
    static void ConnectFromTracker();

private:
    friend ServerSocket;
    static bool IsHeldBack();
    static void Record(int id, const ByteBuffer& body);
};
