#pragma once
#include <asio/io_context.hpp>
#include <asio/steady_timer.hpp>
#include <chrono>
#include <filesystem>
#include <memory>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <thread>

#include "server/connection.h"
#include "server/main/circle.h"
#include "server/main/holdings.h"
#include "server/main/service_desk.h"
#include "server/main/tournaments.h"
#include "server/web/web.h"

class PracticeTable;

// Who plays here. Nothing is kept beyond this run: any name and password may come in.
struct Player {
    std::string id, nick, password, sessionKey;
    std::optional<std::string> keyFor;  // the password with which he got his key
    int sex = 0;
    int language = 0;  // that he reads: 1 is Indonesian
    int64_t money = 250'000;
    int64_t cash = 120;
    std::string photo;
    std::string gameCode = "41";
    int channelLevel = 1;

    struct Room {
        int64_t ante = 0;
        int players = 0, option = 0, number = 0;
        std::string game = {};  // in whose lobby he can go back to it
    };
    Room room;  // where the main server led him last
    struct Choice {
        int players, option;
    };
    std::map<std::string, Choice> choices;  // that he made last in the lobby of each game
    Holdings holdings;
    Tournament* tournament = nullptr;  // that his next table plays for
    bool comesBack = false;            // to the table that he has, and to no other
    Circle circle;

    std::shared_ptr<PracticeTable> table;  // the last where he played, whatever the game
    // He lost the connection there, and has his place still.
    bool IsAwaited() const;
    // The cup in which he still has a part there; none otherwise.
    const Tournament* CurrentTournament() const;
    // With what he still has there.
    void LeaveTable();
    // He gives up a place that waits for him in another game.
    void EnterLobby(const std::string& game);
};

class MainServer;
class RoomServer;

// Everything that the client talks to, on this machine: the web pages, the main server and the games' room servers.
// It runs on a thread of its own. Whatever is rare happens once when it is wished for: `/practice?wish=NAME`.
class PracticeServer {
public:
    struct Options {
        int webPort = 0;  // 0: any free one
        std::filesystem::path data;
        unsigned seed = 0;      // of what the tables deal; 0: another one each time
        double hurry = 1;       // how many times faster than a person's clock the tables play; 0: a moment each time
        int turnTime = 20'000;  // milliseconds that a player has, whatever the hurry
        bool asksForNames = false;  // of new players, who are called by their account otherwise
        bool jackpots = false;      // at every table, except in a tournament
        int guestChange = 0;        // hands between two changes of guests at a table, on average; 0: all guests stay
    };
    explicit PracticeServer(Options options);
    ~PracticeServer();

    int WebPort() const { return web_.Port(); }
    std::string WebAddress(const std::string& path = "") const;
    void Run();  // until the program is ended

    void Wish(const std::string& what);
    // Whether it was wished for; grants it once.
    bool Granted(const std::string& what);

    // For the parts of this server, on its thread.
    asio::io_context context;
    const Options options;
    const std::filesystem::path& data = options.data;
    std::map<std::string, Player> players;
    int language = 0;  // of who signed in last: a page is not told who reads it
    ServiceBook services;
    Tournaments tournaments;
    Player* BySession(const std::string& id, const std::string& key);
    int RoomPort(const std::string& gameCode) const;
    int MainPort() const;
    // The bundle of a game; empty where a name could be anything else.
    std::filesystem::path Bundle(const std::string& name) const;
    // Another one whenever it was made anew, so that no client keeps old pictures.
    int BundleVersion(const std::string& name) const;
    MainServer& Main() { return *main_; }
    // A wait of the tables.
    std::chrono::microseconds Hurried(int ms) const;

private:
    Web web_;
    std::unique_ptr<MainServer> main_;
    std::map<std::string, std::unique_ptr<RoomServer>> rooms_;
    std::mutex lock_;
    std::set<std::string> wishes_;
    std::thread thread_;
};
