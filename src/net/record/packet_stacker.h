#pragma once
#include <string>
#include <vector>

#include "core/state/global_infos.h"
#include "engine/scene/world.h"
#include "net/record/packet_record.h"

// For developers: records a table's packets for PacketTracker while `bRecordedWithFormatter` is on.
class PacketStacker : public MonoSingleton<PacketStacker> {
public:
    bool bRecordedWithFormatter = false;
    std::string userID, logDateTime;
    EGAMELIST currentGameCode = EGAMELIST::UNSELECTED;

    // Records a message of the main server about the player or the room, because a replay needs it.
    void AddMainInfoPacketToTrackerList(int packetNumber, const ByteBuffer& body);
    void AddPacketToTrackerList(int packetNumber, const ByteBuffer& body);
    void SetGameCode(const std::string& currentCode);
    // Completes the recording's file.
    void ClearPacketLogList();
    std::filesystem::path File() const;

    void OnCreate() override;
    void OnFrame() override { Flush(); }
    void OnDestroy() override { ClearPacketLogList(); }
    void OnQuit() override { ClearPacketLogList(); }

private:
    void Flush();
    std::vector<TrackedGamePacketInfo> mainInfoPackets, savedPacketInfoList;
    RecordingWriter writer_;
};

// The folder of recordings, and a game's name in it.
std::filesystem::path RecordingFolder();
std::string RecordingName(EGAMELIST game);
