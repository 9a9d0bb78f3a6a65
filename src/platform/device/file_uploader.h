#pragma once
#include "engine/device/http.h"
#include "engine/scene/object.h"

// Whether the picture arrived that the player chose as his photo. Then the server can be asked what became of it.
struct PhotoUploaded {
    bool bResult;
};

// Sends the picture that the player chose to the service, as his new photo. What went wrong it tells itself.
class cFileUpLoader : public Component {
public:
    static inline Ref<cFileUpLoader> _g_Instance;
    static cFileUpLoader* GetInstance() { return _g_Instance.get(); }

    void wwwFileUpload(const std::string& fullPath);
    // Both try the upload itself, at the address that the settings name for it: with the path in a form, or the file.
    Routine FileUploadDirectProcess(std::string fullPath);
    Routine FileUploadIIProcess(std::string fullPath, std::string fname);
    // Under the player's own name, whatever the file was called.
    static Http Upload(std::string png);

    void OnCreate() override;

private:
    Routine FileUploadProcess(std::string fullPath);
    static void Report(const Http& upload);
};
