#pragma once
#include "app/popup/popup_base.h"

enum class MESSAGE_WINDOW_TYPE { NONE, OK, CLOSE, OK_CLOSE, YES_NO, CLOSE_YES_NO };
enum class QA_ACK { NONE, YES, NO, OK };

// Shows a question or a message. The box can close without an answer, for example with the back key.
class MessageBox : public PopupBase {
public:
    using returnFunc = Answer<QA_ACK>;

    FIELD(Label, m_lbMsg);
    FIELD(Button, m_btnOk);
    FIELD(Button, m_btnYes);
    FIELD(Button, m_btnNo);
    // Whether the box asks about the connection, so that it closes by itself once the player is signed in again. `Show`
    // resets this.
    bool aboutConnection = false;

    void OnOK() { Close(QA_ACK::OK); }
    void OnYes() { Close(QA_ACK::YES); }
    void OnNo() { Close(QA_ACK::NO); }
    static void ReturnQuit(QA_ACK ack);

    void Build() override;
    void EnableWindow(bool bIsEnable) override;
    void OnNull() override;
    void OnClose() override { Close(QA_ACK::NONE); }

protected:
    // On an open box this changes the texts and who gets the answer, but not which buttons are shown.
    void Show(bool bShow, MESSAGE_WINDOW_TYPE type, Words strTitle, Words strMsg, returnFunc answer, bool bNullClose,
              Words strYes, Words strNo);

private:
    void Close(QA_ACK answer);
    void ShowButtons();

    returnFunc _returnFunc;
    MESSAGE_WINDOW_TYPE _eWindowType = MESSAGE_WINDOW_TYPE::NONE;
    bool _bNullClose = false;
};

// The message box for general use.
class PANEL_MessageBox : public Popup<PANEL_MessageBox, MessageBox> {
public:
    // An empty `strYes` or `strNo` gives the button its usual caption.
    void Show(bool bShow, MESSAGE_WINDOW_TYPE type, Words strTitle, Words strMsg, returnFunc answer = {},
              bool bNullClose = false, Words strYes = {}, Words strNo = {}) {
        MessageBox::Show(bShow, type, std::move(strTitle), std::move(strMsg), std::move(answer), bNullClose,
                         std::move(strYes), std::move(strNo));
    }
};

// The message box for things that the device does not allow.
class PANEL_AutorizedMessage : public Popup<PANEL_AutorizedMessage, MessageBox> {
public:
    void Show(bool bShow, MESSAGE_WINDOW_TYPE type, Words strTitle, Words strMsg, returnFunc answer = {},
              bool bNullClose = false);
};
