/*
 * Builds the web pages, main server and room servers on one `io_context` and runs it on a
 * background thread. Handlers there work on the players without a lock; wishes have one, so they
 * can also be made from other threads.
 */
#include "server/practice_server.h"

#include <cmath>

#include "server/main/main_server.h"
#include "server/rooms/practice_table.h"
#include "server/rooms/room_server.h"
#include "server/web/web_pages.h"

bool Player::IsAwaited() const { return table && table->IsHis() && !table->IsConnected(); }

const Tournament* Player::CurrentTournament() const { return table ? table->CurrentTournament() : nullptr; }

void Player::LeaveTable() {
    // `table` is cleared before `Leave` runs, and `left` keeps the table alive until the call is
    // over.
    const auto left = std::exchange(table, nullptr);
    if (left && left->IsHis()) left->Leave();
}

void Player::EnterLobby(const std::string& game) {
    gameCode = game;
    if (IsAwaited() && table->Game() != game) LeaveTable();
}

PracticeServer::PracticeServer(Options wanted) : options(std::move(wanted)), web_(context, options.webPort) {
    web_.onRequest = [this](const WebRequest& request) { return AnswerPage(*this, request); };
    main_ = std::make_unique<MainServer>(*this);
    rooms_ = MakeRoomServers(*this);
    // Started last, so that no handler runs before the servers exist.
    thread_ = std::thread([this] { context.run(); });
}

PracticeServer::~PracticeServer() {
    // The thread must end before the members it uses are destroyed. It may already have been
    // joined by `Run`.
    context.stop();
    if (thread_.joinable()) thread_.join();
}

void PracticeServer::Run() { thread_.join(); }

std::string PracticeServer::WebAddress(const std::string& path) const {
    return "http://127.0.0.1:" + std::to_string(WebPort()) + path;
}

void PracticeServer::Wish(const std::string& what) {
    const std::lock_guard hold(lock_);
    wishes_.insert(what);
}

bool PracticeServer::Granted(const std::string& what) {
    const std::lock_guard hold(lock_);
    // Wishes form a set, so the same wish made twice before it is granted counts once.
    return wishes_.erase(what) > 0;
}

Player* PracticeServer::BySession(const std::string& id, const std::string& key) {
    const auto found = players.find(id);
    // An empty key is refused because `sessionKey` is empty until one is made.
    return found != players.end() && !key.empty() && found->second.sessionKey == key ? &found->second : nullptr;
}

std::chrono::microseconds PracticeServer::Hurried(int ms) const {
    // At a `hurry` of 2, 3000 ms become 1,500,000 microseconds. At 0, a pause of 0 stays 0.
    return std::chrono::microseconds(options.hurry > 0 ? std::llround(ms * 1000 / options.hurry)
                                                       : std::min(ms, 1) * 1000);
}

int PracticeServer::MainPort() const { return main_->Port(); }

int PracticeServer::RoomPort(const std::string& gameCode) const {
    const auto found = rooms_.find(gameCode);
    return found == rooms_.end() ? 0 : found->second->Port();
}

std::filesystem::path PracticeServer::Bundle(const std::string& name) const {
    const bool plain = name.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789") == name.npos;
    return plain ? data / "bundle" / (name + ".zip") : "";
}

int PracticeServer::BundleVersion(const std::string& name) const {
    std::error_code missing;
    // With the error code, a file that can't be read gives version 1 instead of an exception.
    const auto made = std::filesystem::last_write_time(Bundle(name), missing);
    if (missing) return 1;
    const auto since = std::chrono::file_clock::to_sys(made).time_since_epoch();
    return static_cast<int>(std::chrono::duration_cast<std::chrono::seconds>(since).count());
}
