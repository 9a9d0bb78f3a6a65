#pragma once
#include "games/table/guide_panel.h"

// The rules of Zivized; the duel's last page is about its card points.
class Panel_Guide_01 : public GuidePanel {
public:
    static inline Ref<Panel_Guide_01> Instance;
    Panel_Guide_01();
    void OnCreate() override { Instance = this; }
};
