/*
 * Connects the chat panel with the Zivized table. The chat button opens or closes the panel, and a
 * popup of another kind closes it. Lines that arrive go into the list and are announced for the
 * display beside the table, while the player's own lines and emoticons go out as requests.
 */
#include "games/zivized/ui/chat_panel.h"

#include "core/text/slang_filter.h"
#include "games/zivized/flow/table_messages.h"
#include "games/zivized/seats/player.h"

void Panel_Chat_01::Build() {
    Instance = this;
    PanelChatBase::Build();
    On<SidePopupOpened>(&Panel_Chat_01::OnSidePopup);
    const auto in = In(Layer({}, TableLayer::kHud)->object);
    IconAt({512, 318}, "BTN_CHAT", CALL(ChatBtnClick), {}, "Table");
}

void Panel_Chat_01::ChatBtnClick() {
    const bool on = !IsOpen();
    // Announced only on opening, so that other popups can close. This panel hears it too, but
    // ignores its own kind.
    if (on) Announce(SidePopupOpened{SIDEPOPUP::CHAT});
    EnableExtWindow(on);
}

void Panel_Chat_01::OnSidePopup(const SidePopupOpened& opened) {
    if (opened.kind != SIDEPOPUP::CHAT && IsOpen()) OnExit();
}

void Panel_Chat_01::AddListMsg(std::string id, std::string msg, bool system) {
    const bool mine = id == Player_01::GetMyID();
    AddLine(id, msg, system, mine);
    Announce(ChatLineAdded{id, msg, SetListMsgColor(system, mine)});
}

void Panel_Chat_01::ChatBallon(int seat, const std::string& msg) {
    // Watchers have the seat -1 and no balloon. A seat beyond the list makes `at` throw.
    if (seat >= 0) Player_01::players.at(seat)->m_ItemChat->ShowMessage(msg);
}

void Panel_Chat_01::SendLine(const std::string& text) {
    SendToTable<S_REQ_CHAT>([&](auto& request) {
        request.szREQID = Player_01::GetMyID();
        // The words are filtered before they leave, so the request carries the filtered text.
        request.szMSG = Slang::Filter(text);
    });
}

bool Panel_Chat_01::SendEmoticon(int id) {
    // False tells the caller that nothing was sent, because emoticons are switched off at the
    // player's own seat.
    if (!Player_01::players[0]->emoticonAction) return false;
    SendToTable<S_EMOSEND>([=](auto& request) { request.nEINDEX = id; });
    return true;
}
