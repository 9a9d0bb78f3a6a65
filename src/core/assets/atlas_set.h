#pragma once
#include <climits>
#include <string>
#include <vector>

#include "engine/widgets/sprite.h"

namespace Tesvane {
struct UIUtility {
    // Scales the scene for the screen and lays its widgets out anew, hidden ones too.
    static void WidgetSet();
};
}  // namespace Tesvane

struct AtlasSet {
    static void WidgetSet() { Tesvane::UIUtility::WidgetSet(); }
};

// Gives chosen sprites of its scene an atlas that a bundle has brought.
class AtlasSetMain : public Component {
public:
    Ref<Atlas> atlasMain;
    std::vector<Ref<Object>> arrParentsTargets;  // every sprite below them
    std::vector<Ref<Sprite>> arrSpriteTargets;
    bool bExceptionCheck = false;  // leaves these alone
    std::vector<Ref<Sprite>> arrExceptionSpr;

    void InsertAtlse(Atlas* atlas) { atlasMain = atlas; }
    void ControlSet();
    void ControlSet(Atlas* atlas);
    void SetAtlasPanel();
    void SetAtlasSprite();
    bool ExceptionCheck(const Sprite* sprite) const;
    // None when no main bundle was loaded.
    static Atlas* FindGetAtlasGameObj();

    void OnStart() override;

protected:
    // The first one among the bundle's items from `from` on.
    static Atlas* FirstAtlas(const std::string& bundle, int from = 0, int count = INT_MAX);
    void Apply(Sprite* sprite, Atlas* atlas);
};
