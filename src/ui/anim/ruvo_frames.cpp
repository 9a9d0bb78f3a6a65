/*
 * Animates sprites by swapping numbered images, and also fills, switches and waits. Frames plays a
 * range a given number of times and is done as soon as the last sprite is set, while Passes, which
 * EffSprite uses, lets the last sprite stay for its time too. Both count down the time of the
 * current sprite and start it afresh at a change, so a routine has to call Step once in each
 * frame.
 */
#include <algorithm>

#include "engine/motion/clip_player.h"
#include "engine/widgets/sprite.h"
#include "ui/anim/ruvo.h"
#include "ui/anim/steps.h"

namespace {

void Show(const Ref<Sprite>& img, const std::string& name, int frame) { img->SetSprite(name + std::to_string(frame)); }

// Plays numbered sprites. Done returns true as soon as the last one is set.
class Frames {
public:
    Frames(Ref<Sprite> img, std::string name, float frameSpeed, int start, int end, int passes = 1)
        : img_(img),
          name_(std::move(name)),
          speed_(frameSpeed),
          left_(frameSpeed),
          start_(start),
          end_(end),
          shown_(start),
          passes_(passes) {
        Show(img_, name_, start);
    }
    // Makes the sprite before number `frame` stay for `seconds`, unless it is the very first one shown.
    void StayBefore(int frame, float seconds) {
        changeFrame_ = frame;
        changeSpeed_ = seconds;
    }
    // With sprites 0 to 2 and two passes, Step leads from 2 back to 0 and lowers `passes_` to 1,
    // and the next 2 ends it. A count of 0 or less plays once, like 1.
    bool Done() const { return shown_ >= end_ && passes_ <= 1; }
    void Step() {
        // Moves on by one sprite at most, and time beyond the limit is dropped: at 0.1 seconds per
        // sprite and 0.06 per frame, the change comes after 0.12.
        left_ -= Clock::Step();
        if (left_ > 0) return;
        if (shown_ >= end_) --passes_;
        shown_ = Next();
        Show(img_, name_, shown_);
        // Next now means the sprite after the one just set. At the end of the range it gives
        // `start_`, so a change frame equal to the start lengthens the last sprite before a new
        // pass.
        left_ = Next() == changeFrame_ ? changeSpeed_ : speed_;
    }

private:
    int Next() const { return shown_ < end_ ? shown_ + 1 : start_; }

    Ref<Sprite> img_;
    std::string name_;
    float speed_, left_;
    int start_, end_, shown_, passes_;
    int changeFrame_ = -1;
    float changeSpeed_ = 0;
};

// Plays the sprites of an effect several times. A repeated pass skips the sprite `first`.
struct Passes {
    Ref<Sprite> img;
    std::string name;
    float frameSpeed;
    int shown = -1;
    float left = 0;
    int toGo = 0;

    void Begin(int count) {
        left = frameSpeed;
        // Step stops when `toGo` falls to exactly 0, so a negative count has to become 0 here, or
        // the passes would not end.
        toGo = std::max(count, 0);
    }
    // Call this in every frame. Returns false if no pass is left.
    bool Step(int first, int last, bool endless) {
        if (!endless && toGo == 0) return false;
        left -= Clock::Step();
        if (left > 0) return true;
        // With sprites 0 to 3 and two passes this shows 0, 1, 2, 3, 1, 2, 3: the first pass starts
        // from -1, a later one from `first`, which the second increment skips. The last sprite
        // keeps its time before false is returned.
        if (++shown > last) {
            shown = first;
            if (!endless && --toGo == 0) return false;
            ++shown;
        }
        Show(img, name, shown);
        left = frameSpeed;
        return true;
    }
};

Routine Fill(Ref<Sprite> img, float from, float to, std::optional<float> atLast, float time, bool roop, Call end) {
    co_await EndOfFrame();
    // The time is tested as well as `roop`, because with a time of 0 the inner loop makes no step
    // and does not wait, so the outer one would spin without letting a frame pass.
    do {
        for (Progress passed{time}; !passed.Done(); co_await EndOfFrame())
            img->SetFillAmount(Mix(from, to, passed.Step()));
    } while (roop && time > 0);
    if (atLast) img->SetFillAmount(*atLast);
    end();
}

}  // namespace

Routine RuvoCoroutines::AniSprite(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame, int endFrame,
                                  Call end) {
    return AniSprite(img, std::move(name), frameSpeed, startFrame, endFrame, 1, std::move(end));
}

Routine RuvoCoroutines::AniSprite(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame, int endFrame,
                                  int roopCnt, Call end) {
    co_await EndOfFrame();
    for (Frames frames{img, name, frameSpeed, startFrame, endFrame, roopCnt}; !frames.Done(); co_await EndOfFrame())
        frames.Step();
    end();
}

