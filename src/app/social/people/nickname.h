/*
 * Declares the window for a new player's nickname, language and voice, which is opened by a server
 * message and closed by another one.
 */
#pragma once
#include "app/popup/popup_base.h"
#include "core/text/tables/app.h"
#include "protocol/main/social.h"

// Asks a new player for a nickname, a language, and a man's or woman's voice.
class PANEL_SetNickName : public Popup<PANEL_SetNickName> {
public:
    FIELD(InputField, m_inputNick);
    FIELD(Label, m_lbGuide);
    FIELD(Toggle, m_ToggleEnglish);
    FIELD(Toggle, m_ToggleIndonesia);
    FIELD(Toggle, m_ToggleMan);
    FIELD(Toggle, m_ToggleWoman);
    FIELD(Button, m_btnOK);

    void OnOK();

    void Build() override;
    void OnCreate() override;
    void EnableWindow(bool bIsEnable) override;

private:
    void BuildLanguages();
    void BuildVoices();
    Toggle* Voice(float x, const char* portrait, LTEXTUIIDX name);
    void ShowGuide();
    void Show(const R_00_SHOW_NICKNAMESET01& question);
    // OnOK does not close the window, because the server may still refuse the name.
    void OnAccepted() { OnClose(); }
    // An empty name cannot be sent. This runs after every change of the text and whenever the
    // window is enabled.
    void OnChange() { m_btnOK->SetUsable(!m_inputNick->Value().empty()); }
};
