/*
 * Keeps little-endian numbers and counted fields in one array, with a write end _nAddPos and a
 * read position _nPos. The checks rely on 0 <= _nPos <= _nAddPos <= MAX_BUFFER_SIZE and on the
 * array holding MAX_BUFFER_SIZE bytes. Writes end in Append, which does not grow the array, so a
 * caller with more data has to enlarge the buffer first. PKMAKER builds texts and byte arrays on
 * top, as a two-byte count followed by the bytes.
 */
#include "protocol/wire/byte_buffer.h"

#include <algorithm>
#include <cstring>
#include <stdexcept>
#include <utility>

void ByteBuffer::reset() {
    clear();
    // Keeps a size that was raised earlier; the array has to match MAX_BUFFER_SIZE because Append
    // copies straight into it.
    _ArrayByte.assign(MAX_BUFFER_SIZE, 0);
}

void ByteBuffer::compact() {
    // The two ranges can overlap, hence memmove. With _nPos 3 and _nAddPos 10, seven bytes move to
    // the front and the positions become 0 and 7. The size must be taken before the positions
    // change.
    std::memmove(_ArrayByte.data(), _ArrayByte.data() + _nPos, GetDataSize());
    _nAddPos -= std::exchange(_nPos, 0);
}

void ByteBuffer::allocate(int nSize) {
    // The buffer grows but does not shrink. Either way the content is given up, unlike in
    // ResizeBuffer, which keeps both bytes and positions.
    if (MAX_BUFFER_SIZE < nSize) {
        MAX_BUFFER_SIZE = nSize;
        _ArrayByte.assign(nSize, 0);
    }
    clear();
}

void ByteBuffer::ResizeBuffer(int size) {
    if (MAX_BUFFER_SIZE >= size) return;
    MAX_BUFFER_SIZE = size;
    _ArrayByte.resize(size);
}

int ByteBuffer::SetSeekPos(int seek) {
    // The seek is relative to the current position and stops at both ends of the data: from 10, a
    // seek of -15 gives 0. The sum is taken in 64 bits so that it can't overflow before it is
    // clamped.
    _nPos = static_cast<int>(std::clamp<int64_t>(int64_t{_nPos} + seek, 0, _nAddPos));
    return _nPos;
}

bool ByteBuffer::Append(const uint8_t* bytes, size_t count) {
    // A write is stored whole or not at all, so a number is not cut in two. With 32766 of 32768
    // bytes used, putShort still fits and putInt is dropped. put, putShort and putInt do not pass
    // the result on.
    if (count == 0 || count > static_cast<size_t>(MAX_BUFFER_SIZE - _nAddPos)) return false;
    std::memcpy(_ArrayByte.data() + _nAddPos, bytes, count);
    _nAddPos += static_cast<int>(count);
    return true;
}

void ByteBuffer::putShort(int16_t scr) {
    const auto u = static_cast<uint16_t>(scr);
    // The low byte goes first, independent of the machine: 0x1234 is stored as 34 12.
    const uint8_t bytes[] = {static_cast<uint8_t>(u), static_cast<uint8_t>(u >> 8)};
    Append(bytes, 2);
}

void ByteBuffer::putInt(int32_t scr) {
    const auto u = static_cast<uint32_t>(scr);
    const uint8_t bytes[] = {static_cast<uint8_t>(u), static_cast<uint8_t>(u >> 8), static_cast<uint8_t>(u >> 16),
                             static_cast<uint8_t>(u >> 24)};
    Append(bytes, 4);
}

bool ByteBuffer::addBytes(std::span<const uint8_t> scr, int offset, int length) {
    if (scr.empty() || offset < 0 || int64_t{offset} + length > static_cast<int64_t>(scr.size())) return false;
    // A length below 1 counts as success and writes nothing, but an empty source has already
    // failed above. The sum there is 64 bits wide so that a large offset can't wrap.
    return length < 1 || Append(scr.data() + offset, length);
}

// A 0 can be a real byte or the end of the data. A caller that must know compares _nPos before and
// after, as the list reader does.
uint8_t ByteBuffer::getByte() { return GetDataSize() < 1 ? 0 : _ArrayByte[_nPos++]; }

int16_t ByteBuffer::getShort() {
    if (GetDataSize() < 2) return 0;
    const uint8_t* b = _ArrayByte.data() + _nPos;
    _nPos += 2;
    return static_cast<int16_t>(b[0] | b[1] << 8);
}

