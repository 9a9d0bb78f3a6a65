#pragma once
#include <map>
#include <string>
#include <utility>
#include <vector>

// Measures a timed wait or tween, and lets anybody cut it short: whoever runs on a handle jumps to its end at its next
// step once the handle's group is cleared. Copies are the same handle. One that is completed, or held by nobody any
// more, has left its group; it is used again only when nobody holds it.
class TimeContainer {
public:
    struct Body {
        float t = 0;      // progress; 1 or more is finished
        float time = 1;   // seconds
        std::string _id;  // its group
        bool m_cancel = false;

    private:
        friend class TimeContainer;
        std::vector<Body*>* list = nullptr;  // that of its group, while it is there
        int holders = 0;
    };

    TimeContainer() = default;  // none
    TimeContainer(double seconds) : TimeContainer("AutoBinding", static_cast<float>(seconds)) {}
    TimeContainer(std::string id, float time);
    static TimeContainer Get(std::string id, float time) { return {std::move(id), time}; }

    TimeContainer(const TimeContainer& other) : body_(other.body_) { Hold(); }
    TimeContainer(TimeContainer&& other) noexcept : body_(std::exchange(other.body_, nullptr)) {}
    TimeContainer& operator=(TimeContainer other) noexcept {
        std::swap(body_, other.body_);
        return *this;
    }
    ~TimeContainer() { Drop(); }

    explicit operator bool() const { return body_ != nullptr; }
    Body& operator*() const;
    Body* operator->() const { return &**this; }

    // No time at all counts as finished.
    void Setup(std::string id, float time);
    // Runs its time again, unless it was cancelled.
    void Reset();
    void Cancel();
    // Only the first call counts.
    void Complete();
    void Clear();

    // What its owner does: `for (; !t.Done(); co_await NextFrame()) Show(t.Step());`, then the end state and
    // t.Complete(). None is finished.
    bool Done() const { return !body_ || !(body_->t < 1); }
    float Step();

    static void Clear(const std::string& id);
    static void AllClear();
    static int GetCount(const std::string& id);

    // By group, in the order of their set-up. Never freed: routines hold handles until the very end.
    static inline auto& st_allList = *new std::map<std::string, std::vector<Body*>>;

private:
    void Hold() const {
        if (body_) ++body_->holders;
    }
    void Drop();

    static inline auto& st_pool = *new std::vector<Body*>;
    Body* body_ = nullptr;
};
