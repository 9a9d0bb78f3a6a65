/*
 * Listens on the loopback address and serves one HTTP request per connection. Web accepts a
 * connection, hands its socket to a new Visit and waits for the next one. The Visit reads the
 * headers, then the rest of the body, calls `onRequest` and writes the answer. These steps run as
 * asynchronous callbacks, and one text buffer serves first for the request and then for the
 * answer.
 */
#include "server/web/web.h"

#include <fmt/format.h>

#include <asio/buffer.hpp>
#include <asio/read.hpp>
#include <asio/read_until.hpp>
#include <asio/write.hpp>
#include <memory>

#include "engine/base/log.h"

namespace {

// 16 MiB for headers and body together, since both are read into the same string.
constexpr size_t kLargestRequest = 16 << 20;

// Decodes form text: "a%41+b" becomes "aA b". A percent sign with fewer than two characters after
// it is kept as it is.
std::string Unescaped(std::string_view text) {
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '%' && i + 2 < text.size()) {
            plain += static_cast<char>(std::strtol(std::string(text.substr(i + 1, 2)).c_str(), nullptr, 16));
            i += 2;
        } else {
            plain += text[i] == '+' ? ' ' : text[i];
        }
    }
    return plain;
}

// Splits "a=1&b" into a with "1" and b with an empty value. A name that comes again replaces the
// earlier value.
void AddFields(std::string_view text, std::map<std::string, std::string>& fields) {
    while (!text.empty()) {
        const auto pair = text.substr(0, text.find('&'));
        const auto name = pair.substr(0, pair.find('='));
        fields[Unescaped(name)] = name.size() < pair.size() ? Unescaped(pair.substr(name.size() + 1)) : "";
        // The last pair has no "&" after it, so the step is limited to what is left.
        text.remove_prefix(std::min(text.size(), pair.size() + 1));
    }
}

// Reads one client's request, answers it and closes the connection.
class Visit : public std::enable_shared_from_this<Visit> {
public:
    Visit(asio::ip::tcp::socket socket, Web& web) : socket_(std::move(socket)), web_(web) {}

    // Each callback holds `self`, which keeps the Visit and its buffer alive while an operation is
    // pending. On an error nothing new is started, so the Visit goes away and its socket closes.
    // The Visit must already belong to a shared_ptr here.
    void Begin() {
        asio::async_read_until(socket_, asio::dynamic_buffer(text_, kLargestRequest), "\r\n\r\n",
                               [self = shared_from_this()](asio::error_code error, size_t head) {
                                   if (!error) self->ReadBody(head);
                               });
    }

private:
    void ReadBody(size_t head) {
        const size_t length = text_.find("Content-Length: ");
        // A match at or beyond `head` lies in the body, and npos is larger too, so both count as
        // no length. The 16 skips "Content-Length: ".
        const size_t body = length < head ? std::strtoul(text_.c_str() + length + 16, nullptr, 10) : 0;
        // The first read may already have fetched part of the body. With a head of 100 bytes, a
        // body of 50 and 120 bytes read, 30 are missing. With 0 missing, the read below completes
        // at once.
        const size_t missing = head + body > text_.size() ? head + body - text_.size() : 0;
        asio::async_read(socket_, asio::dynamic_buffer(text_, kLargestRequest), asio::transfer_exactly(missing),
                         [self = shared_from_this(), head](asio::error_code error, size_t) {
                             if (!error) self->Answer(head);
                         });
    }

    void Answer(size_t head) {
        const std::string_view text = text_;
        const size_t from = text.find(' ') + 1;
        const auto target = text.substr(from, text.find(' ', from) - from);
        WebRequest request{std::string(target.substr(0, target.find('?'))), {}, std::string(text.substr(head))};
        if (request.path.size() < target.size()) AddFields(target.substr(request.path.size() + 1), request.fields);
        // Added after the query, so a form field wins over a query field of the same name.
        AddFields(text.substr(head), request.fields);
        // Stays in place if `onRequest` doesn't return an answer.
        WebAnswer answer{"", "text/plain", 500};
        Guarded("web", [&] { answer = web_.onRequest(request); });
        // Overwrites the request's buffer, so `text` and `target` must not be used from here on.
        // `request` holds copies.
        text_ = fmt::format(
                    "HTTP/1.1 {} -\r\nContent-Type: {}\r\nContent-Length: {}\r\n"
                    "Last-Modified: {}\r\nConnection: close\r\n\r\n",
                    answer.status, answer.type, answer.body.size(), answer.modified) +
                answer.body;
        asio::async_write(socket_, asio::buffer(text_), [self = shared_from_this()](asio::error_code, size_t) {});
    }

    asio::ip::tcp::socket socket_;
    Web& web_;
    std::string text_;
};

}  // namespace

Web::Web(asio::io_context& context, int port) try
    : acceptor_(context, {asio::ip::address_v4::loopback(), static_cast<asio::ip::port_type>(port)}) {
    Accept();
} catch (const std::system_error& error) {
    throw std::runtime_error(fmt::format("port {}: {}", port, error.code().message()));
}

void Web::Accept() {
    // Each accepted connection starts the wait for the next, and an error ends the chain.
    // Destroying the acceptor cancels the wait with an error, so the callback returns before it
    // uses `this`.
    acceptor_.async_accept([this](asio::error_code error, asio::ip::tcp::socket socket) {
        if (error) return;
        std::make_shared<Visit>(std::move(socket), *this)->Begin();
        Accept();
    });
}
