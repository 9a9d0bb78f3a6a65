#pragma once
#include <filesystem>

// Puts finished pictures into the archives that the client downloads, and lists the archives.
void WriteBundles(const std::filesystem::path& out);
