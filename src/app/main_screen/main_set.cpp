/*
 * Builds the backdrop of the main screen and the empty widgets that its parts hang from. Build
 * must run before Setup, which anchors those widgets and gives the updater the root that it
 * measures.
 */
#include "app/main_screen/main_set.h"

#include <algorithm>

namespace {

constexpr float kWidth = 1600;  // width of the background picture

}  // namespace

void BgSkeletonUpdater::OnFrame() {
    // Without a root there is no screen size to measure, so the scale stays as it is.
    if (!root) return;
    const Vec2 visible = root->VisibleSize();
    // The larger ratio wins, so neither direction is left uncovered. With basicScale 1 and a
    // visible area of 2000 by 720, the ratios are 1 and 1.25, and the scale becomes 1.25.
    const float scale = basicScale * std::max(visible.y / basicHeight, visible.x / kWidth);
    if (object->LocalScale() != Vec3{scale, scale, scale}) object->SetLocalScale({scale, scale, scale});
}

Widget* MainSet::Holder(const char* name) {
    auto* widget = Group({}, name)->Add<Widget>();
    widget->SetSize(0, 0);
    return widget;
}

void MainSet::Build() {
    backGround = Holder("backGround");
    {
        const auto in = In(backGround->object);
        Picture* room = Photo({}, {kWidth, 900}, "Textures/MAIN");
        room->SetDepth(-1);
        bg = room->object->Add<BgSkeletonUpdater>();
        bg->basicScale = 1;
    }
    girl = Holder("girl");
    menu = Holder("menu");
    otherGames = Holder("otherGames");
}

void MainSet::Setup(Object* root) {
    const auto side = [](float share) { return Anchor{nullptr, share, 0}; };
    const auto hold = [&](Widget& widget, float x, float y) {
        // Opposite sides get the same share, which pins the widget to a point instead of
        // stretching it.
        widget.SetAnchors(side(x), side(y), side(x), side(y));
        widget.UpdateAnchors();
    };
    backGround->SetAnchors(side(0), side(0), side(1), side(1));
    bg->root = root->Get<UIRoot>();
    hold(*girl, 0.5f, 0);
    hold(*menu, 1, 0.5f);
    hold(*otherGames, 1, 1);
}
