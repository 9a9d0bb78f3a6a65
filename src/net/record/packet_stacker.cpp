/*
 * Copies packets from the socket hooks into two queues and writes them to a compressed file once a
 * frame. Main-server packets wait in memory, and only the first room packet opens a file, named
 * after the game, the time and the user. Flush then empties both queues into it.
 * ClearPacketLogList ends the recording and resets what the next file's name is made of, except
 * for the user.
 */
#include "net/record/packet_stacker.h"

#include <fmt/chrono.h>

#include "core/store/files.h"
#include "engine/base/text.h"
#include "net/link/socket_hooks.h"

namespace {

// Messages whose id ends in 023 can contain the session's password, so they aren't recorded.
constexpr int kSessionId = 23;

bool Records() {
    const auto* stacker = PacketStacker::Instance();
    return stacker && stacker->bRecordedWithFormatter;
}

// Takes the time on arrival rather than on writing, since a replay derives its pauses from the
// differences.
TrackedGamePacketInfo Taken(int id, const ByteBuffer& body) { return {TrackedGamePacketInfo::Now(), body.array(), id}; }

}  // namespace

std::filesystem::path RecordingFolder() { return Files::data / "CommonPrefabs/Scripts/PacketTracker"; }

std::string RecordingName(EGAMELIST game) {
    switch (game) {  // clang-format off
        case EGAMELIST::UNSELECTED: return "UNSELECTED";
        case EGAMELIST::GAME36_SUSUN: return "GAME36_SUSUN";
        case EGAMELIST::GAME37_DOMINO: return "GAME37_DOMINO";
        case EGAMELIST::GAME38_HOLDEM: return "GAME38_HOLDEM";
        case EGAMELIST::GAME39_RODAVE99: return "GAME39_RODAVE99";
        case EGAMELIST::GAME40_TIENLEN11: return "GAME40_TIENLEN11";
        case EGAMELIST::GAME41_TIENLEN: return "GAME41_TIENLEN";
        case EGAMELIST::COUNT_MAX: return "COUNT_MAX";
    }  // clang-format on
    // Reached for a number without an enumerator, which SetGameCode lets through.
    return std::to_string(static_cast<int>(game));
}

void PacketStacker::OnCreate() {
    SocketHooks::recordMainPacket = [](int id, const ByteBuffer& body) {
        if (Records()) Instance()->AddMainInfoPacketToTrackerList(id, body);
    };
    SocketHooks::recordRoomPacket = [](int id, const ByteBuffer& body) {
        // For example, 36023 leaves 23 and is skipped, while 36123 leaves 123 and is recorded.
        if (Records() && id % 1000 != kSessionId) Instance()->AddPacketToTrackerList(id, body);
    };
    SocketHooks::endRecording = [] {
        if (Records()) Instance()->ClearPacketLogList();
    };
}

void PacketStacker::AddMainInfoPacketToTrackerList(int packetNumber, const ByteBuffer& body) {
    mainInfoPackets.push_back(Taken(packetNumber, body));
}

void PacketStacker::AddPacketToTrackerList(int packetNumber, const ByteBuffer& body) {
    if (userID.empty()) userID = cGlobalInfos::_g_strLoginID;
    if (currentGameCode == EGAMELIST::UNSELECTED) SetGameCode(cGlobalInfos::_g_strGameCode);
    if (logDateTime.empty()) logDateTime = fmt::format("{:%Y-%m-%d_%H%M%S}", fmt::localtime(std::time(nullptr)));
    savedPacketInfoList.push_back(Taken(packetNumber, body));
    // Must follow the lines above, because File() builds the name from the fields they fill.
    if (!writer_.IsOpen()) writer_.Open(File());
}

void PacketStacker::SetGameCode(const std::string& currentCode) {
    if (const auto number = NumberFrom(currentCode)) currentGameCode = EGAMELIST{*number};
}

std::filesystem::path PacketStacker::File() const {
    const std::string game = RecordingName(currentGameCode);
    return RecordingFolder() / game / (game + "_" + logDateTime + "_Log_" + Files::SafeName(userID) + ".bin");
}

void PacketStacker::Flush() {
    if (!writer_.IsOpen()) return;
    // Main packets go first, so within one frame the times in the file can run backwards.
    for (auto* waiting : {&mainInfoPackets, &savedPacketInfoList}) {
        for (const auto& record : *waiting) writer_.Write(record);
        waiting->clear();
    }
    if (!bRecordedWithFormatter) writer_.Close();
}

// The last packets before a lost connection matter most, so they must still be written.
void PacketStacker::ClearPacketLogList() {
    Flush();
    writer_.Close();
    // Without an open file Flush has left these queued, and they would otherwise end up in the
    // next recording.
    mainInfoPackets.clear();
    currentGameCode = EGAMELIST::UNSELECTED;
    logDateTime.clear();
}
