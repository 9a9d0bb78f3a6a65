#pragma once
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/ref.h"
#include "engine/scene/routine.h"

struct zip;

// An archive of data, such as pictures, sounds and texts, but never code. Names and sizes are checked when it is
// opened.
class Bundle : public Mortal {
public:
    static constexpr size_t kLongest = 256 << 20;
    ~Bundle() override;
    const std::vector<std::string>& Names() const { return names_; }
    // Returns nothing for an unknown name or a damaged entry.
    std::optional<std::string> Read(std::string_view name) const;
    // Returns null and sets `error` if the archive can't be read or trusted, or is already open.
    static std::unique_ptr<Bundle> Open(const std::filesystem::path& file, std::string& error);
    static bool IsOpen(const std::filesystem::path& file);
    // Adds the bundle's atlases, textures, figures, sounds and texts to the resources, named as in the data folder.
    // They stay when the bundle is closed.
    void Join() const;

private:
    Bundle(std::filesystem::path file, zip* archive) : file_(std::move(file)), archive_(archive) {}
    std::string Check();
    std::filesystem::path file_;
    zip* const archive_;
    std::vector<std::string> names_;
};

// Downloaded bundles by address and version.
class BundleStore {
public:
    static void SetFolder(const std::filesystem::path& cache);
    static bool Ready();
    static bool IsCached(const std::string& address, int version);
    // Notes that a bundle is used now, because SetFolder removes all that were not used for 180 days.
    static void MarkAsUsed(const std::string& address, int version);
    static void Clear();

    struct Job;
    // A request for a bundle, which arrives in a later frame. To make it advance, await Finished or call Done again and
    // again.
    class Request {
    public:
        bool Done() const;
        float Progress() const;
        std::string Error() const;  // valid once the request is done; empty if a bundle arrived
        bool Unkept() const;        // whether the bundle was downloaded but could not be stored
        std::unique_ptr<Bundle> Take();
        void Cancel();
        Routine Finished() const;  // co_await request.Finished()
        std::shared_ptr<Job> job;
    };
    // Takes an http, https or file address. The caller has to make sure that a server can't choose a file address.
    static Request LoadOrDownload(const std::string& address, int version);
    static Request LoadFile(const std::filesystem::path& file);
};
