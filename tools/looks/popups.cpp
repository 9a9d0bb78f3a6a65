/*
 * Builds scripts that show message boxes, loading overlays, tickers and reconnect questions by
 * calling their panels directly, with no sign-in. Box, Overlay, Notice, Line, TableLine and
 * Reconnect take the varying part of a popup and return a function for the table. The panels and
 * texts are looked up inside those functions, because the table itself is built during static
 * initialization, before a scene is running.
 */
#include "app/popup/common/connection_popups.h"
#include "app/popup/common/ticker.h"
#include "app/popup/common/top_depth_eff.h"
#include "app/popup/loading.h"
#include "app/popup/system_message_box.h"
#include "app/popup/web_view_popup.h"
#include "core/state/balance.h"
#include "core/text/tables/app.h"
#include "engine/scene/world.h"
#include "tools/looks/looks.h"

namespace {

using Show = std::function<void(Driver&)>;
using enum MESSAGE_WINDOW_TYPE;

// A missing title becomes an empty string, which is how message_untitled gets its box.
Show Box(MESSAGE_WINDOW_TYPE type, std::optional<LTEXTUIIDX> title, LTEXTUIIDX message) {
    return [=](Driver&) { PANEL_MessageBox::g_Instance->Show(true, type, title ? Words(*title) : "", message); };
}

Show Overlay(LOADING_TYPE type, LTEXTUIIDX message) {
    return [=](Driver&) {
        // The plain circle is shown first and the wanted type is then asked for on top of it. For
        // loading_message the second call changes the type and adds the words, while for
        // loading_circle it asks for the same type again.
        PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::ONLY_CIRCLE, true);
        PANEL_Loading::g_Instance->EnableShow(type, true, message);
    };
}

// The two entries that use this differ only in the action of the OK button, so their pictures can
// be compared directly.
Show Notice(OKBTNACTION action) {
    return [=](Driver&) {
        R_00_SHOW_NOTICEMSG01 notice;
        notice.szTITLE = TextOf(LTEXTUIIDX::T_NOTICE);
        notice.szMESSAGE = TextOf(LTEXTUIIDX::M_CHECKING_SERVER);
        notice.nOKBTNACTION = action;
        PANEL_SystemMessageBox::g_Instance->Show(true, notice);
    };
}

void LongNotice(Driver&) {
    R_00_SHOW_NOTICEMSG01 notice;
    notice.szTITLE = TextOf(LTEXTUIIDX::T_NOTICE);
    // Strings six texts together, so the body is longer than the one in Notice, which has only the
    // first of them. Each text is followed by a space, the last one too.
    for (const auto line : {LTEXTUIIDX::M_CHECKING_SERVER, LTEXTUIIDX::IAP_CONFIRM_REQTIME_DELAYED,
                            LTEXTUIIDX::M_SAFE_MAKE_PASSWORD_GUIDE, LTEXTUIIDX::M_EXPLANATION_FINDPASSWORD,
                            LTEXTUIIDX::T_APK_CONTENT, LTEXTUIIDX::M_LOGIN_ERROR_120_140})
        notice.szMESSAGE += TextOf(line) + " ";
    PANEL_SystemMessageBox::g_Instance->Show(true, notice);
}

// The form goes to the ticker as its last argument. It is 0 unless the entry names another, as
// ticker_jackpot does with 2.
Show Line(LTEXTUIIDX text, int form = 0) {
    return [=](Driver&) { PANEL_ScrollMessage::g_Instance->ShowMessage(TextOf(text), 5, 0, 0, false, "", form); };
}

Show TableLine(LTEXTUIIDX text, int kind) {
    return [=](Driver&) {
        // Unlike the ticker in Line, this one isn't taken from a shared instance, so each run adds
        // its own below the UI root.
        auto* ticker = ADD(PANEL_GameScrollMessage, World::Find("UI Root"));
        ticker->ShowMessage(TextOf(text), 5, 0, 0, false, "", kind);
    };
}

