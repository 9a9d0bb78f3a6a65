/*
 * Reads, replaces and appends to files, and lets clients take turns through a lock file. Replace
 * writes a second file beside the target and renames it over the target at the end, so a reader
 * finds either the old content or the new. Writers of the same file should hold Lock, since they
 * share that second name.
 */
#include "core/store/files.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sys/file.h>
#include <unistd.h>

#include <fstream>
#include <sstream>
#include <stdexcept>

namespace fs = std::filesystem;

std::optional<std::string> Files::Read(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    if (!in) return {};
    std::ostringstream content;
    content << in.rdbuf();
    return std::move(content).str();
}

bool Files::Replace(const fs::path& file, std::string_view content, For readers) {
    std::error_code error;
    if (file.has_parent_path()) fs::create_directories(file.parent_path(), error);
    const fs::path fresh = file.string() + ".new";
    // Removes what an interrupted run left behind, because O_EXCL refuses an existing file.
    fs::remove(fresh, error);
    const int out = open(fresh.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, readers == For::kOwner ? 0600 : 0644);
    if (out < 0) return false;
    bool written = true;
    while (written && !content.empty()) {
        // One write may take only part of the content, so the loop goes on with the rest.
        const ssize_t count = write(out, content.data(), content.size());
        written = count > 0;
        if (written) content.remove_prefix(static_cast<size_t>(count));
    }
    // The data must be on the disk before the rename makes it the current file.
    written = written && fsync(out) == 0;
    if (close(out) != 0 || !written) return false;
    fs::rename(fresh, file, error);
    return !error;
}

void Files::Append(const fs::path& file, std::string_view text) {
    std::ofstream out(file, std::ios::binary | std::ios::app);
    out << text;
    out.close();
    if (!out) throw std::runtime_error(fmt::format("cannot write {}", file.string()));
}

std::string Files::SafeName(std::string_view text) {
    std::string name(text);
    for (char& c : name) {
        const bool plain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9');
        if (!plain && c != '-' && c != '_' && c != '.') c = '_';
    }
    return name;
}

// Waits until no other holder is left. Each Lock opens the file anew, so taking a second one while
// holding the first would wait forever.
Files::Lock::Lock() : file_(open((data / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600)) {
    if (file_ >= 0) flock(file_, LOCK_EX);
}

Files::Lock::~Lock() {
    if (file_ >= 0) close(file_);
}
