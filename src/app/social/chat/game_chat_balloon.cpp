/*
 * Gives a message one second to be read, fades the panel, then hides the box and makes the panel
 * opaque again for the next message.
 */
#include "app/social/chat/game_chat_balloon.h"

#include "ui/anim/cc.h"

void ItemGameChatBalloon::JackMessageDis() {
    if (!fading_) fading_ = Start(FadeOut());
}

Routine ItemGameChatBalloon::FadeOut() {
    constexpr float kRead = 1, kFade = 1;
    const Ref<Panel> panel = object->Get<Panel>();
    co_await Seconds(kRead);
    co_await CC::AlphaTween(panel, 0, kFade);
    m_objMessageBox->SetActive(false);
    panel->SetAlpha(1);
}
