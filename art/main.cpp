// Draws the client's pictures and makes its sounds: art SOURCE_DIR OUT_DIR.
#include <atomic>
#include <cmath>
#include <fstream>
#include <iostream>
#include <mutex>
#include <nlohmann/json.hpp>
#include <optional>
#include <set>
#include <thread>

#include "atlas.h"
#include "bundles.h"
#include "sounds.h"
#include "wanted.h"

namespace fs = std::filesystem;

namespace {

// The client's fonts. The last three cover Thai, Korean and emoji.
constexpr std::pair<const char*, const char*> kFonts[] = {
    {"regular.ttf", "/usr/share/fonts/truetype/open-sans/OpenSans-Semibold.ttf"},
    {"bold.ttf", "/usr/share/fonts/truetype/open-sans/OpenSans-Bold.ttf"},
    {"title.ttf", "/usr/share/fonts/truetype/open-sans/OpenSans-ExtraBold.ttf"},
    {"thai.ttf", "/usr/share/fonts/truetype/tlwg/Loma-Bold.ttf"},
    {"korean.ttf", "/usr/share/fonts/truetype/nanum/NanumGothicBold.ttf"},
    {"emoji.ttf", "/usr/share/fonts/truetype/ancient-scripts/Symbola_hint.ttf"},
};

// Replaces the file's contents. The flush comes before the check because a full disk may only show
// once the buffer is written out; a file that couldn't be opened fails here too.
void Write(const fs::path& file, std::string_view bytes) {
    std::ofstream out(file, std::ios::binary);
    out.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    if (!out.flush()) throw std::runtime_error("cannot write " + file.string());
}

// Calls `job` with each number below `count`, spread over all processors. Throws the first error at the end.
template <class Job>
void Together(size_t count, Job job) {
    // Workers draw their numbers from this shared counter, so a slow job holds up one worker while
    // the others carry on.
    std::atomic<size_t> next = 0;
    std::mutex guard;
    std::exception_ptr failure;
    // The processor count may be reported as 0, hence the minimum of one worker.
    std::vector<std::jthread> workers(std::max(1u, std::thread::hardware_concurrency()));
    for (auto& worker : workers) {
        worker = std::jthread([&] {
            // Taking and raising the number is one atomic step, so no two workers get the same
            // one.
            for (size_t i; (i = next++) < count;) {
                try {
                    job(i);
                } catch (...) {
                    // An exception that left the thread would end the program. The first one is
                    // kept for the caller, and the remaining jobs still run.
                    const std::lock_guard lock(guard);
                    if (!failure) failure = std::current_exception();
                }
            }
        });
    }
    // Destroying the threads joins them. After that `failure` can be read without the lock, and no
    // worker still refers to the local variables.
    workers.clear();
    if (failure) std::rethrow_exception(failure);
}

// Reads the wishes once, then turns them into files under the output folder. The wishes stay
// constant, so the workers of `Together` can read them without a lock. Pictures and sounds that
// nobody can draw yet are collected in `missing_` for the report, while other errors end the run.
class Studio {
public:
    Studio(const fs::path& source, fs::path out) : out_(std::move(out)), wishes_(ReadWishes(source / "names")) {}

    // The order matters: `PaintSprites` fills `known_`, which `WriteFigures` checks, and the
    // bundles come after all other output is written.
    void Work() {
        for (const char* folder : {"atlas", "textures", "font", "sound", "bundle"}) {
            // Emptying the folders first keeps files of dropped pictures from lingering. Anything
            // else in the output folder stays.
            fs::remove_all(out_ / folder);
            fs::create_directories(out_ / folder);
        }
        PaintSprites();
        PaintTextures();
        WriteFigures();
        for (const auto& [name, from] : kFonts)
            fs::copy_file(from, out_ / "font" / name, fs::copy_options::overwrite_existing);
        MakeSounds();
        WriteBundles(out_);
    }

    // The sprite count is what was asked for, including missing ones, while the atlas count covers
    // just atlases with at least one painted sprite.
    void Report() const {
        std::cout << wishes_.sprites.size() << " sprites in " << atlases_ << " atlases, " << wishes_.textures.size()
                  << " textures\n";
        if (missing_.empty()) return;
        std::cout << "No painter yet for:";
        for (const std::string& name : missing_) std::cout << ' ' << name;
        std::cout << '\n';
    }

private:
    // Returns none for a picture that no painter can draw yet.
    std::optional<Pixels> Paint(const Wanted& wanted) {
        // Runs on several threads at once. An unknown painter and a painter that throws `Undrawn`
        // both end at the bottom, where the name is noted.
        const auto painter = AllPainters().find(wanted.painter);
        if (painter != AllPainters().end()) {
            try {
                Canvas canvas(wanted.width, wanted.height, wanted.scale);
                painter->second(canvas, wanted);
                return Pixels(canvas);
            } catch (const Undrawn&) {
            } catch (const std::exception& error) {
                // Adds the picture's name, since the error alone wouldn't tell which of the many
                // jobs failed.
                throw std::runtime_error(wanted.atlas + "/" + wanted.name + ": " + error.what());
            }
        }
        const std::lock_guard lock(guard_);
        missing_.insert(wanted.atlas + "/" + wanted.name);
        return {};
    }

