#pragma once
#include "app/lobby/rooms/make_room_popup.h"
#include "app/lobby/rooms/room_list_popup.h"

// Parts of a lobby that differ from game to game.
class LobbyCustomizer {
public:
    const char* GameName;

    void Show(const List<st00_ROOM01>& rooms) const { list()->Show(true, rooms, cell); }
    void Refresh(const List<st00_ROOM01>& rooms) const { list()->RefreshRoomList(rooms); }
    void Add(const List<st00_ROOM01>& rooms) const { list()->AddRoomList(rooms); }
    void ShowMakeRoom(const R_00_SHOW_MAKEROOMFORM01& form) const { makeRoom()->Show(true, form); }
    void CloseRooms() const { list()->OnClose(); }

    const RoomCell::Shape& cell;
    RoomListPopup* (*list)();
    MakeRoomPopup* (*makeRoom)();

    // Returns null for a game that has no lobby.
    static const LobbyCustomizer* Of(const std::string& gameCode);
};
