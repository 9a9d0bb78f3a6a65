#pragma once
#include <istream>
#include <string>
#include <string_view>

// Finds texts in streams that are too long to be held: for tools that look into recordings.

// Where the bytes begin, from the stream's start; -1 where they do not occur.
std::streamoff FindPosition(std::istream& stream, std::string_view byteSequence);
// By how much `seqBytes` has to move until its beginning meets the end of `bytes`: as far as both are long where it
// never does.
size_t PadLeftSequence(std::string_view bytes, std::string_view seqBytes);
// Reads on until the text has occurred, and stands behind it: how many bytes that took, or -1.
std::streamoff GetPosition(std::istream& stream, std::string_view findStandardString);
// The same; what stands before the text.
std::string ReadUntil(std::istream& stream, std::string_view untilText);
