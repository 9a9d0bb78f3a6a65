/*
 * Tests recording the packets of a stay at a table and playing them back. Arrive passes messages
 * straight to the recording hooks, PacketStacker writes them to a file, and PacketTracker loads
 * that file and issues its packets to the handler in its tables as frames go by. A replay first
 * restores the player and the channel, and only then issues the table's packets. Further tests
 * cover skipping, quitting, the helpers for files and text, and damaged recordings.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "net/link/socket_hooks.h"
#include "net/link/sockets.h"
#include "net/record/packet_stacker.h"
#include "net/record/packet_tracker.h"
#include "net/record/stream_search.h"
#include "protocol/main/all.h"
#include "protocol/room/session.h"
#include "tests/core/core_fixture.h"

namespace {

struct RecorderTest : FreshDevice {
    // One full step of the world. Replays advance only through these steps, so the tests decide
    // how much time passes.
    static void Frame(double seconds = 0.1) {
        World::Frame(seconds);
        World::EndFrame();
    }
    template <class Message>
    static void Arrive(const Message& message) {
        ByteBuffer body;
        message.get(body);
        // Picks the hook by the id, as there is no socket here: ids below 10000 belong to the main
        // server, and room ids such as 410102 lie above.
        const int id = static_cast<int>(Message::id);
        (id < 10000 ? SocketHooks::recordMainPacket : SocketHooks::recordRoomPacket)(id, body);
    }
    // Records a stay at a table: the player, the room, a session id that must not be kept, and other packets.
    std::filesystem::path Record(const std::function<void()>& end = [] { SocketHooks::endRecording(); }) {
        // The login holds a step to the parent folder on purpose. The file must still end up in
        // the folder of its game, which the replay test checks.
        cGlobalInfos::_g_strLoginID = "../ana";
        cGlobalInfos::_g_strGameCode = "41";
        auto* stacker = Object::Make("recorder")->Add<PacketStacker>();
        stacker->bRecordedWithFormatter = true;
        Arrive(R_00_REF_MAINMYINFO01{.szID = "ana", .szNICK = "Ana"});
        Arrive(R_00_RECON_GAMECHANNEL01{.nCHNO = 7});
        Arrive(R_41_CONNECT_OK{.nCHLVL = 1});
        Arrive(R_41_INTOROOMOK{.nNO = 101});
        Arrive(R_41_SESSIONID{.szSESSIONID = "secret"});
        Frame();
        Arrive(R_41_CONNECT_ERROR{.szERRMSG = "first"});
        Arrive(R_41_CONNECT_ERROR{.szERRMSG = "last words"});
        // Asked for before end(), so that the recorder is not used after the recording has been
        // closed or the world has quit.
        const auto file = stacker->File();
        end();
        return file;
    }
};

TEST_F(RecorderTest, TableVisitIsReplayedInOrder) {
    const auto file = Record();
    EXPECT_EQ(file.parent_path(), RecordingFolder() / "GAME41_TIENLEN");

    auto* tracker = Object::Make("replay")->Add<PacketTracker>();
    tracker->bIssuedFromTrackerWithFormatter = true;
    tracker->currentGameCode = EGAMELIST::GAME41_TIENLEN;
    // The tracker expects a path that starts with "Assets/" and continues from the data folder, so
    // the absolute path is converted.
    tracker->loadedFilePath = "Assets/" + file.lexically_relative(Files::data).string();
    tracker->ConvertSavedLogToText(Files::data / "dump.txt");
    const std::string dump = Files::Read((Files::data / "dump.txt").string()).value();
    EXPECT_THAT(dump, testing::ContainsRegex("\n1, 20[0-9]+-[0-9-]+ [0-9:]+ and [0-9]+ms, "));

    // Emptied so that the nickname checked below can only come from the recording.
    cGlobalInfos::_g_pacMainMyInfo.reset();
    EXPECT_TRUE(tracker->InitializeBeforeReplayStart());
    EXPECT_EQ(cGlobalInfos::_g_pacMainMyInfo->szNICK, "Ana");
    EXPECT_EQ(cGlobalInfos::_g_pacGameChannel->nCHNO, 7);
    ASSERT_TRUE(tracker->gameInfoPacket);
    // Nothing may be issued while the recording is loading. The loop ends with false, which leaves
    // the tracker ready for the replay below.
    for (const bool loading : {true, false}) {
        tracker->bMiddleOfLoadingFromTracker = loading;
        EXPECT_EQ(PacketTracker::IsExistsAndEnableToIssue(true), !loading);
    }
    tracker->RemoveRoomInfoPacketFromList();

    std::vector<std::string> heard;
    // A game's entry is a test for being ready and a handler for a packet's number. The handler
    // finds the body in SubGameSocket::m_bytebuffer, just as with a live packet.
    PacketTracker::tables[EGAMELIST::GAME41_TIENLEN] = {
        [] { return true; },
        [&](int id) {
            if (id == R_41_CONNECT_ERROR::id)
                heard.push_back(Parse<R_41_CONNECT_ERROR>(SubGameSocket::m_bytebuffer).szERRMSG);
            else
                heard.push_back(std::to_string(id));
        }};
    tracker->Start(tracker->IssuePackets(EGAMELIST::GAME41_TIENLEN));
    for (int i = 0; i < 20; ++i) Frame();
    // The session id is missing because it was never recorded, and the room's info because it was
    // taken off the list before the start.
    EXPECT_EQ(heard, (std::vector<std::string>{std::to_string(R_41_CONNECT_OK::id), "first", "last words"}));
    // The handler refers to the local heard, so it must not outlive this test.
    PacketTracker::tables.clear();

    tracker->TestFastFoward();
    Frame();
    EXPECT_EQ(Clock::scale, tracker->fastFowardSpeed);
    tracker->StopFastFoward();
    EXPECT_EQ(Clock::scale, 1);
    tracker->SkipToNextGamesWithTimeScale(0);
    EXPECT_GE(tracker->TrackThePacketsTime(1).count(), 0);
}

TEST_F(RecorderTest, SkippingShortensPausesBeforeADealToATenth) {
    // Packet times count 10,000,000 to the second. The six records below lie one second apart, at
    // 0 to 5 seconds, with deals at 2 and 4.
    constexpr int64_t kSecond = 10'000'000;
    constexpr int kDeal = 410120, kOther = 410103;
    auto* tracker = Object::Make("replay")->Add<PacketTracker>();
    tracker->currentGameCode = EGAMELIST::GAME41_TIENLEN;
    for (const int id : {kOther, kOther, kDeal, kOther, kDeal, kOther})
        tracker->loadedPacketInfoList.push_back({std::ssize(tracker->loadedPacketInfoList) * kSecond, {1}, id});
    size_t heard = 0;
    PacketTracker::tables[EGAMELIST::GAME41_TIENLEN] = {[] { return true; }, [&](int) { ++heard; }};
    tracker->Start(tracker->IssuePackets(EGAMELIST::GAME41_TIENLEN));
    const auto after = [&](int frames) {
        // A frame of 0.11 seconds is just longer than a shortened pause of 0.1, so each frame
        // brings one packet during a skip. A full pause of one second needs ten frames.
        for (int i = 0; i < frames; ++i) Frame(0.11);
        return heard;
    };
    EXPECT_EQ(after(2), 1u);
    tracker->SkipNextStep();
    EXPECT_EQ(after(1), 2u);
    EXPECT_EQ(after(1), 2u) << "a skip shortens only one pause";
    // The argument counts deals from zero. Two lie ahead, so 2 asks for a third one and the skip
    // is refused.
    tracker->SkipToNextGames(2);
    EXPECT_EQ(after(1), 2u) << "the recording has no third deal";
    // Runs to the second deal ahead, shortening the pauses before records 2, 3 and 4. Three frames
    // raise the count from 2 to 5.
    tracker->SkipToNextGames(1);
    EXPECT_EQ(after(3), 5u);
    tracker->SkipNextStep();
    EXPECT_EQ(after(2), 5u) << "one skip at a time";
    PacketTracker::tables.clear();

    tracker->wallScreenForFastFoward = Object::Make("wall");
    for (const int step : {4, 3}) {
        tracker->DisplayWallScreen(step, 4);
        // The wall is shown while the step is below the total of 4 and hidden once it is reached.
        EXPECT_EQ(tracker->wallScreenForFastFoward->Active(), step < 4);
    }
}

TEST_F(RecorderTest, QuittingAtATableCompletesTheRecording) {
    // Quits without ending the recording. ReadRecording throws on a file that was cut short, so
    // reading it back shows that quitting completed it.
    const auto file = Record([] { World::Quit(); });
    EXPECT_FALSE(ReadRecording(file).empty());
}

TEST_F(RecorderTest, RecordsCanBeAppendedOneByOne) {
    const auto file = Files::data / "single.rec";
    // The second call must add to the file and not replace it, or only one record would be read
    // back.
    for (const int id : {410102, 410103}) AppendRecord(file, {TrackedGamePacketInfo::Now(), {1, 2}, id});
    const auto records = ReadRecording(file);
    ASSERT_EQ(records.size(), 2u);
    EXPECT_EQ(records[1].packetNumber, 410103);

    std::istringstream text("aab aaab, and so on");
    EXPECT_EQ(FindPosition(text, "aaab"), 4);
    EXPECT_EQ(FindPosition(text, "aaaab"), -1);
    // Gives the index where the end of the first text matches the start of the second: "ab" begins
    // at 2.
    EXPECT_EQ(PadLeftSequence("xxab", "abc"), 2u);
    text = std::istringstream("name=Ana;id=7;");
    // GetPosition gives the place behind the marker, 5 for the "=" at 4, while FindPosition above
    // gives the start of the match. ReadUntil goes on from there, and returns an empty text if its
    // marker does not come.
    EXPECT_EQ(GetPosition(text, "="), 5);
    EXPECT_EQ(ReadUntil(text, ";"), "Ana");
    EXPECT_EQ(ReadUntil(text, "?"), "");
}

TEST_F(RecorderTest, ADamagedRecordingIsRefused) {
    const auto file = Record();
    // Half a file must throw and not return the records that can still be read, or a replay would
    // stop midway without a reason.
    std::filesystem::resize_file(file, std::filesystem::file_size(file) / 2);
    EXPECT_THROW(ReadRecording(file), std::runtime_error);
    // The temporary stream is closed at the end of this statement, so the text is in the file
    // before it is read.
    std::ofstream(file) << "nothing of the kind";
    EXPECT_THROW(ReadRecording(file), std::runtime_error);
    EXPECT_THROW(TrackedGamePacketInfo::FromLine(R"({"packetTime":1})"), std::exception);
}

}  // namespace
