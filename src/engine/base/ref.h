#pragma once
#include <concepts>
#include <stdexcept>
#include <utility>

// An object that can be destroyed while others still refer to it, such as a scene object, a component or a texture.
class Mortal {
public:
    Mortal() = default;
    Mortal(const Mortal&) = delete;
    Mortal& operator=(const Mortal&) = delete;
    virtual ~Mortal();

    bool Alive() const { return !dead_; }

protected:
    // Makes every Ref to this object test as empty, even while its memory is still there.
    void Die() {
        dead_ = true;
        if (!life_) return;
        life_->alive = false;
        Drop(std::exchange(life_, nullptr));
    }

private:
    template <class T>
    friend class Ref;
    struct Life {
        int holders;
        bool alive;
    };
    static void Drop(Life* life) {
        if (life && --life->holders == 0) delete life;
    }
    Life* Hold() const {
        if (dead_) return nullptr;
        if (!life_) life_ = new Life{1, true};
        ++life_->holders;
        return life_;
    }

    mutable Life* life_ = nullptr;
    bool dead_ = false;
};

struct GoneError : std::logic_error {
    GoneError() : std::logic_error("used an object that is gone") {}
};

// A weak reference. Once its object is gone it tests as empty, and using it throws.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* thing) : thing_(thing), life_(thing ? thing->Hold() : nullptr) {}
    Ref(const Ref& other) : Ref(other.get()) {}
    Ref(Ref&& other) noexcept
        : thing_(std::exchange(other.thing_, nullptr)), life_(std::exchange(other.life_, nullptr)) {}
    template <std::derived_from<T> Derived>
    Ref(const Ref<Derived>& other) requires(!std::same_as<Derived, T>) : Ref(static_cast<T*>(other.get())) {}
    ~Ref() { Mortal::Drop(life_); }
    Ref& operator=(Ref other) noexcept {
        std::swap(thing_, other.thing_);
        std::swap(life_, other.life_);
        return *this;
    }

    T* get() const { return life_ && life_->alive ? thing_ : nullptr; }
    explicit operator bool() const { return get() != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* thing = get()) return *thing;
        throw GoneError();
    }
    friend bool operator==(const Ref& a, const Ref& b) { return a.get() == b.get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

private:
    T* thing_ = nullptr;
    Mortal::Life* life_ = nullptr;
};
