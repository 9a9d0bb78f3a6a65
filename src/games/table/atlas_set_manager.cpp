/*
 * At start, looks up atlases by the current game code and hands one to the inherited set before
 * `ControlSet` runs. The two sprite lists are filled last and only if `atlasMain` is set.
 */
#include "games/table/atlas_set_manager.h"

#include "core/state/global_infos.h"

Atlas* AtlasSetManager::FindGetAtlasGameObj(int index) { return FirstAtlas(cGlobalInfos::GetGameCode(), index, 4); }

void AtlasSetManager::OnStart() {
    if (!bStartAutoSet) return;
    if (Atlas* atlas = FindGetAtlasGameObj(arrIndex)) InsertAtlse(atlas);
    ControlSet();
    SetMainAtlas();
}

void AtlasSetManager::SetMainAtlas() {
    if (!atlasMain) return;
    for (const auto& sprite : arrSpriteMain) Apply(sprite.get(), FindGetAtlasGameObj(mainIndex));
    for (const auto& sprite : arrSpriteSub) Apply(sprite.get(), FindGetAtlasGameObj(subIndex));
}
