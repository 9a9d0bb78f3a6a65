#pragma once
#include <array>

#include "engine/input/collider.h"

// A button with four looks and one operation. Its sprite and its collider are on the same object.
class Button : public Touchable {
public:
    enum class State { kNormal, kOver, kPressed, kDisabled };

    Call onClick;
    bool main = false;    // whether Enter can press it in its window
    Ref<Widget> caption;  // half transparent while the button is disabled
    // An empty name stands for the normal picture, which is greyed while the button is disabled.
    void SetSprites(std::string normal, std::string over, std::string pressed, std::string disabled);
    void SetSprite(State state, std::string name);
    // Makes the button usable, or gives it its disabled look and makes it ignore touches.
    void SetUsable(bool usable);
    bool Usable() const { return usable_; }
    State GetState() const { return state_; }
    // Changes the look at once, and only the look.
    void SetState(State state);
    // Volume of the buttons' clicks and of other sound effects, 0 or 1.
    static inline float soundVolume = 1;

    void OnTouch(Touch touch) override;
    bool Deaf() const override { return !usable_; }
    void OnCreate() override;
    void OnHide() override;

private:
    void Show();
    std::array<std::string, 4> sprites_;
    State state_ = State::kNormal;
    bool usable_ = true, over_ = false;
    std::optional<Color> tint_;  // the sprite's tint before it was greyed
};
