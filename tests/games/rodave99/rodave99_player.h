#pragma once
#include <future>

#include "app/popup/common_popups.h"
#include "core/state/global_infos.h"
#include "core/state/scene_manager.h"
#include "core/store/config.h"
#include "core/text/global_functions.h"
#include "core/text/text_table.h"
#include "engine/input/driver.h"
#include "engine/input/input.h"
#include "engine/scene/world.h"
#include "games/rodave99/bets/bet_manager.h"
#include "games/rodave99/bones/card_manager_ui.h"
#include "games/rodave99/flow/game_main.h"
#include "games/rodave99/table_scene.h"
#include "net/link/sockets.h"
#include "net/session/socket_process.h"
#include "protocol/main/lobby.h"
#include "server/practice_server.h"
#include "tests/loopback.h"
#include "ui/anim/clips.h"

// The player Ana at the practice server's Rodave99 table. She bets with real taps, and keeps an eye on chips and bones.
class Rodave99Player {
public:
    explicit Rodave99Player(PracticeServer& server) : server_(server) {
        UseTestKey();
        DefineClips();
        LTEXTUI::Reset(0);
        Config::setInt(CONFIGIDX::GUIDE_CHECK, 0);  // she knows the rules
        World::AddScene("Lobby", [] {});
        World::AddScene("Game39", [this] {
            BuildRodave99Scene();
            Listen();
        });
        cGlobalInfos::ClearInfos(true);
        cGlobalInfos::SetGameCode("39");
        cGlobalInfos::_g_strLoginID = "ana";
        cGlobalInfos::_g_strLoginPassword = "key";
        InServer([&] { server_.players["ana"] = {.id = "ana", .nick = "ana", .sessionKey = "key", .gameCode = "39"}; });
        AddPopupManagers();
        AddSession();
        cSceneManager::LoadLevel("Lobby", 0);
        Until([] { return cSceneManager::loadDone && World::CurrentScene() == "Lobby"; });
        SignIn();
    }
    ~Rodave99Player() {
        SubGameSocket::End();
        SubGameSocket::m_bdisMessage = SubGameSocket::m_bfaileMsg = false;
        GameSocket::End();
        cGlobalInfos::_g_pacIntoRoomOK_97.reset();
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
    void Tap(std::string_view name) {
        Until([&] { return driver_.CanTap(name); });
        driver_.Tap(name);
    }
    static bool AtTable() { return World::CurrentScene() == "Game39" && Rodave99GameMain::Instance; }

    void Frame() {
        constexpr double kLength = 0.03;
        const double hurry = server_.options.hurry > 0 ? server_.options.hurry : 30;
        std::this_thread::sleep_until(last_ + std::chrono::duration<double>(kLength / hurry));
        InServer([] {});
        const auto now = std::chrono::steady_clock::now();
        const double passed = std::chrono::duration<double>(now - std::exchange(last_, now)).count();
        World::Frame(server_.options.hurry > 0 ? passed * hurry : kLength);
        World::EndFrame();
        if (AtTable() && plays) Play();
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
        return fmt::format("step {}, chair {}, {} hands", static_cast<int>(Rodave99().currentStep),
                           Rodave99().nMySerial, hands);
    }
    void InServer(const std::function<void()>& what) {
        std::promise<void> done;
        asio::post(server_.context, [&] {
            what();
            done.set_value();
        });
        done.get_future().wait();
    }
    static int64_t AllMoney() {
        int64_t all = Rodave99()._potMoney;
        for (const auto& seat : PlayerUI::players) all += seat->user.HaveMoney;
        return all;
    }

    bool plays = true;
    int hands = 0;        // that came to their end
    int64_t changed = 0;  // money that was lost or made within a hand
    int wrong = 0;        // amounts on show at a hand's end that are not the server's
    std::string stray;    // where a bone was lost or twice on the table

private:
    void Listen() {
        total_ = 0;
        for (auto& [id, handler] : Rodave99GameMain::Instance->m_evtFuncDic)
            handler = [this, id = id, then = handler](ByteBuffer& body) {
                ByteBuffer copy = body;
                then(body);
                if (id == static_cast<int>(R_39_GAMERESULT::id))
                    for (const auto& one : Parse<R_39_GAMERESULT>(copy).lRESULT)
                        money_[one.stUSER.nSERIAL] = one.stHAVEMONEY.stHAVEMONEY;
                Count();
                if (id != static_cast<int>(R_GAMESTEP<97>::id)) return;
                const auto step = Parse<R_GAMESTEP<97>>(copy);
                if (step.nSTEP == GAME_STEP_RODAVE99::IS_CLEAR && step.nSTART_END == 0) End();
            };
    }
    void Count() {
        using enum GAME_STEP_RODAVE99;
        const int64_t now = Rodave99().IsBetween(IS_BLIND_BETTING, IS_OTHERS_ANI) ? AllMoney() : 0;
        if (Rodave99().IsBetween(IS_BLIND_BETTING, IS_BONE_OPEN)) {
            if (total_ > 0 && now > 0) changed += std::abs(now - total_);
            total_ = now;
            return CountBones();
        }
        total_ = 0;
    }
    void CountBones() {
        std::vector<int> known;
        size_t held = 0;
        for (const auto& seat : PlayerUI::players) {
            held += seat->lHand.size();
            for (const stBONE& bone : seat->user.Handcard)
                if (BoneNumber(bone) < 28) known.push_back(BoneNumber(bone));
        }
        std::ranges::sort(known);
        const auto twice = std::ranges::adjacent_find(known);
        if (twice != known.end() && stray.empty()) stray = fmt::format("bone {} twice, {}", *twice, Where());
        if (held > 28 && stray.empty()) stray = "too many bones, " + Where();
    }
    void End() {
        ++hands;
        for (const auto& [serial, last] : std::exchange(money_, {}))
            if (const PlayerUI* seat = PlayerUI::BySerial(serial)) wrong += seat->user.HaveMoney != last;
    }
    void Play() {
        using enum BTN_IDX_RODAVE99;
        const BetManager& bar = *BetManager::instance;
        const auto tap = [&](BTN_IDX_RODAVE99 idx) {
            const std::string name = "BetBtn" + std::to_string(static_cast<int>(idx));
            return bar.Offers(idx) && driver_.CanTap(name) && (driver_.Tap(name), true);
        };
        if (++turns_ % 7 == 0 && bar.IsRaiseActive() && driver_.CanTap("PotBtnClick0"))
            return driver_.Tap("PotBtnClick0");
        if (!tap(BTN_CALL)) tap(BTN_CHECK);
    }

    PracticeServer& server_;
    Driver driver_;
    std::chrono::steady_clock::time_point last_ = std::chrono::steady_clock::now();
    std::map<int, int64_t> money_;  // as the server told it last
    int64_t total_ = 0;
    int turns_ = 0;
};
