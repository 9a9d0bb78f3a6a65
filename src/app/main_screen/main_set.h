#pragma once
#include "engine/device/window.h"
#include "ui/view.h"

// Scales a background so that it fills the visible width and height of the screen.
class BgSkeletonUpdater : public Component {
public:
    Ref<UIRoot> root;
    float basicScale = 100, basicHeight = 720;
    void OnFrame() override;
};

// Anchors parts of the main screen to the edges of the screen.
class MainSet : public View {
public:
    Ref<Widget> backGround, girl, menu, otherGames;
    Ref<BgSkeletonUpdater> bg;

    void Setup(Object* root);
    void Build() override;

private:
    Widget* Holder(const char* name);
};
