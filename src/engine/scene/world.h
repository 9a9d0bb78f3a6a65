#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/scene/object.h"

// All scenes and their objects, and the order of one frame.
class World {
public:
    using Builder = std::function<void()>;

    // Registers a scene. `build` makes its objects when it is loaded.
    static void AddScene(std::string name, Builder build);
    static bool Knows(const std::string& scene) { return scenes_.contains(scene); }
    static const std::string& CurrentScene() { return current_; }

    // Asks Frame to load this scene. Returns false if the name is unknown.
    static bool Load(const std::string& scene);
    static bool Loading() { return !wanted_.empty(); }
    // Cancels a load that has not begun.
    static void CancelLoad() { wanted_.clear(); }

    static const std::vector<Object*>& Roots() { return roots_; }
    static Object* Find(std::string_view path);
    template <class T>
    static T* First() {
        for (Object* root : roots_)
            if (auto* found = root->FirstBelow<T>()) return found;
        return nullptr;
    }

    // Runs one frame without its drawing, in this order: posted calls, a scene load, pending starts, per-frame calls,
    // delayed calls, routines, then everything in `afterRoutines`.
    static void Frame(double realSeconds);
    // Runs after the drawing: continues routines that wait for the end of the frame, makes the calls in
    // `afterEndOfFrame`, then frees destroyed objects.
    static void EndFrame();
    static inline std::vector<std::function<void()>> afterRoutines;
    static inline std::vector<std::function<void()>> afterEndOfFrame;

    static void Pause(bool paused);
    static void Focus(bool focused);
    static void Quit();
    // Removes all objects, including kept ones, and all known scenes. For tests and tools.
    static void Clear();

private:
    friend class Object;
    friend class Component;
    struct Delayed {
        Ref<Component> owner;
        double due;
        Call what;
        bool now = false;
    };

    static void LoadWanted();
    static void RunCreates(std::vector<Component*> made);
    static void RunStarts();
    static void RunFrames();
    static void RunDelayed();
    static void FreeDead();
    static void Begin(Component* component);
    static void End(Component* component);
    static void Each(const std::function<void(Component&)>& call);

    static inline std::map<std::string, Builder> scenes_;
    static inline std::string current_, wanted_;
    static inline std::vector<Object*> roots_, dead_;
    static inline std::vector<Component*> created_, starting_, frames_;
    static inline std::vector<Delayed> delayed_;
    static inline bool building_ = false;
};

// A component of which there should be only one. Instance returns null if there is none.
template <class T>
class MonoSingleton : public Component {
public:
    static T* Instance() {
        if (!found_) found_ = World::First<T>();
        return found_.get();
    }

private:
    static inline Ref<T> found_;
};
