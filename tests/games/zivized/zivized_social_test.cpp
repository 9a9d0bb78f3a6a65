// Chat, profiles and the rules at the table.
#include <gtest/gtest.h>

#include "app/popup/common/common_popups.h"
#include "core/store/config.h"
#include "engine/device/window.h"
#include "engine/input/driver.h"
#include "engine/widgets/text_list.h"
#include "games/zivized/ui/hud.h"
#include "net/link/sockets.h"
#include "tests/core/core_fixture.h"
#include "tests/games/zivized/zivized_stage.h"
#include "tests/net/scripted_server.h"

namespace {

struct ZivizedSocial : FreshDevice {
    ScriptedServer server;
    Driver driver{{.rest = 0}};

    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
    // The order matters: the connection stands before the table opens, and the two frames let the
    // table start, because it takes no messages before its first frame. Only then are the players
    // seated.
    void SetUp() override {
        FreshDevice::SetUp();
        Object* root = Object::Make("UI Root");
        root->Add<UIRoot>();
        ASSERT_TRUE(SubGameSocket::Connect("127.0.0.1", server.Port()));
        Server::Open(root, "41");
        AddPopupManagers();
        AddCommonPopups(root);
        driver.Frames(2);
        Server::Sit();
        driver.Run(0.2);
    }
    // The socket, timers, input and room are all reached through static calls, so what one test
    // leaves in them would still be there for the next.
    void TearDown() override {
        SubGameSocket::End();
        TimeContainer::AllClear();
        FreshDevice::TearDown();
        Input::Clear();
        ForgetRoom();
    }
    void Write(const char* field, const std::string& text) {
        driver.Tap(field);
        driver.Type(text);
        driver.Key("enter");
    }
};

TEST_F(ZivizedSocial, ChatLinesAreSentAndShownAtTheirSeats) {
    driver.Tap("ChatBtnClick");
    driver.Run(0.3);
    // The blank line is entered first, so that the request awaited below shows whether it was
    // dropped: its text has to be "well played".
    Write("mInput", "   ");
    Write("mInput", "well played");
    const auto sent = server.Await<S_41_REQ_CHAT>();
    EXPECT_EQ(sent.szREQID, "Ana");
    EXPECT_EQ(sent.szMSG, "well played");

    // The third speaker has no seat. That line must still reach the log, but no seat may show it,
    // which is why seat 2 is checked for silence below.
    for (const char* who : {"Ana", "Budi", "somebody who watches"})
        Server::Tell<R_CHAT>([=](auto& line) { line.szMSGID = who, line.szMSG = "hello, bastard"; });
    Server::Tell<R_CHATSTATE>([](auto& state) { state.szMSG = "be kind"; });
    driver.Run(0.1);
    const auto& log = World::First<TextList>()->Lines();
    // Three chat lines and one state message make four.
    ASSERT_EQ(log.size(), 4u);
    // The filter replaces a bad word letter by letter: seven letters become seven times O, and the
    // rest of the line stays.
    EXPECT_EQ(log[0], "[b][FFC000]Ana[-][/b]  [FFFFFF]hello, OOOOOOO[-]");
    EXPECT_EQ(log[3], "[b][FF1515]Sistem[-][/b]  [FF1515]be kind[-]");
    EXPECT_TRUE(Server::Seat(1).m_ItemChat->IsSpeaking());
    EXPECT_FALSE(Server::Seat(2).m_ItemChat->IsSpeaking());
}

TEST_F(ZivizedSocial, ChangedChatPhraseIsStoredForBothLanguages) {
    driver.Tap("ChatBtnClick");
    driver.Run(0.3);
    driver.Tap("OnTextMacroClick");
    driver.Run(0.1);
    const std::string kept = Config::getString(CONFIGIDX::MACROCHAT_02);
    // The text is put straight into the first phrase's field without pressing enter, so it is
    // closing the panel that has to store it.
    Panel_Chat_01::Instance->object->FirstBelow<InputField>()->SetValue("hurry up");
    driver.Tap("OnExit");
    for (const int key : {CONFIGIDX::MACROCHAT_01, CONFIGIDX::MACROCHAT_ENG_01})
        EXPECT_EQ(Config::getString(key), "hurry up");
    EXPECT_EQ(Config::getString(CONFIGIDX::MACROCHAT_02), kept);

    driver.Tap("ChatBtnClick");
    Panel_Chat_01::Instance->object->FirstBelow<InputField>()->SetValue("see you");
    // This time a phrase is chosen instead of closing the panel, and the edit must be stored on
    // that path too.
    Panel_Chat_01::Instance->OnMacreEnter(9);  // an empty phrase
    EXPECT_EQ(Config::getString(CONFIGIDX::MACROCHAT_01), "see you");
    Panel_Chat_01::Instance->object->FirstBelow<InputField>()->SetValue("bye");
    World::Find("UI Root")->Destroy();  // the player leaves with the chat open
    EXPECT_EQ(Config::getString(CONFIGIDX::MACROCHAT_01), "bye");
}

TEST_F(ZivizedSocial, EmoticonCannotBeSentDuringThePreviousOne) {
    driver.Tap("ChatBtnClick");
    driver.Run(0.5);
    driver.Tap("EmoTapBtnClick#1");
    driver.Run(0.5);
    driver.Tap("OnClickEmoticon#6");
    // Item 6 of tab 1 is sent as 19, so the number isn't the position within the tab: the offset
    // here is 19 - 6 = 13.
    EXPECT_EQ(server.Await<S_41_EMOSEND>().nEINDEX, 19);
    EXPECT_FALSE(Panel_Chat_01::Instance->IsOpen());
    Server::Seat(0).emoticonAction = false;
    driver.Tap("ChatBtnClick");
    driver.Run(0.5);
    driver.Tap("OnClickEmoticon#0");
    // The open panel is the sign that the tap was refused, since the accepted one above closed it.
    EXPECT_TRUE(Panel_Chat_01::Instance->IsOpen());
}

TEST_F(ZivizedSocial, AProfileOffersWhatTheServerAllows) {
    const auto show = [&](const char* who) {
        Server::Tell<R_USERINFO>([=](auto& user) {
            user.stUSER.szID = who;
            user.nLIKECNT = 4;
            // Each pair is a button and its state. State 2 keeps the block button from being
            // tapped. The emoticon button gets 3 first, but the 1 that follows the unknown button
            // 250 replaces it, so it can be tapped. The second entry for the like button has the
            // odd state 77, and the button must still work after it.
            user.lBTN = {{static_cast<int>(BTN_IDX_01::BTN_LIKE), 1},
                         {static_cast<int>(BTN_IDX_01::BTN_FRIEND), 1},
                         {static_cast<int>(BTN_IDX_01::BTN_FRIEND_BLOCK), 2},
                         {static_cast<int>(BTN_IDX_01::BTN_SEND_EMO1), 3},
                         {250, 1},
                         {static_cast<int>(BTN_IDX_01::BTN_LIKE), 77}};
        });
        driver.Run(0.2);
    };
    show("Budi");
    EXPECT_FALSE(driver.CanTap("OnRelation#2"));
    EXPECT_TRUE(driver.CanTap("OnEmoticon#0")) << "the state of an unknown button applies to the button before it";
    driver.Tap("OnRelation#0");
    EXPECT_EQ(server.Await<S_41_REQ_SENDLIKE>().szREQID, "Budi");
    // The count rises from 4 to 5 on the tap, before the server has answered.
    driver.Expect("lbLikeCnt", "5");
    // The first answer refuses the like, so the count falls back to 4, and a second tap raises it
    // to 5 again. The second answer accepts it, and 5 stays without being counted twice.
    for (const auto& [counted, likes] : {std::pair{0, "4"}, {1, "5"}}) {
        Server::Tell<R_REQ_SENDLIKE>([=](auto& answer) { answer.nISSUCCESS = counted; });
        driver.Expect("lbLikeCnt", likes);
        if (!counted) driver.Tap("OnRelation#0");
    }
    driver.Tap("OnRelation#1");
    server.Await<S_41_REQ_ADDFRIEND>();
    // The block button was closed when the profile opened and can be tapped only after the friend
    // request. Blocking in turn makes the friend button available again.
    driver.Tap("OnRelation#2");
    server.Await<S_41_REQ_USERBLOCK>();
    EXPECT_TRUE(driver.CanTap("OnRelation#1"));
    driver.Tap("SetTab#1");
    driver.Tap("OnEmoticon#1");
    const auto thrown = server.Await<S_41_EMO_TOSEND>();
    EXPECT_EQ(thrown.szTOID, "Budi");
    EXPECT_GT(thrown.nEMOINDEX, 12);

    // The server allows the same buttons as before, so only the player's own name can be what
    // closes them.
    show("Ana");
    for (const char* button : {"OnRelation#0", "OnRelation#1", "OnRelation#2", "OnEmoticon#0"})
        EXPECT_FALSE(driver.CanTap(button)) << "players can't do this to themselves: " << button;
    driver.Key("back");
    driver.Run(0.1);
    EXPECT_FALSE(UserInfoPanel_01::Instance->IsOpen());
}

TEST_F(ZivizedSocial, RulesOpenOncePerRoomUntilThePlayerTicksThemOff) {
    Config::setInt(CONFIGIDX::GUIDE_CHECK, 1);
    // Sends the button message again on each call, then tells whether the rules are open by
    // whether their tick box can be tapped.
    const auto isOpen = [this] {
        Server::Tell<R_BUTTONSET>([](auto& set) {
            set.lBTNS = {{static_cast<int>(BTN_IDX_01::BTN_HELP), 1, "http://example.com/rules"}};
        });
        driver.Run(0.3);
        return driver.CanTap("m_toggle");
    };
    EXPECT_TRUE(isOpen());
    driver.Key("back");
    EXPECT_FALSE(isOpen()) << "the rules don't open again when the server repeats its message";
    // The window is opened directly, because the server's message no longer opens it in this room.
    GuidePanel::Instance->EnableWindow(true);
    driver.Frames(2);
    driver.Tap("m_toggle");
    EXPECT_EQ(Config::getInt(CONFIGIDX::GUIDE_CHECK), 0);
}

}  // namespace
