#pragma once
#include <optional>

#include "app/social/chat/chat_balloon.h"
#include "engine/motion/tween.h"
#include "protocol/main/lobby.h"

// One place in the lobby where another player can stand.
class cLobbyCrowdItem : public View {
public:
    // The player who stands here; none if the place is free.
    std::optional<st00_LOBBYUSER01> _info;

    FIELD(Object, m_objMain);
    Ref<Picture> m_texPhoto;
    FIELD(Label, m_lbNick);
    Ref<ItemChatBalloon> m_Balloon;

    // Empties the place at once.
    void Init();
    void ChangeUser(const st00_LOBBYUSER01& user);
    // Lets the player fade away, then frees the place.
    void DeleteInfo();
    void ShowMessage(const std::string& strMessage);
    void ShowEmoticon(int nIdx);
    // Whether the player here has been quiet for a while.
    bool IsReadyChangeItem() const;
    bool IsLeaving() const { return leaving_; }

    void Build() override;
    void OnFrame() override;

private:
    void EnableAnimation(bool bEnable);
    Routine EnableAnimationStart(bool bEnable);
    void SetAnimation();

    Ref<Widget> m_widget_;
    Tween m_tweenPosition_;
    Running fade_;
    bool bItemOn_ = false, leaving_ = false;
    float elapseTime_ = 0;
};
