#include "games/scenes.h"

#include "core/state/global_infos.h"
#include "core/store/launch_settings.h"
#include "engine/scene/world.h"
#include "games/domino/table_scene.h"
#include "games/holdem/table_scene.h"
#include "games/rodave99/table_scene.h"
#include "games/susun/table_scene.h"
#include "games/tienlen_solo/table_scene.h"
#include "games/zivized/table_scene.h"

void AddTableScenes() {
    World::AddScene("Game36", BuildSusunScene);
    World::AddScene("Game37", BuildDominoScene);
    World::AddScene("Game38", BuildHoldemScene);
    World::AddScene("Game39", BuildRodave99Scene);
    // The duel (server 40) uses this scene, too. It keeps Zivized's table even if server 41 plays Tien Len for two.
    World::AddScene("Game41", [] {
        const bool solo = LaunchSettings::tienlenSolo && cGlobalInfos::_g_strGameCode == "41";
        solo ? BuildTienlenSoloScene() : BuildZivizedScene();
    });
}
