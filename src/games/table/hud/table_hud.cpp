/*
 * Turns taps, the back key and events of the table into dialogs, announcements and requests to the
 * room. The Build functions create the controls that a table wants and wire them to the handlers
 * below. Leaving goes through a question, whose yes closes it and calls AskToLeave, unless nothing
 * is at stake or the player is taking the wish back. Auto play is kept in auto_, and ShowAuto
 * draws it after a change. The back key is read once a frame and goes to the topmost thing that is
 * open.
 */
#include "games/table/hud/table_hud.h"

#include <algorithm>

#include "app/popup/common/common_popups.h"
#include "app/social/chat/latest_line.h"
#include "core/text/tables/app.h"
#include "core/text/tables/card_table.h"
#include "core/text/tables/holdem.h"
#include "core/text/tables/zivized.h"
#include "engine/input/input.h"
#include "games/table/hud/guide_panel.h"
#include "games/table/hud/profile_panel.h"
#include "games/table/hud/table_chat.h"
#include "games/table/room/room_link.h"
#include "games/table/seat/seats.h"
#include "net/session/socket_process.h"
#include "protocol/room/seats.h"
#include "protocol/room/session.h"
#include "protocol/room/social.h"
#include "ui/anim/ruvo.h"

namespace {
constexpr int kLatestWidth = 174;
}

void TableHud::OnCreate() {
    Instance = this;
    On<AnswerAwaited>(&TableHud::OnAnswerAwaited);
    On<TournamentGathers>(&TableHud::OnTournamentGathers);
}

// The callback runs if there is a connection, so LeaveAsked isn't announced when LeaveTable opens
// the lobby instead.
void TableHud::AskToLeave() {
    LeaveTable([] {
        SendToRoom<S_OUTTOSESSIONROOM>([](auto& request) { NameGame(request); });
        Announce(LeaveAsked{});
    });
}

// A player without a seat, such as one who only watches, counts as not leaving.
bool TableHud::IsLeaving() {
    const TableSeat* me = Seats::Own();
    return me && me->IsLeaving();
}

// If the player is already leaving, this takes the request back.
void TableHud::ExitBtnClick() { HasStakes() && !IsLeaving() ? AskWhetherToLeave() : AskToLeave(); }

// A question from before the first round doesn't say what leaving costs now, so it is closed.
void TableHud::OnTournamentGathers(const TournamentGathers& tournament) {
    gathers_ = tournament.on;
    // While gathers_ was set, AskWhetherToLeave opened p_FoldOutReqMsg, so that is the dialog to
    // close. The next question will be p_FoldLeaveMsg.
    if (!gathers_ && HasStakes()) FoldOutMsgOnoff(false);
}

SideMenu* TableHud::AddMenu(Vec2 at, Vec2 step) {
    // The two guards set the parent for what is created after them and undo that at the end of the
    // scope, so they need names although nothing reads them.
    const auto here = In(object);
    const auto inCorner = In(Held({1, 1}));
    panelMenu = Group(at)->Add<SideMenu>(step);
    return panelMenu.get();
}

void TableHud::BuildMenu(Vec2 at, Vec2 step, const Call& soundWindow) {
    AddMenu(at, step);
    panelMenu->AddItem("BTN_EXIT", CALL(ExitBtnClick));
    panelMenu->AddItem("BTN_GUIDE", CALL(GuideBtnClick));
    panelMenu->AddSettings(soundWindow);
}

void TableHud::GuideBtnClick() {
    Announce(SidePopupOpened{});
    GuidePanel::Instance->EnableWindow(true);
}

// Show puts the dialog opened last on top, so the highest sorting order marks the one that the
// player sees in front. With no dialog open, max_element returns the end, which becomes null.
TableDialog* TableHud::TopDialog() const {
    const auto open = object->AllBelow<TableDialog>(false);
    const auto top =
        std::ranges::max_element(open, {}, [](const TableDialog* one) { return one->m_panelMain->SortingOrder(); });
    return top == open.end() ? nullptr : *top;
}

bool TableHud::BackPressed() const {
    // The key is ignored during a touch, because a dragged card could still be played below the window that opens.
    const bool drags = Input::Held();
    // Popups of the window stack and questions that insist on an answer go first, so the table
    // doesn't react to the same key press.
    return Input::Pressed(Key::kBack) && !drags && !awaitsAnswer_ && !PopupsTakeBackKey();
}

// Lets the back key close what is open, or ask whether to leave.
void TableHud::OnFrame() {
    // Each branch returns, so one press closes one thing. The leave question comes last, when
    // nothing else is open, and a player who is already leaving isn't asked again.
    if (!BackPressed()) return;
    if (const auto& guide = GuidePanel::Instance; guide && guide->IsOpen()) return guide->OnClose();
    if (const TableDialog* open = TopDialog()) return open->Refuse();
    if (const auto& profile = ProfilePanel::Instance; profile && profile->IsOpen()) return profile->UserInfoPanleOff();
    if (const auto& chat = TableChat::Instance; chat && chat->IsOpen()) return chat->OnExit();
    if (panelMenu->IsOpen()) return panelMenu->OnMenu();
    if (!IsLeaving()) AskWhetherToLeave();
}

