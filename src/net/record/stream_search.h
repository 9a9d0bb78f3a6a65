#pragma once
#include <istream>
#include <string>
#include <string_view>

// Searches streams, for tools that look into recordings.

// Returns the position of the bytes, counted from the stream's start; -1 if they don't occur.
std::streamoff FindPosition(std::istream& stream, std::string_view byteSequence);
// Returns by how much, at least 1, `seqBytes` has to move right until its beginning matches the end of `bytes`; the
// length of `bytes` if it never does.
size_t PadLeftSequence(std::string_view bytes, std::string_view seqBytes);
// Reads up to the end of the text's next occurrence. Returns how many bytes that took, or -1 if the text doesn't occur.
std::streamoff GetPosition(std::istream& stream, std::string_view findStandardString);
// Reads as far as GetPosition, and returns what comes before the text; empty if the text doesn't occur.
std::string ReadUntil(std::istream& stream, std::string_view untilText);
