#pragma once
#include "core/assets/atlas_set.h"

// Gives sprites an atlas from the game's own bundle. The app doesn't use it today.
class AtlasSetManager : public AtlasSetMain {
public:
    bool bStartAutoSet = true;
    int arrIndex = 0;  // first of the four bundle items among which `atlasMain` is looked for
    int mainIndex = 0, subIndex = 2;
    // These sprites get the first atlas among the four bundle items from `mainIndex` or `subIndex` on.
    std::vector<Ref<Sprite>> arrSpriteMain, arrSpriteSub;

    void SetMainAtlas();
    static Atlas* FindGetAtlasGameObj(int index);

    void OnStart() override;
};
using AtlasSetManager_01 = AtlasSetManager;
using AtlasSetManager_03 = AtlasSetManager;
using AtlasSetManager_05 = AtlasSetManager;
using AtlasSetManager_37 = AtlasSetManager;
