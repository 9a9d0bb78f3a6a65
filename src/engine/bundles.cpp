/*
 * Opens zip archives as read-only bundles and fetches them over the network into a cache folder. A
 * request shares a job that makes no progress by itself: polling it calls Job::Go, which first
 * tries the file on disk and, if that fails and there is an address, starts a download, then
 * stores and opens the result. Check goes through every entry before a caller gets the bundle. The
 * set in OpenFiles links both halves, as it lets a job tell a loaded file from a damaged one.
 * SetFolder has to come before LoadOrDownload.
 */
#include "engine/bundles.h"

#include <sys/stat.h>
#include <zip.h>

#include <algorithm>
#include <fstream>
#include <set>

#include "engine/clock.h"
#include "engine/http.h"
#include "engine/text.h"

namespace fs = std::filesystem;

namespace {

// The bundle limit serves twice: Check applies it to the sum of the unpacked sizes, and Job::Go
// passes it on with the download.
constexpr zip_uint64_t kMiB = 1 << 20, kLongestEntry = 64 * kMiB, kLongestBundle = 256 * kMiB, kMostEntries = 2000;
// What packs tighter than this is made to fill the memory. Small files may.
constexpr zip_uint64_t kTightest = 200;

constexpr std::string_view kKinds[] = {".png", ".jpg", ".json", ".wav", ".ogg", ".txt", ".ttf"};

// Of the bundles that are loaded: none is loaded twice.
std::set<fs::path>& OpenFiles() {
    static std::set<fs::path> files;
    return files;
}

// Stays below the folder that it would be unpacked to.
bool IsPlainName(std::string_view name) {
    if (name.empty() || name.front() == '/' || name.size() > 255) return false;
    // The bytes are taken as unsigned because a signed char above 127 would be negative, count as
    // less than a space and make names in UTF-8 fail.
    if (std::any_of(name.begin(), name.end(),
                    [](unsigned char c) { return c < ' ' || c == 127 || c == '\\' || c == ':'; }))
        return false;
    for (size_t from = 0; from <= name.size();) {
        const size_t to = std::min(name.find('/', from), name.size());
        const auto part = name.substr(from, to - from);
        if (part == ".." || part == "." || (part.empty() && to != name.size())) return false;
        from = to + 1;
    }
    return true;
}

bool IsPlainFile(zip* archive, zip_uint64_t index) {
    zip_uint8_t system = 0;
    zip_uint32_t attributes = 0;
    if (zip_file_get_external_attributes(archive, index, 0, &system, &attributes) != 0) return false;
    // Archives made on Unix keep the file's mode in the upper 16 bits. For example, 0xA1FF0000
    // gives 0xA1FF, and the mask leaves 0xA000, a symbolic link, which is refused. A kind of 0
    // means that no type was recorded, and it passes.
    const auto kind = attributes >> 16 & S_IFMT;
    return system != ZIP_OPSYS_UNIX || kind == 0 || kind == S_IFREG;
}

}  // namespace

// Also runs for a bundle that fails Check inside Open, so that a refused file leaves the set and
// can be tried again.
Bundle::~Bundle() {
    zip_discard(archive_);
    OpenFiles().erase(file_);
}

std::unique_ptr<Bundle> Bundle::Open(const fs::path& file, std::string& error) {
    std::error_code none;
    const fs::path path = fs::weakly_canonical(file, none);
    if (OpenFiles().contains(path)) {
        error = "the bundle is loaded already";
        return nullptr;
    }
    int code = 0;
    zip* archive = zip_open(path.c_str(), ZIP_RDONLY | ZIP_CHECKCONS, &code);
    if (!archive) {
        error = "the bundle cannot be read";
        return nullptr;
    }
    std::unique_ptr<Bundle> bundle(new Bundle(path, archive));
    OpenFiles().insert(path);
    error = bundle->Check();
    return error.empty() ? std::move(bundle) : nullptr;
}

// Why it is not to be trusted, or nothing.
std::string Bundle::Check() {
    const zip_int64_t count = zip_get_num_entries(archive_, 0);
    if (count > static_cast<zip_int64_t>(kMostEntries)) return "the bundle has too many entries";
    zip_uint64_t all = 0;
    std::set<std::string_view> seen;
    for (zip_int64_t i = 0; i < count; ++i) {
        zip_stat_t entry;
        if (zip_stat_index(archive_, i, 0, &entry) != 0 || !(entry.valid & ZIP_STAT_SIZE) || !entry.name)
            return "the bundle is damaged";
        const std::string_view name = entry.name;
        if (!IsPlainName(name) || !seen.insert(name).second) return "the bundle has an unsafe name";
        if (name.ends_with('/')) continue;
        if (!IsPlainFile(archive_, i)) return "the bundle has more than plain files";
        if (std::none_of(std::begin(kKinds), std::end(kKinds), [&](auto kind) { return name.ends_with(kind); }))
            return "the bundle has a file of an unknown kind";
        all += entry.size;
        // The sum cannot wrap around unnoticed: before the addition it is at most 256 MiB, and an
        // entry large enough to overflow it fails the first test.
        if (entry.size > kLongestEntry || all > kLongestBundle) return "the bundle is too large";
        if (entry.size > kMiB && entry.size / kTightest > entry.comp_size) return "the bundle is packed too tightly";
        names_.emplace_back(name);
    }
    return "";
}

