#pragma once
#include <chrono>
#include <filesystem>
#include <string>
#include <vector>

#include "protocol/wire/byte_buffer.h"

// A recorded packet, and the time of its recording.
struct TrackedGamePacketInfo {
    int64_t packetTime = 0;  // local time in steps of 100 ns since the year 1
    Bytes byteBuffers;       // the body
    int packetNumber = 0;

    static int64_t Now();
    std::string TimeText() const;  // "2026-12-23 09:30:00 and 250ms"
    std::string ToLine() const;
    // Throws if the line is not a record.
    static TrackedGamePacketInfo FromLine(const std::string& line);
};

// Writes packets to a compressed file, one record a line. The file is complete once it is closed.
class RecordingWriter {
public:
    RecordingWriter() = default;
    RecordingWriter(const RecordingWriter&) = delete;
    ~RecordingWriter() { Close(); }
    // With `more`, adds to the records that the file already has.
    void Open(const std::filesystem::path& file, bool more = false);
    bool IsOpen() const { return state_ != nullptr; }
    void Write(const TrackedGamePacketInfo& record);
    void Close();

private:
    struct State;
    void Deflate(std::string_view text, int flush);
    State* state_ = nullptr;
};

void AppendRecord(const std::filesystem::path& file, const TrackedGamePacketInfo& record);

std::vector<TrackedGamePacketInfo> ReadRecording(const std::filesystem::path& file);
