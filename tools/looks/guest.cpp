/*
 * Provides a practice server inside the program and guests to sign in to it. `SignIn` enters a new
 * player at the server made by `Practice`, stores the login and loads a scene. `Said` gives an
 * English text in the language that the config names.
 */
#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "engine/draw/resources.h"
#include "engine/scene/world.h"
#include "net/link/sockets.h"
#include "server/main/words.h"
#include "tools/looks/looks.h"

PracticeServer& Practice() {
    // Made at the first call and kept until the program ends, so the guests of earlier scenes stay
    // in it.
    static PracticeServer server({0, Resources::Shipped()});
    return server;
}

std::string Said(const std::string& english) { return Translated(Config::getInt(CONFIGIDX::LANGUAGE), english); }

void SignIn(Driver& driver, const std::string& scene, const std::string& gameCode) {
    // Counts up so that each scene gets a new player, "guest1" first, whose money no earlier scene
    // has changed.
    static int guests = 0;
    const std::string id = "guest" + std::to_string(++guests);
    Practice().players[id] = {
        .id = id, .nick = "Ayu Lestari", .sessionKey = id, .sex = 1, .money = 1'234'567, .gameCode = gameCode};
    cGlobalInfos::SetLoginID(id);
    cGlobalInfos::SetLoginPassword(id);
    // Ends the connection of the guest before, ahead of loading the new scene.
    GameSocket::End();
    World::Load(scene);
    driver.Run(0.1);
    // Just the login scene is connected here; other scenes get their messages from the functions
    // that set them up.
    if (scene == "Login") GameSocket::Connect("127.0.0.1", Practice().MainPort());
}
