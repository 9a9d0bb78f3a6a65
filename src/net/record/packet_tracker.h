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
    // A table that can be replayed to. It registers as long as it stands.
    struct Table {
        std::function<void()> prepare;
        std::function<void(int id)> handle;  // reads the packet from the room socket, as always
    };
    static inline std::map<EGAMELIST, Table> tables;

    EGAMELIST currentGameCode = EGAMELIST::UNSELECTED;
    std::string loadedFilePath;  // below the app's data folder
    bool bIssuedFromTrackerWithFormatter = false;
    bool bMiddleOfLoadingFromTracker = false;
    float fastFowardSpeed = 4;
    Ref<Object> wallScreenForFastFoward;

    std::vector<TrackedGamePacketInfo> loadedPacketInfoList;
    std::optional<TrackedGamePacketInfo> gameInfoPacket;  // how the room was entered

    static bool IsExistsAndEnableToIssue();
    // The same, before the table has begun.
    static bool IsExistsAndEnableToIssue(bool bOnlyFirstTimeInitiated);

    // Loads the recording and restores player and room from it; false when it lacks one of them.
    bool InitializeBeforeReplayStart();
    void RemoveRoomInfoPacketFromList();
    Routine IssuePackets(EGAMELIST gameCode);

    // What is left of the current pause shrinks to a tenth; so do all pauses before a later deal.
    void SkipNextStep();
    void SkipToNextGames(int gameStepCount);
    std::vector<int> FindDividePackets() const;
    // Only holds the table back, for a skip that is done by the clock.
    void SkipToNextGamesWithTimeScale(int gameDivideStepCount);
    void DisplayWallScreen(int currentStep, int fastFowardStep);
    void FastFowardWithTimeScale() { Clock::scale = fastFowardSpeed; }
    void ResetTimeScale() { Clock::scale = 1; }
    // All is fast from now on, whatever else sets the clock.
    void TestFastFoward();
    void StopFastFoward();
    float TrackThePacketsTimeFloat(int currentStep) const;
    // With a line in the log.
    std::chrono::duration<double> TrackThePacketsTime(int currentStep) const;
    void ConvertSavedLogToText(const std::filesystem::path& file);

    void OnCreate() override;
    void OnDestroy() override { ResetTimeScale(); }

private:
    void Load();
    Routine KeepFast();
    void Skip(size_t step);
    std::optional<TrackedGamePacketInfo> Take(const std::function<bool(int id)>& wanted);

    std::vector<float> passed_;  // the share of each pause that is over
    size_t currentReplayStep = 0;
    bool bMiddleOfSkipping = false;
    Running fast_;
};
