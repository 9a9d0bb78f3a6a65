/*
 * Opens addresses in the system's browser, writes script calls for a host page and lists the
 * machine's own network addresses. Both public ways of opening test the address first and then
 * share Open, which remembers it and starts xdg-open as a child process. Open doesn't wait for
 * that child, so each later call collects those that have ended.
 */
#include "engine/device/device.h"

#include <netdb.h>
#include <spawn.h>
#include <strings.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>
#include <nlohmann/json.hpp>

#include "engine/base/announce.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/browser_missing.h"
#include "engine/scene/object.h"

namespace {

// The size leaves out the last byte, which stays zero, so a name that is cut off is still
// terminated.
std::string HostName() {
    char name[256] = "";
    gethostname(name, sizeof name - 1);
    return name;
}

bool Begins(std::string_view address, std::string_view scheme) {
    return address.size() > scheme.size() && strncasecmp(address.data(), scheme.data(), scheme.size()) == 0;
}

bool IsPlain(std::string_view address) {
    const auto odd = [](unsigned char c) { return c <= ' ' || c == 127 || c == '"' || c == '\\' || c == '`'; };
    return std::none_of(address.begin(), address.end(), odd);
}

}  // namespace

bool Device::IsWebAddress(std::string_view address) {
    return IsPlain(address) && (Begins(address, "http://") || Begins(address, "https://"));
}

bool Device::OpenAddress(const std::string& address) { return IsWebAddress(address) && Open(address); }

bool Device::OpenStorePage(const std::string& address) {
    const bool store = IsPlain(address) && Begins(address, "market://");
    return (store || IsWebAddress(address)) && Open(address);
}

bool Device::Open(const std::string& address) {
    lastAddress = address;
    if (headless) return true;

    static std::vector<pid_t> started;
    // waitpid gives 0 while a child still runs. One that has ended is collected here, or it would
    // stay as a zombie.
    std::erase_if(started, [](pid_t one) { return waitpid(one, nullptr, WNOHANG) != 0; });
    // The browser must not hold this program's connections open.
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_addclosefrom_np(&files, 3);
    char* const arguments[] = {const_cast<char*>("xdg-open"), const_cast<char*>(address.c_str()), nullptr};
    pid_t browser = 0;
    const int failed = posix_spawnp(&browser, arguments[0], &files, nullptr, arguments, environ);
    posix_spawn_file_actions_destroy(&files);
    if (!failed) {
        started.push_back(browser);
        return true;
    }
    EngineLog::Line("no browser: {}", strerror(failed));
    Announce(BrowserMissing{});
    return false;
}

void Device::CallHostPage(const std::string& function, std::optional<std::string> text) {
    using nlohmann::json;
    // Quoted, so that the text can't end the call and add another one.
    const auto quoted = text ? json(*text).dump(-1, ' ', true, json::error_handler_t::replace) : "";
    // With the text a"b, a function f gives f("a\"b"); and without a text f();. Bytes that aren't
    // UTF-8 are replaced instead of throwing.
    lastScript = function + "(" + quoted + ");";
}

std::vector<std::string> Device::HostAddresses() {
    std::vector<std::string> found;
    // Without a socket type, getaddrinfo would list an address once for each type.
    addrinfo wanted{.ai_socktype = SOCK_STREAM}, *first = nullptr;
    if (getaddrinfo(HostName().c_str(), nullptr, &wanted, &first) != 0) return found;
    for (const addrinfo* one = first; one; one = one->ai_next) {
        char text[NI_MAXHOST];
        if (!getnameinfo(one->ai_addr, one->ai_addrlen, text, sizeof text, nullptr, 0, NI_NUMERICHOST))
            found.push_back(text);
    }
    freeaddrinfo(first);
    return found;
}
