// The practice server: everything the client needs to be played with on one machine.
//   server [--port WEBPORT]     8890 at first, where settings/practice.json looks for it
#include <fmt/format.h>

#include <cstdlib>
#include <string>
#include <vector>

#include "core/files.h"
#include "core/launch_settings.h"
#include "engine/resources.h"
#include "net/crypt_aes.h"
#include "server/practice_server.h"

int main(int argc, char** argv) {
    try {
        std::vector<std::string> arguments(argv + 1, argv + argc);
        int port = 8890;
        if (arguments.size() >= 2 && arguments[0] == "--port") port = std::atoi(arguments[1].c_str());
        LaunchSettings::Apply(Files::Read(Resources::Shipped() / "settings/practice.json").value());
        CryptAES::initialize(LaunchSettings::cipherKey, LaunchSettings::cipherIv);
        PracticeServer server({port, Resources::Shipped()});
        fmt::print("practice server at {}\n", server.WebAddress());
        std::fflush(stdout);
        server.Run();
    } catch (const std::exception& error) {
        fmt::print(stderr, "practice server: {}\n", error.what());
        return 1;
    }
}
