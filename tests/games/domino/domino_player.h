#pragma once
#include <future>
#include <set>

#include "app/popup/common_popups.h"
#include "core/state/global_infos.h"
#include "core/state/scene_manager.h"
#include "core/text/text_table.h"
#include "engine/device/window.h"
#include "engine/input/driver.h"
#include "engine/input/input.h"
#include "games/domino/flow/game_main.h"
#include "games/domino/hand/card_manager.h"
#include "games/domino/table_scene.h"
#include "games/domino/ui/choice.h"
#include "games/table/room/room_link.h"
#include "net/link/sockets.h"
#include "net/session/socket_process.h"
#include "protocol/main/lobby.h"
#include "server/practice_server.h"
#include "tests/core/core_fixture.h"
#include "tests/loopback.h"
#include "ui/anim/clips.h"

// The player Ana at the practice server's domino table. She plays by herself, and keeps account of what the server said
// about the bones and the money.
class DominoPlayer {
public:
    explicit DominoPlayer(PracticeServer& server) : server_(server) {
        UseTestKey();
        DefineClips();
        LTEXTUI::Reset(0);
        World::AddScene("Lobby", [] {});
        World::AddScene("Game37", [this] {
            BuildDominoScene();
            Listen();
        });
        cGlobalInfos::ClearInfos(true);
        cGlobalInfos::SetGameCode("37");
        cGlobalInfos::_g_strLoginID = "ana";
        cGlobalInfos::_g_strLoginPassword = "key";
        InServer([&] { server_.players["ana"] = {.id = "ana", .nick = "ana", .sessionKey = "key", .gameCode = "37"}; });
        AddPopupManagers();
        AddSession();
        cSceneManager::LoadLevel("Lobby", 0);
        Until([] { return cSceneManager::loadDone && World::CurrentScene() == "Lobby"; });
        SignIn();
    }
    ~DominoPlayer() {
        SubGameSocket::End();
        SubGameSocket::m_bdisMessage = SubGameSocket::m_bfaileMsg = false;
        GameSocket::End();
        cGlobalInfos::_g_pacIntoRoomOK_37.reset();
        World::Clear();
        Input::Clear();
    }

    // The server leads back to a table that waits.
    void SignIn() {
        cGlobalInfos::_g_bLogin = false;
        if (!GameSocket::Connect("127.0.0.1", server_.MainPort())) throw std::runtime_error("no main server");
        Until([] { return cGlobalInfos::_g_bLogin; });
    }
    void Join(int players, emRULE_37 rule) {
        S_00_REQ_QUICKJOIN01 join;
        join.nANTEMONEY_L = 100;
        join.nOPTIONIDX = static_cast<int>(rule);
        join.nPLAYERCOUNT = players;
        join.send();
        Until([] { return AtTable(); });
    }
    static bool AtTable() { return World::CurrentScene() == "Game37" && GameMain_37::Instance; }

    // The client still has to hear from its servers before it takes them for lost.
    void Frame() {
        constexpr double kLength = 0.03, kHurry = 30;
        std::this_thread::sleep_until(last_ + std::chrono::duration<double>(kLength / kHurry));
        InServer([] {});
        last_ = std::chrono::steady_clock::now();
        World::Frame(kLength);
        World::EndFrame();
        if (AtTable() && plays) Act();
    }
    void Until(const std::function<bool()>& what) {
        const auto until = std::chrono::steady_clock::now() + std::chrono::seconds(90);
        while (!what()) {
            if (std::chrono::steady_clock::now() > until) throw std::runtime_error("it never came: " + Where());
            Frame();
        }
    }
    std::string Where() const {
        if (!AtTable()) return World::CurrentScene();
        return fmt::format("step {}, {} bones, {} turn, {} hands", static_cast<int>(Bones().gStep),
                           CardManager_37::Instance->hands[0].size(), Bones().m_bMyTurn ? "own" : "no", hands);
    }
    // On the server's own thread.
    void InServer(const std::function<void()>& what) {
        std::promise<void> done;
        asio::post(server_.context, [&] {
            what();
            done.set_value();
        });
        done.get_future().wait();
    }

