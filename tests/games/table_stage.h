#pragma once
#include <gtest/gtest.h>

#include "engine/device/window.h"
#include "engine/input/driver.h"
#include "engine/input/input.h"
#include "tests/games/tell.h"
#include "ui/anim/time_container.h"

// Runs a table, or single parts of one, without a server.
struct TableStage : testing::Test {
    Object* root = nullptr;
    Driver driver{{.rest = 0}};

    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
    void SetUp() override {
        ForgetRoom();  // another test may have left a room or a lost connection behind
        Clear();
    }
    void TearDown() override {
        TimeContainer::AllClear();
        World::Clear();
        Input::Clear();
        ForgetRoom();
    }
    void Clear() {
        World::Clear();
        root = Object::Make("UI Root");
        root->Add<UIRoot>();
    }
    // Opens a table in place of the one before.
    void OpenTable(const std::function<void(Object*)>& open, const std::function<void()>& sit) {
        Clear();
        open(root);
        Run(0.05);
        sit();
        Run(0.05);
    }
    // Runs frames without painting them, to save time.
    static void Run(double seconds) {
        for (int frames = static_cast<int>(seconds * 60 + 0.5); frames > 0; --frames)
            World::Frame(1 / 60.0), World::EndFrame();
    }
};
