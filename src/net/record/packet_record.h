#pragma once
#include <chrono>
#include <filesystem>
#include <string>
#include <vector>

#include "protocol/wire/byte_buffer.h"

// A packet as it came to a table, and when.
struct TrackedGamePacketInfo {
    int64_t packetTime = 0;  // local time in steps of 100 ns since the year 1
    Bytes byteBuffers;       // the body
    int packetNumber = 0;

    static int64_t Now();
    std::string TimeText() const;  // "2026-12-23 09:30:00 and 250ms"
    std::string ToLine() const;
    // Throws for what is no record.
    static TrackedGamePacketInfo FromLine(const std::string& line);
};

// One compressed file for a stay at a table, a record a line. It is complete once it is closed.
class RecordingWriter {
public:
    RecordingWriter() = default;
    RecordingWriter(const RecordingWriter&) = delete;
    ~RecordingWriter() { Close(); }
    // `more`: behind what stands in the file already.
    void Open(const std::filesystem::path& file, bool more = false);
    bool IsOpen() const { return state_ != nullptr; }
    void Write(const TrackedGamePacketInfo& record);
    void Close();

private:
    struct State;
    void Deflate(std::string_view text, int flush);
    State* state_ = nullptr;
};

// Adds a single record, complete at once, to a file that ReadRecording reads as any other.
void AppendRecord(const std::filesystem::path& file, const TrackedGamePacketInfo& record);

std::vector<TrackedGamePacketInfo> ReadRecording(const std::filesystem::path& file);
