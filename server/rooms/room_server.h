#pragma once
#include <map>
#include <memory>
#include <string>

#include "server/connection.h"

class PracticeServer;

// One game's room server: lets clients in and deals at its tables.
class RoomServer {
public:
    virtual ~RoomServer() = default;
    virtual int Port() const = 0;
};
// Makes all of them, by game code.
std::map<std::string, std::unique_ptr<RoomServer>> MakeRoomServers(PracticeServer& server);
