#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace NETWORK_DEFINE {
constexpr int MAX_BUFFER_LENGTH = 32768;
constexpr int MAX_QUEUE = 100;
}  // namespace NETWORK_DEFINE

using Bytes = std::vector<uint8_t>;

// The bytes of one message, packet or frame. Writing adds them at the end; reading has a position of its own. A write
// that does not fit writes nothing; a read past the end returns 0 and does not move the position.
class ByteBuffer {
public:
    ByteBuffer() { reset(); }

    int _nPos = 0;
    int _nAddPos = 0;
    int MAX_BUFFER_SIZE = NETWORK_DEFINE::MAX_BUFFER_LENGTH;
    Bytes _ArrayByte;

    void reset();
    void clear() { _nPos = _nAddPos = 0; }
    void rewind() { _nPos = 0; }
    void compact();  // discards the bytes that have been read
    void allocate(int nSize);
    void allocateDirect(int nSize) { allocate(nSize); }
    void ResizeBuffer(int size);
    int GetDataSize() const { return _nAddPos - _nPos; }
    int SetSeekPos(int seek);

    void put(uint8_t scr) { Append(&scr, 1); }
    void putShort(int16_t scr);
    void putInt(int32_t scr);
    void put(std::span<const uint8_t> scr) { Append(scr.data(), scr.size()); }
    void put(std::span<const uint8_t> scr, int offset, int length) { addBytes(scr, offset, length); }
    bool addBytes(std::span<const uint8_t> scr, int offset, int length);
    void addBytes(const ByteBuffer& scr, int offset, int length) { addBytes(scr._ArrayByte, offset, length); }

    uint8_t getByte();
    int16_t getShort();
    int32_t getInt();
    void get(std::span<uint8_t> dst, int offset, int length);
    void CopyBytes(int srcOffset, std::span<uint8_t> dst, int offset, int length) const;
    Bytes array() const { return {_ArrayByte.begin(), _ArrayByte.begin() + _nAddPos}; }
    Bytes get() const { return array(); }

private:
    bool Append(const uint8_t* bytes, size_t count);
};

// Writes and reads the fields of messages, with two functions for each type of field.
struct PKMAKER {
    static void make_Byte(ByteBuffer& bBuffer, int nByte) { bBuffer.put(static_cast<uint8_t>(nByte)); }
    static void make_short(ByteBuffer& bBuffer, int nShort) { bBuffer.putShort(static_cast<int16_t>(nShort)); }
    static void make_Long(ByteBuffer& bBuffer, int nLong) { bBuffer.putInt(nLong); }
    static void make_String(ByteBuffer& bBuffer, std::string_view szText);
    static void make_ByteArray(ByteBuffer& bBuffer, std::span<const uint8_t> szText);

    static int get_Byte(ByteBuffer& bBuffer) { return bBuffer.getByte(); }
    static int get_short(ByteBuffer& bBuffer) { return bBuffer.getShort(); }
    static int get_Long(ByteBuffer& bBuffer) { return bBuffer.getInt(); }
    static std::string get_String(ByteBuffer& bBuffer);
    static Bytes get_ByteArray(ByteBuffer& bBuffer);
};
