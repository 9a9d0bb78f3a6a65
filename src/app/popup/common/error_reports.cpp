/*
 * Finds the waiting reports by the beginning of their file names, then uploads or deletes them.
 * Each upload is a routine started on the socket process, and it removes its file only after a
 * successful transfer.
 */
#include "app/popup/common/error_reports.h"

#include "core/state/global_infos.h"
#include "core/store/files.h"
#include "engine/device/http.h"
#include "net/session/socket_process.h"

namespace {

namespace fs = std::filesystem;

std::vector<fs::path> Waiting() {
    std::vector<fs::path> reports;
    std::error_code unreadable;
    // If the folder can't be opened, the error code keeps this from throwing and the list stays
    // empty.
    for (const auto& entry : fs::directory_iterator(Files::data, unreadable))
        if (entry.is_regular_file() && entry.path().filename().string().starts_with(ErrorReports::kNames))
            reports.push_back(entry.path());
    return reports;
}

// A report that could not be sent is kept for the next time.
Routine UploadErrorReport(fs::path file) {
    // The path is a copy, because the routine can outlive the loop that started it.
    auto bytes = Files::Read(file);
    if (!bytes) co_return;
    const Http upload = Http::PostFile(cGlobalInfos::GetErrorReportURL(),
                                       {"upfile", file.filename().string(), "text/plain", std::move(*bytes)});
    co_await upload.Finished();
    if (!upload.Failed()) fs::remove(file);
}

}  // namespace

void ErrorReports::ErrorReportSend(QA_ACK ack) {
    for (const auto& report : Waiting()) {
        if (ack == QA_ACK::YES) cSocketProcess::_g_Instance->Start(UploadErrorReport(report));
        if (ack == QA_ACK::NO) fs::remove(report);
    }
}
