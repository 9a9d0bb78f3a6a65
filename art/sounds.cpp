/*
 * Computes sounds from formulas and returns them as the bytes of a WAV file. MakeSound looks up a
 * recipe by its name, or reads a single note from the name, and runs it. A recipe creates a Mix of
 * a fixed length and adds bells, pads, brushes and knocks, which all go through Add and are summed
 * in one buffer. Loudness inside a recipe is therefore only relative: Wav, the last step, scales
 * the highest sample to the wanted peak.
 */
#include "sounds.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <functional>
#include <map>
#include <numbers>
#include <vector>

#include "wanted.h"

namespace {

constexpr int kRate = 44100;
constexpr double kTurn = 2 * std::numbers::pi;

using Wave = std::vector<double>;

// Returns a note's frequency by its distance from the middle A in half tones.
double Pitch(double steps) { return 440 * std::pow(2, steps / 12); }

class Mix {
public:
    explicit Mix(double seconds, bool loop = false) : wave_(static_cast<size_t>(seconds * kRate)), loop_(loop) {}

    // Adds a sound that starts at `at` and lasts `seconds`. `sample` returns its value at each moment. In a loop, sound
    // beyond the end is added to the beginning.
    Mix& Add(double at, double seconds, const std::function<double(double)>& sample) {
        // Positions are whole samples: 0.1 s is sample 4410. `sample` is called once for each
        // moment in rising order, which Brush relies on, and gets the time since the start of this
        // sound, not of the mix.
        const size_t start = static_cast<size_t>(at * kRate), count = static_cast<size_t>(seconds * kRate);
        for (size_t i = 0; i < count; ++i) {
            size_t place = start + i;
            // Outside a loop the rest is cut off. In Lobby the last chord runs from 7.2 to 10.3 s
            // in a mix of 9.6, so its final 0.7 s lands on the beginning and hides the seam.
            if (place >= wave_.size() && !loop_) break;
            place %= wave_.size();
            const double end = static_cast<double>(count - i) / (0.005 * kRate);  // no click at the end
            wave_[place] += sample(static_cast<double>(i) / kRate) * std::min(1., end);
        }
        return *this;
    }

    // A struck bar of wood or metal: few overtones that die away quickly.
    Mix& Bell(double at, double steps, double loud = 1, double length = 0.5) {
        const double pitch = Pitch(steps);
        // Twice `length` is enough for the tone to die away: at its end exp(-8) leaves about
        // 0.0003 of the loudness.
        return Add(at, length * 2, [=](double t) {
            const double attack = std::min(1., t / 0.003);
            return loud * attack * std::exp(-t * 4 / length) *
                   (std::sin(kTurn * pitch * t) +
                    0.35 * std::exp(-t * 9 / length) * std::sin(kTurn * pitch * 3.01 * t) +
                    0.12 * std::exp(-t * 16 / length) * std::sin(kTurn * pitch * 6.2 * t));
        });
    }

    // A held soft tone that swells and fades.
    Mix& Pad(double at, double steps, double loud, double length) {
        const double pitch = Pitch(steps);
        return Add(at, length, [=](double t) {
            const double swell = std::sin(std::numbers::pi * t / length);
            // The two side tones are slightly out of tune, so they beat slowly: at 220 Hz the
            // lower one is 0.44 Hz off, which makes one swell in about 2.3 s.
            return loud * swell *
                   (std::sin(kTurn * pitch * t) + 0.3 * std::sin(kTurn * pitch * 1.003 * 2 * t) +
                    0.5 * std::sin(kTurn * pitch * 0.998 * t));
        });
    }

    // Air or paper: noise through a band that moves from one pitch to another.
    Mix& Brush(double at, double length, double from, double to, double loud, double sharp = 1.2) {
        // The generator needs a seed other than 0, or it would stay at 0 for ever. The seed is
        // fixed, so a brush sounds the same each time.
        uint32_t seed = 0x9E3779B9;
        double low = 0, band = 0, soft = 0;
        return Add(at, length, [=](double t) mutable {
            seed ^= seed << 13, seed ^= seed >> 17, seed ^= seed << 5;
            const double noise = static_cast<double>(seed) / 2147483648. - 1, share = t / length;
            // The band glides from `from` to `to` in a straight line. The limit of 9000 keeps
            // `cut` below about 1.2, as a large factor makes this kind of filter unstable.
            const double cut = 2 * std::sin(std::numbers::pi * std::min(from + (to - from) * share, 9000.) / kRate);
            low += cut * band;
            band += cut * (noise - low - sharp * band);
            soft += 0.25 * (band - soft);  // softens the noise, so that paper does not hiss
            // The power of 0.6 moves the loudest point forward, to about 31 percent of the length,
            // for a quick start and a longer fade.
            return loud * soft * std::pow(std::sin(std::numbers::pi * std::pow(share, 0.6)), 1.3);
        });
    }

