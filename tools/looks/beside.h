#pragma once
#include <filesystem>

// Saves two pictures side by side as a JPEG, each scaled to 640 × 360 pixels.
void SaveBeside(const std::filesystem::path& left, const std::filesystem::path& right,
                const std::filesystem::path& file);
