#pragma once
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
std::unique_ptr<RoomServer> MakeRoomServer(PracticeServer& server, const std::string& gameCode);
