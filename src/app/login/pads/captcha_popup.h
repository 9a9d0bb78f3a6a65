#pragma once
#include <array>

#include "app/popup/popup_base.h"

// The action for which the player has to solve a captcha.
enum class _CAPCHA { LOGIN, SIGNUP };

// Shows digits that are hard to read for a machine, and asks the player to type them.
class PANEL_Capcha : public Popup<PANEL_Capcha> {
public:
    FIELD(Label, m_lbCapchaDefault);
    FIELD(Label, m_lbErrMsg);
    FIELD(Label, m_lbFailMsg);
    FIELD(InputField, m_inputCapcha);
    std::array<Ref<Label>, 5> m_lbCapcha;

    void Show(bool bShow, _CAPCHA type);
    void OnCapcha();
    void OnRefresh() { StartCaptcha(); }

    void Build() override;
    void EnableWindow(bool bIsEnable) override;

private:
    void StartCaptcha();
    void Solved();
    void Mark(size_t place, char digit);

    std::array<Ref<Sprite>, 5> marks_;
    std::string _strCaptcha;
    _CAPCHA _type = _CAPCHA::LOGIN;
};
