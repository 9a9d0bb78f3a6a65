/*
 * Gives popup tests a scene in an offscreen window, with a `driver` that taps and lets time pass.
 * `SetUp` registers the scenes and then loads the login scene.
 */
#pragma once
#include "app/popup/common/common_popups.h"
#include "app/popup/popup_manager.h"
#include "core/text/tables/app.h"
#include "engine/device/window.h"
#include "engine/input/driver.h"
#include "engine/input/input.h"
#include "tests/core/core_fixture.h"
#include "ui/anim/clips.h"

// Builds scenes with the windows that every scene has. A test can add more in BuildScene.
class PopupStage : public FreshDevice {
protected:
    // Belongs to the scene loaded last, since the function below replaces it on every load.
    Object* root = nullptr;
    Driver driver{{.rest = 0}};

    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
    void SetUp() override {
        FreshDevice::SetUp();
        DefineClips();
        LTEXTUI::Reset(0);
        AddPopupManagers();
        for (const char* name : {"Login", "Main", "Lobby", "Game41"})
            World::AddScene(name, [this] {
                root = Object::Make("UI Root");
                root->Add<UIRoot>();
                AddCommonPopups(root);
                BuildScene();
            });
        Load("Login");
    }
    void TearDown() override {
        FreshDevice::TearDown();
        // Keeps a pressed key or pointer from reaching the next test.
        Input::Clear();
    }
    virtual void BuildScene() {}
    void Load(const std::string& scene) {
        World::Load(scene);
        driver.Frames(1);
    }
    template <class T>
    T* Add(const char* name) {
        return Object::Make(name, root)->Add<T>();
    }
};
