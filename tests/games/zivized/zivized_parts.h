/*
 * Gives tests of single table parts an empty scene with a UI root, an offscreen window and a
 * driver for input; tests add the parts they need below root.
 */
#pragma once
#include <gtest/gtest.h>

#include "core/state/global_infos.h"
#include "core/text/tables/zivized.h"
#include "engine/device/window.h"
#include "engine/input/driver.h"
#include "engine/input/input.h"
#include "engine/scene/world.h"
#include "ui/anim/time_container.h"

// For single parts of a Zivized table, without the table around them.
struct ZivizedParts : testing::Test {
    Object* root = nullptr;
    Driver driver{{.rest = 0}};

    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
    void SetUp() override {
        // Text tables, game code and channel are static, so each test starts by setting them to
        // known values.
        LTEXTTIENLEN::Reset(0);
        cGlobalInfos::SetGameCode("41");
        cGlobalInfos::_g_pacGameChannel.reset();
        root = Object::Make("UI Root");
        root->Add<UIRoot>();
    }
    void TearDown() override {
        TimeContainer::AllClear();
        World::Clear();
        Input::Clear();
    }
};
