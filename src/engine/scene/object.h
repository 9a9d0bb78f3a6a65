#pragma once
#include <concepts>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/announce.h"
#include "engine/base/call.h"
#include "engine/base/log.h"
#include "engine/base/ref.h"
#include "engine/base/vec.h"
#include "engine/scene/routine.h"

class Object;

// A part of a scene object that gives it a look or a behaviour. The engine makes the calls below during its life. An
// error in one ends only that call, except in OnEnabled, OnMoved and OnParentChanged.
class Component : public Mortal {
public:
    Object* object = nullptr;

    ~Component() override;

    // Builds what the component shows. Called when the component is made, even under a hidden parent.
    virtual void Build() {}
    // Called once, when the component is first shown, before OnShow.
    virtual void OnCreate() {}
    // Called after each scene load if OnCreate has been called.
    virtual void OnSceneLoaded(const std::string& /*scene*/) {}
    // Called once, when the object is active and the component enabled, before the first OnFrame.
    virtual void OnStart() {}
    // Called in each frame in which the object is active and the component enabled.
    virtual void OnFrame() {}
    // OnShow and OnHide are called when the object is shown or hidden, by itself or with a parent.
    virtual void OnShow() {}
    virtual void OnHide() {}
    virtual void OnEnabled(bool /*on*/) {}
    virtual void OnDestroy() {}
    virtual void OnPause(bool /*paused*/) {}
    virtual void OnFocus(bool /*focused*/) {}
    virtual void OnQuit() {}
    // Called when the last result of ToWorld becomes outdated, for example because a parent has moved.
    virtual void OnMoved() {}
    // Called when the object, or one above it, got another parent.
    virtual void OnParentChanged() {}
    // Of several components that are due, those with a lower order get OnStart first, and at a scene load also
    // OnCreate.
    virtual int Order() const { return 0; }

    bool Enabled() const { return enabled_; }
    void SetEnabled(bool on);
    // Whether OnCreate is over and the object is active.
    bool IsShown() const { return shown_ && Alive(); }

    // Starts a routine, which ends when the object is hidden or destroyed. Its first step runs at once. On a hidden
    // object nothing starts.
    Running Start(Routine routine) { return Routines::Start(*this, std::move(routine)); }
    void StopAll() { Routines::StopAll(*this); }

    // Calls `what` after this many seconds of game time, whether or not the object is shown by then.
    void Later(double seconds, Call what);
    void CancelLater(std::string_view name);
    bool IsWaiting(std::string_view name) const;

    // Calls `hear` for every announcement of this kind, as long as the component lives.
    template <class Record, class Listener>
    void On(void (Listener::*hear)(const Record&)) {
        auto* self = static_cast<Listener*>(this);
        listenersTo<Record>.Add(
            this, [self, hear](const void* record) { (self->*hear)(*static_cast<const Record*>(record)); });
    }
    template <class Record, class Listener>
    void On(void (Listener::*hear)()) {
        auto* self = static_cast<Listener*>(this);
        listenersTo<Record>.Add(this, [self, hear](const void*) { (self->*hear)(); });
    }

private:
    friend class Object;
    friend class World;
    friend class Routines;
    friend class Task;
    bool enabled_ = true;
    bool shown_ = false;
    bool created_ = false;
    bool started_ = false;
    bool queued_ = false;
    std::vector<std::shared_ptr<Task>> tasks_;
};

// An object in a scene, with a name, a place and components. Its children are hidden, moved and destroyed with it.
class Object final : public Mortal {
public:
    std::string name;
    std::string tag;
    int layer = 0;

    static Object* Make(std::string name, Object* parent = nullptr, Vec3 at = {});

    template <std::derived_from<Component> T, class... Args>
    T* Add(Args&&... args) {
        auto* made = new T(std::forward<Args>(args)...);
        Adopt(made, Overrides<T>());
        return made;
    }

    // Get searches this object, AllBelow and FirstBelow also those below it, Above also those above it. Hidden objects
    // are included unless `alsoHidden` is false.
    template <class T>
    T* Get() const {
        for (const auto& c : components_)
            if (auto* found = dynamic_cast<T*>(c.get())) return found;
        return nullptr;
    }
    template <class T>
    std::vector<T*> AllBelow(bool alsoHidden = true) const {
        std::vector<T*> found;
        Walk([&](Object& o) {
            if (!alsoHidden && !o.Active()) return;
            for (const auto& c : o.components_)
                if (auto* one = dynamic_cast<T*>(c.get())) found.push_back(one);
        });
        return found;
    }
    template <class T>
    T* FirstBelow(bool alsoHidden = true) const {
        const auto all = AllBelow<T>(alsoHidden);
        return all.empty() ? nullptr : all.front();
    }
    template <class T>
    T* Above() const {
        for (const Object* o = this; o; o = o->parent_)
            if (auto* found = o->Get<T>()) return found;
        return nullptr;
    }

    const std::vector<std::unique_ptr<Component>>& Components() const { return components_; }
    Object* Parent() const { return parent_; }
    const std::vector<Object*>& Children() const { return children_; }
    // Makes this object the last child of `parent`, or a root if that is null. With `keepPlaceOnScreen` it stays where
    // it is on the screen, otherwise it keeps its local place.
    void SetParent(Object* parent, bool keepPlaceOnScreen = true);
    // Finds an object below this one by name or path ("P_UI/P_Card"), hidden ones included.
    Object* Find(std::string_view path) const;
    void Walk(const std::function<void(Object&)>& visit) const;

    bool ActiveSelf() const { return activeSelf_; }
    bool Active() const { return active_; }
    void SetActive(bool on);

    // Removes the object from the scene at once, and frees it at the end of the frame.
    void Destroy();
    void DestroyAfter(double seconds);
    void KeepAcrossScenes();

    const Vec3& LocalPosition() const { return position_; }
    const Vec3& LocalAngles() const { return angles_; }
    const Vec3& LocalScale() const { return scale_; }
    void SetLocalPosition(Vec3 at);
    void SetLocalAngles(Vec3 degrees);
    void SetLocalScale(Vec3 factor);
    Vec3 Position() const;
    void SetPosition(Vec3 at);
    float AngleZ() const;
    void SetAngleZ(float degrees);
    Vec3 LocalToWorld(Vec3 at) const;
    Vec3 WorldToLocal(Vec3 at) const;
    const Affine& ToWorld() const;

    // Returns the same angle as degrees in [0, 360).
    static float Turn(float degrees);

private:
    friend class World;
    Object() = default;
    ~Object() override = default;

    // Whether T overrides OnFrame. Only such components are in the list of those to call in each frame.
    template <class T>
    static constexpr bool Overrides() {
        if constexpr (requires { &T::OnFrame; }) return !std::same_as<decltype(&T::OnFrame), void (Component::*)()>;
        return true;
    }
    void Adopt(Component* made, bool everyFrame);
    void Detach();
    void UpdateActive();
    void Moved();

    Object* parent_ = nullptr;
    std::vector<Object*> children_;
    std::vector<std::unique_ptr<Component>> components_;
    bool activeSelf_ = true;
    bool active_ = true;
    bool keep_ = false;
    mutable bool moved_ = true;
    Vec3 position_, angles_, scale_{1, 1, 1};
    mutable Affine toWorld_;
};
