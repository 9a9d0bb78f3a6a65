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

// The common part of the app's two server connections; `Self` is the class that adds what differs. Use it only on the
// main thread.
template <class Self>
class ServerSocket {
public:
    static constexpr int FIRST_IDX = 154321;

    static inline bool isActive = false;
    static inline bool m_bdisMessage = false;  // GetPacket found the connection lost
    static inline bool m_bfaileMsg = false;    // the last attempt to connect failed
    static inline int IDX = FIRST_IDX;         // number of the next request
    static inline std::array<int, 2> m_iData{};
    static inline ByteBuffer m_bytebuffer;
    static inline std::chrono::milliseconds connectLimit{6000};
    static inline std::chrono::steady_clock::time_point cameLast;  // arrival time of the packet that was taken last

    // Connects, which takes at most `connectLimit`. Returns whether it worked.
    static bool Connect(const std::string& serverIP, int iPort);
    static void End();
    // Takes a received packet: its message id, the length of id and body together, and its body. Returns false if there
    // is none. If a replay holds the packet back, returns true and takes nothing.
    static bool GetPacket(std::array<int, 2>& iData, ByteBuffer& bytebuffer);
    static void WritePacket(int iProtocol, std::span<const uint8_t> pPacket);
    static bool GetDisconnect();
    // Closes the connection at the end of the app.
    static void ClearResource();

private:
    static std::shared_ptr<ServerLink>& Link();
    static inline PacketPool readByteBufferPool{NETWORK_DEFINE::MAX_QUEUE};
};

struct DELAYPACKET {
    int m_nProtocol;
    Bytes m_pPacket;
};

// The connection to the main server. A request made while it is down may be lost.
class GameSocket : public ServerSocket<GameSocket> {
public:
    static void End();
    static void WritePacket(int iProtocol, std::span<const uint8_t> pPacket);
    static void AddDelayPacket(int nProtocol, std::span<const uint8_t> byteBuffer);
    static void ClearDelayPacket() { _listDelayPacket.clear(); }
    static void ClearDelayPacket(int nProtocol);
    // Sends the oldest waiting request, with a new number.
    static void SendDelayPacket();

private:
    friend ServerSocket;
    static bool IsHeldBack() { return false; }
    static void Record(int id, const ByteBuffer& body);
    static inline std::deque<DELAYPACKET> _listDelayPacket;
};

// The connection to a room's server. A request made while it is down is lost.
class SubGameSocket : public ServerSocket<SubGameSocket> {
public:
    static void End();
    // Prepares the fields for the packets of a replay.
    static void ConnectFromTracker();

private:
    friend ServerSocket;
    static bool IsHeldBack();
    static void Record(int id, const ByteBuffer& body);
};
