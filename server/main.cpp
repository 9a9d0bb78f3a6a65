// The practice server: everything the client needs to be played with on one machine.
//   server [--port WEBPORT] [--seed NUMBER] [--hurry TIMES] [--settings FILE]
// The port is 8890 at first, where settings/practice.json looks for it; a seed makes the tables deal the same again.
// The settings are the client's: they say which table server 41 is.
#include <fmt/format.h>

#include <cstdlib>
#include <string>
#include <vector>

#include "core/store/launch_settings.h"
#include "engine/draw/resources.h"
#include "net/link/crypt_aes.h"
#include "server/practice_server.h"

int main(int argc, char** argv) {
    try {
        std::vector<std::string> arguments(argv + 1, argv + argc);
        PracticeServer::Options options{8890, Resources::Shipped()};
        options.asksForNames = true;
        std::string settings = (Resources::Shipped() / "settings/practice.json").string();
        for (size_t i = 0; i + 1 < arguments.size(); ++i) {
            const double value = std::atof(arguments[i + 1].c_str());
            if (arguments[i] == "--port") options.webPort = static_cast<int>(value);
            if (arguments[i] == "--seed") options.seed = static_cast<unsigned>(value);
            if (arguments[i] == "--hurry") options.hurry = value;
            if (arguments[i] == "--settings") settings = arguments[i + 1];
        }
        LaunchSettings::Load(settings);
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
