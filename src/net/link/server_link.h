#pragma once
#include <chrono>
#include <deque>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "net/link/frame_link.h"

// The client's end of one connection. Each attempt is a link of its own, with its own queue: what an abandoned one
// still does reaches nobody.
class ServerLink : public FrameLink {
public:
    using FrameLink::FrameLink;

    // Waits for the connection, look-up of a name included; none when it does not stand by then.
    static std::shared_ptr<ServerLink> Open(const std::string& host, int port, std::chrono::milliseconds limit,
                                            PacketPool& pool);

    bool HasPacket() const;
    Packet TakePacket();
    // Lost, and everything that had arrived was taken: the last words of a server often tell why it hangs up.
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
