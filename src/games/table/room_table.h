#pragma once
#include "games/table/packet_handlers.h"
#include "ui/view.h"

// What every table does with its room: it takes the server's packets in turn, keeps the connection alive, tells the
// player when it is lost, and leaves for the lobby.
class RoomTable : public View {
public:
    PacketHandlers m_evtFuncDic;
    bool _bBlockSocket = false;            // no more packets are taken
    bool bBlockSocketFromOutside = false;  // a recording plays: the table stands still by itself
};
