#pragma once
#include <asio/executor_work_guard.hpp>
#include <thread>

#include "net/link/crypt_aes.h"
#include "server/connection.h"

inline void UseTestKey() { CryptAES::initialize(std::string(32, '\x55'), std::string(16, '\xAA')); }

// A server on a thread of its own, so that it answers while the test runs the client. Set its callbacks before anybody
// connects.
class Loopback {
    asio::io_context context_;
    asio::executor_work_guard<asio::io_context::executor_type> work_{context_.get_executor()};

public:
    explicit Loopback(asio::ip::address address = asio::ip::address_v4::loopback()) : server(context_, {address, 0}) {
        UseTestKey();
    }
    ~Loopback() {
        context_.stop();
        thread_.join();
    }
    void Do(const std::function<void()>& work) { OnThreadOf(context_, work); }

    FrameServer server;

private:
    std::thread thread_{[this] { context_.run(); }};
};
