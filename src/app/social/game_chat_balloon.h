#pragma once
#include "app/social/chat_balloon.h"

// What somebody says at a table, or the table tells of its jackpot.
class ItemGameChatBalloon : public ItemChatBalloon {
public:
    // `depth`: of its panel, above whatever it may cover.
    explicit ItemGameChatBalloon(int depth, bool above = true) : ItemChatBalloon(above, 80), depth_(depth) {}

    bool IsSpeaking() const { return m_objMessageBox->ActiveSelf(); }
    // It stays until it is sent away, and then fades.
    void StartJackMessage(const std::string& strMessage) { Say(strMessage); }
    void JackMessageDis(float AniTime);

    void Build() override;

private:
    Routine FadeOut(float AniTime);

    const int depth_;
    Ref<Panel> panel_;
    Running fading_;
};
