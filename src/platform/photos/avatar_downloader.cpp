/*
 * Turns requests for photos into textures on pictures. reqTexture answers from cPictureManager if
 * it can, joins a request for the same photo, or adds a new one to _listPhotoReq. OnFrame moves
 * that list on: ReqPhotoProcess starts downloads at each tick, and FinishNext hands a finished
 * photo to every picture in its request and usually to the cache. The entries in shown_ then keep
 * the textures alive while pictures use them.
 */
#include "platform/photos/avatar_downloader.h"

#include <algorithm>

#include "core/store/config.h"
#include "core/web/www_manager.h"
#include "engine/base/clock.h"
#include "engine/device/device.h"
#include "platform/photos/picture_manager.h"

namespace {

constexpr size_t kAtOnce = 10;
constexpr float kTick = 0.1f, kFadeIn = 0.3f;
constexpr int kLarge = 500;

bool IsSmall(const PhotoWanted& wanted) { return wanted.kind == PhotoKind::kRoom; }

// The player's own photo and those marked with kServiceSex come even when other players' photos
// are barred from mobile networks.
bool MayCome(const PhotoWanted& wanted) {
    return wanted.mine || wanted.sex == kServiceSex || cAvtDownloader::OthersMayCome();
}

}  // namespace

void cAvtDownloader::OnCreate() {
    g_Instance = this;
    On<PhotoWanted>(&cAvtDownloader::reqTexture);
    On<OwnPhotoStale>(&cAvtDownloader::Hear);
}

void cAvtDownloader::OnStart() { g_b3GPhotoDownload = Config::getInt(CONFIGIDX::OPTION_3GPHOTODOWN_CONFIRM) == 1; }

bool cAvtDownloader::OthersMayCome() { return Device::reach == Reach::kLocal || g_b3GPhotoDownload; }

// Whether any picture still waits for this photo.
bool cAvtDownloader::cPhotoReq::IsWanted() const {
    return std::ranges::any_of(all, [](const PhotoWanted& one) { return bool(one.picture); });
}

// Drops the requests that no picture waits for any more.
void cAvtDownloader::OnSceneLoaded(const std::string&) {
    _listPhotoReq.remove_if([](cPhotoReq& request) {
        if (request.IsWanted()) return false;
        if (request.download) request.download->Cancel();
        return true;
    });
}

void cAvtDownloader::reqTexture(const PhotoWanted& wanted) {
    if (wanted.kind == PhotoKind::kBig) return;
    // Comes before the checks below, so that even a request that is turned down withdraws the
    // picture's earlier one.
    Forget(wanted.picture);
    if (wanted.name.empty() || !MayCome(wanted) || Join(wanted)) return;
    if (!wanted.fresh)
        if (const auto photo = cPictureManager::TexListFind(wanted.name, IsSmall(wanted)))
            return SetTexture(wanted, photo);
    // The download doesn't begin here but at a later tick. With ten requests already counted as
    // running, the eleventh is marked as waiting.
    _listPhotoReq.push_back({wanted, {wanted}, ProcessCount() >= kAtOnce});
}

void cAvtDownloader::ReSet(const std::string& strPhotoName) {
    // Small and normal copies are cached apart, so both have to go, even when no downloader exists
    // yet.
    for (const bool small : {false, true}) cPictureManager::TexListDelete(strPhotoName, small);
    if (!g_Instance) return;
    // A running download may still bring the old photo, so it begins again.
    for (auto& request : g_Instance->_listPhotoReq)
        if (request.first.name == strPhotoName) request.download.reset();
}

void cAvtDownloader::Forget(const Ref<Picture>& picture) {
    for (auto& request : _listPhotoReq)
        std::erase_if(request.all, [&](const auto& one) { return one.picture == picture; });
}

bool cAvtDownloader::Join(const PhotoWanted& wanted) {
    // These requests need an answer of their own, not one from a download that began earlier.
    if (wanted.mine || wanted.fresh) return false;
    const auto same = std::ranges::find_if(_listPhotoReq, [&](const cPhotoReq& request) {
        return request.first.name == wanted.name && request.first.kind == wanted.kind;
    });
    if (same == _listPhotoReq.end()) return false;
    same->all.push_back(wanted);
    return true;
}

