#pragma once
#include "core/store/config.h"
#include "engine/device/device.h"

// Makes the phone vibrate, unless the player has switched that off.
inline void Buzz() {
    if (Config::getInt(CONFIGIDX::VIBRATE) == 1) Device::Vibrate();
}
