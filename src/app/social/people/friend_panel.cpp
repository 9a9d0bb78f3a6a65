/*
 * Keeps three lists behind three tabs: friends, messages and blocked players. The tabs ask the
 * server for a list through AskForList, and the answer comes back as a message that SetList stores
 * and shows. Later messages add or remove single entries, but only while the list they belong to
 * is on show. The rows are written from the kept lists by index, so a change of a list is followed
 * by a refresh of its rows.
 */
#include "app/social/people/friend_panel.h"

#include "app/login/feedback.h"
#include "app/social/people/message_popups.h"
#include "app/social/questions/with_facebook.h"
#include "core/state/global_infos.h"
#include "core/text/phrases.h"
#include "net/session/session_requests.h"
#include "platform/photos/avatar_downloader.h"
#include "ui/button_state.h"

namespace {

using enum FRIEND_TYPE;
using enum LTEXTUIIDX;

constexpr Vec2 kSize{1080, 660}, kList{1000, 412}, kListAt{-4, -24};
constexpr float kTabsY = 218, kMenuY = -280;

// Makes a test for Drop, with its own copy of the nick. Friends and blocked players are found by
// nick, messages by their two-part index.
auto Named(const std::string& nick) {
    return [nick](const auto& one) { return one.szNICK == nick; };
}

// Forgets the photos of the senders, because they may have changed.
void FetchPhotosAnew(const List<st00_MESSAGE01>& messages) {
    for (const auto& message : messages) cAvtDownloader::ReSet(message.stPHOTO.szPHOTO);
}

}  // namespace

void PANEL_Friend::Build() {
    Window(kSize, T_FRIEND);
    m_btnClose = CloseButton();
    // The order of these pages, of the captions below and of the requests in AskForList must
    // follow FRIEND_TYPE, whose values serve as tab numbers.
    Object* const pages[]{BuildPage(FRIEND, FriendRow::kHeight, M_NO_LIST_FRIENDS),
                          BuildPage(MESSAGE, MessageRow::kHeight, M_NO_LIST_MESSAGE),
                          BuildPage(BLOCK, BlockRow::kHeight, M_NO_LIST_BLOCK)};
    tabs =
        Group({0, kTabsY})->Add<Tabs>(Vec2{270, 72}, std::vector<Words>{T_FRIEND, T_MESSAGE, T_BLOCK}, "OnTabFriends");
    tabs->onAsk = AskForList;
    tabs->SetPages({std::begin(pages), std::end(pages)});
    {
        const auto in = In(pages[0]);
        BuildFriendMenu();
    }
    {
        const auto in = In(pages[1]);
        BuildMessageMenu();
    }
    // The mark belongs to the tab and not to its page, so that it can be seen while another page
    // is open.
    const auto in = In(tabs->Tab(1)->object);
    m_sprNewMessage = Image({116, 22}, "DOT");
}

Object* PANEL_Friend::BuildPage(FRIEND_TYPE type, float rowHeight, LTEXTUIIDX empty) {
    Object* page = Group({});
    const auto in = In(page);
    lists_[static_cast<size_t>(type)] = Group(kListAt)->Add<Rows>(kList, rowHeight, empty);
    return page;
}

void PANEL_Friend::BuildFriendMenu() {
    ButtonAt({-170, kMenuY}, T_FIND_TITLE, CALL(OnFindFriend), {310, 76});
    m_btnFacebookInvite =
        ButtonAt({170, kMenuY}, T_FACEBOOKINVITE, CALL(OnInviteFBFriend), {310, 76}, Style::kGreenButton);
}

void PANEL_Friend::BuildMessageMenu() {
    m_lbCountExplanation = Text({-490, kMenuY}, 560, {}, Style::Left(Style::kBody));
    m_btnAllDelete = ButtonAt({360, kMenuY}, MESSAGE_DELETE, CALL(OnAllDeleteMessage), {260, 76}, Style::kRedButton);
    // The text contains two numbers, so the label can't simply be given a phrase. The function
    // fills in the current counts each time it runs.
    InEveryLanguage([this] { ShowMessageCount(); });
}

