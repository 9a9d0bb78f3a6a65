#pragma once
#include <openssl/ssl.h>

#include <atomic>
#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

// A web server on this machine that answers one request after the other as a test wants. With `secure` it answers
// nothing, and only notes whether a client trusts its certificate.
class WebServer {
public:
    // Gets the whole request and returns the whole answer; an empty one keeps the client waiting.
    using Answer = std::function<std::string(const std::string& request)>;
    explicit WebServer(Answer answer, bool secure = false);
    ~WebServer();
    std::string Address(const std::string& path) const;
    std::vector<std::string> Requests() const;

    static std::string Ok(const std::string& body, const std::string& headers = "");

private:
    void Run();
    void Serve(int client);
    const Answer answer_;
    SSL_CTX* secure_ = nullptr;
    int socket_, port_ = 0;
    mutable std::mutex lock_;
    std::vector<std::string> requests_;
    std::atomic<bool> ends_ = false;
    std::thread thread_;
};
