/*
 * Builds and runs the window in which a player picks a nickname, a language and a voice. A server
 * message opens it through Show, and OnOK checks the name and sends it back. A refusal arrives as
 * another Show while the window is open, and an acceptance closes it. A tap on a language is
 * displayed at once, but the language is chosen for good only in OnOK.
 */
#include "app/social/people/nickname.h"

#include "app/login/feedback.h"
#include "app/social/options/language.h"
#include "app/social/questions/input_popup.h"
#include "core/text/language.h"
#include "core/text/slang_filter.h"
#include "engine/base/random.h"
#include "net/session/session_requests.h"

namespace {

constexpr float kCaptionX = -390, kNickY = 170, kLanguageY = 34, kVoiceY = -86;
// The first two are the groups of the toggles. Languages and voices need different numbers, so
// that a choice in one group leaves the other alone.
constexpr int kLanguages = 1, kVoices = 2, kPortrait = 96;
constexpr Style::Type kCaption = Style::Left(Style::kCaption), kGuide{22, Style::kFaint, "regular", Pivot::kTopLeft};

}  // namespace

void PANEL_SetNickName::Build() {
    Window({860, 620}, LTEXTUIIDX::M_SET_NICKNAME);
    Text({kCaptionX, kNickY}, 240, LTEXTUIIDX::T_NICKNAME, kCaption);
    m_inputNick = InputAt({130, kNickY}, 520, LTEXTUIIDX::M_PLEASE_ENTER_NICKNAME, PlainKeyboard());
    m_inputNick->onChange = [this] { OnChange(); };
    m_lbGuide = Paragraph({-124, kNickY - 40}, {516, 75}, {}, kGuide);
    BuildLanguages();
    BuildVoices();
    m_btnOK = ButtonAt({0, -244}, LTEXTUIIDX::T_OK, CALL(OnOK), {280, 80});
    // Writes the guide again whenever the language changes, which also replaces a warning from the
    // server with the usual text and tint.
    InEveryLanguage([this] { ShowGuide(); });
}

void PANEL_SetNickName::BuildLanguages() {
    const auto language = [this](float x, LTEXTUIIDX name, int number) {
        return ToggleAt(
            {x, kLanguageY}, name,
            [number](bool on) {
                // Only the toggle that goes on acts. Reacting to the one that goes off as well
                // would show the language that was just left.
                if (on) ShowLanguage(number);
            },
            kLanguages);
    };
    Text({kCaptionX, kLanguageY}, 240, LTEXTUIIDX::LANGUAGE, kCaption);
    m_ToggleEnglish = language(-106, LTEXTUIIDX::LANGUAGE_ENG, kEnglish);
    m_ToggleIndonesia = language(146, LTEXTUIIDX::LANGUAGE_ID, kIndonesian);
    // The list must keep the order of the language numbers, English and then Indonesian, because
    // ByLanguage picks the entry for the current language.
    ByLanguage({m_ToggleEnglish.get(), m_ToggleIndonesia.get()})->SetValue(true, false);
}

// One voice is switched on at random, so that OnOK has a choice to send even if the player never
// touches these toggles. A 0 from Random(2) gives the man's voice.
void PANEL_SetNickName::BuildVoices() {
    Text({kCaptionX, kVoiceY}, 240, LTEXTUIIDX::SETNICK_SOUND, kCaption);
    m_ToggleMan = Voice(-82, "Textures/PROFILE_MAN", LTEXTUIIDX::T_MAN);
    m_ToggleWoman = Voice(178, "Textures/PROFILE_WOMAN", LTEXTUIIDX::T_WOMAN);
    (Random(2) ? m_ToggleWoman : m_ToggleMan)->SetValue(true, false);
}

// Adds a voice that can be chosen. A tap on its portrait chooses it, too.
Toggle* PANEL_SetNickName::Voice(float x, const char* portrait, LTEXTUIIDX name) {
    Picture* face = Photo({x, kVoiceY}, {kPortrait, kPortrait}, portrait);
    Image({x, kVoiceY}, "FG_MESSAGE_1", {kPortrait + 10, kPortrait + 10}, "Panels");
    Toggle* voice = ToggleAt({x + 81, kVoiceY}, name, {}, kVoices, 98);
    // The portrait is only a picture, so it needs a collider of its own size and depth to receive
    // taps.
    auto* touch = face->object->Add<Collider>();
    touch->SetDepth(face->Depth());
    touch->SetSize(kPortrait, kPortrait);
    touch->onClick = [voice] { voice->SetValue(true); };
    return voice;
}

void PANEL_SetNickName::OnCreate() {
    Popup::OnCreate();
    On<R_00_SHOW_NICKNAMESET01>(&PANEL_SetNickName::Show);
    On<R_00_SUCC_SETNICKNAME01>(&PANEL_SetNickName::OnAccepted);
}

void PANEL_SetNickName::ShowGuide() {
    m_lbGuide->SetText(TextOf(LTEXTUIIDX::SETNICKNAMEGUIDE));
    m_lbGuide->SetTint(Style::kFaint);
}

// If the window is still open, the server's text says what was wrong with the name. Otherwise Open replaces that text
// with the usual guide.
void PANEL_SetNickName::Show(const R_00_SHOW_NICKNAMESET01& question) {
    m_lbGuide->SetText(question.szGUIDEMSG);
    // This must be asked before Open, which would make the answer true in every case. Open then
    // leads to EnableWindow for a closed window, and that puts the usual guide back.
    if (cPopupManager::gInstance->IsHave(object)) m_lbGuide->SetTint(Style::kWarning);
    Open(false, false);
}

void PANEL_SetNickName::EnableWindow(bool bIsEnable) {
    PopupBase::EnableWindow(bIsEnable);
    if (!bIsEnable) return;
    ShowGuide();
    // Sets the OK button for the text that is already in the field, since opening the window is
    // not a change of the text.
    OnChange();
}

void PANEL_SetNickName::OnOK() {
    const std::string& nick = m_inputNick->Value();
    // A name that fails the filter stops here: nothing is sent, the language is not chosen, and
    // the window stays open for another try.
    if (CSlangFilterName::hasSlang(nick)) return ShowInTicker(LTEXTUIIDX::SETNICK_ERR, 2);
    // The toggle's bool serves as the language number: off gives 0 for English and on gives 1 for
    // Indonesian. A third language would need more than this one toggle.
    ChooseLanguage(m_ToggleIndonesia->Value());
    SessionRequests::_req_SetNickname(m_ToggleWoman->Value(), nick);
}
