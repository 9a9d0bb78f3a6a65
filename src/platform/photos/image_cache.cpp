/*
 * Loads pictures by address and shares each one among all that want it. LoadTexture answers from
 * m_stored, or notes the picture in waiting_ and puts one order per address into m_orderQueue. Up
 * to six RunOrder routines work through the queue, and Deliver stores the result and serves those
 * waiting. The other Load methods choose the address, check whether the network may be used and
 * show a drawing in the meantime.
 */
#include "platform/photos/image_cache.h"

#include <algorithm>

#include "core/web/www_manager.h"
#include "platform/photos/avatar_downloader.h"

namespace {

constexpr int kRunners = 6, kTries = 5;

}  // namespace

void PalunImageCache::OnCreate() {
    On<PhotoWanted>(&PalunImageCache::Hear);
    On<OwnPhotoStale>(&PalunImageCache::SetAside);
}

void PalunImageCache::OnSceneLoaded(const std::string&) {
    m_stored.clear();
    outdated_.clear();
}

// Makes the player's own photo load again when it is next wanted. The old copies are kept, because they may still be on
// the screen.
void PalunImageCache::SetAside(const OwnPhotoStale& stale) {
    // Tells the routines that are waiting for a download that their photo may be outdated.
    ++uploads_;
    std::erase_if(m_stored, [&](const auto& one) {
        // The slash makes the whole file name count: "/ann.png" doesn't match an address that ends
        // in "/joann.png". The folder doesn't matter, so copies of every size are set aside.
        const bool old = one.first.ends_with("/" + Http::EscapeForm(stale.photo));
        if (old) outdated_.push_back(one.second);
        return old;
    });
}

void PalunImageCache::Hear(const PhotoWanted& wanted) {
    // Done for every kind, because an enlarged photo that arrives late would otherwise cover the
    // one now wanted.
    Forget(wanted.picture);
    if (wanted.kind != PhotoKind::kBig || wanted.name.empty()) return;
    LoadTexture(wanted.name, wanted.kind, wanted.picture);
}

void PalunImageCache::Forget(const Ref<Picture>& tex) {
    // Also clears out entries whose picture no longer exists.
    std::erase_if(waiting_, [&](const Waiting& one) { return !one.tex || one.tex == tex; });
}

bool PalunImageCache::LoadTexture(const std::string& path, Ref<Picture> tex) {
    Forget(tex);
    if (const auto stored = m_stored.find(path); stored != m_stored.end()) {
        tex->SetTexture(stored->second.get());
        return true;
    }
    // Has to be worked out before this picture joins waiting_; otherwise it would find itself
    // there and the address would never be ordered.
    const bool underWay = std::ranges::count(waiting_, path, &Waiting::path) > 0;
    waiting_.push_back({std::move(tex), path});
    if (underWay) return false;
    m_orderQueue.push_back({path});
    // A routine lowers this count when it finds the queue empty, so a new order may have to start
    // one again.
    if (curProcessingCount < kRunners) {
        ++curProcessingCount;
        Start(RunOrder());
    }
    return false;
}

bool PalunImageCache::LoadTexture(const std::string& photoPath, PhotoKind type, Ref<Picture> tex) {
    const char* folder = type == PhotoKind::kRoom ? "roomphoto/" : type == PhotoKind::kBig ? "zoomphoto/" : "";
    return LoadTexture(cWWWManager::Get_UrlStatic(WEBURL::URL_AUTH_PHOTO) + folder + Http::EscapeForm(photoPath),
                       std::move(tex));
}

void PalunImageCache::ShowNone(Picture* tex, bool isMan) {
    Forget(tex);
    tex->SetTexture(WithoutPhoto(isMan ? 0 : 1));
}

bool PalunImageCache::LoadIfAllowed(const std::string& photo, PhotoKind type, Picture* tex, bool isMan,
                                    bool forceLoad) {
    if (forceLoad || cAvtDownloader::OthersMayCome()) return LoadTexture(photo, type, tex);
    ShowNone(tex, isMan);
    return false;
}

bool PalunImageCache::LoadRoomTexture(const st00_PHOTO01& photo, Picture* tex, bool isMan, bool isProfile) {
    // Must come before loading: ShowNone also calls Forget, which would remove the new request,
    // and its drawing would cover a stored photo.
    if (isProfile) ShowNone(tex, isMan);
    // A player without a photo counts as done, so the result is true; LoadBigTexture returns false
    // in that case.
    return photo.szPHOTO.empty() || LoadIfAllowed(photo.szPHOTO, PhotoKind::kRoom, tex, isMan, false);
}

bool PalunImageCache::LoadProfileTexture(const std::string& photo, Picture* tex, bool isMan, bool forceLoad) {
    ShowNone(tex, isMan);
    return photo.empty() || LoadIfAllowed(photo, PhotoKind::kCommon, tex, isMan, forceLoad);
}

bool PalunImageCache::LoadBigTexture(const st00_PHOTO01& photo, Picture* tex, bool isMan, bool forceLoad) {
    return !photo.szPHOTO.empty() && photo.nBIG_PHOTO &&
           LoadIfAllowed(photo.szPHOTO, PhotoKind::kBig, tex, isMan, forceLoad);
}

// A failed order goes to the end of the queue, so others get their turn first. After the fifth
// failure its waiting entries are removed, and a later LoadTexture can order the address afresh.
Routine PalunImageCache::RunOrder() {
    while (!m_orderQueue.empty()) {
        Order order = std::move(m_orderQueue.front());
        m_orderQueue.pop_front();
        const PhotoRequest request(order.path);
        // Noted before the wait. If any upload happens meanwhile, the order is queued again
        // without counting as an error, whichever photo it was for.
        const int uploads = uploads_;
        co_await request.Finished();
        if (uploads != uploads_)  // this may still be the old photo
            m_orderQueue.push_back(std::move(order));
        else if (const PhotoTexture image(request); image)
            Deliver(order.path, image);
        else if (++order.errorCount < kTries)
            m_orderQueue.push_back(std::move(order));
        else
            std::erase_if(waiting_, [&](const Waiting& one) { return one.path == order.path; });
    }
    --curProcessingCount;
}

// If a picture comes twice, the first copy stays, because it may already be on the screen.
void PalunImageCache::Deliver(const std::string& path, const PhotoTexture& came) {
    // The map's own copy is used, not `came`, because pictures get a plain pointer and the stored
    // texture has to stay alive behind it.
    const PhotoTexture& image = m_stored.try_emplace(path, came).first->second;
    for (const auto& one : waiting_)
        if (one.path == path && one.tex) one.tex->SetTexture(image.get());
    // Once these are gone, a later request finds the picture in m_stored or, after a scene change,
    // orders it again.
    std::erase_if(waiting_, [&](const Waiting& one) { return one.path == path; });
}