size_t cAvtDownloader::ProcessCount() const {
    // Counts requests that may run, including those whose download hasn't begun, so that new
    // requests can't overfill the ten places.
    return std::ranges::count(_listPhotoReq, false, &cPhotoReq::m_bIsWaiting);
}

void cAvtDownloader::OnFrame() {
    FinishNext();
    _fFrameTick += Clock::Step();
    if (_fFrameTick < kTick) return;
    _fFrameTick = 0;
    // Lets go of photos whose picture is gone or has since been given another texture.
    std::erase_if(shown_,
                  [](const Shown& one) { return !one.picture || one.picture->GetTexture() != one.photo.get(); });
    ReqPhotoProcess();
}

// Finishes at most one photo in each frame, because showing a new one takes time.
void cAvtDownloader::FinishNext() {
    const auto done = std::ranges::find_if(
        _listPhotoReq, [](const cPhotoReq& request) { return request.download && request.download->Done(); });
    if (done == _listPhotoReq.end()) return;
    // Taken out first, because erasing the entry destroys the request with its download.
    const cPhotoReq request = std::move(*done);
    _listPhotoReq.erase(done);
    Finish(request);
}

void cAvtDownloader::ReqPhotoProcess() {
    // Only requests that haven't begun are dropped here; a running download goes on and can still
    // fill the cache.
    _listPhotoReq.remove_if([](const cPhotoReq& request) { return !request.download && !request.IsWanted(); });
    for (auto& request : _listPhotoReq)
        if (!request.download && !request.m_bIsWaiting) request.download.emplace(AddressOf(request.first));
    size_t running = ProcessCount();
    // Fills free places in list order: with 8 running and 5 waiting, two are released and three
    // stay. Their downloads start at the next tick, because the loop above has already run.
    for (auto& request : _listPhotoReq) {
        if (running >= kAtOnce) break;
        if (std::exchange(request.m_bIsWaiting, false)) ++running;
    }
}

std::string cAvtDownloader::AddressOf(const PhotoWanted& wanted) {
    const auto photo = Http::EscapeForm(wanted.name);
    if (wanted.kind == PhotoKind::kInReview) return cWWWManager::Get_UrlStatic(WEBURL::URL_WAIT_PHOTO) + photo;
    // The width of the first request's picture decides and outranks the room size: 501 gets the
    // zoomed photo, 500 doesn't. If that picture is gone, it doesn't count as large.
    const bool large = wanted.picture && wanted.picture->Width() > kLarge;
    const char* folder = large ? "zoomphoto/" : IsSmall(wanted) ? "roomphoto/" : "";
    return cWWWManager::Get_UrlStatic(WEBURL::URL_AUTH_PHOTO) + folder + photo;
}

// Treats the picture that replaces a missing photo like a photo, otherwise the missing one would be requested again and
// again.
void cAvtDownloader::Finish(const cPhotoReq& request) {
    PhotoTexture photo(*request.download);
    if (!photo) photo = PhotoTexture(Resources::FindTexture(WithoutPhoto(request.first.sex)));
    for (const auto& one : request.all) SetTexture(one, photo);
    if (!request.first.fresh) cPictureManager::TexListAdd(request.first.name, photo, IsSmall(request.first));
}

void cAvtDownloader::SetTexture(const PhotoWanted& wanted, const PhotoTexture& photo) {
    if (!wanted.picture) return;
    Picture& picture = *wanted.picture;
    auto shown = std::ranges::find(shown_, wanted.picture, &Shown::picture);
    if (shown == shown_.end()) shown = shown_.insert(shown, {wanted.picture});
    // An earlier fade would go on changing the alpha of the new photo.
    shown->fade.Kill();
    // The entry must hold the photo, because the picture is given only a plain pointer to the
    // texture.
    shown->photo = photo;
    constexpr float kEdge = 0.01f;
    picture.SetTexture(photo.get());
    // Cuts 1% off each side, which leaves 98% of the width and height.
    picture.SetCrop({kEdge, kEdge, 1 - 2 * kEdge, 1 - 2 * kEdge});
    picture.SetAlpha(wanted.fade ? 0 : 1);
    if (wanted.fade) shown->fade = Tween::Fade(&picture, 1, kFadeIn).With(Ease::kLinear);
}
