#pragma once
#include <array>
#include <string>

#include "engine/widgets/label.h"
#include "engine/widgets/sprite.h"
#include "ui/anim/targets.h"

// Timed effects. Each call makes a routine that the caller starts on a host of its own:
//     Start(RuvoCoroutines::AlphaChange(m_sprLogo, true, 0.3f, CALL(LogoAni)));
// It writes one value at the end of every frame, the frame of its start included; the frame after the last value brings
// the end call, if there is one. Stopped, or with its host hidden, it leaves things as they are and calls nobody.
// Values are read from what it drives when the first frame ends, not when the routine is made.
// `crescendo` goes from the first value to the second, otherwise back; `roop` is endless.
class RuvoCoroutines : public Component {
public:
    // The one made last. A few effects start others on it.
    static inline Ref<RuvoCoroutines> Instance;
    void OnCreate() override { Instance = this; }

    // Fades.
    static Routine AlphaChange(Fading img, bool crescendo, float totalTime, Call end = {});
    static Routine AlphaChange(Fading img, float min, float max, bool crescendo, float totalTime, Call end = {});
    static Routine AlphaChange(Fading img, float end, float time);  // from its alpha; in the routine phase, at once
    static Routine StartDealyAlphaChange(Fading img, float min, float max, bool crescendo, float totalTime,
                                         float DelayTime, Call end = {});
    static Routine AlphaDealyChange(Fading img, bool crescendo, float totalTime, float nexttime);  // there, hold, back
    static Routine AlphaSwap(Fading img, float time, int loopCnt);
    // After a wait; then the sprite is put back where it was, opaque, and the money is hidden.
    static Routine AlphaChange1(Ref<Sprite> img, bool crescendo, float totalTime, Ref<Label> lbMoney,
                                Ref<Sprite> BgMoney, Vec3 v3PlayerinfoOrgpos, float WaitTime);

    // Blinks and colours; `cnt` counts both ways as one. Channels go from 0 to 255.
    static Routine AlphaOnOffLoop(Fading img, float onTime, float offTime, bool crescendo, bool roop, int cnt);
    static Routine AlphaMinOnOffLoop(Fading img, float minimunAlpah, float onTime, float offTime, bool crescendo,
                                     bool roop, int cnt);
    static Routine ColorRGBChangeLoop(Ref<Label> pLabel, float startR, float endR, float startG, float endG,
                                      float startB, float endB, bool ChangeR, bool ChangeG, bool ChangeB, float onTime,
                                      float offTime, bool roop, int cnt);
    // On a sprite it only goes there, `cnt` times, and jumps back.
    static Routine ColorRGBChangeLoop(Ref<Sprite> pSprite, float startR, float endR, float startG, float endG,
                                      float startB, float endB, bool ChangeR, bool ChangeG, bool ChangeB, float onTime,
                                      float offTime, bool roop, int cnt);
    // There and back; `bLastMax` leaves it white.
    static Routine ColorRGBChangeLoop(Ref<Sprite> pLabel, float startR, float endR, float startG, float endG,
                                      float startB, float endB, bool ChangeR, bool ChangeG, bool ChangeB, float onTime,
                                      float offTime, bool bLastMax, bool roop, int cnt);
    static Routine ColorRGBBlinkLoop(Ref<Label> pLabel, Color startColor, Color endColor, float onTime, float offTime,
                                     bool roop, int cnt);

    // Numbered frames: `name` and the number, each for `frameSpeed` seconds, at most one a frame.
    static Routine AniSprite(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame, int endFrame,
                             Call end = {});
    static Routine AniSprite(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame, int endFrame,
                             int roopCnt, Call end = {});
    // Then the sprite's clip `endAnimation`, and with `init` the first frame again after `initTimer`.
    static Routine AniSprite(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame, int endFrame,
                             bool init, float initTimer, std::string endAnimation = {});
    static Routine AniSpriteEnd(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame, int endFrame,
                                int endSet);
    // The frame before `ChangeFrame` stays for `ChangeSpeed` seconds.
    static Routine AniSpriteChange(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame, int endFrame,
                                   int roopCnt, int ChangeFrame, float ChangeSpeed);
    // `effCnt` passes, then with `rooping` a loop with `BG` shown, then with `objDisable` it goes.
    static Routine EffSprite(Ref<Sprite> img, std::string name, int effCnt, float frameSpeed, int maxFrame,
                             Ref<Object> BG, bool rooping, bool infiniteRoop, int roopStart, int roopEnd, int roopCnt,
                             bool objDisable, bool objDisableAlpha);

