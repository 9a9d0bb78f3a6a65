#pragma once
#include "app/popup/popup_base.h"
#include "protocol/main/rewards.h"

// Asks the player to review the app in the store.
class PANEL_QuestionReview : public Popup<PANEL_QuestionReview> {
public:
    FIELD(Label, m_lbGuide);

    void OnReview();
    void OnNext() { OnClose(); }

    void Build() override;
    void OnCreate() override;
    void EnableWindow(bool bIsEnable) override;

private:
    void Show(const R_00_SHOW_APPREVIEW01& question);

    bool asked_ = false;  // whether the server still waits for the answer
};
