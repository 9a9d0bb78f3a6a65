#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

struct Files {
    // Where everything lies that the client keeps on this device. While it is empty, settings last only for the run.
    static inline std::filesystem::path data;
    // Nothing could be written where it should lie: it lies elsewhere, and goes with the app. To be told once.
    static inline bool onlyForThisRun = false;

    static std::optional<std::string> Read(const std::filesystem::path& file);
    // The old content stays until the new one is complete, and on the disk. False when it could not be written.
    enum class For { kAll, kOwner };
    static bool Replace(const std::filesystem::path& file, std::string_view content, For readers = For::kAll);
    // Throws when the text could not be written.
    static void Append(const std::filesystem::path& file, std::string_view text);
    // A text from outside as part of a file's name.
    static std::string SafeName(std::string_view text);

    // While it lives, no other client changes what both keep in the data folder.
    class Lock {
    public:
        Lock();
        ~Lock();
        Lock(const Lock&) = delete;
        Lock& operator=(const Lock&) = delete;

    private:
        int file_;
    };
};
