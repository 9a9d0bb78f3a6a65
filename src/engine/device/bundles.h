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

// An archive of pictures, sounds and texts: data, never code. Names and sizes are checked when it is opened.
class Bundle : public Mortal {
public:
    static constexpr size_t kLongest = 256 << 20;
    ~Bundle() override;
    const std::vector<std::string>& Names() const { return names_; }
    // None for an unknown name or a damaged entry.
    std::optional<std::string> Read(std::string_view name) const;
    // None, and a reason, for an archive that is damaged, oversized or open already.
    static std::unique_ptr<Bundle> Open(const std::filesystem::path& file, std::string& error);
    static bool IsOpen(const std::filesystem::path& file);
    // Its atlases, textures, figures, sounds and texts join the resources, named as in the data folder. They stay when
    // the bundle goes, and join only once.
    void Join() const;

private:
    Bundle(std::filesystem::path file, zip* archive) : file_(std::move(file)), archive_(archive) {}
    std::string Check();
    std::filesystem::path file_;
    zip* const archive_;
    std::vector<std::string> names_;
};

// Downloaded bundles by address and version. The file's name is a hash of both.
class BundleStore {
public:
    static void SetFolder(const std::filesystem::path& cache);
    static bool Ready();
    static bool IsCached(const std::string& address, int version);
    // Bundles that nobody used for half a year are removed when the folder is set.
    static void MarkAsUsed(const std::string& address, int version);
    static void Clear();

    // Its answer comes in a later frame. A bundle that nobody takes is closed with the request.
    struct Job;
    class Request {
    public:
        bool Done() const;
        float Progress() const;
        std::string Error() const;  // of a request that is done; empty when it has brought a bundle
        bool Unkept() const;        // it came, and this device could not store it
        std::unique_ptr<Bundle> Take();
        void Cancel();
        Routine Finished() const;  // co_await request.Finished()
        std::shared_ptr<Job> job;
    };
    // http, https or file. The caller vouches for a file's address: one that a server sent is no file.
    static Request LoadOrDownload(const std::string& address, int version);
    static Request LoadFile(const std::filesystem::path& file);
};
