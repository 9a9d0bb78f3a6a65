/*
 * Sets up the recording and the replaying of a table's packets, as the launch settings ask. A
 * replay is driven by scene changes: at the login scene the file is read and its table opened, and
 * once a later scene has loaded, the recorded packets are issued there. The tracker on the same
 * object carries the state between the two steps.
 */
#include "games/table/room/recording.h"

#include "core/state/scene_manager.h"
#include "core/store/launch_settings.h"
#include "games/table/room/room_link.h"
#include "net/record/packet_stacker.h"
#include "net/record/packet_tracker.h"
#include "protocol/room/session.h"

namespace {

// Opens the recording's table in place of the login screen, and plays the recording there.
class Replay : public Component {
public:
    explicit Replay(std::string file) : file_(std::move(file)) {}

    void OnSceneLoaded(const std::string& scene) override {
        auto* tracker = object->Get<PacketTracker>();
        if (scene == cGlobalInfos::GetLoginSceneName()) {
            // Coming back to the login scene ends a replay that still runs, before the file is
            // prepared again from the start.
            replay_.Stop();
            tracker->bMiddleOfLoadingFromTracker = false;
            tracker->loadedFilePath = file_;
            // Rooms of this game are entered with another message, which is only found if the game's code is set.
            if (file_.find(RecordingName(EGAMELIST::GAME39_RODAVE99)) != file_.npos)
                tracker->currentGameCode = EGAMELIST::GAME39_RODAVE99;
            if (!tracker->InitializeBeforeReplayStart() || !tracker->gameInfoPacket)
                return EngineLog::Line("{} does not say who played where", file_);
            OpenTable(*tracker);
        } else if (PacketTracker::IsExistsAndEnableToIssue(true)) {  // not when the player moves to another room
            tracker->bMiddleOfLoadingFromTracker = true;
            tracker->RemoveRoomInfoPacketFromList();
            // Kept so that the next login scene can stop it.
            replay_ = tracker->Start(tracker->IssuePackets(tracker->currentGameCode));
        }
    }

private:
    // The game code has to be set before ForRoom, which picks the server's copy of the message by
    // it. The room info is stored before the scene is loaded.
    static void OpenTable(PacketTracker& tracker) {
        // The packet number divided by 10000 is the server: 970012 gives 97 and so game 39, while
        // 360012 gives 36 for both.
        const int server = tracker.gameInfoPacket->packetNumber / 10000, game = server == 97 ? 39 : server;
        cGlobalInfos::SetGameCode(std::to_string(game));
        tracker.currentGameCode = EGAMELIST{game};
        tracker.bIssuedFromTrackerWithFormatter = true;
        ForRoom<R_INTOROOMOK>([&]<class Message>(const Message&) {
            ByteBuffer body;
            body.allocate(static_cast<int>(tracker.gameInfoPacket->byteBuffers.size()));
            body.put(tracker.gameInfoPacket->byteBuffers);
            cGlobalInfos::SetIntoRoomInfo(Parse<Message>(body));
        });
        cSceneManager::LoadLevel(game == 40 ? "Game41" : "Game" + std::to_string(game), 0.3f);
    }

    const std::string file_;
    Running replay_;
};

// The object has to outlive scene changes, because Replay acts both at the login scene and at the
// table's.
Object* Keeper(const char* name) {
    Object* object = Object::Make(name);
    object->KeepAcrossScenes();
    return object;
}

}  // namespace

void AddRecording() {
    if (LaunchSettings::IsOn("record")) Keeper("recorder")->Add<PacketStacker>()->bRecordedWithFormatter = true;
    if (const std::string file = LaunchSettings::all["replay"]; !file.empty()) {
        Object* replay = Keeper("replay");
        // Replay looks the tracker up on this same object and uses it unchecked.
        replay->Add<PacketTracker>();
        replay->Add<Replay>(file);
    }
}
