/*
 * Runs three small windows: one shows a message, one writes a message and one searches for a
 * player. A reply leads from the first to the second, which gets the nickname that the first one
 * kept. Each window is reused through GetInstance, so Show must set everything that depends on the
 * message or player before it calls Open.
 */
#include "app/social/people/message_popups.h"

#include "core/text/tables/app.h"
#include "net/session/session_requests.h"

void PANEL_ShowMessage::Build() {
    MessageWindow(LTEXTUIIDX::T_MESSAGE);
    m_btnClose = CloseButton();
    m_lbSender = Text({0, 104}, 660, {}, Style::kCaption);
    m_lbMessage = Paragraph({0, 0}, {660, 160}, {}, Style::kMessage);
    m_btnSend = MiddleButton(LTEXTUIIDX::REPLY_MSG, CALL(OnReply));
}

void PANEL_ShowMessage::Show(int nMsgType, const std::string& strNick, const std::string& strMessage) {
    _strNick = strNick;
    m_lbSender->SetText(strNick);
    m_lbMessage->SetText(strMessage);
    // Set on every call, because the window may still have the button's state from an earlier
    // message of another type.
    m_btnSend->object->SetActive(nMsgType == MSGTYPE__NORMAL);
    Open();
}

void PANEL_ShowMessage::OnReply() {
    OnClose();
    PANEL_SendMessage::GetInstance()->Show(_strNick);
}

// Called with the answer to a question whether to reply. Nothing asks that question today.
void PANEL_ShowMessage::RetrySendMessage(QA_ACK ack) {
    if (ack == QA_ACK::YES) OnReply();
}

void PANEL_SendMessage::Build() {
    m_inputMessage =
        Ask(LTEXTUIIDX::T_MESSAGE, LTEXTUIIDX::M_LIMIT_SEND_MESSAGE_CHARACTER, LTEXTUIIDX::T_SEND, CALL(OnSend));
    m_inputMessage->limit = 100;  // the limit that its hint names
}

void PANEL_SendMessage::Show(const std::string& strNick) {
    _strNick = strNick;
    Guide()->SetText(strNick);
    Open();
}

void PANEL_SendMessage::OnSend() {
    // The text is read before the window closes.
    SessionRequests::req_SendMessage(_strNick, Typed());
    OnClose();
}

void PANEL_FindFriend::Build() {
    m_inputNickname =
        Ask(LTEXTUIIDX::T_FIND_TITLE, LTEXTUIIDX::M_INPUT_FIND_FRIEND_NICKNAME, LTEXTUIIDX::T_FIND, CALL(OnSearch));
}

// Unlike OnSend, this leaves the window open, so the player can try another name if the search
// finds nobody.
void PANEL_FindFriend::OnSearch() { SessionRequests::_req_FindFriend(Typed()); }
