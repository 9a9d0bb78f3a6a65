#pragma once
#include "core/text/tables/app.h"
#include "engine/device/http.h"
#include "engine/scene/object.h"

// Announced when the player's new photo was uploaded, or could not be. After a success, the server can be asked whether
// the photo was accepted.
struct PhotoUploaded {
    bool bResult;
};

// Uploads the picture that the player chose as the new photo, and shows any error itself.
class cFileUpLoader : public Component {
public:
    static inline Ref<cFileUpLoader> _g_Instance;
    static cFileUpLoader* GetInstance() { return _g_Instance.get(); }

    void wwwFileUpload(const std::string& fullPath);
    // Both test the upload, at the address that the settings name for that: the first sends only the file's path in a
    // form, the second the file.
    Routine FileUploadDirectProcess(std::string fullPath);
    Routine FileUploadIIProcess(std::string fullPath, std::string fname);
    // Uploads a picture under the player's id as its file name, whatever the file was called.
    static Http Upload(std::string png);

    void OnCreate() override;

private:
    Routine FileUploadProcess(std::string fullPath);
    static void Refuse(LTEXTUIIDX reason);
    static void Report(const Http& upload);
};
