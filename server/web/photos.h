#pragma once
#include <optional>
#include <string>

// The photos of the practice world's players, drawn by the art program and named after them.
// What the records call the photo of this player; empty for one without.
std::string PhotoOf(const std::string& nick);
// The picture of that name, as a PNG file.
std::optional<std::string> ReadPhoto(const std::string& name);
