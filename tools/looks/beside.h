#pragma once
#include <filesystem>

// Saves two pictures side by side, at half their size.
void SaveBeside(const std::filesystem::path& left, const std::filesystem::path& right,
                const std::filesystem::path& file);
