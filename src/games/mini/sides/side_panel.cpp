/*
 * Builds the plate that the side panels share, and opens or closes it by moving its depth and
 * switching its shadow. The objects stay active while the panel is closed, so their contents can
 * still be updated.
 */
#include "games/mini/sides/side_panel.h"

void SidePanel::BuildPlate(int height, const std::string& title) {
    const Vec2 size{kWidth, static_cast<float>(height)};
    {
        // Belongs to the window's layer, so that it falls on the screen behind and not on the window.
        const auto in = In(object->Parent());
        shadow_ = Image(object->LocalPosition(), "SHADOW", size + Vec2{96, 96});
        shadow_->SetDepth(-1);
    }
    MainPanel = object->Add<Panel>();
    Sprite* plate = Image({}, "MINI_PLATE", size, "Mini");
    auto* area = plate->object->Add<Collider>();
    area->SetDepth(plate->Depth());
    area->SetSize(kWidth, height);
    Sprite* words = Image({0, static_cast<float>(height - kTitle) / 2}, "", {}, "Mini");
    InEveryLanguage([=] {
        words->SetSprite(title + GetMinigameLanguage());
        words->MakePixelPerfect();
    });
    // The qualified call skips overrides, which may use parts that the derived Build has yet to
    // create.
    SidePanel::EnableWindow(false);
}

void SidePanel::EnableWindow(bool bIsEnable) {
    MainPanel->SetDepth(bIsEnable ? 0 : -100);
    // The shadow lies outside MainPanel, so the panel's depth doesn't hide it.
    shadow_->SetEnabled(bIsEnable);
}
