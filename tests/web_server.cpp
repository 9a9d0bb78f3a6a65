/*
 * Runs a small HTTP or TLS server on a thread of its own. The constructor has the socket listening
 * before it starts the thread, so a client may connect as soon as the object exists. Run accepts
 * one client at a time and Serve finishes with it before the next is taken. Waiting is cut into
 * polls of 20 ms so that the destructor, which sets ends_ and joins, is noticed soon.
 */
#include "tests/web_server.h"

#include <arpa/inet.h>
#include <fmt/format.h>
#include <openssl/evp.h>
#include <openssl/x509.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {

// Returns a context whose certificate is not signed by any authority.
SSL_CTX* SelfSigned() {
    SSL_CTX* context = SSL_CTX_new(TLS_server_method());
    EVP_PKEY* key = EVP_EC_gen("P-256");
    X509* paper = X509_new();
    // Versions count from zero, so 2 means X.509 version 3.
    X509_set_version(paper, 2);
    // Valid from an hour ago for two hours, so that a client has no reason but the missing
    // authority to refuse it.
    X509_gmtime_adj(X509_getm_notBefore(paper), -3600);
    X509_gmtime_adj(X509_getm_notAfter(paper), 3600);
    X509_set_pubkey(paper, key);
    X509_NAME* name = X509_get_subject_name(paper);
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("localhost"), -1, -1,
                               0);
    X509_set_issuer_name(paper, name);
    X509_sign(paper, key, EVP_sha256());
    SSL_CTX_use_certificate(context, paper);
    SSL_CTX_use_PrivateKey(context, key);
    // The context holds its own references to certificate and key, so these can go.
    X509_free(paper);
    EVP_PKEY_free(key);
    return context;
}

bool IsWhole(const std::string& request) {
    const size_t end = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
    if (end == request.npos) return false;
    // Without a length, npos is greater than end, and the request is whole at the blank line. The
    // 16 is the size of "Content-Length: ": with end at 60 and a length of 5, it is whole at 69
    // bytes.
    return length > end || request.size() >= end + 4 + std::stoul(request.substr(length + 16));
}

}  // namespace

WebServer::WebServer(Answer answer, bool secure)
    : answer_(std::move(answer)), secure_(secure ? SelfSigned() : nullptr), socket_(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in place{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
    socklen_t size = sizeof place;
    bind(socket_, reinterpret_cast<sockaddr*>(&place), size);
    listen(socket_, 8);
    // Port 0 lets the system choose a free port, which has to be read back for Address.
    getsockname(socket_, reinterpret_cast<sockaddr*>(&place), &size);
    port_ = ntohs(place.sin_port);
    thread_ = std::thread([this] { Run(); });
}

WebServer::~WebServer() {
    ends_ = true;
    // The thread still polls the socket, so it must have ended before the socket is closed.
    thread_.join();
    close(socket_);
    SSL_CTX_free(secure_);
}

std::string WebServer::Address(const std::string& path) const {
    return fmt::format("{}://localhost:{}{}", secure_ ? "https" : "http", port_, path);
}

std::vector<std::string> WebServer::Requests() const {
    const std::lock_guard hold(lock_);
    return requests_;
}

std::string WebServer::Ok(const std::string& body, const std::string& headers) {
    // Extra headers must each end with their own line break, as the blank line follows them
    // directly.
    return fmt::format("HTTP/1.1 200 OK\r\nContent-Length: {}\r\nConnection: close\r\n{}\r\n{}", body.size(), headers,
                       body);
}

void WebServer::Run() {
    while (!ends_) {
        pollfd ready{socket_, POLLIN, 0};
        if (poll(&ready, 1, 20) <= 0) continue;
        const int client = accept(socket_, nullptr, nullptr);
        Serve(client);
        close(client);
    }
}

void WebServer::Serve(int client) {
    if (secure_) {
        SSL* session = SSL_new(secure_);
        SSL_set_fd(session, client);
        // The handshake succeeds when the client has accepted the certificate.
        if (SSL_accept(session) > 0) requests_.push_back("trusted");
        SSL_free(session);
        return;
    }
    std::string request;
    char bytes[4096];
    while (!IsWhole(request)) {
        const ssize_t count = recv(client, bytes, sizeof bytes, 0);
        if (count <= 0) return;
        request.append(bytes, count);
    }
    {
        // The lock is let go before answer_ runs, so that an answer may itself call Requests.
        const std::lock_guard hold(lock_);
        requests_.push_back(request);
    }
    const std::string answer = answer_(request);
    for (size_t sent = 0; sent < answer.size();) {
        // A client that has hung up gives an error here instead of a signal that would end the
        // test program. A part sent is counted, and the loop goes on with the rest.
        const ssize_t count = send(client, answer.data() + sent, answer.size() - sent, MSG_NOSIGNAL);
        if (count <= 0) return;
        sent += count;
    }
    // An empty answer keeps the client waiting until it gives up.
    while (!ends_) {
        pollfd left{client, POLLIN, 0};
        if (poll(&left, 1, 20) > 0 || !answer.empty()) return;
    }
}
