/*
 * Computes the value of a curve at a time, and the eased share for a share of the way. Neither
 * function keeps any state, and a Curve can serve as the ease of a tween.
 */
#include "engine/motion/curve.h"

#include <algorithm>

#include "engine/input/input.h"
#include "engine/motion/tween.h"

float Curve::operator()(float time) const {
    if (keys.empty()) return 0;
    // Keys must be sorted by time. Of two keys at the same time the later one wins, which makes a
    // jump and keeps `span` above 0.
    const auto next = std::find_if(keys.begin(), keys.end(), [=](const Key& key) { return key.time > time; });
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;
    const Key &a = next[-1], &b = *next;
    const float span = b.time - a.time, s = (time - a.time) / span, s2 = s * s, s3 = s2 * s;
    // A cubic Hermite curve. `in` and `out` are slopes per unit of time, hence the factor `span`.
    // Smooth gives 0.15625 at 0.25.
    return (2 * s3 - 3 * s2 + 1) * a.value + (s3 - 2 * s2 + s) * span * a.out + (3 * s2 - 2 * s3) * b.value +
           (s3 - s2) * span * b.in;
}

float Eased(Ease ease, float share) {
    const float left = 1 - share;
    switch (ease) {
        case Ease::kLinear:
            return share;
        case Ease::kOutQuad:
            return 1 - left * left;
        case Ease::kInOut:
            return share * share * (3 - 2 * share);
        case Ease::kOutBack:
            // Overshoots before it settles: a share of 0.5 gives about 1.09.
            return 1 - left * left * (2.70158f * left - 1.70158f);
    }
    return share;
}
