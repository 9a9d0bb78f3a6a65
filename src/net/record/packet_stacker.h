#pragma once
#include <string>
#include <vector>

#include "core/state/global_infos.h"
#include "engine/scene/world.h"
#include "net/record/packet_record.h"

// For developers: writes every packet of a stay at a table into a file that PacketTracker can play back. A scene that
// has one, with its switch on, records.
class PacketStacker : public MonoSingleton<PacketStacker> {
public:
    bool bRecordedWithFormatter = false;
    std::string userID, logDateTime;
    EGAMELIST currentGameCode = EGAMELIST::UNSELECTED;

    // The main server's messages from which a table knows the player and the room.
    void AddMainInfoPacketToTrackerList(int packetNumber, const ByteBuffer& body);
    void AddPacketToTrackerList(int packetNumber, const ByteBuffer& body);
    void SetGameCode(const std::string& currentCode);
    // The stay has ended: its file is completed, and the next packet begins another.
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

// The folder of recordings, and what a game is called there.
std::filesystem::path RecordingFolder();
std::string RecordingName(EGAMELIST game);
