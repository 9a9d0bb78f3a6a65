#pragma once
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <atomic>
#include <functional>
#include <span>
#include <vector>

#include "net/link/frame_link.h"
#include "protocol/wire/wire.h"

class FrameServer;

// Runs `work` on the server's thread and waits until it is done.
void OnThreadOf(asio::io_context& server, const std::function<void()>& work);

// The server's end of one client's connection.
class Connection : public FrameLink {
public:
    Connection(asio::ip::tcp::socket socket, FrameServer& server);

    // While this is set, `Send` does nothing, so that the server seems to hang.
    std::atomic<bool> silent = false;

    void Send(int id, std::span<const uint8_t> body);
    template <class Message>
    void Send(const Message& message) {
        ByteBuffer body;
        body.allocate(static_cast<int>(wire::SizeOf(message)));
        message.get(body);
        Send(static_cast<int>(Message::id), body.array());
    }

private:
    void OnPackets(std::vector<Packet>& packets) override;
    void OnEnd() override;

    FrameServer& server_;
};

// Accepts clients. The context's thread makes the callbacks, so this must live as long as the context runs.
class FrameServer {
public:
    using Place = asio::ip::tcp::endpoint;

    explicit FrameServer(asio::io_context& context, Place place = {asio::ip::address_v4::loopback(), 0});
    int Port() const { return acceptor_.local_endpoint().port(); }

    std::function<void(Connection&)> onConnect = [](Connection&) {};
    std::function<void(Connection&, int id, ByteBuffer& body)> onPacket = [](Connection&, int, ByteBuffer&) {};
    std::function<void(Connection&)> onClose = [](Connection&) {};

private:
    friend Connection;
    void Accept();

    asio::ip::tcp::acceptor acceptor_;
    PacketPool pool_{0};
};
