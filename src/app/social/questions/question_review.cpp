/*
 * Passes on the server's question whether to review the app, and sends back one answer: a review,
 * or a request to be asked later. Closing the window in any way but OnReview counts as later.
 */
#include "app/social/questions/question_review.h"

#include "core/text/tables/app.h"
#include "net/session/session_requests.h"

void PANEL_QuestionReview::Build() {
    MessageWindow(LTEXTUIIDX::T_TITLE_APP_REVIEW);
    m_lbGuide = Message();
    LeftButton(LTEXTUIIDX::T_TITLE_APP_REVIEW, CALL(OnReview));
    RightButton(LTEXTUIIDX::FACEBOOK_LOGIN_CANCEL, CALL(OnNext));
}

void PANEL_QuestionReview::OnCreate() {
    Popup::OnCreate();
    On<R_00_SHOW_APPREVIEW01>(&PANEL_QuestionReview::Show);
}

void PANEL_QuestionReview::Show(const R_00_SHOW_APPREVIEW01& question) {
    m_lbGuide->SetText(question.szGUIDEMSG);
    asked_ = true;
    Open(false);
}

void PANEL_QuestionReview::OnReview() {
    // Must come before OnClose, or EnableWindow would also send the request for later.
    asked_ = false;
    SessionRequests::req_Review();
    OnClose();
}

void PANEL_QuestionReview::EnableWindow(bool bIsEnable) {
    PopupBase::EnableWindow(bIsEnable);
    if (!bIsEnable && std::exchange(asked_, false)) SessionRequests::req_NextReview();
}
