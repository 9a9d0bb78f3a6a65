#include "core/web/secret_page.h"

#include "engine/base/log.h"

namespace {

bool KeepsSecrets(const std::string& address) {
    const auto host = Http::Host(address);
    return address.starts_with("https://") || host == "127.0.0.1" || host == "localhost";
}

}  // namespace

Routine AskInSecret(WEBURL page, Http::Fields values, cWWWManager::DelegateReturn answer) {
    const auto address = cWWWManager::Get_UrlStatic(page);
    if (KeepsSecrets(address)) {
        co_await cWWWManager::StartDownloadURL(WithQuery(address, values), {}, answer);
        co_return;
    }
    EngineLog::Line("not asked, as others could read it: {}", Http::Shown(address));
    co_await NextFrame();
    answer(false, "");
}
