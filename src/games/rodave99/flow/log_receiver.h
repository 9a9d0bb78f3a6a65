#pragma once
#include <memory>
#include <string>

#include "engine/scene/object.h"
#include "games/table/room/packet_handlers.h"

struct ILogger {
    virtual ~ILogger() = default;
    virtual void Debug(const std::string& msg) = 0;
};
struct EngineLogger : ILogger {
    void Debug(const std::string& msg) override;
};

// For developers: logs the messages and events of a Rodave99 table. Add it to the table's object, so that it is
// destroyed together with the handlers.
class Rodave99LogUIEventReceiver : public Component {
public:
    explicit Rodave99LogUIEventReceiver(PacketHandlers& handlers);

private:
    // From now on logs each message of this type before the table handles it.
    template <class Message, class Tell>
    void Read(PacketHandlers& handlers, Tell tell);
    // From now on logs each event of this type that is announced.
    template <class Record, class Tell>
    void Read(Tell tell);
    void HearHand(PacketHandlers& handlers);
    void HearBets(PacketHandlers& handlers);
    void HearChairs(PacketHandlers& handlers);
    void HearRoom(PacketHandlers& handlers);
    void HearShows();
    void Write(const std::string& lines);

    const std::unique_ptr<ILogger> _logger = std::make_unique<EngineLogger>();
};
