#pragma once
#include <functional>

#include "protocol/wire/byte_buffer.h"

// Functions of higher layers that the sockets call, always on the main thread. The higher layers set them.
struct SocketHooks {
    // Asks the web API for the main server's address; the answer connects the main socket again.
    static inline std::function<void()> fetchAddress = [] {};
    static inline std::function<bool()> isFetchingAddress = [] { return false; };
    static inline std::function<void()> onMainEnd = [] {};

    // The developer's packet recorder and replayer. While a replay feeds the table, packets from the room's server stay
    // queued.
    using Record = std::function<void(int id, const ByteBuffer& body)>;
    static inline Record recordMainPacket = [](int, const ByteBuffer&) {};
    static inline Record recordRoomPacket = [](int, const ByteBuffer&) {};
    static inline std::function<void()> endRecording = [] {};
    static inline std::function<bool()> isReplaying = [] { return false; };
};
