/*
 * Connects to a server within one deadline and passes its packets from the network threads to the
 * thread that polls for them. Looking up the host and trying its addresses share the same time
 * limit. Once reading has started, OnPackets and OnEnd run on the socket's strand, and the polling
 * methods see their results under a common lock.
 */
#include "net/link/server_link.h"

#include <asio/connect.hpp>
#include <asio/dispatch.hpp>
#include <asio/io_context.hpp>
#include <asio/strand.hpp>
#include <asio/thread_pool.hpp>
#include <future>
#include <thread>

using asio::ip::tcp;

namespace {

// On a timeout this gives an empty value, which the callers treat as failure: no places, or false.
template <class T>
T WaitFor(std::future<T> answer, std::chrono::steady_clock::time_point until) {
    return answer.wait_until(until) == std::future_status::ready ? answer.get() : T();
}

}  // namespace

std::shared_ptr<ServerLink> ServerLink::Open(const std::string& host, int port, std::chrono::milliseconds limit,
                                             PacketPool& pool) {
    // Shared by all links; the strand below keeps the handlers of one link from running at the
    // same time.
    static asio::thread_pool threads(2);
    const Deadline until = std::chrono::steady_clock::now() + limit;
    // LookUp narrows the port to 16 bits, where 65536 would turn into 0.
    if (host.empty() || port < 1 || port > 65535) return nullptr;
    const Places places = LookUp(host, port, until);
    if (places.empty()) return nullptr;
    auto link = std::make_shared<ServerLink>(tcp::socket(asio::make_strand(threads)), pool);
    if (link->Reach(places, until)) {
        link->Start();
        return link;
    }
    // Close would let the attempt go on at the host's next address.
    asio::dispatch(link->socket_.get_executor(), [link] { link->End(); });
    return nullptr;
}

// A look-up can't be stopped. It runs on its own thread, so that a stuck one delays neither the next attempt nor the
// end of the app.
ServerLink::Places ServerLink::LookUp(const std::string& host, int port, Deadline until) {
    asio::error_code isName;
    const auto address = asio::ip::make_address(host, isName);
    if (!isName) return {{address, static_cast<uint16_t>(port)}};
    std::promise<Places> found;
    auto answer = found.get_future();
    std::thread([host, port, found = std::move(found)]() mutable {
        asio::io_context context;
        asio::error_code unknown;
        const auto places = tcp::resolver(context).resolve(host, std::to_string(port), unknown);
        // This thread owns the promise, so it can still be set after the caller has stopped
        // waiting. An unknown name gives no places.
        found.set_value({places.begin(), places.end()});
    }).detach();
    return WaitFor(std::move(answer), until);
}

bool ServerLink::Reach(const Places& places, Deadline until) {
    const auto reached = std::make_shared<std::promise<bool>>();
    // The handler shares ownership of the link and the promise, since it can run after this method
    // has timed out.
    asio::dispatch(socket_.get_executor(), [this, self = shared_from_this(), places, reached] {
        asio::async_connect(socket_, places, [self, reached](asio::error_code error, const tcp::endpoint&) {
            reached->set_value(!error);
        });
    });
    return WaitFor(reached->get_future(), until);
}

void ServerLink::OnPackets(std::vector<Packet>& packets) {
    const std::lock_guard hold(lock_);
    for (Packet& packet : packets) {
        packet.came = std::chrono::steady_clock::now();
        waiting_.push_back(std::move(packet));
    }
}

void ServerLink::OnEnd() {
    const std::lock_guard hold(lock_);
    lost_ = true;
}

bool ServerLink::HasPacket() const {
    const std::lock_guard hold(lock_);
    return !waiting_.empty();
}

Packet ServerLink::TakePacket() {
    const std::lock_guard hold(lock_);
    // Needs a waiting packet, as front() on an empty queue is undefined; call HasPacket first.
    Packet packet = std::move(waiting_.front());
    waiting_.pop_front();
    return packet;
}

bool ServerLink::IsSpent() const {
    const std::lock_guard hold(lock_);
    return lost_ && waiting_.empty();
}
