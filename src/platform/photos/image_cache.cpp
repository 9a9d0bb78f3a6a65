#include "platform/photos/image_cache.h"

#include <algorithm>

#include "core/web/www_manager.h"

namespace {

constexpr int kRunners = 6, kTries = 5;

}  // namespace

void PalunImageCache::OnCreate() { On<PhotoWanted>(&PalunImageCache::Hear); }

void PalunImageCache::Hear(const PhotoWanted& wanted) {
    Forget(wanted.picture);
    if (wanted.kind != PhotoKind::kBig || wanted.name.empty()) return;
    const auto folder = cWWWManager::Get_UrlStatic(WEBURL::URL_AUTH_PHOTO) + "zoomphoto/";
    LoadTexture(folder + Http::EscapeForm(wanted.name), wanted.picture);
}

void PalunImageCache::Forget(const Ref<Picture>& tex) {
    std::erase_if(waiting_, [&](const Waiting& one) { return !one.tex || one.tex == tex; });
}

bool PalunImageCache::LoadTexture(const std::string& path, Ref<Picture> tex) {
    Forget(tex);
    if (const auto stored = m_stored.find(path); stored != m_stored.end()) {
        tex->SetTexture(stored->second.get());
        return true;
    }
    const bool underWay = std::ranges::count(waiting_, path, &Waiting::path) > 0;
    waiting_.push_back({std::move(tex), path});
    if (underWay) return false;
    m_orderQueue.push_back({path});
    if (curProcessingCount < kRunners) {
        ++curProcessingCount;
        Start(RunOrder());
    }
    return false;
}

Routine PalunImageCache::RunOrder() {
    while (!m_orderQueue.empty()) {
        Order order = std::move(m_orderQueue.front());
        m_orderQueue.pop_front();
        const Http request = Http::Get(order.path, PhotoTexture::kLongestBody);
        co_await request.Finished();
        if (const PhotoTexture image(request); image)
            Deliver(order.path, image);
        else if (++order.errorCount < kTries)
            m_orderQueue.push_back(std::move(order));
        else
            std::erase_if(waiting_, [&](const Waiting& one) { return one.path == order.path; });
    }
    --curProcessingCount;
}

// One that came twice is shown as it came first: whoever has it on show holds only that.
void PalunImageCache::Deliver(const std::string& path, const PhotoTexture& came) {
    const PhotoTexture& image = m_stored.try_emplace(path, came).first->second;
    for (const auto& one : waiting_)
        if (one.path == path && one.tex) one.tex->SetTexture(image.get());
    std::erase_if(waiting_, [&](const Waiting& one) { return one.path == path; });
}
