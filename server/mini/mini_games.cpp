/*
 * Passes players' arrivals, departures and requests on to the mini games in turn, and keeps the
 * two flags, changed by wishes, that decide how the games are offered.
 */
#include "server/mini/mini_games.h"

MiniGames::MiniGames(PracticeServer& server) : server_(server) {
    games_.push_back(MakeDice(server));
    games_.push_back(MakeSnails(server));
}

R_00_MINIGAMELIST MiniGames::Offer() const {
    if (rest_) return {};
    return {{{"51", 1, 0, 0, 0, maintenance_}, {"52", 1, 0, 0, 0, maintenance_}}};
}

void MiniGames::Join(Connection& client, Player& player) {
    // A player skipped here isn't entered as a guest either, so the games have nobody to send news
    // to.
    if (server_.Granted("mini silence")) return;
    client.Send(Offer());
    for (const auto& game : games_) game->Join(client, player);
}

void MiniGames::Leave(Connection& client) {
    for (const auto& game : games_) game->Leave(client);
}

void MiniGames::Receive(Connection& client, int id, ByteBuffer& body) {
    const bool before[] = {rest_, maintenance_};
    // Opening comes first, so if "mini open" and "mini rest" are both pending, the games end up
    // resting.
    if (server_.Granted("mini open")) rest_ = maintenance_ = false;
    if (server_.Granted("mini rest")) rest_ = true;
    if (server_.Granted("mini maintenance")) maintenance_ = true;
    if (before[0] != rest_ || before[1] != maintenance_) client.Send(Offer());
    for (const auto& game : games_)
        if (game->Receive(client, id, body)) return;
}
