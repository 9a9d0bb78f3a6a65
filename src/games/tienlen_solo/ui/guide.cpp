/*
 * Loads the guide picture, fits it to the screen and only then opens the window. Each call stops
 * loading_ first, so closing the window also drops an unfinished download.
 */
#include "games/tienlen_solo/ui/guide.h"

#include <algorithm>

#include "core/store/config.h"
#include "engine/device/device.h"

namespace {
constexpr Vec2 kMost{1160, 520};  // the largest page that the screen has room for
}

void Panel_Guide_02::EnableWindow(bool on) {
    loading_.Stop();
    if (!on) return GuidePanel::EnableWindow(false);
    const std::string address = helpUrl.empty() ? Config::getString(CONFIGIDX::GUIDE_URL) : helpUrl;
    if (Device::IsWebAddress(address)) loading_ = Start(StartDownloadURL(address));
}

Routine Panel_Guide_02::StartDownloadURL(std::string address) {
    const PhotoRequest request(address);
    co_await request.Finished();
    const PhotoTexture page(request);
    if (!page) co_return;
    page_ = page;
    const Vec2 size{static_cast<float>(page.get()->width), static_cast<float>(page.get()->height)};
    // The 1 keeps small pages from being enlarged. A page of 2320 by 2080 is scaled by 0.25 to 580
    // by 520.
    BuildWindow(size * std::min({1.f, kMost.x / size.x, kMost.y / size.y}));
    m_texGuide.front()->SetTexture(page_.get());
    GuidePanel::EnableWindow(true);
}
