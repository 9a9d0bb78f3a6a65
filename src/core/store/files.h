#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

struct Files {
    // Folder for what the client keeps on this device. While none is set, settings last only for this run.
    static inline std::filesystem::path data;
    // Whether the player still has to be told that nothing will be kept after this run.
    static inline bool onlyForThisRun = false;

    static std::optional<std::string> Read(const std::filesystem::path& file);
    enum class For { kAll, kOwner };
    // Replaces the content of a file, or makes the file. The old content stays until the new one is complete and on the
    // disk. Returns false if it could not be written.
    static bool Replace(const std::filesystem::path& file, std::string_view content, For readers = For::kAll);
    // Throws when the text could not be written.
    static void Append(const std::filesystem::path& file, std::string_view text);
    // Makes a text from outside safe to use in a file name.
    static std::string SafeName(std::string_view text);

    // Makes the clients that share a data folder take turns.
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
