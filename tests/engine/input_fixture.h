/*
 * Opens one offscreen window per test suite and gives a test helpers that move, press and release
 * a pointer in layout units. Point, Press, Release and Click run a frame after the input they
 * send, so handlers have had their turn when the helper returns. The handlers of an area append
 * words to told, which a test then compares. TearDown clears the world and the input, so that a
 * test starts without the objects of the one before.
 */
#pragma once
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "engine/device/window.h"
#include "engine/input/collider.h"
#include "engine/input/driver.h"
#include "engine/input/input.h"
#include "engine/scene/world.h"
#include "engine/widgets/sprite.h"

// Has a screen in layout units with the origin in its centre, and records what is touched.
struct InputTest : testing::Test {
    Object* root = Object::Make("root");
    std::vector<std::string> told;
    Driver driver{{.rest = 0}};

    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
    void SetUp() override {
        // One world unit is 360 layout units, so {180, 72} in layout units is {0.5, 0.2} in the
        // world.
        root->SetLocalScale({1 / 360.f, 1 / 360.f, 1});
        // The pointer waits at {-360, -324} in layout units, so that an area made near the centre
        // isn't under it from the start.
        Input::MovePointer(Window::ToPixels({-1, -0.9f}));
        Frame();
    }
    void TearDown() override {
        World::Clear();
        Input::Clear();
        // The platform is static, so a test that switched to a phone would otherwise change the
        // tests after it.
        Device::platform = PlatformKind::kDesktop;
    }

    static void Frame(int count = 1) {
        while (count-- > 0) Window::Frame(1.0 / 60);
    }
    static void Point(float x, float y) {
        Input::MovePointer(Window::ToPixels({x / 360, y / 360}));
        Frame();
    }
    static void Press(float x, float y) {
        Point(x, y);
        Input::PressPointer();
        Frame();
    }
    static void Release() {
        Input::ReleasePointer();
        Frame();
    }
    static void Click(float x, float y) {
        Press(x, y);
        Release();
    }

    // Makes an area with a sprite, and records the area's presses, releases and clicks.
    Collider* Area(const std::string& name, Vec2 at = {}, Vec2 size = {100, 100}, Object* parent = nullptr) {
        Object* object = Object::Make(name, parent ? parent : root, at);
        object->Add<Sprite>()->SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
        auto* area = object->Add<Collider>();
        area->SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
        area->onPress = [this, name] { told.push_back(name + " press"); };
        area->onRelease = [this, name] { told.push_back(name + " release"); };
        area->onClick = [this, name] { told.push_back(name + " click"); };
        return area;
    }
    Panel* Layer(int depth, Object* parent = nullptr) {
        auto* panel = Object::Make("panel", parent ? parent : root)->Add<Panel>();
        panel->SetDepth(depth);
        return panel;
    }
    std::string Hit(Vec2 at = {}) {
        const Collider* hit = Collider::Topmost(at * (1 / 360.f));
        return hit ? hit->object->name : "";
    }
};
