#include "core/web/secret_page.h"

#include "core/web/private_page.h"
#include "engine/base/log.h"

Routine AskInSecret(WEBURL page, Http::Fields values, cWWWManager::DelegateReturn answer) {
    const auto address = cWWWManager::Get_UrlStatic(page);
    if (IsPrivatePage(address)) {
        co_await cWWWManager::StartDownloadURL(WithQuery(address, values), {}, answer);
        co_return;
    }
    EngineLog::Line("not asked, as others could read it: {}", Http::Shown(address));
    co_await NextFrame();
    answer(false, "");
}