Button* TableHud::BuildAuto(Vec2 at) {
    btnAuto = IconAt(at, "BTN_AUTO", CALL(AutoBtnClick), {}, "Table");
    const auto in = In(btnAuto->object);
    // The ring and the letter are separate images, because ShowAuto turns the ring while the
    // letter stands still.
    autoRing = Image({0, 2}, "LABEL_AUTO", {}, "Table");
    autoImg = Image({0, 2}, "LABEL_A", {}, "Table");
    return btnAuto.get();
}

void TableHud::ToggleAuto() {
    // The flip comes first, since the announcement, the request and the pictures all read the new
    // value. AskForAuto does the opposite: it sends the wish and leaves auto_ alone until the
    // server's answer arrives.
    auto_ = !auto_;
    Announce(AutoPlayWanted{auto_});
    SendToRoom<S_REQ_AUTOSET>([this](auto& request) { request.nAUTOSTATE = auto_; });
    ShowAuto();
}

void TableHud::AutoSet(bool onoff) {
    TakeAuto(onoff);
    Announce(onoff ? TableCue::kAutoOn : TableCue::kAutoOff);
}

void TableHud::TakeAuto(bool onoff) {
    auto_ = onoff;
    Announce(AutoPlayWanted{onoff});
    ShowAuto();
}

void TableHud::AskForAuto() {
    // The cue belongs to the state asked for, not the present one: with auto play on, the player
    // hears the sound for off.
    Announce(auto_ ? TableCue::kAutoOff : TableCue::kAutoOn);
    SendToRoom<S_REQ_AUTOSET>([this](auto& request) { request.nAUTOSTATE = !auto_; });
}

void TableHud::ShowAuto() {
    autoImg->SetSprite(auto_ ? "LABEL_A_OVER" : "LABEL_A");
    autoRing->SetSprite(auto_ ? "LABEL_AUTO_OVER" : "LABEL_AUTO");
    // The ring's routine starts only if none is running, so calling this twice with auto play on
    // doesn't make the ring turn twice as fast.
    if (!auto_) AutoCoroutine.Stop();
    if (auto_ && !AutoCoroutine)
        AutoCoroutine = Start(RuvoCoroutines::RotateZRoop(autoRing->object, RingSpeed(), true));
}

// Builds the two latest lines of the chat. A tap on them shows or hides phrases to answer with.
void TableHud::BuildChatLines(Vec2 at) {
    constexpr Vec2 kPlate{216, 56};
    answer_ = ButtonAt(at, {}, CALL(MacroBtnClick), kPlate, {"PLATE_DARK", {}});
    const auto inPlate = In(answer_->object);
    Image({-kPlate.x / 2 + 19, 0}, "LABEL_CHAT", {}, "Table");
    for (const int line : {0, 1}) {
        chatLines_[line] =
            Text({36 - kPlate.x / 2, line ? -12.f : 12.f}, kLatestWidth, {}, Style::Left({15, Style::kIvory}));
        chatLines_[line]->SetFlow(Label::Flow::kFree);
    }
    On<ChatLineAdded>(&TableHud::ChatBtnTxtAdd);
    On<ChatAllowed>(&TableHud::OnChatAllowed);
}

void TableHud::BuildPhrases(Vec2 at) {
    objMacroBtnsGroup = Layer(at, 0, 1)->object;
    const auto in = In(objMacroBtnsGroup.get());
    const float top = 148;
    Image({}, "SEAT_PAD", {264, 388}, "Table");
    // The captions come from five consecutive text IDs, so those must stay in sequence. The
    // buttons stand at 148, 74, 0, -74 and -148, centred on the pad.
    for (int a = 0; a < 5; ++a) {
        const auto phrase = static_cast<GAMELTEXTUIIDX>(static_cast<int>(GAMELTEXTUIIDX::T_MACROCHAT01) + a);
        auto* button = ButtonAt({0, top - 74 * static_cast<float>(a)}, phrase, CALL(MacroChatBtnClick, a), {244, 72},
                                {"BTN_IVORY", {22, Style::kInk, "bold"}});
        button->object->name = "lb_MacroLabels" + std::to_string(a);
        // The index of a label here is the number that its button passes to MacroChatBtnClick, so
        // the order must match.
        lb_MacroLabels.push_back(CaptionOf(button));
    }
    objMacroBtnsGroup->SetActive(false);
    On<SidePopupOpened>(&TableHud::SidePopupOff);
}

void TableHud::MacroBtnClick() {
    const bool on = !objMacroBtnsGroup->ActiveSelf();
    // SidePopupOff hears this announcement too and ignores the kind MACRO, or the phrases would
    // close themselves.
    if (on) Announce(SidePopupOpened{SIDEPOPUP::MACRO});
    objMacroBtnsGroup->SetActive(on);
}

