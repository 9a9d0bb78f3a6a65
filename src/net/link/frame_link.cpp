#include "net/link/frame_link.h"

#include <asio/dispatch.hpp>
#include <asio/write.hpp>

template <class Work>
void FrameLink::OnExecutor(Work work) {
    asio::dispatch(socket_.get_executor(), [self = shared_from_this(), work = std::move(work)]() mutable { work(); });
}

void FrameLink::Start() {
    OnExecutor([this] {
        asio::error_code ignored;
        socket_.set_option(asio::ip::tcp::no_delay(true), ignored);
        Read();
    });
}

void FrameLink::Send(int id, std::span<const uint8_t> body) {
    OnExecutor([this, frame = WriteFrame(id, body)]() mutable {
        if (closing_ || !socket_.is_open()) return;
        outgoing_.push_back(std::move(frame));
        if (outgoing_.size() == 1) Write();
    });
}

void FrameLink::Close() {
    OnExecutor([this] {
        closing_ = true;
        if (outgoing_.empty()) HangUp();
    });
}

void FrameLink::Read() {
    const auto arrived = [this, self = shared_from_this()](asio::error_code error, size_t count) {
        if (error) return End();
        if (closing_) return Read();
        std::vector<Packet> packets;
        const bool sound = reader_.receive({chunk_.data(), count}, packets);
        OnPackets(packets);
        sound ? Read() : End();
    };
    socket_.async_read_some(asio::buffer(chunk_), arrived);
}

void FrameLink::Write() {
    const auto left = [this, self = shared_from_this()](asio::error_code error, size_t) {
        // A failed write alone doesn't end the connection, because there may still be packets to read.
        error ? outgoing_.clear() : outgoing_.pop_front();
        if (!outgoing_.empty()) return Write();
        if (closing_) HangUp();
    };
    asio::async_write(socket_, asio::buffer(outgoing_.front()), left);
}

// Closes only the sending side, because the system drops frames on their way if the other side still sends to a closed
// socket. The socket itself closes when the other side has closed, too, or doesn't do so in time.
void FrameLink::HangUp() {
    asio::error_code failed;
    socket_.shutdown(asio::ip::tcp::socket::shutdown_send, failed);
    if (failed) return End();
    farewell_.expires_after(std::chrono::seconds(2));
    farewell_.async_wait([this, self = shared_from_this()](asio::error_code stopped) {
        if (!stopped) End();
    });
    TellEnd();
}

void FrameLink::End() {
    if (!socket_.is_open()) return;
    asio::error_code ignored;
    socket_.close(ignored);
    farewell_.cancel();
    TellEnd();
}

void FrameLink::TellEnd() {
    if (!std::exchange(ended_, true)) OnEnd();
}
