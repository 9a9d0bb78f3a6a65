#pragma once
#include "core/text/tables/app.h"
#include "engine/device/http.h"
#include "engine/scene/object.h"

// The result of uploading a photo.
struct PhotoUploaded {
    bool bResult;
};

// Uploads the player's photo.
class cFileUpLoader : public Component {
public:
    static inline Ref<cFileUpLoader> _g_Instance;
    static cFileUpLoader* GetInstance() { return _g_Instance.get(); }

    void wwwFileUpload(const std::string& fullPath);
    // Both test the upload: the first sends only the file's path, the second the file.
    Routine FileUploadDirectProcess(std::string fullPath);
    Routine FileUploadIIProcess(std::string fullPath, std::string fname);
    // Uploads a picture as a file named after the player's id.
    static Http Upload(std::string png);

    void OnCreate() override;

private:
    Routine FileUploadProcess(std::string fullPath);
    static void Refuse(LTEXTUIIDX reason);
    static void Report(const Http& upload);
};
