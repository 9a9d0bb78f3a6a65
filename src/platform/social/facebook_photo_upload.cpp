/*
 * Copies the player's Facebook picture to the game when the player's data arrives with a nickname
 * or a nickname has just been set. The picture's Last-Modified date is compared with the stored
 * one, so an unchanged picture is not downloaded again. One copy runs at a time.
 */
#include "platform/social/facebook_photo_upload.h"

#include "core/store/config.h"
#include "core/store/device_store.h"
#include "core/store/launch_settings.h"
#include "engine/device/http.h"
#include "net/session/session_events.h"
#include "net/session/session_requests.h"
#include "platform/device/file_uploader.h"
#include "platform/photos/photo_texture.h"

namespace {

constexpr const char* kCopied = "FaceBookProfileDate";  // setting with the date of the last copied picture

}  // namespace

void cFacebookPhotoUpload::OnCreate() {
    On<R_00_REF_MAINMYINFO01>(&cFacebookPhotoUpload::OnMainInfo);
    On<R_00_SUCC_SETNICKNAME01>(&cFacebookPhotoUpload::StartProcess);
}

void cFacebookPhotoUpload::OnMainInfo(const R_00_REF_MAINMYINFO01& me) {
    if (!me.szNICK.empty()) StartProcess();
}

void cFacebookPhotoUpload::StartProcess() {
    if (Config::getInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE) == 1 && !szFACEBOOKID.empty() && !copying_)
        copying_ = Start(FacebookRoutine());
}

Routine cFacebookPhotoUpload::FacebookRoutine() {
    Announce(LoadingShown{true});
    // CopyIfChanged can end at several points. Waiting for it here lets the loading display be
    // taken away after each of them.
    co_await CopyIfChanged(LaunchSettings::all["graphApi"] + "/" + Http::Escape(szFACEBOOKID) +
                           "/picture?width=600&height=600&type=large");
    Announce(LoadingShown{false});
}

// The address is taken by value because a coroutine may outlive the caller's string.
Routine cFacebookPhotoUpload::CopyIfChanged(std::string picture) {
    const Http head = Http::Head(picture);
    co_await head.Finished();
    const auto date = head.Header("Last-Modified");
    if (head.Failed() || (!date.empty() && date == DeviceStore::GetString(kCopied))) co_return;
    const PhotoRequest photo(picture);
    co_await photo.Finished();
    if (!photo.Picture().pixels) co_return;
    const Http upload = cFileUpLoader::Upload(photo.Picture().png);
    co_await upload.Finished();
    if (upload.Failed()) co_return;
    // The date is stored only after a successful upload, so a failed copy is tried again at the
    // next start.
    if (!date.empty()) DeviceStore::SetString(kCopied, date);
    SessionRequests::req_UserPhotoInfo();
}