std::optional<std::string> Bundle::Read(std::string_view name) const {
    zip_stat_t entry;
    const zip_int64_t index = zip_name_locate(archive_, std::string(name).c_str(), 0);
    if (index < 0 || zip_stat_index(archive_, index, 0, &entry) != 0 || entry.size > kLongestEntry) return {};
    const std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> file(zip_fopen_index(archive_, index, 0), zip_fclose);
    if (!file) return {};
    std::string bytes(entry.size, '\0');
    // Room for one byte past the stated size. If it gets filled, the entry is longer than it
    // claims, and a negative result is an error, so only 0 passes.
    char more;
    // Reading on to its end checks the sum of the whole entry.
    if (zip_fread(file.get(), bytes.data(), bytes.size()) != static_cast<zip_int64_t>(bytes.size()) ||
        zip_fread(file.get(), &more, 1) != 0)
        return {};
    return bytes;
}

// The state behind a request, shared by its copies. It goes from untried to asked, if a download
// is needed, and then to done. When the last copy is gone, the download is cancelled.
struct BundleStore::Job {
    std::string address;  // empty: only this file
    fs::path file;
    Http download;
    bool asked = false, done = false;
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

void Touch(const fs::path& file) {
    std::error_code none;
    fs::last_write_time(file, fs::file_time_type::clock::now(), none);
}

void RemoveOlderThan(std::chrono::hours age) {
    std::error_code none;
    for (const auto& entry : fs::directory_iterator(g_folder, none))
        if (entry.path().extension() == ".bundle" &&
            entry.last_write_time(none) + age <= fs::file_time_type::clock::now())
            fs::remove(entry.path(), none);
}

}  // namespace

void BundleStore::SetFolder(const fs::path& cache) {
    std::error_code failed;
    fs::create_directories(cache, failed);
    // An empty folder means that there is no cache. A failing canonical() returns an empty path
    // too, so Ready covers both failures.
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

// One step further, if there is one to make now.
void BundleStore::Job::Go() {
    if (done || Clock::Frame() == since) return;
    if (asked) {
        if (download.Done()) Keep();
    } else if (!Open() && !address.empty() && !OpenFiles().contains(file)) {
        // A cached file that exists but is damaged also leads here, and Keep later puts the
        // download in its place.
        asked = true;
        download = Http::Get(address, kLongestBundle);
    } else {
        done = true;
    }
}

bool BundleStore::Job::Open() {
    bundle = Bundle::Open(file, error);
    return bundle != nullptr;
}

// A bundle that cannot be read does not stay in the cache.
void BundleStore::Job::Keep() {
    done = true;
    error = download.Error();
    if (!error.empty()) return;
    // Written under another name in the same folder and then renamed, so that an interrupted write
    // never leaves half a bundle under the final name.
    const fs::path written = file.string() + ".new";
    std::error_code failed;
    if (!(std::ofstream(written, std::ios::binary) << download.Body()).flush())
        failed = std::make_error_code(std::errc::io_error);
    if (!failed) fs::rename(written, file, failed);
    if (failed) {
        error = "the bundle cannot be kept: " + failed.message();
        fs::remove(written, failed);
    } else if (!Open() && !OpenFiles().contains(file)) {
        // Not reached if another request has loaded the same file meanwhile: Open fails then too,
        // but the file itself is not at fault.
        fs::remove(file, failed);
    }
    download = {};
}

// Does work although it is const: each call may move the shared job one step on, and a request
// that nobody polls never finishes.
bool BundleStore::Request::Done() const {
    if (job) job->Go();
    return !job || job->done;
}
float BundleStore::Request::Progress() const { return Done() ? 1 : job->download.Progress(); }
std::string BundleStore::Request::Error() const { return job ? job->error : "nothing was asked for"; }
std::unique_ptr<Bundle> BundleStore::Request::Take() { return Done() && job ? std::move(job->bundle) : nullptr; }

void BundleStore::Request::Cancel() {
    if (Done()) return;
    job->download.Cancel();
    job->done = true;
    job->error = "cancelled";
}
