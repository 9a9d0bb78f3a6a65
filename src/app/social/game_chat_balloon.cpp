#include "app/social/game_chat_balloon.h"

#include "ui/anim/cc.h"

void ItemGameChatBalloon::Build() {
    ItemChatBalloon::Build();
    panel_ = object->Get<Panel>();
    panel_->SetDepth(depth_);
}

void ItemGameChatBalloon::JackMessageDis(float AniTime) {
    fading_.Stop();
    fading_ = Start(FadeOut(AniTime));
}

Routine ItemGameChatBalloon::FadeOut(float AniTime) {
    co_await CC::AlphaTween(panel_, 0, AniTime);
    m_objMessageBox->SetActive(false);
    panel_->SetAlpha(1);
}
