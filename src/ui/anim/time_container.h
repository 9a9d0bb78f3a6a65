#pragma once
#include <map>
#include <string>
#include <utility>
#include <vector>

// A timer for a wait or a movement, which can be cut short from outside: clearing its group finishes it. Copies share
// the same timer.
class TimeContainer {
public:
    struct Body {
        float t = 0;      // progress; 1 or more is finished
        float time = 1;   // seconds
        std::string _id;  // its group
        bool m_cancel = false;

    private:
        friend class TimeContainer;
        std::vector<Body*>* list = nullptr;  // the group's list, while the timer is in it
        int holders = 0;
    };

    TimeContainer() = default;  // no timer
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

    // Starts the timer in this group. A time of 0 or less counts as finished.
    void Setup(std::string id, float time);
    // Starts the timer again with the same time, unless it was cut short.
    void Reset();
    void Cancel();
    // Takes the timer out of its group, if it is still in it.
    void Complete();
    void Clear();

    // A routine uses it like this: `for (; !t.Done(); co_await NextFrame()) Show(t.Step());`. Then it shows the end
    // state and calls t.Complete().
    bool Done() const { return !body_ || !(body_->t < 1); }
    float Step();

    static void Clear(const std::string& id);
    static void AllClear();
    static int GetCount(const std::string& id);

    // The timers of each group. Never freed, because routines may hold timers until the program ends.
    static inline auto& st_allList = *new std::map<std::string, std::vector<Body*>>;

private:
    void Hold() const {
        if (body_) ++body_->holders;
    }
    void Drop();

    static inline auto& st_pool = *new std::vector<Body*>;
    Body* body_ = nullptr;
};
