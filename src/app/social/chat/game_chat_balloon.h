#pragma once
#include "app/social/chat/chat_balloon.h"

// The speech balloon of a player or of the jackpot at a table.
class ItemGameChatBalloon : public ItemChatBalloon {
public:
    // `windowDepth` is that of the chat window, which covers the balloon when it is open.
    ItemGameChatBalloon(float from, int windowDepth) : ItemChatBalloon(from, 80, windowDepth - kLayers) {}

    bool IsSpeaking() const { return m_objMessageBox->ActiveSelf(); }
    // Shows a message. Call JackMessageDis to let it fade out.
    void StartJackMessage(const std::string& strMessage) { Say(strMessage); }
    void JackMessageDis();

private:
    Routine FadeOut();

    Running fading_;
};
