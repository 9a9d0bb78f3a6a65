// The practice server: the web pages, the main server and the room servers in one program.
//   server [--port WEBPORT] [--seed NUMBER] [--hurry TIMES] [--settings FILE]
// The settings file is the client's, by default the build's copy of settings/practice.json. --port overrides the port
// of its configUrl, and is needed if that names another service; 0 takes any free one. The same seed, unless it is 0,
// gives the games the same random numbers.
#include <curl/curl.h>
#include <fmt/format.h>

#include <charconv>
#include <cstdint>
#include <cstdlib>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/store/launch_settings.h"
#include "engine/draw/resources.h"
#include "net/link/crypt_aes.h"
#include "server/practice_server.h"

namespace {

constexpr const char* kOptions = "the options are --port WEBPORT, --seed NUMBER, --hurry TIMES and --settings FILE";

int PortNumber(const std::string& text) {
    uint16_t port = 0;
    const auto end = text.data() + text.size();
    if (const auto [read, error] = std::from_chars(text.data(), end, port); error != std::errc{} || read != end)
        throw std::runtime_error(fmt::format("{} is not a port", text));
    return port;
}

int PortOf(const std::string& address) {
    if (!address.starts_with("http://127.0.0.1") && !address.starts_with("http://localhost"))
        throw std::runtime_error("not started, because \"configUrl\" names another service");
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), curl_url_cleanup);
    char* port = nullptr;
    if (curl_url_set(url.get(), CURLUPART_URL, address.c_str(), 0) ||
        curl_url_get(url.get(), CURLUPART_PORT, &port, CURLU_DEFAULT_PORT))
        throw std::runtime_error(fmt::format("{} has no port", address));
    const std::unique_ptr<char, decltype(&curl_free)> hold(port, curl_free);
    return std::atoi(port);
}

}  // namespace

int main(int argc, char** argv) {
    try {
        std::vector<std::string> arguments(argv + 1, argv + argc);
        PracticeServer::Options options{.data = Resources::Shipped()};
        options.asksForNames = options.jackpots = true;
        options.guestChange = 10;
        std::optional<int> port;
        std::string settings = (Resources::Shipped() / "settings/practice.json").string();
        for (size_t i = 0; i < arguments.size(); i += 2) {
            const std::string& option = arguments[i];
            if (i + 1 == arguments.size()) throw std::runtime_error(kOptions);
            const std::string& value = arguments[i + 1];
            if (option == "--port")
                port = PortNumber(value);
            else if (option == "--seed")
                options.seed = static_cast<unsigned>(std::atof(value.c_str()));
            else if (option == "--hurry")
                options.hurry = std::atof(value.c_str());
            else if (option == "--settings")
                settings = value;
            else
                throw std::runtime_error(kOptions);
        }
        LaunchSettings::Load(settings);
        options.webPort = port ? *port : PortOf(LaunchSettings::all["configUrl"]);
        CryptAES::initialize(LaunchSettings::cipherKey, LaunchSettings::cipherIv);
        PracticeServer server(std::move(options));
        fmt::print("practice server at {}\n", server.WebAddress());
        std::fflush(stdout);
        server.Run();
    } catch (const std::exception& error) {
        fmt::print(stderr, "practice server: {}\n", error.what());
        return 1;
    }
}