    void PaintSprites() {
        // Each job writes to its own slot, which needs no lock and keeps the sprites in listed
        // order, whichever thread finishes first.
        std::vector<std::optional<Pixels>> painted(wishes_.sprites.size());
        Together(painted.size(), [&](size_t i) { painted[i] = Paint(wishes_.sprites[i]); });
        std::map<std::string, std::vector<Piece>> atlases;
        std::map<std::string, double> scales;
        for (size_t i = 0; i < painted.size(); ++i) {
            const Wanted& wanted = wishes_.sprites[i];
            // The name is recorded before unpainted sprites are skipped, so a figure may use a
            // frame that is listed but has no painter yet.
            if (!known_.insert(wanted.atlas + "/" + wanted.name).second)
                throw std::runtime_error(wanted.atlas + "/" + wanted.name + " is listed twice");
            if (!painted[i]) continue;
            Piece piece{wanted.name, std::move(*painted[i]), {}};
            // Slices are listed in unscaled units and become whole pixels here: 10 at a scale of
            // 1.5 gives 15.
            for (int side = 0; side < 4; ++side)
                piece.slice[side] = static_cast<int>(std::lround(wanted.slice[side] * wanted.scale));
            atlases[wanted.atlas].push_back(std::move(piece));
            // An atlas has a single scale, taken from its last painted sprite.
            scales[wanted.atlas] = wanted.scale;
        }
        // The workers need an index, which a map lacks. The pointers stay valid because the map
        // doesn't change any more.
        std::vector<std::pair<std::string, std::vector<Piece>*>> sheets;
        for (auto& [name, pieces] : atlases) sheets.emplace_back(name, &pieces);
        atlases_ = sheets.size();
        Together(sheets.size(), [&](size_t i) {
            try {
                const Sheet sheet = Pack(std::move(*sheets[i].second), scales[sheets[i].first]);
                Write(out_ / "atlas" / (sheets[i].first + ".png"), sheet.png);
                Write(out_ / "atlas" / (sheets[i].first + ".json"), sheet.json);
            } catch (const std::exception& error) {
                throw std::runtime_error("atlas " + sheets[i].first + " " + error.what());
            }
        });
    }

    void PaintTextures() {
        Together(wishes_.textures.size(), [&](size_t i) {
            const Wanted& wanted = wishes_.textures[i];
            if (const auto pixels = Paint(wanted)) Write(out_ / "textures" / (wanted.name + ".png"), pixels->Png());
        });
    }

    void MakeSounds() {
        Together(wishes_.sounds.size(), [&](size_t i) {
            const Noise& noise = wishes_.sounds[i];
            try {
                const std::string wav = MakeSound(noise.recipe);
                // A recipe is worked out once, even if several names share its sound.
                for (const std::string& name : noise.names) Write(out_ / "sound" / (name + ".wav"), wav);
            } catch (const Undrawn&) {
                const std::lock_guard lock(guard_);
                missing_.insert("sound/" + noise.recipe);
            }
        });
    }

    void WriteFigures() {
        nlohmann::ordered_json figures = nlohmann::ordered_json::object();
        for (const Animation& animation : wishes_.animations) {
            for (const std::string& frame : animation.frames)
                if (!known_.contains(animation.atlas + "/" + frame))
                    throw std::runtime_error("figure " + animation.figure + " wants " + animation.atlas + "/" + frame +
                                             ", which is not listed");
            // The first animation of a figure creates its entry and later ones join it under
            // "animations". Atlas and scale come from the last one read.
            auto& figure = figures[animation.figure];
            figure["atlas"] = animation.atlas;
            figure["scale"] = animation.scale;
            figure["animations"][animation.name] = {{"frames", animation.frames}, {"seconds", animation.seconds}};
        }
        Write(out_ / "figures.json", figures.dump(1));
    }

    const fs::path out_;
    const Wishes wishes_;
    size_t atlases_ = 0;
    // Guards `missing_`, which workers add to. `known_` needs no lock, as it is used outside the
    // worker jobs.
    std::mutex guard_;
    std::set<std::string> known_, missing_;
};

}  // namespace

int main(int count, char** words) {
    // The exit code is 2 for wrong arguments and 1 for a failed run. Missing painters alone still
    // give 0.
    if (count != 3) {
        std::cerr << "art SOURCE_DIR OUT_DIR\n";
        return 2;
    }
    try {
        Studio studio(words[1], words[2]);
        studio.Work();
        studio.Report();
    } catch (const std::exception& error) {
        std::cerr << "art: " << error.what() << '\n';
        return 1;
    }
}
