/*
 * Declares a component without data of its own, whose OnCreate connects the private handlers to
 * events. They reach the windows through static instances, so those have to exist before the first
 * event arrives.
 */
#pragma once
#include "engine/device/browser_missing.h"
#include "net/session/session_events.h"
#include "protocol/main/session.h"
#include "ui/view.h"

// Shows messages of the session in the windows that every scene has.
class SessionWindows : public Component {
public:
    void OnCreate() override;

private:
    void ShowLoading(const LoadingShown& loading);
    void AskToComeBack(const ConnectionLost&);
    void OnSignedIn();
    void ShowAlreadyConnected(const R_00_SHOW_ALREADYCONNECTED01& other);
    void ShowNotice(const R_00_SHOW_NOTICEMSG01& notice);
    void ShowRefusal(const RoomRefused& refusal);
    void TellNoBrowser(const BrowserMissing&);
    void PlayEntry(const R_00_SHOW_INCOMIUI&);
};
