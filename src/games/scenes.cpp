#include "games/scenes.h"

#include "engine/scene/world.h"
#include "games/domino/table_scene.h"
#include "games/holdem/table_scene.h"
#include "games/rodave99/table_scene.h"
#include "games/susun/table_scene.h"
#include "games/zivized/table_scene.h"

void AddTableScenes() {
    World::AddScene("Game36", BuildSusunScene);
    World::AddScene("Game37", BuildDominoScene);
    World::AddScene("Game38", BuildHoldemScene);
    World::AddScene("Game39", BuildRodave99Scene);
    World::AddScene("Game41", BuildZivizedScene);
}
