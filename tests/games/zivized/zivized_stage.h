#pragma once
#include <gtest/gtest.h>

#include "core/text/text_table.h"
#include "engine/device/window.h"
#include "engine/input/input.h"
#include "games/table/room/packet_queue.h"
#include "tests/games/zivized/zivized_table.h"

// A Zivized table that hears only what a test tells it. Nothing is drawn, so that hands are over quickly.
struct ZivizedStage : testing::Test {
    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
    void SetUp() override { cGlobalInfos::_g_pacGameChannel.reset(); }
    void TearDown() override {
        TimeContainer::AllClear();
        World::Clear();
        Input::Clear();
        cGlobalInfos::_g_pacGameChannel.reset();
        cGlobalInfos::SetGameCode("C1");
    }
    static void Run(double seconds) {
        for (int frames = static_cast<int>(seconds * 60 + 0.5); frames > 0; --frames)
            World::Frame(1 / 60.0), World::EndFrame();
    }
    // With everybody at his seat.
    void Open(const char* code) {
        World::Clear();
        Object* root = Object::Make("UI Root");
        root->Add<UIRoot>();
        Server::Open(root, code);
        Run(0.05);
        Server::Sit();
        Run(0.05);
    }
};
