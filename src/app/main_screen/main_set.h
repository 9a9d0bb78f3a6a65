#pragma once
#include "engine/device/window.h"
#include "ui/view.h"

// Keeps a background as large as the visible height and width of the screen ask for.
class BgSkeletonUpdater : public Component {
public:
    Ref<UIRoot> root;
    float basicScale = 100, basicHeight = 720;
    void OnFrame() override;
};

// Holds the groups of the main screen to the sides of the screen, whatever its shape.
class MainSet : public View {
public:
    Ref<Widget> backGround, girl, menu, otherGames;
    Ref<BgSkeletonUpdater> bg;

    void Setup(Object* root);
    void Build() override;

private:
    Widget* Holder(const char* name);
};
