#pragma once
#include "app/popup/message_box.h"
#include "app/social/questions/input_popup.h"
#include "protocol/main/social.h"

// Shows a whole message. Only an ordinary message from a player can be answered.
class PANEL_ShowMessage : public Popup<PANEL_ShowMessage> {
public:
    FIELD(Label, m_lbSender);
    FIELD(Label, m_lbMessage);
    FIELD(Button, m_btnSend);

    void Show(int nMsgType, const std::string& strNick, const std::string& strMessage);
    void OnReply();
    void RetrySendMessage(QA_ACK ack);

    void Build() override;

private:
    std::string _strNick;
};

// Writes a message to another player.
class PANEL_SendMessage : public Popup<PANEL_SendMessage, InputPopup> {
public:
    FIELD(InputField, m_inputMessage);

    void Show(const std::string& strNick);
    void OnSend();

    void Build() override;

private:
    std::string _strNick;
};

// Searches for another player by nickname. The window closes when that player's profile comes.
class PANEL_FindFriend : public Popup<PANEL_FindFriend, InputPopup> {
public:
    FIELD(InputField, m_inputNickname);

    void Show() { Open(); }
    void OnSearch();

    void Build() override;
};
