#include "core/assets/atlas_set.h"

#include <algorithm>
#include <filesystem>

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

Atlas* AtlasSetMain::FindGetAtlasGameObj() {
    const auto* items = cAssetBundleLoad::GetItems("Main");
    if (!items) return nullptr;
    const auto atlas = std::ranges::find_if(*items, [](const auto& name) { return name.starts_with("atlas/"); });
    return atlas == items->end() ? nullptr : Resources::FindAtlas(std::filesystem::path(*atlas).stem().string());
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
        for (auto* sprite : parent->AllBelow<Sprite>()) Apply(sprite);
}

void AtlasSetMain::SetAtlasSprite() {
    for (const auto& sprite : arrSpriteTargets) Apply(sprite.get());
}

void AtlasSetMain::Apply(Sprite* sprite) {
    if (atlasMain && sprite && !(bExceptionCheck && ExceptionCheck(sprite))) sprite->SetAtlas(atlasMain->name);
}

bool AtlasSetMain::ExceptionCheck(const Sprite* sprite) const {
    return std::ranges::any_of(arrExceptionSpr, [=](const auto& one) { return one == sprite; });
}
