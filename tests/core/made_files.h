/*
 * Makes zip and WAV files for tests, so that none need to be stored.
 */
#pragma once
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <zip.h>

#include <filesystem>
#include <string>
#include <vector>

struct PackedFile {
    std::string name, bytes = "text";
    unsigned mode = S_IFREG | 0644;
};

inline std::filesystem::path Pack(const std::filesystem::path& file, const std::vector<PackedFile>& parts) {
    zip* archive = zip_open(file.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    // The archive only borrows the bytes, because the last argument of zip_source_buffer is 0.
    // They are read in zip_close, so the parts must live until then.
    for (const auto& part : parts) {
        const auto index = zip_file_add(archive, part.name.c_str(),
                                        zip_source_buffer(archive, part.bytes.data(), part.bytes.size(), 0), 0);
        // Unix modes lie in the upper 16 bits: 0100644 becomes 0x81A40000.
        zip_file_set_external_attributes(archive, index, 0, ZIP_OPSYS_UNIX, part.mode << 16);
    }
    EXPECT_EQ(zip_close(archive), 0);
    return file;
}

// Returns a WAV file with silence: 16 bits, one channel, 8000 samples a second.
inline std::string Wave(double seconds) {
    // Half a second gives 4000 samples, so 8000 bytes. The RIFF size adds the 36 header bytes that
    // follow it.
    const uint32_t size = static_cast<uint32_t>(seconds * 8000) * 2;
    const auto number = [](uint32_t n, int bytes) { return std::string(reinterpret_cast<const char*>(&n), bytes); };
    return "RIFF" + number(size + 36, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2) + number(8000, 4) +
           number(16000, 4) + number(2, 2) + number(16, 2) + "data" + number(size, 4) + std::string(size, '\0');
}
