#pragma once
#include "platform/device/file_uploader.h"
#include "platform/device/java_call.h"
#include "protocol/main/social.h"
#include "ui/view.h"

// Lets the player choose or take a photo of themselves. The service checks it before other players see it.
class OwnPhotoForm : public View {
public:
    FIELD(Picture, m_texRegistPhoto);
    FIELD(Label, m_lbRegistPhotoState);

    std::function<void(const std::string& photo)> onAccepted;
    // Shows the state of the player's photo. On a desktop, opens the upload page in the browser instead, and returns
    // false.
    bool SetPhotoInfo(const R_00_REF_PHOTOSTATE01& info);
    // Asks for the permissions for the camera and the pictures, one after another, and waits for each.
    static Routine AskForPermissions();
    void OnGallery();
    void OnCamera();

    void Build() override;
    void OnCreate() override;

private:
    void ShowState();
    void StartPhotoRegistProcess(const PicturePicked& picture);
    void CompletePhotoRegist(const PhotoUploaded& upload);

    // The state that was last seen in this run. On a desktop, a photo counts as in review once the upload page has
    // opened. If a photo was in review and the server now waits for a new one, the photo has been accepted.
    static inline PHOTOSTAT _eOldPhotoState = PHOTOSTAT::WAITUPLOAD;
    PHOTOSTAT photostate = PHOTOSTAT::WAITUPLOAD;
};
