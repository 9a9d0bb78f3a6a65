#include "app/social/game_chat_balloon.h"

#include "ui/anim/cc.h"

void ItemGameChatBalloon::JackMessageDis(float AniTime) {
    fading_.Stop();
    fading_ = Start(FadeOut(AniTime));
}

Routine ItemGameChatBalloon::FadeOut(float AniTime) {
    const Ref<Panel> panel = object->Get<Panel>();
    co_await CC::AlphaTween(panel, 0, AniTime);
    m_objMessageBox->SetActive(false);
    panel->SetAlpha(1);
}
