#pragma once
#include "ui/view.h"

// The player's own emoticon has been seen to its end: he may send another one.
struct OwnEmoticonEnded {};

// How many frames an emoticon's picture has.
int GetEmoticonSpriteCount(int nIdx);

// What somebody says. It stands on the middle of his picture.
class ItemChatBalloon : public View {
public:
    // Speaks from there: above the picture, unless the screen ends there, or below it; 0 is its side, from which he
    // speaks towards the middle of the screen. The latest word lies on top, from `depth` on.
    explicit ItemChatBalloon(float from, size_t nMessageLength = 40, int depth = 0, int width = 244)
        : from_(from), _nMessageLength(nMessageLength), depth_(depth), width_(width) {}

    FIELD(Object, m_objMessageBox);
    FIELD(Sprite, m_sprBalloon);
    FIELD(Label, m_lbMessage);
    FIELD(Sprite, m_sprEmoticon);

    // Says nothing.
    void Init();
    void ShowMessage(const std::string& strMessage);
    void StopMessage();
    void ShowEmoticon(bool bIsMine, int nIdx);

    void Build() override;

protected:
    static constexpr int kLayers = 36;  // that all balloons take
    // Cuts it to what a reader takes in.
    void Say(const std::string& strMessage);

private:
    void SetBalloonSize();
    Routine StartShowMessage(std::string strMessage);
    Routine StartShowEmoticon(bool bIsMine, int nIdx);

    Ref<Object> tail_;
    const float from_;
    const size_t _nMessageLength;
    const int depth_, width_;  // of its text
    Running message_, emoticon_;
};
