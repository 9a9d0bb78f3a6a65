#pragma once
#include <filesystem>

// Puts finished pictures into the archives that the client downloads, and writes a list of their versions.
void WriteBundles(const std::filesystem::path& out);
