#pragma once
#include "core/store/config.h"
#include "engine/device/device.h"

// Shakes the phone, if its player likes that.
inline void Buzz() {
    if (Config::getInt(CONFIGIDX::VIBRATE) == 1) Device::Vibrate();
}
