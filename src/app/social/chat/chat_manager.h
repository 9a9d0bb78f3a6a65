#pragma once
#include "engine/widgets/text_list.h"
#include "protocol/main/lobby.h"
#include "ui/view.h"

// The chat of a lobby: two recent lines at the bottom of the screen, a window with the log, and one with emoticons.
class cChatManager : public View {
public:
    static cChatManager* GetInstance() { return _g_Instance.get(); }

    FIELD(Panel, m_panelChatWindow);
    FIELD(Panel, m_panelEmoticonWindow);
    FIELD(InputField, m_inputMessage);
    FIELD(TextList, m_textlistChatWindowListMessage);
    FIELD(Label, lb_chat1);
    FIELD(Label, lb_chat2);
    std::vector<Ref<Sprite>> m_arrEmoticonButton;

    void AddChatMessage(CHATTYPE type, std::string strNick, std::string strMessage);
    bool IsEnableChatWindow() const { return m_panelChatWindow->object->ActiveSelf(); }
    void EnableChatWindow(bool bEnable);
    void EnableEmoticonWindow(bool bEnable);
    // Closes the emoticon window, and blocks the emoticons until OwnEmoticonEnded.
    void ShowEmoticon();
    void SetEmoticonBlock(bool bBlock);
    void SetInputLock(bool bLock) { m_inputMessage->object->Get<Collider>()->SetEnabled(!bLock); }

    void OnChatWindow() { EnableChatWindow(true); }
    void OnEmoticonWindow() { EnableEmoticonWindow(true); }
    void OnEmoticon(int nIdx);
    void OnInputSubmit();

    void Build() override;
    void OnCreate() override;

private:
    static inline Ref<cChatManager> _g_Instance;
    void BuildStrip();
    void BuildChatWindow();
    void BuildEmoticonWindow();
    Panel* WindowAt(Vec2 at, Vec2 size, Call onClose);
    void AddListMsg(const std::string& line);
    void SetChatBlock(const R_00_REF_LOBBYCHATLOCK& lock) { _bChatBlock = lock.nBTN_LOCK != 1; }
    void Unblock() { SetEmoticonBlock(false); }

    bool _bChatBlock = false;
};
