#pragma once
#include <chrono>
#include <deque>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "net/link/frame_link.h"

// The client's end of one connection. Each attempt has a link and a queue of its own, so that an abandoned attempt
// can't disturb a later one.
class ServerLink : public FrameLink {
public:
    using FrameLink::FrameLink;

    // Connects, and waits for at most `limit`, including the look-up of the host's name. Returns null if there is no
    // connection by then.
    static std::shared_ptr<ServerLink> Open(const std::string& host, int port, std::chrono::milliseconds limit,
                                            PacketPool& pool);

    bool HasPacket() const;
    Packet TakePacket();
    // Whether the connection is lost and all received packets were taken. The last ones can say why the server hung up.
    bool IsSpent() const;

private:
    using Deadline = std::chrono::steady_clock::time_point;
    using Places = std::vector<asio::ip::tcp::endpoint>;
    static Places LookUp(const std::string& host, int port, Deadline until);
    bool Reach(const Places& places, Deadline until);
    void OnPackets(std::vector<Packet>& packets) override;
    void OnEnd() override;

    mutable std::mutex lock_;
    std::deque<Packet> waiting_;
    bool lost_ = false;
};
