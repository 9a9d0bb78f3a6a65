#pragma once
#include <array>
#include <asio/ip/tcp.hpp>
#include <asio/steady_timer.hpp>
#include <deque>
#include <memory>
#include <span>
#include <vector>

#include "net/link/frame.h"

// One end of a TCP connection that carries frames. Any thread may call Start, Send and Close; everything else runs on
// the socket's executor.
class FrameLink : public std::enable_shared_from_this<FrameLink> {
public:
    FrameLink(asio::ip::tcp::socket socket, PacketPool& pool) : socket_(std::move(socket)), reader_(pool) {}
    virtual ~FrameLink() = default;

    void Start();
    void Send(int id, std::span<const uint8_t> body);
    // Closes the connection once all waiting frames are sent. Nothing is received any more.
    void Close();

protected:
    virtual void OnPackets(std::vector<Packet>& packets) = 0;
    // Called once when the connection has ended, whichever side ended it.
    virtual void OnEnd() = 0;
    // Closes the socket at once, whatever still waits to be sent.
    void End();

    asio::ip::tcp::socket socket_;

private:
    template <class Work>
    void OnExecutor(Work work);
    void Read();
    void Write();
    void HangUp();
    void TellEnd();

    FrameReader reader_;
    std::array<uint8_t, NETWORK_DEFINE::MAX_BUFFER_LENGTH> chunk_;
    std::deque<Bytes> outgoing_;
    bool closing_ = false, ended_ = false;
    asio::steady_timer farewell_{socket_.get_executor()};
};
