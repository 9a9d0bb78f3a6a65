#pragma once
#include <future>

#include "app/popup/common_popups.h"
#include "core/state/scene_manager.h"
#include "core/text/text_table.h"
#include "engine/device/window.h"
#include "engine/input/driver.h"
#include "games/susun/flow/game_main.h"
#include "games/susun/table_scene.h"
#include "games/table/room/packet_queue.h"
#include "net/link/sockets.h"
#include "net/session/socket_process.h"
#include "protocol/main/lobby.h"
#include "server/practice_server.h"
#include "server/rooms/susun_hand.h"
#include "tests/core/core_fixture.h"
#include "tests/loopback.h"
#include "ui/anim/clips.h"

// The player Ana at the practice server's Susun table. She brings her cards into order and confirms, and keeps account
// of what the server said about them and the money.
class SusunPlayer {
public:
    explicit SusunPlayer(PracticeServer& server) : server_(server) {
        UseTestKey();
        DefineClips();
        LTEXTUI::Reset(0);
        World::AddScene("Lobby", [] {});
        World::AddScene("Game36", [this] {
            BuildSusunScene();
            Listen();
        });
        cGlobalInfos::ClearInfos(true);
        cGlobalInfos::SetGameCode("36");
        cGlobalInfos::_g_strLoginID = "ana";
        cGlobalInfos::_g_strLoginPassword = "key";
        InServer([&] { server_.players["ana"] = {.id = "ana", .nick = "ana", .sessionKey = "key", .gameCode = "36"}; });
        AddPopupManagers();
        AddSession();
        cSceneManager::LoadLevel("Lobby", 0);
        Until([] { return cSceneManager::loadDone && World::CurrentScene() == "Lobby"; });
        SignIn();
    }
    ~SusunPlayer() {
        SubGameSocket::End();
        SubGameSocket::m_bdisMessage = SubGameSocket::m_bfaileMsg = false;
        GameSocket::End();
        cGlobalInfos::_g_pacIntoRoomOK_36.reset();
        World::Clear();
        Input::Clear();
    }

    // The server leads back to a table that waits.
    void SignIn() {
        cGlobalInfos::_g_bLogin = false;
        if (!GameSocket::Connect("127.0.0.1", server_.MainPort())) throw std::runtime_error("no main server");
        Until([] { return cGlobalInfos::_g_bLogin; });
    }
    void Join(int ante, int players = 4) {
        S_00_REQ_QUICKJOIN01 join;
        join.nPLAYERCOUNT = players;
        join.nANTEMONEY_L = ante;
        join.send();
        Until([] { return AtTable(); });
    }
    static bool AtTable() { return World::CurrentScene() == "Game36" && GameMain_05::Instance; }

    void Frame() {
        constexpr double kLength = 0.03;
        std::this_thread::sleep_until(last_ + std::chrono::duration<double>(kLength / 30));
        InServer([] {});
        last_ = std::chrono::steady_clock::now();
        World::Frame(kLength);
        World::EndFrame();
        if (AtTable() && plays) Act();
    }
    void Until(const std::function<bool()>& what) {
        const auto until = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        while (!what()) {
            if (std::chrono::steady_clock::now() > until)
                throw std::runtime_error(fmt::format("it never came: {} step {}, {} hands", World::CurrentScene(),
                                                     static_cast<int>(Susun().gStep), hands));
            Frame();
        }
    }
    void InServer(const std::function<void()>& what) {
        std::promise<void> done;
        asio::post(server_.context, [&] {
            what();
            done.set_value();
        });
        done.get_future().wait();
    }

    bool plays = true;
    std::function<void()> onMade = [] {};  // the own cards are in order and about to be confirmed
    int hands = 0, states = 0;             // results, and states of the whole table since it opened
    std::set<int> dealt;                   // the own cards as the server dealt them
    std::vector<int> confirmed;            // and as it had them at last
    std::map<int, int64_t> money;

private:
    template <class Message, class Take>
    void Also(Take take) {
        auto& handler = GameMain_05::Instance->m_evtFuncDic.at(static_cast<int>(Message::id));
        handler = [take, then = handler](ByteBuffer& body) {
            ByteBuffer copy = body;
            take(Parse<Message>(copy));
            then(body);
        };
    }
    void Listen() {
        states = 0;
        Also<R_36_DIVIDE>([this](const auto& deal) {
            dealt.clear();
            for (const auto& share : deal.lUSERS)
                for (const auto& card : share.lCARDS)
                    if (share.stUSER.nSERIAL == Susun().nMySerial) dealt.insert(CardOf(card));
        });
        Also<R_36_CARDINFO>([this](const auto& info) {
            confirmed.clear();
            for (const auto& card : info.lCARD) confirmed.push_back(CardOf(card));
        });
        Also<R_36_GAMESTATE>([this](const auto&) { ++states; });
        Also<R_36_RESULT>([this](const auto& result) {
            ++hands;
            for (const auto& user : result.lUSER) money[user.stUSER.nSERIAL] = user.stHAVEMONEY.stHAVEMONEY;
        });
    }
    // As fast as the cards let her: one exchange after the other.
    void Act() {
        CardManager_05& cards = *CardManager_05::Instance;
        if (!cards.IsArranging() || Susun().recJokbo || Susun()._bAuto || sent_) {
            sent_ = sent_ && cards.IsArranging() && !Susun().recJokbo;
            return;
        }
        const auto own = cards.Own();
        const auto wanted = Arrange(own);
        for (int slot = 0; slot < kSlots; ++slot)
            if (own[slot] != wanted[slot])
                return cards.SwitchCard(slot, static_cast<int>(std::ranges::find(own, wanted[slot]) - own.begin()));
        onMade();
        cards.OnSeletDown();
        sent_ = true;
    }

    PracticeServer& server_;
    std::chrono::steady_clock::time_point last_ = std::chrono::steady_clock::now();
    bool sent_ = false;
};
