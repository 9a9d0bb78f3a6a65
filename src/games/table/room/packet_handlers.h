#pragma once
#include <functional>
#include <map>

#include "protocol/wire/byte_buffer.h"

// Who takes which message of a room server, by its id.
using PacketHandlers = std::map<int, std::function<void(ByteBuffer& body)>>;
