/*
 * Opens a zip archive as a bundle, refuses it unless every entry passes the checks, and hands its
 * contents to the rest of the engine. Open registers the file, and Check walks through the entries
 * and collects the names that Join goes through later. Read unpacks one entry at a time into
 * memory, and nothing is written to disk. The set in OpenFiles is shared by all bundles: Open adds
 * a path, and the destructor removes it.
 */
#include <sys/stat.h>
#include <zip.h>

#include <algorithm>
#include <set>

#include "engine/device/audio.h"
#include "engine/device/bundles.h"
#include "engine/draw/resources.h"
#include "engine/motion/figure.h"

namespace fs = std::filesystem;

namespace {

constexpr zip_uint64_t kMiB = 1 << 20, kLongestEntry = 64 * kMiB, kMostEntries = 2000;
// A file of more than 1 MiB must not be more than this many times larger than its packed form, because it may be an
// attempt to fill the memory.
constexpr zip_uint64_t kTightest = 200;

constexpr std::string_view kKinds[] = {".png", ".jpg", ".json", ".wav", ".ogg", ".txt", ".ttf"};

// The files of all open bundles, so that none is opened twice.
std::set<fs::path>& OpenFiles() {
    static std::set<fs::path> files;
    return files;
}

// Whether the name is a plain relative path, which can't lead out of a folder.
bool IsPlainName(std::string_view name) {
    if (name.empty() || name.front() == '/' || name.size() > 255) return false;
    if (std::any_of(name.begin(), name.end(),
                    [](unsigned char c) { return c < ' ' || c == 127 || c == '\\' || c == ':'; }))
        return false;
    // "a/b/" gives "a", "b" and an empty part at the very end, which is allowed because it marks a
    // folder. "a//b" gives an empty part that ends at 2 and not at the end, 4, so it is refused.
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
    const auto kind = attributes >> 16 & S_IFMT;
    return system != ZIP_OPSYS_UNIX || kind == 0 || kind == S_IFREG;
}

}  // namespace

Bundle::~Bundle() {
    zip_discard(archive_);
    OpenFiles().erase(file_);
}

bool Bundle::IsOpen(const fs::path& file) {
    std::error_code none;
    return OpenFiles().contains(fs::weakly_canonical(file, none));
}

std::unique_ptr<Bundle> Bundle::Open(const fs::path& file, std::string& error) {
    if (IsOpen(file)) {
        error = "the bundle is loaded already";
        return nullptr;
    }
    int code = 0;
    zip* archive = zip_open(file.c_str(), ZIP_RDONLY | ZIP_CHECKCONS, &code);
    if (!archive) {
        error = "the bundle cannot be read";
        return nullptr;
    }
    // The file exists by now, so its canonical path is the same key that IsOpen looks up, however
    // the caller spelled it.
    std::unique_ptr<Bundle> bundle(new Bundle(fs::canonical(file), archive));
    OpenFiles().insert(bundle->file_);
    // If there is an error, the bundle is destroyed on return, which closes the archive and takes
    // the file out of the set.
    error = bundle->Check();
    return error.empty() ? std::move(bundle) : nullptr;
}

// Returns why the archive can't be trusted, or an empty text. Also collects the names of its files.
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
        // A name may occur only once, because Read looks entries up by name and could reach just
        // one of the two.
        if (!IsPlainName(name) || !seen.insert(name).second) return "the bundle has an unsafe name";
        if (name.ends_with('/')) continue;
        if (!IsPlainFile(archive_, i)) return "the bundle has more than plain files";
        if (std::none_of(std::begin(kKinds), std::end(kKinds), [&](auto kind) { return name.ends_with(kind); }))
            return "the bundle has a file of an unknown kind";
        all += entry.size;
        if (entry.size > kLongestEntry || all > kLongest) return "the bundle is too large";
        // An entry of 10 MiB has 10485760 bytes. Divided by 200 that is 52428, so it is refused if
        // its packed form is smaller than that.
        if (entry.size > kMiB && entry.size / kTightest > entry.comp_size) return "the bundle is packed too tightly";
        names_.emplace_back(name);
    }
    return "";
}

// Returns the whole entry or nothing. A missing name, an entry above the limit and a failed read
// all look the same to the caller.
std::optional<std::string> Bundle::Read(std::string_view name) const {
    zip_stat_t entry;
    const zip_int64_t index = zip_name_locate(archive_, std::string(name).c_str(), 0);
    if (index < 0 || zip_stat_index(archive_, index, 0, &entry) != 0 || entry.size > kLongestEntry) return {};
    const std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> file(zip_fopen_index(archive_, index, 0), zip_fclose);
    if (!file) return {};
    std::string bytes(entry.size, '\0');
    char more;
    // Reading up to the end makes the library verify the entry's checksum.
    if (zip_fread(file.get(), bytes.data(), bytes.size()) != static_cast<zip_int64_t>(bytes.size()) ||
        zip_fread(file.get(), &more, 1) != 0)
        return {};
    return bytes;
}

// Sorts the files by folder and ending into the engine's stores. Files that match no case are
// passed over, and the bundle must stay open until this is done.
void Bundle::Join() const {
    if (!Resources::FirstTime(file_)) return;
    for (const std::string& name : names_) {
        const fs::path path = name;
        // "textures/card.png" gives "textures", "card" and ".png". The folder is the full path
        // above the file and is compared with its case, so "a/textures/card.png" does not match.
        const std::string folder = path.parent_path().string(), stem = path.stem().string(),
                          kind = path.extension().string();
        // An atlas is a pair: "atlas/x.json" goes with the picture "atlas/x.png". It is read only
        // in the cases that call this, and a missing picture becomes an empty text.
        const auto picture = [&] { return Read(folder + "/" + stem + ".png").value_or(""); };
        if (name == "figures.json")
            Figure::Define(Read(name).value_or(""));
        else if (folder == "atlas" && kind == ".json")
            Resources::AddAtlas(stem, Read(name).value_or(""), picture());
        else if (folder == "textures" && kind == ".png")
            Resources::AddTexture("Textures/" + stem, picture());
        else if (folder == "sound")
            AudioClip::Add(stem, Read(name).value_or(""));
        else if (folder == "Text" && kind == ".txt")
            Resources::AddText("Text/" + stem, Read(name).value_or(""));
    }
}
