#pragma once
#include "app/social/chat/chat_balloon.h"

// The speech balloon at a table, for what a player says or what the table says about its jackpot.
class ItemGameChatBalloon : public ItemChatBalloon {
public:
    // `windowDepth` is that of the chat window, which covers the balloon when it is open.
    ItemGameChatBalloon(float from, int windowDepth) : ItemChatBalloon(from, 80, windowDepth - kLayers) {}

    bool IsSpeaking() const { return m_objMessageBox->ActiveSelf(); }
    // Shows a message until JackMessageDis is called. After that it can still be read for a moment.
    void StartJackMessage(const std::string& strMessage) { Say(strMessage); }
    void JackMessageDis();

private:
    Routine FadeOut();

    Running fading_;
};
