#pragma once
#include "app/popup/common/common_popups.h"
#include "core/assets/asset_bundles.h"
#include "core/state/global_infos.h"
#include "core/state/scene_manager.h"
#include "core/text/tables/app.h"
#include "engine/device/device.h"
#include "engine/device/window.h"
#include "engine/input/driver.h"
#include "engine/input/input.h"
#include "net/link/sockets.h"
#include "net/session/socket_process.h"
#include "protocol/main/all.h"
#include "tests/core/core_fixture.h"
#include "tests/net/scripted_server.h"
#include "ui/anim/clips.h"

// Connects the client to a server that sends only what a test says, as if the player were already signed in.
struct SignedIn : FreshDevice {
    ScriptedServer server;
    Driver driver;

    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
    void SetUp() override {
        FreshDevice::SetUp();
        DefineClips();
        LTEXTUI::Reset(0);
        cGlobalInfos::ClearInfos(true);
        cGlobalInfos::SetGameCode("41");
        AddPopupManagers();
        AddSession();
        cSceneManager::Instance();
        World::AddScene("Login", [] {});
        Object::Make("bundles")->Add<AssetBundleManager>();  // opens the login scene
        driver.Run(1);
        ASSERT_TRUE(GameSocket::Connect("127.0.0.1", server.Port()));
        cGlobalInfos::_g_fPingTime = 10'000;  // because this server sends nothing by itself
    }
    void TearDown() override {
        GameSocket::End();
        cGlobalInfos::_g_fPingTime = 10;
        Device::platform = PlatformKind::kDesktop;
        FreshDevice::TearDown();
        Input::Clear();
    }
    // Removes the loading circle as the server would, and waits until the client has received everything that the
    // server sent so far.
    void Answered() {
        struct Ear : Component {
            void OnCreate() override {
                object->KeepAcrossScenes();
                On<R_00_OFF_LOADINGCIRCLE01>(&Ear::Hear);
            }
            void Hear() { heard = true; }
            bool heard = false;
        };
        const Ref<Ear> ear = Object::Make("ear")->Add<Ear>();
        server.Send(R_00_OFF_LOADINGCIRCLE01{});
        EXPECT_TRUE(server.Until([&] { return ear->heard; }));
        ear->object->Destroy();
        driver.Run(0.3);
    }
    // Taps a button, removes the loading circle, and returns the request that the server received.
    template <class Request>
    Request Ask(std::string_view tap) {
        driver.Tap(tap);
        const auto request = server.Await<Request>();
        Answered();
        return request;
    }
};