Show Reconnect(int passwordState) {
    return
        [=](Driver&) { PANEL_Reconnect::g_Instance->Show(true, passwordState, TextOf(LTEXTUIIDX::IAP_ERR_USERINFO)); };
}

void Gold(Driver& driver) {
    // A minimal money screen with just a coin and a label, which gives the flying gold somewhere
    // to land without the whole main screen.
    struct Purse : MoneyScreen {
        void Build() override {
            object->Add<Panel>();
            Image({-420, 320}, "COIN");
            m_lbMoney = Text({-390, 320}, 260, "", Style::Left(Style::kMoney));
        }
    };
    auto* purse = ADD(Purse, World::Find("UI Root"));
    // The label exists only after Build has run, so a frame passes before m_lbMoney is handed to
    // the animation.
    driver.Frames(1);
    Balance::Set(12'345'600);
    PANEL_TopDepthEff::instance->RewardAnimation(100'000, purse->m_lbMoney);
}

void Page(Driver&) {
    PANEL_WebView::g_Instance->Show(true, {Practice().WebAddress("/news.html")}, true, WebViewType::SERVER_NOTICE);
}

// gold_flight and gold_landed run the same script and differ only in their number, 0.5 against
// 1.6, so a change to Gold's timing affects both.
const Looks popups{
    {"message_quit", Box(CLOSE_YES_NO, LTEXTUIIDX::T_NOTICE, LTEXTUIIDX::M_WANT_QUIT)},
    {"message_ok", Box(OK, LTEXTUIIDX::T_SUCCESSPURCHASE, LTEXTUIIDX::IAP_SUCCESS_CONFIRM_RECEIPT_BEVRIN)},
    {"message_untitled", Box(OK_CLOSE, {}, LTEXTUIIDX::T_PHOTOMESSAGE)},
    {"loading_circle", Overlay(LOADING_TYPE::ONLY_CIRCLE, {})},
    {"loading_message", Overlay(LOADING_TYPE::MESSAGE_CIRCLE, LTEXTUIIDX::IAP_CONFIRM_REQTIME_DELAYED)},
    {"notice", Notice(OKBTNACTION::NONE)},
    {"notice_action", Notice(OKBTNACTION::LOADSCENE)},
    {"notice_long", LongNotice},
    {"ticker", Line(LTEXTUIIDX::M_LOGIN_ERROR_DEFAULT)},
    {"ticker_two_lines", Line(LTEXTUIIDX::T_PHOTOMESSAGE)},
    {"ticker_jackpot", Line(LTEXTUIIDX::M_AFTER_FACEBOOK_INVITE_REWARD, 2)},
    {"table_ticker", TableLine(LTEXTUIIDX::M_RETRY_JOIN_SERVER, 0)},
    {"table_ticker_quests", TableLine(LTEXTUIIDX::M_MAINQEUST, 11)},
    {"table_ticker_jackpot", TableLine(LTEXTUIIDX::M_MAINDEATHMATCH, 2)},
    {"gold_flight", Gold, 0.5},
    {"gold_landed", Gold, 1.6},
    {"web_page", Page},
    {"ping_lost", [](Driver&) { PANEL_PingDisconnect::Instance->PingDisconnetOnoff(true); }},
    {"signed_in_elsewhere", Reconnect(1)},
    {"signed_in_elsewhere_alone", Reconnect(0)},
    {"reconnect_game",
     [](Driver&) {
         PANEL_QuestionReconnectGame::g_Instance->Show(true, {.szMESSAGE = TextOf(LTEXTUIIDX::T_RECONNECT)});
     }},
    {"net_reconnector", [](Driver&) { PANEL_NetReconnector::g_Instance->MessageYesNo(LTEXTUIIDX::M_WANT_RETRY, {}); }},
};

}  // namespace
