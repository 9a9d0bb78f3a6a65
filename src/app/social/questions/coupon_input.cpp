/*
 * Opens when the coupon form arrives, sends the typed code to the server, and closes when the
 * reward is confirmed.
 */
#include "app/social/questions/coupon_input.h"

#include "core/text/tables/app.h"
#include "net/session/session_requests.h"

void PANEL_CouponInput::Build() { m_inputCoupon = Ask({}, {}, LTEXTUIIDX::T_OK, CALL(OnOK)); }

void PANEL_CouponInput::OnCreate() {
    Popup::OnCreate();
    On<R_00_SHOW_COUPONFORM01>(&PANEL_CouponInput::Show);
    On<R_00_SUCC_COUPONREWARD01>(&PANEL_CouponInput::OnRewarded);
}

void PANEL_CouponInput::Show(const R_00_SHOW_COUPONFORM01& form) {
    Guide()->SetText(form.szGUIDEMSG);
    m_inputCoupon->limit = form.nCODELENGTH;
    Open();
}

// Leaves the window open, because only the reward message closes it here.
void PANEL_CouponInput::OnOK() { SessionRequests::req_ReceiveCoupon(Typed()); }
