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

// A player's account. It lasts until the server ends.
struct Player {
    std::string id, nick, password, sessionKey;
    std::optional<std::string> keyFor;  // the password for which `sessionKey` was made
    int sex = 0;
    int language = 0;  // language of the server's texts for the player: 0 is English, 1 Indonesian
    int64_t money = 250'000;
    int64_t cash = 120;
    std::string photo;
    std::string gameCode = "41";
    int channelLevel = 1;

    struct Room {
        int64_t ante = 0;
        int players = 0, option = 0, number = 0;
        std::string game = {};  // code of the game whose lobby offers the way back to this room; may be empty
    };
    Room room;  // the room to which the main server last sent the player
    struct Choice {
        int players, option;
    };
    std::map<std::string, Choice> choices;  // the player's last choice in each game's lobby, by game code
    Holdings holdings;
    Tournament* tournament = nullptr;  // the tournament that the player has joined for the next table, or null
    bool comesBack = false;            // whether the player is on the way back to `table`
    Circle circle;

    std::shared_ptr<PracticeTable> table;  // the player's latest table, in any game; may be null
    // Whether the player still belongs to `table`, but isn't connected to it.
    bool IsAwaited() const;
    // The tournament that the player joined at the main server and is still in at `table`, or null.
    const Tournament* CurrentTournament() const;
    void LeaveTable();
    // Also leaves another game's table that still waits for the player to come back.
    void EnterLobby(const std::string& game);
};

class MainServer;
class RoomServer;

// The web pages, the main server and the games' room servers, on a thread of their own. Rare events can be wished for
// with a request for `/practice?wish=NAME`.
class PracticeServer {
public:
    struct Options {
        int webPort = 0;  // 0: any free one
        std::filesystem::path data;
        unsigned seed = 0;          // for the tables and the mini games; 0: a new one each time
        double hurry = 1;           // how many times faster than normal the games run; 0: each pause takes 1 ms
        int turnTime = 20'000;      // milliseconds for the player's turn, twice as many at Susun; ignores `hurry`
        bool asksForNames = false;  // whether new players choose a nickname
        bool jackpots = false;      // whether the tables have jackpots, except in tournaments
        int guestChange = 0;        // roughly the number of hands until an opponent is replaced; 0: never
    };
    explicit PracticeServer(Options options);
    ~PracticeServer();

    int WebPort() const { return web_.Port(); }
    std::string WebAddress(const std::string& path = "") const;
    void Run();  // blocks until the program is ended

    void Wish(const std::string& what);
    // Whether this event was wished for. Each wish is granted only once.
    bool Granted(const std::string& what);

    // Read and change the data below only on the server's thread.
    asio::io_context context;
    const Options options;
    const std::filesystem::path& data = options.data;
    std::map<std::string, Player> players;
    // The web pages share one language, because some requests don't say who reads them.
    int language = 0;
    ServiceBook services;
    Tournaments tournaments;
    Player* BySession(const std::string& id, const std::string& key);
    int RoomPort(const std::string& gameCode) const;
    int MainPort() const;
    // The file of a bundle. Empty if `name`, which comes from a request, has any character but capital letters and
    // digits.
    std::filesystem::path Bundle(const std::string& name) const;
    // Changes with the bundle's file, so that clients load a new one.
    int BundleVersion(const std::string& name) const;
    MainServer& Main() { return *main_; }
    // Applies `Options::hurry` to a pause of `ms`.
    std::chrono::microseconds Hurried(int ms) const;

private:
    Web web_;
    std::unique_ptr<MainServer> main_;
    std::map<std::string, std::unique_ptr<RoomServer>> rooms_;
    std::mutex lock_;
    std::set<std::string> wishes_;
    std::thread thread_;
};
