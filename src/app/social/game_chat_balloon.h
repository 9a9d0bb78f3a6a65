#pragma once
#include "app/social/chat_balloon.h"

// What somebody says at a table, or the table tells of its jackpot.
class ItemGameChatBalloon : public ItemChatBalloon {
public:
    ItemGameChatBalloon(float from, int depth) : ItemChatBalloon(from, 80, depth) {}

    bool IsSpeaking() const { return m_objMessageBox->ActiveSelf(); }
    // It stays until it is sent away, and then fades.
    void StartJackMessage(const std::string& strMessage) { Say(strMessage); }
    void JackMessageDis(float wait, float AniTime);

private:
    Routine FadeOut(float wait, float AniTime);

    Running fading_;
};
