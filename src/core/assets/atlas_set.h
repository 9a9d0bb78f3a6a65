#pragma once
#include <climits>
#include <string>
#include <vector>

#include "engine/widgets/sprite.h"

namespace Tesvane {
struct UIUtility {
    // Scales the scene to the screen and lays out its anchored widgets again.
    static void WidgetSet();
};
}  // namespace Tesvane

struct AtlasSet {
    static void WidgetSet() { Tesvane::UIUtility::WidgetSet(); }
};

// Gives chosen sprites of its scene an atlas from a bundle.
class AtlasSetMain : public Component {
public:
    Ref<Atlas> atlasMain;
    std::vector<Ref<Object>> arrParentsTargets;  // all sprites on these objects and below them
    std::vector<Ref<Sprite>> arrSpriteTargets;
    bool bExceptionCheck = false;  // whether the sprites in `arrExceptionSpr` keep their atlas
    std::vector<Ref<Sprite>> arrExceptionSpr;

    void InsertAtlse(Atlas* atlas) { atlasMain = atlas; }
    void ControlSet();
    void ControlSet(Atlas* atlas);
    void SetAtlasPanel();
    void SetAtlasSprite();
    bool ExceptionCheck(const Sprite* sprite) const;
    // Returns the loaded main bundle's first atlas, if there is one.
    static Atlas* FindGetAtlasGameObj();

    void OnStart() override;

protected:
    // Returns the first atlas among `count` of the bundle's items, beginning at `from`.
    static Atlas* FirstAtlas(const std::string& bundle, int from = 0, int count = INT_MAX);
    void Apply(Sprite* sprite, Atlas* atlas);
};
