/*
 * Builds the side menu, the chat preview, the phrase list and the dialogs, and answers their
 * buttons. Leaving goes through AskToLeave, whether it was chosen in the menu, in the leave dialog
 * or on the way to the shop. Button states arrive as plain numbers: BtnSet picks a button,
 * remembers it in TmpBtnObj and lets UIBtnEnable apply the state.
 */
#include "app/popup/common_popups.h"
#include "app/social/chat/latest_line.h"
#include "games/zivized/flow/table_messages.h"
#include "games/zivized/ui/chat_panel.h"
#include "games/zivized/ui/guide_panel.h"
#include "games/zivized/ui/hud.h"
#include "games/zivized/ui/user_info_panel.h"
#include "net/session/socket_process.h"

// What lies around the game itself: the side menu, quick phrases and the table's dialogs.

namespace {

constexpr float kChatLines = -288;
constexpr int kLatestWidth = 160;

void AskToLeave() {
    LeaveTable([] { SendToTable<S_OUTTOSESSIONROOM>([](auto&) {}); });
}

}  // namespace

void UIManager_01::BuildMenu() {
    panelMenu = Group({598, 318})->Add<SideMenu>(Vec2{0, -80});
    panelMenu->AddItem("BTN_EXIT", CALL(ExitBtnClick));
    panelMenu->AddItem("BTN_GUIDE", CALL(GuideBtnClick));
    panelMenu->AddSettings();
}

void UIManager_01::ExitBtnClick() { AskToLeave(); }
void UIManager_01::GuideBtnClick() { Panel_Guide_01::Instance->EnableWindow(true); }

// The back key closes what lies over the table. Otherwise it means to leave, and asks first.
void UIManager_01::OnFrame() {
    // At most one thing is closed for each press, in the order of these checks: common popups
    // first, then the guide, the profile and the chat. Each check returns, so the leave dialog is
    // reached only when none of them was open.
    if (!Input::Pressed(Key::kBack) || PopupsTakeBackKey()) return;
    if (const auto& guide = Panel_Guide_01::Instance; guide && guide->IsOpen()) return guide->OnClose();
    if (const auto& profile = UserInfoPanel_01::Instance; profile && profile->IsOpen())
        return profile->UserInfoPanleOff();
    if (const auto& chat = Panel_Chat_01::Instance; chat && chat->IsOpen()) return chat->OnExit();
    // This toggles, so the back key also takes the question away again when it is already showing.
    FoldOutMsgOnoff(!p_FoldOutReqMsg->object->ActiveSelf());
}

void UIBtnEnable(const Ref<Button>& button, int state) {
    using enum BTN_STATE_01;
    const auto wanted = static_cast<BTN_STATE_01>(state);
    // A missing button or a number outside the enum's range changes nothing. The cast itself
    // doesn't check the range.
    if (!button || wanted < BTN_NO_USE || wanted > BTN_HIDE) return;
    // BTN_DISABLE leaves the button visible but unusable. BTN_NO_USE and BTN_HIDE both take it off
    // the screen.
    button->object->SetActive(wanted == BTN_ENABLE || wanted == BTN_DISABLE);
    button->SetUsable(wanted != BTN_DISABLE);
}

void UIManager_01::BtnSet(int idx, int state) {
    using enum BTN_IDX_01;
    // What isn't named here concerns the button that was named last.
    switch (static_cast<BTN_IDX_01>(idx)) {
        case BTN_MENU:
        case BTN_EXIT:
            TmpBtnObj = panelMenu->menuBtn;
            break;
        case BTN_SOUND_ON:
        case BTN_SOUND_OFF:
            TmpBtnObj = panelMenu->btnMute;
            break;
        case BTN_MENU_END:
        case BTN_AUTO_CANCEL:
            // Null makes UIBtnEnable return at once. Indices that aren't named here then have no
            // effect either, until a button is named again.
            TmpBtnObj = nullptr;
            break;
        default:
            break;
    }
    UIBtnEnable(TmpBtnObj, state);
}

// The two latest lines of the chat. A tap on them offers phrases to answer with.
void UIManager_01::BuildChatLines() {
    constexpr Vec2 kPlate{216, 56};
    auto* lines = ButtonAt({kChatLines, -92}, {}, CALL(MacroBtnClick), kPlate, {"PLATE_DARK", {}});
    const auto inPlate = In(lines->object);
    Image({-kPlate.x / 2 + 22, 0}, "LABEL_CHAT", {}, "Table");
    for (const int line : {0, 1}) {
        chatLines_[line] =
            Text({44 - kPlate.x / 2, line ? -12.f : 12.f}, kLatestWidth, {}, Style::Left({17, Style::kIvory}));
        chatLines_[line]->SetFlow(Label::Flow::kFree);
    }
}

