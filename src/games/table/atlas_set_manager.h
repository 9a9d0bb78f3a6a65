#pragma once
#include "core/assets/atlas_set.h"

// The same at a table: the atlas is one of those that the game's own bundle has brought, and may come by itself.
class AtlasSetManager : public AtlasSetMain {
public:
    bool bStartAutoSet = true;
    int arrIndex = 0;  // among the bundle's items: this one and the next three are looked at
    int mainIndex = 0, subIndex = 2;
    std::vector<Ref<Sprite>> arrSpriteMain, arrSpriteSub;  // with the atlases found there

    void SetMainAtlas();
    static Atlas* FindGetAtlasGameObj(int index);

    void OnStart() override;
};
using AtlasSetManager_01 = AtlasSetManager;
using AtlasSetManager_03 = AtlasSetManager;
using AtlasSetManager_05 = AtlasSetManager;
using AtlasSetManager_37 = AtlasSetManager;
