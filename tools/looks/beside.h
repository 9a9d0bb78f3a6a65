#pragma once
#include <filesystem>

// Two pictures side by side, at half their size.
void SaveBeside(const std::filesystem::path& left, const std::filesystem::path& right,
                const std::filesystem::path& file);
