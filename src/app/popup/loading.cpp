/*
 * Puts a wall over the screen, with a spinner or a text where the type asks for it, and takes it
 * away on request, after a delay or at a timeout. EnableShow resets the state, EnableWindow raises
 * or hides the panel, and Dress picks the visible parts from actionType. OnFrame then counts
 * toward the timeout and turns the spinner.
 */
#include "app/popup/loading.h"

#include "core/state/global_infos.h"
#include "engine/base/clock.h"
#include "engine/scene/world.h"

void PANEL_Loading::Build() {
    m_panelMain = object->Add<Panel>();
    m_sprWallScreen = Wall();
    m_sprCircle = Image({}, "SPINNER");
    m_sprMessageBack = Image({0, -110}, "PLATE_DARK", {760, 96});
    m_lbMsg = Paragraph({0, -110}, {700, 80}, {}, Style::kLight);
    m_lbMsg->SetEffect({0, 0, 0}, 3);  // keeps it readable over a bright window
}

void PANEL_Loading::OnStart() {
    EnableShow(actionType, false);
    const auto& scene = World::CurrentScene();
    // These screens wait for the server to send what they show.
    if (scene == cGlobalInfos::GetMainSceneName() || scene == cGlobalInfos::GetLobbySceneName())
        EnableShow(LOADING_TYPE::ONLY_CIRCLE, true);
}

void PANEL_Loading::EnableShow(LOADING_TYPE type, bool bShow, const Words& strMessage) {
    // Without this, an earlier AutoHide would close the window that is being shown now.
    CancelLater(CALLED(StopLoading));
    // EnableWindow reads the type to choose the wall's alpha, so it is stored first.
    actionType = type;
    _fFrameTick = 0;
    EnableWindow(bShow);
    m_sprWallScreen->SetEnabled(bShow);
    m_sprMessageBack->SetEnabled(false);
    if (bShow) {
        _fTimeout = cGlobalInfos::GetLoadingTime();
        Dress(strMessage.text);
    } else {
        m_sprCircle->SetEnabled(false);
        m_lbMsg->SetEnabled(false);
    }
}

// MESSAGE_CIRCLE alone uses the message. CONNECTING and LOADING keep the label's last text.
void PANEL_Loading::Dress(const std::string& message) {
    const bool words = actionType != LOADING_TYPE::BLOCK_INPUT && actionType != LOADING_TYPE::ONLY_CIRCLE;
    m_lbMsg->SetEnabled(words);
    if (actionType == LOADING_TYPE::MESSAGE_CIRCLE) {
        m_sprMessageBack->SetEnabled(true);
        m_lbMsg->SetText(message);
    } else {
        m_sprCircle->SetEnabled(actionType != LOADING_TYPE::BLOCK_INPUT);
    }
}

void PANEL_Loading::EnableWindow(bool bShow) {
    _bIsActive = bShow;
    m_panelMain->SetDepth(bShow ? 2000 : -150);
    m_panelMain->SetSortingOrder(bShow ? 12 : 0);
    if (bShow) {
        // A completely invisible wall would not catch taps.
        m_sprWallScreen->SetAlpha(actionType == LOADING_TYPE::ONLY_CIRCLE ? 0.01f : 0.5f);
    } else {
        _fTimeout = _fPasttime = 0;
        _returnFunc = {};
    }
    object->SetActive(bShow);
}

void PANEL_Loading::EnableShowWithReturnFunc(LOADING_TYPE type, Call returnFunc, const Words& strMessage) {
    EnableShow(type, true, strMessage);
    _returnFunc = std::move(returnFunc);
}

void PANEL_Loading::AutoHide(float fHideTime) {
    if (!_bIsActive) return;
    CancelLater(CALLED(StopLoading));
    Later(fHideTime, CALL(StopLoading));
    if (!m_lbMsg->Enabled()) return;
    m_sprCircle->SetEnabled(false);
    m_sprMessageBack->SetEnabled(true);
}

void PANEL_Loading::SetMessage(const Words& strMessage) {
    if (!_bIsActive) EnableShow(LOADING_TYPE::LOADING, true);
    m_lbMsg->SetText(strMessage.text);
}

// Switches the objects, not the widgets' enabled flags, so resuming brings back just the parts
// that were visible before.
void PANEL_Loading::Pause(bool on) {
    _bPause = on;
    for (Object* part : {m_sprCircle->object, m_lbMsg->object, m_sprWallScreen->object}) part->SetActive(!on);
}

void PANEL_Loading::OnFrame() {
    if (_bPause) return;
    // A timeout of 0 means none. The callback runs while the window is still open, and the window
    // closes afterwards whatever the callback did.
    if (_fTimeout != 0) {
        if (_fPasttime > _fTimeout) {
            _returnFunc();
            EnableWindow(false);
            return;
        }
        _fPasttime += Clock::Step();
    }
    // Turns in steps of 5 degrees, at least 0.02 seconds apart. At 60 frames a second that is
    // every second frame, or 150 degrees a second.
    _fFrameTick += Clock::Step();
    if (_fFrameTick < 0.02f) return;
    _fFrameTick = 0;
    m_sprCircle->object->SetAngleZ(m_sprCircle->object->AngleZ() - 5);
}
