#pragma once
#include "ui/view.h"

enum class LOADING_TYPE {
    BLOCK_INPUT,     // only a wall that blocks taps
    CONNECTING,      // the circle and the last message; a new one needs SetMessage
    LOADING,         // like CONNECTING
    ONLY_CIRCLE,     // circle over a wall that can't be seen
    MESSAGE_CIRCLE,  // a message on a plate; the circle stays as it was
};

// Covers the screen while the app waits for an answer.
class PANEL_Loading : public View {
public:
    static inline Ref<PANEL_Loading> g_Instance;

    FIELD(Sprite, m_sprCircle);
    FIELD(Sprite, m_sprMessageBack);
    FIELD(Label, m_lbMsg);
    FIELD(Sprite, m_sprWallScreen);
    Ref<Panel> m_panelMain;

    // Showing an open window again doesn't restart its timeout.
    void EnableShow(LOADING_TYPE type, bool bShow, const Words& strMessage = {});
    // Shows the window, and calls `returnFunc` if it times out.
    void EnableShowWithReturnFunc(LOADING_TYPE type, Call returnFunc, const Words& strMessage = {});
    void StopLoading() { EnableShow(LOADING_TYPE::LOADING, false); }
    // Hides the window after so many seconds, unless it is shown again meanwhile.
    void AutoHide(float fHideTime);
    bool HasLastWord() const { return m_lbMsg->Enabled() && IsWaiting(CALLED(StopLoading)); }
    void SetMessage(const Words& strMessage);
    bool IsLoadingActive() const { return _bIsActive; }
    void PauseLoading() { Pause(true); }
    void ResumeLoading() { Pause(false); }

    void Build() override;
    void OnCreate() override { g_Instance = this; }
    void OnStart() override;
    void OnFrame() override;
    // Starts early, because its start hides it, and a screen may show it from its own start.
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
