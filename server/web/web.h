#pragma once
#include <asio/ip/tcp.hpp>
#include <functional>
#include <map>
#include <string>

struct WebRequest {
    std::string path;
    std::map<std::string, std::string> fields;  // from the query and from a form
    std::string body;
};

struct WebAnswer {
    std::string body;
    std::string type = "application/json";
    int status = 200;
    std::string modified;  // when the page last changed; empty for most pages
};

// Serves web pages to clients on this machine, one request per connection.
class Web {
public:
    Web(asio::io_context& context, int port);
    int Port() const { return acceptor_.local_endpoint().port(); }
    std::function<WebAnswer(const WebRequest&)> onRequest;

private:
    void Accept();
    asio::ip::tcp::acceptor acceptor_;
};
