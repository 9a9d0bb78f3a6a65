/*
 * Lists the popups for people, messages and questions in two functions, so that a scene can take
 * the shared ones without those for the player's own settings. Both put their windows below the
 * root they are given.
 */
#include "app/social/people_windows.h"

#include "app/social/options/option_panel.h"
#include "app/social/people/friend_panel.h"
#include "app/social/people/message_popups.h"
#include "app/social/people/nickname.h"
#include "app/social/people/user_info.h"
#include "app/social/people/welcome_bonus.h"
#include "app/social/questions/coupon_input.h"
#include "app/social/questions/facebook_share.h"
#include "app/social/questions/question_review.h"

void AddPeopleWindows(Object* uiRoot) {
    ADD(PANEL_Friend, uiRoot);
    ADD(PANEL_UserInfo, uiRoot);
    ADD(PANEL_FindFriend, uiRoot);
    ADD(PANEL_ShowMessage, uiRoot);
    ADD(PANEL_SendMessage, uiRoot);
    ADD(PANEL_FacebookShare, uiRoot);
    ADD(PANEL_CouponInput, uiRoot);
    ADD(PANEL_QuestionReview, uiRoot);
}

void AddOwnWindows(Object* uiRoot) {
    ADD(PANEL_Option, uiRoot);
    ADD(PANEL_SetNickName, uiRoot);
    // Opens on the message that a nickname was set, so it belongs with the window above.
    ADD(PANEL_WelcomeBonus, uiRoot);
}
