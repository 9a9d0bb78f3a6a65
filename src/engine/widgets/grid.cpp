/*
 * Places active children in cells and, with `pages`, lets the scroll view above come to rest on
 * one of them. OnStart lays them out first, then hooks CenterNearest to the view's release, which
 * picks a child for CenterOn.
 */
#include "engine/widgets/grid.h"

#include <algorithm>

#include "engine/widgets/scroll_view.h"

std::vector<Object*> Grid::Shown() const {
    std::vector<Object*> shown;
    for (Object* child : object->Children())
        if (child->ActiveSelf()) shown.push_back(child);
    if (byName) std::stable_sort(shown.begin(), shown.end(), [](auto* a, auto* b) { return a->name < b->name; });
    return shown;
}

void Grid::Reposition() {
    int index = 0;
    for (Object* child : Shown()) {
        // With 3 columns, index 4 gets column 1 and row 1, which is {100, -100} for cells of 100.
        // Rows go down, hence the minus.
        const int column = columns > 0 ? index % columns : index;
        const int row = columns > 0 ? index / columns : 0;
        child->SetLocalPosition({column * cell.x, -row * cell.y, child->LocalPosition().z});
        ++index;
    }
    if (auto* view = object->Above<ScrollView>()) view->Refresh();
}

void Grid::OnStart() {
    Reposition();
    auto* view = pages ? object->Above<ScrollView>() : nullptr;
    if (!view) return;
    // The view may outlive the grid, so the call holds a Ref and checks it.
    view->onRelease = [self = Ref(this)] {
        if (self) self->CenterNearest();
    };
    if (!centered_) CenterNearest();
}

void Grid::CenterOn(Object* child) {
    auto* view = object->Above<ScrollView>();
    if (view && view->Content()) view->GlideTo(view->Content()->WorldToLocal(child->Position()));
    // The glide above is repeated even for the same child, but onCenter is told only of a change.
    if (centered_ == child) return;
    centered_ = child;
    if (const auto call = onCenter) call(child);
}

// Centres the child that would come to rest nearest to the middle, but moves on by one child at most.
void Grid::CenterNearest() {
    const auto all = Shown();
    const auto* view = object->Above<ScrollView>();
    if (all.empty() || !view || !view->Content()) return;
    const auto far = [&, middle = view->Middle()](const Object* child) {
        return (Vec2(view->Content()->WorldToLocal(child->Position())) - middle).Length();
    };
    auto nearest = std::min_element(all.begin(), all.end(), [&](auto* a, auto* b) { return far(a) < far(b); });
    const auto now = std::find(all.begin(), all.end(), centered_.get());
    // With child 1 centred and child 4 nearest, this picks child 2. If the centred child is no
    // longer among the shown ones, the nearest is taken however far it is.
    if (now != all.end()) nearest = now + std::clamp<ptrdiff_t>(nearest - now, -1, 1);
    CenterOn(*nearest);
}
