/*
 * Poses an object by the curves of a named clip and makes the calls bound to its events. Play
 * finds the clip in a table shared by all players, shows its first pose and joins Moving, which
 * then calls Advance in each frame until that returns false. Advance moves the time on, has Show
 * write the pose and makes the due calls last. Show keeps the resting pose apart from what the
 * clip wrote, so offsets don't add up from frame to frame.
 */
#include "engine/motion/clip_player.h"

#include "engine/base/log.h"
#include "engine/motion/moving.h"
#include "engine/widgets/widget.h"

namespace {

std::map<std::string, std::shared_ptr<const Clip>, std::less<>>& Clips() {
    static std::map<std::string, std::shared_ptr<const Clip>, std::less<>> clips;
    return clips;
}

void SetAlpha(const Object& object, float alpha) {
    if (auto* panel = object.Get<Panel>())
        panel->SetAlpha(alpha);
    else if (auto* widget = object.Get<Widget>())
        widget->SetAlpha(alpha);
}

}  // namespace

void ClipPlayer::Define(std::string name, Clip clip) {
    // A player holds its own pointer to its clip, so a new definition takes effect at the next
    // Play and leaves a running clip as it is.
    Clips()[std::move(name)] = std::make_shared<const Clip>(std::move(clip));
}

void ClipPlayer::Bind(std::string event, Call call) { calls_[std::move(event)] = std::move(call); }

void ClipPlayer::Play(std::string_view name) {
    static const auto unknown = std::make_shared<const Clip>(Clip{.events = {{0.2f, "AfterAnimation"}}});
    const auto found = Clips().find(name);
    clip_ = found == Clips().end() ? unknown : found->second;
    time_ = 0;
    // Lies below 0, so that an event at time 0 still passes `time > called_` in the first Advance.
    called_ = -1;
    Show(*clip_, 0);
    Moving<ClipPlayer>::Add(this);
}

bool ClipPlayer::Advance(float seconds) {
    const auto clip = clip_;
    if (!clip) return false;
    time_ += seconds;
    const bool over = time_ >= clip->seconds;
    Show(*clip, std::min(time_, clip->seconds));

    std::vector<Call> due;
    // At the end all events that are left are due, even those timed after `seconds`. With
    // `called_` at 0.15 and a clip of 0.2 s, a step to 0.21 still makes the event at 0.2.
    for (const auto& [time, name] : clip->events)
        if (time > called_ && (over || time <= time_) && calls_.contains(name)) due.push_back(calls_[name]);
    called_ = over ? -1 : time_;
    // A loop starts again at exactly 0: the 0.01 s beyond the end in that example is dropped.
    if (over) time_ = 0;
    if (over && !clip->loop) clip_ = nullptr;
    // The calls are made last, so that one of them can play the next clip.
    for (const Call& call : due) Guarded("clip", call);
    // Read after the calls, because Moving drops the player on false, even if a call has just
    // started another clip.
    return IsPlaying();
}

ClipPlayer::Pose ClipPlayer::PoseOf(const Object& object) {
    const Vec3 &at = object.LocalPosition(), &scale = object.LocalScale();
    return {at.x, at.y, object.LocalAngles().z, scale.x, scale.y};
}

void ClipPlayer::Show(const Clip& clip, float time) {
    static constexpr struct {
        const char* track;
        int axis;
        bool factor;
    } kAxes[] = {{"x", 0, false},    {"y", 1, false},     {"angle", 2, false}, {"scale", 3, true},
                 {"scale", 4, true}, {"scaleX", 3, true}, {"scaleY", 4, true}};
    Pose pose = PoseOf(*object);
    for (size_t i = 0; i < pose.size(); ++i)
        if (pose[i] != shown_[i]) rest_[i] = pose[i];
    // Each factor applies to the resting scale, so "scaleX" replaces "scale" on its axis. From a
    // rest of 2, "scale" 1.5 and "scaleX" 0.5 give a width of 1 and a height of 3.
    for (const auto& [track, axis, factor] : kAxes) {
        const auto curve = clip.tracks.find(track);
        if (curve == clip.tracks.end()) continue;
        const float value = curve->second(time);
        pose[axis] = factor ? rest_[axis] * value : rest_[axis] + value;
    }
    const Vec3 &at = object->LocalPosition(), &angles = object->LocalAngles(), &scale = object->LocalScale();
    object->SetLocalPosition({pose[0], pose[1], at.z});
    object->SetLocalAngles({angles.x, angles.y, pose[2]});
    object->SetLocalScale({pose[3], pose[4], scale.z});
    // Read back from the object, so that a value it stores differently from `pose` doesn't pass
    // for a change by others.
    shown_ = PoseOf(*object);
    if (const auto alpha = clip.tracks.find("alpha"); alpha != clip.tracks.end())
        SetAlpha(*object, alpha->second(time));
}
