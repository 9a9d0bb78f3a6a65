#pragma once
#include "engine/motion/figure.h"
#include "ui/anim/pools.h"
#include "ui/anim/targets.h"

// Plays animations of characters, on the spot or while they move.
struct SkeletonUtil {
    // `co_await SkeletonUtil::Play(aniTitle, "animation", 0);` waits for the end of the animation.
    static Running Play(Ref<Figure> animation, std::string_view animationName, int layer);
    static Routine PlayC(Ref<Figure> animation, std::string animationName, int layer);
    // Places are in world coordinates.
    static Routine PlayLoopAndMove(Ref<Figure> animation, std::string animationName, Vec3 end, float time, int layer);
    static Routine Move(Thing transform, Vec3 endPosition, float time);

    // Characters that fly over a table. Unused ones are hidden.
    class Pool {
    public:
        Pool(int count, Vec3 scale, int sortingOrder, int layer)
            : _count(count), _scale(scale), _sortingOrder(sortingOrder), _layer(layer) {}
        void Init();
        Figure* Spawn();
        void Despawn(Figure* animation);

    private:
        Figure* Create();
        IdleStack<Figure> m_pool;
        int _count;
        Vec3 _scale;
        int _sortingOrder, _max = 0, _layer;
    };
};

// Sets the depth of characters among the widgets of a screen.
class SkeletonDepth : public Component {
public:
    static constexpr int kUILayer = 5;
    static inline Ref<SkeletonDepth> m_Instance;
    static SkeletonDepth* GetInstance() { return m_Instance.get(); }
    void OnCreate() override { m_Instance = this; }

    void DepthSkeleton(Thing skeleton, int Depth, float SX, float SY);
    void DepthSkeletonParent(Thing skeleton, int Depth, float SX, float SY);  // ignores `SX` and `SY`
    void SetUISkeleton(Thing skeleton, int rendQ);
};

// Names the animation that belongs to its object.
class SkeletonAnimationName : public Component {
public:
    std::string AnimationName;
};
