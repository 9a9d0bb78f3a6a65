#pragma once
#include "platform/device/file_uploader.h"
#include "platform/device/java_call.h"
#include "protocol/main/social.h"
#include "ui/view.h"

// Lets the player submit a photo of themselves for review.
class OwnPhotoForm : public View {
public:
    FIELD(Picture, m_texRegistPhoto);
    FIELD(Label, m_lbRegistPhotoState);

    std::function<void(const std::string& photo)> onAccepted;
    // On a phone, shows the state of the player's photo. Elsewhere, opens the upload page in the browser and returns
    // false.
    bool SetPhotoInfo(const R_00_REF_PHOTOSTATE01& info);
    // Asks for the permissions for the camera and the pictures, one after another, and waits until each is granted.
    static Routine AskForPermissions();
    void OnGallery();
    void OnCamera();

    void Build() override;
    void OnCreate() override;

private:
    void ShowState();
    void StartPhotoRegistProcess(const PicturePicked& picture);
    void CompletePhotoRegist(const PhotoUploaded& upload);

    // The last state in this run, to notice when a photo in review has been accepted. Opening the upload page on a
    // desktop counts as in review.
    static inline PHOTOSTAT _eOldPhotoState = PHOTOSTAT::WAITUPLOAD;
    PHOTOSTAT photostate = PHOTOSTAT::WAITUPLOAD;
};