Routine RuvoCoroutines::AniSprite(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame, int endFrame,
                                  bool init, float initTimer, std::string endAnimation) {
    co_await EndOfFrame();
    for (Frames frames{img, name, frameSpeed, startFrame, endFrame}; !frames.Done(); co_await EndOfFrame())
        frames.Step();
    if (auto* clips = img->object->Get<ClipPlayer>(); clips && !endAnimation.empty()) clips->Play(endAnimation);
    if (!init) co_return;
    for (float left = initTimer; left > 0; co_await EndOfFrame())
        if ((left -= Clock::Step()) <= 0) Show(img, name, startFrame);
}

Routine RuvoCoroutines::AniSpriteEnd(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame, int endFrame,
                                     int endSet) {
    co_await EndOfFrame();
    for (Frames frames{img, name, frameSpeed, startFrame, endFrame}; !frames.Done(); co_await EndOfFrame())
        frames.Step();
    // Frames is done once the last sprite is set, so `endSet` replaces that sprite at the next
    // frame end, not after `frameSpeed`.
    Show(img, name, endSet);
}

Routine RuvoCoroutines::AniSpriteChange(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame,
                                        int endFrame, int roopCnt, int ChangeFrame, float ChangeSpeed) {
    co_await EndOfFrame();
    Frames frames{img, name, frameSpeed, startFrame, endFrame, roopCnt};
    frames.StayBefore(ChangeFrame, ChangeSpeed);
    for (; !frames.Done(); co_await EndOfFrame()) frames.Step();
}

Routine RuvoCoroutines::EffSprite(Ref<Sprite> img, std::string name, int effCnt, float frameSpeed, int maxFrame,
                                  Ref<Object> BG, bool rooping, bool infiniteRoop, int roopStart, int roopEnd,
                                  int roopCnt, bool objDisable, bool objDisableAlpha) {
    co_await EndOfFrame();
    img->object->SetActive(true);
    Passes passes{img, name, frameSpeed};
    for (passes.Begin(effCnt); passes.Step(0, maxFrame, false);) co_await EndOfFrame();
    if (rooping) {
        if (BG) BG->SetActive(true);
        // Step increments first, so with roopStart 4, roopEnd 6 and roopCnt 2 the sprites are 5,
        // 6, 5, 6. With infiniteRoop the code after this loop is not reached.
        passes.shown = roopStart;
        for (passes.Begin(roopCnt); passes.Step(roopStart, roopEnd, infiniteRoop);) co_await EndOfFrame();
        if (BG) BG->SetActive(false);
    }
    if (!objDisable) co_return;
    if (objDisableAlpha) {
        // `false` selects the fade from 1 to 0. It runs on Instance beside this routine, which
        // goes on playing sprites. The 1.1 seconds below outlast the fade of 1 second, so that it
        // does not write its alpha after the return to 1.
        Instance->Start(AlphaChange(img, false, 1));
        passes.Begin(0);
        for (Progress closing{1.1}; !closing.Done(); co_await EndOfFrame()) {
            closing.Step();
            passes.Step(roopStart, roopEnd, true);
        }
        img->SetAlpha(1);
    }
    Show(img, name, 0);
    img->object->SetActive(false);
}

Routine RuvoCoroutines::SpriteFillAmount(Ref<Sprite> img, bool crescendo, float time, bool roop, Call end) {
    return Fill(img, !crescendo, crescendo, {}, time, roop, std::move(end));
}

Routine RuvoCoroutines::SpriteFillAmount(Ref<Sprite> img, float startValue, float EndValue, bool crescendo, float time,
                                         bool roop, Call end) {
    const float from = crescendo ? startValue : EndValue, to = crescendo ? EndValue : startValue;
    return Fill(img, from, to, EndValue, time, roop, std::move(end));
}

Routine RuvoCoroutines::SpriteActive(Ref<Sprite> img, bool activeOff, float offTime) {
    co_await EndOfFrame();
    img->object->SetActive(true);
    co_await Linger(offTime);
    if (activeOff) img->object->SetActive(false);
}

Routine RuvoCoroutines::Delay(float totalTime) {
    co_await EndOfFrame();
    co_await Linger(totalTime);
}

Routine RuvoCoroutines::DelayMethod(float totalTime, Call name) {
    co_await Delay(totalTime);
    name();
}

Routine RuvoCoroutines::DelayAniEndMethod(Thing go, Call methodName) {
    const auto playing = [&] {
        const auto* clips = go->Get<ClipPlayer>();
        return clips && clips->IsPlaying();
    };
    // Waits once before it asks, so a clip that starts later in this frame still counts. For an
    // object without a ClipPlayer the call comes after this one wait.
    do {
        co_await EndOfFrame();
    } while (playing());
    methodName();
}
