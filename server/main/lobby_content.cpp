/*
 * Builds what the main screen and the lobbies show, from the constant tables below and the
 * player's state, and stores nothing itself. Antes() turns the player's channel into four stakes,
 * which the settings, quick entries, room list and BestAnte() share. Rooms() draws its rules from
 * PlaySettings() and its guests from GuestAt(), and FittingRoom() searches its result. That works
 * because Rooms() repeats the same list for the same channel, game and settings. The player's
 * channelLevel must be 1 to 4.
 */
#include "server/main/lobby_content.h"

#include <algorithm>
#include <array>
#include <random>

#include "core/state/global_infos.h"
#include "core/store/launch_settings.h"
#include "core/text/global_functions.h"
#include "server/main/words.h"
#include "server/web/service_pages.h"

namespace {

// Nick, sex and level. The order matters: the first six become a new player's friends, and
// GuestAt() seats guests by their position here.
constexpr Guest kGuests[] = {{"Ayu", 1, 12},   {"Budi", 0, 31}, {"Citra", 1, 8},  {"Dewa", 0, 44},  {"Eka", 1, 3},
                             {"Fajar", 0, 17}, {"Gita", 1, 25}, {"Hendra", 0, 9}, {"Intan", 1, 52}, {"Joko", 0, 5}};

// With kNewRoom at 115, the list has the 14 rooms 101 to 114.
constexpr int kFirstRoom = 101;

struct Channel {
    const char* name;
    int64_t firstAnte;
};
// Position plus one is the channel's level. The antes are silver, so the first channel starts at 1
// gold.
constexpr Channel kChannels[] = {{"Free", 100}, {"Amateur", 1'000}, {"Pro", 10'000}, {"VIP", 100'000}};

std::array<int64_t, 4> Antes(const Player& player) {
    // The index isn't checked, so a level outside 1 to 4 would read past the table. Level 2 gives
    // 1'000, 2'000, 5'000 and 10'000; BestAnte() and QuickEntries() need this ascending order.
    const int64_t first = kChannels[player.channelLevel - 1].firstAnte;
    return {first, first * 2, first * 5, first * 10};
}

int Seats(const std::string& gameCode) {
    if (gameCode == "38") return 9;
    if (gameCode == "39") return 5;
    // The condition takes in both sides of `||`: two seats for "40", and for "41" while
    // tienlenSolo is set. Other codes get four.
    return gameCode == "40" || (gameCode == "41" && LaunchSettings::tienlenSolo) ? 2 : 4;
}

st00_ROOMUSER01 RoomUser(const Guest& guest) {
    return {.szNICK = guest.nick, .nSEX = guest.sex, .stPHOTO = {PhotoOf(guest.nick), 1}};
}

// Silver to whole gold: 1'000 becomes "10G".
std::string AnteName(int64_t ante) { return std::to_string(ante / 100) + "G"; }

}  // namespace

R_00_REF_MAINMYINFO01 OwnInfo(const Player& player) {
    const st00_INT64 money = player.money, cash = player.cash;
    return {.szID = player.id,
            .szNICK = player.nick,
            .nSEX = player.sex,
            .stPHOTO = {player.photo, 1},
            .nMYMONEY_H = money.nHI,
            .nMYMONEY_L = money.nLO,
            .nMYCASH_H = cash.nHI,
            .nMYCASH_L = cash.nLO,
            .szUSERIP = "127.0.0.1",
            .stMYLEVEL = {player.holdings.Level(), player.holdings.LevelPercent()}};
}

R_00_REF_LOBBYMYINFO01 LobbyOwnInfo(const Player& player) {
    // Taken from OwnInfo() so that lobby and main screen show the same values. The list below is
    // positional and must follow the order of the reply's fields.
    const auto own = OwnInfo(player);
    return {own.szNICK,     own.nSEX,      own.stPHOTO,   own.nMYMONEY_H,
            own.nMYMONEY_L, own.nMYCASH_H, own.nMYCASH_L, own.stMYLEVEL};
}

R_00_REF_MYFEEINFO01 SavedGold(const Player& player) {
    const st00_INT64 saved = player.holdings.piggy, most = Holdings::kFullPiggy;
    const auto button = player.holdings.piggy > 0 ? BTNSTATE::ENABLE : BTNSTATE::DISABLE;
    return {saved.nHI, saved.nLO, most.nHI, most.nLO, button};
}

R_00_REF_MAINGAMELIST01 GameButtons() {
    R_00_REF_MAINGAMELIST01 list;
    // The last value is true only for "41", the one code here whose second character is '1'.
    for (const char* code : {"41", "40", "38", "37", "36", "39"})
        list.lGAMELIST.push_back({code, BTNSTATE::ENABLE, 0, code[1] == '1'});
    return list;
}

List<st00_OTHERGAMES01> OtherApps(const Player& player) {
    const List<st00_OTHERGAMES01> apps{{"Domino", "37", "O", "", "", "", "28 tiles and three friends."},
                                       {"Rodave99", "39", "O", "", "", "", "Two pairs, nerves of steel."},
                                       {"Chess", "70", "C", "", "", "", "Coming soon: we're still carving the board."}};
    return Translated(player, apps, &st00_OTHERGAMES01::szINTRODUCTION);
}

// Works in three steps whose order matters: general lists, replacements for games "37" and "39",
// and last the player's earlier choices, which must be marked in the final lists.
R_00_REF_GAMEPLAYSET01 PlaySettings(const Player& player, bool forNewRoom) {
    R_00_REF_GAMEPLAYSET01 set{.nUSEFILTER_PLAYER = 1, .nUSEFILTER_ANTE = 1, .nUSEFILTER_OPTION = 1};
    const int seats = Seats(player.gameCode);
    const auto say = [&](const char* english) { return Translated(player, english); };
    const auto all = say("All");
    set.lPLAYERLIST = {{all, 0, 0, 0}, {std::to_string(seats), seats, 1, 0}};
    set.lANTELIST = {{all, 0, 0, 0, 0}};
    for (const int64_t ante : Antes(player)) {
        const st00_INT64 money = ante;
        // The size is read before the entry is added. It is 1 while only "All" is there, so the
        // lowest ante is the one selected.
        set.lANTELIST.push_back({AnteName(ante), money.nHI, money.nLO, set.lANTELIST.size() == 1, 0});
    }
    set.lOPTIONLIST = {{all, 0, 0, 0}, {say("Basic"), 1, 1, 0}, {say("Mission"), 2, 0, 1}};
    if (player.gameCode == "37") {
        set.lPLAYERLIST = {{all, 0, 0, 0}, {"2", 2, 0, 0}, {"3", 3, 0, 0}, {"4", 4, 1, 0}};
        set.lOPTIONLIST = {{all, 0, 0, 0},
                           {say("Draw"), 1, 1, 0},
                           {say("Block"), 2, 0, 0},
                           {say("Mission"), 3, 0, 1},
                           {say("Penalty"), 4, 0, 0}};
    }
    if (player.gameCode == "39") {
        set.lPLAYERLIST = {{all, 0, 0, 0}, {"5", 5, 1, 0}, {"7", 7, 0, 0}};
        set.lOPTIONLIST = {{all, 0, 0, 0}, {say("Special"), 1, 1, 0}, {"Normal", 2, 0, 0}};
    }
    if (const auto chosen = player.choices.find(player.gameCode); chosen != player.choices.end()) {
        const auto [players, option] = chosen->second;
        // 0 stands for "All", which a new room can't take, so the default selection stays there.
        // With 2 players and option 0 chosen in game "37", the lobby selects "2" and "All", a new
        // room "2" and "Draw".
        if (players || !forNewRoom)
            for (auto& one : set.lPLAYERLIST) one.nCURRENTSET = one.nCOUNT == players;
        if (option || !forNewRoom)
            for (auto& one : set.lOPTIONLIST) one.nCURRENTSET = one.nOPTIONIDX == option;
    }
    return set;
}

R_00_REF_CHANNELLEVEL01 Channels(const Player& player) {
    R_00_REF_CHANNELLEVEL01 list;
    for (const Channel& channel : kChannels) {
        // Numbers the channels from 1 by their position, which is how Antes() looks them up.
        const int level = static_cast<int>(list.lCHLVLIST.size()) + 1;
        list.lCHLVLIST.push_back({level, Translated(player, channel.name), level == player.channelLevel});
    }
    return list;
}

R_00_REF_CHLVCCUINFO01 ChannelCrowds() {
    // Each entry has the level, a percentage, a capacity and a crowd, and they have to agree: 80
    // percent of 500 is 400.
    return {{{1, 80, 500, 400}, {2, 55, 500, 275}, {3, 30, 500, 150}, {4, 10, 500, 50}}};
}

R_00_REF_ANTECCUDATA01 QuickEntries(const Player& player) {
    R_00_REF_ANTECCUDATA01 list;
    int crowd = 15;
    const auto antes = Antes(player);
    // Goes from the highest ante to the lowest while the crowd grows by 20. On level 1 that is
    // 1'000 with 15, 500 with 35, 200 with 55 and 100 with 75.
    for (auto ante = antes.rbegin(); ante != antes.rend(); ++ante, crowd += 20) {
        const st00_INT64 money = *ante;
        list.lANTECCULIST.push_back({money.nHI, money.nLO, crowd});
    }
    return list;
}

int64_t BestAnte(const Player& player) {
    const auto antes = Antes(player);
    // Searches from the top, so the first hit is the highest affordable ante. On level 1, 12'000
    // silver is short of the 20'000 needed for 1'000 but covers the 10'000 for 500. If nothing
    // fits, the lowest ante is returned although the player can't afford it.
    const auto best = std::ranges::find_if(antes.rbegin(), antes.rend(),
                                           [&](int64_t ante) { return NeededFor(ante) <= player.money; });
    return best == antes.rend() ? antes.front() : *best;
}

R_00_REF_LOBBYUSERLIST01 LobbyCrowd() {
    R_00_REF_LOBBYUSERLIST01 list;
    for (const Guest& guest : kGuests)
        list.lUSERLIST.push_back({guest.nick, guest.sex, {PhotoOf(guest.nick), 1}, guest.level});
    return list;
}

st00_LOBBYUSER01 Opponent(const std::string& nick) {
    const auto crowd = LobbyCrowd().lUSERLIST;
    const auto found = std::ranges::find(crowd, nick, &st00_LOBBYUSER01::szNICK);
    // Returns a copy, because `crowd` ends with this function. Callers recognize an unknown nick
    // by the empty szNICK.
    return found == crowd.end() ? st00_LOBBYUSER01{} : *found;
}

const Guest& GuestAt(int room, int place) {
    // Each room starts one guest further on and wraps around after ten: room 103, place 2 is guest
    // 4, Eka. Numbers below the first room count as that room. Tables have at most nine seats, so
    // nobody sits twice at one.
    return kGuests[static_cast<size_t>(std::max(room - kFirstRoom, 0) + place) % std::size(kGuests)];
}

int FittingRoom(const Player& player, const Player::Room& wanted) {
    const auto rooms = Rooms(player);
    // The first match in room order wins. Ante and option must be equal, while 0 for `players`
    // accepts any table size; full rooms are passed over.
    const auto fits = std::ranges::find_if(rooms, [&](const auto& room) {
        return room.nANTEMONEY_H * st00_INT64::kUnit + room.nANTEMONEY_L == wanted.ante &&
               room.nOPTIONIDX == wanted.option && (!wanted.players || room.nMAXCOUNT == wanted.players) &&
               room.nCURCOUNT < room.nMAXCOUNT;
    });
    return fits == rooms.end() ? kNewRoom : static_cast<int>(fits->nROOMNO);
}

List<st00_ROOM01> Rooms(const Player& player) {
    List<st00_ROOM01> rooms;
    // The fixed seed gives a channel the same sequence each time, so a room that the player saw in
    // the list is still the same when it is looked up. Another draw, or a changed order of draws,
    // alters the rooms that follow.
    std::mt19937 random(player.channelLevel);
    const int seats = Seats(player.gameCode);
    const auto antes = Antes(player);
    // Only the option numbers are used, so the selection made for a new room has no effect here.
    const auto options = PlaySettings(player, true).lOPTIONLIST;
    const int others = seats > 4 ? seats - 2 : seats - 1;  // the most other players at a table with a free seat
    for (int number = kFirstRoom; number < kNewRoom; ++number) {
        const st00_INT64 ante = antes[random() % antes.size()];
        // In game "39" odd room numbers have seven seats and even ones five.
        st00_ROOM01 room{.nROOMNO = number,
                         .nANTEMONEY_H = ante.nHI,
                         .nANTEMONEY_L = ante.nLO,
                         // The first option is "All".
                         .nOPTIONIDX = options[1 + random() % (options.size() - 1)].nOPTIONIDX,
                         .nMAXCOUNT = player.gameCode == "39" && number % 2 ? 7 : seats};
        // Draws 0 to others + 1, and the one value above `others` stands for a full table. With
        // four seats, 0 to 3 are taken as they are and 4 fills all four. A full table uses the
        // room's own nMAXCOUNT, since a table of seven has more than `seats`.
        const int here = static_cast<int>(random() % (others + 2)),
                  count = here > others ? static_cast<int>(room.nMAXCOUNT) : here;
        // Seats come from GuestAt(), so asking it later for this room and place gives the guest
        // shown in the list.
        for (int guest = 0; guest < count; ++guest) room.lUSERLIST.push_back(RoomUser(GuestAt(number, guest)));
        room.nCURCOUNT = static_cast<int>(room.lUSERLIST.size());
        rooms.push_back(std::move(room));
    }
    return rooms;
}