void UIManager_01::BuildPhrases() {
    objMacroBtnsGroup = Layer({kChatLines, 140}, 0, 1)->object;
    const auto in = In(objMacroBtnsGroup.get());
    const float top = 148;
    Image({}, "PLATE_DARK", {264, 388});
    for (int a = 0; a < 5; ++a) {
        // Counts on from T_MACROCHAT01, so the five phrases must stay next to each other in the
        // enum.
        const auto phrase = static_cast<GAMELTEXTUIIDX>(static_cast<int>(GAMELTEXTUIIDX::T_MACROCHAT01) + a);
        auto* button = ButtonAt({0, top - 74 * static_cast<float>(a)}, phrase, CALL(MacroChatBtnClick, a), {244, 72},
                                {"BTN_IVORY", {22, Style::kInk, "bold"}});
        button->object->name = "lb_MacroLabels" + std::to_string(a);
        // The captions are stored in the order of the buttons, because MacroChatBtnClick finds its
        // text by the same number `a`.
        lb_MacroLabels.push_back(CaptionOf(button));
    }
    objMacroBtnsGroup->SetActive(false);
}

void UIManager_01::MacroBtnClick() {
    const bool on = !objMacroBtnsGroup->ActiveSelf();
    // Tells the other side popups before this one opens. SidePopupOff ignores the MACRO kind, so
    // the group doesn't close itself on its own announcement.
    if (on) Announce(SidePopupOpened{SIDEPOPUP::MACRO});
    objMacroBtnsGroup->SetActive(on);
}

void UIManager_01::MacroChatBtnClick(int a) {
    SendToTable<S_REQ_CHAT>([&](auto& request) {
        request.szREQID = Player_01::GetMyID();
        // What is sent is the caption as it stands on the button, not the number of the phrase.
        request.szMSG = lb_MacroLabels[a]->Text();
    });
    objMacroBtnsGroup->SetActive(false);
}

void UIManager_01::SidePopupOff(const SidePopupOpened& opened) {
    if (opened.kind != SIDEPOPUP::MACRO) objMacroBtnsGroup->SetActive(false);
}

void UIManager_01::ChatBtnTxtAdd(const ChatLineAdded& line) {
    // The lower line moves up with its colour before the new one overwrites it. In the other order
    // both lines would show the new message.
    chatLines_[0]->SetText(chatLines_[1]->Text());
    chatLines_[0]->SetColor(chatLines_[1]->Tint());
    SetLatestLine(*chatLines_[1], "<" + line.id + "> " + line.msg, kLatestWidth);
    chatLines_[1]->SetColor(line.color);
}

void UIManager_01::BuildDialogs() {
    using Answer = TableDialog::Answer;
    using Holdem = LTEXTHOLDEMIDX;  // its table has these titles
    const auto ask = [this](const char* name, Words title, Words message, Answer yes, Answer no = {}) {
        return Group({}, name)->Add<TableDialog>(std::move(title), std::move(message), std::move(yes), std::move(no));
    };
    p_GoShopReqMsg = ask("p_GoShopReqMsg", Holdem::T_GOSHOP_TITLE, Holdem::M_GOSHOP_MESSAGE,
                         {LTEXTUIIDX::T_YES, CALL(GoShopRegYes)}, {LTEXTUIIDX::T_NO, CALL(GoShopReqNo)});
    p_FoldOutReqMsg = ask("p_FoldOutReqMsg", Holdem::T_FOLDOUT_TITLE, LTEXTTIENLENIDX::M_LEAVE,
                          {LTEXTUIIDX::T_YES, CALL(FoldOutRegYes)}, {LTEXTUIIDX::T_NO, CALL(FoldOutReqNo)});
    p_DisconnectMsg = ask("p_DisconnectMsg", Holdem::T_DIS_TITLE, GAMELTEXTUIIDX::T_DIS_MESSAGE,
                          {GAMELTEXTUIIDX::T_OK, CALL(DisconnectMsgYes)});
    p_Afk = ask("p_Afk", LTEXTUIIDX::T_APK_TITLE, LTEXTUIIDX::T_APK_CONTENT, {LTEXTUIIDX::T_YES, CALL(ClickAfk)},
                {LTEXTUIIDX::T_NO, CALL(ClickCloseAfk)});
    p_PublicMsg = Group({}, "p_PublicMsg")->Add<PublicMessage>();
}

void UIManager_01::PublicMsgOnoff(bool onoff, const std::string& szTitle, const std::string& szMsg,
                                  int popUpOkValueSave, const std::string& szNextScene) {
    onoff ? p_PublicMsg->Show(szTitle, szMsg, popUpOkValueSave, szNextScene) : p_PublicMsg->Close();
}

void UIManager_01::GoShopRegYes() {
    GoShopRegMsgOnoff(false);
    // Booked before leaving is asked for, so the flag is already set when the table is left.
    cSocketProcess::_bBookReqShop = true;
    AskToLeave();
}

void UIManager_01::FoldOutRegYes() {
    FoldOutMsgOnoff(false);
    AskToLeave();
}

void UIManager_01::DisconnectMsgYes() {
    Announce(LobbyWanted{});
    DisconnectMsgOnoff(false);
}

void UIManager_01::SendAfk(bool bAuto) {
    SendToTable<S_REQ_AFKOFF>([=](auto& request) { request.nONAUTO = bAuto; });
    SetAfkPopUp(false);
    // Applied right after sending, without waiting for an answer. AutoSet also clears isAutoWait,
    // which ends a wait in Auto.
    AutoSet(bAuto);
}
