/*
 * Packs finished pictures into one zip for each game code, then writes versions.json with version
 * 1 for each code. The pictures and the bundle folder must exist beforehand, as nothing here makes
 * them. Parts under atlas bring along a JSON of the same name. A failed archive throws before
 * versions.json is written.
 */
#include "bundles.h"

#include <zip.h>

#include <fstream>
#include <nlohmann/json.hpp>
#include <stdexcept>
#include <string>
#include <vector>

namespace fs = std::filesystem;

namespace {

// The contents of each bundle, by game code; "00" and "BG" are for the main screen and the lobby.
const std::vector<std::pair<std::string, std::vector<std::string>>> kBundles = {
    {"00", {"atlas/Main", "atlas/Lobby"}},
    {"BG", {"textures/MAIN", "textures/LOBBY"}},
    {"36", {"textures/TABLE_36", "atlas/Susun", "atlas/SusunHands"}},
    {"37", {"textures/TABLE_37", "atlas/Domino"}},
    {"38", {"textures/TABLE_38", "atlas/Holdem"}},
    {"39", {"textures/TABLE_39", "atlas/Rodave99"}},
    {"40", {"textures/TABLE_40", "atlas/Zivized"}},
    {"41", {"textures/TABLE_41", "atlas/Zivized"}},
};

void Add(zip_t* archive, const fs::path& out, const std::string& name) {
    // The -1 means up to the end of the file. Once added, the source belongs to the archive.
    zip_source_t* source = zip_source_file(archive, (out / name).c_str(), 0, -1);
    const zip_int64_t at = source ? zip_file_add(archive, name.c_str(), source, ZIP_FL_ENC_UTF_8) : -1;
    if (at < 0) throw std::runtime_error("cannot pack " + name);
    zip_set_file_compression(archive, at, ZIP_CM_STORE, 0);  // pictures are already compressed
    zip_file_set_mtime(archive, at, 1577836800, 0);  // a fixed date, so that the same pictures give the same file
}

}  // namespace

void WriteBundles(const fs::path& out) {
    nlohmann::ordered_json versions;
    for (const auto& [code, parts] : kBundles) {
        const fs::path file = out / "bundle" / (code + ".zip");
        int error = 0;
        // Truncating drops the entries of an earlier run.
        zip_t* archive = zip_open(file.c_str(), ZIP_CREATE | ZIP_TRUNCATE, &error);
        if (!archive) throw std::runtime_error("cannot write " + file.string());
        for (const std::string& part : parts) {
            Add(archive, out, part + ".png");
            if (part.starts_with("atlas")) Add(archive, out, part + ".json");
        }
        // libzip reads the sources and writes the archive only now, so trouble with a picture can
        // surface here too.
        if (zip_close(archive)) throw std::runtime_error("cannot write " + file.string());
        versions[code] = 1;
    }
    std::ofstream(out / "bundle" / "versions.json") << versions.dump(1);
}
