#pragma once
#include <gtest/gtest.h>

#include <deque>
#include <optional>

#include "engine/world.h"
#include "net/wire.h"
#include "tests/loopback.h"

// A server that sends what a test says and keeps what it gets.
class ScriptedServer {
public:
    ScriptedServer() {
        loopback_.server.onConnect = [this](Connection& client) { client_ = client.weak_from_this(); };
        loopback_.server.onPacket = [this](Connection&, int id, ByteBuffer& body) { packets_.emplace_back(id, body); };
    }
    int Port() const { return loopback_.server.Port(); }
    template <class Message>
    void Send(const Message& message) {
        WithClient([&](Connection& client) { client.Send(message); });
    }
    void SendRaw(int id, Bytes body) {
        WithClient([&](Connection& client) { client.Send(id, body); });
    }
    void Close() {
        WithClient([](Connection& client) { client.Close(); });
    }
    // Until it has seen the client go.
    void AwaitEnd() {
        for (bool gone = false; !gone; std::this_thread::yield()) loopback_.Do([&] { gone = client_.expired(); });
    }
    // The next request of this kind, while the client runs; others before it are passed over.
    template <class Request>
    Request Await() {
        for (int i = 0; i < 2000; ++i) {
            std::optional<Request> found;
            loopback_.Do([&] {
                while (!packets_.empty() && !found) {
                    auto [id, body] = std::move(packets_.front());
                    packets_.pop_front();
                    if (id == static_cast<int>(Request::id)) found = Parse<Request>(body);
                }
            });
            if (found) return *found;
            World::Frame(0.001);
            World::EndFrame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ADD_FAILURE() << "nothing came";
        return {};
    }

private:
    // The client may know of its connection before the server does.
    void WithClient(const std::function<void(Connection&)>& work) {
        for (bool done = false; !done; std::this_thread::yield())
            loopback_.Do([&] {
                const auto client = client_.lock();
                if (!client) return;
                done = true;
                work(static_cast<Connection&>(*client));
            });
    }
    std::weak_ptr<FrameLink> client_;  // lives as long as its connection
    std::deque<std::pair<int, ByteBuffer>> packets_;
    Loopback loopback_;
};