void PANEL_Friend::OnCreate() {
    Popup::OnCreate();
    On<R_00_SHOW_FRIENDFRAME01>(&PANEL_Friend::Show);
    On<R_00_REF_MESSAGECOUNT01>(&PANEL_Friend::SetNewMessage);
    On<R_00_REF_FRIENDLIST01>(&PANEL_Friend::SetFriends);
    On<R_00_REF_ADDFRIEND01>(&PANEL_Friend::AddFriend);
    On<R_00_REF_DELFRIEND01>(&PANEL_Friend::DeleteFriend);
    On<R_00_SUCC_USERBLOCK01>(&PANEL_Friend::OnBlocked);
    On<R_00_REF_BLOCKLIST01>(&PANEL_Friend::SetBlocks);
    On<R_00_REF_DELBLOCKFRIEND01>(&PANEL_Friend::DeleteBlock);
    On<R_00_REF_MESSAGELIST01>(&PANEL_Friend::SetMessages);
    On<R_00_REF_ADDMESSAGELIST01>(&PANEL_Friend::AddMessage);
    On<R_00_REF_DELMESSAGE01>(&PANEL_Friend::DeleteMessage);
}

void PANEL_Friend::Show(const R_00_SHOW_FRIENDFRAME01& frame) {
    ShowButtonState(m_btnFacebookInvite.get(), frame.nBTN_ADDFBFRIENDS);
    // Empties only the rows, so that no old entries are on view until the server answers. The kept
    // lists stay until SetList replaces them.
    for (const auto& list : lists_) list->Clear();
    tabs->Choose(static_cast<int>(FRIEND));
    const auto& messages = cGlobalInfos::GetMessageCount();
    // If no count has come from the server yet, there is no mark.
    m_sprNewMessage->SetEnabled(messages && messages->nMESSAGECOUNT != 0);
    Open();
}

// A new message gets no mark while the player is looking at the messages.
void PANEL_Friend::SetNewMessage() {
    const int waiting = cGlobalInfos::GetMessageCount()->nMESSAGECOUNT;
    // On another tab, 3 waiting messages set the mark and 0 removes it. On the message tab only
    // the 0 has an effect.
    if (waiting == 0 || !Shows(MESSAGE)) m_sprNewMessage->SetEnabled(waiting != 0);
}

void PANEL_Friend::AskForList(int tab) {
    // `tab` is the index into this table: 0 for friends, 1 for messages, 2 for blocked players.
    constexpr void (*kRequests[])(){SessionRequests::_req_FriendList, SessionRequests::_req_MessageList,
                                    SessionRequests::req_BlockList};
    kRequests[tab]();
}

// Replaces a whole list and turns to its tab. `kept` must be filled before the rows, because
// `write` reads its entries from there and not from the server's message. A list that arrives
// after the window was closed is ignored.
template <class Type>
void PANEL_Friend::SetList(FRIEND_TYPE type, Type& kept, const Type& list, Rows::Write write) {
    if (!IsShown()) return;
    kept = list;
    tabs->Choose(static_cast<int>(type));
    ListOf(type).Fill(kept.size(), std::move(write));
}

template <class Type, class Test>
void PANEL_Friend::Drop(FRIEND_TYPE type, Type& kept, Test gone) {
    // erase_if returns how many entries went, so the rows are refreshed only if something was
    // removed. On another tab the kept list isn't touched at all.
    if (Shows(type) && std::erase_if(kept, gone) > 0) ListOf(type).Refresh(kept.size());
}

void PANEL_Friend::SetFriends(const R_00_REF_FRIENDLIST01& list) {
    SetList(FRIEND, _listFriend, list.lFRIENDLIST, [this](Row& row, int i) { FriendRow::Write(row, _listFriend[i]); });
}

void PANEL_Friend::AddFriend(const R_00_REF_ADDFRIEND01& news) {
    if (!Shows(FRIEND)) return;
    _listFriend.push_back(news.stFRIEND);
    ListOf(FRIEND).Refresh(_listFriend.size());
}

void PANEL_Friend::DropFriend(const std::string& nick) { Drop(FRIEND, _listFriend, Named(nick)); }

void PANEL_Friend::SetBlocks(const R_00_REF_BLOCKLIST01& list) {
    SetList(BLOCK, _listBlock, list.lBLOCKLIST, [this](Row& row, int i) { BlockRow::Write(row, _listBlock[i]); });
}

