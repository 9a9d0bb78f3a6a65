#include "engine/motion.h"
#include "ui/anim/ruvo.h"
#include "ui/anim/steps.h"

namespace {

void Show(const Ref<Sprite>& img, const std::string& name, int frame) { img->SetSprite(name + std::to_string(frame)); }

struct Frames {
    int start, end, passes = 1;
    int changeFrame = -1;  // the one before it stays longer
    float changeSpeed = 0;
};

// Each pass shows all frames; the very last one stands for one frame before this ends.
Routine Play(Ref<Sprite> img, std::string name, float frameSpeed, Frames frames) {
    int shown = frames.start, pass = 1;
    Show(img, name, shown);
    for (float left = frameSpeed; shown < frames.end || pass < frames.passes; co_await EndOfFrame()) {
        left -= Clock::Step();
        if (left > 0) continue;
        if (shown < frames.end) {
            ++shown;
        } else {
            shown = frames.start;
            ++pass;
        }
        Show(img, name, shown);
        const int next = shown < frames.end ? shown + 1 : frames.start;
        left = next == frames.changeFrame ? frames.changeSpeed : frameSpeed;
    }
}

Routine Fill(Ref<Sprite> img, float from, float to, float time, bool roop) {
    co_await EndOfFrame();
    do {
        co_await Over(time, [=](float share) { img->SetFillAmount(Mix(from, to, share)); });
    } while (roop && time > 0);
}

// An effect that counts on behind `first` after its last frame.
struct Effect {
    Ref<Sprite> img;
    std::string name;
    float frameSpeed;
    int shown = -1;
    float left = frameSpeed;

    // One step. True when it has come past its last frame: then it stands on `first`, which is not shown again.
    bool Advance(int first, int last) {
        left -= Clock::Step();
        if (left > 0) return false;
        if (++shown > last) {
            shown = first;
            return true;
        }
        Show(img, name, shown);
        left = frameSpeed;
        return false;
    }
    Routine Passes(int first, int last, bool endless, int count) {
        left = frameSpeed;
        for (int done = 0; endless || done < count;) {
            if (Advance(first, last)) {
                ++done;
                if (first < last) continue;
            }
            co_await EndOfFrame();
        }
    }
};

}  // namespace

Routine RuvoCoroutines::AniSprite(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame, int endFrame,
                                  Call end) {
    return AniSprite(img, std::move(name), frameSpeed, startFrame, endFrame, 1, std::move(end));
}

Routine RuvoCoroutines::AniSprite(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame, int endFrame,
                                  int roopCnt, Call end) {
    co_await EndOfFrame();
    co_await Play(img, name, frameSpeed, {startFrame, endFrame, roopCnt});
    end();
}

Routine RuvoCoroutines::AniSprite(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame, int endFrame,
                                  bool init, float initTimer, std::string endAnimation) {
    co_await EndOfFrame();
    co_await Play(img, name, frameSpeed, {startFrame, endFrame});
    if (auto* clips = img->object->Get<ClipPlayer>(); clips && !endAnimation.empty()) clips->Play(endAnimation);
    if (!init) co_return;
    for (float left = initTimer; left > 0; co_await EndOfFrame())
        if ((left -= Clock::Step()) <= 0) Show(img, name, startFrame);
}

Routine RuvoCoroutines::AniSpriteEnd(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame, int endFrame,
                                     int endSet) {
    co_await EndOfFrame();
    co_await Play(img, name, frameSpeed, {startFrame, endFrame});
    Show(img, name, endSet);
}

Routine RuvoCoroutines::AniSpriteChange(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame,
                                        int endFrame, int roopCnt, int ChangeFrame, float ChangeSpeed) {
    co_await EndOfFrame();
    co_await Play(img, name, frameSpeed, {startFrame, endFrame, roopCnt, ChangeFrame, ChangeSpeed});
}

Routine RuvoCoroutines::EffSprite(Ref<Sprite> img, std::string name, int effCnt, float frameSpeed, int maxFrame,
                                  Ref<Object> BG, bool rooping, bool infiniteRoop, int roopStart, int roopEnd,
                                  int roopCnt, bool objDisable, bool objDisableAlpha) {
    co_await EndOfFrame();
    img->object->SetActive(true);
    Effect effect{img, name, frameSpeed};
    co_await effect.Passes(0, maxFrame, false, effCnt);
    if (rooping) {
        if (BG) BG->SetActive(true);
        effect.shown = roopStart;
        co_await effect.Passes(roopStart, roopEnd, infiniteRoop, roopCnt);
        if (BG) BG->SetActive(false);
    }
    if (!objDisable) co_return;
    if (objDisableAlpha) {
        Instance->Start(AlphaChange(img, false, 1));
        effect.left = frameSpeed;
        for (Progress closing{1.1}; !closing.Done(); co_await EndOfFrame()) {
            closing.Step();
            if (effect.Advance(roopStart, roopEnd)) effect.Advance(roopStart, roopEnd);
        }
        img->SetAlpha(1);
    }
    Show(img, name, 0);
    img->object->SetActive(false);
}

Routine RuvoCoroutines::SpriteFillAmount(Ref<Sprite> img, bool crescendo, float time, bool roop, Call end) {
    co_await Fill(img, !crescendo, crescendo, time, roop);
    end();
}

Routine RuvoCoroutines::SpriteFillAmount(Ref<Sprite> img, float startValue, float EndValue, bool crescendo, float time,
                                         bool roop, Call end) {
    if (crescendo)
        co_await Fill(img, startValue, EndValue, time, roop);
    else
        co_await Fill(img, EndValue, startValue, time, roop);
    img->SetFillAmount(EndValue);
    end();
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
    do {
        co_await EndOfFrame();
    } while (playing());
    methodName();
}
