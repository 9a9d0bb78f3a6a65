/*
 * Drives the friends window through taps and server messages and reads the result from its labels.
 * The fixture opens the window the way a player does: it taps the button, waits for the request
 * and answers with three friends. The tests then change the open list, switch tabs, close the
 * window before an answer comes, and handle messages, their photos and the mark for new ones. An
 * answer has to follow its request, because a tab changes when its list arrives and not when it is
 * tapped.
 */
#include "app/social/people/friend_panel.h"
#include "app/social/people/message_popups.h"
#include "core/text/tables/app.h"
#include "core/web/www_manager.h"
#include "engine/draw/pixels.h"
#include "platform/photos/avatar_downloader.h"
#include "tests/app/people_fixture.h"
#include "tests/happens.h"
#include "tests/web_server.h"

namespace {

using enum LTEXTUIIDX;

struct FriendsTest : OnMainScreen {
    PANEL_Friend* window = nullptr;

    void SetUp() override {
        // The message count is static, so a count left by an earlier test could light the mark for
        // new messages. It is cleared before the main screen is set up.
        cGlobalInfos::_g_pacMessageCount.reset();
        OnMainScreen::SetUp();
        window = PANEL_Friend::GetInstance();
        driver.Tap("OnFriend");
        server.Await<S_00_REQ_FRIENDFRAME01>();
        Tell(R_00_SHOW_FRIENDFRAME01{BTNSTATE::ENABLE}, Friends(3));
    }
    // The names run from Friend0 to one below the count, so Friends(3) ends with Friend2.
    static R_00_REF_FRIENDLIST01 Friends(int count) {
        R_00_REF_FRIENDLIST01 list;
        for (int i = 0; i < count; ++i)
            list.lFRIENDLIST.push_back({.szNICK = "Friend" + std::to_string(i), .nLEVEL = 3});
        return list;
    }
    static st00_MESSAGE01 Message(int type, int number, const std::string& text) {
        return {.nMSGTYPE = type, .nIDX_L = number, .szNICK = "Budi", .szMESSAGE = text};
    }
    void OpenMessages(List<st00_MESSAGE01> messages) {
        driver.Tap("OnTabFriends#1");
        server.Await<S_00_REQ_MESSAGELIST01>();
        // The count is taken before the list is moved into the answer. The 50 beside it is the
        // limit that the window shows, as in "3 of 50".
        const int count = static_cast<int>(messages.size());
        Tell(R_00_REF_MESSAGELIST01{50, count, std::move(messages)});
    }
    // Whether an active label of the window has exactly this text.
    bool Reads(const std::string& text) const {
        for (const Label* label : window->object->AllBelow<Label>(false))
            if (label->PlainText() == text) return true;
        return false;
    }
};

TEST_F(FriendsTest, TabOpensOnceItsListHasArrived) {
    EXPECT_TRUE(Reads("Friend2"));
    driver.Tap("OnTabFriends#2");
    server.Await<S_00_REQ_BLOCKLIST01>();
    Answered();
    // The request has been answered by nothing yet, so the first tab must still be the chosen one.
    EXPECT_EQ(window->tabs->Chosen(), 0);
    Tell(R_00_REF_BLOCKLIST01{});
    EXPECT_EQ(window->tabs->Chosen(), 2);
    EXPECT_TRUE(Reads(TextOf(M_NO_LIST_BLOCK)));

    // If two lists arrive in a row, only the second one is shown.
    Tell(Friends(1000), Friends(2));
    EXPECT_TRUE(Reads("Friend1"));
    // Friends(2) ends with Friend1, so a label with Friend2 could only stem from the earlier list
    // of 1,000.
    EXPECT_FALSE(Reads("Friend2"));
}

TEST_F(FriendsTest, ServerMessagesUpdateTheOpenList) {
    EXPECT_EQ(Ask<S_00_REQ_DELFRIEND01>("OnDeleteFriend").szNICK, "Friend0");
    // Removing a name that is not in the list must change nothing, and blocking a friend takes the
    // row away just as deleting does.
    Tell(R_00_REF_DELFRIEND01{"Friend0"}, R_00_REF_DELFRIEND01{"Nobody"}, R_00_SUCC_USERBLOCK01{"Friend1"});
    EXPECT_FALSE(Reads("Friend0"));
    EXPECT_FALSE(Reads("Friend1"));
    // Unblocking Friend2 concerns the block list, so the row in the friend list has to stay.
    Tell(R_00_REF_ADDFRIEND01{{.szNICK = "Citra"}}, R_00_REF_DELBLOCKFRIEND01{"Friend2"});
    EXPECT_TRUE(Reads("Friend2"));
    EXPECT_TRUE(Reads("Citra"));
    EXPECT_EQ(Ask<S_00_REQ_USERINFO01>("OnItemClick").szNICK, "Friend2");
}

TEST_F(FriendsTest, AnAnswerAfterClosingIsDropped) {
    Ask<S_00_REQ_MESSAGELIST01>("OnTabFriends#1");
    EXPECT_TRUE(PopupsTakeBackKey());
    // The window is already closed when these arrive. They must neither open it again nor leave
    // rows behind for the next opening.
    Tell(R_00_REF_MESSAGELIST01{50, 1, {Message(MSGTYPE__NORMAL, 1, "Hello")}}, Friends(1),
         R_00_REF_DELFRIEND01{"Friend0"});
    EXPECT_FALSE(window->IsShown());
    Tell(R_00_SHOW_FRIENDFRAME01{BTNSTATE::INVISIBLE});
    EXPECT_EQ(window->tabs->Chosen(), 0);
    EXPECT_FALSE(Reads("Friend0"));
    EXPECT_FALSE(driver.CanTap("m_btnFacebookInvite"));
}

TEST_F(FriendsTest, MessagesAreCutAnsweredAndDeleted) {
    // A normal message may have 70 characters in the list. One of 71 is cut to 67 plus three dots,
    // which makes 70 again, while a system message of 100 is shown whole.
    const std::string fits(70, 'x'), longer(71, 'x'), notice(100, 'y');
    OpenMessages({Message(MSGTYPE__NORMAL, 7, longer), Message(MSGTYPE__INVITE, 8, fits),
                  Message(MSGTYPE__SYSTEM_NORMAL, 9, notice)});
    EXPECT_TRUE(Reads(fits));
    EXPECT_TRUE(Reads(longer.substr(0, 67) + "..."));
    EXPECT_TRUE(Reads(notice));
    EXPECT_TRUE(Reads("Messages: 3 of 50"));

    // Accepting an invitation sends a friend request that carries the number of the message, here
    // 8. The button is then out of use, so that the same invitation is not accepted twice.
    const auto reply = Ask<S_00_REQ_ADDFRIEND01>("OnInviteOK");
    EXPECT_EQ(reply.nMSG_TYPE, MSGTYPE__INVITE_ACCEPT);
    EXPECT_EQ(reply.nMSGIDX_L, 8);
    EXPECT_FALSE(driver.CanTap("OnInviteOK"));

    driver.Tap("OnMessage#2");  // a message from the service can't be opened
    EXPECT_FALSE(PANEL_ShowMessage::GetInstance()->IsShown());
    driver.Tap("OnMessage");
    driver.Run(0.5);
    // The opened message shows all 71 characters, although its row in the list was cut.
    driver.Expect("m_lbMessage", longer);
    driver.Tap("m_btnSend");
    driver.Run(0.5);
    // With nothing typed there is nothing to send, so the button waits for text.
    EXPECT_FALSE(driver.CanTap("OnSend"));
    Fill("m_inputMessage", "See you");
    driver.Tap("OnSend");
    const auto written = server.Await<S_00_REQ_SENDMESSAGE01>();
    EXPECT_EQ(written.szNICK + written.szMESSAGE, "BudiSee you");
    Answered();

    Tell(R_00_REF_ADDMESSAGELIST01{{Message(MSGTYPE__NORMAL, 10, "News")}});
    EXPECT_TRUE(Reads("Messages: 4 of 50"));
    // This removes message 8, the invitation, and brings the new total of 3. In the later answer
    // the leading 1 stands for all messages.
    Tell(R_00_REF_DELMESSAGE01{0, 0, 8, 50, 3});
    EXPECT_FALSE(Reads(fits));
    EXPECT_EQ(Ask<S_00_REQ_DELMESSAGE01>("m_btnAllDelete").nDELETEALL, 1);
    Tell(R_00_REF_DELMESSAGE01{1, 0, 0, 50, 0});
    EXPECT_TRUE(Reads(TextOf(M_NO_LIST_MESSAGE)));
    EXPECT_FALSE(driver.CanTap("m_btnAllDelete"));
}

TEST_F(FriendsTest, PhotoIsFetchedOncePerMessageNotPerRow) {
    const WebServer photos{[](const auto&) { return WebServer::Ok(Resources::EncodePng(*NewPixels(8, 8))); }};
    // Every one of the 40 entries leads to the test's own server, so the download arrives here
    // whichever entry is used.
    cWWWManager::_listURLList.assign(40, photos.Address("/"));
    Object::Make("photos")->Add<cAvtDownloader>();
    // Waiting for the wanted number alone would miss surplus downloads. The extra half second
    // gives them time to arrive before the exact comparison.
    const auto expectFetched = [&](size_t times) {
        EXPECT_TRUE(Happens([&] { return photos.Requests().size() >= times; }, driver));
        driver.Run(0.5);
        EXPECT_EQ(photos.Requests().size(), times);
    };
    auto message = Message(MSGTYPE__NORMAL, 1, "Hello");
    message.stPHOTO.szPHOTO = "budi.png";
    OpenMessages({message, Message(MSGTYPE__NORMAL, 2, "Bye")});
    expectFetched(1);
    // Deleting the other message rebuilds rows, but the remaining photo must not be fetched again.
    // Adding a message afterwards does cost one more download, even with the same photo name.
    Tell(R_00_REF_DELMESSAGE01{0, 0, 2, 50, 1});
    expectFetched(1);
    Tell(R_00_REF_ADDMESSAGELIST01{{message}});
    expectFetched(2);
    cWWWManager::ClearInfos();
}

TEST_F(FriendsTest, NewMessageMarkShowsOnlyForUnseenMessages) {
    const auto mark = [this] { return window->m_sprNewMessage->Enabled(); };
    EXPECT_FALSE(mark());
    Tell(R_00_REF_MESSAGECOUNT01{2, 1});
    EXPECT_TRUE(mark());
    Tell(R_00_REF_MESSAGECOUNT01{0, 1});
    EXPECT_FALSE(mark());
    // While the message tab is open, a new message counts as seen, so the same kind of news that
    // lit the mark before leaves it dark.
    OpenMessages({});
    Tell(R_00_REF_MESSAGECOUNT01{1, 1});
    EXPECT_FALSE(mark());
}

}  // namespace
