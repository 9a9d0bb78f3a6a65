/*
 * Fades a balloon after a wait chosen by the caller, then hides its box and makes the panel opaque
 * again for the next message.
 */
#include "app/social/game_chat_balloon.h"

#include "ui/anim/cc.h"

void ItemGameChatBalloon::JackMessageDis(float wait, float AniTime) {
    if (!fading_) fading_ = Start(FadeOut(wait, AniTime));
}

Routine ItemGameChatBalloon::FadeOut(float wait, float AniTime) {
    const Ref<Panel> panel = object->Get<Panel>();
    co_await Seconds(wait);
    co_await CC::AlphaTween(panel, 0, AniTime);
    m_objMessageBox->SetActive(false);
    panel->SetAlpha(1);
}
