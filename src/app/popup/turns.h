#pragma once
#include "app/popup/loading.h"
#include "app/popup/popup_manager.h"

// Whether a window that comes by itself may open: one after the other, and none before the screen is there.
inline bool IsTurnForWindow() {
    return !PANEL_Loading::g_Instance->IsLoadingActive() && cPopupManager::gInstance->Count() == 0;
}
