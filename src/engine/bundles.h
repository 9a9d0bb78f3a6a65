#pragma once
#include <filesystem>
#include <optional>
#include <memory>
#include <string>
#include <vector>

#include "engine/http.h"

// An archive of pictures, sounds and texts: data, never code. Names and sizes are checked when it is opened.
class Bundle : public Mortal {
public:
    struct Entry {
        std::string name, bytes;
    };
    const std::vector<std::string>& Names() const { return names_; }
    std::optional<std::string> Read(std::string_view name) const;
    // None, and a reason, for a damaged or oversized archive.
    static std::unique_ptr<Bundle> Open(const std::filesystem::path& file, std::string& error);

private:
    std::filesystem::path file_;
    std::vector<std::string> names_;
};

// Downloaded bundles by address and version. The file's name is a hash of both.
class BundleStore {
public:
    static void SetFolder(const std::filesystem::path& cache);
    static bool Ready();
    static bool IsCached(const std::string& address, int version);
    static void MarkAsUsed(const std::string& address, int version);
    static void Clear();

    struct Request {
        bool Done() const;
        float Progress() const;
        std::string Error() const;
        std::unique_ptr<Bundle> Take();
        void Cancel();
        std::shared_ptr<struct BundleJob> job;
    };
    static Request LoadOrDownload(const std::string& address, int version);
    static Request LoadFile(const std::filesystem::path& file);
};
