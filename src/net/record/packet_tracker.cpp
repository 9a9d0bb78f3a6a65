/*
 * Loads a recorded session and plays it to a table through the same SubGameSocket fields that live
 * packets use. InitializeBeforeReplayStart fills the list and puts the player's and the channel's
 * messages back into cGlobalInfos, RemoveRoomInfoPacketFromList takes out the entry into the room,
 * and IssuePackets hands over the rest with the recorded pauses. The list has to be final by then,
 * because passed_ gets one entry per record, and SkipNextStep and SkipToNextGames work by raising
 * these entries.
 */
#include "net/record/packet_tracker.h"

#include <algorithm>
#include <cstdlib>

#include "core/store/files.h"
#include "net/link/socket_hooks.h"
#include "net/link/sockets.h"
#include "protocol/main/all.h"
#include "protocol/room/ids.h"

namespace {

constexpr size_t kMostPackets = 16385;
constexpr float kNearlyOver = 0.9f;
constexpr int kGreetings[] = {RoomIds<36>::R_CONNECT_OK, RoomIds<38>::R_CONNECT_OK, RoomIds<40>::R_CONNECT_OK,
                              RoomIds<97>::R_CONNECT_OK};

template <class Message>
Message ParseRecord(const TrackedGamePacketInfo& record) {
    ByteBuffer body;
    body.allocate(static_cast<int>(record.byteBuffers.size()));
    body.put(record.byteBuffers);
    return Parse<Message>(body);
}

// The message ends in the same digits at all servers but 97.
bool EntersRoom(int id) { return id % 1000 == RoomIds<41>::R_INTOROOMOK % 1000; }

}  // namespace

void PacketTracker::OnCreate() {
    SocketHooks::isReplaying = [] { return IsExistsAndEnableToIssue(); };
}

bool PacketTracker::IsExistsAndEnableToIssue() {
    const auto* tracker = Instance();
    return tracker && (tracker->bIssuedFromTrackerWithFormatter || tracker->bMiddleOfLoadingFromTracker);
}

// The parameter only selects this overload; its value has no effect.
bool PacketTracker::IsExistsAndEnableToIssue(bool) {
    const auto* tracker = Instance();
    return tracker && tracker->bIssuedFromTrackerWithFormatter && !tracker->bMiddleOfLoadingFromTracker;
}

// Removes the first match and returns it, or nothing if there is none. The other records keep
// their order, and some callers use it just to discard a record.
std::optional<TrackedGamePacketInfo> PacketTracker::Take(const std::function<bool(int id)>& wanted) {
    const auto found = std::find_if(loadedPacketInfoList.begin(), loadedPacketInfoList.end(),
                                    [&](const auto& record) { return wanted(record.packetNumber); });
    if (found == loadedPacketInfoList.end()) return {};
    auto record = std::move(*found);
    loadedPacketInfoList.erase(found);
    return record;
}

void PacketTracker::Load() {
    std::string path = loadedFilePath;
    // Turns "Assets/Replays/a.bin" into "Replays/a.bin"; the 7 is the length of "Assets/".
    if (const size_t at = path.find("Assets/"); at != path.npos) path.erase(at, 7);
    loadedPacketInfoList = ReadRecording(Files::data / path);
    std::erase_if(loadedPacketInfoList,
                  [](const auto& record) { return std::ranges::count(kGreetings, record.packetNumber) > 0; });
    const bool rodave = currentGameCode == EGAMELIST::GAME39_RODAVE99;
    if (rodave) {
        Take([](int id) { return id == RoomIds<97>::R_CONNECTED; });
        Take([](int id) { return PK{id} == PK::R_99_CR_EXE_SENDMESSAGE_TEXT01; });
    }
    gameInfoPacket.reset();
    // Copies the first entry message, which stays in the list until RemoveRoomInfoPacketFromList
    // takes it out.
    for (const auto& record : loadedPacketInfoList)
        if (!gameInfoPacket &&
            (rodave ? record.packetNumber == RoomIds<97>::R_INTOROOMOK : EntersRoom(record.packetNumber)))
            gameInfoPacket = record;
    // Runs after the search above, so an entry message without a body is still found. The pauses
    // around a dropped record merge: with times of 0, 2 and 5 seconds, losing the middle one
    // leaves a single pause of 5.
    std::erase_if(loadedPacketInfoList, [](const auto& record) { return record.byteBuffers.empty(); });
}

