/*
 * Holds a window back in a routine that the popup manager runs, and looks again at intervals until
 * nothing else is open or loading and the player isn't without a name.
 */
#include "app/popup/turns.h"

#include "app/popup/loading.h"
#include "app/popup/popup_manager.h"
#include "core/state/global_infos.h"

namespace {

constexpr float kLookAgain = 0.3f, kMoment = 2;

bool IsRoom() {
    const auto& me = cGlobalInfos::GetMainMyInfo();
    // Missing player data doesn't count as unnamed, so it doesn't hold a window back.
    const bool unnamed = me && me->szNICK.empty();
    return !unnamed && !PANEL_Loading::g_Instance->IsLoadingActive() && cPopupManager::gInstance->Count() == 0;
}

Routine Await(Call open) {
    for (bool waited = false;;) {
        if (!IsRoom()) {
            waited = true;
            co_await Seconds(kLookAgain);
        } else if (std::exchange(waited, false)) {
            // The flag is cleared here, so the next pass opens the window if there is still room.
            // If room is first found after 0.9 s, it opens at 2.9 s; if something else came up
            // meanwhile, the waiting begins again.
            co_await Seconds(kMoment);
        } else {
            co_return open();
        }
    }
}

}  // namespace

void OpenInTurn(Call open) { cPopupManager::gInstance->Start(Await(std::move(open))); }
