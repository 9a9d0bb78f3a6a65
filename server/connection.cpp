/*
 * Accepts clients and hands their packets to the server's callbacks. Each accepted socket becomes
 * a Connection, which draws packets from the server's pool and returns them after onPacket.
 */
#include "server/connection.h"

#include <asio/post.hpp>
#include <future>

#include "engine/base/log.h"

// The caller blocks until the work is done, so the lambda can capture by reference. Called on the
// only thread that runs the context, it would wait forever.
void OnThreadOf(asio::io_context& server, const std::function<void()>& work) {
    std::promise<void> done;
    asio::post(server, [&] { work(), done.set_value(); });
    done.get_future().get();
}

Connection::Connection(asio::ip::tcp::socket socket, FrameServer& server)
    : FrameLink(std::move(socket), server.pool_), server_(server) {}

void Connection::Send(int id, std::span<const uint8_t> body) {
    // Silence drops only what is sent; requests are still handled.
    if (!silent) FrameLink::Send(id, body);
}

void Connection::OnPackets(std::vector<Packet>& packets) {
    for (Packet& packet : packets) {
        Guarded("request", [&] { server_.onPacket(*this, packet.id, packet.body); });
        server_.pool_.ReleaseObj(std::move(packet));
    }
}

void Connection::OnEnd() { server_.onClose(*this); }

FrameServer::FrameServer(asio::io_context& context, Place place) : acceptor_(context, place) { Accept(); }

void FrameServer::Accept() {
    acceptor_.async_accept([this](asio::error_code error, asio::ip::tcp::socket socket) {
        // An error ends the accepting for good, since only a successful accept asks for the next.
        if (error) return;
        const auto connection = std::make_shared<Connection>(std::move(socket), *this);
        connection->Start();
        onConnect(*connection);
        Accept();
    });
}
