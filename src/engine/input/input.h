#pragma once
#include <string>

#include "engine/base/vec.h"

enum class Key {
    kBack,
    kEnter,
    kTab,
    kLeft,
    kRight,
    kUp,
    kDown,
    kBackspace,
    kDelete,
    kHome,
    kEnd,
    k1,
    k2,
    k3,
    k4,
    kR,
    kC,
    kShift
};

// The state of the pointer (finger or mouse) and of the keys in this frame.
class Input {
public:
    // Pixels from the lower left; keeps its last value after the finger lifts.
    static Vec2 Pointer();
    static Vec2 PointerInWorld();
    static bool Down(int button = 0);  // went down in this frame
    static bool Held(int button = 0);
    static bool Up(int button = 0);
    static bool Held(Key key);
    static bool Pressed(Key key);
    static bool Released(Key key);

    // An event source (the window, a test or a script) reports its events here. They take effect in Dispatch.
    static void MovePointer(Vec2 pixels);
    static void PressPointer(int button = 0);
    static void ReleasePointer(int button = 0);
    static void TurnWheel(float steps);  // above 0: away from the user
    static void PressKey(Key key);       // calls while the key is held count as repetitions
    static void ReleaseKey(Key key);
    static void TypeText(std::string text);

    // Lets the reported events take effect. Call this once a frame, before the scene runs.
    static void Dispatch();
    // How many events were reported, and how many have taken effect. Some events wait for a later frame.
    static size_t Told();
    static size_t HandedOut();
    static void Clear();
};
