/*
 * Opens the panels around the table: the chat with one of its pages, a player's profile, the
 * enlarged photo and the guide. Each scene starts from Table41, which sets the game code before it
 * adds the table and then runs the driver, and goes on through the panel's Instance. BigPhoto
 * builds on Profile.
 */
#include "core/state/global_infos.h"
#include "core/text/global_functions.h"
#include "engine/scene/world.h"
#include "games/table/scene_parts.h"
#include "games/zivized/seats/player.h"
#include "games/zivized/table_scene.h"
#include "games/zivized/ui/hud.h"
#include "protocol/room/social.h"
#include "tools/looks/looks.h"

namespace {

void Table41(Driver& driver, const char* gameCode = "41") {
    cGlobalInfos::SetGameCode(gameCode);
    AddZivizedTable(TableMiddle(World::Find("UI Root")));
    driver.Run(0.3);
}

// The page is a pointer to a PanelChatBase method, called last on the chat that was just filled
// and opened. One function thus serves the emoticons, the phrases and the log.
void Chat(Driver& driver, void (PanelChatBase::*page)()) {
    Table41(driver);
    TableChat& chat = *Panel_Chat_01::Instance;
    chat.AddListMsg("Budi", "Good luck everyone, and may the best hand win tonight!", false);
    chat.AddListMsg("System", "Be kind to each other.", true);
    chat.ChatBtnClick();
    driver.Run(0.2);
    (chat.*page)();
}

void Profile(Driver& driver, bool mine = false) {
    Table41(driver);
    // The player's own id is set to the id that the panel is given, so that the two agree when the
    // profile is shown as one's own.
    if (mine) Player_01::players[0]->Hand().szID = "Budi";
    ProfilePanel::Instance->UserInfoPanelOn({.id = "Budi",
                                             .photo = "Budi.png",
                                             .status = "Always in for one more hand. Ask me about the jackpot!",
                                             .gold = cGlobalFunctions::GetMoneyString(12'345'600),
                                             .level = 12,
                                             .device = 1,
                                             .likes = 48,
                                             .progress = 0.6f,
                                             .bigPhoto = true,
                                             .mine = mine});
}

void BigPhoto(Driver& driver) {
    Profile(driver);
    // Gives the profile panel time to run before the tap, which finds its target by name.
    driver.Run(0.3);
    driver.Tap("texPicture");
}

void Guide(Driver& driver) {
    // The guide is the one scene here with game code 40 in place of the default 41.
    Table41(driver, "40");
    Panel_Guide_01::Instance->EnableWindow(true);
}

const Looks social{{"zivized_chat_emoticons", [](Driver& driver) { Chat(driver, &PanelChatBase::EmoticonBtnClick); }},
                   {"zivized_chat_phrases", [](Driver& driver) { Chat(driver, &PanelChatBase::OnTextMacroClick); }},
                   {"zivized_chat_log", [](Driver& driver) { Chat(driver, &PanelChatBase::OnChatClick); }},
                   {"zivized_profile", [](Driver& driver) { Profile(driver); }, 0.5},
                   {"zivized_profile_own", [](Driver& driver) { Profile(driver, true); }, 0.5},
                   {"zivized_profile_photo", BigPhoto, 0.5},
                   {"zivized_guide", Guide, 1}};

}  // namespace
