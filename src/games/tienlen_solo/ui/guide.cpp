#include "games/tienlen_solo/ui/guide.h"

#include "core/store/config.h"
#include "engine/device/device.h"

void Panel_Guide_02::EnableWindow(bool on) {
    loading_.Stop();
    if (!on) return GuidePanel::EnableWindow(false);
    const std::string address = helpUrl.empty() ? Config::getString(CONFIGIDX::GUIDE_URL) : helpUrl;
    if (Device::IsWebAddress(address)) loading_ = Start(StartDownloadURL(address));
}

Routine Panel_Guide_02::StartDownloadURL(std::string address) {
    const Http request = Http::Get(address, PhotoTexture::kLongestBody);
    co_await request.Finished();
    const PhotoTexture page(request);
    if (!page) co_return;
    page_ = page;
    m_texGuide.front()->SetTexture(page_.get());
    GuidePanel::EnableWindow(true);
}
