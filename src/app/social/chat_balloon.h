#pragma once
#include "ui/view.h"

// The player's own emoticon has been seen to its end: he may send another one.
struct OwnEmoticonEnded {};

// How many frames an emoticon's picture has.
int GetEmoticonSpriteCount(int nIdx);

// What somebody says, above his picture or below it.
class ItemChatBalloon : public View {
public:
    explicit ItemChatBalloon(bool above = true, size_t nMessageLength = 40)
        : _nMessageLength(nMessageLength), above_(above) {}

    FIELD(Object, m_objMessageBox);
    FIELD(Sprite, m_sprBalloon);
    FIELD(Label, m_lbMessage);
    FIELD(Sprite, m_sprEmoticon);

    // Says nothing.
    void Init();
    void ShowMessage(const std::string& strMessage);
    void ShowEmoticon(bool bIsMine, int nIdx);

    void Build() override;

protected:
    // Cuts it to what a reader takes in.
    void Say(const std::string& strMessage);

private:
    void SetBalloonSize();
    Routine StartShowMessage(std::string strMessage);
    Routine StartShowEmoticon(bool bIsMine, int nIdx);

    const size_t _nMessageLength;
    const bool above_;
    Running message_, emoticon_;
};
