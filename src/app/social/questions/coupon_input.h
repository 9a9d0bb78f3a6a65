/*
 * Declares a popup with one input that one message opens and another closes.
 */
#pragma once
#include "app/social/questions/input_popup.h"
#include "protocol/main/rewards.h"

// Takes the code of a coupon.
class PANEL_CouponInput : public Popup<PANEL_CouponInput, InputPopup> {
public:
    // The same input that Typed reads.
    FIELD(InputField, m_inputCoupon);

    void OnOK();

    void Build() override;
    void OnCreate() override;

private:
    void Show(const R_00_SHOW_COUPONFORM01& form);
    void OnRewarded() { OnClose(); }
};
