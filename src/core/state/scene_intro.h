#pragma once
#include <map>
#include <vector>

#include "engine/motion/curve.h"
#include "engine/widgets/sprite.h"

// A sprite that SceneAniMgr slides into its place and fades in.
class SceneAniItem : public Component {
public:
    Ref<Sprite> topSprite;
    int groupNum = 0;
    // Start and end of the slide: positions with `fixedMove`, otherwise offsets from where the object is when its group
    // begins.
    bool fixedMove = false;
    Vec3 startPos, endPos;

    void OnStart() override;
};

// Plays a scene's opening once: group after group slides in.
class SceneAniMgr : public Component {
public:
    static inline Ref<SceneAniMgr> Instance;
    static inline const Curve easingInOut = Curve::Smooth();

    std::vector<Ref<SceneAniItem>> aniItem;
    bool bAniStart = false;  // the opening is playing
    bool bUsed = false;      // the opening is over

    // `end` is called when the last item has arrived. Only the first call has an effect.
    void AniPlay(Call end = {});

    void OnCreate() override { Instance = this; }

private:
    Routine AniSeq(Call end);
    Running Move(SceneAniItem& item);
    static Routine AlphaFadeIn(Ref<Sprite> img, float totalTime);
    static Routine ObjMoveNormal(Ref<Object> go, float time, Vec3 startPos, Vec3 EndPos);
};
