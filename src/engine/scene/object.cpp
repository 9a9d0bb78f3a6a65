/*
 * Keeps the tree of scene objects and passes its changes on to their components. Parents and
 * World::roots_ hold plain pointers, while an object owns its components. Two states flow down the
 * tree: active_, which UpdateActive derives from the object's own switch and its parent, and
 * moved_, which marks the cached matrix as outdated until ToWorld rebuilds it. Callbacks may
 * change the tree, so several loops copy their list or check again.
 */
#include "engine/scene/object.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/world.h"

namespace {

// Returns the cosine, exact for quarter turns.
float Cosine(float degrees) {
    // Without the rounding, 90 degrees would give about 6e-17 instead of 0. ToWorld also gets its
    // sine from here, by passing the angle less 90.
    const double cosine = std::cos(degrees * 3.14159265358979323846 / 180);
    return static_cast<float>(std::fmod(degrees, 90.f) == 0 ? std::round(cosine) : cosine);
}

}  // namespace

Call::Call(Component* target, std::string name, std::function<void()> run)
    : bound_(true), target_(target), name_(std::move(name)), run_(std::move(run)) {}

void Call::operator()() const {
    if (!run_ || (bound_ && !target_)) return;
    // The function may destroy this Call while it runs, so a copy is what runs.
    const auto run = run_;
    run();
}

Component::~Component() = default;

void Component::SetEnabled(bool on) {
    if (enabled_ == on) return;
    enabled_ = on;
    OnEnabled(on);
    if (on && object->Active()) World::Begin(this);
}

void Component::Later(double seconds, Call what) {
    World::delayed_.push_back({this, Clock::Now() + seconds, std::move(what)});
}

void Component::CancelLater(std::string_view name) {
    std::erase_if(World::delayed_, [&](const auto& one) { return one.owner == this && one.what.Name() == name; });
}

bool Component::IsWaiting(std::string_view name) const {
    return std::any_of(World::delayed_.begin(), World::delayed_.end(),
                       [&](const auto& one) { return one.owner == this && one.what.Name() == name; });
}

Object* Object::Make(std::string name, Object* parent, Vec3 at) {
    auto* made = new Object;
    made->name = std::move(name);
    made->position_ = at;
    made->parent_ = parent;
    (parent ? parent->children_ : World::roots_).push_back(made);
    made->active_ = !parent || parent->active_;
    return made;
}

void Object::Adopt(Component* made, bool everyFrame) {
    made->object = this;
    components_.emplace_back(made);
    if (everyFrame) World::frames_.push_back(made);
    // Build can use `object`, which is set by now. It may also destroy that object, and then the
    // component must not begin.
    Guarded("build", [&] { made->Build(); });
    if (!made->Alive()) return;
    if (World::building_)
        World::created_.push_back(made);
    else
        World::Begin(made);
}

void Object::Detach() {
    std::erase(parent_ ? parent_->children_ : World::roots_, this);
    parent_ = nullptr;
}

void Object::SetParent(Object* parent, bool keepPlaceOnScreen) {
    for (const Object* o = parent; o; o = o->parent_)
        if (o == this) return;
    // Read before Detach, while the old parent still counts. The matrix is copied because ToWorld
    // returns a reference to a cache that is rebuilt below.
    const Vec3 place = Position();
    const float angle = AngleZ();
    const Affine before = ToWorld();
    Detach();
    parent_ = parent;
    (parent ? parent->children_ : World::roots_).push_back(this);
    Moved();
    if (keepPlaceOnScreen) {
        const Affine now = ToWorld();
        const float was = std::hypot(before.a, before.b), is = std::hypot(now.a, now.b);
        if (was > 0 && is > 0) scale_ = scale_ * (was / is);
        SetAngleZ(angle);
        SetPosition(place);
    }
    Walk([](Object& object) {
        for (const auto& component : object.components_) component->OnParentChanged();
    });
    UpdateActive();
}

Object* Object::Find(std::string_view path) const {
    // Matching direct children are tried before deeper levels. The rest of the path goes through
    // Find too, so "P_UI/P_Card" also finds a P_Card several levels inside P_UI.
    const auto first = path.substr(0, path.find('/'));
    for (Object* child : children_) {
        if (child->name != first) continue;
        if (first.size() == path.size()) return child;
        if (Object* found = child->Find(path.substr(first.size() + 1))) return found;
    }
    for (Object* child : children_)
        if (Object* found = child->Find(path)) return found;
    return nullptr;
}

void Object::Walk(const std::function<void(Object&)>& visit) const {
    visit(const_cast<Object&>(*this));
    for (Object* child : std::vector(children_))
        if (child->Alive()) child->Walk(visit);
}

void Object::SetActive(bool on) {
    if (activeSelf_ == on) return;
    activeSelf_ = on;
    UpdateActive();
}