    // Fill amounts, switches, waits and calls.
    static Routine SpriteFillAmount(Ref<Sprite> img, bool crescendo, float time, bool roop, Call end = {});
    static Routine SpriteFillAmount(Ref<Sprite> img, float startValue, float EndValue, bool crescendo, float time,
                                    bool roop, Call end = {});  // ends on EndValue, whatever the way
    static Routine SpriteActive(Ref<Sprite> img, bool activeOff, float offTime);
    static Routine Delay(float totalTime);
    static Routine MethodName(float totalTime, Call name) { return DelayMethod(totalTime, std::move(name)); }
    static Routine DelayMethod(float totalTime, Call name);
    static Routine DelayAniEndMethod(Thing go, Call methodName);  // when its clip has ended

    // Moves. These start with the next frame, and but for the even local one end exactly on EndPos; the eased ones are
    // three quarters of the way at half time.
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
    // There and back `cnt` times, then at EndPos.
    static Routine PingPongMove(Thing img, Vec3 startPos, Vec3 EndPos, float goTime, float backTime, int cnt,
                                Call end = {}) {
        return PingPongMove(img, startPos, EndPos, goTime, backTime, false, cnt, std::move(end));
    }
    static Routine PingPongMove(Thing img, Vec3 startPos, Vec3 EndPos, float goTime, float backTime, bool roop, int cnt,
                                Call end = {});
    // With `init` it is back in its place after `initTimer`.
    static Routine DownMove(Thing img, float downHeight, float totalTime, bool init, float initTimer);
    static Routine DownMoveEndMethod(Thing img, float downHeight, float totalTime, Call end = {});
    static Routine RainDownMove(Thing img, float rainHeight, float totalTime, bool endOff, Call end = {});
    // Swaying, for `effTime` or endlessly.
    static Routine MoveIdling(Thing img, float effTime, Vec3 vDirection, float fDistance, bool roop, float speed);
    static Routine MoveYIdling(Thing img, float effTime, float idleAngle, bool roop, float speed);

    // Scales: x and y, or the chosen axes.
    static Routine ScaleChange(Thing img, bool crescendo, float minScale, float maxScale, float totalTime,
                               Call end = {});
    static Routine ScaleChange(Thing img, bool crescendo, float minScale, float maxScale, float totalTime,
                               bool bChangeX, bool bChangeY, bool bChangeZ, Call end = {});
    static Routine ScaleChange(Thing img, bool crescendo, float minScale, float maxScaleX, float maxScaleY,
                               float maxScaleZ, float totalTime, bool bChangeX, bool bChangeY, bool bChangeZ,
                               Call end = {});
    // After a wait; the own seat's grows to 1.5. Then it has its natural size again.
    static Routine ScaleChange1(Thing img, bool crescendo, float minScale, float maxScale, int UserSerial,
                                float totalTime, float WaitTime, Call end = {});
    static Routine ScaleYChangePingPongLoop(Thing img, float minimumY, float onTime, float offTime, bool crescendo,
                                            bool roop, int cnt);
    static Routine ScaleXYChangePingPongLoop(Thing img, float minimumXY, float maximumXY, float onTime, float offTime,
                                             bool crescendo, bool roop, int cnt);

    // Turns about z. `clockwise` lowers the angle, but for RotateZChange, where it raises it.
    static Routine RotateZAddRotate(Thing img, bool clockwise, float moveValue, float totalTime, Call end = {});
    static Routine RotateZChange(Thing img, bool clockwise, float startRotate, float endRotate, float totalTime,
                                 Call end = {});
    static Routine RotateZRoop(Thing img, float speed, bool clockwise);
    static Routine RotateZRoop(Thing img, float totalTime, float speed, bool clockwise, Call end = {});
    static Routine RotateZIdling(Thing img, float effTime, float idleAngle, bool roop, float speed);
};
