/*
 * Fills a box with texts, buttons and a receiver, and passes the player's answer on. Show stores
 * everything before it calls Open, which leads through the popup manager to EnableWindow and
 * ShowButtons. The answer buttons end in Close, and so does OnClose with NONE; Close gives the
 * answer, clears the box and takes it off the stack.
 */
#include "app/popup/message_box.h"

#include <algorithm>

#include "core/text/tables/app.h"
#include "engine/device/window.h"

void MessageBox::Build() {
    MessageWindow();
    m_lbMsg = Message();
    m_btnOk = MiddleButton(LTEXTUIIDX::T_OK, CALL(OnOK));
    m_btnYes = LeftButton(LTEXTUIIDX::T_YES, CALL(OnYes));
    m_btnNo = RightButton(LTEXTUIIDX::T_NO, CALL(OnNo));
    m_btnClose = CloseButton();
}

void MessageBox::Show(bool bShow, MESSAGE_WINDOW_TYPE type, Words strTitle, Words strMsg, returnFunc answer,
                      bool bNullClose, Words strYes, Words strNo) {
    SetTitle(strTitle);
    m_lbMsg->SetText(strMsg.text);
    const auto name = [](Button& button, const Words& own, LTEXTUIIDX otherwise) {
        CaptionOf(&button)->SetText(own.text.empty() ? TextOf(otherwise) : own.text);
    };
    name(*m_btnOk, {}, LTEXTUIIDX::T_OK);
    name(*m_btnYes, strYes, LTEXTUIIDX::T_YES);
    name(*m_btnNo, strNo, LTEXTUIIDX::T_NO);
    _eWindowType = type;
    _returnFunc = std::move(answer);
    _bNullClose = bNullClose;
    aboutConnection = false;
    // With bShow false, the receiver stored above gets NONE at once.
    bShow ? Open(bNullClose) : OnClose();
}

void MessageBox::EnableWindow(bool bIsEnable) {
    PopupBase::EnableWindow(bIsEnable);
    if (bIsEnable) ShowButtons();
}

void MessageBox::ShowButtons() {
    using enum MESSAGE_WINDOW_TYPE;
    const auto show = [this](Button& button, std::initializer_list<MESSAGE_WINDOW_TYPE> types) {
        button.object->SetActive(std::find(types.begin(), types.end(), _eWindowType) != types.end());
    };
    show(*m_btnOk, {OK, OK_CLOSE});
    show(*m_btnYes, {YES_NO, CLOSE_YES_NO});
    show(*m_btnNo, {YES_NO, CLOSE_YES_NO});
    show(*m_btnClose, {CLOSE, OK_CLOSE, CLOSE_YES_NO});
}

// The wall keeps the tap handler it got when the box opened. This check lets a later Show on the
// open box, with bNullClose false, still stop a tap from closing it.
void MessageBox::OnNull() {
    if (_bNullClose) OnClose();
}

// The receiver of the answer can't show this box again, because it closes right afterwards.
void MessageBox::Close(QA_ACK answer) {
    _returnFunc(answer);
    _returnFunc = {};
    SetTitle({});
    m_lbMsg->SetText("");
    PopupBase::OnClose();
}

// As a receiver, this quits on OK alone. Closing the box gives NONE, which leaves the app running.
void MessageBox::ReturnQuit(QA_ACK ack) {
    if (ack == QA_ACK::OK) Window::Quit();
}

void PANEL_AutorizedMessage::Show(bool bShow, MESSAGE_WINDOW_TYPE type, Words strTitle, Words strMsg, returnFunc answer,
                                  bool bNullClose) {
    if (strTitle.text.empty()) strTitle = LTEXTUIIDX::T_NOTICE;
    MessageBox::Show(bShow, type, std::move(strTitle), std::move(strMsg), std::move(answer), bNullClose, {}, {});
}
