#pragma once
#include "protocol/main/lobby.h"
#include "protocol/main/main_screen.h"
#include "protocol/main/rooms.h"
#include "protocol/main/shop.h"
#include "server/practice_server.h"

// The contents of the practice server's main screen and lobbies.
R_00_REF_MAINMYINFO01 OwnInfo(const Player& player);
R_00_REF_LOBBYMYINFO01 LobbyOwnInfo(const Player& player);
R_00_REF_MYFEEINFO01 SavedGold(const Player& player);
R_00_REF_MAINGAMELIST01 GameButtons();
List<st00_OTHERGAMES01> OtherApps(const Player& player);
// Returns the antes, rules and numbers of players to choose from in the player's game. A new room can't have "All", so
// another entry is selected.
R_00_REF_GAMEPLAYSET01 PlaySettings(const Player& player, bool forNewRoom = false);
R_00_REF_CHANNELLEVEL01 Channels(const Player& player);
R_00_REF_CHLVCCUINFO01 ChannelCrowds();
R_00_REF_ANTECCUDATA01 QuickEntries(const Player& player);
R_00_REF_LOBBYUSERLIST01 LobbyCrowd();
// The practice opponent called `nick`; an empty record if there is none.
st00_LOBBYUSER01 Opponent(const std::string& nick);
List<st00_ROOM01> Rooms(const Player& player);

constexpr int kNewRoom = 115;  // number of a new room, the first after those in the list
struct Guest {
    const char* nick;
    int sex, level;
};
// The practice opponent at this place of a room.
const Guest& GuestAt(int room, int place);

// Returns the money that a player needs for a room with this ante.
constexpr int64_t NeededFor(int64_t ante) { return 20 * ante; }
// The highest ante of the player's channel for which the player has enough money, or else the lowest one.
int64_t BestAnte(const Player& player);
// Number of a room that matches `wanted` and has a free seat, or of a new room.
int FittingRoom(const Player& player, const Player::Room& wanted);
