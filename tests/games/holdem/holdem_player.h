#pragma once
#include <future>
#include <set>

#include "app/popup/common_popups.h"
#include "core/state/global_infos.h"
#include "core/state/scene_manager.h"
#include "core/store/config.h"
#include "core/text/global_functions.h"
#include "core/text/text_table.h"
#include "engine/device/window.h"
#include "engine/input/driver.h"
#include "engine/input/input.h"
#include "engine/scene/world.h"
#include "games/holdem/bets/bet_manager.h"
#include "games/holdem/bets/buyin_pad.h"
#include "games/holdem/cards/card_manager.h"
#include "games/holdem/flow/game_main.h"
#include "games/holdem/table_scene.h"
#include "net/link/sockets.h"
#include "net/session/socket_process.h"
#include "protocol/main/lobby.h"
#include "server/practice_server.h"
#include "tests/loopback.h"
#include "ui/anim/clips.h"

// The player Ana at the practice server's hold'em table.
class HoldemPlayer {
public:
    explicit HoldemPlayer(PracticeServer& server) : server_(server) {
        UseTestKey();
        DefineClips();
        LTEXTUI::Reset(0);
        Config::setInt(CONFIGIDX::GUIDE_CHECK, 0);  // she knows the rules
        World::AddScene("Lobby", [] {});
        World::AddScene("Game38", [this] {
            BuildHoldemScene();
            Listen();
        });
        cGlobalInfos::ClearInfos(true);
        cGlobalInfos::SetGameCode("38");
        cGlobalInfos::_g_strLoginID = "ana";
        cGlobalInfos::_g_strLoginPassword = "key";
        InServer([&] {
            server_.players["ana"] = {
                .id = "ana", .nick = "ana", .sessionKey = "key", .money = 10'000'000, .gameCode = "38"};
        });
        AddPopupManagers();
        AddSession();
        cSceneManager::LoadLevel("Lobby", 0);
        Until([] { return cSceneManager::loadDone && World::CurrentScene() == "Lobby"; });
        SignIn();
    }
    ~HoldemPlayer() {
        SubGameSocket::End();
        SubGameSocket::m_bdisMessage = SubGameSocket::m_bfaileMsg = false;
        GameSocket::End();
        cGlobalInfos::_g_pacIntoRoomOK_38.reset();
        World::Clear();
        Input::Clear();
        cGlobalInfos::SetGameCode("C1");
    }

    void SignIn() {
        cGlobalInfos::_g_bLogin = false;
        if (!GameSocket::Connect("127.0.0.1", server_.MainPort())) throw std::runtime_error("no main server");
        Until([] { return cGlobalInfos::_g_bLogin; });
    }
    void Join() {
        S_00_REQ_QUICKJOIN01 join;
        join.nANTEMONEY_L = 100;
        join.send();
        Until([] { return AtTable(); });
    }
    // Takes the free chair with real taps.
    void Sit() {
        Until([&] { return driver_.CanTap("btnSit"); });
        Tap("btnSit");
        Until([&] { return driver_.CanTap("OKBtnClick"); });
        Tap("OKBtnClick");
        Until([] { return Player_03::Me() != nullptr; });
    }
    void Tap(std::string_view name) { driver_.Tap(name); }
    static bool AtTable() { return World::CurrentScene() == "Game38" && GameMain_03::Instance; }

    void Frame() {
        constexpr double kLength = 0.03;
        const double hurry = server_.options.hurry > 0 ? server_.options.hurry : 30;
        std::this_thread::sleep_until(last_ + std::chrono::duration<double>(kLength / hurry));
        InServer([] {});
        const auto now = std::chrono::steady_clock::now();
        const double passed = std::chrono::duration<double>(now - std::exchange(last_, now)).count();
        World::Frame(server_.options.hurry > 0 ? passed * hurry : kLength);
        World::EndFrame();
        if (AtTable()) Look();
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
        return fmt::format("step {}, chair {}, {} hands", static_cast<int>(Holdem().gStep), Holdem().nMyPos, hands);
    }
    void InServer(const std::function<void()>& what) {
        std::promise<void> done;
        asio::post(server_.context, [&] {
            what();
            done.set_value();
        });
        done.get_future().wait();
    }
    // What lies on the table and in front of it.
    static int64_t AllMoney() {
        int64_t all = Holdem().l_gamePotMoney;
        for (const auto& seat : Player_03::players)
            if (!seat->bNpc) all += seat->l_Money + seat->l_frontMoney + seat->tempResSumMoney;
        return all;
    }

