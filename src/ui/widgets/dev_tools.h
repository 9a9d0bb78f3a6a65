#pragma once
#include <array>
#include <map>

#include "engine/device/audio.h"
#include "engine/input/input.h"
#include "engine/motion/clip_player.h"
#include "engine/motion/figure.h"
#include "engine/widgets/label.h"
#include "engine/widgets/sprite.h"

// Components and types for trying things out by hand.
namespace dev {

// Lets a label count to the absolute value of `endnum`, in the font for a win or a loss.
class SusunTester : public Component {
public:
    Ref<Label> RoundMoneyLabel;
    std::string WinFont = "bold", LoseFont = "regular";
    int64_t endnum = 0;
    float EndTime = 1;
    std::vector<int> cards{1, 2, 3, 4, 5};
    int MaxUser = 4, UserCount = 2;
    std::array<int, 4> PlayercardCount{};
    float CardPosX = 0, CardPosY = 0;
    Ref<Object> cardDummy, card, CardPos;

    void Tester();
    void ClearTime();  // the count jumps to its end

private:
    Routine Count();
};

// Plays two effects for a score: with the keys 1 and 3 in a loop, with 2 and 4 once.
class TestCode : public Component {
public:
    bool testKeyActive = false;
    std::array<Ref<Figure>, 2> sp_ScoreOvers;
    std::map<Key, std::function<void()>> keys;

    void OnStart() override;
    void OnFrame() override;
};

// Blinks its own sprite.
class TestCC : public Component {
public:
    bool pingpong = false;
    float length = 1;

    void Test(float loop, float time);
    void OnFrame() override;
};

class TestChecker : public Component {
public:
    static inline Ref<TestChecker> Instance;
    bool TestingMode = false;

    bool GetTestingMode() const { return TestingMode; }
    void OnCreate() override { Instance = this; }
    void OnStart() override { TestingMode = false; }
};

// Marks an operation that developers call by hand.
struct TestMethodAttribute {
    const char* name;
    bool isEnableNotPlaying = false;  // whether it is also meant for times when no game is played
};

// Operations with all kinds of parameters, to try such calls.
class Tester : public Component {
public:
    struct Foo {
        int32_t a = 1;
        std::string b;
    };
    static constexpr TestMethodAttribute marked[] = {{"SimpleCall"}, {"Call"}, {"Wait", true}};

    void SimpleCall(std::string) {}
    void SimpleCall(Foo, Vec3, Color, float, std::string) {}
    void Call(int32_t, float, double, int64_t) {}
    void Call(Ref<Texture>, Color, Vec3) {}
    Routine Wait(float delay, std::string msg);
};

// A base for records, to try how inherited fields are stored.
template <class T>
struct BaseClass {
    std::vector<T> list;
};
struct ExtendedClassTest {
    struct NestedClass : BaseClass<Vec2> {};
    NestedClass root;
};
struct ExtendedGenericTest {
    struct ChildClass : BaseClass<Vec2> {};
    ChildClass root;
};
struct TestClass {
    std::vector<int> cards{1, 2, 3, 4, 5};
};
struct swich {};

// Refers to some widgets and a sound, but does nothing with them.
class Test : public Component {
public:
    Ref<Sprite> sprBack, gold1, gold2, gold3, gold4, btnBack, btnBack1, btnBack2, btnBack3, btnBack4, btnBack5;
    Ref<AudioSource> audio;
    Ref<Label> lba;
};

// A template for new windows.
class cSample : public Component {
public:
    static inline Ref<cSample> gInstance;
    Ref<Panel> m_panelMain;
    Ref<Sprite> m_sprBack;

    void EnableWindow(bool bIsEnable, int nDepth);
    void SetText() {}
    void OnCreate() override { gInstance = this; }
    void OnStart() override { EnableWindow(false, -100); }
};

// Plays numbered frames and fades out.
class test : public Component {
public:
    Ref<Sprite> us;
    float time = 0.2f;
    Ref<ClipPlayer> ani;

    static Routine AniSprite(Ref<Sprite> img, std::string name, float frameSpeed, int startFrame, int endFrame);
};

}  // namespace dev
