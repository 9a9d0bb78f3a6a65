#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/input/driver.h"
#include "server/practice_server.h"

// One picture of the tour. Each begins on an empty stage: the scene "Stage", with the windows that every scene has.
struct Look {
    std::string name;  // of the picture
    // Brings up what it shows; it may load another scene and play.
    std::function<void(Driver&)> show;
    double seconds = 1.0;       // until it has come to rest
    bool inEveryShape = false;  // also on the narrowest and widest screens, and on large ones
};

// `static const Looks shop{{"shop", [](Driver&) { … }}};` adds pictures to the tour.
struct Looks {
    Looks(std::initializer_list<Look> looks) { All().insert(All().end(), looks); }
    static std::vector<Look>& All() {
        static std::vector<Look> all;
        return all;
    }
};

// The server that all of them talk to.
PracticeServer& Practice();
// What a server says, in the language of the picture.
std::string Said(const std::string& english);
// Signs a new player in there from this scene: "Login" leads to the main screen, "Lobby" to that of the game.
void SignIn(Driver& driver, const std::string& scene, const std::string& gameCode = "41");
