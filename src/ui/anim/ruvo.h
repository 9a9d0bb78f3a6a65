#pragma once
#include <array>
#include <string>

#include "engine/widgets/label.h"
#include "engine/widgets/sprite.h"
#include "ui/anim/targets.h"

// Timed effects. Each function makes a routine, which the caller starts on one of its components:
//     Start(RuvoCoroutines::AlphaChange(m_sprLogo, true, 0.3f, CALL(LogoAni)));
// Most effects make a step at the end of each frame. An effect that is stopped makes no end call. With `crescendo` the
// value goes from the first given value to the second, otherwise back; with `roop` it goes on endlessly.
class RuvoCoroutines : public Component {
public:
    // Some effects start others on this component.
    static inline Ref<RuvoCoroutines> Instance;
    void OnCreate() override { Instance = this; }

    // Fades.
    static Routine AlphaChange(Fading img, bool crescendo, float totalTime, Call end = {});
    static Routine AlphaChange(Fading img, float min, float max, bool crescendo, float totalTime, Call end = {});
    static Routine AlphaChange(Fading img, float end, float time);  // from the current alpha; begins at once
    static Routine StartDealyAlphaChange(Fading img, float min, float max, bool crescendo, float totalTime,
                                         float DelayTime, Call end = {});
    // Fades, waits for `nexttime` seconds and fades back.
    static Routine AlphaDealyChange(Fading img, bool crescendo, float totalTime, float nexttime);
    // Fades in and out `loopCnt` times. If it is stopped, the current fade goes on.
    static Routine AlphaSwap(Fading img, float time, int loopCnt);
    // Fades after a wait. Then puts the sprite back to its old place, opaque, and hides the money.
    static Routine AlphaChange1(Ref<Sprite> img, bool crescendo, float totalTime, Ref<Label> lbMoney,
                                Ref<Sprite> BgMoney, Vec3 v3PlayerinfoOrgpos, float WaitTime);

    // Blinking and changes of colour, `cnt` times there and back. `startR` to `endB` are colour values from 0 to 255.
    static Routine AlphaOnOffLoop(Fading img, float onTime, float offTime, bool crescendo, bool roop, int cnt);
    static Routine AlphaMinOnOffLoop(Fading img, float minimunAlpah, float onTime, float offTime, bool crescendo,
                                     bool roop, int cnt);
    static Routine ColorRGBChangeLoop(Ref<Label> pLabel, float startR, float endR, float startG, float endG,
                                      float startB, float endB, bool ChangeR, bool ChangeG, bool ChangeB, float onTime,
                                      float offTime, bool roop, int cnt);
    // For a sprite: the colour goes from start to end `cnt` times, without a way back.
    static Routine ColorRGBChangeLoop(Ref<Sprite> pSprite, float startR, float endR, float startG, float endG,
                                      float startB, float endB, bool ChangeR, bool ChangeG, bool ChangeB, float onTime,
                                      float offTime, bool roop, int cnt);
    // Also for a sprite, but there and back. `bLastMax` makes it white at the end.
    static Routine ColorRGBChangeLoop(Ref<Sprite> pLabel, float startR, float endR, float startG, float endG,
                                      float startB, float endB, bool ChangeR, bool ChangeG, bool ChangeB, float onTime,
                                      float offTime, bool bLastMax, bool roop, int cnt);
    static Routine ColorRGBBlinkLoop(Ref<Label> pLabel, Color startColor, Color endColor, float onTime, float offTime,
                                     bool roop, int cnt);

    // These play numbered sprites, which are called `name` and the number. `frameSpeed` is the time from one sprite to
    // the next, in seconds.
    static Routine AniSprite(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame, int endFrame,
                             Call end = {});
    static Routine AniSprite(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame, int endFrame,
                             int roopCnt, Call end = {});
    // Afterwards plays the sprite's clip `endAnimation`. With `init` the first sprite comes back after `initTimer`
    // seconds (0: never).
    static Routine AniSprite(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame, int endFrame,
                             bool init, float initTimer, std::string endAnimation = {});
    static Routine AniSpriteEnd(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame, int endFrame,
                                int endSet);
    // The sprite before number `ChangeFrame` stays for `ChangeSpeed` seconds, unless it is the very first one shown.
    static Routine AniSpriteChange(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame, int endFrame,
                                   int roopCnt, int ChangeFrame, float ChangeSpeed);
    // Plays the sprites `effCnt` times, from 0 to `maxFrame`, but number 0 only the first time. Then, with `rooping`,
    // repeats numbers `roopStart` + 1 to `roopEnd` and shows `BG` meanwhile. Then, with `objDisable`, hides the sprite.
    static Routine EffSprite(Ref<Sprite> img, std::string name, int effCnt, float frameSpeed, int maxFrame,
                             Ref<Object> BG, bool rooping, bool infiniteRoop, int roopStart, int roopEnd, int roopCnt,
                             bool objDisable, bool objDisableAlpha);

