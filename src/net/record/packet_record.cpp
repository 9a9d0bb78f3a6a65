/*
 * Saves packets as compressed lines of JSON, one line for each packet, and reads them back. A
 * writer has to be opened before Write, and Close is what completes the compressed data. Opening a
 * file for more records adds a new deflate stream behind the existing ones, so a recording can
 * hold several in a row; ReadRecording joins their text before it splits it into lines.
 */
#include "net/record/packet_record.h"

#include <fmt/chrono.h>
#include <zlib.h>

#include <array>
#include <ctime>
#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>
#include <stdexcept>

#include "core/store/hex.h"

namespace {

// A tick is 100 nanoseconds. Ticks count from the start of the year 1, which lies 719,162 days of
// 86,400 seconds before 1970.
constexpr int64_t kTicksPerSecond = 10'000'000, kSecondsToEpoch = 62'135'596'800;
constexpr size_t kLargestRecording = 256 << 20;
// negative, so that zlib writes and expects no header
constexpr int kRaw = -MAX_WBITS;

}  // namespace

int64_t TrackedGamePacketInfo::Now() {
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    const std::time_t seconds = std::chrono::duration_cast<std::chrono::seconds>(now).count();
    std::tm local{};
    localtime_r(&seconds, &local);
    const int64_t ticks =
        std::chrono::duration_cast<std::chrono::duration<int64_t, std::ratio<1, kTicksPerSecond>>>(now).count();
    // Adds the local offset from UTC, for example 7200 seconds at UTC+2. TimeText therefore
    // formats with gmtime, as local time would add the offset twice.
    return ticks + (kSecondsToEpoch + local.tm_gmtoff) * kTicksPerSecond;
}

std::string TrackedGamePacketInfo::TimeText() const {
    const std::time_t seconds = packetTime / kTicksPerSecond - kSecondsToEpoch;
    // A millisecond has 10,000 ticks: 12,345,678 ticks are 1234 ms, which shows as one second and
    // 234ms.
    return fmt::format("{:%Y-%m-%d %H:%M:%S} and {}ms", fmt::gmtime(seconds), packetTime / 10'000 % 1000);
}

std::string TrackedGamePacketInfo::ToLine() const {
    // The buffer is an object inside an array of one, which is why FromLine asks for element 0.
    // JSON escapes line breaks, so a record stays on one line.
    return nlohmann::ordered_json{
               {"packetTime", packetTime},
               {"byteBuffers",
                {{{"_nPos", 0},
                  {"_nAddPos", byteBuffers.size()},
                  {"_ArrayByte", ToHex({reinterpret_cast<const char*>(byteBuffers.data()), byteBuffers.size()})},
                  {"MAX_BUFFER_SIZE", NETWORK_DEFINE::MAX_BUFFER_LENGTH}}}},
               {"packetNumber", packetNumber}}
               .dump() +
           "\n";
}

TrackedGamePacketInfo TrackedGamePacketInfo::FromLine(const std::string& line) {
    const auto record = nlohmann::json::parse(line);
    const auto body = FromHex(record.at("byteBuffers").at(0).at("_ArrayByte").get<std::string>());
    // The body's length comes from the digits alone; the stored `_nAddPos` isn't read.
    if (!body) throw std::runtime_error("damaged record");
    return {record.at("packetTime"), {body->begin(), body->end()}, record.at("packetNumber")};
}

struct RecordingWriter::State {
    std::ofstream file;
    z_stream stream{};
};

void RecordingWriter::Open(const std::filesystem::path& file, bool more) {
    Close();
    std::filesystem::create_directories(file.parent_path());
    // Lives on the heap because zlib keeps a pointer to the stream, which must not move after
    // deflateInit2.
    state_ = new State{std::ofstream(file, std::ios::binary | (more ? std::ios::app : std::ios::trunc))};
    deflateInit2(&state_->stream, Z_BEST_COMPRESSION, Z_DEFLATED, kRaw, 8, Z_DEFAULT_STRATEGY);
}

// Without a flush, zlib may hold records back in memory until later ones arrive or Close runs.
void RecordingWriter::Write(const TrackedGamePacketInfo& record) { Deflate(record.ToLine(), Z_NO_FLUSH); }

void RecordingWriter::Deflate(std::string_view text, int flush) {
    auto& stream = state_->stream;
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(text.data()));
    stream.avail_in = static_cast<uInt>(text.size());
    std::array<char, 16384> packed;
    // A full output buffer means that more may be waiting. 40,000 packed bytes take three rounds:
    // 16,384, 16,384 and 7232.
    do {
        stream.next_out = reinterpret_cast<Bytef*>(packed.data());
        stream.avail_out = packed.size();
        deflate(&stream, flush);
        state_->file.write(packed.data(), packed.size() - stream.avail_out);
    } while (stream.avail_out == 0);
}

void RecordingWriter::Close() {
    if (!state_) return;
    // Writes what zlib still holds and the end mark, without which ReadRecording rejects the file.
    Deflate({}, Z_FINISH);
    deflateEnd(&state_->stream);
    delete std::exchange(state_, nullptr);
}

void AppendRecord(const std::filesystem::path& file, const TrackedGamePacketInfo& record) {
    RecordingWriter writer;
    writer.Open(file, true);
    writer.Write(record);
}

std::vector<TrackedGamePacketInfo> ReadRecording(const std::filesystem::path& file) {
    std::ifstream in(file, std::ios::binary);
    if (!in) throw std::runtime_error("cannot read the recording " + file.string());
    std::string packed{std::istreambuf_iterator<char>(in), {}}, text;
    z_stream stream{};
    inflateInit2(&stream, kRaw);
    stream.next_in = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_in = static_cast<uInt>(packed.size());
    int state = Z_OK;
    // Stops at the end of the last stream, on an error or at the size limit. A file that is empty
    // or cut short makes inflate report an error, as it can't go on.
    for (std::array<char, 65536> part; state == Z_OK && text.size() < kLargestRecording;) {
        stream.next_out = reinterpret_cast<Bytef*>(part.data());
        stream.avail_out = part.size();
        state = inflate(&stream, Z_NO_FLUSH);
        text.append(part.data(), part.size() - stream.avail_out);
        if (state == Z_STREAM_END && stream.avail_in > 0) state = inflateReset(&stream);  // another part follows
    }
    inflateEnd(&stream);
    // Reaching the size limit in the middle of a stream leaves Z_OK, so that is refused here as
    // well.
    if (state != Z_STREAM_END) throw std::runtime_error("damaged recording " + file.string());

    std::vector<TrackedGamePacketInfo> records;
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) records.push_back(TrackedGamePacketInfo::FromLine(line));
    return records;
}