bool PacketTracker::InitializeBeforeReplayStart() {
    Load();
    const auto restore = [&]<class Message>(std::optional<Message>& stored) {
        const auto is = [](int id) { return id == static_cast<int>(Message::id); };
        const auto first = Take(is);
        if (first) stored = ParseRecord<Message>(*first);
        // Later copies go too, or the replay would hand them to the table.
        while (Take(is)) {
        }
        return first.has_value();
    };
    // Both calls must run, so they aren't joined by &&, which would leave the channel unrestored
    // when the player is missing.
    const bool player = restore(cGlobalInfos::_g_pacMainMyInfo), channel = restore(cGlobalInfos::_g_pacGameChannel);
    return player && channel;
}

void PacketTracker::RemoveRoomInfoPacketFromList() {
    if (!IsExistsAndEnableToIssue()) return;
    Take(EntersRoom);
    const auto holdAside = [&](int wanted) { gameInfoPacket = Take([=](int id) { return id == wanted; }); };
    if (currentGameCode == EGAMELIST::GAME39_RODAVE99) holdAside(RoomIds<97>::R_INTOROOMOK);
    if (currentGameCode == EGAMELIST::GAME37_DOMINO)
        holdAside(RoomIds<36>::R_GAMESTEP), holdAside(RoomIds<36>::R_CURRENTSUN);
}

Routine PacketTracker::IssuePackets(EGAMELIST gameCode) {
    co_await NextFrame();
    SubGameSocket::ConnectFromTracker();
    // Starts every pause at zero, so skips made before this point are lost.
    passed_.assign(loadedPacketInfoList.size(), 0);
    for (size_t i = 0; i < std::min(loadedPacketInfoList.size(), kMostPackets); ++i) {
        // Between two rooms, the old table takes no more packets. In the lobby there is no table.
        co_await Until([=] {
            const auto table = tables.find(gameCode);
            return table != tables.end() && table->second.prepare();
        });
        const auto& record = loadedPacketInfoList[i];
        SubGameSocket::m_iData[0] = record.packetNumber;
        SubGameSocket::m_bytebuffer.allocate(static_cast<int>(record.byteBuffers.size()));
        SubGameSocket::m_bytebuffer.put(record.byteBuffers);
        Guarded("replay", [&] { tables.at(gameCode).handle(record.packetNumber); });
        if (i + 1 >= loadedPacketInfoList.size()) break;
        currentReplayStep = i;
        const float pause = TrackThePacketsTimeFloat(static_cast<int>(i) + 1);
        do {
            co_await NextFrame();
            // Progress is a fraction of the pause: a step of 0.02 s in a pause of 2 s adds 0.01.
            // It builds on what Skip may have stored already. A pause of 0 is over after one
            // frame, without a division by zero.
            passed_[i] = pause > 0 ? passed_[i] + Clock::Step() / pause : 1;
        } while (passed_[i] < 1);
    }
}

float PacketTracker::TrackThePacketsTimeFloat(int currentStep) const {
    if (currentStep < 1 || currentStep >= static_cast<int>(loadedPacketInfoList.size())) return 0;
    const int64_t ticks =
        loadedPacketInfoList[currentStep].packetTime - loadedPacketInfoList[currentStep - 1].packetTime;
    // A tick is 100 ns, so 25,000,000 of them give 2.5 s. The absolute value is needed because
    // PacketStacker writes a frame's main packets before its room packets, whatever their times.
    return static_cast<float>(std::abs(static_cast<double>(ticks)) / 1e7);
}