    // Fill amounts, switches, waits and calls.
    static Routine SpriteFillAmount(Ref<Sprite> img, bool crescendo, float time, bool roop, Call end = {});
    static Routine SpriteFillAmount(Ref<Sprite> img, float startValue, float EndValue, bool crescendo, float time,
                                    bool roop, Call end = {});  // ends on EndValue even without `crescendo`
    static Routine SpriteActive(Ref<Sprite> img, bool activeOff, float offTime);
    static Routine Delay(float totalTime);
    static Routine MethodName(float totalTime, Call name) { return DelayMethod(totalTime, std::move(name)); }
    static Routine DelayMethod(float totalTime, Call name);
    static Routine DelayAniEndMethod(Thing go, Call methodName);  // makes the call when the object's clip has ended

    // ObjMove, ObjGlobalMove and ObjMoveDelay slow down after half the time. If `time` is 0, ObjMoveNormal does not
    // move the object.
    static Routine ObjMove(Thing go, float time, Vec3 startPos, Vec3 EndPos, Call end = {});
    static Routine ObjGlobalMove(Thing go, float time, Vec3 startPos, Vec3 EndPos, Call end = {});
    static Routine ObjMoveDelay(Thing go, float time, Vec3 startPos, Vec3 EndPos, float DelayTime, Call end = {});
    static Routine ObjMoveNormal(Thing go, float time, Vec3 startPos, Vec3 EndPos, Call end = {});
    static Routine ObjGlobalMoveNormal(Thing go, float time, Vec3 startPos, Vec3 EndPos, Call end = {});
    // Offsets of the anchors: left, right, bottom, top.
    using Sides = std::array<float, 4>;
    static Routine AnchorsWidgetMove(Ref<Widget> widget, float time, Sides startPos, Sides EndPos, Call end = {});
    static Routine AnchorsSprMove(Ref<Sprite> spr, float time, Sides startPos, Sides EndPos, Call end = {}) {
        return AnchorsWidgetMove(spr, time, startPos, EndPos, std::move(end));
    }
    // Moves there and back `cnt` times, and then puts the object at EndPos.
    static Routine PingPongMove(Thing img, Vec3 startPos, Vec3 EndPos, float goTime, float backTime, int cnt,
                                Call end = {}) {
        return PingPongMove(img, startPos, EndPos, goTime, backTime, false, cnt, std::move(end));
    }
    static Routine PingPongMove(Thing img, Vec3 startPos, Vec3 EndPos, float goTime, float backTime, bool roop, int cnt,
                                Call end = {});
    // With `init` the object returns to its old place `initTimer` seconds after the movement.
    static Routine DownMove(Thing img, float downHeight, float totalTime, bool init, float initTimer);
    static Routine DownMoveEndMethod(Thing img, float downHeight, float totalTime, Call end = {});
    static Routine RainDownMove(Thing img, float rainHeight, float totalTime, bool endOff, Call end = {});
    // Swaying, for `effTime` seconds or, with `roop`, endlessly.
    static Routine MoveIdling(Thing img, float effTime, Vec3 vDirection, float fDistance, bool roop, float speed);
    static Routine MoveYIdling(Thing img, float effTime, float idleAngle, bool roop, float speed);

    // Changes of size, in x and y or in the chosen axes.
    static Routine ScaleChange(Thing img, bool crescendo, float minScale, float maxScale, float totalTime,
                               Call end = {});
    static Routine ScaleChange(Thing img, bool crescendo, float minScale, float maxScale, float totalTime,
                               bool bChangeX, bool bChangeY, bool bChangeZ, Call end = {});
    static Routine ScaleChange(Thing img, bool crescendo, float minScale, float maxScaleX, float maxScaleY,
                               float maxScaleZ, float totalTime, bool bChangeX, bool bChangeY, bool bChangeZ,
                               Call end = {});
    // For `UserSerial` 0, `maxScale` is 1.5. At the end the object's scale becomes 1.
    static Routine ScaleChange1(Thing img, bool crescendo, float minScale, float maxScale, int UserSerial,
                                float totalTime, float WaitTime, Call end = {});
    static Routine ScaleYChangePingPongLoop(Thing img, float minimumY, float onTime, float offTime, bool crescendo,
                                            bool roop, int cnt);
    static Routine ScaleXYChangePingPongLoop(Thing img, float minimumXY, float maximumXY, float onTime, float offTime,
                                             bool crescendo, bool roop, int cnt);

    // Turns about z. `clockwise` lowers the angle, except in RotateZChange, where it raises it.
    static Routine RotateZAddRotate(Thing img, bool clockwise, float moveValue, float totalTime, Call end = {});
    static Routine RotateZChange(Thing img, bool clockwise, float startRotate, float endRotate, float totalTime,
                                 Call end = {});
    static Routine RotateZRoop(Thing img, float speed, bool clockwise);
    static Routine RotateZRoop(Thing img, float totalTime, float speed, bool clockwise, Call end = {});
    static Routine RotateZIdling(Thing img, float effTime, float idleAngle, bool roop, float speed);
};
