/*
 * Gives a test an offscreen window, the game code "41", a driver and a root object with a
 * `UIRoot`, under which a single part can be hung. The window lasts for the whole suite, while
 * timers, world and input are cleared after each test.
 */
#pragma once
#include <gtest/gtest.h>

#include "core/global_infos.h"
#include "core/text_table.h"
#include "engine/driver.h"
#include "engine/input.h"
#include "engine/window.h"
#include "engine/world.h"
#include "ui/anim/time_container.h"

// For single parts of a Zivized table, without the table around them.
struct ZivizedParts : testing::Test {
    Object* root = nullptr;
    Driver driver{{.rest = 0}};

    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
    void SetUp() override {
        LTEXTTIENLEN::Reset(0);
        cGlobalInfos::SetGameCode("41");
        root = Object::Make("UI Root");
        root->Add<UIRoot>();
    }
    void TearDown() override {
        TimeContainer::AllClear();
        World::Clear();
        Input::Clear();
    }
};
