/*
 * Exercises a queue that runs sequences one after another, advancing the world by hand in frames
 * of 0.01 seconds. The sequences write letters into one shared string, which therefore shows what
 * ran and when, while a timer shows whether the queue has cut an animation short. Each test gets a
 * fresh queue, and the world is cleared after it.
 */
#include "games/table/room/packet_queue.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/base/main_thread.h"
#include "ui/anim/time_container.h"

namespace {

struct QueueTest : testing::Test {
    std::string told;
    TimeContainer timer{"a show", 1000};
    PacketQueue* queue = nullptr;

    void SetUp() override { queue = Object::Make("queue")->Add<PacketQueue>(); }
    void TearDown() override { World::Clear(); }
    // Whether the timer was ended since the last call. If so, it starts again.
    bool Skipped() { return timer.Done() ? timer.Setup("a show", 1000), true : false; }
    static void Frame(double seconds = 0.01) {
        World::Frame(seconds);
        World::EndFrame();
    }
    Routine Say(std::string word) {
        for (char c : word) {
            told += c;
            co_await NextFrame();
        }
    }
    Routine Fail() {
        co_await NextFrame();
        throw std::runtime_error("lost art");
    }
};

TEST_F(QueueTest, SequencesRunOneAfterAnotherAndABacklogEndsTheTimers) {
    EXPECT_EQ(PacketQueue::Instance(), queue);
    queue->Enqueue(Say("abc"));
    EXPECT_EQ(told, "a");
    queue->Enqueue([this] { told += '-', queue->Enqueue(Say("x")); });
    EXPECT_FALSE(Skipped());
    // The exception ends this sequence alone, so "d" and "x" still follow. "x" comes last because
    // the callback enqueues it only when it runs, behind "d".
    queue->Enqueue(Fail());
    EXPECT_TRUE(Skipped());
    queue->Enqueue(Say("d"));
    for (const char* expected : {"ab", "abc", "abc-", "abc-", "abc-d", "abc-dx"}) {
        Frame();
        EXPECT_EQ(told, expected);
    }
    Frame();
    queue->Enqueue(Say("e"));
    EXPECT_EQ(told, "abc-dxe");
}

TEST_F(QueueTest, BacklogIsCheckedAtTheSetIntervalWithinLimits) {
    // The 305 frames make 3.05 seconds. A look at the start and one every 0.5 seconds make 7. An
    // interval of 0.001 gives 31 looks, one every 0.1 seconds, and one of 5 still gives a second
    // look, so both are held within limits.
    for (const auto& [checkTime, looks] : {std::pair{0.5f, 7}, {0.001f, 31}, {5.f, 2}}) {
        auto* watched = Object::Make("watched")->Add<PacketQueue>();
        watched->checkTime = checkTime;
        // With a limit of -1 even an empty queue counts as a backlog, so each look ends the timer.
        watched->limitCount = -1;
        int skips = 0;
        for (int i = 0; i < 305; ++i) Frame(), skips += Skipped();
        EXPECT_EQ(skips, looks) << checkTime;
        watched->object->Destroy();
    }
}

TEST_F(QueueTest, HidingTheQueueDropsTheRunningSequence) {
    queue->Enqueue(Say("abc"));
    queue->object->SetActive(false);
    queue->object->SetActive(true);
    queue->Enqueue(Say("d"));
    EXPECT_EQ(told, "ad");
}

TEST_F(QueueTest, ClosingATableForgetsItsPacketTime) {
    PacketTime::came = std::chrono::steady_clock::now();
    queue->Enqueue(Say("abc"));
    queue->object->Destroy();
    EXPECT_FALSE(PacketTime::came);
}

// A packet that arrives in the middle of a frame has a negative waiting time, because the next frame counts all of this
// one.
TEST_F(QueueTest, WaitingTimeStartsWhenAPacketArrivesMidFrame) {
    float waited = 0;
    // This runs inside the frame below, so the sleep puts the arrival at least 0.03 seconds after
    // that frame began.
    MainThread::Post([&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(30));
        PacketTime::came = std::chrono::steady_clock::now();
        waited = PacketTime::Waited();
        PacketTime::came.reset();
    });
    Frame();
    EXPECT_LE(waited, -0.03f);
}

}  // namespace
