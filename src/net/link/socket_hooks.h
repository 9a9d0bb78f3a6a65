#pragma once
#include <functional>

#include "protocol/wire/byte_buffer.h"

// Functions that higher layers set for the sockets to call.
struct SocketHooks {
    // Asks the web API for the main server's address, in order to connect to it.
    static inline std::function<void()> fetchAddress = [] {};
    static inline std::function<bool()> isFetchingAddress = [] { return false; };
    static inline std::function<void()> onMainEnd = [] {};

    // The developer's packet recorder and replayer.
    using Record = std::function<void(int id, const ByteBuffer& body)>;
    static inline Record recordMainPacket = [](int, const ByteBuffer&) {};
    static inline Record recordRoomPacket = [](int, const ByteBuffer&) {};
    static inline std::function<void()> endRecording = [] {};
    static inline std::function<bool()> isReplaying = [] { return false; };
};
