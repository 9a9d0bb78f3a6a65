/*
 * Chooses anew for each wanted page between the phone bridge and the device's own way to open an
 * address.
 */
#include "platform/device/web_pages.h"

#include "core/state/global_infos.h"
#include "engine/device/device.h"
#include "platform/device/java_call.h"

void WebPages::Show(const PageWanted& page) {
    // The cast to void gives both branches the same type.
    cGlobalInfos::IsPlatformMobile() ? JavaCallTest::JavaOpenWeb(page.address)
                                     : void(Device::OpenAddress(page.address));
}
