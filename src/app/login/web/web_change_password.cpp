#include "app/login/web/web_change_password.h"

#include "app/login/feedback.h"
#include "app/login/pads/password_popups.h"
#include "core/text/tables/app.h"
#include "core/web/web_reply.h"
#include "core/web/www_manager.h"

void webChangePassword::ProcessChangePassword_json(const std::string& reply) { Take(WebValue(reply).value_or("")); }

void webChangePassword::ProcessChangePassword(const std::string& page) { Take(BodyOf(page).value_or("")); }

// The answer is a code, which is 0 for a success, and perhaps a message of the server after a "|".
void webChangePassword::Take(const std::string& answer) {
    const auto pieces = Pieces(answer);
    if (pieces.size() > 1) _strReturnMsg = pieces[1];
    _nResultCode = NumberFrom(pieces[0]) == 0;
    ProcessResult();
}

void webChangePassword::ProcessResult() {
    ShowInTicker(_nResultCode ? LTEXTUIIDX::M_PW_CHANGE_SUCCESS : LTEXTUIIDX::M_PW_CHANGE_FAILED);
    if (_nResultCode) PANEL_ChangePassword::GetInstance()->Show(false, 0);
}
