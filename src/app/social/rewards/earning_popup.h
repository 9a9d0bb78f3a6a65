#pragma once
#include "app/popup/common/top_depth_eff.h"
#include "app/popup/popup_base.h"

// A window in which the player earns gold. When it closes, the balance on the screen is updated, unless flying gold
// will do that.
class EarningPopup : public PopupBase {
public:
    void EnableWindow(bool bIsEnable) override {
        PopupBase::EnableWindow(bIsEnable);
        const bool goldFlies = std::exchange(goldFlies_, false);
        if (!bIsEnable && !goldFlies && PANEL_TopDepthEff::instance) PANEL_TopDepthEff::instance->LetGo();
    }

protected:
    bool goldFlies_ = false;  // whether flying gold will update the balance after the window has closed
};

// The look of a button that shows the gold it pays.
constexpr Style::Press kClaimButton{"BTN_CLAIM", {26, Style::kGold, "bold"}};
