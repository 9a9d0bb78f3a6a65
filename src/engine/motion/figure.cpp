/*
 * Runs named animations on numbered tracks and draws the sprite that their time leads to.
 * SetAnimation and AddAnimation queue entries and join Moving, whose calls of Advance age the
 * front entry of each track and pass on to the next one. Refresh then picks the sprite name from
 * the tracks and asks for a redraw if it has changed; Draw looks that name up in the atlas. Time
 * runs without art too, so a routine that waits in Ended goes on.
 */
#include "engine/motion/figure.h"

#include <cmath>
#include <nlohmann/json.hpp>

#include "engine/base/log.h"
#include "engine/draw/resources.h"
#include "engine/motion/moving.h"
#include "engine/widgets/layout.h"

namespace {
constexpr float kWithoutArt = 0.5f;
}

struct Figure::Art {
    struct Animation {
        std::vector<std::string> frames;
        float seconds = 0;
    };
    std::string atlas;
    float scale = 1;
    std::map<std::string, Animation, std::less<>> animations;

    const Animation* Find(const std::string& name) const {
        const auto found = animations.find(name);
        return found == animations.end() ? nullptr : &found->second;
    }
};

std::map<std::string, Figure::Art, std::less<>>& Figure::Known() {
    static std::map<std::string, Art, std::less<>> known;
    return known;
}

void Figure::Define(std::string_view json) {
    // Each figure is stored once it is complete, so an error in one leaves those stored before it
    // in place.
    Guarded("figures", [&] {
        const auto figures = nlohmann::json::parse(json);
        for (const auto& [name, figure] : figures.items()) {
            Art art{figure.at("atlas"), figure.value("scale", 1.f), {}};
            for (const auto& [key, animation] : figure.at("animations").items()) {
                auto& made = art.animations[key] = {animation.at("frames"), animation.at("seconds")};
                // Advance and Frame divide by the seconds, and Frame takes 1 from the number of
                // frames, so neither may be 0.
                if (made.frames.empty() || !(made.seconds > 0)) art.animations.erase(key);
            }
            Known()[name] = std::move(art);
        }
    });
}

const Figure::Art* Figure::FindArt() const {
    // The file is read at the first lookup. Its figures replace those of the same name that were
    // defined before then.
    static const bool loaded = [] {
        if (const auto json = Resources::Read("figures.json")) Define(*json);
        return true;
    }();
    const auto& known = Known();
    // With the data "cat" and the skin "red" this tries "cat_red" first and falls back to "cat".
    const auto dressed = known.find(data_ + "_" + skin_), found = dressed == known.end() ? known.find(data_) : dressed;
    return loaded && found != known.end() ? &found->second : nullptr;
}

void Figure::SetData(std::string_view figure) {
    data_ = figure;
    ClearTracks();
}

void Figure::SetSkin(std::string_view skin) {
    skin_ = skin;
    Refresh();
}

int Figure::SetAnimation(int track, std::string_view name, bool loop) {
    // No track may stay empty, as other methods read front() without a check. AddAnimation fills
    // this one before Refresh looks at it.
    tracks_[track].clear();
    return AddAnimation(track, name, loop);
}

int Figure::AddAnimation(int track, std::string_view name, bool loop) {
    // Shared by all figures and counted up for each entry, so the number of an old entry doesn't
    // match a later one.
    static int made = 0;
    tracks_[track].push_back({++made, std::string(name), loop});
    Refresh();
    // This also restarts the time of a figure that is already moving: all its tracks get a step of
    // 0 in this frame.
    Moving<Figure>::Add(this);
    return made;
}

Routine Figure::Ended(int entry) {
    // The Ref turns empty when the figure is gone, which a plain `this` could not show. A number
    // that Runs doesn't find counts as ended.
    return Until([figure = Ref<Figure>(this), entry] { return !figure || !figure->Runs(entry); });
}

void Figure::ClearTrack(int track) {
    tracks_.erase(track);
    Refresh();
}

void Figure::ClearTracks() {
    tracks_.clear();
    Refresh();
}

std::string Figure::Animation(int track) const {
    const auto found = tracks_.find(track);
    return found == tracks_.end() ? "" : found->second.front().name;
}

float Figure::Length(int track) const {
    const auto found = tracks_.find(track);
    return found == tracks_.end() ? 0 : Length(found->second.front());
}

float Figure::Length(const Entry& entry) const {
    const Art* art = FindArt();
    const auto* animation = art ? art->Find(entry.name) : nullptr;
    return animation ? animation->seconds : kWithoutArt;
}

bool Figure::Runs(int id) const {
    for (const auto& [track, entries] : tracks_)
        for (const Entry& entry : entries)
            if (entry.id == id) return !entry.ended;
    return false;
}

bool Figure::Advance(float seconds) {
    bool moves = false;
    for (auto& [track, entries] : tracks_) {
        Entry& now = entries.front();
        const float length = Length(now);
        now.time += seconds * speed_;
        if (now.time >= length) {
            // Set after the first round of a loop too, so Ended returns then although the loop
            // plays on.
            now.ended = true;
            // The excess goes to the next round or entry: 0.6 s into an animation of 0.5 s, the
            // next begins at 0.1. A last entry without a loop is held at its length. That lets an
            // entry added later take over at once, from 0.
            now.time = now.loop || entries.size() > 1 ? std::fmod(now.time, length) : length;
            if (entries.size() > 1) {
                entries[1].time = now.time;
                entries.erase(entries.begin());
            }
        }
        // Looks at the new front entry if the old one was just removed. Once all tracks rest, the
        // figure leaves Moving until AddAnimation joins it again.
        moves = moves || entries.front().loop || !entries.front().ended;
    }
    Refresh();
    return moves;
}

// Returns the name of the current sprite, from the highest track that has art.
std::string Figure::Frame() const {
    const Art* art = FindArt();
    if (!art) return "";
    for (auto track = tracks_.rbegin(); track != tracks_.rend(); ++track) {
        const Entry& now = track->second.front();
        const auto* animation = art->Find(now.name);
        if (!animation) continue;
        const size_t count = animation->frames.size();
        // Four frames in 0.8 s: at 0.5 s this gives 2.5, so frame 2. A held animation at 0.8 s
        // gives 4, which the limit turns into the last frame, 3.
        return animation->frames[std::min(count - 1, static_cast<size_t>(now.time / animation->seconds * count))];
    }
    return "";
}

void Figure::Refresh() {
    std::string frame = Frame();
    if (frame == frame_) return;
    frame_ = std::move(frame);
    Redraw();
}

void Figure::Draw(Mesh& mesh) {
    const Art* art = FindArt();
    const SpriteInfo* sprite = art ? Resources::FindAtlas(art->atlas)->Find(frame_) : nullptr;
    if (!sprite) return;
    const Vec2 half = sprite->NaturalSize() * (art->scale / 2), lean = Lean(GetPivot());
    // `lean` counts in halves of the sprite: a lean of 1 in x puts the right edge at 0.
    const Vec2 middle{-lean.x * half.x, -lean.y * half.y};
    mesh.Add({middle.x - half.x, middle.y - half.y, middle.x + half.x, middle.y + half.y}, *sprite);
}
