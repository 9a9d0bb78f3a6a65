/*
 * Drives the scene: Frame runs the stages before the drawing and EndFrame those after it, all on
 * shared static lists. Load only notes a name; the next Frame destroys the roots that aren't kept,
 * runs the builder and begins the new components, which wait in starting_ for OnStart. Objects in
 * dead_ are deleted only by FreeDead, so the raw pointers in the lists stay readable during the
 * frame, and callbacks are made after asking Alive.
 */
#include "engine/scene/world.h"

#include <algorithm>

#include "engine/base/main_thread.h"

void World::AddScene(std::string name, Builder build) { scenes_[std::move(name)] = std::move(build); }

bool World::Load(const std::string& scene) {
    if (!Knows(scene)) return false;
    wanted_ = scene;
    return true;
}

// For "a/b", a root named a is asked for "b". If that fails, the root is asked for the whole path,
// so a path may also begin below a root. Without a slash, `first` is the whole path.
Object* World::Find(std::string_view path) {
    const auto first = path.substr(0, path.find('/'));
    for (Object* root : roots_) {
        if (root->name == first) {
            if (first.size() == path.size()) return root;
            if (Object* found = root->Find(path.substr(first.size() + 1))) return found;
        }
        if (Object* found = root->Find(path)) return found;
    }
    return nullptr;
}

void World::Frame(double realSeconds) {
    Clock::Advance(realSeconds);
    MainThread::Run();
    // Comes before RunStarts, so that a new scene's components are created and started within the
    // same frame.
    LoadWanted();
    RunStarts();
    RunFrames();
    RunDelayed();
    Routines::RunFrame();
    for (const auto& run : afterRoutines) Guarded("frame", run);
}

void World::EndFrame() {
    Routines::RunEndOfFrame();
    for (const auto& run : afterEndOfFrame) Guarded("end of frame", run);
    FreeDead();
}

void World::LoadWanted() {
    if (wanted_.empty()) return;
    // Emptied before the builder runs, so a Load made by the builder or by a callback stays wanted
    // for the next frame.
    const std::string scene = std::exchange(wanted_, {});
    for (Object* root : std::vector(roots_))
        if (!root->keep_) root->Destroy();
    current_ = scene;
    building_ = true;
    Guarded("scene", scenes_[scene]);
    building_ = false;
    // The builder has returned by now, so an OnCreate called from here can find objects that were
    // built after its own.
    RunCreates(std::exchange(created_, {}));
    Each([&](Component& component) { component.OnSceneLoaded(scene); });
}

void World::RunCreates(std::vector<Component*> made) {
    std::stable_sort(made.begin(), made.end(), [](auto* a, auto* b) { return a->Order() < b->Order(); });
    for (Component* component : made) Begin(component);
}

// Calls OnCreate and OnShow and queues OnStart, each only if that is still due.
void World::Begin(Component* component) {
    if (!component->Alive() || !component->object->Active()) return;
    if (!component->created_) {
        component->created_ = true;
        Guarded("create", [&] { component->OnCreate(); });
    }
    // Asked again, because OnCreate may have destroyed or deactivated the object.
    if (!component->Alive() || !component->object->Active()) return;
    if (!std::exchange(component->shown_, true)) Guarded("show", [&] { component->OnShow(); });
    // queued_ keeps a component that is hidden and shown again before its start from standing in
    // starting_ twice.
    if (component->started_ || component->queued_) return;
    component->queued_ = true;
    starting_.push_back(component);
}

void World::End(Component* component) {
    component->StopAll();
    if (std::exchange(component->shown_, false)) Guarded("hide", [&] { component->OnHide(); });
}

void World::RunStarts() {
    // Repeats until nothing is queued, so components begun by an OnStart still start in this
    // frame. A disabled one leaves the queue unstarted and needs another Begin.
    while (!starting_.empty()) {
        auto batch = std::exchange(starting_, {});
        std::stable_sort(batch.begin(), batch.end(), [](auto* a, auto* b) { return a->Order() < b->Order(); });
        for (Component* component : batch) {
            component->queued_ = false;
            if (!component->Alive() || !component->object->Active() || !component->enabled_) continue;
            component->started_ = true;
            Guarded("start", [&] { component->OnStart(); });
        }
    }
}

void World::RunFrames() {
    // Goes by index and reads the size each time, because OnFrame may add to frames_ and so
    // invalidate iterators.
    for (size_t i = 0; i < frames_.size(); ++i) {
        Component* component = frames_[i];
        if (component->Alive() && component->started_ && component->enabled_ && component->object->Active())
            Guarded("frame", [&] { component->OnFrame(); });
    }
}

// Makes the delayed calls that are due, one at a time, because each may cancel others. Calls that are added meanwhile
// don't run before the next frame.
void World::RunDelayed() {
    std::erase_if(delayed_, [](const Delayed& one) { return !one.owner; });
    // The margin absorbs rounding: a call due at 2.0 is made when the clock shows 1.9999995.
    for (Delayed& one : delayed_) one.now = one.due <= Clock::Now() + 1e-6;
    while (true) {
        const auto due = std::ranges::find(delayed_, true, &Delayed::now);
        if (due == delayed_.end()) return;
        // Taken out of the list before it is made, since the call may itself add or cancel
        // entries. For the same reason the search starts afresh each time.
        const Delayed next = std::move(*due);
        delayed_.erase(due);
        if (next.owner) Guarded("delayed call", next.what);
    }
}

void World::FreeDead() {
    if (dead_.empty()) return;
    // The lists must drop their pointers before the objects are deleted below.
    std::erase_if(frames_, [](Component* component) { return !component->Alive(); });
    std::erase_if(starting_, [](Component* component) { return !component->Alive(); });
    for (Object* object : std::exchange(dead_, {})) delete object;
}

void World::Each(const std::function<void(Component&)>& call) {
    // Collected first, so that a call may change the tree without disturbing the walk.
    std::vector<Component*> all;
    for (Object* root : roots_)
        for (Component* component : root->AllBelow<Component>()) all.push_back(component);
    for (Component* component : all)
        if (component->Alive() && component->created_) Guarded("notice", [&] { call(*component); });
}

void World::Pause(bool paused) {
    Each([=](Component& component) { component.OnPause(paused); });
}
void World::Focus(bool focused) {
    Each([=](Component& component) { component.OnFocus(focused); });
}
void World::Quit() {
    Each([](Component& component) { component.OnQuit(); });
}

void World::Clear() {
    for (Object* root : std::vector(roots_)) root->Destroy();
    FreeDead();
    scenes_.clear();
    current_.clear();
    wanted_.clear();
    created_.clear();
    delayed_.clear();
}
