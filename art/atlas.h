#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "canvas.h"

// Pixels with straight alpha, four bytes each: red, green, blue, alpha.
struct Pixels {
    int width = 0, height = 0;
    std::vector<uint8_t> data;
    Pixels() = default;
    Pixels(int width, int height) : width(width), height(height), data(size_t{4} * width * height) {}
    explicit Pixels(const Canvas& canvas);
    uint8_t* At(int x, int y) { return &data[(size_t{4} * y * width) + size_t{4} * x]; }
    const uint8_t* At(int x, int y) const { return &data[(size_t{4} * y * width) + size_t{4} * x]; }
    std::string Png() const;
};

// A finished picture, and the edges that keep their size when it is stretched.
struct Piece {
    std::string name;
    Pixels pixels;
    int slice[4] = {};
};

struct Sheet {
    std::string png, json;
};
// Puts all pieces into one picture. Throws if they don't fit.
Sheet Pack(std::vector<Piece> pieces, double scale);
