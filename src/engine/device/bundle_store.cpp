/*
 * Loads bundles from a cache folder and downloads those that are not there. A request is a handle
 * to a shared job, and whoever holds it drives it by polling: Go tries the file first, then starts
 * a download if there is an address, and Keep stores the result and opens it. Files are named
 * after address and version, and their time of last change tells when they were last used.
 * SetFolder must be called before LoadOrDownload, while LoadFile works without a folder.
 */
#include <algorithm>
#include <chrono>
#include <fstream>

#include "engine/base/clock.h"
#include "engine/base/text.h"
#include "engine/device/bundles.h"
#include "engine/device/http.h"

namespace fs = std::filesystem;

struct BundleStore::Job {
    std::string address;  // empty if the bundle is only read from `file`
    fs::path file;
    Http download;
    bool asked = false, done = false, unkept = false;
    // Never updated: it only keeps Go from working in the frame in which the request was made.
    long since = Clock::Frame();
    std::string error;
    std::unique_ptr<Bundle> bundle;

    ~Job() { download.Cancel(); }
    void Go();
    bool Open();
    void Keep();
};

namespace {

fs::path g_folder;

fs::path FileOf(const std::string& address, int version) {
    if (address.starts_with("file://")) return address.substr(7);
    return g_folder / (Digest(Lower(address) + " " + std::to_string(version)) + ".bundle");
}

// Renews a file's age, which RemoveOlderThan goes by. If the file is not cached yet, the error is
// ignored.
void Touch(const fs::path& file) {
    std::error_code none;
    fs::last_write_time(file, fs::file_time_type::clock::now(), none);
}

// Removes bundles that were not used for this long. For half-written files (.new) an hour is enough, because by then
// nobody is writing them any more.
void RemoveOlderThan(std::chrono::hours age) {
    std::error_code none;
    for (const auto& entry : fs::directory_iterator(g_folder, none)) {
        const auto kind = entry.path().extension();
        // With an age of 180 days a .new file is kept for 1 hour, and with the 0 that Clear passes
        // it is not spared either.
        const auto kept = kind == ".new" ? std::min(age, std::chrono::hours(1)) : age;
        if ((kind == ".bundle" || kind == ".new") &&
            entry.last_write_time(none) + kept <= fs::file_time_type::clock::now())
            fs::remove(entry.path(), none);
    }
}

}  // namespace

void BundleStore::SetFolder(const fs::path& cache) {
    std::error_code failed;
    fs::create_directories(cache, failed);
    g_folder = failed ? fs::path() : fs::canonical(cache, failed);
    if (Ready()) RemoveOlderThan(std::chrono::hours(24 * 180));
}

bool BundleStore::Ready() { return !g_folder.empty(); }
void BundleStore::Clear() { RemoveOlderThan({}); }

bool BundleStore::IsCached(const std::string& address, int version) {
    std::error_code none;
    return fs::is_regular_file(FileOf(address, version), none);
}

void BundleStore::MarkAsUsed(const std::string& address, int version) {
    if (!address.starts_with("file://")) Touch(FileOf(address, version));
}

BundleStore::Request BundleStore::LoadOrDownload(const std::string& address, int version) {
    MarkAsUsed(address, version);
    auto request = LoadFile(FileOf(address, version));
    if (!address.starts_with("file://")) request.job->address = address;
    // Without a folder the request is finished from the start, so Go never tries a file or a
    // download.
    request.job->done = !Ready();
    if (!Ready()) request.job->error = "there is no folder for bundles";
    return request;
}

BundleStore::Request BundleStore::LoadFile(const fs::path& file) {
    Request request;
    request.job = std::make_shared<Job>();
    request.job->file = file;
    return request;
}

// Takes the next step of the request, if one is due.
void BundleStore::Job::Go() {
    if (done || Clock::Frame() == since) return;
    if (asked) {
        if (download.Done()) Keep();
    } else if (!Open() && !address.empty() && !Bundle::IsOpen(file)) {
        // Happens if the file is missing or damaged, but not if it is merely open already, since a
        // fresh copy would not help then.
        asked = true;
        download = Http::Get(address, Bundle::kLongest);
    } else {
        done = true;
    }
}

bool BundleStore::Job::Open() {
    bundle = Bundle::Open(file, error);
    return bundle != nullptr;
}

// Stores the downloaded bundle and opens it. A damaged or unsafe one is removed from the cache again.
void BundleStore::Job::Keep() {
    done = true;
    error = download.Error();
    if (!error.empty()) return;
    const fs::path written = file.string() + ".new";
    std::error_code failed;
    fs::create_directories(file.parent_path(), failed);  // the folder may have been removed meanwhile
    // The flush brings write errors to light before the rename, and the stream is closed at the
    // end of this condition, so the file is complete when it gets its final name.
    if (!(std::ofstream(written, std::ios::binary) << download.Body()).flush())
        failed = std::make_error_code(std::errc::io_error);
    if (!failed) fs::rename(written, file, failed);
    // Has to be noted before the removal below, which overwrites `failed` with its own result.
    unkept = static_cast<bool>(failed);
    if (unkept) {
        error = "the bundle cannot be kept: " + failed.message();
        fs::remove(written, failed);
    } else if (!Open() && !Bundle::IsOpen(file)) {
        fs::remove(file, failed);
    }
    download = {};
}

bool BundleStore::Request::Done() const {
    if (job) job->Go();
    return !job || job->done;
}
float BundleStore::Request::Progress() const { return Done() ? 1 : job->download.Progress(); }
std::string BundleStore::Request::Error() const { return job ? job->error : "no request was made"; }
bool BundleStore::Request::Unkept() const { return job && job->unkept; }
// Hands the bundle over once. Later calls, also through copies of the request, return null.
std::unique_ptr<Bundle> BundleStore::Request::Take() { return Done() && job ? std::move(job->bundle) : nullptr; }

// Done may itself make the last step, and then the bundle stays ready to be taken. Otherwise the
// cancelling holds for all copies of the request.
void BundleStore::Request::Cancel() {
    if (Done()) return;
    job->download.Cancel();
    job->done = true;
    job->error = "cancelled";
}

// Captures a copy of the request, so the job lives on while somebody waits, even if the original
// is gone. Each test of the condition also moves the job on.
Routine BundleStore::Request::Finished() const {
    return Until([request = *this] { return request.Done(); });
}
