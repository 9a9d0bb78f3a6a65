/*
 * Ties friends, messages and blocked players to one popup with three tabs. A FRIEND_TYPE picks the
 * tab and its rows, while the callers of SetList and Drop pass the kept list that belongs to it.
 * The private handlers take the server's messages, change the kept lists and have the rows written
 * from them.
 */
#pragma once
#include "app/popup/message_box.h"
#include "app/social/people/friend_rows.h"
#include "core/text/tables/app.h"
#include "platform/social/facebook.h"
#include "protocol/main/safe.h"
#include "ui/tabs.h"

// The values are used as numbers of tabs and as indices into lists_, so a new order must also be
// made in Build and AskForList.
enum class FRIEND_TYPE { FRIEND, MESSAGE, BLOCK };

// The player's friends, messages and blocked players.
class PANEL_Friend : public Popup<PANEL_Friend> {
public:
    Ref<Tabs> tabs;
    FIELD(Button, m_btnFacebookInvite);
    FIELD(Button, m_btnAllDelete);
    FIELD(Label, m_lbCountExplanation);
    FIELD(Sprite, m_sprNewMessage);

    void OnFindFriend();
    void OnInviteFBFriend();
    void OnAllDeleteMessage();

    void Build() override;
    void OnCreate() override;

private:
    Object* BuildPage(FRIEND_TYPE type, float rowHeight, LTEXTUIIDX empty);
    void BuildFriendMenu();
    void BuildMessageMenu();
    static void AskForList(int tab);
    Rows& ListOf(FRIEND_TYPE type) const { return *lists_[static_cast<size_t>(type)]; }
    // Asks for the window too, because the chosen tab alone doesn't tell whether the player can
    // see it.
    bool Shows(FRIEND_TYPE type) const { return IsShown() && tabs->Chosen() == static_cast<int>(type); }

    void Show(const R_00_SHOW_FRIENDFRAME01& frame);
    void SetNewMessage();

    // SetList shows a whole list from the server. Drop removes entries, if their list is on show.
    template <class Type>
    void SetList(FRIEND_TYPE type, Type& kept, const Type& list, Rows::Write write);
    template <class Type, class Test>
    void Drop(FRIEND_TYPE type, Type& kept, Test gone);
    void SetFriends(const R_00_REF_FRIENDLIST01& list);
    void AddFriend(const R_00_REF_ADDFRIEND01& news);
    void DeleteFriend(const R_00_REF_DELFRIEND01& news) { DropFriend(news.szNICK); }
    // A player who has been blocked also leaves the friends, if he is among those on show.
    void OnBlocked(const R_00_SUCC_USERBLOCK01& news) { DropFriend(news.szNICK); }
    void DropFriend(const std::string& nick);
    void SetBlocks(const R_00_REF_BLOCKLIST01& list);
    void DeleteBlock(const R_00_REF_DELBLOCKFRIEND01& news);
    void SetMessages(const R_00_REF_MESSAGELIST01& list);
    void AddMessage(const R_00_REF_ADDMESSAGELIST01& news);
    void DeleteMessage(const R_00_REF_DELMESSAGE01& news);
    void ShowMessages(int current, int most);
    void ShowMessageCount();
    void ReplyInvite(int message, MSGTYPE reply);

    void CallFBInvite(const FB::Result& result);

    // Filled by BuildPage, one for each FRIEND_TYPE.
    std::array<Ref<Rows>, 3> lists_;
    // The rows refer to entries of these three lists by index, so refresh the rows after adding or
    // removing any.
    List<st00_FRIEND01> _listFriend;
    List<st00_MESSAGE01> _listMessage;
    List<st00_BLOCKFRIEND01> _listBlock;
    int nCurrentCount = 0, nMaxCount = 0;  // messages that the server keeps, and the most that it can keep
};
