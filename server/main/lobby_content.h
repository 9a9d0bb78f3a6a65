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
R_00_REF_GAMEPLAYSET01 PlaySettings(const Player& player);
R_00_REF_CHANNELLEVEL01 Channels(const Player& player);
R_00_REF_CHLVCCUINFO01 ChannelCrowds();
R_00_REF_ANTECCUDATA01 QuickEntries(const Player& player);
R_00_REF_LOBBYUSERLIST01 LobbyCrowd();
// The ante of the room that a player gets: what he asks for, or where he said "any" or can't pay it the best that he
// can.
int64_t SuitableAnte(const Player& player, int64_t wanted);
List<st00_ROOM01> Rooms(const Player& player);
