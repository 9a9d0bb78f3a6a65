/*
 * Declares the gold effect, which registers itself in OnCreate as the instance that GetInstance
 * returns.
 */
#pragma once
#include "engine/motion/particles.h"
#include "ui/view.h"

// Lets gold burst over the screen.
class cGetGoldManager : public View {
public:
    static inline Ref<cGetGoldManager> g_Instance;
    static cGetGoldManager* GetInstance() { return g_Instance.get(); }

    void PlayGetGold();
    void StopGetGold();

    void Build() override;
    void OnCreate() override { g_Instance = this; }

private:
    Routine Whirl();

    std::vector<Ref<Particles>> particles_;
    Ref<Sprite> m_objCoinEdge;
    // Holds the running routine so that StopGetGold can end it midway.
    Running whirling_;
};
