#pragma once
#include <functional>

// What is done with one kind of message. It reads the message from where its table keeps the current packet.
using ProtocolEventCall = std::function<void()>;
