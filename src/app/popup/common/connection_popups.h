#pragma once
#include "app/popup/message_box.h"

// Asks whether to reconnect to the main server.
class PANEL_PingDisconnect : public PopupBase {
public:
    static inline Ref<PANEL_PingDisconnect> Instance;
    // While this is true, PingDisconnetOnoff doesn't open the window.
    bool bDisPopup = false;
    FIELD(Button, btnOk);
    FIELD(Button, btnNo);

    void PingDisconnetOnoff(bool onoff);
    // Closes the question without an answer. It can be asked again.
    void Withdraw();
    void PingReconnetYes();
    void PingReconnetNo();

    void Build() override;
    void OnCreate() override;
    void AfterAnimation(int nValue) override;

private:
    void Leave(const std::string& scene);
};

// Shown if somebody has signed in with this account elsewhere.
class PANEL_Reconnect : public Popup<PANEL_Reconnect> {
public:
    FIELD(Label, m_lbMsg);
    FIELD(Button, m_btnReconnect);
    FIELD(Button, m_btnChangePassword);

    // `nPasswordState`: 0 shows only the button for trying again, 1 shows all buttons, 2 also shows all of them, but
    // disables the one that changes the password.
    void Show(bool bShow, int nPasswordState, const std::string& strMessage);
    void OnReconnect();
    void OnChangePassword();

    void Build() override;
    void OnClose() override;
};

// Asks whether to return to an unfinished game. The app doesn't open this window today.
class PANEL_QuestionReconnectGame : public Popup<PANEL_QuestionReconnectGame> {
public:
    FIELD(Label, m_lbMessage);

    void Show(bool bShow, const R_00_SHOW_RECONNECTGAME01& info);
    void OnOK() { Answer(1); }
    void OnNo() { Answer(0); }

    void Build() override;
    void OnNull() override {}

private:
    void Answer(int reconnect);
};

// Asks a question about the connection. The app doesn't open this window today.
class PANEL_NetReconnector : public Popup<PANEL_NetReconnector> {
public:
    using Ack = ::Answer<QA_ACK>;
    FIELD(Label, m_lbMsg);
    FIELD(Button, m_btnYes);
    FIELD(Button, m_btnNo);
    FIELD(Button, m_btnOK);

    void MessageYesNo(Words msg, Ack eventAck) { Ask(std::move(msg), std::move(eventAck), false); }
    void MessageOK(Words msg, Ack eventAck) { Ask(std::move(msg), std::move(eventAck), true); }
    void SetMessage(const Words& msg) { m_lbMsg->SetText(msg.text); }
    bool isEnable() const { return object->ActiveSelf(); }
    void OnYES() { Tell(QA_ACK::YES); }
    void OnNO() { Tell(QA_ACK::NO); }
    void OnOK() { Tell(QA_ACK::OK); }

    void Build() override;

private:
    void Ask(Words msg, Ack eventAck, bool onlyOK);
    void Tell(QA_ACK ack);
    Ack _OnAck;
};
