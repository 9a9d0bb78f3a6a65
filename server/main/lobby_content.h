#pragma once
#include "protocol/main/lobby.h"
#include "protocol/main/main_screen.h"
#include "protocol/main/rooms.h"
#include "protocol/main/shop.h"
#include "server/practice_server.h"

// What there is to see in the practice world.
R_00_REF_MAINMYINFO01 OwnInfo(const Player& player);
R_00_REF_LOBBYMYINFO01 LobbyOwnInfo(const Player& player);
R_00_REF_MYFEEINFO01 SavedGold(const Player& player);
R_00_REF_MAINGAMELIST01 GameButtons();
List<st00_OTHERGAMES01> OtherApps(const Player& player);
// What he chose last in the lobby. For a new room, where he chose none, what is usual in the game.
R_00_REF_GAMEPLAYSET01 PlaySettings(const Player& player, bool forNewRoom = false);
R_00_REF_CHANNELLEVEL01 Channels(const Player& player);
R_00_REF_CHLVCCUINFO01 ChannelCrowds();
R_00_REF_ANTECCUDATA01 QuickEntries(const Player& player);
R_00_REF_LOBBYUSERLIST01 LobbyCrowd();
// One of them; without a name where nobody is called so.
st00_LOBBYUSER01 Opponent(const std::string& nick);
List<st00_ROOM01> Rooms(const Player& player);

constexpr int kNewRoom = 115;  // the first that stands in no list
struct Guest {
    const char* nick;
    int sex, level;
};
// Who sits in a room, in the list as at its table.
const Guest& GuestAt(int room, int place);

// What a player must own to play for an ante.
constexpr int64_t NeededFor(int64_t ante) { return 20 * ante; }
// For one who plays for any: the highest that he can pay.
int64_t BestAnte(const Player& player);
// One that suits his wishes and has a free seat, or a new one.
int FittingRoom(const Player& player, const Player::Room& wanted);
