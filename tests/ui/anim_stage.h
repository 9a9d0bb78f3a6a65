/*
 * Sets up the scene that effect tests play on, and turns what it shows into text. Before each
 * test, Reset puts the objects into one known state and runs a frame; afterwards TearDown drops
 * the timers and then the scene. A test starts an effect, steps time by hand with Frame and reads
 * a Look after each step, so the whole course of an effect can be compared as one string.
 */
#pragma once
#include <gtest/gtest.h>

#include "engine/scene/world.h"
#include "engine/widgets/label.h"
#include "engine/widgets/sprite.h"
#include "ui/anim/ruvo.h"
#include "ui/anim/time_container.h"

// Has the objects that most effects change. A frame lasts a quarter of a second by default.
class AnimStage : public testing::Test {
public:
    static constexpr float kStep = 0.25f;

    Object* thing = Object::Make("thing");
    Sprite* sprite = thing->Add<Sprite>();
    Label* label = Object::Make("label")->Add<Label>();
    Panel* panel = Object::Make("panel")->Add<Panel>();
    Object* other = Object::Make("other");
    Component* host = Object::Make("host")->Add<RuvoCoroutines>();
    int calls = 0;

    void SetUp() override { Reset(); }
    void TearDown() override {
        TimeContainer::AllClear();
        World::Clear();
    }

    Call End() {
        return [this] { ++calls; };
    }
    static void Frame(double seconds = kStep) {
        World::Frame(seconds);
        World::EndFrame();
    }
    static void Frames(int count) {
        for (int i = 0; i < count; ++i) Frame();
    }

    // Restores the state in which each test begins, and runs a frame.
    void Reset() {
        // Hiding an object ends the effects that run on it, so nothing started earlier can
        // overwrite the values set below.
        for (Object* object : {thing, label->object, panel->object, host->object, other}) {
            object->SetActive(false);
            object->SetActive(true);
            object->SetLocalPosition({});
            object->SetLocalAngles({});
            object->SetLocalScale({1, 1, 1});
        }
        // The 0.9 gives round steps: a fade to 0.1 in four steps shows 0.7, 0.5, 0.3 and 0.1.
        sprite->SetColor({1, 1, 1, 0.9f});
        sprite->SetSprite("");
        sprite->SetFill(Sprite::Fill::kHorizontal, 0.9f);
        sprite->SetSize(100, 100);
        label->SetColor({1, 1, 1, 0.9f});
        panel->SetAlpha(0.9f);
        calls = 0;
        Frame();
    }
};

// Describes something on the stage in a short text.
using Look = std::function<std::string(AnimStage&)>;

// Keeps three significant digits, which hides the rounding errors of floats, and turns tiny values
// into 0, so that neither -1e-9 nor a negative zero reaches the text.
inline std::string Short(double value) { return fmt::format("{:.3g}", std::abs(value) < 1e-5 ? 0 : value); }
// Takes a plain function pointer, so the lambda passed in must not capture anything.
inline Look Seen(double (*read)(AnimStage&)) {
    return [=](AnimStage& stage) { return Short(read(stage)); };
}

namespace look {
inline const Look Alpha = Seen([](AnimStage& s) -> double { return s.sprite->Alpha(); });
inline const Look Green = Seen([](AnimStage& s) -> double { return s.sprite->Tint().g; });
inline const Look Fill = Seen([](AnimStage& s) -> double { return s.sprite->FillAmount(); });
inline const Look X = Seen([](AnimStage& s) -> double { return s.thing->LocalPosition().x; });
inline const Look Y = Seen([](AnimStage& s) -> double { return s.thing->LocalPosition().y; });
inline const Look Z = Seen([](AnimStage& s) -> double { return s.thing->LocalAngles().z; });
inline const Look Frame = [](AnimStage& s) { return s.sprite->SpriteName().empty() ? "-" : s.sprite->SpriteName(); };
inline const Look Size = [](AnimStage& s) {
    const Vec3 scale = s.thing->LocalScale();
    return fmt::format("{}/{}/{}", Short(scale.x), Short(scale.y), Short(scale.z));
};
inline const Look Shown = [](AnimStage& s) { return s.thing->Active() ? "on" : "off"; };
}  // namespace look
