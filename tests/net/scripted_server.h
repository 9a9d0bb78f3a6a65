#pragma once
#include <gtest/gtest.h>

#include <atomic>
#include <deque>
#include <optional>

#include "net/link/sockets.h"
#include "protocol/wire/wire.h"
#include "tests/happens.h"
#include "tests/loopback.h"

// A server that sends what a test says and keeps what it gets.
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
        // No client may outlive the thread, not even one that is just coming.
        loopback_.Do([this] {
            loopback_.server.onConnect = [](Connection&) {};
            client_ = nullptr;
        });
    }
    int Port() const { return loopback_.server.Port(); }
    // Returns when both sides know of the connection: what is sent before would go to the last one.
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
    // Until it has seen the client go.
    void AwaitEnd() {
        EXPECT_TRUE(Happens([this] { return Asked([this] { return !client_; }); }, std::this_thread::yield));
    }
    // The next request of this kind, while the client runs; others before it are passed over.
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
        if (!came) ADD_FAILURE() << "nothing came";
        return found.value_or(Request());
    }
    // Everything that came, once it is so much.
    std::vector<Packet> Await(size_t count) {
        std::vector<Packet> all;
        Until([&] {
            if (packets_.size() < count) return false;
            all = {packets_.begin(), packets_.end()};
            return true;
        });
        return all;
    }

    // While the client runs; `done` looks between two of this side's callbacks.
    bool Until(const std::function<bool()>& done) {
        return Happens([&] { return Asked(done); });
    }

private:
    bool Asked(const std::function<bool()>& question) {
        bool answer = false;
        loopback_.Do([&] { answer = question(); });
        return answer;
    }
    // The client may stand connected before this side has noticed.
    void Tell(const std::function<void(Connection&)>& tell) {
        const auto told = [&] {
            const auto client = client_;  // what it is told may end it
            if (client) tell(static_cast<Connection&>(*client));
            return client != nullptr;
        };
        EXPECT_TRUE(Happens([&] { return Asked(told); }, std::this_thread::yield)) << "nobody is there";
    }

    std::shared_ptr<FrameLink> client_;
    std::atomic<int> clients_ = 0;
    std::deque<Packet> packets_;
    Loopback loopback_;
};

// Of many messages that wait, the most that the client takes in one frame; `frame` runs one and tells how many.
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
