/*
 * Shows how far the player's own photo has come and takes a new one. On a phone, the gallery or
 * the camera delivers a picture, which is uploaded, and a successful upload asks the server for
 * the photo's state. That state comes in through SetPhotoInfo, which updates the view and notices
 * an accepted photo. On other platforms the upload happens on a web page instead. The previous
 * state is static, so it outlives a single form.
 */
#include "app/social/people/own_photo_form.h"

#include "app/login/feedback.h"
#include "core/state/global_infos.h"
#include "core/text/tables/app.h"
#include "core/web/www_manager.h"
#include "engine/device/device.h"
#include "net/session/session_requests.h"
#include "platform/device/permissions.h"
#include "ui/photo.h"

namespace {

using enum LTEXTUIIDX;

constexpr const char* kNoPhoto = "Textures/PHOTO_INFO";

void OpenUploadPage() {
    const std::string page = cWWWManager::Get_UrlStatic(WEBURL::REQ_PHOTO_UPLOAD_PC);
    Device::OpenAddress(WithQuery(page, {{"sid", cGlobalInfos::GetLoginPassword()}}));
}

}  // namespace

void OwnPhotoForm::Build() {
    object->Add<Panel>();
    Image({0, 110}, "PLATE_ROW", {192, 192});
    m_texRegistPhoto = Photo({0, 110}, {168, 168}, kNoPhoto);
    m_lbRegistPhotoState = Paragraph({0, -20}, {600, 50}, {}, Style::kCaption);
    Paragraph({0, -90}, {580, 70}, M_PHOTO_REGIST_GUIDE, Style::kSmall);
    ButtonAt({-154, -184}, T_USERINFO_PHOTOLIB, CALL(OnGallery), {290, 76});
    ButtonAt({154, -184}, T_USERINFO_CAMERA, CALL(OnCamera), {290, 76});
    // The text depends on both the state and the language, so it is written again when either of
    // them changes.
    InEveryLanguage([this] { ShowState(); });
}

// Covers three states. With any other value, the label keeps its last text.
void OwnPhotoForm::ShowState() {
    using enum PHOTOSTAT;
    if (photostate == WAITUPLOAD) m_lbRegistPhotoState->SetText(TextOf(M_PHOTO_REGIST));
    if (photostate == INREVIEW) m_lbRegistPhotoState->SetText(TextOf(M_PHOTO_DELIBERATION));
    if (photostate == REJECTED) m_lbRegistPhotoState->SetText(TextOf(M_PHOTO_REJECT));
}

void OwnPhotoForm::OnCreate() {
    On<PicturePicked>(&OwnPhotoForm::StartPhotoRegistProcess);
    On<PhotoUploaded>(&OwnPhotoForm::CompletePhotoRegist);
}

bool OwnPhotoForm::SetPhotoInfo(const R_00_REF_PHOTOSTATE01& info) {
    photostate = static_cast<PHOTOSTAT>(static_cast<int>(info.nCURRENTSTATE));
    // Stores the new state and returns the previous one in a single step, so the comparison below
    // sees both.
    const auto before = std::exchange(_eOldPhotoState, photostate);
    // A photo that leaves review for WAITUPLOAD has been accepted. A change from INREVIEW to
    // REJECTED does not count, nor does WAITUPLOAD twice in a row.
    if (before == PHOTOSTAT::INREVIEW && photostate == PHOTOSTAT::WAITUPLOAD) onAccepted(info.szPHOTO);
    if (!cGlobalInfos::IsPlatformMobile()) {
        OpenUploadPage();
        // This overwrites the state stored above, so that the next WAITUPLOAD counts as an
        // acceptance and calls onAccepted. The false result keeps the caller from switching to
        // this page.
        _eOldPhotoState = PHOTOSTAT::INREVIEW;
        return false;
    }
    ShowState();
    // Shows the placeholder first, so that an earlier picture does not remain while the submitted
    // one is fetched.
    m_texRegistPhoto->SetTexture(kNoPhoto);
    const std::string submitted = photostate == PHOTOSTAT::WAITUPLOAD ? "" : info.szPHOTO;
    Announce(PhotoWanted{.picture = m_texRegistPhoto,
                         .name = submitted,
                         .mine = true,
                         .kind = PhotoKind::kInReview,
                         .fresh = true,
                         .fade = false});
    return true;
}

Routine OwnPhotoForm::AskForPermissions() {
    for (const char* permission : {"CAMERA", "READ_EXTERNAL_STORAGE", "WRITE_EXTERNAL_STORAGE"}) {
        // A permission that is already held is neither asked for nor waited for. Otherwise the
        // routine looks again in every frame and moves on to the next permission only after this
        // one is granted.
        if (!Permissions::Has(permission)) Permissions::Ask(permission);
        while (!Permissions::Has(permission)) co_await NextFrame();
    }
}

void OwnPhotoForm::OnGallery() { JavaCallTest::JavaSelectPicture(cGlobalInfos::GetLoginID()); }
void OwnPhotoForm::OnCamera() { JavaCallTest::JavaTakePhotoAction(cGlobalInfos::GetLoginID()); }

void OwnPhotoForm::StartPhotoRegistProcess(const PicturePicked& picture) {
    // The circle appears before the upload starts, so that even an upload that fails at once finds
    // it there to hide.
    ShowCircle(true);
    cFileUpLoader::GetInstance()->wwwFileUpload(picture.path);
}

// After a failure, only hides the circle, because the uploader itself shows what went wrong.
void OwnPhotoForm::CompletePhotoRegist(const PhotoUploaded& upload) {
    upload.bResult ? SessionRequests::req_UserPhotoInfo() : ShowCircle(false);
}
