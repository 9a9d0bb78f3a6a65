/*
 * Asks the player three yes-or-no questions in popup windows. Build lays out a window, Show opens
 * or closes it, and the buttons lead to the answer. The answers act differently: the first window
 * runs a call that Show stored, the second saves a setting, and the third requests a tutorial and
 * records that the question was put. Closing a window counts as an answer, so the OnClose
 * overrides do more than hide it.
 */
#include "app/main_screen/question_popups.h"

#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "core/text/tables/app.h"
#include "net/session/session_requests.h"
#include "platform/photos/avatar_downloader.h"

namespace {

// Places and sizes of a message and of a notice in smaller letters below it.
constexpr Vec2 kMessage{0, 60}, kNotice{0, -42}, kMessageSize{600, 120}, kNoticeSize{660, 66};
constexpr Style::Type kNoticeType{24, Style::kFaint};

}  // namespace

void PANEL_QuestionAssetDownload::Build() {
    MessageWindow(LTEXTUIIDX::T_ASSETDOWNLOAD_TITLE);
    m_lbMessage = Paragraph(kMessage, kMessageSize, LTEXTUIIDX::M_ASSETBULDLE_QUESTION_DOWNLOAD, Style::kMessage);
    m_lbNotice = Paragraph(kNotice, kNoticeSize, LTEXTUIIDX::M_ASSETBULDLE_DOWNLOAD_NOTICE, kNoticeType);
    LeftButton(LTEXTUIIDX::T_YES, CALL(OnOK));
    RightButton(LTEXTUIIDX::T_NO, CALL(OnClose));
}

void PANEL_QuestionAssetDownload::Show(bool bShow, DelegateStartBundle funcStartBundle) {
    // Closing this way also drops the stored call, and the one passed in is ignored.
    if (!bShow) return OnClose();
    _funcStartBundle = std::move(funcStartBundle);
    Open();
}

void PANEL_QuestionAssetDownload::OnOK() {
    // Takes the call out before OnClose empties the member. As it runs last, from a local copy, it
    // can open this window again with a new call without disturbing itself.
    const auto start = std::exchange(_funcStartBundle, {});
    OnClose();
    start();
}

void PANEL_QuestionAssetDownload::OnClose() {
    _funcStartBundle = {};
    PopupBase::OnClose();
}

void PANEL_QuestionPictureDownload::Build() {
    MessageWindow(LTEXTUIIDX::T_TITLE_3G_PHOTO_DOWNLOAD);
    m_lbMessage = Paragraph(kMessage, kMessageSize, LTEXTUIIDX::M_3G_DOWNLOAD_WARNING, Style::kMessage);
    m_lbGuide = Paragraph(kNotice, kNoticeSize, LTEXTUIIDX::M_3G_DOWNLOAD_GUIDE, kNoticeType);
    LeftButton(LTEXTUIIDX::T_OK, CALL(OnOK));
    RightButton(LTEXTUIIDX::T_NO, CALL(OnClose));
}

// Passing false is more than hiding: OnClose is Answer(false), so it saves a refusal.
void PANEL_QuestionPictureDownload::Show(bool bShow) { bShow ? Open(false, true, 1000) : OnClose(); }

void PANEL_QuestionPictureDownload::EnableWindow(bool bIsEnable) {
    PopupBase::EnableWindow(bIsEnable);
    if (bIsEnable) m_panelMain->SetSortingOrder(25);
}

void PANEL_QuestionPictureDownload::Answer(bool allowed) {
    // The setting is stored as 1 or 0. The downloader has its own flag, which must be changed
    // along with it for the answer to count in the current run.
    Config::setInt(CONFIGIDX::OPTION_3GPHOTODOWN_CONFIRM, allowed);
    cAvtDownloader::g_b3GPhotoDownload = allowed;
    // Calls the base directly. This class's own OnClose would call Answer(false) again, overwrite
    // a yes and recurse without end.
    PopupBase::OnClose();
}

void PANEL_QuestionTutorial::Build() {
    MessageWindow();
    m_lbGuide = Message();
    LeftButton(LTEXTUIIDX::T_YES, CALL(OnTutorial));
    RightButton(LTEXTUIIDX::T_NO, CALL(OnClose));
}

void PANEL_QuestionTutorial::Show(bool bShow, const std::string& strTitle, const std::string& strGuide) {
    // The texts are replaced even when bShow is false.
    SetTitle(strTitle);
    m_lbGuide->SetText(strGuide);
    bShow ? Open(false) : OnClose();
}

void PANEL_QuestionTutorial::OnTutorial() {
    SessionRequests::req_StartTutorial();
    // Accepting closes through the same path as refusing, so both mark the tutorial as shown.
    OnClose();
}

void PANEL_QuestionTutorial::OnClose() {
    const std::string& game = cGlobalInfos::GetGameCode();
    // There is one setting for each of these three codes. For another game the window closes
    // without recording anything.
    if (game == "01") Config::setInt(CONFIGIDX::TUTORIAL_SHOW_GAME_01, 1);
    if (game == "02") Config::setInt(CONFIGIDX::TUTORIAL_SHOW_GAME_02, 1);
    if (game == "03") Config::setInt(CONFIGIDX::TUTORIAL_SHOW_GAME_03, 1);
    PopupBase::OnClose();
}

void AddQuestionPopups(Object* uiRoot) {
    ADD(PANEL_QuestionAssetDownload, uiRoot);
    ADD(PANEL_QuestionPictureDownload, uiRoot);
    ADD(PANEL_QuestionTutorial, uiRoot);
}
