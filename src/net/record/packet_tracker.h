#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "core/state/global_infos.h"
#include "engine/scene/world.h"
#include "net/record/packet_record.h"

// For developers: plays a recording of PacketStacker to a table, as if its server had sent it.
class PacketTracker : public MonoSingleton<PacketTracker> {
public:
    // A table that can show a replay.
    struct Table {
        std::function<bool()> prepare;       // returns whether the table takes packets
        std::function<void(int id)> handle;  // finds the packet's body in SubGameSocket::m_bytebuffer
    };
    static inline std::map<EGAMELIST, Table> tables;

    EGAMELIST currentGameCode = EGAMELIST::UNSELECTED;
    std::string loadedFilePath;  // relative to the app's data folder
    bool bIssuedFromTrackerWithFormatter = false;
    bool bMiddleOfLoadingFromTracker = false;  // the replay has begun
    float fastFowardSpeed = 4;
    Ref<Object> wallScreenForFastFoward;

    std::vector<TrackedGamePacketInfo> loadedPacketInfoList;
    std::optional<TrackedGamePacketInfo> gameInfoPacket;  // the room server's message that let the player in, if found

    static bool IsExistsAndEnableToIssue();
    // Whether a replay is switched on and has not begun yet.
    static bool IsExistsAndEnableToIssue(bool bOnlyFirstTimeInitiated);

    // Loads the recording and restores player and room from it; false when it lacks one of them.
    bool InitializeBeforeReplayStart();
    void RemoveRoomInfoPacketFromList();
    Routine IssuePackets(EGAMELIST gameCode);

    // Skips the current pause up to its last tenth, unless a longer skip is marked as running.
    void SkipNextStep();
    // Skips all pauses before a deal, each up to its last tenth. The recording's first deal has the number 0.
    void SkipToNextGames(int gameStepCount);
    std::vector<int> FindDividePackets() const;
    // Only marks that a skip is running, for callers that speed up the clock instead.
    void SkipToNextGamesWithTimeScale(int gameDivideStepCount);
    void DisplayWallScreen(int currentStep, int fastFowardStep);
    void FastFowardWithTimeScale() { Clock::scale = fastFowardSpeed; }
    void ResetTimeScale() { Clock::scale = 1; }
    // Keeps the clock fast until StopFastFoward.
    void TestFastFoward();
    void StopFastFoward();
    float TrackThePacketsTimeFloat(int currentStep) const;
    // Returns the pause before a packet, like TrackThePacketsTimeFloat, and logs it if there is one.
    std::chrono::duration<double> TrackThePacketsTime(int currentStep) const;
    void ConvertSavedLogToText(const std::filesystem::path& file);

    void OnCreate() override;
    void OnDestroy() override { ResetTimeScale(); }

private:
    void Load();
    Routine KeepFast();
    void Skip(size_t step);
    std::optional<TrackedGamePacketInfo> Take(const std::function<bool(int id)>& wanted);

    std::vector<float> passed_;  // progress of each pause; 1 or more is finished
    size_t currentReplayStep = 0;
    bool bMiddleOfSkipping = false;
    Running fast_;
};
