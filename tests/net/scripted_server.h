#pragma once
#include <gtest/gtest.h>

#include <atomic>
#include <deque>
#include <optional>

#include "net/link/sockets.h"
#include "protocol/wire/wire.h"
#include "tests/happens.h"
#include "tests/loopback.h"

// A server that sends what a test wants, and keeps what it receives.
class ScriptedServer {
public:
    struct Packet {
        int id;
        ByteBuffer body;
    };

    ScriptedServer() {
        loopback_.server.onConnect = [this](Connection& client) {
            client_ = client.shared_from_this();
            ++clients_;
        };
        loopback_.server.onClose = [this](Connection& client) {
            if (client_.get() == &client) client_ = nullptr;
        };
        loopback_.server.onPacket = [this](Connection&, int id, ByteBuffer& body) { packets_.push_back({id, body}); };
    }
    ~ScriptedServer() {
        // No connection may outlive the server's io_context, not even one that is just being made.
        loopback_.Do([this] {
            loopback_.server.onConnect = [](Connection&) {};
            client_ = nullptr;
        });
    }
    int Port() const { return loopback_.server.Port(); }
    // Returns once both sides know of the connection, because packets sent earlier could go to the previous one.
    bool Connect() {
        const int before = clients_;
        if (!GameSocket::Connect("127.0.0.1", Port())) return false;
        return Happens([&] { return clients_ != before; }, std::this_thread::yield);
    }
    template <class Message>
    void Send(const Message& message) {
        Tell([&](Connection& client) { client.Send(message); });
    }
    void SendRaw(int id, Bytes body) {
        Tell([&](Connection& client) { client.Send(id, body); });
    }
    void Close() {
        Tell([](Connection& client) { client.Close(); });
    }
    // Waits until the server has no client any more.
    void AwaitEnd() {
        EXPECT_TRUE(Happens([this] { return Asked([this] { return !client_; }); }, std::this_thread::yield));
    }
    // Runs the client until a request of this kind arrives, and returns it. Other requests before it are dropped.
    template <class Request>
    Request Await() {
        std::optional<Request> found;
        const bool came = Until([&] {
            while (!packets_.empty() && !found) {
                auto [id, body] = std::move(packets_.front());
                packets_.pop_front();
                if (id == static_cast<int>(Request::id)) found = Parse<Request>(body);
            }
            return found.has_value();
        });
        if (!came) ADD_FAILURE() << "the expected request did not arrive";
        return found.value_or(Request());
    }
    // Runs the client until `count` packets have arrived, and returns a copy of all that are there.
    std::vector<Packet> Await(size_t count) {
        std::vector<Packet> all;
        Until([&] {
            if (packets_.size() < count) return false;
            all = {packets_.begin(), packets_.end()};
            return true;
        });
        return all;
    }

    // Runs the client until `done` returns true, or returns false after a while. `done` is called on the server's
    // thread.
    bool Until(const std::function<bool()>& done) {
        return Happens([&] { return Asked(done); });
    }

private:
    bool Asked(const std::function<bool()>& question) {
        bool answer = false;
        loopback_.Do([&] { answer = question(); });
        return answer;
    }
    // Waits for the connection first, because the client may notice it before the server does.
    void Tell(const std::function<void(Connection&)>& tell) {
        const auto told = [&] {
            const auto client = client_;  // kept, because `tell` may end the connection
            if (client) tell(static_cast<Connection&>(*client));
            return client != nullptr;
        };
        EXPECT_TRUE(Happens([&] { return Asked(told); }, std::this_thread::yield)) << "no client is connected";
    }

    std::shared_ptr<FrameLink> client_;
    std::atomic<int> clients_ = 0;
    std::deque<Packet> packets_;
    Loopback loopback_;
};

// Returns how many waiting messages the client takes at most in one frame. `frame` runs one frame and returns how many
// it took.
template <class Message>
size_t MostAtOnce(ScriptedServer& server, const Message& message, const std::function<size_t()>& frame) {
    constexpr size_t kMany = 300;
    for (size_t i = 0; i < kMany; ++i) server.Send(message);
    size_t all = 0, most = 0;
    const auto take = [&] {
        const size_t taken = frame();
        all += taken;
        most = std::max(most, taken);
    };
    EXPECT_TRUE(Happens([&] { return all == kMany; }, take));
    return most;
}