void Object::UpdateActive() {
    const bool now = activeSelf_ && (!parent_ || parent_->active_);
    if (now == active_) return;
    active_ = now;
    // A callback may add components, switch this object again or destroy it. So the list is read
    // by index, and the loop stops once the state is no longer the one it announces.
    for (size_t i = 0; i < components_.size() && active_ == now && Alive(); ++i) {
        Component* component = components_[i].get();
        if (now) {
            if (World::building_)
                World::created_.push_back(component);
            else
                World::Begin(component);
        } else {
            World::End(component);
        }
    }
    for (Object* child : std::vector(children_))
        if (child->Alive()) child->UpdateActive();
}

void Object::Destroy() {
    if (!Alive()) return;
    Detach();
    Walk([](Object& object) {
        object.Die();
        for (size_t i = 0; i < object.components_.size(); ++i) {
            Component* component = object.components_[i].get();
            if (!component->Alive()) continue;
            component->StopAll();
            if (component->created_) Guarded("destroy", [&] { component->OnDestroy(); });
            component->Die();
        }
        // Deleting the object here would break Walk, which reads its children right after this
        // visit.
        World::dead_.push_back(&object);
    });
}

void Object::DestroyAfter(double seconds) {
    // The first component holds the wait, so on an object without components this does nothing.
    if (!components_.empty()) components_.front()->Later(seconds, [this] { Destroy(); });
}

void Object::KeepAcrossScenes() {
    if (!parent_) keep_ = true;
}

float Object::Turn(float degrees) {
    // fmod keeps the sign: 725 becomes 5, but -90 stays and needs 360 added to give 270. For a
    // tiny negative angle such as -1e-9 that sum rounds to 360 itself, which the last line turns
    // into 0.
    const float turned = std::fmod(degrees, 360.f);
    const float positive = turned < 0 ? turned + 360.f : turned;
    return positive >= 360.f ? 0 : positive;
}

void Object::SetLocalPosition(Vec3 at) {
    if (position_ == at) return;
    position_ = at;
    Moved();
}

void Object::SetLocalAngles(Vec3 degrees) {
    const Vec3 turned{Turn(degrees.x), Turn(degrees.y), Turn(degrees.z)};
    if (angles_ == turned) return;
    angles_ = turned;
    Moved();
}

void Object::SetLocalScale(Vec3 factor) {
    if (scale_ == factor) return;
    scale_ = factor;
    Moved();
}

// Tells this object and everything below it that their place has changed. Stops at objects whose place nobody has asked
// for since it last changed: they know already.
void Object::Moved() {
    // ToWorld brings the parents up to date before the child. So while this object is outdated,
    // those below it are too, and the walk can end here.
    if (moved_) return;
    moved_ = true;
    for (const auto& component : components_) component->OnMoved();
    for (Object* child : children_) child->Moved();
}

const Affine& Object::ToWorld() const {
    if (!moved_) return toWorld_;
    // Turns about x and y only shrink or mirror the height and width. With scale (2, 3) and 90
    // degrees about z, c is 0 and s is 1, so the matrix starts with 0, 2, -3, 0.
    float c = 1, s = 0, width = scale_.x, height = scale_.y;
    if (angles_ != Vec3{}) {
        c = Cosine(angles_.z), s = Cosine(angles_.z - 90);
        width *= Cosine(angles_.y), height *= Cosine(angles_.x);
    }
    const Affine local{c * width, s * width, -s * height, c * height, position_.x, position_.y, position_.z};
    toWorld_ = parent_ ? parent_->ToWorld() * local : local;
    moved_ = false;
    return toWorld_;
}

Vec3 Object::Position() const {
    const Affine& at = ToWorld();
    return {at.x, at.y, at.z};
}

void Object::SetPosition(Vec3 at) { SetLocalPosition(parent_ ? parent_->WorldToLocal(at) : at); }

float Object::AngleZ() const {
    float sum = 0;
    for (const Object* o = this; o; o = o->parent_) sum += o->angles_.z;
    return Turn(sum);
}

void Object::SetAngleZ(float degrees) {
    // Takes off the parents' share: for 10 degrees under a parent at 350, -340 is passed on and
    // stored as 20.
    SetLocalAngles({angles_.x, angles_.y, degrees - (parent_ ? parent_->AngleZ() : 0)});
}

Vec3 Object::LocalToWorld(Vec3 at) const {
    const Vec2 flat = ToWorld()(Vec2(at));
    // Depth is only shifted by the object's z, not scaled or turned.
    return {flat.x, flat.y, ToWorld().z + at.z};
}

Vec3 Object::WorldToLocal(Vec3 at) const {
    const Vec2 flat = ToWorld().Back(at);
    return {flat.x, flat.y, at.z - ToWorld().z};
}