void PANEL_Friend::DeleteBlock(const R_00_REF_DELBLOCKFRIEND01& news) { Drop(BLOCK, _listBlock, Named(news.szNICK)); }

void PANEL_Friend::SetMessages(const R_00_REF_MESSAGELIST01& list) {
    // Comes before the rows are written, so that they don't take up an old photo again.
    FetchPhotosAnew(list.lMESSAGELIST);
    // The reply holds the index and not the message, and ReplyInvite looks the entry up again.
    // After a removal the indices shift, and the refresh writes the rows with the new ones.
    SetList(MESSAGE, _listMessage, list.lMESSAGELIST, [this](Row& row, int i) {
        MessageRow::Write(row, _listMessage[i], [this, i](MSGTYPE reply) { ReplyInvite(i, reply); });
    });
    ShowMessages(list.nCURRENTCOUNT, list.nMAXCOUNT);
}

void PANEL_Friend::AddMessage(const R_00_REF_ADDMESSAGELIST01& news) {
    if (!Shows(MESSAGE)) return;
    FetchPhotosAnew(news.lMESSAGELIST);
    _listMessage.insert(_listMessage.end(), news.lMESSAGELIST.begin(), news.lMESSAGELIST.end());
    ListOf(MESSAGE).Refresh(_listMessage.size());
    // The count goes on from the last known one: 12 messages and 2 new ones give 14, with the same
    // maximum.
    ShowMessages(nCurrentCount + static_cast<int>(news.lMESSAGELIST.size()), nMaxCount);
}

void PANEL_Friend::DeleteMessage(const R_00_REF_DELMESSAGE01& news) {
    if (!Shows(MESSAGE)) return;
    // An nDELETEALL of 1 matches every entry. Otherwise both parts of the index must be equal,
    // since only together do they name a message.
    Drop(MESSAGE, _listMessage, [&](const st00_MESSAGE01& one) {
        return news.nDELETEALL == 1 || (one.nIDX_H == news.nMESSAGEIDX_H && one.nIDX_L == news.nMESSAGEIDX_L);
    });
    // Must follow Drop, because ShowMessages looks at whether the list is empty now. The counts
    // are the server's, even if nothing was removed here.
    ShowMessages(news.nCURRENTCOUNT, news.nMAXCOUNT);
}

void PANEL_Friend::ShowMessages(int current, int most) {
    nCurrentCount = current;
    nMaxCount = most;
    ShowMessageCount();
    // Depends on the list on view and not on the count from the server: with no entries there is
    // nothing to delete.
    m_btnAllDelete->SetUsable(!_listMessage.empty());
}

void PANEL_Friend::ShowMessageCount() {
    m_lbCountExplanation->SetText(
        Filled(TextOf(M_MAX_MESSAGE_COUNT_EXPLANATION),
               {{"@count1", std::to_string(nCurrentCount)}, {"@count2", std::to_string(nMaxCount)}}));
}

// An answered invitation loses its buttons for yes and no.
void PANEL_Friend::ReplyInvite(int message, MSGTYPE reply) {
    // A reference, so the new type lands in the kept list, from which the refresh writes the row.
    // The row changes at once, without waiting for the server.
    auto& invitation = _listMessage[message];
    invitation.nMSGTYPE = reply;
    ListOf(MESSAGE).Refresh();
    SessionRequests::req_ReplyInvite(invitation.szNICK, reply, invitation.nIDX_H, invitation.nIDX_L);
}

void PANEL_Friend::OnFindFriend() { PANEL_FindFriend::GetInstance()->Show(); }
// Removes nothing here. The list is emptied when the server's message reaches DeleteMessage.
void PANEL_Friend::OnAllDeleteMessage() { SessionRequests::_req_DeleteMessageList(1, 0, 0); }

void PANEL_Friend::OnInviteFBFriend() { ChooseFriends(*this, {this, &PANEL_Friend::CallFBInvite}); }

void PANEL_Friend::CallFBInvite(const FB::Result& result) {
    if (IsDone(result)) ShowInTicker(FB_INVITE_SUCCESS);
}