    // Everything on the table that belongs to the hand, to be read.
    static std::string Picture() {
        const HoldemTable& table = Holdem();
        std::string all = fmt::format("step {} pot {} button {} board", static_cast<int>(table.gStep),
                                      table.l_gamePotMoney, table.nSunPlayer);
        for (const auto& card : CardManager_03::Instance->CenterCardInfo) all += fmt::format(" {}", card->nCardValue);
        for (const auto& seat : Player_03::players) {
            if (seat->bNpc || seat->szID().empty()) continue;
            all += fmt::format("\n{} {}: has {} bet {} won {} plays {} folded {} open {} cards", seat->index,
                               seat->szID(), seat->l_Money, seat->l_frontMoney, seat->tempResSumMoney, seat->bPlaying,
                               seat->bFold, seat->bCardOpen);
            for (const int card : seat->CardValues()) all += fmt::format(" {}", card);
        }
        return all;
    }

    std::string broughtBack;  // the picture after the server told how the hand stands
    bool plays = true;
    int offers = 0;                // to buy in again
    bool won = false;              // a tournament's winner was told
    int hands = 0;                 // that came to their end
    int64_t changed = 0;           // money that was lost or made within a hand
    int wrong = 0;                 // amounts on show at a hand's end that are not the server's
    std::map<int, int64_t> money;  // as the server told it last

private:
    void Listen() {
        total_ = 0;
        for (auto& [id, handler] : GameMain_03::Instance->m_evtFuncDic)
            handler = [this, id = id, then = handler](ByteBuffer& body) {
                ByteBuffer copy = body;
                then(body);
                Count(id);
                won = won || id == static_cast<int>(R_DMWINNER<38>::id);
                if (id == static_cast<int>(R_38_GAMESTATE::id)) broughtBack = Picture();
                if (id == static_cast<int>(R_38_RESULTINFO::id)) {
                    const auto result = Parse<R_38_RESULTINFO>(copy);
                    if (result.nSTEP != GAME_STEP_03::IS_LAST_ANI) return;
                    for (const auto& one : result.lRESULT) money[one.stUSER.nSERIAL] = one.stMONEY;
                }
                if (id != static_cast<int>(R_GAMESTEP<38>::id) || Holdem().gStep != GAME_STEP_03::IS_GAME_END) return;
                ++hands;
                for (const auto& [serial, last] : std::exchange(money, {})) {
                    const Player_03* seat = Player_03::FindBySerial(serial);
                    wrong += !seat || seat->lbMoney->Text() != cGlobalFunctions::GetMoneyString(last);
                }
            };
    }
    // Somebody may bring new money.
    void Count(int id) {
        for (const auto seats : {R_CHAIRMOD<38>::id, R_CHAIRSTATE<38>::id, R_38_BUYIN::id})
            if (id == static_cast<int>(seats)) total_ = 0;
        const int64_t now = Holdem().IsBetween(GAME_STEP_03::IS_BLIND_END, GAME_STEP_03::IS_LAST_ANI) ? AllMoney() : 0;
        if (total_ > 0 && now > 0) changed += std::abs(now - total_);
        total_ = now;
    }
    void Look() {
        const BetManager_03& bar = *BetManager_03::Instance;
        if (!plays || !bar.IsMyTurn()) return;
        const int slot = ++turns_ % 7 == 0 ? BetManager_03::kRaise : BetManager_03::kCall;
        BetManager_03::Instance->BetBtnClick(slot);
    }

    PracticeServer& server_;
    Driver driver_;
    std::chrono::steady_clock::time_point last_ = std::chrono::steady_clock::now();
    int64_t total_ = 0;
    int turns_ = 0;
};
