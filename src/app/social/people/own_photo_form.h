#pragma once
#include "platform/device/file_uploader.h"
#include "platform/device/java_call.h"
#include "protocol/main/social.h"
#include "ui/view.h"

// The photo that the player shows of himself: he picks one or takes one, and the service looks at it before others do.
class OwnPhotoForm : public View {
public:
    FIELD(Picture, m_texRegistPhoto);
    FIELD(Label, m_lbRegistPhotoState);

    std::function<void(const std::string& photo)> onAccepted;
    // False where it goes on in the browser instead.
    bool SetPhotoInfo(const R_00_REF_PHOTOSTATE01& info);
    // For the camera and the pictures, one after the other; it waits for each.
    static Routine AskForPermissions();
    void OnGallery();
    void OnCamera();

    void Build() override;
    void OnCreate() override;

private:
    void ShowState();
    void StartPhotoRegistProcess(const PicturePicked& picture);
    void CompletePhotoRegist(const PhotoUploaded& upload);

    // As it was seen last in this run: one that was in review and no longer is has been accepted.
    static inline PHOTOSTAT _eOldPhotoState = PHOTOSTAT::WAITUPLOAD;
    PHOTOSTAT photostate = PHOTOSTAT::WAITUPLOAD;
};
