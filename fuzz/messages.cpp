// Parses any bytes that a server could send as the body of a message. The first two bytes choose the message.
#include <cstdlib>
#include <stdexcept>

#include "protocol/main/all.h"
#include "protocol/room/all.h"

namespace {

// Reads a body as one kind of message and writes it again.
using Rewrite = Bytes (*)(ByteBuffer& body);

const std::vector<Rewrite>& Kinds() {
    static const auto kinds = [] {
        std::vector<Rewrite> all;
        const auto add = [&]<class Message>() {
            all.push_back([](ByteBuffer& body) {
                const auto message = Parse<Message>(body);
                body.allocate(static_cast<int>(wire::SizeOf(message)));
                message.get(body);
                return body.array();
            });
        };
        MainMessages::Each(add);
        RoomMessages::Each(add);
        return all;
    }();
    return kinds;
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* bytes, size_t size) {
    if (size < 2) return 0;
    const Rewrite rewrite = Kinds()[(bytes[0] | bytes[1] << 8) % Kinds().size()];
    ByteBuffer body;
    body.allocate(static_cast<int>(size));
    body.put({bytes + 2, size - 2});
    try {
        // A parsed message must stay the same when it is written and read again, even if the body was bad.
        const Bytes once = rewrite(body);
        if (rewrite(body) != once) std::abort();
    } catch (const std::runtime_error&) {  // a malformed message is refused
    }
    return 0;
}
