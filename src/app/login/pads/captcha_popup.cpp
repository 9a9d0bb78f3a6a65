/*
 * Shows five digits in random size, angle, colour and style, and compares them with what the
 * player types. When the window opens, and after a refresh or a wrong answer, StartCaptcha draws
 * new ones and keeps the plain digits in _strCaptcha. The type given to Show decides what a right
 * answer leads to.
 */
#include "app/login/pads/captcha_popup.h"

#include <map>
#include <random>

#include "app/login/pads/sign_up_popup.h"
#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "core/text/tables/app.h"

void PANEL_Capcha::Build() {
    constexpr float kDigits = 96;
    Window({760, 580}, LTEXTUIIDX::CAPCHA_TITLE);
    m_lbCapchaDefault = Text({0, 186}, 660, LTEXTUIIDX::CAPCHA_TEXT);
    Image({-44, 84}, "PLATE_ROW", {560, 140});
    for (size_t i = 0; i < m_lbCapcha.size(); ++i) {
        // The index becomes a float before 2 is subtracted, as an unsigned 0 - 2 would wrap
        // around. The digits land at x = -236, -140, -44, 52 and 148, centred on the plate.
        Label* digit = Text({kDigits * (static_cast<float>(i) - 2) - 44, 84}, 60, "", {46, Style::kInk, "bold"});
        digit->object->name = "m_lbCapcha";
        // The outline makes even a pale digit readable.
        digit->SetEffect(Style::kInk, 2);
        m_lbCapcha[i] = digit;
        // The mark becomes a child of the digit, so it turns and grows with it.
        const auto on = In(digit->object);
        marks_[i] = Image({}, "WALL", {26, 5});
    }
    IconAt({292, 84}, "ICON_REFRESH", CALL(OnRefresh));
    m_lbErrMsg = Text({0, -10}, 660, LTEXTUIIDX::CAPCHA_ERR, Style::kSmall);
    m_inputCapcha = InputAt({0, -72}, 440, LTEXTUIIDX::CAPCHA_TEXT);
    m_lbFailMsg = Text({0, -134}, 660, LTEXTUIIDX::CAPCHA_FAIL, {24, Style::kWarning});
    ButtonAt({0, -216}, LTEXTUIIDX::T_OK, CALL(OnCapcha));
    m_btnClose = CloseButton();
}

void PANEL_Capcha::Show(bool bShow, _CAPCHA type) {
    _type = type;
    bShow ? Open() : OnClose();
    if (bShow && !cGlobalInfos::IsPlatformMobile()) m_inputCapcha->SetFocus(true);
}

// Marks digits that look alike when turned.
void PANEL_Capcha::Mark(size_t place, char digit) {
    static const std::map<char, float> heights{{'1', -18}, {'7', 0}, {'6', -22}, {'9', -22}};
    const auto height = heights.find(digit);
    marks_[place]->SetEnabled(height != heights.end());
    if (height == heights.end()) return;
    marks_[place]->object->SetLocalPosition({0, height->second});
    constexpr float kDarker = 0.7f;
    // The mark takes its colour from the digit's present tint, so StartCaptcha has to set the
    // colour before it calls Mark.
    const Color& own = m_lbCapcha[place]->Tint();
    marks_[place]->SetTint({own.r * kDarker, own.g * kDarker, own.b * kDarker});
}

void PANEL_Capcha::EnableWindow(bool bIsEnable) {
    PopupBase::EnableWindow(bIsEnable);
    if (!bIsEnable) return;
    m_lbFailMsg->SetEnabled(false);
    StartCaptcha();
}

void PANEL_Capcha::StartCaptcha() {
    static std::mt19937 random{std::random_device{}()};
    const auto draw = [](int from, int below) {
        // The distribution includes its upper end, hence below - 1: draw(1, 3) gives 1 or 2.
        return static_cast<float>(std::uniform_int_distribution(from, below - 1)(random));
    };
    _strCaptcha.clear();
    for (size_t place = 0; place < m_lbCapcha.size(); ++place) {
        const auto& label = m_lbCapcha[place];
        label->object->SetLocalScale({draw(1, 3), draw(1, 3), 1});
        label->object->SetLocalAngles({0, 0, draw(-70, 70)});
        label->SetColor({draw(0, 255) / 255, draw(0, 255) / 255, draw(0, 255) / 255});
        const std::string digit(1, static_cast<char>(draw('0', '9' + 1)));
        constexpr const char* kStyles[] = {"{}", "[b]{}[/b]", "[i]{}[/i]"};
        label->SetText(fmt::format(fmt::runtime(kStyles[static_cast<int>(draw(0, 3))]), digit));
        // The style tags are left out, since the player types only the digits.
        _strCaptcha += digit;
        Mark(place, digit.front());
    }
}

void PANEL_Capcha::OnCapcha() {
    if (m_inputCapcha->Value() == _strCaptcha) {
        Solved();
        OnClose();
    } else {
        m_lbFailMsg->SetEnabled(true);
        StartCaptcha();
    }
    m_inputCapcha->SetValue("");
}

void PANEL_Capcha::Solved() {
    // For LOGIN this only clears the count that PANEL_Login::OnOK tests, and the player has to
    // press the login button again. For SIGNUP the form goes on at once.
    if (_type == _CAPCHA::LOGIN)
        Config::setInt(CONFIGIDX::LOGINFAILED, 0);
    else
        PANEL_SignUp::GetInstance()->OnOK();
}
