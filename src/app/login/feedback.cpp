#include "app/login/feedback.h"

#include "app/popup/common/connection_popups.h"
#include "app/popup/common/ticker.h"
#include "app/popup/loading.h"

void ShowCircle(bool on) { PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::ONLY_CIRCLE, on); }

void ShowInTicker(LTEXTUIIDX text, float seconds) {
    PANEL_ScrollMessage::g_Instance->ShowAnswer(TextOf(text), seconds);
}

void ShowBox(MESSAGE_WINDOW_TYPE type, Words text, MessageBox::returnFunc answer) {
    ShowCircle(false);
    PANEL_MessageBox::g_Instance->Show(true, type, {}, std::move(text), std::move(answer));
}

void AskAboutConnection(MESSAGE_WINDOW_TYPE type, Words text, MessageBox::returnFunc answer) {
    PANEL_PingDisconnect::Instance->Withdraw();  // one question at a time
    ShowBox(type, std::move(text), std::move(answer));
    PANEL_MessageBox::g_Instance->aboutConnection = true;
}

void AskToTryAgain(MessageBox::returnFunc answer) {
    AskAboutConnection(MESSAGE_WINDOW_TYPE::YES_NO,
                       TextOf(LTEXTUIIDX::M_CAN_NOT_JOIN_SERVER) + "\n" + TextOf(LTEXTUIIDX::M_TRY_AGAIN),
                       std::move(answer));
}
