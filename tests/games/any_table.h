/*
 * Brings a signed-in client to a table in a running game scene, connected to a scripted server on
 * the same machine. `SetUp` registers the scenes, so it must come before `SitDown`, which
 * connects, stores the room's details, loads the scene and reports two players. A test then sends
 * its own messages and lets frames pass with `Run`.
 */
#pragma once
#include "core/store/config.h"
#include "core/store/launch_settings.h"
#include "games/scenes.h"
#include "games/table/room/room_link.h"
#include "protocol/room/seats.h"
#include "protocol/room/session.h"
#include "tests/app/signed_in_fixture.h"
#include "tests/games/tell.h"
#include "ui/anim/time_container.h"

// Seats Ana and Budi at a table of any game. The room's server sends only what a test says.
struct AnyTable : SignedIn {
    ScriptedServer room;

    void SetUp() override {
        SignedIn::SetUp();
        AddTableScenes();
        World::AddScene("Lobby", [] {});
    }
    void TearDown() override {
        SubGameSocket::End();
        // The flag is static and would otherwise carry over into the next test.
        SubGameSocket::m_bdisMessage = false;
        TimeContainer::AllClear();
        SignedIn::TearDown();
        ForgetRoom();
    }

    // Game 40 shares the scene of 41.
    static std::string SceneOf(const std::string& game) { return "Game" + (game == "40" ? "41" : game); }
    void SitDown(const std::string& game) {
        // Ends an earlier connection, so a test can sit down again.
        SubGameSocket::End();
        EXPECT_TRUE(SubGameSocket::Connect("127.0.0.1", room.Port()));
        SubGameSocket::m_bdisMessage = SubGameSocket::m_bfaileMsg = false;
        cGlobalInfos::SetGameCode(game);
        ForRoom<R_INTOROOMOK>([](auto info) {
            info.nMAXUSER = RoomFamily() == 38 ? 9 : RoomFamily() == 40 ? 2 : 4;
            info.nRULE1 = 1;
            cGlobalInfos::SetIntoRoomInfo(info);
        });
        Config::setInt(CONFIGIDX::GUIDE_CHECK, 0);  // keeps the guide closed
        World::Load(SceneOf(game));
        Run(0.2);
        ForRoom<R_CHAIRSTATE>([&](auto chairs) {
            for (const int serial : {0, 1}) {
                auto& chair = chairs.lCHAIRS.emplace_back();
                chair.stUSER = {serial, serial ? "Budi" : "Ana"};
                chair.nSTATE = static_cast<int>(USERSTATE::US_PLAY);
            }
            Tell(chairs);
        });
        Run(0.2);
    }
    // Needs a loaded table; the reference is to that table's own handlers.
    static PacketHandlers& Handlers() { return World::First<RoomTable>()->m_evtFuncDic; }
    // Part frames are dropped: 0.2 seconds gives 12 frames.
    static void Run(double seconds) {
        for (int frames = static_cast<int>(seconds * 60); frames > 0; --frames)
            World::Frame(1 / 60.0), World::EndFrame();
    }
};
