#pragma once
#include <cmath>
#include <cstdint>

struct Vec2 {
    float x = 0, y = 0;
    Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    Vec2 operator*(float f) const { return {x * f, y * f}; }
    bool operator==(const Vec2&) const = default;
    float Length() const { return std::hypot(x, y); }
};

struct Vec3 {
    float x = 0, y = 0, z = 0;
    Vec3() = default;
    Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    Vec3(Vec2 v) : x(v.x), y(v.y) {}
    operator Vec2() const { return {x, y}; }
    Vec3 operator+(const Vec3& o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vec3 operator-(const Vec3& o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vec3 operator*(float f) const { return {x * f, y * f, z * f}; }
    bool operator==(const Vec3&) const = default;
    float Length() const { return std::sqrt(x * x + y * y + z * z); }
};

struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
    // 0xRRGGBB
    static constexpr Color Hex(unsigned rgb, float a = 1) {
        return {(rgb >> 16 & 255) / 255.f, (rgb >> 8 & 255) / 255.f, (rgb & 255) / 255.f, a};
    }
};

// A 2D transform from one plane to another, such as from an object's own to its parent's. It also carries the depth.
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, x = 0, y = 0, z = 0;
    Vec2 operator()(Vec2 p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
    Affine operator*(const Affine& in) const {
        const Vec2 at = (*this)(Vec2{in.x, in.y});
        return {
            a * in.a + c * in.b, b * in.a + d * in.b, a * in.c + c * in.d, b * in.c + d * in.d, at.x, at.y, z + in.z};
    }
    // Returns the point that this transform maps to `p`, or the origin if the transform can't be inverted.
    Vec2 Back(Vec2 p) const {
        const float det = a * d - b * c;
        if (det == 0) return {};
        const Vec2 q{p.x - x, p.y - y};
        return {(d * q.x - c * q.y) / det, (a * q.y - b * q.x) / det};
    }
};

template <class T>
T Mix(const T& from, const T& to, float share) {
    return from + (to - from) * share;
}
inline float Mix(float from, float to, float share) { return from + (to - from) * share; }
inline int64_t Mix(int64_t from, int64_t to, float share) {
    return share >= 1 ? to : from + static_cast<int64_t>(static_cast<double>(to - from) * share);
}
inline Color Mix(const Color& p, const Color& q, float s) {
    return {Mix(p.r, q.r, s), Mix(p.g, q.g, s), Mix(p.b, q.b, s), Mix(p.a, q.a, s)};
}