void TableHud::MacroChatBtnClick(int a) {
    SendToRoom<S_REQ_CHAT>([&](auto& request) {
        request.szREQID = Seats::OwnID();
        // The room gets the phrase as the button shows it, not a number for it.
        request.szMSG = lb_MacroLabels[a]->Text();
    });
    objMacroBtnsGroup->SetActive(false);
}

void TableHud::SidePopupOff(const SidePopupOpened& opened) {
    if (opened.kind != SIDEPOPUP::MACRO) objMacroBtnsGroup->SetActive(false);
}

void TableHud::OnChatAllowed(const ChatAllowed& allowed) {
    answer_->SetUsable(allowed.on);
    // The phrases have to close here as well, because the button that hides them has just been
    // disabled.
    if (!allowed.on) objMacroBtnsGroup->SetActive(false);
}

// Moves the lower line up and writes the new one below. The upper line has to copy text and colour
// first: with A above B, a new line C leaves B above C, whereas the reverse order would show C
// twice.
void TableHud::ChatBtnTxtAdd(const ChatLineAdded& line) {
    chatLines_[0]->SetText(chatLines_[1]->Text());
    chatLines_[0]->SetColor(chatLines_[1]->Tint());
    SetLatestLine(*chatLines_[1], "<" + line.id + "> " + line.msg, kLatestWidth);
    chatLines_[1]->SetColor(line.color);
}

void TableHud::BuildDialogs() {
    using Answer = TableDialog::Answer;
    using Holdem = LTEXTHOLDEMIDX;  // hold'em's text table has most of the titles
    // A dialog without a `no` gets an empty answer, and then the back key counts as its only
    // button. That is the case for p_DisconnectMsg, where the key leads to the lobby.
    const auto ask = [this](const char* name, Words title, Words message, Answer yes, Answer no = {}) {
        return Group({}, name)->Add<TableDialog>(std::move(title), std::move(message), std::move(yes), std::move(no));
    };
    p_GoShopReqMsg = ask("p_GoShopReqMsg", Holdem::T_GOSHOP_TITLE, Holdem::M_GOSHOP_MESSAGE,
                         {LTEXTUIIDX::T_YES, CALL(GoShopRegYes)}, {LTEXTUIIDX::T_NO, CALL(GoShopReqNo)});
    p_FoldOutReqMsg = ask("p_FoldOutReqMsg", Holdem::T_FOLDOUT_TITLE, LTEXTTIENLENIDX::M_LEAVE,
                          {LTEXTUIIDX::T_YES, CALL(FoldOutRegYes)}, {LTEXTUIIDX::T_NO, CALL(FoldOutReqNo)});
    p_FoldLeaveMsg = ask("p_FoldLeaveMsg", Holdem::T_FOLDOUT_TITLE, Holdem::M_FOLDOUT_MESSAGE,
                         {LTEXTUIIDX::T_YES, CALL(FoldLeaveYes)}, {LTEXTUIIDX::T_NO, CALL(FoldLeaveNo)});
    p_DisconnectMsg = ask("p_DisconnectMsg", Holdem::T_DIS_TITLE, GAMELTEXTUIIDX::T_DIS_MESSAGE,
                          {GAMELTEXTUIIDX::T_OK, CALL(DisconnectMsgYes)});
    p_Afk = ask("p_Afk", LTEXTUIIDX::T_APK_TITLE, LTEXTUIIDX::T_APK_CONTENT, {LTEXTUIIDX::T_YES, CALL(ClickAfk)},
                {LTEXTUIIDX::T_NO, CALL(ClickCloseAfk)});
    // Created without texts, since PublicMsgOnoff hands them over whenever it opens the message.
    p_PublicMsg = Group({}, "p_PublicMsg")->Add<PublicMessage>();
}

// The texts and the action matter only when the message opens; closing ignores them.
void TableHud::PublicMsgOnoff(bool onoff, const std::string& szTitle, const std::string& szMsg, int popUpOkValueSave,
                              const std::string& szNextScene) {
    onoff ? p_PublicMsg->Show(szTitle, szMsg, popUpOkValueSave, szNextScene) : p_PublicMsg->Close();
}

void TableHud::GoShopRegYes() {
    GoShopRegMsgOnoff(false);
    // Set before AskToLeave, which opens the lobby right away if there is no connection.
    cSocketProcess::_bBookReqShop = true;
    AskToLeave();
}

void TableHud::FoldOutRegYes() {
    FoldOutMsgOnoff(false);
    AskToLeave();
}

void TableHud::FoldLeaveYes() {
    FoldLeaveNo();
    AskToLeave();
}

void TableHud::DisconnectMsgYes() {
    Announce(LobbyWanted{});
    DisconnectMsgOnoff(false);
}

// Handles both answers to the question about an absence. After telling the server it calls
// AutoAsked, which by default goes on to AutoSet, so the button changes without waiting for a
// reply.
void TableHud::SendAfk(bool bAuto) {
    SendToRoom<S_REQ_AFKOFF>([=](auto& request) { request.nONAUTO = bAuto; });
    SetAfkPopUp(false);
    AutoAsked(bAuto);
}
