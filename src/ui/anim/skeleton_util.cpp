/*
 * Plays character animations, moves characters in a straight line, and supplies reusable
 * characters and their depth settings. The animation routines run on the figure itself, so a
 * caller can await them or let them go on alone. Pool hides idle figures and shows them again on
 * Spawn; Init has to run first if they are to be made in advance.
 */
#include "ui/anim/skeleton_util.h"

namespace {
// Depth of the flying characters: above a table's cards and seats.
constexpr int kDepth = 90;
}  // namespace

Running SkeletonUtil::Play(Ref<Figure> animation, std::string_view animationName, int layer) {
    return animation->Start(animation->Ended(animation->SetAnimation(layer, animationName, false)));
}

// Takes the name as a string, not a view, so that the routine owns its copy for as long as it
// runs.
Routine SkeletonUtil::PlayC(Ref<Figure> animation, std::string animationName, int layer) {
    co_await Play(animation, animationName, layer);
}

Routine SkeletonUtil::PlayLoopAndMove(Ref<Figure> animation, std::string animationName, Vec3 end, float time,
                                      int layer) {
    // The animation is set to loop and isn't stopped on arrival, so the caller has to choose what
    // follows.
    animation->SetAnimation(layer, animationName, true);
    co_await animation->Start(Move(animation, end, time));
}

Routine SkeletonUtil::Move(Thing transform, Vec3 endPosition, float time) {
    const Vec3 start = transform->Position();
    Progress passed{time};
    do {
        const float share = passed.Step();
        // From a share of 1 on, the exact end is used, so a long last frame can't overshoot it.
        transform->SetPosition(share < 1 ? Mix(start, endPosition, share) : endPosition);
        co_await NextFrame();
    } while (!passed.Done());
}

void SkeletonUtil::Pool::Init() {
    m_pool = {};
    for (int i = 0; i < _count; ++i) m_pool.Push(Create());
}

// `_max` counts on through later Init calls, so names don't repeat. With a count of 3, Init makes
// "SAItem 0" to "SAItem 2", and a fourth Spawn without a Despawn makes "SAItem 3".
Figure* SkeletonUtil::Pool::Create() {
    Object* made = Object::Make("SAItem " + std::to_string(_max++));
    made->SetActive(false);
    made->SetLocalScale(_scale);
    made->layer = _layer;
    auto* panel = made->Add<Panel>();
    panel->SetDepth(kDepth);
    panel->SetSortingOrder(_sortingOrder);
    return made->Add<Figure>();
}

Figure* SkeletonUtil::Pool::Spawn() {
    Figure* idle = m_pool.Pop();
    if (!idle) idle = Create();
    idle->object->SetActive(true);
    return idle;
}

void SkeletonUtil::Pool::Despawn(Figure* animation) {
    animation->object->SetActive(false);
    m_pool.Push(animation);
}

void SkeletonDepth::DepthSkeleton(Thing skeleton, int Depth, float SX, float SY) {
    skeleton->layer = kUILayer;
    skeleton->SetLocalScale({SX, SY, 0});
    DepthSkeletonParent(skeleton, Depth, SX, SY);
}

void SkeletonDepth::DepthSkeletonParent(Thing skeleton, int Depth, float /*SX*/, float /*SY*/) {
    skeleton->SetActive(true);
    SetUISkeleton(skeleton, Depth);
}

void SkeletonDepth::SetUISkeleton(Thing skeleton, int rendQ) {
    // An object without a Figure keeps its depth.
    if (auto* figure = skeleton->Get<Figure>()) figure->SetDepth(rendQ);
}
