#include "core/web/private_page.h"

#include "engine/base/text.h"
#include "engine/device/http.h"

bool IsPrivatePage(const std::string& address) {
    const std::string host = Http::Host(address);
    return Lower(address).starts_with("https://") || host == "127.0.0.1" || host == "localhost";
}
