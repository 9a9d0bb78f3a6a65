#include "games/mini/sides/side_panel.h"

void SidePanel::BuildPlate(int height, const std::string& title) {
    MainPanel = object->Add<Panel>();
    Sprite* plate = Image({}, "MINI_PLATE", {kWidth, static_cast<float>(height)}, "Mini");
    auto* area = plate->object->Add<Collider>();
    area->SetDepth(plate->Depth());
    area->SetSize(kWidth, height);
    Sprite* words = Image({0, static_cast<float>(height - kTitle) / 2}, "", {}, "Mini");
    InEveryLanguage([=] {
        words->SetSprite(title + GetMinigameLanguage());
        words->MakePixelPerfect();
    });
    SidePanel::EnableWindow(false);
}

void SidePanel::EnableWindow(bool bIsEnable) { MainPanel->SetDepth(bIsEnable ? 0 : -100); }
