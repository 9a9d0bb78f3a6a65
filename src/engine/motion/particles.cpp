/*
 * Throws small sprites from the widget's origin in random directions and lets gravity bend their
 * paths. Play fills `bits_` and joins Moving; Advance ages and moves the bits and removes those
 * past `seconds`, and Draw shows the ones that have appeared. While a fountain plays, an old bit
 * is made anew in its place.
 */
#include "engine/motion/particles.h"

#include <cmath>
#include <random>

#include "engine/motion/moving.h"

namespace {

constexpr float kTwoPi = 6.2831853f;

float Chance(float from, float to) {
    // Starts from the default seed, so each run of the program draws the same sequence, shared by
    // all particles.
    static std::minstd_rand dice;
    return std::uniform_real_distribution(from, to)(dice);
}

}  // namespace

void Particles::SetSprite(std::string_view atlas, std::string_view name) {
    atlas_ = Resources::FindAtlas(atlas);
    name_ = name;
    Redraw();
}

Particles::Bit Particles::NewBit(float age) const {
    const float angle = Chance(0, kTwoPi), speed = Chance(0.3f, 1) * spread;
    return {{}, {std::cos(angle) * speed, std::sin(angle) * speed}, age};
}

// Drops the bits still in flight. A fountain of 4 in 1 s starts with the ages 0, −0.25, −0.5 and
// −0.75, so one appears every quarter of a second.
void Particles::Play() {
    playing_ = true;
    bits_.clear();
    // The sprites of a fountain come one after another: one with an age below 0 has not appeared yet.
    for (int i = 0; i < count; ++i) bits_.push_back(NewBit(loop ? -seconds * i / count : 0));
    Moving<Particles>::Add(this);
}

void Particles::Stop() {
    playing_ = false;
    std::erase_if(bits_, [](const Bit& bit) { return bit.age < 0; });
}

bool Particles::Advance(float step) {
    for (Bit& bit : bits_) {
        bit.age += step;
        // Keeps the excess, so the spacing holds: an age of 1.02 with 1 s becomes 0.02. The lower
        // limit prevents a division by 0, whose NAN age would never reach the end.
        if (bit.age >= seconds && loop && playing_) bit = NewBit(std::fmod(bit.age, std::max(seconds, 0.01f)));
        if (bit.age < 0) continue;
        bit.speed.y -= gravity * step;
        bit.at = bit.at + bit.speed * step;
    }
    std::erase_if(bits_, [this](const Bit& bit) { return bit.age >= seconds; });
    playing_ = playing_ && !bits_.empty();
    Redraw();
    // After Stop this stays true until the last bit is gone.
    return !bits_.empty();
}

// The sprites shrink with their age.
void Particles::Draw(Mesh& mesh) {
    const SpriteInfo* sprite = atlas_ ? atlas_->Find(name_) : nullptr;
    if (!sprite) return;
    for (const Bit& bit : bits_) {
        if (bit.age < 0) continue;
        const Vec2 half = sprite->NaturalSize() * (0.5f * (1 - bit.age / seconds));
        mesh.Add({bit.at.x - half.x, bit.at.y - half.y, bit.at.x + half.x, bit.at.y + half.y}, *sprite);
    }
}
