#include "platform/device/file_uploader.h"

#include "app/popup/common/ticker.h"
#include "app/popup/message_box.h"
#include "core/state/global_infos.h"
#include "core/store/files.h"
#include "core/store/launch_settings.h"
#include "core/text/tables/app.h"
#include "core/web/www_manager.h"

namespace {

std::string OwnFileName() { return cGlobalInfos::GetLoginID() + ".png"; }
std::string TestPage() { return LaunchSettings::all["uploadTest"] + "/sitecmd/file/phoneupload.html"; }

}  // namespace

void cFileUpLoader::OnCreate() { _g_Instance = this; }

void cFileUpLoader::wwwFileUpload(const std::string& fullPath) { Start(FileUploadProcess(fullPath)); }

Http cFileUpLoader::Upload(std::string png) {
    return Http::PostFile(cWWWManager::Get_UrlStatic(WEBURL::URL_UPLOAD_PHOTO),
                          {"fileupload", OwnFileName(), "image/png", std::move(png)});
}

Routine cFileUpLoader::FileUploadProcess(std::string fullPath) {
    const auto refuse = [](LTEXTUIIDX reason) {
        PANEL_MessageBox::g_Instance->Show(true, MESSAGE_WINDOW_TYPE::CLOSE, {}, reason);
        Announce(PhotoUploaded{false});
    };
    if (fullPath.empty()) co_return refuse(LTEXTUIIDX::ERROR_UPLOAD);
    co_await Seconds(1);
    const auto picture = Files::Read(fullPath);
    if (!picture || picture->empty()) co_return refuse(LTEXTUIIDX::ERROR_OPEN_FILE);
    const Http upload = Upload(*picture);
    co_await upload.Finished();
    Report(upload);
}

void cFileUpLoader::Report(const Http& upload) {
    if (upload.Failed()) PANEL_ScrollMessage::g_Instance->ShowMessage(upload.Error() + ", NAME=" + OwnFileName());
    Announce(PhotoUploaded{!upload.Failed()});
}

Routine cFileUpLoader::FileUploadDirectProcess(std::string fullPath) {
    const Http upload = Http::Post(TestPage(), {{"file", fullPath}, {"submit", "upload"}});
    co_await upload.Finished();
    Report(upload);
}

Routine cFileUpLoader::FileUploadIIProcess(std::string fullPath, std::string fname) {
    const Http upload =
        Http::PostFile(TestPage(), {"UploadFile", fname, "image/png", Files::Read(fullPath).value_or("")});
    co_await upload.Finished();
    Report(upload);
}
