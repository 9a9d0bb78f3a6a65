/*
 * Connects the chat panel to a table: it places the buttons, sends lines and emoticons to the
 * room, and announces added lines to the table's other listeners. Opening the chat announces a
 * SidePopupOpened, and the same event with another kind closes it, so it gives way to other side
 * popups.
 */
#include "games/table/hud/table_chat.h"

#include "games/table/layers.h"
#include "games/table/room/room_link.h"
#include "games/table/seat/seats.h"
#include "protocol/room/social.h"

TableChat::TableChat(Vec2 button, std::optional<Vec2> emoticons)
    : PanelChatBase(TableLayer::kChat), buttonAt_(button), emoticonsAt_(emoticons) {}

void TableChat::Build() {
    Instance = this;
    PanelChatBase::Build();
    On<SidePopupOpened>(&TableChat::OnSidePopup);
    On<ChatAllowed>(&TableChat::OnAllowed);
    // The signs of buttonAt_ choose the edges to hold to: {-500, 300} gives {-1, 1}, and 0 counts
    // as negative.
    const auto atEdge = In(Held({buttonAt_.x > 0 ? 1.f : -1.f, buttonAt_.y > 0 ? 1.f : -1.f}));
    const auto in = In(Layer({}, TableLayer::kHud - 1)->object);  // so that open phrases cover the chat's buttons
    button = IconAt(buttonAt_, "BTN_CHAT", CALL(ChatBtnClick), {}, "Table");
    if (emoticonsAt_) emoticonBtn = IconAt(*emoticonsAt_, "BTN_EMOTICON", CALL(OnEmoticons), {}, "Table");
}

void TableChat::OnEmoticons() {
    if (!IsOpen()) Announce(SidePopupOpened{SIDEPOPUP::CHAT});
    EmoticonWinTogle();
}

void TableChat::ChatBtnClick() {
    const bool on = !IsOpen();
    if (on) Announce(SidePopupOpened{SIDEPOPUP::CHAT});
    EnableExtWindow(on);
}

void TableChat::OnSidePopup(const SidePopupOpened& opened) {
    if (opened.kind != SIDEPOPUP::CHAT && IsOpen()) OnExit();
}

void TableChat::OnAllowed(const ChatAllowed& allowed) {
    button->SetUsable(allowed.on);
    if (emoticonBtn) emoticonBtn->SetUsable(allowed.on);
    // Locking the buttons alone would leave an open panel in use.
    if (!allowed.on && IsOpen()) OnExit();
}

void TableChat::AddListMsg(std::string id, std::string msg, bool system) {
    const bool mine = id == Seats::OwnID();
    AddLine(id, msg, system, mine);
    Announce(ChatLineAdded{id, msg, SetListMsgColor(system, mine)});
}

void TableChat::SendLine(const std::string& text) {
    SendToRoom<S_REQ_CHAT>([&](auto& request) {
        request.szREQID = Seats::OwnID();
        request.szMSG = text;
    });
}

bool TableChat::HasSeat() const { return Seats::Own() != nullptr; }

bool TableChat::SendEmoticon(int id) {
    const TableSeat* own = Seats::Own();
    // False tells the caller that nothing was sent, for want of a seat or of its emoticonAction.
    if (!own || !own->emoticonAction) return false;
    SendToRoom<S_EMOSEND>([=](auto& request) { request.nEINDEX = id; });
    return true;
}