int32_t ByteBuffer::getInt() {
    if (GetDataSize() < 4) return 0;
    const uint8_t* b = _ArrayByte.data() + _nPos;
    _nPos += 4;
    // The top byte is made unsigned before the shift, since it can reach the sign bit; the final
    // cast restores negative numbers.
    return static_cast<int32_t>(b[0] | b[1] << 8 | b[2] << 16 | static_cast<uint32_t>(b[3]) << 24);
}

void ByteBuffer::get(std::span<uint8_t> dst, int offset, int length) {
    // If the bytes are short or dst is too small, dst and the position stay as they were.
    if (length < 1 || offset < 0 || GetDataSize() < length) return;
    if (int64_t{offset} + length > static_cast<int64_t>(dst.size())) return;
    std::memcpy(dst.data() + offset, _ArrayByte.data() + _nPos, length);
    _nPos += length;
}

void ByteBuffer::CopyBytes(int srcOffset, std::span<uint8_t> dst, int offset, int length) const {
    // srcOffset counts from the start of the buffer, not from _nPos, so bytes that were already
    // read can be copied as long as compact has not removed them.
    if (length < 1 || srcOffset < 0 || offset < 0 || int64_t{srcOffset} + length > _nAddPos) return;
    if (int64_t{offset} + length > static_cast<int64_t>(dst.size())) return;
    std::memcpy(dst.data() + offset, _ArrayByte.data() + srcOffset, length);
}

namespace {

// The largest count that a signed two-byte number holds. 32768 would be read back as -32768, which
// TakeCounted rejects.
constexpr size_t kLongestField = 32767;

// Returns as much of the text as fits into a field, without cutting a character in two.
std::string_view FitField(std::string_view text) {
    if (text.size() <= kLongestField) return text;
    // Bytes of the form 10xxxxxx continue a UTF-8 character, so the cut moves back to the byte
    // that starts one. If a three-byte character begins at 32766, the text ends there, 32766 bytes
    // long.
    size_t end = kLongestField;
    while (end > 0 && (static_cast<uint8_t>(text[end]) & 0xC0) == 0x80) --end;
    return text.substr(0, end);
}

// If the bytes don't fit, the count is 0, because a count without its bytes would make the other side misread the next
// fields.
void PutCounted(ByteBuffer& buffer, std::span<const uint8_t> bytes) {
    // The 2 is the count itself, so that a count is not stored when its bytes would then be
    // dropped.
    const bool fits = bytes.size() <= kLongestField &&
                      static_cast<int64_t>(bytes.size()) + 2 <= buffer.MAX_BUFFER_SIZE - buffer._nAddPos;
    buffer.putShort(fits ? static_cast<int16_t>(bytes.size()) : 0);
    if (fits) buffer.put(bytes);
}

// The result points into the buffer's own array, so it must be copied before the buffer is
// written, compacted or resized. Fewer than two bytes left give a count of 0 and so an empty
// field.
std::span<const uint8_t> TakeCounted(ByteBuffer& buffer) {
    const int count = buffer.getShort();
    if (count < 0) throw std::runtime_error("malformed field: negative length");
    // If bytes are missing, the field is empty, because reading on would pass the end of the data.
    if (count > buffer.GetDataSize()) return {};
    const uint8_t* begin = buffer._ArrayByte.data() + buffer._nPos;
    buffer._nPos += count;
    return {begin, static_cast<size_t>(count)};
}

}  // namespace

void PKMAKER::make_String(ByteBuffer& bBuffer, std::string_view szText) {
    // A long text is shortened here, while make_ByteArray below sends an oversized array as an
    // empty field, because part of it might be useless to the reader.
    const std::string_view text = FitField(szText);
    PutCounted(bBuffer, {reinterpret_cast<const uint8_t*>(text.data()), text.size()});
}

void PKMAKER::make_ByteArray(ByteBuffer& bBuffer, std::span<const uint8_t> szText) { PutCounted(bBuffer, szText); }

std::string PKMAKER::get_String(ByteBuffer& bBuffer) {
    const auto bytes = TakeCounted(bBuffer);
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

Bytes PKMAKER::get_ByteArray(ByteBuffer& bBuffer) {
    const auto bytes = TakeCounted(bBuffer);
    return {bytes.begin(), bytes.end()};
}
