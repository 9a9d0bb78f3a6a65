#pragma once
#include "ui/view.h"

enum class LOADING_TYPE {
    BLOCK_INPUT,     // only a wall
    CONNECTING,      // with circle and message
    LOADING,         // the same
    ONLY_CIRCLE,     // over a wall that is not seen
    MESSAGE_CIRCLE,  // with a message; the circle stays as it was
};

// Lies over everything while the app waits for an answer, and goes by itself when none comes.
class PANEL_Loading : public View {
public:
    static inline Ref<PANEL_Loading> g_Instance;

    FIELD(Sprite, m_sprCircle);
    FIELD(Sprite, m_sprMessageBack);
    FIELD(Label, m_lbMsg);
    FIELD(Sprite, m_sprWallScreen);
    Ref<Panel> m_panelMain;

    // Shown again it goes on counting from the first time.
    void EnableShow(LOADING_TYPE type, bool bShow, const Words& strMessage = {});
    // `returnFunc` is called when no answer came in time.
    void EnableShowWithReturnFunc(LOADING_TYPE type, Call returnFunc, const Words& strMessage = {});
    void StopLoading() { EnableShow(LOADING_TYPE::LOADING, false); }
    // Nothing is waited for any more: its message stays to be read for a while, unless it is shown anew.
    void AutoHide(float fHideTime);
    bool HasLastWord() const { return m_lbMsg->Enabled() && IsWaiting("StopLoading"); }
    void SetMessage(const Words& strMessage);
    bool IsLoadingActive() const { return _bIsActive; }
    void PauseLoading() { Pause(true); }
    void ResumeLoading() { Pause(false); }

    void Build() override;
    void OnCreate() override { g_Instance = this; }
    void OnStart() override;
    void OnFrame() override;
    // Its start hides it: whoever shows it from a start comes later.
    int Order() const override { return -100; }

private:
    void Dress(const std::string& message);
    void EnableWindow(bool bShow);
    void Pause(bool on);

    LOADING_TYPE actionType = LOADING_TYPE::BLOCK_INPUT;
    float _fTimeout = 0, _fPasttime = 0, _fFrameTick = 0;
    bool _bIsActive = false, _bPause = false;
    Call _returnFunc;
};