    // A short knock, like a finger on a table.
    Mix& Knock(double at, double pitch, double loud, double length = 0.09) {
        // Here `pitch` is in Hz, not in half tones. The last factor makes it fall while the knock
        // fades: 900 slides to 450 by `length`, when less than 1 percent of the loudness is left.
        return Add(at, length * 2, [=](double t) {
            return loud * std::min(1., t / 0.002) * std::exp(-t * 5 / length) *
                   std::sin(kTurn * pitch * t * (1 - 0.25 * std::min(1., t / length)));
        });
    }

    std::string Wav(double peak) const {
        // Not 0, so that a silent mix is not divided by zero.
        double highest = 1e-9;
        for (const double value : wave_) highest = std::max(highest, std::abs(value));
        std::string bytes;
        // WAV wants the lowest byte first: 44100 is AC44 in hexadecimal and is written as 44 AC 00
        // 00.
        const auto put = [&](uint32_t value, int count) {
            for (int i = 0; i < count; ++i) bytes += static_cast<char>(value >> (8 * i) & 255);
        };
        const auto size = static_cast<uint32_t>(wave_.size() * 2);
        // The first size counts what follows it: 36 bytes of header and the samples. Then come
        // plain PCM, one channel, the rate, the bytes per second, 2 bytes per sample and 16 bits.
        bytes += "RIFF", put(36 + size, 4), bytes += "WAVEfmt ", put(16, 4), put(1, 2), put(1, 2);
        put(kRate, 4), put(kRate * 2, 4), put(2, 2), put(16, 2), bytes += "data", put(size, 4);
        // With a peak of 0.4 the loudest sample becomes 13107. A peak above 1 would overflow the
        // 16 bits.
        for (const double value : wave_)
            put(static_cast<uint16_t>(static_cast<int16_t>(std::lround(value / highest * peak * 32767))), 2);
        return bytes;
    }

private:
    Wave wave_;
    const bool loop_;
};

Mix Notes(std::initializer_list<double> steps, double apart, double length = 0.5) {
    // The last bell may be cut off, but not before 1.6 times its `length`, when exp(-6.4) leaves
    // less than 0.2 percent of it.
    Mix mix(apart * static_cast<double>(steps.size()) + length * 1.6);
    double at = 0;
    for (const double step : steps) mix.Bell(at, step, 1, length), at += apart;
    return mix;
}

Mix Note(double step) { return Mix(0.3).Bell(0, step, 1, 0.15); }

Mix Coins(int count, double apart) {
    Mix mix(count * apart + 0.5);
    for (int i = 0; i < count; ++i) {
        const double up = 26 + (i * 5) % 7;
        mix.Bell(i * apart, up, 0.8, 0.16).Bell(i * apart + 0.012, up + 7.1, 0.6, 0.2);
    }
    return mix;
}

// Calm music: four bars of slow chords with a few notes above them. `shift` raises it by half tones.
Mix Lobby(double shift) {
    Mix mix(9.6, true);
    const double chords[4][4] = {{-21, -9, -5, -2}, {-24, -12, -5, 0}, {-28, -12, -9, -4}, {-26, -10, -7, -2}};
    const double tune[] = {7, 10, 14, 12, 10, 7, 3, 7, 8, 12, 15, 12, 10, 14, 10, 5};
    for (int bar = 0; bar < 4; ++bar)
        for (int i = 0; i < 4; ++i) mix.Pad(bar * 2.4, chords[bar][i] + shift, i ? 0.16 : 0.26, 3.1);
    // Sixteen steps of 0.6 s fill the 9.6 s. Every second note comes 0.03 s late, which gives a
    // slight sway, and the tune lies an octave lower than written.
    for (int i = 0; i < 16; ++i) mix.Bell(i * 0.6 + (i % 2 ? 0.03 : 0), tune[i] + shift - 12, i % 4 ? 0.11 : 0.16, 1.1);
    return mix;
}

// The music of the snail race.
Mix Race() {
    Mix mix(6.4, true);
    const double bass[] = {-21, -14, -16, -9}, tune[] = {3, 7, 10, 7, 12, 10, 7, 3, 5, 8, 12, 8, 10, 7, 5, 2};
    for (int i = 0; i < 32; ++i) {
        mix.Knock(i * 0.2, i % 4 ? 190 : 95, i % 4 ? 0.25 : 0.6, 0.07);
        mix.Bell(i * 0.2, tune[i % 16], 0.16, 0.22);
        // `i / 8` is a whole-number division: each bass note serves for eight steps and is struck
        // at four of them.
        if (i % 2 == 0) mix.Bell(i * 0.2, bass[i / 8], 0.3, 0.3);
    }
    return mix;
}

struct Recipe {
    std::function<Mix()> make;
    double peak = 0.4;
};

// Built at the first call and then kept. The entries hold functions, so no sound is computed
// before it is asked for.
const std::map<std::string_view, Recipe>& Recipes() {
    static const std::map<std::string_view, Recipe> recipes{
        {"click", {[] { return Mix(0.12).Knock(0, 900, 1, 0.03).Knock(0.004, 420, 0.7, 0.04); }, 0.3}},
        {"slide", {[] { return Mix(0.22).Brush(0, 0.2, 1800, 4200, 1); }, 0.25}},
        {"flip",
         {[] {
              return Mix(0.2)
                  .Brush(0, 0.07, 3000, 6000, 1)
                  .Brush(0.07, 0.09, 4500, 2200, 0.8)
                  .Knock(0.1, 300, 0.25, 0.04);
          },
          0.28}},
        {"deal", {[] { return Mix(0.16).Brush(0, 0.1, 2600, 5200, 1).Knock(0.07, 240, 0.35, 0.05); }, 0.25}},
        {"shuffle",
         {[] {
              Mix mix(1.0);
              for (int i = 0; i < 22; ++i) mix.Brush(0.02 + i * 0.036, 0.04, 3200 + i * 60, 4800, 0.6 + 0.02 * i);
              return mix.Knock(0.88, 220, 0.5, 0.06);
          },
          0.28}},
        {"throw",
         {[] {
              return Mix(0.26).Brush(0, 0.13, 1500, 4600, 0.9).Knock(0.11, 190, 1, 0.08).Knock(0.115, 520, 0.3, 0.03);
          },
          0.38}},
        {"bone",
         {[] { return Mix(0.2).Knock(0, 1300, 0.8, 0.025).Knock(0.006, 640, 1, 0.05).Knock(0.05, 980, 0.3, 0.02); },
          0.38}},
        {"pass",
         {[] {
              return Notes({2, -3}, 0.12, 0.22);
          },
          0.28}},
        {"turn",
         {[] {
              return Notes({7, 14}, 0.1, 0.4);
          },
          0.35}},
        {"tick", {[] { return Mix(0.08).Knock(0, 1500, 1, 0.02).Knock(0.002, 750, 0.4, 0.02); }, 0.25}},
        {"alarm",
         {[] {
              return Notes({14, 14, 14}, 0.14, 0.12);
          },
          0.32}},
        {"coin", {[] { return Coins(1, 0.1); }, 0.3}},
        {"coins", {[] { return Coins(9, 0.06); }, 0.32}},
        {"roll", {[] { return Mix(0.07).Bell(0, 19, 1, 0.05); }, 0.16}},
        {"rollend",
         {[] {
              return Notes({19, 26}, 0.05, 0.4);
          },
          0.3}},
        {"chips",
         {[] {
              return Mix(0.3)
                  .Knock(0, 1900, 1, 0.02)
                  .Knock(0.045, 2300, 0.8, 0.02)
                  .Knock(0.08, 2050, 0.6, 0.02)
                  .Knock(0.1, 800, 0.4, 0.03);
          },
          0.3}},
        {"win",
         {[] {
              return Notes({3, 7, 10, 15, 19}, 0.11, 0.8);
          },
          0.42}},
        {"lose",
         {[] {
              return Notes({5, 3, 0, -4}, 0.17, 0.6);
          },
          0.3}},
        {"good",
         {[] {
              return Notes({10, 15}, 0.09, 0.45);
          },
          0.34}},
        {"special",
         {[] {
              return Notes({3, 10, 15, 22}, 0.07, 0.7);
          },
          0.4}},
        {"jackpot",
         {[] {
              Mix mix(2.6);
              const double steps[] = {3, 7, 10, 15, 10, 15, 19, 22, 27};
              for (int i = 0; i < 9; ++i)
                  mix.Bell(i * 0.12, steps[i], 1, 0.9).Bell(i * 0.12 + 0.01, steps[i] - 12, 0.5, 0.9);
              for (int i = 0; i < 14; ++i) mix.Bell(1.1 + i * 0.06, 27 + (i * 5) % 12, 0.25, 0.3);
              return mix;
          },
          0.45}},
        {"dragon",
         {[] { return Mix(0.9).Brush(0, 0.85, 180, 900, 1.2, 0.6).Pad(0, -21, 0.5, 0.85).Bell(0.5, 15, 0.3, 0.4); },
          0.36}},
        {"light",
         {[] { return Mix(0.8).Brush(0, 0.7, 800, 7000, 0.6, 0.5).Bell(0.1, 27, 0.3, 0.6).Bell(0.2, 34, 0.25, 0.6); },
          0.3}},
        {"fly", {[] { return Mix(0.5).Brush(0, 0.48, 500, 2600, 1, 0.7); }, 0.25}},
        {"heart",
         {[] {
              return Notes({12, 19, 24}, 0.07, 0.35);
          },
          0.32}},
        {"bomb", {[] { return Mix(0.9).Brush(0, 0.8, 900, 90, 1.4, 0.7).Knock(0, 70, 1.4, 0.4); }, 0.5}},
        {"spring",
         {[] {
              // The pitch is the slope of the phase, 300 + 1800 t, so it climbs from 300 to 1110
              // Hz within the 0.45 s.
              return Mix(0.5).Add(
                  0, 0.45, [](double t) { return std::exp(-t * 6) * std::sin(kTurn * (300 * t + 900 * t * t)); });
          },
          0.3}},
        {"popup",
         {[] { return Mix(0.4).Brush(0, 0.16, 900, 2600, 0.5).Bell(0.03, 10, 0.6, 0.25).Bell(0.09, 15, 0.5, 0.3); },
          0.26}},
        {"intro",
         {[] {
              return Mix(1.5)
                  .Brush(0, 0.7, 500, 3800, 0.5, 0.6)
                  .Bell(0.25, 3, 0.5, 0.8)
                  .Bell(0.37, 10, 0.5, 0.8)
                  .Bell(0.49, 15, 0.6, 1);
          },
          0.32}},
        {"notice",
         {[] {
              return Notes({15, 10, 15}, 0.13, 0.45);
          },
          0.32}},
        {"on",
         {[] {
              return Notes({8, 15}, 0.07, 0.2);
          },
          0.28}},
        {"off",
         {[] {
              return Notes({15, 8}, 0.07, 0.2);
          },
          0.28}},
        {"door",
         {[] {
              return Notes({3, 10}, 0.16, 0.5);
          },
          0.26}},
        {"doorout",
         {[] {
              return Notes({10, 3}, 0.16, 0.5);
          },
          0.26}},
        {"dice",
         {[] {
              Mix mix(0.75);
              // Each gap is 0.78 of the one before, like dice coming to rest: the first knocks
              // fall at 0.02, 0.152 and 0.255 s, and the loudness sinks from 1 to 0.44.
              for (int i = 0; i < 9; ++i)
                  mix.Knock(0.02 + 0.6 * (1 - std::pow(0.78, i)), 900 + (i * 370) % 700, 1 - i * 0.07, 0.02);
              return mix;
          },
          0.34}},
        {"crawl",
         {[] { return Mix(1.1, true).Brush(0, 0.5, 280, 760, 1, 0.5).Brush(0.55, 0.5, 240, 640, 1, 0.5); }, 0.12}},
        {"lobby", {[] { return Lobby(0); }, 0.22}},
        {"race", {[] { return Race(); }, 0.2}},
        {"tournament", {[] { return Lobby(5); }, 0.24}}};
    return recipes;
}

}  // namespace

std::string MakeSound(std::string_view recipe) {
    constexpr std::string_view kNote = "note";  // followed by its distance from the middle A in half tones
    // The number follows at once: `note-3` gives about 370 Hz, and std::stod throws if there is
    // none. This test comes before the table, so a recipe there must not begin with `note`;
    // `notice` does not.
    if (recipe.starts_with(kNote)) return Note(std::stod(std::string(recipe.substr(kNote.size())))).Wav(0.34);
    const auto found = Recipes().find(recipe);
    if (found == Recipes().end()) throw Undrawn();
    return found->second.make().Wav(found->second.peak);
}
