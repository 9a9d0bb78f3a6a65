#pragma once
#include "app/social/chat/chat_balloon.h"

// What somebody says at a table, or the table tells of its jackpot.
class ItemGameChatBalloon : public ItemChatBalloon {
public:
    // The open chat window covers it.
    ItemGameChatBalloon(float from, int windowDepth) : ItemChatBalloon(from, 80, windowDepth - kLayers) {}

    bool IsSpeaking() const { return m_objMessageBox->ActiveSelf(); }
    // It stays until it is sent away. Then it can still be read for a moment.
    void StartJackMessage(const std::string& strMessage) { Say(strMessage); }
    void JackMessageDis();

private:
    Routine FadeOut();

    Running fading_;
};
