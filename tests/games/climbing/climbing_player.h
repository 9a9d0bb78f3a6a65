#pragma once
#include <future>
#include <set>

#include "app/popup/common_popups.h"
#include "core/state/scene_manager.h"
#include "core/text/text_table.h"
#include "engine/device/window.h"
#include "engine/input/driver.h"
#include "games/climbing/flow/table_main.h"
#include "games/climbing/seats/player.h"
#include "games/table/room/packet_queue.h"
#include "net/link/sockets.h"
#include "net/session/socket_process.h"
#include "protocol/main/lobby.h"
#include "server/practice_server.h"
#include "tests/core/core_fixture.h"
#include "tests/loopback.h"
#include "ui/anim/clips.h"

// The player Ana at the practice server's table of a climbing game. She plays by herself, and keeps account of what the
// server said about the cards and the money. `Game` says which table it is, and finds her plays.
template <class Game>
class ClimbingPlayer {
public:
    ClimbingPlayer(PracticeServer& server, const std::string& game) : server_(server) {
        UseTestKey();
        DefineClips();
        LTEXTUI::Reset(0);
        LTEXTTIENLEN::Reset(0);
        World::AddScene("Lobby", [] {});
        World::AddScene("Game41", [this] {
            Game::BuildScene();
            Listen();
        });
        cGlobalInfos::ClearInfos(true);
        cGlobalInfos::SetGameCode(game);
        cGlobalInfos::_g_strLoginID = "ana";
        cGlobalInfos::_g_strLoginPassword = "key";
        InServer([&] { server_.players["ana"] = {.id = "ana", .nick = "ana", .sessionKey = "key", .gameCode = game}; });
        AddPopupManagers();
        AddSession();
        cSceneManager::LoadLevel("Lobby", 0);
        Until([] { return cSceneManager::loadDone && World::CurrentScene() == "Lobby"; });
        SignIn();
    }
    ~ClimbingPlayer() {
        SubGameSocket::End();
        SubGameSocket::m_bdisMessage = SubGameSocket::m_bfaileMsg = false;
        GameSocket::End();
        cGlobalInfos::_g_pacIntoRoomOK_40.reset();
        cGlobalInfos::_g_pacIntoRoomOK_41.reset();
        World::Clear();
        Input::Clear();
    }

    // The server leads back to a table that waits.
    void SignIn() {
        cGlobalInfos::_g_bLogin = false;
        if (!GameSocket::Connect("127.0.0.1", server_.MainPort())) throw std::runtime_error("no main server");
        Until([] { return cGlobalInfos::_g_bLogin; });
    }
    void Join(int ante, int option) {
        S_00_REQ_QUICKJOIN01 join;
        join.nANTEMONEY_L = ante;
        join.nOPTIONIDX = option;
        join.send();
        Until([] { return AtTable(); });
    }
    static bool AtTable() { return World::CurrentScene() == "Game41" && Game::Main::Instance; }