void PacketTracker::Skip(size_t step) {
    // The maximum keeps a pause that is further along, or finished, from being set back.
    if (step < passed_.size()) passed_[step] = std::max(passed_[step], kNearlyOver);
}

void PacketTracker::SkipNextStep() {
    if (!bMiddleOfSkipping) Skip(currentReplayStep);
}

std::vector<int> PacketTracker::FindDividePackets() const {
    static const std::map<EGAMELIST, int> deals{{EGAMELIST::GAME36_SUSUN, RoomIds<36>::R_DIVIDE},
                                                {EGAMELIST::GAME37_DOMINO, RoomIds<37>::R_DIVIDE},
                                                {EGAMELIST::GAME38_HOLDEM, RoomIds<38>::R_DIVIDE},
                                                {EGAMELIST::GAME39_RODAVE99, RoomIds<39>::R_DIVIDE},
                                                {EGAMELIST::GAME41_TIENLEN, RoomIds<41>::R_DIVIDE}};
    std::vector<int> found;
    const auto deal = deals.find(currentGameCode);
    // A game without an entry in the map yields an empty list, which makes SkipToNextGames do
    // nothing.
    for (size_t i = 0; deal != deals.end() && i < loadedPacketInfoList.size(); ++i)
        if (loadedPacketInfoList[i].packetNumber == deal->second) found.push_back(static_cast<int>(i));
    return found;
}

void PacketTracker::SkipToNextGames(int gameStepCount) {
    const auto deals = FindDividePackets();
    if (gameStepCount < 0 || gameStepCount >= static_cast<int>(deals.size())) return;
    // With deals at indexes 12 and 80, the number 1 shortens pauses 0 to 79; pause 79 is the one
    // right before packet 80.
    for (int step = 0; step < deals[gameStepCount]; ++step) Skip(step);
    // Blocks SkipNextStep until DisplayWallScreen clears the mark.
    bMiddleOfSkipping = true;
}

void PacketTracker::SkipToNextGamesWithTimeScale(int gameDivideStepCount) {
    const int deals = static_cast<int>(FindDividePackets().size());
    if (!bMiddleOfSkipping) bMiddleOfSkipping = gameDivideStepCount < deals;
}

Routine PacketTracker::KeepFast() {
    for (;; co_await NextFrame()) FastFowardWithTimeScale();
}

void PacketTracker::TestFastFoward() {
    StopFastFoward();
    fast_ = Start(KeepFast());
}

void PacketTracker::StopFastFoward() {
    // The routine has to end first, or it would set the fast scale again in the next frame.
    fast_.Stop();
    ResetTimeScale();
}

std::chrono::duration<double> PacketTracker::TrackThePacketsTime(int currentStep) const {
    const std::chrono::duration<double> pause(TrackThePacketsTimeFloat(currentStep));
    // A pause above 0 also proves that both indexes are valid.
    if (pause.count() > 0)
        EngineLog::Line("due time is {}\n  start time is {} stored time is {}", pause.count(),
                        loadedPacketInfoList[currentStep - 1].TimeText(), loadedPacketInfoList[currentStep].TimeText());
    return pause;
}

void PacketTracker::DisplayWallScreen(int currentStep, int fastFowardStep) {
    bMiddleOfSkipping = currentStep < fastFowardStep;
    if (wallScreenForFastFoward) wallScreenForFastFoward->SetActive(bMiddleOfSkipping);
}

void PacketTracker::ConvertSavedLogToText(const std::filesystem::path& file) {
    // Replaces the loaded list and gameInfoPacket, and the text lacks the records that Load drops.
    Load();
    std::string text = "No. , DateTime, packetNumber, packet_nAddpos, packet_nPos ,packet_ArrayByte, Ticks\n";
    int number = 0;
    for (const auto& record : loadedPacketInfoList)
        text += fmt::format("{}, {}, {}, {}, 0, {}, \n", ++number, record.TimeText(), record.packetNumber,
                            record.byteBuffers.size(), record.packetTime);
    text += "\nEnd Of DateLines\n\n";
    Files::Replace(file, text);
}
