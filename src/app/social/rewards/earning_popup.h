#pragma once
#include "app/popup/common/top_depth_eff.h"
#include "app/popup/popup_base.h"

// A window in which the player earns gold. Meanwhile the screen below keeps his new balance to itself, for the gold
// that flies there to bring it. However the window closes, what was kept back is on the label afterwards.
class EarningPopup : public PopupBase {
public:
    void EnableWindow(bool bIsEnable) override {
        PopupBase::EnableWindow(bIsEnable);
        const bool goldFlies = std::exchange(goldFlies_, false);
        if (!bIsEnable && !goldFlies && PANEL_TopDepthEff::instance) PANEL_TopDepthEff::instance->LetGo();
    }

protected:
    bool goldFlies_ = false;  // it brings the balance when this window has gone
};

// A green button with the gold that it brings.
constexpr Style::Press kClaimButton{"BTN_CLAIM", {26, Style::kGold, "bold"}};
