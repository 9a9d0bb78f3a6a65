/*
 * Offers a post on Facebook and claims a reward for it. A message about a hand or the app fills
 * `story_` and opens the window. Agreeing leads through the sign-in to Post, and the answer goes
 * to FeedCallback, which requests the reward that fits the story.
 */
#include "app/social/questions/facebook_share.h"

#include "app/login/feedback.h"
#include "app/popup/loading.h"
#include "app/social/questions/with_facebook.h"
#include "core/text/tables/app.h"
#include "net/session/session_requests.h"

using enum LTEXTUIIDX;

void PANEL_FacebookShare::Build() {
    MessageWindow();
    Message(M_FACEBOOK_SHARE_MESSAGE);
    LeftButton(T_OK, CALL(OnOk));
    RightButton(T_NO, CALL(OnClose));
}

void PANEL_FacebookShare::OnCreate() {
    Popup::OnCreate();
    On<R_00_DATA_JOKBOSHAREINFO01>(&PANEL_FacebookShare::ShowHand);
    On<R_00_DATA_SHAREAPPINFO01>(&PANEL_FacebookShare::ShowApp);
}

template <class Data>
void PANEL_FacebookShare::Show(const Data& data, std::function<void(const std::string&)> reward) {
    // Leaves out `agreed`, which falls back to false. If a second story replaces the first during
    // the sign-in, the consent given to the first does not post the second.
    story_ = {data.szLINKNAME, data.szCAPTION, data.szIMGURL, data.szLINKURL, std::move(reward)};
    Open();
}

void PANEL_FacebookShare::ShowHand(const R_00_DATA_JOKBOSHAREINFO01& hand) {
    // Copies both halves of the index, because the message is gone by the time Facebook answers.
    Show(hand, [high = hand.nMESSAGEIDX_H, low = hand.nMESSAGEIDX_L](const std::string& id) {
        SessionRequests::_req_FacebookShareReward_Jokbo(id, high, low);
    });
}

void PANEL_FacebookShare::ShowApp(const R_00_DATA_SHAREAPPINFO01& app) {
    Show(app,
         [code = app.szSHARECODE](const std::string& id) { SessionRequests::_req_FacebookShareReward_App(id, code); });
}

// Posts only if the window is still open and the player has agreed to what it now asks, because signing in takes time.
void PANEL_FacebookShare::OnOk() {
    story_.agreed = true;
    WithFacebook(*this, [this] {
        if (story_.agreed && object->ActiveSelf()) Post();
    });
}

// The callback gets a copy of the story, because the window may ask about another one before Facebook answers.
void PANEL_FacebookShare::Post() {
    PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::MESSAGE_CIRCLE, true, M_FACEBOOK_SHARE_LOADING_MESSAGE);
    FB::API(
        "/me/feed",
        {{"access_token", FB::AccessToken()},
         {"name", story_.name},
         {"description", story_.description},
         {"picture", story_.picture},
         {"linkcaption", ""},
         {"link", story_.link},
         {"caption", ""}},
        {this, [story = std::make_shared<Story>(story_)](const FB::Result& result) { FeedCallback(*story, result); }});
    // Does not wait for the answer, which the player sees in the ticker.
    OnClose();
}

void PANEL_FacebookShare::FeedCallback(Story& story, const FB::Result& result) {
    // Empties the shared story's reward, so a second answer finds nothing to call and the gold is
    // requested once for each post.
    const auto reward = std::exchange(story.reward, {});
    if (!reward) return;  // Facebook has already answered
    ShowCircle(false);
    if (!result.Error.empty()) return ShowInTicker(M_FACEBOOK_SHARE_FAILED, 3);
    ShowInTicker(M_FACEBOOK_SHARE_SUCCESS, 3);
    reward(FB::UserId());
}
