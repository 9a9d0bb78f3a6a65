#pragma once
#include "ui/view.h"

// The player's own emoticon has ended, so the player may send another one.
struct OwnEmoticonEnded {};

// Returns how many frames an emoticon's picture has.
int GetEmoticonSpriteCount(int nIdx);

// Shows a speech balloon and an emoticon at a picture, such as a player's photo.
class ItemChatBalloon : public View {
public:
    // `from` is the distance from this object to the balloon. Positive puts the balloon above, or below if there is no
    // room above; negative puts it below; 0 puts it to the side. `depth` is the lowest of the kLayers depths that
    // messages take in turn.
    explicit ItemChatBalloon(float from, size_t nMessageLength = 40, int depth = 0, int width = 244)
        : from_(from), _nMessageLength(nMessageLength), depth_(depth), width_(width) {}

    FIELD(Object, m_objMessageBox);
    FIELD(Sprite, m_sprBalloon);
    FIELD(Label, m_lbMessage);
    FIELD(Sprite, m_sprEmoticon);

    // Hides the message and the emoticon at once.
    void Init();
    void ShowMessage(const std::string& strMessage);
    void StopMessage();
    void ShowEmoticon(bool bIsMine, int nIdx);

    void Build() override;

protected:
    static constexpr int kLayers = 36;  // number of depths that the balloons share
    // Shows a message, shortened to the length that the balloon allows.
    void Say(const std::string& strMessage);

private:
    void SetBalloonSize();
    Routine StartShowMessage(std::string strMessage);
    Routine StartShowEmoticon(bool bIsMine, int nIdx);

    Ref<Object> tail_;
    const float from_;
    const size_t _nMessageLength;
    const int depth_, width_;  // width_ is the greatest width of the text
    Running message_, emoticon_;
};
