#pragma once
#include "app/popup/popup_base.h"

// Asks whether to download the files that a game needs.
class PANEL_QuestionAssetDownload : public Popup<PANEL_QuestionAssetDownload> {
public:
    using DelegateStartBundle = Call;
    FIELD(Label, m_lbMessage);
    FIELD(Label, m_lbNotice);

    void Show(bool bShow, DelegateStartBundle funcStartBundle = {});
    void OnOK();

    void Build() override;
    void OnClose() override;

private:
    DelegateStartBundle _funcStartBundle;
};

// Asks whether to load other players' photos over a mobile network.
class PANEL_QuestionPictureDownload : public Popup<PANEL_QuestionPictureDownload> {
public:
    FIELD(Label, m_lbMessage);
    FIELD(Label, m_lbGuide);

    void Show(bool bShow);
    void OnOK() { Answer(true); }

    void Build() override;
    void EnableWindow(bool bIsEnable) override;
    void OnClose() override { Answer(false); }

private:
    void Answer(bool allowed);
};

// Asks whether the player wants to be shown how a game is played. The app doesn't open this window today.
class PANEL_QuestionTutorial : public Popup<PANEL_QuestionTutorial> {
public:
    FIELD(Label, m_lbGuide);

    void Show(bool bShow, const std::string& strTitle, const std::string& strGuide);
    void OnTutorial();

    void Build() override;
    void OnClose() override;
};

void AddQuestionPopups(Object* uiRoot);
