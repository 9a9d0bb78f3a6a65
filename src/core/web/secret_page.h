#pragma once
#include "core/web/www_manager.h"

// Asks a page of the web API with values that carry a password or the session's key. They go to nobody in the clear:
// where the address is not https, and not that of this machine, the answer is a failure at once.
Routine AskInSecret(WEBURL page, Http::Fields values, cWWWManager::DelegateReturn answer);
