#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/input/driver.h"
#include "server/practice_server.h"

// A picture that `look` takes. Each begins on an empty stage: the scene "Stage", with the windows that every scene has.
struct Look {
    std::string name;  // the beginning of its files' names
    // Opens what the picture shows. May load another scene and play there.
    std::function<void(Driver&)> show;
    double seconds = 1.0;       // to wait before the picture is taken
    bool inEveryShape = false;  // whether it is also taken on narrower, wider and larger screens
};

// `static const Looks shop{{"shop", [](Driver&) { … }}};` adds a picture.
struct Looks {
    Looks(std::initializer_list<Look> looks) { All().insert(All().end(), looks); }
    static std::vector<Look>& All() {
        static std::vector<Look> all;
        return all;
    }
};

// The practice server of this picture.
PracticeServer& Practice();
// A text of the server, in the language of the picture.
std::string Said(const std::string& english);
// Signs a new player in. The scene "Login" leads to the main screen, "Lobby" to the lobby of the game.
void SignIn(Driver& driver, const std::string& scene, const std::string& gameCode = "41");