    bool plays = true;  // the own turns
    std::function<void()> onTurn = [] {};
    int hands = 0;        // that came to a result
    int states = 0;       // of the whole table, since it opened
    std::set<int> heard;  // the messages by their ids

    // As the server told them: the own bones, how many each seat holds, and the chain.
    struct Held {
        std::set<int> own;
        std::map<int, size_t> held;
        std::vector<int> chain;
    };
    Held bones, found;  // now, and when the table opened
    std::map<int, int64_t> money;

private:
    // Reads along before the table does.
    void Listen() {
        states = 0;
        for (auto& [id, handler] : GameMain_37::Instance->m_evtFuncDic)
            handler = [this, id = id, then = handler](ByteBuffer& body) {
                heard.insert(id);
                then(body);
            };
        const auto take = [this](int serial, const List<st37_BONE>& some) {
            bones.held[serial] += some.size();
            if (serial != Bones().nMySerial) return;
            for (const st37_BONE& bone : some) bones.own.insert(bone.nIDX);
        };
        Hear<R_37_DIVIDE>([=, this](const auto& deal) {
            bones = {};
            for (const auto& share : deal.lUSERS) take(share.stUSER.nSERIAL, share.lBONES);
        });
        Hear<R_37_GETBONEFROMDECK>([=](const auto& drawn) { take(drawn.stUSER.nSERIAL, drawn.lBONES); });
        Hear<R_37_GAMESTATE>([=, this](const auto& state) {
            ++states;
            bones = {};
            for (const auto& user : state.lUSERSTATE) take(user.stUSER.nSERIAL, user.lBONES);
            for (const auto& bone : state.stREG_BONE_INFO.lREG_BONES) bones.chain.push_back(bone.nIDX);
            found = bones;
        });
        Hear<R_37_BONEREG>([this](const auto& reg) {
            --bones.held[reg.stREG.stUSER.nSERIAL];
            bones.own.erase(reg.stREG.stREG_BONE.nIDX);
            bones.chain.push_back(reg.stREG.stREG_BONE.nIDX);
        });
        Hear<R_37_BONEREGERROR>([this](const auto&) { sent_ = false; });
        Hear<R_37_PASSPANALTY>([this](const auto& penalty) {
            money[penalty.stGET.nSERIAL] = penalty.stGET_HAVEMONEY.stHAVEMONEY;
            money[penalty.stLOST.nSERIAL] = penalty.stLOSE_HAVEMONEY.stHAVEMONEY;
        });
        Hear<R_37_RESULT>([this](const auto& result) {
            ++hands;
            for (const auto& entry : result.lUSER) money[entry.stUSER.nSERIAL] = entry.stHAVEMONEY.stHAVEMONEY;
        });
    }
    template <class Message, class Take>
    void Hear(Take take) {
        auto& handler = GameMain_37::Instance->m_evtFuncDic.at(static_cast<int>(Message::id));
        handler = [take, then = handler](ByteBuffer& body) {
            ByteBuffer copy = body;
            take(Parse<Message>(copy));
            then(body);
        };
    }

    // Taps a bone that is lit, and then one of the sides of the board.
    void Act() {
        if (Bones().gStep == GAME_STEP_37::IS_CHOICE_CARD && !Bones().m_bMyTurn) {
            S_37_CHOICE_BONE pick;
            pick.nCHOICE = picks_++ / 20 % 7;
            pick.send();
        }
        if (!Bones().m_bMyTurn) sent_ = false;
        if (!Bones().m_bMyTurn || !Bones().m_bRaycastStep || Bones()._bAuto || sent_) return;
        for (const auto& bone : CardManager_37::Instance->hands[0]) {
            if (!bone->IsMarked()) continue;
            onTurn();
            sent_ = true;
            bone->touch->onClick();
            BoneCenterArray_37::Instance->onTap({++picks_ % 2 ? 400.f : -400.f, 0});
            return;
        }
    }

    PracticeServer& server_;
    std::chrono::steady_clock::time_point last_ = std::chrono::steady_clock::now();
    int picks_ = 0;
    bool sent_ = false;
};