    // One frame, as long as the tables' time since the last one. Where they don't wait, the client still has to hear
    // from its servers before it takes them for lost.
    void Frame() {
        constexpr double kLength = 0.03;
        const double hurry = server_.options.hurry > 0 ? server_.options.hurry : 30;
        std::this_thread::sleep_until(last_ + std::chrono::duration<double>(kLength / hurry));
        InServer([] {});
        const auto now = std::chrono::steady_clock::now();
        const double passed = std::chrono::duration<double>(now - std::exchange(last_, now)).count();
        World::Frame(server_.options.hurry > 0 ? passed * hurry : kLength);
        World::EndFrame();
        if (AtTable() && plays) Act();
    }
    void Until(const std::function<bool()>& what) {
        const auto until = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        while (!what()) {
            if (std::chrono::steady_clock::now() > until) throw std::runtime_error("it never came: " + Where());
            Frame();
        }
    }
    std::string Where() const {
        if (!AtTable()) return World::CurrentScene();
        const auto& own = CardManager::Instance->hands[0];
        return fmt::format("step {}, {} cards, {} turn, {} hands", static_cast<int>(Table().gStep), own.lHand.size(),
                           own._bIs_Turn ? "own" : "no", hands);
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
    std::set<int> heard;  // the kinds of messages, by their numbers within a server's

    // As the server told them: the own cards, how many each seat holds, and what lies on top of the table.
    struct Cards {
        std::set<int> own;
        std::map<int, size_t> held;
        CardList top;
    };
    Cards cards, found;  // now, and when the table opened
    std::map<int, int64_t> money;

private:
    // Reads along before the table does.
    void Listen() {
        Hear<zivized::R_DIVIDE>([this](const auto& deal) {
            cards.own.clear();
            cards.top.clear();
            for (const auto& share : deal.lUSERS) {
                cards.held[share.stUSER.nSERIAL] = share.lCARDS.size();
                if (share.stUSER.nSERIAL != Table().nMySerial) continue;
                for (const stCARD& card : share.lCARDS) cards.own.insert(CardValue(card));
            }
        });
        states = 0;
        for (auto& [id, handler] : Game::Main::Instance->m_evtFuncDic)
            handler = [this, kind = id % 10'000, then = handler](ByteBuffer& body) {
                heard.insert(kind);
                then(body);
            };
        Hear<zivized::R_GAMESTATE>([this](const auto& state) {
            ++states;
            cards = {};
            for (const auto& seat : state.lUSERSTATE) {
                cards.held[seat.stUSER.nSERIAL] = seat.lCARDS.size();
                if (seat.stUSER.nSERIAL != Table().nMySerial) continue;
                for (const stCARD& card : seat.lCARDS) cards.own.insert(CardValue(card));
            }
            if (!state.lREG.empty())
                for (const stCARD& card : state.lREG.back().lCARDS) cards.top.push_back({card.nNO, card.nTYPE});
            found = cards;
        });
        Hear<zivized::R_CARDREG>([this](const auto& reg) {
            cards.held[reg.stREG.stUSER.nSERIAL] -= reg.stREG.lCARDS.size();
            cards.top.clear();
            for (const stCARD& card : reg.stREG.lCARDS) {
                cards.own.erase(CardValue(card));
                cards.top.push_back({card.nNO, card.nTYPE});
            }
        });
        Hear<R_GAMESTEP>([this](const auto& step) {
            if (GAME_STEP_ZIVIZED{step.nSTEP} == GAME_STEP_ZIVIZED::IS_PATTERN_CLEAR) cards.top.clear();
        });
        Hear<zivized::R_RESULT>([this](const auto& result) {
            ++hands;
            for (const auto& entry : result.lUSER) money[entry.stUSER.nSERIAL] = entry.stHAVEMONEY.stHAVEMONEY;
        });
    }
    template <template <int> class Message, class Take>
    void Hear(Take take) {
        for (const int id : {static_cast<int>(Message<40>::id), static_cast<int>(Message<41>::id)}) {
            auto& handler = Game::Main::Instance->m_evtFuncDic.at(id);
            handler = [take, then = handler](ByteBuffer& body) {
                ByteBuffer copy = body;
                take(ReadFromTable<Message>(copy));
                then(body);
            };
        }
    }

    void Act() {
        CardManager& manager = *CardManager::Instance;
        if (!manager.lChoice.empty()) {
            SendToTable<zivized::S_CHOICE_CARD>([this](auto& choice) { choice.nCHOICE = picks_++ % 5; });
            manager.lChoice.clear();
        }
        if (!manager.hands[0]._bIs_Turn || Table()._bAuto || Table().bReggingCard) return;
        onTurn();
        Game::Pick();
        if (manager.rules.is_Regist(manager.rules.lSelect))
            manager.OnRegCard();
        else
            SendToTable<zivized::S_GAMEPASS>([](auto&) {});
        CardPlayer::At(0)->set_Stage(PSTEP::STOP);
    }

    PracticeServer& server_;
    std::chrono::steady_clock::time_point last_ = std::chrono::steady_clock::now();
    int picks_ = 0;
};
