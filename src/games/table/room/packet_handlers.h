#pragma once
#include <functional>
#include <map>

#include "protocol/wire/byte_buffer.h"

// The handlers for the messages of a room server, by message id.
using PacketHandlers = std::map<int, std::function<void(ByteBuffer& body)>>;
