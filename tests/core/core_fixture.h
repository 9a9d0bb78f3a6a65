/*
 * Gives each test an empty data folder of its own and removes it afterwards. Restart makes the
 * stores read their data again, which has to follow every change of the folder.
 */
#pragma once
#include <gtest/gtest.h>

#include <filesystem>

#include "core/store/device_key.h"
#include "core/store/device_store.h"
#include "core/store/files.h"
#include "engine/draw/resources.h"
#include "engine/scene/world.h"

// A device on which the client was never started.
class FreshDevice : public testing::Test {
protected:
    void SetUp() override {
        const auto* test = testing::UnitTest::GetInstance()->current_test_info();
        // Process number and test name keep tests that run at the same time out of each other's
        // folders.
        Files::data = std::filesystem::temp_directory_path() /
                      ("parlour_" + std::to_string(getpid()) + "_" + test->test_suite_name() + test->name());
        std::filesystem::remove_all(Files::data);
        std::filesystem::create_directories(Files::data);
        Restart();
        Resources::SetFolder(Resources::Shipped());
    }
    void TearDown() override {
        // The scene's objects go first, while their files still exist.
        World::Clear();
        std::filesystem::remove_all(Files::data);
        Resources::SetFolder(Resources::Shipped());  // for tests without this fixture
    }
    static void Restart() {
        DeviceStore::Reload();
        DeviceKey::Reload();
    }
};
