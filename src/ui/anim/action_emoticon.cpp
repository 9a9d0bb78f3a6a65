/*
 * Sends a pooled figure to a seat, buzzes if that seat asks for it, plays the content and returns
 * the figure to the pool.
 */
#include "ui/anim/action_emoticon.h"

#include "ui/buzz.h"

AcEmoCol::AcEmoCol() {
    // Index 0 is the name ending in 13, index 11 the one ending in 24.
    for (int number = 13; number <= 24; ++number) actionList.push_back("ACTION_EMOTICON_" + std::to_string(number));
}

SkeletonUtil::Pool& AcEmoCol::Pool() {
    if (!m_pool) m_pool.emplace(initCount, initScale, sortingOrder, SkeletonDepth::kUILayer).Init();
    return *m_pool;
}

void AcEmoCol::PlayActionEmoticon(Vec3 startPos, Vec3 endPos, int idx, int endPlayer) {
    if (idx < 0 || idx >= static_cast<int>(actionList.size())) return;
    if (endPlayer != -1 && !Own(endPlayer)) return;
    Start(Fly(startPos, endPos, idx, endPlayer));
}

Routine AcEmoCol::Fly(Vec3 startPos, Vec3 endPos, int idx, int endPlayer) {
    const Ref<Figure> present = Pool().Spawn();
    present->object->SetPosition(startPos);
    present->SetData(move);
    co_await SkeletonUtil::PlayLoopAndMove(present, "animation2", endPos, 1, 0);
    // Comparing with true matters: a seat that answers false still holds an answer, and a bare
    // test would buzz for it.
    if (Own(endPlayer) == true) Buzz();
    co_await SkeletonUtil::Play(present, "animation", 0);
    present->SetData(actionList[idx]);
    co_await SkeletonUtil::Play(present, "animation", 0);
    Pool().Despawn(present.get());
}
