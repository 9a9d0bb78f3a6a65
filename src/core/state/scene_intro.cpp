/*
 * Plays a scene's opening with coroutines: AniPlay() starts AniSeq(), which lets Move() start a
 * fade and a slide for each item, group after group.
 */
#include "core/state/scene_intro.h"

#include "engine/device/audio.h"
#include "engine/widgets/button.h"

namespace {
constexpr float kMoveTime = 0.5f, kBetweenGroups = 0.1f;
}

void SceneAniItem::OnStart() {
    // Otherwise the item would stand where the scene put it until its group begins.
    if (fixedMove) object->SetLocalPosition(startPos);
}

void SceneAniMgr::AniPlay(Call end) {
    if (bUsed || bAniStart) return;
    bAniStart = true;
    AudioClip::PlayOnce("Sound/SceneAniSound", Button::soundVolume);
    Start(AniSeq(std::move(end)));
}

Routine SceneAniMgr::AniSeq(Call end) {
    // Groups play in the order of their first item, not by number: 2, 0, 2 plays group 2, then 0.
    std::vector<int> groups;
    for (const auto& item : aniItem)
        if (std::ranges::find(groups, item->groupNum) == groups.end()) groups.push_back(item->groupNum);
    Running last;
    for (const int group : groups) {
        for (const auto& item : aniItem)
            if (item->groupNum == group) last = Move(*item);
        // Groups overlap, since a slide lasts 0.5 seconds and the next group starts after 0.1.
        co_await Seconds(kBetweenGroups);
    }
    // All slides last equally long, so the one started last also ends last.
    co_await last;
    end();
    bAniStart = false;
    bUsed = true;
}

Running SceneAniMgr::Move(SceneAniItem& item) {
    const Vec3 from = item.fixedMove ? Vec3() : item.object->LocalPosition();
    Start(AlphaFadeIn(item.topSprite, kMoveTime));
    return Start(ObjMoveNormal(item.object, kMoveTime, item.startPos + from, item.endPos + from));
}

Routine SceneAniMgr::AlphaFadeIn(Ref<Sprite> img, float totalTime) {
    for (Progress passed{totalTime}; img && !passed.Done(); co_await NextFrame()) img->SetAlpha(passed.Step());
}

Routine SceneAniMgr::ObjMoveNormal(Ref<Object> go, float time, Vec3 startPos, Vec3 EndPos) {
    for (Progress passed{time}; go && !passed.Done(); co_await NextFrame())
        go->SetLocalPosition(Mix(startPos, EndPos, easingInOut(passed.Step())));
}
