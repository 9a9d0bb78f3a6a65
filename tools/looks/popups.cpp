#include "app/popup/loading.h"
#include "app/popup/message_box.h"
#include "tools/looks/looks.h"

namespace {

using enum MESSAGE_WINDOW_TYPE;

std::function<void(Driver&)> Box(MESSAGE_WINDOW_TYPE type, std::optional<LTEXTUIIDX> title, LTEXTUIIDX message) {
    return [=](Driver&) { PANEL_MessageBox::g_Instance->Show(true, type, title ? Words(*title) : "", message); };
}

std::function<void(Driver&)> Overlay(LOADING_TYPE type, LTEXTUIIDX message) {
    return [=](Driver&) { PANEL_Loading::g_Instance->EnableShow(type, true, message); };
}

const Looks popups{
    {"message_quit", Box(CLOSE_YES_NO, LTEXTUIIDX::T_NOTICE, LTEXTUIIDX::M_WANT_QUIT)},
    {"message_ok", Box(OK, LTEXTUIIDX::T_SUCCESSPURCHASE, LTEXTUIIDX::IAP_SUCCESS_CONFIRM_RECEIPT_BEVRIN)},
    {"message_untitled", Box(OK_CLOSE, {}, LTEXTUIIDX::T_PHOTOMESSAGE)},
    {"loading_circle", Overlay(LOADING_TYPE::ONLY_CIRCLE, {})},
    {"loading_message", Overlay(LOADING_TYPE::MESSAGE_CIRCLE, LTEXTUIIDX::IAP_CONFIRM_REQTIME_DELAYED)},
};

}  // namespace
