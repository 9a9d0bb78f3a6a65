#include "net/record/stream_search.h"

namespace {

// Reads to the end of the text's next occurrence and returns everything read; empty if the text doesn't occur.
std::string ReadTo(std::istream& stream, std::string_view text) {
    std::string read;
    for (char byte = 0; stream.get(byte);) {
        read += byte;
        if (read.ends_with(text)) return read;
    }
    return {};
}

}  // namespace

size_t PadLeftSequence(std::string_view bytes, std::string_view seqBytes) {
    size_t shift = 1;
    while (shift < bytes.size() && !seqBytes.starts_with(bytes.substr(shift))) ++shift;
    return shift;
}

std::streamoff FindPosition(std::istream& stream, std::string_view byteSequence) {
    stream.clear();
    stream.seekg(0);
    std::string window;
    std::streamoff at = 0;
    for (char byte = 0; stream.get(byte);) {
        window += byte;
        // After a mismatch, keeps only the bytes that may begin the next match.
        while (!byteSequence.starts_with(window)) {
            const size_t shift = PadLeftSequence(window, byteSequence);
            window.erase(0, shift);
            at += static_cast<std::streamoff>(shift);
        }
        if (window.size() == byteSequence.size()) return at;
    }
    return -1;
}

std::streamoff GetPosition(std::istream& stream, std::string_view findStandardString) {
    const std::string read = ReadTo(stream, findStandardString);
    return read.empty() ? -1 : static_cast<std::streamoff>(read.size());
}

std::string ReadUntil(std::istream& stream, std::string_view untilText) {
    const std::string read = ReadTo(stream, untilText);
    return read.substr(0, read.size() - std::min(read.size(), untilText.size()));
}
