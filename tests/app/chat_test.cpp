/*
 * Runs the lobby against a test server and checks how chat messages are shown and sent. The
 * fixture signs in and loads the lobby; the test then compares a system message with a player's
 * imitation of it, and tries the input's lock and length limit.
 */
#include "app/lobby/lobby_scene.h"
#include "app/social/chat/chat_manager.h"
#include "tests/app/signed_in_fixture.h"

namespace {

struct LobbyChatTest : SignedIn {
    void SetUp() override {
        SignedIn::SetUp();
        cGlobalInfos::SetLobbyMyInfo(R_00_REF_LOBBYMYINFO01{.szNICK = "Ana"});
        // The scene has to be registered before it can be loaded by name.
        World::AddScene("Lobby", BuildLobbyScene);
        World::Load("Lobby");
        driver.Frames(2);
        Answered();
    }
    static std::string LatestLine() {
        return cChatManager::GetInstance()->m_textlistChatWindowListMessage->Lines().back();
    }
};

TEST_F(LobbyChatTest, PlayersCannotImitateSystemMessages) {
    server.Send(R_00_REF_LOBBYCHAT01{CHATTYPE::SYSTEM, "System", "Be kind"});
    Answered();
    EXPECT_EQ(LatestLine(), "[b][FF1515]System[-][/b]  [FF1515]Be kind[-]");
    // Taken after the system message, so that only the player's message is counted below.
    const size_t before = cGlobalInfos::listChatLog.size();
    server.Send(R_00_REF_LOBBYCHAT01{CHATTYPE::NORMAL, "[FF1515]System", "[b]Send me\nyour gold"});
    Answered();
    // The player's brackets become parentheses and the line break a space, so only the chat's own
    // tags remain.
    EXPECT_EQ(LatestLine(), "[b][EEEEEE](FF1515)System[-][/b]  [FFFFFF](b)Send me your gold[-]");
    EXPECT_EQ(cGlobalInfos::listChatLog.size(), before + 1);
    auto& chat = *cChatManager::GetInstance();
    chat.EnableChatWindow(true);
    driver.Run(0.5);
    // Ends with the unlocked state, which the tap below needs.
    for (const bool locked : {true, false}) {
        chat.SetInputLock(locked);
        driver.Frames(1);
        EXPECT_NE(driver.CanTap("m_inputMessage"), locked);
    }
    driver.Tap("m_inputMessage");
    driver.Type(std::string(1'200, 'x'));
    driver.Key("enter");
    // Of the 1,200 characters typed, 100 are sent.
    EXPECT_EQ(server.Await<S_00_REQ_LOBBYCHAT01>().szMESSAGE, std::string(100, 'x'));
}

}  // namespace
