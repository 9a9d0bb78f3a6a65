#pragma once
#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <vector>

#include "protocol/wire/byte_buffer.h"

// An integer that takes `Width` bytes on the wire.
template <int Width>
struct WireInt {  // clang-format off
    int32_t value = 0;

    constexpr WireInt() = default;
    constexpr WireInt(int32_t v) : value(v) {}
    template <class Enum>
        requires std::is_enum_v<Enum>
    constexpr WireInt(Enum v) : value(static_cast<int32_t>(v)) {}
    constexpr operator int32_t() const { return value; }
    template <class Enum>
        requires std::is_enum_v<Enum>
    constexpr explicit operator Enum() const { return static_cast<Enum>(value); }
    template <class Enum>
        requires std::is_enum_v<Enum>
    constexpr bool operator==(Enum v) const { return value == static_cast<int32_t>(v); }
    constexpr WireInt& operator+=(int32_t v) { value += v; return *this; }
    constexpr WireInt& operator-=(int32_t v) { value -= v; return *this; }
    constexpr WireInt& operator++() { ++value; return *this; }
};  // clang-format on

using Byte = WireInt<1>;
using Short = WireInt<2>;
using Long = WireInt<4>;
using Str = std::string;

// A list is sent as its count, followed by its items. `Count` is the type of the count.
template <class Item, class Count = Long>
struct List : std::vector<Item> {
    using std::vector<Item>::vector;
};

namespace wire {

constexpr int kDeepestList = 8;

template <class Item, class Count>
void ReadField(ByteBuffer& body, List<Item, Count>& list, int depth);
template <class Item, class Count>
void WriteField(ByteBuffer& body, const List<Item, Count>& list);

inline void ReadField(ByteBuffer& body, Byte& field, int) { field = PKMAKER::get_Byte(body); }
inline void ReadField(ByteBuffer& body, Short& field, int) { field = PKMAKER::get_short(body); }
inline void ReadField(ByteBuffer& body, Long& field, int) { field = PKMAKER::get_Long(body); }
inline void ReadField(ByteBuffer& body, Str& field, int) { field = PKMAKER::get_String(body); }

template <class Record>
void ReadField(ByteBuffer& body, Record& record, int depth) {
    record.EachField([&](auto&... field) { (ReadField(body, field, depth), ...); });
}

// The count comes from outside and may be wrong, so the list ends before the first item for which nothing can be read.
template <class Item, class Count>
void ReadField(ByteBuffer& body, List<Item, Count>& list, int depth) {
    if (depth >= kDeepestList) throw std::runtime_error("malformed message: lists nested too deep");
    Count count;
    ReadField(body, count, depth);
    list.clear();
    for (int i = 0; i < count; ++i) {
        const int before = body._nPos;
        Item item;
        ReadField(body, item, depth + 1);
        if (body._nPos == before) break;
        list.push_back(std::move(item));
    }
}

inline void WriteField(ByteBuffer& body, const Byte& field) { PKMAKER::make_Byte(body, field); }
inline void WriteField(ByteBuffer& body, const Short& field) { PKMAKER::make_short(body, field); }
inline void WriteField(ByteBuffer& body, const Long& field) { PKMAKER::make_Long(body, field); }
inline void WriteField(ByteBuffer& body, const Str& field) { PKMAKER::make_String(body, field); }

template <class Record>
void WriteField(ByteBuffer& body, const Record& record) {
    record.EachField([&](const auto&... field) { (WriteField(body, field), ...); });
}

template <class Item, class Count>
void WriteField(ByteBuffer& body, const List<Item, Count>& list) {
    WriteField(body, Count(static_cast<int32_t>(list.size())));
    for (const Item& item : list) WriteField(body, item);
}

// Returns how many bytes a field takes. A text that is too long for its count is taken as longer than any message, so
// that the request is refused.
template <class Item, class Count>
size_t SizeOf(const List<Item, Count>& list);

template <int Width>
size_t SizeOf(const WireInt<Width>&) {
    return Width;
}
inline size_t SizeOf(const Str& field) {
    return field.size() > INT16_MAX ? NETWORK_DEFINE::MAX_BUFFER_LENGTH + 1 : 2 + field.size();
}

template <class Record>
size_t SizeOf(const Record& record) {
    size_t size = 0;
    record.EachField([&](const auto&... field) { ((size += SizeOf(field)), ...); });
    return size;
}

template <class Item, class Count>
size_t SizeOf(const List<Item, Count>& list) {
    size_t size = SizeOf(Count());
    for (const Item& item : list) size += SizeOf(item);
    return size;
}

}  // namespace wire

// Declares the fields of a record or message once, in wire order: reading, writing and clearing follow from it.
// Reading and writing are templates, so that a file compiles them only for the messages that it uses.
#define WIRE(...)                                                                          \
    void EachField(auto&& visit) { visit(__VA_ARGS__); }                                   \
    void EachField(auto&& visit) const { visit(__VA_ARGS__); }                             \
    void set(std::same_as<ByteBuffer> auto& body) { wire::ReadField(body, *this, 0); }     \
    void get(std::same_as<ByteBuffer> auto& body) const { wire::WriteField(body, *this); } \
    void clear() { *this = {}; }

// Gives a message a function send().
#define SENDS()             \
    template <class = void> \
    void send() {           \
        wire::Send(*this);  \
    }

// WIRE and SENDS together, for a request whose first field is its running number.
#define REQUEST(...)                      \
    Long nIDX;                            \
    WIRE(nIDX __VA_OPT__(, ) __VA_ARGS__) \
    SENDS()

template <class Message>
Message Parse(ByteBuffer& body) {
    Message message;
    message.set(body);
    return message;
}

namespace wire {

// Numbers requests and sends them to the server that their id belongs to. The sockets set both functions.
struct Carrier {
    static inline int32_t (*nextNumber)(int id) = [](int) { return 0; };
    static inline void (*write)(int id, const ByteBuffer& body) = [](int, const ByteBuffer&) {};
};

void Refuse(int id);

// A request that is too long is not sent at all, because the server would misread one that is cut off.
template <class Request>
void Send(Request& request) {
    constexpr int id = static_cast<int>(Request::id);
    if (SizeOf(request) > NETWORK_DEFINE::MAX_BUFFER_LENGTH) return Refuse(id);
    if constexpr (requires { request.nIDX; }) request.nIDX = Carrier::nextNumber(id);
    ByteBuffer body;
    request.get(body);
    Carrier::write(id, body);
}

}  // namespace wire
