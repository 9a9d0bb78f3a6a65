/*
 * Lets clients into the game rooms and passes their messages to the tables. `MakeRoomServers`
 * builds one server per game code, and each has its own frame server and its own map from
 * connections to visits. A connection has no visit until its connect info has been accepted, which
 * finds the player's table or makes a new one. Later messages go to that table, and when the
 * connection ends, the table is told so and the visit is removed.
 */
#include "server/rooms/room_server.h"

#include <algorithm>

#include "protocol/room/all.h"
#include "server/practice_server.h"
#include "server/rooms/domino_table.h"
#include "server/rooms/holdem_table.h"
#include "server/rooms/rodave_table.h"
#include "server/rooms/susun_table.h"
#include "server/rooms/zivized_table.h"

namespace {

// The room server for one game: checks who comes in and passes messages to the player's table. `Family` is the number
// of the server whose messages the game uses.
template <int Family, class Table>
class Rooms : public RoomServer {
public:
    explicit Rooms(PracticeServer& server) : server_(server), frames_(server.context) {
        frames_.onConnect = [](Connection& client) { client.Send(R_CONNECTED<Family>{}); };
        frames_.onPacket = [this](Connection& client, int id, ByteBuffer& body) { OnPacket(client, id, body); };
        frames_.onClose = [this](Connection& client) { EndVisit(client); };
    }
    int Port() const override { return frames_.Port(); }

private:
    // Shares ownership of the table, so it stays alive for this connection even after the player
    // has been given another one. That is why `OnPacket` still asks `IsHis` before it passes a
    // message on.
    struct Visit {
        Player* player;
        std::shared_ptr<PracticeTable> table;
    };

    void OnPacket(Connection& client, int id, ByteBuffer& body) {
        if (id == S_PING<Family>::id) return client.Send(R_PING<Family>{});
        if (id == S_CONNECT_INFO<Family>::id) return LetIn(client, Parse<S_CONNECT_INFO<Family>>(body));
        const auto visit = visits_.find(&client);
        if (visit != visits_.end() && visit->second.table->IsHis()) visit->second.table->Receive(id, body);
    }

    void EndVisit(Connection& client) {
        // Taking the visit out of the map first means that a second call for the same connection
        // finds nothing, so `Dropped` runs once per visit.
        if (auto visit = visits_.extract(&client)) visit.mapped().table->Dropped();
    }

    // Closes the player's older connection to this server.
    void EndOtherVisit(const Player* player) {
        const auto other = std::ranges::find(visits_, player, [](const auto& visit) { return visit.second.player; });
        if (other == visits_.end()) return;
        // `EndVisit` removes the map entry and makes `other` invalid, so the connection must be
        // fetched before it.
        Connection& client = *other->first;
        EndVisit(client);
        client.Close();
    }

    static void Refuse(Connection& client, const std::string& why) {
        client.Send(R_CONNECT_ERROR<Family>{.nTYPE = 0, .szERRMSG = why, .nCLOSESEC = 3});
        client.Close();
    }

    void LetIn(Connection& client, const S_CONNECT_INFO<Family>& info) {
        EndVisit(client);  // a player may have come in earlier on the same connection
        Player* player = server_.BySession(info.szID, info.szPWD);
        const std::string closed = "This room is closed.";
        if (!player || server_.Granted("refuse room"))
            return Refuse(client, player ? Translated(*player, closed) : closed);
        EndOtherVisit(player);
        // Clears the mark whatever happens next, so it counts for one attempt.
        const bool comesBack = std::exchange(player->comesBack, false);
        auto table = std::dynamic_pointer_cast<Table>(player->table);
        // A table is kept only if it is of this game's type, still belongs to the player and no
        // tournament is set. Otherwise the player leaves it before a new one is made.
        if (!table || !table->IsHis() || player->tournament) {
            player->LeaveTable();
            // The seat is gone, and the player may not have enough gold for a new one.
            if (comesBack) return Refuse(client, Translated(*player, closed));
            if (player->tournament && player->money < player->tournament->buyIn)
                return Refuse(client, Translated(*player, "You don't have enough gold for the buy-in."));
            player->table = table = std::make_shared<Table>(server_, *player, info);
        }
        client.Send(R_CONNECT_OK<Family>{.nCHLVL = player->channelLevel, .szCHNNAME = "Practice"});
        visits_[&client] = {player, table};
        table->LetIn(client);
    }

    PracticeServer& server_;
    FrameServer frames_;
    std::map<Connection*, Visit> visits_;
};

}  // namespace

std::map<std::string, std::unique_ptr<RoomServer>> MakeRoomServers(PracticeServer& server) {
    std::map<std::string, std::unique_ptr<RoomServer>> all;
    all["36"] = std::make_unique<Rooms<36, SusunTable36>>(server);
    all["37"] = std::make_unique<Rooms<37, DominoTable>>(server);
    all["38"] = std::make_unique<Rooms<38, HoldemRoom>>(server);
    // The game with code 39 speaks with the messages of server 97, so the two numbers differ here.
    all["39"] = std::make_unique<Rooms<97, RodaveTable>>(server);
    all["40"] = std::make_unique<Rooms<40, ZivizedTable<40>>>(server);
    all["41"] = std::make_unique<Rooms<41, ZivizedTable<41>>>(server);
    return all;
}
