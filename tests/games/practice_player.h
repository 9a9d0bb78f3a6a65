#pragma once
#include <map>
#include <set>

#include "app/popup/common/common_popups.h"
#include "core/state/global_infos.h"
#include "core/state/scene_manager.h"
#include "core/store/config.h"
#include "core/text/global_functions.h"
#include "core/text/tables/app.h"
#include "engine/device/window.h"
#include "engine/input/driver.h"
#include "engine/input/input.h"
#include "engine/scene/world.h"
#include "games/table/room/room_link.h"
#include "games/table/tournament/rebuy_panel.h"
#include "net/link/sockets.h"
#include "net/session/socket_process.h"
#include "protocol/main/lobby.h"
#include "server/practice_server.h"
#include "tests/games/tell.h"
#include "tests/loopback.h"
#include "ui/anim/clips.h"

// Returns the wish that makes the server cut the connection when the table comes to this step.
template <class Step>
std::string CutAt(Step step) {
    return fmt::format("drop at {}", static_cast<int>(step));
}

// Takes Ana to a table of the practice server. Each game's own class plays her turns.
class PracticePlayer {
public:
    PracticePlayer(PracticeServer& server, const std::string& game, std::string scene, void (*build)(),
                   int64_t money = 250'000)
        : server_(server), scene_(std::move(scene)) {
        UseTestKey();
        DefineClips();
        LTEXTUI::Reset(0);
        Config::setInt(CONFIGIDX::GUIDE_CHECK, 0);  // keeps the guide closed
        World::AddScene("Lobby", [] {});
        World::AddScene(scene_, [this, build] {
            build();
            table_ = World::First<RoomTable>();
            heard_ = Clock::Now();
            ForRoom<R_PING>(
                [this]<class Ping>(const Ping&) { Hear<Ping>([this](const Ping&) { heard_ = Clock::Now(); }); });
            Listen();
            onTable();
        });
        cGlobalInfos::ClearInfos(true);
        cGlobalInfos::SetGameCode(game);
        cGlobalInfos::_g_strLoginID = "ana";
        cGlobalInfos::_g_strLoginPassword = "key";
        InServer([&] {
            server_.players["ana"] = {
                .id = "ana", .nick = "ana", .sessionKey = "key", .money = money, .gameCode = game};
        });
        AddPopupManagers();
        AddSession();
        cSceneManager::LoadLevel("Lobby", 0);
        Until([] { return cSceneManager::loadDone && World::CurrentScene() == "Lobby"; });
        SignIn();
    }
    PracticePlayer(const PracticePlayer&) = delete;
    virtual ~PracticePlayer() {
        SubGameSocket::End();
        SubGameSocket::m_bdisMessage = SubGameSocket::m_bfaileMsg = false;
        GameSocket::End();
        World::Clear();
        Input::Clear();
        ForgetRoom();
    }

    void Wish(const std::string& what) { server_.Wish(what); }
    // Signs in at the main server, which may bring Ana back to her table.
    void SignIn() {
        cGlobalInfos::_g_bLogin = false;
        if (!GameSocket::Connect("127.0.0.1", server_.MainPort())) throw std::runtime_error("no main server");
        Until([] { return cGlobalInfos::_g_bLogin; });
    }
    // `option` is the rule, where the game has several.
    void Join(int ante = 100, int option = 0, int players = 0) {
        S_00_REQ_QUICKJOIN01 join;
        join.nANTEMONEY_L = ante;
        join.nOPTIONIDX = option;
        join.nPLAYERCOUNT = players;
        join.send();
        Until([this] { return AtTable(); });
    }
    // Goes to the lobby as after a lost connection, and signs in again.
    void ComeBack() {
        table_->DisConnectGotoLobby();
        Until([] { return World::CurrentScene() == "Lobby"; });
        SignIn();
    }
    void ComeBackOnceCut() {
        Until([] { return SubGameSocket::m_bdisMessage; });
        ComeBack();
    }
    // Waits until the connection is cut and signs in again, but Ana does not return to her table: she refuses, or sends
    // `instead`.
    template <class Request = S_00_REQ_RECONNECTGAME01>
    void StayAwayOnceCut(Request instead = {}) {
        // The table is hidden from the server during the sign-in, otherwise the client would return to it at once.
        std::shared_ptr<PracticeTable> table;
        Until([&] {
            InServer([&] {
                if (Player& ana = server_.players["ana"]; ana.IsAwaited()) table = std::exchange(ana.table, nullptr);
            });
            return table != nullptr;
        });
        ComeBackOnceCut();
        InServer([&] { server_.players["ana"].table = table; });
        instead.send();
        Until([&] {
            bool left = false;
            InServer([&] { left = !server_.players["ana"].table; });
            return left;
        });
    }
    int64_t Purse() {
        int64_t money = 0;
        InServer([&] { money = server_.players["ana"].money; });
        return money;
    }
    // Buys in again if the tournament is offering it now.
    void BuyAgain() {
        if (AtTable() && Panel_DMBuyIn::GetInstance()->IsOpen()) Panel_DMBuyIn::GetInstance()->OnMoney();
    }
    void PlayTournament() {
        Until([this] {
            BuyAgain();
            return World::CurrentScene() == "Lobby";
        });
    }
    bool AtTable() const { return World::CurrentScene() == scene_ && table_; }

    // Runs one frame, which lasts as long as the time that has passed at the tables. With a `hurry` of 0 it lasts 0.03
    // seconds, and the sleep gives messages time to arrive.
    void Frame() {
        constexpr double kLength = 0.03;
        const double hurry = server_.options.hurry > 0 ? server_.options.hurry : 30;
        std::this_thread::sleep_until(last_ + std::chrono::duration<double>(kLength / hurry));
        InServer([] {});
        const auto now = std::chrono::steady_clock::now();
        const double passed = std::chrono::duration<double>(now - std::exchange(last_, now)).count();
        World::Frame(server_.options.hurry > 0 ? passed * hurry : kLength);
        World::EndFrame();
        AwaitNetwork();
        if (AtTable() && plays) Act();
        onFrame();
        if (std::exchange(counted_, hands) != hands) ended_ = now;
        if (now - ended_ > std::chrono::minutes(10)) throw std::runtime_error("no hand ends: " + Where());
    }
    void Until(const std::function<bool()>& what) {
        const auto until = std::chrono::steady_clock::now() + std::chrono::seconds(90);
        while (!what()) {
            if (std::chrono::steady_clock::now() > until) throw std::runtime_error("it never came: " + Where());
            Frame();
        }
    }
    // Taps these buttons whenever they are there, until Ana sits. One tap may miss, because the seats slide to their
    // places meanwhile.
    void SitDownAgain(std::initializer_list<const char*> buttons, const std::function<bool()>& sits) {
        Until([&] {
            for (const char* button : buttons)
                if (driver_.CanTap(button)) driver_.Tap(button);
            return sits();
        });
    }
    std::string Where() const { return AtTable() ? fmt::format("{}, {} hands", Step(), hands) : World::CurrentScene(); }
    void InServer(const std::function<void()>& what) { OnThreadOf(server_.context, what); }

    // Until the table closes, calls `take` with each message of this type before the table handles it.
    template <class Message>
    void Hear(std::function<void(const Message&)> take) {
        auto& handler = Handlers().at(static_cast<int>(Message::id));
        handler = [take, then = handler](ByteBuffer& body) {
            ByteBuffer copy = body;
            take(Parse<Message>(copy));
            then(body);
        };
    }

    bool plays = true;                      // whether Ana's turns are played for her
    std::function<void()> onTable = [] {};  // called when a table has opened and received nothing yet
    std::function<void()> onTurn = [] {}, onFrame = [] {};
    int hands = 0;   // how often the server has sent the end of a hand
    int states = 0;  // how often the state was sent since the table opened; 0 at hold'em and Rodave99
    // Each player's money by serial, from the latest result or penalty. At hold'em and Rodave99 it is cleared when the
    // hand ends.
    std::map<int, int64_t> money;

protected:
    virtual std::string Step() const = 0;
    virtual void Listen() = 0;
    virtual void Act() = 0;

    PacketHandlers& Handlers() { return table_->m_evtFuncDic; }

    PracticeServer& server_;
    Driver driver_;

private:
    // Gives the network's threads time if the server has not answered a ping for long, so that the client doesn't take
    // it for lost.
    void AwaitNetwork() {
        constexpr double kLong = 8;
        if (AtTable() && Clock::Now() - heard_ > kLong) std::this_thread::sleep_for(std::chrono::milliseconds(100));
    }

    const std::string scene_;
    double heard_ = 0;  // when the table opened, or its server last answered a ping
    Ref<RoomTable> table_;
    std::chrono::steady_clock::time_point last_ = std::chrono::steady_clock::now();
    std::chrono::steady_clock::time_point ended_ = last_;  // when the last hand ended
    int counted_ = 0;
};
