#pragma once
#include "engine/widgets/text_list.h"
#include "games/mini/sides/side_panel.h"

// The chat of a game. It is cleared when it is opened.
class MiniChat : public SidePanel {
public:
    using SidePanel::SidePanel;
    FIELD(InputField, m_inputMessage);
    FIELD(TextList, m_textlistChatWindowListMessage);

    void EnableWindow(bool bIsEnable) override;
    void Clear() { m_textlistChatWindowListMessage->Clear(); }
    void AddChatMessage(CHATTYPE type, std::string strNick, std::string strMessage);
    void SendMsg();
    void OnInputSubmit();

    void Build() override;
};

// The empty frame of a chat, which can only be shown and hidden. The app doesn't use it today.
class ChatPanel_TaiXiu : public SidePanel {
public:
    ChatPanel_TaiXiu() : SidePanel(kDiceKind) {}
    void OpenWindow() { EnableWindow(true); }
    void CloseWindow() { EnableWindow(false); }
    void EnableChatPanel(bool onoff) { EnableWindow(onoff); }
    void Build() override;
};
