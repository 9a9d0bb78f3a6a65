#pragma once
#include "ui/view.h"

// The player's own emoticon has been seen to its end: he may send another one.
struct OwnEmoticonEnded {};

// What somebody says in the lobby. It stands on the middle of his picture.
class ItemChatBalloon : public View {
public:
    // Speaks from there: above the picture, or below it.
    explicit ItemChatBalloon(float from) : from_(from), way_(from < 0 ? -1 : 1) {}

    FIELD(Object, m_objMessageBox);
    FIELD(Sprite, m_sprBalloon);
    FIELD(Label, m_lbMessage);
    FIELD(Sprite, m_sprEmoticon);

    // Says nothing.
    void Init();
    void ShowMessage(const std::string& strMessage);
    void ShowEmoticon(bool bIsMine, int nIdx);

    void Build() override;

private:
    void SetBalloonSize();
    Routine StartShowMessage(std::string strMessage);
    Routine StartShowEmoticon(bool bIsMine, int nIdx);

    const float from_, way_;
    Running message_, emoticon_;
};
