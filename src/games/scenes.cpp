#include "games/scenes.h"

#include "engine/scene/world.h"
#include "games/susun/table_scene.h"
#include "games/zivized/table_scene.h"

void AddTableScenes() {
    World::AddScene("Game36", BuildSusunScene);
    World::AddScene("Game41", BuildZivizedScene);
}
