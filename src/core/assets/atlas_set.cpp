/*
 * Finds the first atlas in a bundle's list of items and gives it to the chosen sprites. OnStart
 * does this once with the main bundle, which must be listed by then, or the sprites keep the atlas
 * they have. Later changes go through InsertAtlse and ControlSet.
 */
#include "core/assets/atlas_set.h"

#include <algorithm>
#include <filesystem>
#include <ranges>

#include "core/assets/bundle_holder.h"
#include "engine/device/window.h"
#include "engine/scene/world.h"

void Tesvane::UIUtility::WidgetSet() {
    const Object* scene = World::Find("UI Root");
    auto* root = scene ? scene->Get<UIRoot>() : nullptr;
    if (!root) return;
    root->UpdateScale();
    root->UpdateAnchors();
}

void AtlasSetMain::OnStart() {
    if (Atlas* atlas = FindGetAtlasGameObj()) ControlSet(atlas);
}

Atlas* AtlasSetMain::FindGetAtlasGameObj() { return FirstAtlas("Main"); }

Atlas* AtlasSetMain::FirstAtlas(const std::string& bundle, int from, int count) {
    const auto* items = cAssetBundleLoad::GetItems(bundle);
    if (!items || from < 0) return nullptr;
    // `from` and `count` count items of all kinds, not atlases: 2 and 3 look at the items 2, 3 and
    // 4. "atlas/Domino.png" is then looked up as "Domino".
    for (const std::string& item : *items | std::views::drop(from) | std::views::take(count))
        if (item.starts_with("atlas/")) return Resources::FindAtlas(std::filesystem::path(item).stem().string());
    return nullptr;
}

void AtlasSetMain::ControlSet(Atlas* atlas) {
    InsertAtlse(atlas);
    ControlSet();
}

void AtlasSetMain::ControlSet() {
    SetAtlasPanel();
    SetAtlasSprite();
}

void AtlasSetMain::SetAtlasPanel() {
    for (const auto& parent : arrParentsTargets)
        for (auto* sprite : parent->AllBelow<Sprite>()) Apply(sprite, atlasMain.get());
}

void AtlasSetMain::SetAtlasSprite() {
    for (const auto& sprite : arrSpriteTargets) Apply(sprite.get(), atlasMain.get());
}

void AtlasSetMain::Apply(Sprite* sprite, Atlas* atlas) {
    // The exceptions count only while `bExceptionCheck` is set. Without an atlas, nothing changes.
    if (atlas && sprite && !(bExceptionCheck && ExceptionCheck(sprite))) sprite->SetAtlas(atlas->name);
}

bool AtlasSetMain::ExceptionCheck(const Sprite* sprite) const {
    return std::ranges::any_of(arrExceptionSpr, [=](const auto& one) { return one == sprite; });
}
