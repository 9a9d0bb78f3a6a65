#pragma once
#include <memory>
#include <string>

#include "games/table/room/packet_handlers.h"

struct ILogger {
    virtual ~ILogger() = default;
    virtual void Debug(const std::string& msg) = 0;
};
struct EngineLogger : ILogger {
    void Debug(const std::string& msg) override;
};

// For developers: reads along what a Rodave99 table is told, and writes it down line by line. It outlives the handlers.
class Rodave99LogUIEventReceiver {
public:
    explicit Rodave99LogUIEventReceiver(PacketHandlers& handlers);

private:
    template <class Message, class Tell>
    void Read(PacketHandlers& handlers, Tell tell);
    void HearHand(PacketHandlers& handlers);
    void HearRoom(PacketHandlers& handlers);

    const std::unique_ptr<ILogger> _logger = std::make_unique<EngineLogger>();
};
