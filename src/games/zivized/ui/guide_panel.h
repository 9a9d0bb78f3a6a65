#pragma once
#include "ui/view.h"

class Panel_Guide_01 : public View {
public:
    static inline Ref<Panel_Guide_01> Instance;
    void OnCreate() override { Instance = this; }
    void SetGuide(bool /*bEnable*/) {}
    void EnableWindow(bool /*on*/) {}
};
