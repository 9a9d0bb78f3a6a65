/*
 * Registers pictures of a game's lobby, its room list and the window for making a room. Each stage
 * builds on the one before: Make starts from Rooms, Rooms from Lobby, and Lobby signs a new player
 * in. The table at the end only stores closures; they run later, with the driver of the process
 * that takes the picture.
 */
#include "app/lobby/lobby_interface.h"
#include "app/social/chat/chat_manager.h"
#include "core/state/global_infos.h"
#include "engine/scene/world.h"
#include "tools/looks/looks.h"

namespace {

using Show = std::function<void(Driver&)>;

// Captures by copy, because the closure outlives this call. With an empty `then` the picture stays
// at the plain lobby.
Show Lobby(const std::string& game, Show then = {}) {
    return [=](Driver& driver) {
        SignIn(driver, "Lobby", game);
        driver.Wait("OnRoomList", 20);
        driver.Run(5);  // until the list of channels has closed
        if (then) then(driver);
    };
}

Show Rooms(const std::string& game, Show then = {}) {
    return Lobby(game, [=](Driver& driver) {
        driver.Tap("OnRoomList");
        driver.Wait("OnMakeRoom", 5);
        driver.Run(1);
        if (then) then(driver);
    });
}

Show Make(const std::string& game) {
    return Rooms(game, [](Driver& driver) {
        driver.Tap("OnMakeRoom");
        driver.Wait("OnOK", 5);
    });
}

void NoRooms(Driver& driver) {
    driver.Tap("OnAnti");
    driver.Run(0.5);
    // Comes after the tap and the pause, so that the empty list is the last thing the lobby is
    // given.
    LobbyCustomizer::Of(cGlobalInfos::GetGameCode())->Refresh({});
}

void Talk(Driver& driver) {
    const char* const lines[] = {"Hi!", "Anybody for a quick round? I have time until eight.",
                                 "Good luck everybody :)"};
    // Six nicks share three lines: Ayu and Dewa say the first, Budi and Eka the second, Citra and
    // Fajar the third.
    int line = 0;
    for (const char* nick : {"Ayu", "Budi", "Citra", "Dewa", "Eka", "Fajar"})
        Announce(R_00_REF_LOBBYCHAT01{CHATTYPE::NORMAL, nick, lines[line++ % 3]});
    Announce(R_00_REF_LOBBYCHAT01{CHATTYPE::NORMAL, "Ayu Lestari", "I am in, wait for me at the table please!"});
    Announce(R_00_REF_LOBBYCHAT01{CHATTYPE::SYSTEM, "System", "The next tournament starts at eight."});
    Announce(R_00_SHOW_LOBBYEMOTICON01{"Gita", 2});
    driver.Run(0.3);
}

// A picture in every shape gives seven files: two languages and five more sizes. Its seconds are
// written out even where they equal the default, because the flag comes after them.
const Looks lobby{
    {"lobby", Lobby("41"), 1, true},
    {"lobby_holdem", Lobby("38",
                           [](Driver&) {
                               cGlobalInfos::SetGameChannelInfo({});
                               Announce(R_00_REF_RECENTROOM01{BTNSTATE::ENABLE});
                           })},
    {"lobby_channels", Lobby("41", [](Driver& driver) { driver.Tap("OnMainButtonClick"); })},
    {"lobby_talk", Lobby("40", Talk)},
    {"lobby_chat", Lobby("41",
                         [](Driver& driver) {
                             Talk(driver);
                             driver.Tap("OnChatWindow");
                         })},
    {"lobby_emoticons", Lobby("41", [](Driver& driver) { driver.Tap("OnEmoticonWindow"); })},
    {"rooms", Rooms("41"), 1, true},
    {"rooms_holdem", Rooms("38")},
    {"rooms_duel", Rooms("40")},
    {"rooms_domino", Rooms("37", [](Driver& driver) { driver.Tap("OnSortPlayerAmount"); })},
    {"rooms_none", Rooms("41", NoRooms)},
    {"make_room", Make("38")},
    {"make_room_zivized", Make("41")},
    {"make_room_duel", Make("40")},
};

}  // namespace
