#pragma once
#include <cmath>

#include "engine/base/vec.h"

inline float Dot(const Vec3& a, const Vec3& b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline Vec3 Cross(const Vec3& a, const Vec3& b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}

// A rotation in space, as a quaternion.
struct Turn {
    float w = 1;
    Vec3 v;

    static Turn About(const Vec3& axis, float radians) {
        const float length = axis.Length();
        return length > 0 ? Turn{std::cos(radians / 2), axis * (std::sin(radians / 2) / length)} : Turn{};
    }
    // Returns the shortest rotation that brings one direction to another, both of length 1. Opposite directions must
    // lie along the x, y or z axis.
    static Turn Between(const Vec3& from, const Vec3& to) {
        const float cosine = Dot(from, to);
        if (cosine < -0.999f) return About(std::abs(from.x) < 0.5f ? Vec3{1, 0, 0} : Vec3{0, 0, 1}, std::acos(-1.f));
        return Turn{1 + cosine, Cross(from, to)}.Straight();
    }

    // Returns the rotation that does `first` and then this one.
    Turn operator*(const Turn& first) const {
        return {w * first.w - Dot(v, first.v), first.v * w + v * first.w + Cross(v, first.v)};
    }
    Vec3 operator()(const Vec3& p) const {
        const Vec3 t = Cross(v, p) * 2;
        return p + t * w + Cross(v, t);
    }
    Turn Back() const { return {w, v * -1}; }
    // Returns the rotation scaled to length 1, which the other functions expect.
    Turn Straight() const {
        const float length = std::sqrt(w * w + Dot(v, v));
        return {w / length, v * (1 / length)};
    }
};
